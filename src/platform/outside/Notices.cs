namespace Grimsquad.Platform;

/// <summary>Short messages that the system shows outside of the game. The program connects it; by itself nothing is shown.</summary>
public static class Notices
{
    /// <summary>Whether this system shows any.</summary>
    public static bool areShown { get; set; }
}
