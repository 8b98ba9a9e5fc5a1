using Grimsquad.Missions;

namespace Grimsquad.Screens;

/// <summary>Holds what needs the publisher until there is a network, or until the player says that he plays without.</summary>
public static class CheckInternetConnection
{
    /// <summary>Whoever is asked again so soon after he tried is told that it didn't help.</summary>
    private const float SecondsOfMemory = 30;

    /// <summary>By which programs and reports know the notice, in any language.</summary>
    private const string Name = "InternetConnectionCheckPopup";

    private static float _triedAt = float.NegativeInfinity;

    /// <summary>Does something now, or when the player has answered. In the first missions he isn't asked.</summary>
    public static void Hold(Action start)
    {
        if (InternetConnectionManager.isRefused || InternetConnectionManager.isConnected || !GameData.Instance.isTutorialCompleted()
            || SWRVE.GetResourceAttribute("TOLK", "DisableInternetConnectionPopup", false))
            start();
        else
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
            MessagePopup.Show(Localizer.text("SYS_NO_CONNECTION_TITLE"), $"{Localizer.text("SYS_NO_CONNECTION_MESSAGE")}\n(error: {ErrorReporting.NoConnection})",
                (Localizer.text("GO_ON"), static () => { }), (Localizer.text("REPORT_ISSUE"), static () => HelpScreen.Show(ErrorReporting.NoConnection))).sceneObject.name = Name;
    }

    /// <param name="goOn">Plays without the publisher, where that is possible.</param>
    /// <param name="name">In place of the usual one.</param>
    public static void showPopup(Action retry, Action? goOn, string name = Name)
    {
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
            (string, Action) again = (Localizer.text("SYS_NO_CONNECTION_RETRY"), Search);
            (string, Action) report = (Localizer.text("REPORT_ISSUE"), () => HelpScreen.Show(ErrorReporting.NoConnection, () => showPopup(retry, goOn, name)));
            MessagePopup.Show(Localizer.text("SYS_NO_CONNECTION_TITLE"), $"{Localizer.text(isStill ? "SYS_NO_CONNECTION_STILL" : "SYS_NO_CONNECTION_MESSAGE")}\n(error: {ErrorReporting.NoConnection})",
                goOn == null ? [again, report] : [again, (Localizer.text("SYS_NO_CONNECTION_PLAY"), Refuse), report]).sceneObject.name = name;
        }
    }
}
