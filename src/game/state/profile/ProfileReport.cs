using System.Text.Encodings.Web;
using System.Text.Json;

namespace Grimsquad.State;

/// <summary>Shows players all data that the game stores about them.</summary>
public static class ProfileReport
{
    private static readonly JsonWriterOptions Format = new() { Indented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>
    /// Writes the saved profile as JSON. Returns false if there is no readable profile; the reason goes to <paramref name="problems"/>.
    /// </summary>
    public static bool Write(TextWriter output, TextWriter problems)
    {
        string text = Preferences.GetString(LocalSave.Key);
        if (text == "")
        {
            problems.WriteLine($"There is no saved profile in {Folders.data}.");
            return false;
        }
        try
        {
            using var profile = JsonDocument.Parse(ProfileText.Unpack(text));
            using var buffer = new MemoryStream();
            using (var writer = new Utf8JsonWriter(buffer, Format))
                profile.WriteTo(writer);
            output.WriteLine(System.Text.Encoding.UTF8.GetString(buffer.GetBuffer(), 0, (int)buffer.Length));
            return true;
        }
        catch (Exception exception) when (exception is FormatException or JsonException)
        {
            problems.WriteLine($"The profile in {Folders.data} can't be read: {exception.Message}");
            return false;
        }
    }
}
