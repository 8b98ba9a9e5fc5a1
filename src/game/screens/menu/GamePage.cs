namespace Grimsquad.Screens;

/// <summary>The page where the publisher offers the game. There need not be one.</summary>
public static class GamePage
{
    public static string address => FennickServer.inst?.settings.gamePage ?? "";

    /// <param name="whenOpen">Runs unless nothing could show the page.</param>
    public static void Open(Action? whenOpen = null) => OutsideLinks.OpenPage(address, static () => Toast.Show(Localizer.text("LINK_FAILED")), whenOpen);
}
