using System.Text.Json;

namespace Grimsquad.Services;

/// <summary>
/// Values that replace the defaults in the code. The player's overrides.json in the data folder takes precedence over the shipped
/// assets/settings.json.
/// </summary>
public static class Overrides
{
    /// <summary>The player's file in the data folder.</summary>
    public const string FileName = "overrides.json";

    private static readonly SettingsLayer Own = new(FileName, isForAll: false), Shipped = new("settings.json", isForAll: true);

    /// <summary>Loads the shipped values at the program's start.</summary>
    public static void LoadShipped() => Shipped.Read(Resources.Load<string>("settings.json") ?? "{}");

    /// <summary>Replaces one shipped value until they are loaded again. Tests of other values use it.</summary>
    public static void ReplaceShipped(string group, string name, object value) =>
        Shipped.Set(group, name, JsonSerializer.SerializeToElement(value));

    /// <summary>Reloads the player's file, if there is one.</summary>
    public static void Load()
    {
        Own.Clear();
        string file = Path.Combine(Folders.data, FileName);
        if (!File.Exists(file))
            return;
        try
        {
            Own.Read(File.ReadAllText(file));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Debug.LogWarning($"{file} can't be read. {exception.Message}");
        }
    }

    /// <summary>Returns the settings in a text that no code reads.</summary>
    public static IEnumerable<(string group, string name)> GetUnread(string text)
    {
        var layer = new SettingsLayer("settings.json", isForAll: true);
        layer.Read(text);
        return layer.names.Where(static setting => !SettingReads.Exists(setting.group, setting.name));
    }

    /// <param name="isOfPlatform">Whether to use the value for the platform.</param>
    internal static T Get<T>(string resource, string attribute, T otherwise, bool isOfPlatform = false) =>
        Own.TryGet<T>(resource, attribute, isOfPlatform, out var own) ? own
        : Shipped.TryGet<T>(resource, attribute, isOfPlatform, out var shipped) ? shipped
        : otherwise;
}
