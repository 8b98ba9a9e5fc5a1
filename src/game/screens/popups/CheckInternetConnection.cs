using Grimsquad.Missions;

namespace Grimsquad.Screens;

/// <summary>Holds what needs the publisher until there is a network or, if a setting allows it, until the player says that he plays without.</summary>
public static class CheckInternetConnection
{
    /// <summary>Whoever is asked again so soon after he tried is told that it didn't help, if a setting says so.</summary>
    private const float SecondsOfMemory = 30;

    /// <summary>By which programs and reports know the notice, in any language.</summary>
    private const string Name = "InternetConnectionCheckPopup";

    private static float _triedAt = float.NegativeInfinity;

    /// <summary>The player has the notice before him; a second one would only lie over it.</summary>
    private static bool isTold => Scenes.Find(Name) is { activeInHierarchy: true };

    /// <summary>Does something now, or when the player has answered. In the first missions he isn't asked.</summary>
    public static void Hold(Action start)
    {
        if (InternetConnectionManager.isRefused || InternetConnectionManager.isConnected || !GameData.Instance.isTutorialCompleted()
            || SWRVE.GetResourceAttribute("TOLK", "DisableInternetConnectionPopup", false))
            start();
        else if (!isTold)
            showPopup(() => Hold(start), start);
    }

    /// <summary>Stops a mission that can't go on without the publisher. The only other way is to end the game.</summary>
    public static void HoldMission(LevelController level, Action retry)
    {
        bool wasRunning = level.gameRunning;
        level.pauseGame();
        MessagePopup.Show(Localizer.text("SYS_NO_CONNECTION_TITLE"), Localizer.text("SYS_NO_CONNECTION_MESSAGE"), (Localizer.text("RECONNECT"), () =>
        {
            level.resumeGame();
            if (!wasRunning)
                level.stopGame();
            retry();
        }), (Localizer.text("QUIT"), Utils.ForceQuit)).sceneObject.name = Name;
    }

    /// <summary>Opens one of the publisher's pages. Without a connection the browser would only show that it can't.</summary>
    public static void OpenPage(string address)
    {
        if (InternetConnectionManager.isConnected)
            WebPages.Open(address);
        else
            Tell();
    }

    /// <summary>Says that there is no connection, and leaves it at that. The back key closes it only if settings say so.</summary>
    public static void Tell()
    {
        if (!isTold)
            ShowNotice(hasReport: true);
    }

    /// <param name="hasReport">Whether the player can ask for help there. Whoever has copied his report comes back to the notice without that.</param>
    private static void ShowNotice(bool hasReport)
    {
        List<(string, Action)> choices = [(Localizer.text("GO_ON"), static () => { })];
        if (hasReport)
            choices.Add((Localizer.text("REPORT_ISSUE"), static () => Report(static () => { })));
        var notice = MessagePopup.Offer(Localizer.text("SYS_NO_CONNECTION_TITLE"), Describe("SYS_NO_CONNECTION_MESSAGE"), [.. choices]);
        notice.sceneObject.name = Name;
    }

    /// <param name="goOn">Plays without the publisher, where that is possible.</param>
    /// <param name="name">In place of the usual one, to which the error's number belongs.</param>
    /// <param name="hasReport">Whether the player can ask for help there.</param>
    public static void showPopup(Action retry, Action? goOn, string name = Name, bool hasReport = true)
    {
        if (!ConnectionNotices.isPublisherOptional)
            goOn = null;

        void Refuse()
        {
            InternetConnectionManager.isRefused = true;
            goOn!();
        }

        void Try()
        {
            _triedAt = Time.realNow;
            retry();
        }

        if (SWRVE.GetResourceAttribute("InternetConnectionPopup", "ShowNativePopup", false))
            Utils.showNativePopup(Localizer.text("SYS_NO_CONNECTION_TITLE"), Localizer.text("SYS_NO_CONNECTION_MESSAGE"), Localizer.text("SYS_NO_CONNECTION_RETRY"),
                goOn == null ? "" : Localizer.text("SYS_NO_CONNECTION_PLAY"), Search, Refuse, onMissing: ShowOwn);
        else
            ShowOwn();

        void Search() => ConnectionSearch.Begin(Try);

        void ShowOwn()
        {
            bool isStill = Time.realNow - _triedAt is >= 0 and < SecondsOfMemory;
            List<(string, Action)> choices = [(Localizer.text("SYS_NO_CONNECTION_RETRY"), Search)];
            if (goOn != null)
                choices.Add((Localizer.text("SYS_NO_CONNECTION_PLAY"), Refuse));
            if (hasReport)
                choices.Add((Localizer.text("REPORT_ISSUE"), () => Report(() => showPopup(retry, goOn, name, hasReport: false))));
            string messageId = isStill ? "SYS_NO_CONNECTION_STILL" : "SYS_NO_CONNECTION_MESSAGE";
            MessagePopup.Show(Localizer.text("SYS_NO_CONNECTION_TITLE"), name == Name ? Describe(messageId) : Localizer.text(messageId), [.. choices]).sceneObject.name = name;
        }
    }

    private static string Describe(string messageId) => $"{Localizer.text(messageId)}\n(error: {ErrorReporting.NoConnection})";

    /// <summary>Gives the player what helpers need to know, to send it to them: to be copied or, if a setting says so, in a letter.</summary>
    private static void Report(Action back)
    {
        HelpScreen.Show(ErrorReporting.NoConnection, back);
        return;
    }
}
