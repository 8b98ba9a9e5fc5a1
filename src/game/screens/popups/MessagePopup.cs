using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>A message over everything else, with a button for each thing that can be done about it, up to three.</summary>
public static class MessagePopup
{
    private const int Order = 1000;

    /// <summary>Shows it until a button is pressed; the first is the next step. The actions run when it is gone.</summary>
    public static PopupHandler Show(string title, string message, params (string text, Action act)[] choices)
    {
        var popup = Create(title, message, choices);
        popup.DisableAndroidBackButton();
        return popup;
    }

    /// <summary>Shows it until a button or Escape is pressed, which leaves all as it was.</summary>
    public static PopupHandler Offer(string title, string message, params (string text, Action act)[] choices)
    {
        var popup = Create(title, message, choices);
        popup.OnClose = () => SceneObject.Destroy(popup.sceneObject);
        return popup;
    }

    /// <summary>Asks before something is bought with what play earns. Whoever has too little is told how much is missing.</summary>
    /// <param name="asksAnyway">He is told only once he has said yes.</param>
    public static void AskToBuy(string title, string message, Price price, Action buy, bool asksAnyway = false)
    {
        if (asksAnyway || price.canBePaid)
            Offer(title, message, (Localizer.text("BUY_BUTTON"), buy), (Localizer.text("CANCEL"), static () => { }));
        else
            price.TryPay();
    }

    /// <summary>Asks before something is left. The keys that one presses without thinking, Enter and Escape, both stay.</summary>
    public static PopupHandler AskToLeave(string title, string message, string leaveText, Action leave) =>
        Offer(title, message, (Localizer.text("STAY"), static () => { }), (leaveText, leave));

    /// <summary>Asks whether to end the program.</summary>
    public static void AskToQuit(string message)
    {
        var popup = AskToLeave(Localizer.text("LEAVE_GAME_TITLE"), message, Localizer.text("QUIT"), Utils.ForceQuit);
        popup.sceneObject.name = "ApplicationQuitPopup";
    }

    private static PopupHandler Create(string title, string message, params (string text, Action act)[] choices)
    {
        var popup = GameScreen.Prepare<PopupHandler>(Order);
        popup.ShowPopup(title, message, title, choices[0].text, TextOf(1), TextOf(2), null, choices.Length == 1, choices.Length > 2, false, () => Choose(0), choices.Length > 1 ? () => Choose(1) : null, () => Choose(2));
        return popup;

        string? TextOf(int index) => index < choices.Length ? choices[index].text : null;

        void Choose(int index)
        {
            popup.sceneObject.SetActive(false);
            SceneObject.Destroy(popup.sceneObject);
            choices[index].act();
        }
    }
}
