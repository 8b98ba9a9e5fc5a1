namespace Grimsquad.Screens;

/// <summary>Tells of trouble with the publisher or the disk, as long as the screen that it belongs to is there: the loading screen, or the menu.</summary>
public sealed class ConnectionNotices : Component, IConnectionNotices
{
    /// <summary>Trouble with the profile has a name of its own.</summary>
    private const string Name = "TOLK_MAITANANCE";

    private bool _isAsking;

    /// <summary>Whether one may play while the publisher doesn't answer; otherwise one can only try again.</summary>
    public static bool isPublisherOptional => SWRVE.GetResourceAttribute("Publisher", "IsOptional", false);

    /// <summary>What a player knows his progress by.</summary>
    public static string Describe(PlayerData profile) =>
        string.Format(Localizer.text("PROGRESS_OF"), profile.level, profile.highestCompletedLevelIndex + 2, Utils.FormatCount(profile.coins));

    /// <summary>Tells once that nothing can be saved. Gives what tells it, to wait for.</summary>
    public static PopupHandler? TellOfSaveFailure() => GameData.Instance.TakeSaveFailure()
        ? MessagePopup.Show(Localizer.text("SAVE_FAILED_TITLE"), string.Format(Localizer.text("SAVE_FAILED_MESSAGE"), Folders.data), (Localizer.text("GO_ON"), static () => { }))
        : null;

    public void AskWhichCounts(PlayerData own, PlayerData publishers, Action keep, Action replace) =>
        MessagePopup.Show(Localizer.text("POORER_COPY_TITLE"), string.Format(Localizer.text("POORER_COPY_MESSAGE"), Describe(own), Describe(publishers)),
            (Localizer.text("POORER_COPY_KEEP"), keep), (Localizer.text("POORER_COPY_REPLACE"), replace));

    public void ShowRetryPopup(Action retry, Action? goOn = null)
    {
        // Each save that fails comes here. What isn't uploaded goes with the next one that can.
        if (_isAsking || goOn == null && InternetConnectionManager.isRefused)
            return;
        _isAsking = true;
        CheckInternetConnection.showPopup(() => Answer(retry), () => Answer(goOn ?? (static () => { })), Name, hasReport: true);

        void Answer(Action act)
        {
            _isAsking = false;
            act();
        }
    }

    /// <summary>The publisher doesn't let the player go on. In the menu the game ends with a film, if there is one.</summary>
    public void ShowNotifyPopup(string message) => MessagePopup.Show(Localizer.text("SYS_NO_CONNECTION_TITLE"), message,
        (Localizer.text("QUIT"), End)).sceneObject.name = Name;

    protected override void Awake() => GameData.connectionNotices = this;

    protected override void Update()
    {
        if (Scenes.active.name == SceneNames.Menu && !SceneChange.isTransitioning)
            TellOfSaveFailure();
    }

    protected override void OnDestroy()
    {
        if (GameData.connectionNotices == this)
            GameData.connectionNotices = null;
    }

    private static void End()
    {
        if (LoadSceneChange.inst != null)
            Utils.ForceQuit();
        else
            AdsManager.inst.PlayAds(AdsPos.Pause, Utils.ForceQuit, onNoAds: Utils.ForceQuit);
    }
}
