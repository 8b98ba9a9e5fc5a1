namespace Grimsquad.State;

/// <summary>
/// Rules for a kind of mission; <see cref="MissionRun.kind"/> returns those of the one that is played. A new kind is an entry here, a new
/// difference between kinds a property.
/// </summary>
public sealed class RunKind
{
    public static readonly RunKind Campaign = new();

    /// <summary>A block of a chapter's city map.</summary>
    public static readonly RunKind CityMap = new() { hasStars = false, hasLessons = false, remembersBoxes = false };

    public static readonly RunKind LiveEvent = new()
    {
        hasStars = false, hasLessons = false, endsByObjectives = false, hasResidents = false, isAllFight = true,
        leavesCoins = false, hasCampaignBalance = false, looksLikeChapter = false, isSeasonal = true, hasSmallCity = true,
    };

    public bool hasStars { get; private init; } = true;
    public bool hasLessons { get; private init; } = true;

    /// <summary>
    /// Whether the profile remembers opened supply boxes by mission number. Otherwise all boxes are there until the mission is won.
    /// </summary>
    public bool remembersBoxes { get; private init; } = true;

    /// <summary>Whether completing the objectives ends the mission. Otherwise the event's controller does.</summary>
    public bool endsByObjectives { get; private init; } = true;

    /// <summary>Whether enemies live all over a generated city. Otherwise all come in waves.</summary>
    public bool hasResidents { get; private init; } = true;

    /// <summary>
    /// Whether the whole mission is one fight: the music stays that of a fight, and no enemy loses the player.
    /// </summary>
    public bool isAllFight { get; private init; }

    /// <summary>Whether enemies drop coins and gems.</summary>
    public bool leavesCoins { get; private init; } = true;

    /// <summary>Whether the campaign's factors for damage and experience apply.</summary>
    public bool hasCampaignBalance { get; private init; } = true;

    /// <summary>Whether a generated city is small, so that all distances in a short fight are short.</summary>
    public bool hasSmallCity { get; private init; }

    /// <summary>Whether the chapter sets the district and the mission the time of day. Otherwise the city's seed does.</summary>
    public bool looksLikeChapter { get; private init; } = true;

    /// <summary>Whether snow falls here while the settings or the special event ask for it.</summary>
    public bool isSeasonal { get; private init; }
}
