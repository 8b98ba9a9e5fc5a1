/*
 * Holds one source of settings, filled from a JSON text by Read or one value at a time by Set.
 * Values are stored as raw JSON and converted only when TryGet asks for a type, after which the
 * result is kept in the entry. Set decides which requests a value answers, general or
 * platform-specific, by writing it under one or two keys; TryGet looks up exactly one key and
 * doesn't fall back to the other. Faulty input leads to a warning and missing values, not to an
 * exception for the caller.
 */
using System.Diagnostics.CodeAnalysis;
using System.Text.Json;

namespace Grimsquad.Services;

/// <summary>Settings by group and name, such as <c>{ "Player": { "minimumPlayerLevelForEvents": 3 } }</c>.</summary>
/// <param name="source">The file's name in warnings.</param>
/// <param name="isForAll">
/// Whether groups apply to all platforms. Otherwise groups ending in "_Android" apply only where the game asks for the platform's value.
/// </param>
internal sealed class SettingsLayer(string source, bool isForAll)
{
    private const string PlatformEnding = "_Android";

    private readonly Dictionary<(string group, string name, bool isOfPlatform), Entry> _values = [];

    /// <summary>
    /// Distinct is needed because a layer for all platforms stores a plain group under both flags,
    /// which would list its names twice.
    /// </summary>
    public IEnumerable<(string group, string name)> names => _values.Keys.Select(static key => (key.group, key.name)).Distinct();

    public void Clear() => _values.Clear();

    /// <summary>Replaces all values by those in a text.</summary>
    public void Read(string text)
    {
        // Cleared before parsing, so an unreadable text leaves the layer empty instead of keeping
        // the old values.
        _values.Clear();
        try
        {
            using var document = JsonDocument.Parse(text,
                new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
            foreach (var group in document.RootElement.EnumerateObject())
            {
                // Clone detaches the value from the document, which is disposed at the end of the
                // block; an uncloned element would fail when TryGet reads it later.
                foreach (var setting in group.Value.EnumerateObject())
                    Set(group.Name, setting.Name, setting.Value.Clone());
            }
        }
        catch (Exception exception) when (exception is JsonException or InvalidOperationException)
        {
            // Groups before the faulty one may have been stored already; a text counts as a whole
            // or not at all.
            _values.Clear();
            Debug.LogWarning($"{source} is left out: it should hold groups of settings such as {{ \"Shop\": {{ \"FailuresToPopupOffer\": 3 }} }}. {exception.Message}");
        }
    }

    /// <summary>
    /// With isForAll, "Shop" is stored as Shop for both flags, and "Shop_Android" as Shop_Android
    /// for general requests and as Shop for the platform's. Without it, "Shop" answers only general
    /// requests and "Shop_Android" only the platform's, as Shop. A later value for the same key
    /// replaces the earlier one.
    /// </summary>
    public void Set(string group, string name, JsonElement value)
    {
        bool isOfPlatform = group.EndsWith(PlatformEnding, StringComparison.Ordinal);
        var entry = new Entry(value);
        if (isForAll || !isOfPlatform)
            _values[(group, name, false)] = entry;
        if (isForAll || isOfPlatform)
            _values[(isOfPlatform ? group[..^PlatformEnding.Length] : group, name, true)] = entry;
    }

    public bool TryGet<T>(string group, string name, bool isOfPlatform, [MaybeNullWhen(false)] out T value)
    {
        value = default;
        if (_values.Count == 0 || !_values.TryGetValue((group, name, isOfPlatform), out var entry))
            return false;
        // The kept result serves only a request for a fitting type; another type is read from the
        // JSON again and takes its place. A JSON null never matches here and is read each time.
        if (entry.read is T known)
        {
            value = known;
            return true;
        }
        try
        {
            value = Json.Read<T>(entry.written);
            entry.read = value;
            return true;
        }
        catch (JsonException)
        {
            Debug.LogWarning($"{source}: {group}/{name} can't be {entry.written.GetRawText()}; it is left out.");
            // Removing the value makes later requests fail quietly, so the warning isn't repeated
            // at each read.
            _values.Remove((group, name, isOfPlatform));
            return false;
        }
    }

    /// <summary>
    /// Has to be a class: Set may put one entry under two keys, and TryGet writes its result into
    /// the shared object.
    /// </summary>
    private sealed class Entry(JsonElement written)
    {
        public readonly JsonElement written = written;

        /// <summary>The value as it was last read.</summary>
        public object? read;
    }
}
