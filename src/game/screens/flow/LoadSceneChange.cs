namespace Grimsquad.Screens;

/// <summary>
/// The loading screen waits for the profile and goes on from there: a new player lands in his first mission, all others come to the
/// menu.
/// </summary>
public sealed class LoadSceneChange : GameScreen
{
    /// <summary>More of its windows are lit with each thing that is ready.</summary>
    private WindowRow _progress = null!;
    private Typewriter _typing = null!;

    /// <summary>As long as one waits for a server without wondering.</summary>
    private const float Patience = 5;

    /// <summary>What a mission takes, with what the system needs beside it.</summary>
    private const int LeastMegabytes = 800;

    /// <summary>That of the loading screen, while it is there.</summary>
    public static LoadSceneChange? inst { get; private set; }

    /// <summary>The game would fail later, and lose more.</summary>
    public static void ShowLowMemoryPopup() =>
        MessagePopup.Show(Localizer.text("DEVICE_CONFIGURATION_TITLE"), string.Format(Localizer.text("DEVICE_CONFIGURATION_MESSAGE"), LeastMegabytes),
            (Localizer.text("DEVICE_CONFIGURATION_POPUP_QUIT"), DeviceMemoryVerification.Instance!.CloseApplication));

    /// <summary>Whoever waits can't go back.</summary>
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
        var game = GameData.Instance;
        if (game.GetPlayerLanguage() != Localizer.Instance.language || game.Player.language == "")
            Localizer.Instance.loadStrings(game.GetPlayerLanguage());
        var memory = sceneObject.Add<DeviceMemoryVerification>(static check => check.OnInsufficientMemory = ShowLowMemoryPopup);
        memory.CheckMemoryRequirementsForUserDevice(LeastMegabytes);
        while (!memory.IsRequirementsMet)
            yield return null;
        yield return Wait.For(WaitUntilRead(TellOfProfile(game)));
        game.TryToSave();
        yield return Wait.For(WaitUntilRead(ConnectionNotices.TellOfSaveFailure()));

        // The rest lights up while what comes next is built.
        _progress.value = _progress.count / 2;
        _typing.charsPerSecond = int.MaxValue; // nobody types on meanwhile
        yield return null;
        _progress.isAlive = true;
        GoOn(game);
    }

    /// <summary>Whoever has waited long enough may play without the server, if it is optional.</summary>
    private IEnumerator<Wait?> WaitForProfile()
    {
        var game = GameData.Instance;
        float end = ConnectionNotices.isPublisherOptional ? Time.realNow + Patience : float.PositiveInfinity;
        while (game.Player == null && Time.realNow < end)
            yield return null;
        if (game.Player != null)
            yield break;
        var wayOut = sceneObject.AddRect("Way out", Place.Center(0, 220, 900, 140), way =>
        {
            way.AddText(Localizer.text("SERVER_SILENT"), Lettering.Body, Place.Top(0, 20));
            way.AddButton(Localizer.text("SYS_NO_CONNECTION_PLAY"), ButtonKind.Ordinary, Place.Bottom(0, 0, 420, 84), game.PlayWithoutServer);
        });
        while (game.Player == null)
        {
            wayOut.SetActive(Scenes.Find<PopupHandler>() is not { isOpen: true }); // which offers it too
            yield return null;
        }
        SceneObject.Destroy(wayOut);
    }

    /// <summary>A profile that was damaged is nothing to pass over.</summary>
    private static PopupHandler? TellOfProfile(GameData game)
    {
        if (game.GameSession.WasProfileUnreadable)
            return MessagePopup.Show(Localizer.text("PROFILE_DAMAGED_TITLE"), Localizer.text("PROFILE_DAMAGED_MESSAGE"), (Localizer.text("PROFILE_DAMAGED_BEGIN"), static () => { }));
        if (game.GameSession.WasProfileRestored)
            return MessagePopup.Show(Localizer.text("PROFILE_RESTORED_TITLE"), string.Format(Localizer.text("PROFILE_RESTORED_MESSAGE"), ConnectionNotices.Describe(game.Player)), (Localizer.text("GO_ON"), static () => { }));
        return null;
    }

    private static IEnumerator<Wait?> WaitUntilRead(PopupHandler? news)
    {
        while (news.IsAlive())
            yield return null;
    }

    private static void GoOn(GameData game)
    {
        if (Launch.liveEvent is { } mode)
        {
            Events.EventStart.Play(mode);
        }
        else if (game.getHighestCompletedLevel() >= 0 || game.isTutorialCompleted())
        {
            TransitionManager.Instance!.activeScene = SceneNames.Menu;
            Scenes.Load(SceneNames.Menu);
        }
        else
        {
            TransitionManager.Instance!.SetFirstTimeSceneLoading();
            game.startFirstLevel();
        }
    }
}
