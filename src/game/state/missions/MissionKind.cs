using Grimsquad.Events;
using Grimsquad.Mapgen;

namespace Grimsquad.State;

/// <summary>
/// What goes for the mission being played, by the kind of mission it is: <see cref="GameData.MissionKind"/>. A new kind is an entry
/// here; a new question that kinds answer differently is a property.
/// </summary>
public sealed class MissionKind
{
    public static readonly MissionKind Campaign = new();

    /// <summary>A block of a chapter's city map.</summary>
    public static readonly MissionKind CityMap = new() { hasStars = false, hasLessons = false, remembersBoxes = false };

    public static readonly MissionKind LiveEvent = new()
    {
        hasStars = false, hasLessons = false, endsByObjectives = false, hasResidents = false, isAllFight = true,
        leavesCoins = false, hasCampaignBalance = false, looksLikeChapter = false, isSeasonal = true, city = MapGeneratorSettings.Small,
    };

    public bool hasStars { get; private init; } = true;
    public bool hasLessons { get; private init; } = true;

    /// <summary>The profile notes its supply boxes by its number. Otherwise all are there until it is won.</summary>
    public bool remembersBoxes { get; private init; } = true;

    /// <summary>A list of objectives decides when it is over. Otherwise whoever runs it does.</summary>
    public bool endsByObjectives { get; private init; } = true;

    /// <summary>The dead live all over a generated city. Otherwise all come in waves.</summary>
    public bool hasResidents { get; private init; } = true;

    /// <summary>It sounds and counts as a fight even while nobody is near; the last few enemies are pointed at.</summary>
    public bool isAllFight { get; private init; }

    /// <summary>Who fights there doesn't lose the player, however far he runs, and comes sooner from beyond the picture.</summary>
    public bool nobodyEscapes => isAllFight;

    /// <summary>The dead leave coins and gems behind.</summary>
    public bool leavesCoins { get; private init; } = true;

    /// <summary>The campaign's values for damage and experience hold.</summary>
    public bool hasCampaignBalance { get; private init; } = true;

    /// <summary>How large a generated city is.</summary>
    public MapGeneratorSettings city { get; private init; } = new();

    /// <summary>District and time of day are the chapter's and the mission's own. Otherwise they follow from the city's seed.</summary>
    public bool looksLikeChapter { get; private init; } = true;

    /// <summary>Snow lies and falls there when remote configuration says so or, if a setting allows it, while the special event is one of snow.</summary>
    public bool isSeasonal { get; private init; }

    public bool isSnowing => isSeasonal
        && (SWRVE.GetResourceAttribute("Features", "LiveEventSnowParticles", false)
            || SpecialEvent.scheme is { SwrveSchemeName: "Christmas" });
}
