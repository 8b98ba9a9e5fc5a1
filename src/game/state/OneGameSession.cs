namespace Grimsquad.State;

/// <summary>What is remembered until the program ends.</summary>
public sealed class OneGameSession
{
    public bool SeenSmallLiveOffer { get; set; }
    public bool ReturnedToMenuAfterFailure { get; set; }

    /// <summary>The last mission that was won when the player was invited to the live events, or first came to the menu; -1 before.</summary>
    public int LastHighestCompletedLevel { get; set; } = -1;

    /// <summary>The stage of the special event that was played last; 0 once the player has seen what came of it.</summary>
    public int PlayedStage { get; set; }

    /// <summary>The player knows of the publisher's newer version.</summary>
    public bool HasToldOfUpdate { get; set; }

    /// <summary>The saved profile could not be read and was put aside; the player should hear of it.</summary>
    public bool WasProfileUnreadable { get; set; }

    /// <summary>The newest save could not be read, and the one before it took its place.</summary>
    public bool WasProfileRestored { get; set; }
}
