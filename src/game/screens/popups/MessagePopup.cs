namespace Grimsquad.Screens;

/// <summary>A message over everything else, with up to three buttons.</summary>
public static class MessagePopup
{
    private const int Order = 1000;

    private static PopupHandler? _quitQuestion;

    /// <summary>Whether the player is being asked if he wants to quit.</summary>
    public static bool isAskingToQuit => _quitQuestion.IsAlive();

    /// <summary>
    /// Shows a message until a button is pressed. The first button is the main one. Actions run after the message has closed.
    /// </summary>
    public static PopupHandler Show(string title, string message, params (string text, Action act)[] choices)
    {
        var popup = Create(title, message, choices);
        popup.DisableAndroidBackButton();
        return popup;
    }

    /// <summary>Shows a message that Escape can close without any action.</summary>
    public static PopupHandler Offer(string title, string message, params (string text, Action act)[] choices)
    {
        var popup = Create(title, message, choices);
        popup.OnClose = () => SceneObject.Destroy(popup.sceneObject);
        return popup;
    }

    /// <summary>Asks before the player leaves something. Both Enter and Escape stay.</summary>
    public static PopupHandler AskToLeave(string title, string message, string leaveText, Action leave) =>
        Offer(title, message, (Localizer.text("STAY"), static () => { }), (leaveText, leave));

    public static void AskToQuit(string message, string titleId = "LEAVE_GAME_TITLE")
    {
        _quitQuestion = AskToLeave(Localizer.text(titleId), message, Localizer.text("QUIT"), Utils.ForceQuit);
        _quitQuestion.sceneObject.name = "ApplicationQuitPopup";
    }

    private static PopupHandler Create(string title, string message, params (string text, Action act)[] choices)
    {
        var popup = GameScreen.Prepare<PopupHandler>(Order);
        popup.Ask(title, title, message, Array.ConvertAll(choices, choice => (choice.text, (Action)(() =>
        {
            popup.sceneObject.SetActive(false);
            SceneObject.Destroy(popup.sceneObject);
            choice.act();
        }))));
        return popup;
    }
}
