using System.Collections;

namespace Grimsquad.Utility;

/// <summary>A value for each pair of keys. Nothing is ever removed; what was added first comes first.</summary>
public sealed class DoubleKeyDictionary<K, T, V> : IEnumerable<DoubleKeyPairValue<K, T, V>> where K : notnull where T : notnull
{
    private readonly Dictionary<K, Dictionary<T, V>> OuterDictionary = [];

    public V this[K key1, T key2]
    {
        get => OuterDictionary[key1][key2];
        set => Add(key1, key2, value);
    }

    /// <summary>Replaces a value that is there already.</summary>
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
    /// Whether the other has the same first keys and, under each, at least these second keys and these values. It may hold more, and
    /// its values may be paired otherwise, so this can hold one way only.
    /// </summary>
    public bool Equals(DoubleKeyDictionary<K, T, V> other) =>
        OuterDictionary.Count == other.OuterDictionary.Count
        && OuterDictionary.All(outer => other.OuterDictionary.TryGetValue(outer.Key, out var inner)
            && outer.Value.All(pair => inner.ContainsValue(pair.Value) && inner.ContainsKey(pair.Key)));
}

public sealed record DoubleKeyPairValue<K, T, V>(K Key1, T Key2, V Value)
{
    public override string ToString() => $"{Key1} - {Key2} - {Value}";
}
