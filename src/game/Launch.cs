namespace Grimsquad;

/// <summary>What the program was started with, for the scenes to read.</summary>
public static class Launch
{
    /// <summary>The seed of whatever is made by chance; without one each start is another.</summary>
    public static int? seed { get; set; }

    /// <summary>The system's language, such as "de" or "zh-TW".</summary>
    public static string language { get; set; } = "en";

    /// <summary>The live event that is played at once.</summary>
    public static TournamentGameMode? liveEvent { get; set; }

    /// <summary>The folder for the pictures that a trial scene takes of itself.</summary>
    public static string? pictures { get; set; }

    /// <summary>How many of whatever a trial scene is full of.</summary>
    public static int? count { get; set; }

    /// <summary>The only kind of enemy that a trial scene has; without one there are all.</summary>
    public static Core.EnemyIds? enemy { get; set; }
}
