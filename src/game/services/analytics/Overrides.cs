using System.Text.Json;

namespace Grimsquad.Services;

/// <summary>
/// Values that count instead of the defaults which stand in the code: those of the player, in overrides.json of the data folder, before
/// those of the day, such as a month's event, and these before those that the game ships in assets/settings.json.
/// </summary>
public static class Overrides
{
    private static readonly SettingsLayer Own = new("overrides.json", isForAll: false), OfTheDay = new("The calendar", isForAll: true), Shipped = new("settings.json", isForAll: true);

    /// <summary>Takes the shipped values. The program does it at its start; without them, as in most tests, the defaults count.</summary>
    public static void LoadShipped() => Shipped.Read(Resources.Load<string>("settings.json") ?? "{}");

    public static void ClearShipped() => Shipped.Clear();

    /// <summary>Reads the player's file anew. There is none unless someone writes one.</summary>
    public static void Load()
    {
        Own.Clear();
        string file = Path.Combine(Folders.data, "overrides.json");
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

    /// <summary>Sets a value that follows from the date.</summary>
    public static void SetForToday<T>(string resource, string attribute, T value) => OfTheDay.Set(resource, attribute, JsonSerializer.SerializeToElement(value));

    public static void ClearToday() => OfTheDay.Clear();

    /// <param name="isOfPlatform">Whether the platform's own value is asked for.</param>
    internal static T Get<T>(string resource, string attribute, T otherwise, bool isOfPlatform = false) =>
        Own.TryGet<T>(resource, attribute, isOfPlatform, out var own) ? own
        : OfTheDay.TryGet<T>(resource, attribute, isOfPlatform, out var todays) ? todays
        : Shipped.TryGet<T>(resource, attribute, isOfPlatform, out var shipped) ? shipped
        : otherwise;
}
