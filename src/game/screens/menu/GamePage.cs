namespace Grimsquad.Screens;

/// <summary>The page where the publisher offers the game. There need not be one.</summary>
public static class GamePage
{
    public static string address => FennickServer.inst?.settings.gamePage ?? "";

    /// <param name="whenOpen">Runs once the browser has it.</param>
    public static void Open(Action? whenOpen = null) => WebPages.Open(address, whenOpen);
}
