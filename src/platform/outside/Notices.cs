namespace Grimsquad.Platform;

/// <summary>
/// Short messages that the system shows outside of the game. They are not shown until the program connects them to the system.
/// </summary>
public static class Notices
{
    /// <summary>Whether this system can show messages.</summary>
    public static bool areShown { get; set; }
}
