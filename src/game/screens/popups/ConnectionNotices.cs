namespace Grimsquad.Screens;

/// <summary>Reports trouble with the publisher or the disk while its screen exists: the loading screen or the menu.</summary>
public sealed class ConnectionNotices : Component, IConnectionNotices
{
    /// <summary>The name of notices about the profile, in reports.</summary>
    private const string Name = "TOLK_MAITANANCE";

    private bool _isAsking;

    private static string saveFailure => string.Format(Localizer.text("SAVE_FAILED_MESSAGE"), Folders.data);

    /// <summary>Describes a profile by rank, mission and coins.</summary>
    public static string Describe(PlayerData profile) =>
        string.Format(Localizer.text("PROGRESS_OF"), profile.level, profile.highestCompletedLevelIndex + 2,
            Utils.FormatCount(profile.coins));

    /// <summary>Tells once that the game can't be saved. Returns the popup, or null if there is nothing to tell.</summary>
    public static PopupHandler? TellOfSaveFailure() => GameData.Instance.TakeSaveFailure()
        ? MessagePopup.Show(Localizer.text("SAVE_FAILED_TITLE"), saveFailure, (Localizer.text("GO_ON"), static () => { }))
        : null;

    /// <summary>Asks whether to quit, and tells if progress would be lost.</summary>
    public static void AskToQuit()
    {
        if (Preferences.Save())
            MessagePopup.AskToQuit(Localizer.text("SYS_QUIT_MESSAGE"));
        else
            MessagePopup.AskToQuit(saveFailure, "SAVE_FAILED_TITLE");
    }

    public void AskWhichCounts(PlayerData own, PlayerData publishers, Action keep, Action replace) =>
        MessagePopup.Show(Localizer.text("POORER_COPY_TITLE"),
            string.Format(Localizer.text("POORER_COPY_MESSAGE"), Describe(own), Describe(publishers)),
            (Localizer.text("POORER_COPY_KEEP"), keep), (Localizer.text("POORER_COPY_REPLACE"), replace));

    public void ShowRetryPopup(Action retry, Action? goOn = null)
    {
        // Each failed upload comes here. The next one that works includes what is missing.
        if (_isAsking || goOn == null && InternetConnectionManager.isRefused)
            return;
        _isAsking = true;
        CheckInternetConnection.showPopup(() => Answer(retry), () => Answer(goOn ?? (static () => { })), Name, hasReport: false);

        void Answer(Action act)
        {
            _isAsking = false;
            act();
        }
    }

    /// <summary>
    /// Tells that the publisher doesn't let the player continue, and quits. In the menu a film comes first, if there is one. He can skip it.
    /// </summary>
    public void ShowNotifyPopup(string message) => MessagePopup.Show(Localizer.text("SYS_NO_CONNECTION_TITLE"), message,
        (Localizer.text("QUIT"), Quit)).sceneObject.name = Name;

    protected override void Awake() => ProfileSync.notices = this;

    protected override void Update()
    {
        if (Scenes.active.name == SceneNames.Menu && !SceneChange.isTransitioning)
            TellOfSaveFailure();
    }

    protected override void OnDestroy()
    {
        if (ProfileSync.notices == this)
            ProfileSync.notices = null;
    }

    private static void Quit()
    {
        if (LoadSceneChange.inst != null)
            Utils.ForceQuit();
        else
            AdsManager.inst.PlayAds(AdsPos.Pause, Utils.ForceQuit, onNoAds: Utils.ForceQuit, isRewarded: false);
    }
}
