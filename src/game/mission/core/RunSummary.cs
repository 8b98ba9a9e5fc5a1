namespace Grimsquad.Missions;

/// <summary>The results of a mission or a live event. They are in the profile before a screen shows them.</summary>
public abstract class RunSummary(GameData game, bool isWon)
{
    /// <summary>The progress of the battle pass before the run was counted.</summary>
    private readonly Dictionary<int, SavedBattlePassData> _passBefore =
        game.Player.BattlePassData.ToDictionary(static entry => entry.Key, static entry => entry.Value.copy());

    public bool isWon { get; } = isWon;

    /// <summary>The player's rank and experience before those of the run were added.</summary>
    public int rank { get; protected init; } = game.Player.level;

    /// <inheritdoc cref="rank"/>
    public int rankExperience { get; protected init; } = game.Player.xpRest;

    public int experience { get; protected set; }

    /// <summary>Takes the run out of the battle pass after a revive. The pass counts all of it when it is settled again.</summary>
    public void Reopen() => game.EditPlayer().BattlePassData = _passBefore;
}
