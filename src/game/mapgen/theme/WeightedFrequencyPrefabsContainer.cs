namespace Grimsquad.Mapgen;

/// <summary>Templates to choose from, each with its relative frequency. Null is a valid choice.</summary>
public sealed class WeightedFrequencyPrefabsContainer
{
    private readonly Template?[] _prefabs;
    private readonly float[] _thresholds;

    public WeightedFrequencyPrefabsContainer(params (Template? Prefab, float Frequency)[] prefabs)
    {
        if (prefabs.Length == 0)
            throw new ArgumentException("There must be at least one template to choose from.");
        _prefabs = new Template?[prefabs.Length];
        _thresholds = new float[prefabs.Length];
        float total = 0;
        for (int i = 0; i < prefabs.Length; i++)
        {
            _prefabs[i] = prefabs[i].Prefab;
            _thresholds[i] = total += prefabs[i].Frequency;
        }
    }

    /// <summary>Gives all templates the same frequency.</summary>
    public WeightedFrequencyPrefabsContainer(params Template[] prefabs) : this(Array.ConvertAll(prefabs, prefab => ((Template?)prefab, 1f)))
    {
    }

    public IReadOnlyList<Template?> Prefabs => _prefabs;

    /// <summary>Draws exactly one random number.</summary>
    public Template? GetRandomPrefab() => _prefabs[GetRandomIndex()];

    /// <summary>The same for the template's index in <see cref="Prefabs"/>.</summary>
    public int GetRandomIndex()
    {
        float draw = Chance.Range(0, _thresholds[^1]);
        return Math.Max(Array.FindIndex(_thresholds, threshold => draw < threshold), 0);
    }
}
