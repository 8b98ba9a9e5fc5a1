using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Grimsquad.Platform;

/// <summary>
/// Texts and numbers by key, kept in one file of the data folder. A change counts at once and is written by <see cref="Save"/>.
/// A value of another kind than asked for counts as missing.
/// </summary>
public static class Preferences
{
    private const string FileName = "preferences.json";

    private static readonly JsonWriterOptions Format = new() { Indented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    private static readonly Dictionary<string, object> Values = new(StringComparer.Ordinal);
    private static string? _folder, _file;
    private static bool _isChanged;

    /// <summary>Whether the file was damaged when it was read: what is missing may have been lost.</summary>
    public static bool wasDamaged { get; private set; }

    public static bool Has(string key) => Loaded().ContainsKey(key);

    /// <summary>The text that a key had before the file was last written, for when it is damaged now; empty if there is none.</summary>
    public static string GetPrevious(string key)
    {
        var previous = new Dictionary<string, object>(StringComparer.Ordinal);
        string file = SafeFile.PreviousOf(Path.Combine(Folders.data, FileName));
        if (File.Exists(file))
            ReadFile(file, previous);
        return previous.GetValueOrDefault(key) as string ?? "";
    }

    public static string GetString(string key, string missing = "") => Get(key, missing);
    public static int GetInt(string key, int missing = 0) => Get(key, missing);
    public static float GetFloat(string key, float missing = 0) => Get(key, missing);

    public static void SetString(string key, string value) => Set(key, value);
    public static void SetInt(string key, int value) => Set(key, value);

    public static void SetFloat(string key, float value)
    {
        if (!float.IsFinite(value))
            throw new ArgumentOutOfRangeException(nameof(value), $"{key} can't be {value}.");
        Set(key, value);
    }

    public static void Delete(string key) => _isChanged |= Loaded().Remove(key);

    public static void DeleteAll()
    {
        _isChanged |= Loaded().Count > 0;
        Values.Clear();
    }

    /// <summary>Writes what has changed. A write that fails is reported and tried again with the next save.</summary>
    public static bool Save()
    {
        if (!_isChanged)
            return true;
        using var buffer = new MemoryStream();
        using (var writer = new Utf8JsonWriter(buffer, Format))
            Write(writer);
        try
        {
            SafeFile.Write(_file!, buffer.GetBuffer().AsSpan(0, (int)buffer.Length), forOwnerOnly: true, keepsPrevious: true);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The settings could not be saved to {_file}: {exception.Message}");
            return false;
        }
        _isChanged = false;
        return true;
    }

    /// <summary>Forgets what is in memory; the file is read anew when next asked.</summary>
    public static void Reload() => _folder = null;

    private static T Get<T>(string key, T missing) => Loaded().TryGetValue(key, out var value) && value is T found ? found : missing;

    private static void Set(string key, object value)
    {
        if (Loaded().TryGetValue(key, out var old) && old.Equals(value))
            return;
        Values[key] = value;
        _isChanged = true;
    }

    private static Dictionary<string, object> Loaded()
    {
        if (_folder == Folders.data)
            return Values;
        Values.Clear();
        string file = Path.Combine(Folders.data, FileName);
        (_folder, _file, _isChanged, wasDamaged) = (Folders.data, file, false, false);
        if (File.Exists(file) && ReadFile(file, Values) is { } problem)
        {
            _isChanged = wasDamaged = true;
            Log.Warning($"{file} is damaged ({problem}). It is kept as {SafeFile.SetAside(file)}; {Values.Count} settings in it could be read and stay.");
        }
        return Values;
    }

    /// <summary>Reads all that is whole, and gives the reason if that isn't all.</summary>
    private static string? ReadFile(string file, Dictionary<string, object> values)
    {
        byte[] text = [];
        try
        {
            text = File.ReadAllBytes(file);
            Read(text, values);
            return null;
        }
        catch (Exception exception) when (exception is JsonException or InvalidOperationException or IOException or UnauthorizedAccessException)
        {
            values.Clear();
            ReadLines(Encoding.UTF8.GetString(text), values);
            return exception.Message;
        }
    }

    private static void Read(byte[] text, Dictionary<string, object> values)
    {
        using var document = JsonDocument.Parse(text);
        foreach (var entry in document.RootElement.EnumerateObject())
        {
            // Fractions are written with a point or an exponent, whole numbers without. What is neither, nor a text, isn't ours.
            if (entry.Value.ValueKind == JsonValueKind.String)
                values[entry.Name] = entry.Value.GetString()!;
            else if (entry.Value.ValueKind != JsonValueKind.Number)
                Log.Warning($"The setting {entry.Name} is neither a number nor a text; it is left out.");
            else if (entry.Value.GetRawText().AsSpan().IndexOfAny(".eE") < 0 && entry.Value.TryGetInt32(out int number))
                values[entry.Name] = number;
            else if (entry.Value.TryGetSingle(out float fraction) && float.IsFinite(fraction))
                values[entry.Name] = fraction;
        }
    }

    /// <summary>Reads whatever lines of a damaged file are whole: each holds one setting.</summary>
    private static void ReadLines(string text, Dictionary<string, object> values)
    {
        foreach (string line in text.Split('\n'))
        {
            try
            {
                Read(Encoding.UTF8.GetBytes($"{{{line.Trim().TrimEnd(',')}}}"), values);
            }
            catch (Exception exception) when (exception is JsonException or InvalidOperationException)
            {
                // lost
            }
        }
    }

    private static void Write(Utf8JsonWriter writer)
    {
        writer.WriteStartObject();
        foreach (string key in Values.Keys.Order(StringComparer.Ordinal))
        {
            writer.WritePropertyName(key);
            switch (Values[key])
            {
                case string text:
                    writer.WriteStringValue(text);
                    break;
                case int number:
                    writer.WriteNumberValue(number);
                    break;
                case float fraction:
                    string digits = fraction.ToString("R", System.Globalization.CultureInfo.InvariantCulture);
                    writer.WriteRawValue(digits.AsSpan().IndexOfAny(".E") >= 0 ? digits : digits + ".0");
                    break;
            }
        }
        writer.WriteEndObject();
    }
}
