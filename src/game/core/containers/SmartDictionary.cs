namespace Grimsquad.Core;

/// <summary>A dictionary that returns the default value for missing keys.</summary>
public sealed class SmartDictionary<K, V> where K : notnull
{
    private readonly Dictionary<K, V> internalDictionary = [];

    /// <summary>The values that were set, in their order.</summary>
    public IReadOnlyDictionary<K, V> known => internalDictionary;

    public V? this[K key]
    {
        get => internalDictionary.GetValueOrDefault(key);
        set => internalDictionary[key] = value!;
    }
}
