namespace Grimsquad.Screens;

/// <summary>The web page where the publisher offers the game, if there is one.</summary>
public static class StorePage
{
    public static string address => FennickServer.inst?.settings.gamePage ?? "";

    /// <param name="whenOpen">Runs once the browser has opened the page.</param>
    public static void Open(Action? whenOpen = null) => WebPages.Open(address, whenOpen);
}
