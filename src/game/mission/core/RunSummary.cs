namespace Grimsquad.Missions;

/// <summary>The results of a mission or a live event. They are in the profile before a screen shows them.</summary>
public abstract class RunSummary(GameData game, bool isWon)
{
    public bool isWon { get; } = isWon;

    /// <summary>The player's rank and experience before those of the run were added.</summary>
    public int rank { get; protected init; } = game.Player.level;

    /// <inheritdoc cref="rank"/>
    public int rankExperience { get; protected init; } = game.Player.xpRest;

    public int experience { get; protected set; }
}
