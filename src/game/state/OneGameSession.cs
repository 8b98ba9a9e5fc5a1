namespace Grimsquad.State;

/// <summary>Values that are kept until the program ends.</summary>
public sealed class OneGameSession
{
    [ExternalOnly] public bool SeenSmallLiveOffer { get; set; }
    public bool ReturnedToMenuAfterFailure { get; set; }

    /// <summary>Ids of the tips that would have helped in the last lost fight and haven't been given yet, the best first.</summary>
    public List<string> FittingTips { get; } = [];

    /// <summary>Id of the tip that was given last.</summary>
    public string LastTip { get; set; } = "";

    /// <summary>Ids of what the player has read about missions.</summary>
    public HashSet<string> ToldHints { get; } = [];

    /// <summary>The last completed mission at the player's last visit to the menu or invitation to the live events; -1 before.</summary>
    public int LastHighestCompletedLevel { get; set; } = -1;

    /// <summary>The stage of the special event that was played last; 0 after the player has seen its result.</summary>
    public int PlayedStage { get; set; }

    /// <summary>Whether the saved profile was unreadable and set aside. The player is told of it.</summary>
    public bool WasProfileUnreadable { get; set; }

    /// <summary>Whether the newest save was unreadable and the previous one replaced it.</summary>
    public bool WasProfileRestored { get; set; }

    /// <summary>
    /// Whether the profile was saved by a later version of the game. The original is kept aside, and the player is told of it.
    /// </summary>
    public bool WasProfileOfLaterVersion { get; set; }
}
