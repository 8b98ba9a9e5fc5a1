using Grimsquad.Progression;

namespace Grimsquad.Events;

/// <summary>A live event that can be played: its mission, mode and time.</summary>
public sealed class Tournament
{
    public int tournamentId;
    public long startTimestamp = -1, endTimestamp = -1;
    public int[] leagueIds = [], globalTournamentIds = [], globalLeagueIds = [];
    public int eventId, tileOrderValue;
    public bool isSpecialTournament;
    public TournamentGameMode gameMode;
    public Mission? mission;
}
