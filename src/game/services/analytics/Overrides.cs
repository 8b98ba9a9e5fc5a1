using System.Text.Json;

namespace Grimsquad.Services;

/// <summary>Values that tests and measurements try instead of the defaults in the code. A game that is played has none.</summary>
public static class Overrides
{
    private static readonly Dictionary<(string group, string name), JsonElement> Values = [];

    public static void Set(string group, string name, object value) => Values[(group, name)] = JsonSerializer.SerializeToElement(value);

    /// <summary>Sets the values in a text such as <c>{ "Player": { "minimumPlayerLevelForEvents": 3 } }</c>.</summary>
    public static void Read(string text)
    {
        foreach (var group in Json.Read<JsonElement>(text).EnumerateObject())
        {
            foreach (var setting in group.Value.EnumerateObject())
                Set(group.Name, setting.Name, setting.Value);
        }
    }

    public static void Clear() => Values.Clear();

    /// <param name="isOfPlatform">Whether a value for the platform comes first, from a group whose name ends in "_Android".</param>
    internal static T Get<T>(string group, string name, T otherwise, bool isOfPlatform = false) =>
        Values.Count > 0 && (isOfPlatform && Values.TryGetValue(($"{group}_Android", name), out var value)
            || Values.TryGetValue((group, name), out value)) ? Json.Read<T>(value) : otherwise;
}
