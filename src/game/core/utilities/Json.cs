using System.Collections;
using System.Reflection;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Grimsquad.Core;

/// <summary>
/// Reads and writes records in the format of the save and the server: compact text with all public fields in order. Dictionaries become two
/// arrays, "keys" and "values". When reading, missing and null fields keep their initial values, and lists skip null.
/// </summary>
public static class Json
{
    private static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        NumberHandling = JsonNumberHandling.AllowReadingFromString,
        Converters = { new FiniteConverter(), new DictionaryConverterFactory() },
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { UseFieldsAlone } },
    };

    public static string Write<T>(T record) => JsonSerializer.Serialize(record, Options);

    public static byte[] WriteBytes<T>(T record) => JsonSerializer.SerializeToUtf8Bytes(record, Options);

    /// <exception cref="JsonException">The text isn't such a record.</exception>
    public static T Read<T>(string text) =>
        JsonSerializer.Deserialize<T>(text, Options) ?? throw new JsonException("The text holds nothing.");

    /// <inheritdoc cref="Read{T}(string)"/>
    public static T Read<T>(ReadOnlySpan<byte> text) =>
        JsonSerializer.Deserialize<T>(text, Options) ?? throw new JsonException("The text holds nothing.");

    /// <inheritdoc cref="Read{T}(string)"/>
    public static T Read<T>(JsonElement value) => value.Deserialize<T>(Options) ?? throw new JsonException("The value is null.");

    /// <summary>Whether the text of such a record can have a field with a name.</summary>
    public static bool HasField<T>(string name) => Options.GetTypeInfo(typeof(T)).Properties.Any(field => field.Name == name);

    /// <summary>Reads a record that <see cref="Keep"/> stored in the preferences. If it is damaged, a new one is returned.</summary>
    public static T ReadKept<T>(string key) where T : new()
    {
        try
        {
            return Preferences.GetString(key) is { Length: > 0 } kept ? Read<T>(kept) : new();
        }
        catch (JsonException exception)
        {
            Debug.LogWarning($"{key} among the preferences can't be read and begins anew: {exception.Message}");
            return new();
        }
    }

    public static void Keep<T>(string key, T record) => Preferences.SetString(key, Write(record));

    private static void UseFieldsAlone(JsonTypeInfo type)
    {
        if (type.Kind != JsonTypeInfoKind.Object)
            return;
        for (int i = type.Properties.Count - 1; i >= 0; i--)
        {
            var field = type.Properties[i];
            if (field.AttributeProvider is not FieldInfo)
                type.Properties.RemoveAt(i);
            else if (!field.PropertyType.IsValueType && field.Set is { } set)
                field.Set = (record, value) =>
                {
                    if (value is IList { IsFixedSize: false } list)
                        RemoveGaps(list, static entry => entry is null);
                    if (value != null)
                        set(record, value);
                };
        }
    }

    /// <summary>Removes entries from a list, however many there are, in a single pass.</summary>
    internal static void RemoveGaps(IList list, Func<object?, bool> isGap)
    {
        int kept = 0;
        for (int i = 0; i < list.Count; i++)
        {
            if (isGap(list[i]))
                continue;
            if (kept != i)
                list[kept] = list[i];
            kept++;
        }
        while (list.Count > kept)
            list.RemoveAt(list.Count - 1);
    }

    /// <summary>Writes NaN and infinity as 0, since they would make the whole text unreadable.</summary>
    private sealed class FiniteConverter : JsonConverter<float>
    {
        public override float Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => reader.GetSingle();

        public override void Write(Utf8JsonWriter writer, float value, JsonSerializerOptions options) =>
            writer.WriteNumberValue(float.IsFinite(value) ? value : 0);
    }

    private sealed class DictionaryConverterFactory : JsonConverterFactory
    {
        public override bool CanConvert(Type type) => type.IsGenericType && type.GetGenericTypeDefinition() == typeof(Dictionary<,>);

        public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options) =>
            (JsonConverter)Activator.CreateInstance(typeof(DictionaryConverter<,>).MakeGenericType(type.GetGenericArguments()))!;
    }

    private sealed class DictionaryConverter<K, V> : JsonConverter<Dictionary<K, V>> where K : notnull
    {
        private sealed class Pairs
        {
            public K[] keys = [];
            public V[] values = [];
        }

        public override Dictionary<K, V> Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            var pairs = JsonSerializer.Deserialize<Pairs>(ref reader, options)!;
            if (pairs.keys.Length != pairs.values.Length)
                throw new JsonException($"There are {pairs.keys.Length} keys for {pairs.values.Length} values.");
            var dictionary = new Dictionary<K, V>(pairs.keys.Length);
            for (int i = 0; i < pairs.keys.Length; i++)
            {
                if (pairs.keys[i] != null && pairs.values[i] != null)
                    dictionary[pairs.keys[i]] = pairs.values[i];
            }
            return dictionary;
        }

        public override void Write(Utf8JsonWriter writer, Dictionary<K, V> dictionary, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, new Pairs { keys = [.. dictionary.Keys], values = [.. dictionary.Values] }, options);
    }
}
