using System.Collections;

namespace Grimsquad.Utility;

/// <summary>A dictionary with two keys. Entries are never removed and keep their order.</summary>
public sealed class DoubleKeyDictionary<K, T, V> : IEnumerable<DoubleKeyPairValue<K, T, V>> where K : notnull where T : notnull
{
    private readonly Dictionary<K, Dictionary<T, V>> OuterDictionary = [];

    public V this[K key1, T key2]
    {
        get => OuterDictionary[key1][key2];
        set => Add(key1, key2, value);
    }

    /// <summary>Adds or replaces a value.</summary>
    public void Add(K key1, T key2, V value)
    {
        if (!OuterDictionary.TryGetValue(key1, out var inner))
            OuterDictionary[key1] = inner = [];
        inner[key2] = value;
    }

    public bool ContainsKey(K key1, T key2) => OuterDictionary.TryGetValue(key1, out var inner) && inner.ContainsKey(key2);

    public IEnumerator<DoubleKeyPairValue<K, T, V>> GetEnumerator()
    {
        foreach (var (key1, inner) in OuterDictionary)
        {
            foreach (var (key2, value) in inner)
                yield return new DoubleKeyPairValue<K, T, V>(key1, key2, value);
        }
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>
    /// Whether the other dictionary contains the same first keys and, for each, at least the same second keys and values. It may contain
    /// more, so the comparison isn't symmetric.
    /// </summary>
    [ExternalOnly]
    public bool Equals(DoubleKeyDictionary<K, T, V> other) =>
        OuterDictionary.Count == other.OuterDictionary.Count
        && OuterDictionary.All(outer => other.OuterDictionary.TryGetValue(outer.Key, out var inner)
            && outer.Value.All(pair => inner.ContainsValue(pair.Value) && inner.ContainsKey(pair.Key)));
}

public sealed record DoubleKeyPairValue<K, T, V>(K Key1, T Key2, V Value)
{
    public override string ToString() => $"{Key1} - {Key2} - {Value}";
}
