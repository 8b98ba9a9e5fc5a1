using Grimsquad.Progression;

namespace Grimsquad.Enemies;

/// <summary>Chooses kinds so that each one's share of the total comes close to its weight.</summary>
internal sealed class EnemyMix
{
    private const float Tie = 0.001f;

    private readonly List<float> _weights = [];
    private readonly List<int> _counts = [];
    private readonly List<int> _candidates = [];
    private float _totalWeight;

    /// <summary>The total of all kinds.</summary>
    public int count { get; private set; }

    /// <summary>Creates a mix from a mission's weights, in their order.</summary>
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

    /// <summary>Adds to the count of a kind; -1 removes one.</summary>
    public void Count(int kind, int change)
    {
        _counts[kind] += change;
        count += change;
    }

    /// <summary>Returns the kind furthest below its share, at random among equals; -1 if there are no kinds.</summary>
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

    /// <summary>Chooses a kind and counts it.</summary>
    public int Take()
    {
        int kind = Choose();
        Count(kind, 1);
        return kind;
    }
}
