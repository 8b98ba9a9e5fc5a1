namespace Grimsquad.Progression;

/// <summary>The special event of one month: its five stages, and the card for the last one.</summary>
public sealed record SpecialMonth(string nameId, Skill prize, params TournamentGameMode[] stages)
{
    /// <summary>Name of an entry in <see cref="GameData.specialLiveEventSchemes"/>.</summary>
    public string scheme { get; init; } = "Default";
}

/// <summary>The special events of a year, and what they have in common. Lists have an entry for each stage.</summary>
public sealed class SpecialYear
{
    /// <summary>From January on.</summary>
    public required SpecialMonth[] months;

    /// <summary>Returns the score that a mode needs in a stage, from 1.</summary>
    public required Func<TournamentGameMode, int, int> goalOf;

    /// <summary>Price in tickets, factor on the enemies' strength, and time limit.</summary>
    public required string costs, factors, seconds;

    /// <summary>The last reward is the month's card, which is added here. Players who own that card get something else instead.</summary>
    public required string rewards, inPlaceOfCard;

    /// <summary>Rewards for the second time through the event.</summary>
    public required string alternativeRewards;
}
