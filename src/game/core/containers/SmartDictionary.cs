namespace Grimsquad.Core;

/// <summary>A dictionary that returns the default value for missing keys.</summary>
public sealed class SmartDictionary<K, V> where K : notnull
{
    private readonly Dictionary<K, V> _internalDictionary = [];

    /// <summary>The values that were set, in their order.</summary>
    public IReadOnlyDictionary<K, V> known => _internalDictionary;

    public V? this[K key]
    {
        get => _internalDictionary.GetValueOrDefault(key);
        set => _internalDictionary[key] = value!;
    }
}
