namespace Grimsquad.Core;

/// <summary>A dictionary in which a missing key has the default value.</summary>
public sealed class SmartDictionary<K, V> where K : notnull
{
    private readonly Dictionary<K, V> internalDictionary = [];

    /// <summary>What was set, in that order.</summary>
    public IReadOnlyDictionary<K, V> known => internalDictionary;

    public V? this[K key]
    {
        get => internalDictionary.GetValueOrDefault(key);
        set => internalDictionary[key] = value!;
    }
}
