using System.Text.Json;

namespace Grimsquad.Services;

/// <summary>
/// The player's own values for settings that the game reads by resource and attribute, in overrides.json of the data folder:
/// <c>{ "Player": { "minimumPlayerLevelForEvents": 3 } }</c>. There is no such file unless someone writes one.
/// </summary>
public static class Overrides
{
    private static readonly Dictionary<(string resource, string attribute), JsonElement> Values = [];

    public static bool exist => Values.Count > 0;

    /// <summary>Reads the file anew. What stands in it counts until the next reading.</summary>
    public static void Load()
    {
        Values.Clear();
        string file = Path.Combine(Folders.data, "overrides.json");
        if (!File.Exists(file))
            return;
        try
        {
            using var document = JsonDocument.Parse(File.ReadAllText(file), new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
            foreach (var resource in document.RootElement.EnumerateObject())
            {
                foreach (var attribute in resource.Value.EnumerateObject())
                    Values[(resource.Name, attribute.Name)] = attribute.Value.Clone();
            }
        }
        catch (Exception exception) when (exception is JsonException or InvalidOperationException or IOException or UnauthorizedAccessException)
        {
            Values.Clear();
            Debug.LogWarning($"{file} is left out: it should hold groups of settings such as {{ \"Shop\": {{ \"FailuresToPopupOffer\": 3 }} }}. {exception.Message}");
        }
    }

    public static T Get<T>(string resource, string attribute, T otherwise)
    {
        if (Values.Count == 0 || !Values.TryGetValue((resource, attribute), out var value))
            return otherwise;
        try
        {
            return Json.Read<T>(value);
        }
        catch (JsonException)
        {
            Debug.LogWarning($"overrides.json: {resource}/{attribute} can't be {value.GetRawText()}; it stays {Json.Write(otherwise)}.");
            Values.Remove((resource, attribute));
            return otherwise;
        }
    }
}
