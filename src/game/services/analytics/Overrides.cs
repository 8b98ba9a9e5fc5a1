namespace Grimsquad.Services;

/// <summary>
/// Values that count instead of the defaults which stand in the code: those of the player, in overrides.json of the data folder, before
/// those that the game ships in assets/settings.json.
/// </summary>
public static class Overrides
{
    private static readonly SettingsLayer Own = new("overrides.json", isForAll: false), Shipped = new("settings.json", isForAll: true);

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

    /// <param name="isOfPlatform">Whether the platform's own value is asked for.</param>
    internal static T Get<T>(string resource, string attribute, T otherwise, bool isOfPlatform = false) =>
        Own.TryGet<T>(resource, attribute, isOfPlatform, out var own) ? own
        : Shipped.TryGet<T>(resource, attribute, isOfPlatform, out var shipped) ? shipped
        : otherwise;
}
