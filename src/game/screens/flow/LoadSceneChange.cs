namespace Grimsquad.Screens;

/// <summary>
/// The loading screen. It waits for the profile, then starts the first mission for new players and the menu for all others.
/// </summary>
public sealed class LoadSceneChange : GameScreen
{
    /// <summary>Seconds to wait for the server before the player can start without it.</summary>
    private const float ServerWaitSeconds = 5;

    /// <summary>Memory in megabytes that a mission needs, including the system's share.</summary>
    private const int MinMegabytes = 800;

    /// <summary>Shows the loading progress: one more window for each finished part.</summary>
    private WindowRow _progress = null!;
    private Typewriter _typing = null!;

    private static GameData game => GameData.Instance;

    /// <summary>The loading screen's instance; null afterwards.</summary>
    public static LoadSceneChange? inst { get; private set; }

    /// <summary>Tells that the device has too little memory, before the game fails later.</summary>
    public static void ShowLowMemoryPopup() =>
        MessagePopup.Show(Localizer.text("DEVICE_CONFIGURATION_TITLE"),
            string.Format(Localizer.text("DEVICE_CONFIGURATION_MESSAGE"), MinMegabytes),
            (Localizer.text("DEVICE_CONFIGURATION_POPUP_QUIT"), DeviceMemoryVerification.Instance!.CloseApplication))
            .sceneObject.name = "DeviceConfiguractionPopup";

    /// <summary>The back key does nothing here.</summary>
    public override void Back() { }

    protected override void Lay(SceneObject canvas)
    {
        canvas.AddRect<DuskTown>("Town", Place.Fill());
        canvas.AddText("Grimsquad", Lettering.Screen.At(132), Place.Center(0, -120));
        var remark = canvas.AddText("", Lettering.Body, Place.Center(0, 20), Look.Soft);
        _typing = canvas.Add<Typewriter>(typewriter => typewriter.targetText = remark);
        canvas.Add<LoadingScreenTextChanger>(talk => talk.Typewriter = _typing);
        _progress = canvas.AddWindows(8, 2, Place.Center(0, 100, 480, 26), Look.Night.WithAlpha(0.6f), 8);
    }

    protected override void Awake()
    {
        inst = this;
        sceneObject.Add<ConnectionNotices>();
        base.Awake();
    }

    protected override void Start()
    {
        InternetConnectionManager.Instance?.forceCheckConnection(delay: 0);
        StartRoutine(Leave());
    }

    protected override void OnDestroy()
    {
        if (inst == this)
            inst = null;
    }

    private IEnumerator<Wait?> Leave()
    {
        yield return Wait.For(WaitForProfile());
        Localizer.Instance.LoadPlayersLanguage();
        var memory = sceneObject.Add<DeviceMemoryVerification>(static check => check.OnInsufficientMemory = ShowLowMemoryPopup);
        memory.CheckMemoryRequirementsForUserDevice(MinMegabytes);
        while (!memory.IsRequirementsMet)
            yield return null;
        yield return Wait.For(WaitUntilRead(ReportProfile()));
        game.TryToSave();
        yield return Wait.For(WaitUntilRead(ConnectionNotices.TellOfSaveFailure()));

        // The other half lights up while the next scene is built.
        _progress.value = _progress.count / 2;
        _typing.charsPerSecond = int.MaxValue; // shows the whole text: it isn't updated while the scene is built
        yield return null;
        _progress.isAlive = true;
        StartGame();
    }

    /// <summary>Waits for the profile. A button to start without the server appears after a while.</summary>
    private IEnumerator<Wait?> WaitForProfile()
    {
        float end = Time.realNow + ServerWaitSeconds;
        while (game.Player == null && Time.realNow < end)
            yield return null;
        if (game.Player != null)
            yield break;
        var wayOut = sceneObject.AddRect("Way out", Place.Center(0, 220, 900, 140), way =>
        {
            way.AddText(Localizer.text("SERVER_SILENT"), Lettering.Body, Place.Top(0, 20));
            way.AddButton(Localizer.text("SYS_NO_CONNECTION_PLAY"), ButtonKind.Ordinary,
                Place.Bottom(0, 0, 420, 84), game.PlayWithoutServer);
        });
        while (game.Player == null)
        {
            wayOut.SetActive(Scenes.Find<PopupHandler>() is not { isOpen: true }); // the popup has the same button
            yield return null;
        }
        SceneObject.Destroy(wayOut);
    }

    /// <summary>Tells that a damaged profile was replaced or restored, or that one of a later version can't be read completely.</summary>
    private static PopupHandler? ReportProfile()
    {
        if (game.GameSession.WasProfileUnreadable)
            return MessagePopup.Show(Localizer.text("PROFILE_DAMAGED_TITLE"), Localizer.text("PROFILE_DAMAGED_MESSAGE"),
                (Localizer.text("PROFILE_DAMAGED_BEGIN"), static () => { }));
        if (game.GameSession.WasProfileRestored)
            return MessagePopup.Show(Localizer.text("PROFILE_RESTORED_TITLE"),
                string.Format(Localizer.text("PROFILE_RESTORED_MESSAGE"), ConnectionNotices.Describe(game.Player)),
                (Localizer.text("GO_ON"), static () => { }));
        if (game.GameSession.WasProfileOfLaterVersion)
            return MessagePopup.Show(Localizer.text("PROFILE_LATER_TITLE"), Localizer.text("PROFILE_LATER_MESSAGE"),
                (Localizer.text("GO_ON"), static () => { }));
        return null;
    }

    private static IEnumerator<Wait?> WaitUntilRead(PopupHandler? news)
    {
        while (news.IsAlive())
            yield return null;
    }

    private static void StartGame()
    {
        var begin = Launch.begin;
        Launch.begin = null;
        if (begin == null && Launch.liveEvent == null && (game.missions.highest >= 0 || game.lessons.areBasicsDone))
        {
            TransitionManager.Instance!.activeScene = SceneNames.Menu;
            Scenes.Load(SceneNames.Menu);
            return;
        }
        TransitionManager.Instance!.SetFirstTimeSceneLoading();
        if (begin != null)
            begin();
        else if (Launch.liveEvent is { } mode)
            Events.EventStart.Play(mode);
        else
            game.startFirstLevel();
    }
}
