using Grimsquad.Progression;

namespace Grimsquad.Events;

/// <summary>A live event that can be played: its mission, mode and time. It runs from its start up to its end, in Unix seconds.</summary>
public sealed class Tournament
{
    public int tournamentId;
    public long startTimestamp = -1, endTimestamp = -1;
    public int eventId;

    /// <summary>Its place among the tournaments, from 1, and with it the kind of key that it gives.</summary>
    public int tileOrderValue;

    public TournamentRequirement tournamentRequirement = new();
    public bool isSpecialTournament;
    public TournamentGameMode gameMode;
    public Mission? mission;

    public bool isRunning => Utils.getSystemTimestamp() is var now && now >= startTimestamp && now < endTimestamp;

    public GameCurrency keyKind => tileOrderValue switch { 2 => GameCurrency.KEYS_B, 3 => GameCurrency.KEYS_C, _ => GameCurrency.KEYS_A };
}

/// <summary>A span of time in which the key chests count up, from its start up to its end, in Unix seconds.</summary>
public sealed record LiveEvent(int eventId, long startTimestamp, long endTimestamp);
