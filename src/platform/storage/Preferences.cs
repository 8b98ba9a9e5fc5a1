using System.Security.Cryptography;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Grimsquad.Platform;

/// <summary>
/// Strings and integers by key, kept in one file of the data folder. Changes apply at once and are written by <see cref="Save"/>. A value
/// of another type than requested counts as missing. The file ends with a checksum. If the file is damaged, the previous complete file
/// replaces it, so that all values are from the same moment. A file without a checksum is accepted.
/// </summary>
public static class Preferences
{
    private const string FileName = "preferences.json", ChecksumKey = "checksum";

    private static readonly JsonWriterOptions Format = new()
    {
        Indented = true,
        NewLine = "\n",
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    private static Dictionary<string, object> _values = new(StringComparer.Ordinal);
    private static string? _folder, _file;
    private static bool _isChanged;

    /// <summary>Whether both the file and its predecessor were damaged when read, so that settings may have been lost.</summary>
    public static bool wasDamaged { get; private set; }

    /// <summary>Whether the previous file replaced a damaged one.</summary>
    public static bool wasRestored { get; private set; }

    /// <summary>Reads the file now, and not at the first access.</summary>
    /// <exception cref="InaccessibleFileException">The file can't be opened, so the program must not go on without it.</exception>
    public static void Load() => Loaded();

    public static bool Has(string key) => Loaded().ContainsKey(key);

    /// <summary>
    /// Returns to the previous file, with everything in it, if its string for a key passes <paramref name="isWhole"/>. For strings whose
    /// damage only their owner can detect.
    /// </summary>
    public static bool Restore(string key, Func<string, bool> isWhole)
    {
        Loaded();
        string file = SafeFile.PreviousOf(_file!);
        Dictionary<string, object> previous;
        try
        {
            previous = ReadWhole(file, out _) ?? ReadLines(file);
        }
        catch (InaccessibleFileException refused)
        {
            Log.Warning($"{refused.Message} Its name is now {SafeFile.SetAside(file)}."); // otherwise the next save replaces it
            return false;
        }
        if (previous.GetValueOrDefault(key) is not string text || !isWhole(text))
            return false;
        _values = previous;
        _isChanged = true;
        wasRestored = true;
        return true;
    }

    /// <summary>
    /// Renames the files so that later saves don't overwrite them. The values in memory stay and are written to a new file.
    /// </summary>
    public static void SetAside()
    {
        Loaded();
        foreach (string file in (string[])[_file!, SafeFile.PreviousOf(_file!)])
        {
            if (File.Exists(file))
                Log.Warning($"{file} is kept as {SafeFile.SetAside(file)}.");
        }
        _isChanged = true;
    }

    public static string GetString(string key, string missing = "") => Get(key, missing);
    public static int GetInt(string key, int missing = 0) => Get(key, missing);

    public static void SetString(string key, string value) => Set(key, value);
    public static void SetInt(string key, int value) => Set(key, value);

    public static void Delete(string key) => _isChanged |= Loaded().Remove(key);

    public static void DeleteAll()
    {
        _isChanged |= Loaded().Count > 0;
        _values.Clear();
    }

    /// <summary>Writes the changes. A failed write is logged and repeated with the next save.</summary>
    public static bool Save()
    {
        if (!_isChanged)
            return true;
        using var buffer = new MemoryStream();
        Write(buffer);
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

    /// <summary>Discards the values in memory; the file is read again on the next access.</summary>
    public static void Reload() => _folder = null;

    private static T Get<T>(string key, T missing) => Loaded().TryGetValue(key, out var value) && value is T found ? found : missing;

    private static void Set(string key, object value)
    {
        if (Loaded().TryGetValue(key, out var old) && old.Equals(value))
            return;
        _values[key] = value;
        _isChanged = true;
    }

    private static Dictionary<string, object> Loaded()
    {
        if (_folder == Folders.data)
            return _values;
        string file = Path.Combine(Folders.data, FileName), previous = SafeFile.PreviousOf(file);
        var newest = ReadWhole(file, out string problem);
        var restored = newest == null ? ReadWhole(previous, out _) : null;
        bool isThere = File.Exists(file);
        _folder = Folders.data;
        _file = file;
        wasRestored = restored != null;
        wasDamaged = newest == null && !wasRestored && (isThere || File.Exists(previous));
        _isChanged = wasRestored || wasDamaged;
        _values = newest ?? restored ?? ReadLines(isThere ? file : previous);
        if (_isChanged)
            Log.Warning($"{file} is damaged ({problem}). {(isThere ? $"It is kept as {SafeFile.SetAside(file)}. " : "")}"
                + (wasRestored ? "The file before it counts." : $"{_values.Count} settings in it could be read and stay."));
        return _values;
    }

    /// <summary>Reads a whole file. Returns null if it is missing or any of it is damaged.</summary>
    private static Dictionary<string, object>? ReadWhole(string file, out string problem)
    {
        using var stream = SafeFile.Open(file);
        problem = stream == null ? "it is missing" : "its checksum is wrong";
        if (stream == null)
            return null;
        try
        {
            byte[] text = new byte[stream.Length];
            stream.ReadExactly(text);
            var values = new Dictionary<string, object>(StringComparer.Ordinal);
            Read(text, values);
            return HasWrongChecksum(text) ? null : values;
        }
        catch (Exception exception) when (exception is JsonException
            or InvalidOperationException or IOException or UnauthorizedAccessException)
        {
            problem = exception.Message;
            return null;
        }
    }

    /// <summary>
    /// The checksum is the last entry and covers everything before it. In any other place it is a leftover from a program that doesn't
    /// maintain it.
    /// </summary>
    private static bool HasWrongChecksum(ReadOnlySpan<byte> text)
    {
        int start = text.Length - ChecksumOf([]).Length - "\"\"\n}".Length;
        return start > 0 && text[..start].EndsWith(Encoding.UTF8.GetBytes($"\"{ChecksumKey}\": "))
            && !text[start..].SequenceEqual(Encoding.UTF8.GetBytes($"\"{ChecksumOf(text[..start])}\"\n}}"));
    }

    private static string ChecksumOf(ReadOnlySpan<byte> text) => Convert.ToHexStringLower(MD5.HashData(text));

    private static void Read(byte[] text, Dictionary<string, object> values)
    {
        using var document = JsonDocument.Parse(text);
        foreach (var entry in document.RootElement.EnumerateObject())
        {
            if (entry.Name == ChecksumKey)
                continue;
            if (entry.Value.ValueKind == JsonValueKind.String)
                values[entry.Name] = entry.Value.GetString()!;
            else if (entry.Value.ValueKind == JsonValueKind.Number && entry.Value.TryGetInt32(out int number))
                values[entry.Name] = number;
            else
                Log.Warning($"The setting {entry.Name} is neither a whole number nor a text; it is left out.");
        }
    }

    /// <summary>Reads the intact lines of a damaged file; each holds one setting.</summary>
    private static Dictionary<string, object> ReadLines(string file)
    {
        var values = new Dictionary<string, object>(StringComparer.Ordinal);
        string text;
        try
        {
            text = File.ReadAllText(file);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return values;
        }
        foreach (string line in text.Split('\n'))
        {
            try
            {
                Read(Encoding.UTF8.GetBytes($"{{{line.Trim().TrimEnd(',')}}}"), values);
            }
            catch (Exception exception) when (exception is JsonException or InvalidOperationException)
            {
                // this line is lost
            }
        }
        return values;
    }

    private static void Write(MemoryStream buffer)
    {
        using var writer = new Utf8JsonWriter(buffer, Format);
        writer.WriteStartObject();
        foreach (string key in _values.Keys.Order(StringComparer.Ordinal))
        {
            if (_values[key] is int number)
                writer.WriteNumber(key, number);
            else
                writer.WriteString(key, (string)_values[key]);
        }
        writer.WritePropertyName(ChecksumKey);
        writer.Flush();
        writer.WriteStringValue(ChecksumOf(buffer.GetBuffer().AsSpan(0, (int)buffer.Length)));
        writer.WriteEndObject();
    }
}
