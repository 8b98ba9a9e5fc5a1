namespace Grimsquad.Screens;

/// <summary>Holds actions that need the publisher until there is a network, or until the player chooses to play without it.</summary>
public static class CheckInternetConnection
{
    /// <summary>Seconds after a failed try in which the next notice says that it didn't help.</summary>
    private const float RetryMemorySeconds = 30;

    /// <summary>The notice's name in reports, in every language.</summary>
    private const string Name = "InternetConnectionCheckPopup";

    private static float _triedAt = float.NegativeInfinity;

    /// <summary>Whether the notice is already shown.</summary>
    private static bool isShown => Scenes.Find(Name) is { activeInHierarchy: true };

    /// <summary>Whether players are told that the publisher can't be reached. New ones don't need it.</summary>
    public static bool isWanted =>
        GameData.Instance.lessons.areBasicsDone && !SWRVE.GetResourceAttribute("TOLK", "DisableInternetConnectionPopup", false);

    /// <summary>Runs an action now, or after the player has answered the notice.</summary>
    public static void Hold(Action start)
    {
        if (InternetConnectionManager.isRefused || InternetConnectionManager.isConnected || !isWanted)
            start();
        else if (!isShown)
            showPopup(() => Hold(start), start);
    }

    /// <summary>Opens one of the publisher's pages. Without a connection the browser would only show that it can't.</summary>
    public static void OpenPage(string address)
    {
        if (InternetConnectionManager.isConnected)
            WebPages.Open(address);
        else
            Tell();
    }

    /// <summary>Says that there is no connection, and offers help.</summary>
    public static void Tell()
    {
        if (isShown)
            return;
        MessagePopup.Offer(Localizer.text("SYS_NO_CONNECTION_TITLE"), Describe("SYS_NO_CONNECTION_MESSAGE"),
            (Localizer.text("GO_ON"), static () => { }),
            (Localizer.text("REPORT_ISSUE"), static () => HelpScreen.Show(ErrorReporting.NoConnection))).sceneObject.name = Name;
    }

    /// <param name="goOn">Continues without the publisher.</param>
    /// <param name="name">The notice's name in reports. The error's number is only shown under the usual one.</param>
    /// <param name="hasReport">Whether the notice offers help.</param>
    public static void showPopup(Action retry, Action goOn, string name = Name, bool hasReport = true)
    {
        void Refuse()
        {
            InternetConnectionManager.isRefused = true;
            goOn();
        }

        void Try()
        {
            _triedAt = Time.realNow;
            retry();
        }

        if (SWRVE.GetResourceAttribute("InternetConnectionPopup", "ShowNativePopup", false))
            Utils.showNativePopup(Localizer.text("SYS_NO_CONNECTION_TITLE"), Localizer.text("SYS_NO_CONNECTION_MESSAGE"),
                Localizer.text("SYS_NO_CONNECTION_RETRY"), Localizer.text("SYS_NO_CONNECTION_PLAY"), Search, Refuse, onMissing: ShowOwn);
        else
            ShowOwn();

        void Search() => ConnectionSearch.Begin(Try);

        void ShowOwn()
        {
            bool hasJustFailed = Time.realNow - _triedAt is >= 0 and < RetryMemorySeconds;
            List<(string, Action)> choices =
                [(Localizer.text("SYS_NO_CONNECTION_RETRY"), Search), (Localizer.text("SYS_NO_CONNECTION_PLAY"), Refuse)];
            if (hasReport)
                choices.Add((Localizer.text("REPORT_ISSUE"),
                    () => HelpScreen.Show(ErrorReporting.NoConnection, () => showPopup(retry, goOn, name, hasReport: false))));
            string messageId = hasJustFailed ? "SYS_NO_CONNECTION_STILL" : "SYS_NO_CONNECTION_MESSAGE";
            MessagePopup.Show(Localizer.text("SYS_NO_CONNECTION_TITLE"), name == Name ? Describe(messageId) : Localizer.text(messageId),
                [.. choices]).sceneObject.name = name;
        }
    }

    private static string Describe(string messageId) => $"{Localizer.text(messageId)}\n{ErrorReporting.NoConnectionNote}";
}
