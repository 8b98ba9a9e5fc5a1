namespace Grimsquad.State;

/// <summary>Events for screens. This object outlives the screens, so they unsubscribe when they are disabled.</summary>
public sealed partial class GameData
{
    public event Action<string>? PlayerNameChanged;
    public event Action? TutorialCompleted;

    // Missions
    /// <summary>The number of the mission, or 0 for one of the city map.</summary>
    public event Action<int>? MissionCompleted;
    /// <summary>The argument is the player's total of stars.</summary>
    public event Action<int>? MissionStarsAmountChanged;
    public event Action<int>? CoinCollectibleRecorded;
    public event Action<int>? GemCollectibleRecorded;
    public event Action<int>? TicketCollectibleRecorded;
    public event Action<int>? CardCollectibleRecorded;
    public event Action<int>? onHunterPointsGoalChanged;
    public event Action<int>? TournamentLeagueReached;

    /// <summary>A challenge made progress, a reward was claimed, or the pass was bought.</summary>
    public event Action? BattlePassDataRefreshed;
}
