using Grimsquad.Progression;

namespace Grimsquad.Enemies;

/// <summary>Chooses among kinds so that the share of each comes near to its weight.</summary>
internal sealed class EnemyMix
{
    private const float Tie = 0.001f;

    private readonly List<float> _weights = [];
    private readonly List<int> _counts = [];
    private readonly List<int> _candidates = [];
    private float _totalWeight;

    /// <summary>All of them together.</summary>
    public int count { get; private set; }

    /// <summary>Of a mission's mix, in its order.</summary>
    public static EnemyMix Of(WeightedEnemy[] kinds)
    {
        var mix = new EnemyMix();
        foreach (var kind in kinds)
            mix.Add(kind.Weight);
        return mix;
    }

    public void Add(float weight)
    {
        _weights.Add(weight);
        _counts.Add(0);
        _totalWeight += weight;
    }

    /// <summary>Counts one more of a kind, or with -1 one less.</summary>
    public void Count(int kind, int change)
    {
        _counts[kind] += change;
        count += change;
    }

    /// <summary>The kind that is furthest behind its share; among equals chance decides. -1 if there are no kinds.</summary>
    public int Choose()
    {
        _candidates.Clear();
        float best = float.MaxValue;
        for (int kind = 0; kind < _weights.Count; kind++)
        {
            float share = count == 0 ? 0 : (float)_counts[kind] / count, lead = share - _weights[kind] / _totalWeight;
            if (lead < best)
            {
                _candidates.Clear();
                best = lead;
                _candidates.Add(kind);
            }
            else if (MathF.Abs(lead - best) < Tie)
            {
                _candidates.Add(kind);
            }
        }
        return _candidates.Count == 0 ? -1 : Chance.Pick(_candidates);
    }

    /// <summary>Chooses one and counts it.</summary>
    public int Take()
    {
        int kind = Choose();
        Count(kind, 1);
        return kind;
    }
}
