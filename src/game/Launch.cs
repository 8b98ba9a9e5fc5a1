namespace Grimsquad;

/// <summary>What the program was started with, for the scenes to read.</summary>
public static class Launch
{
    /// <summary>The seed of whatever is made by chance; without one each start is another.</summary>
    public static int? seed { get; set; }

    /// <summary>The system's language, such as "de" or "zh-TW".</summary>
    public static string language { get; set; } = "en";

    /// <summary>How a trial scene begins its fight. Run once, when the game would otherwise open its menu or the first mission.</summary>
    public static Action? begin { get; set; }

    /// <summary>The live event that is played at once.</summary>
    public static TournamentGameMode? liveEvent { get; set; }

    /// <summary>The folder for the pictures that a trial scene takes of itself.</summary>
    public static string? pictures { get; set; }

    // Each trial scene only reads some of these.

    /// <summary>Whether a program plays.</summary>
    public static bool isAutoplay { get; set; }

    /// <summary>How many enemies there are.</summary>
    public static int? count { get; set; }

    /// <summary>A mission's number in the campaign, from 1.</summary>
    public static int? mission { get; set; }

    /// <summary>The player's rank.</summary>
    public static int? rank { get; set; }

    /// <summary>Number of the page, screen or moment that is shown first, from 1.</summary>
    public static int? page { get; set; }

    /// <summary>The index of a district.</summary>
    public static int? district { get; set; }

    /// <summary>0 is day, 1 dusk and 2 night.</summary>
    public static int? dayTime { get; set; }

    /// <summary>The only kind of enemy that a trial scene has; without one there are all.</summary>
    public static Core.EnemyIds? enemy { get; set; }
}
