namespace Grimsquad.Progression;

/// <summary>A live event to play, with its mission, mode and time span in Unix seconds. The end isn't part of the span.</summary>
public sealed class Tournament
{
    public int tournamentId;
    public long startTimestamp = -1, endTimestamp = -1;
    [ExternalOnly] public int eventId;

    /// <summary>Its tile among the tournaments, from 1. It also decides which kind of key it gives.</summary>
    public int tileOrderValue;

    public TournamentRequirement tournamentRequirement = new();
    public bool isSpecialTournament;
    public TournamentGameMode gameMode;
    public Mission? mission;

    /// <summary>Returns the factor for one of the enemies' stats. Only the stages of special events have other ones than 1.</summary>
    public float GetEnemyFactor(string attribute) => isSpecialTournament ? SpecialEvent.FactorOf(attribute) : 1;

    public GameCurrency keyKind => tileOrderValue switch { 2 => GameCurrency.KEYS_B, 3 => GameCurrency.KEYS_C, _ => GameCurrency.KEYS_A };
}

/// <summary>A time span in which the key chests count up, in Unix seconds. The end isn't part of the span.</summary>
public sealed record LiveEvent(int eventId, long startTimestamp, long endTimestamp);
