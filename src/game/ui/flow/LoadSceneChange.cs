namespace Grimsquad.UI;

/// <summary>
/// The loading screen waits for the profile and goes on from there: a new player lands in his first mission, all others come to the
/// menu. Meanwhile it tells of trouble with the connection.
/// </summary>
public sealed class LoadSceneChange : Component, IConnectionNotices
{
    private const float LightingSeconds = 0.3f;

    /// <summary>More of its windows are lit with each thing that is ready.</summary>
    public WindowRow? progress;

    /// <summary>That of the loading screen, while it is there.</summary>
    public static LoadSceneChange? inst { get; private set; }

    public void ShowRetryPopup(Action retry, Action? goOn = null)
    {
        (string, Action) again = (Localizer.text("SYS_NO_CONNECTION_RETRY"), retry);
        MessagePopup.Show(Localizer.text("SYS_NO_CONNECTION_TITLE"), Localizer.text("SYS_NO_CONNECTION_MESSAGE"),
            goOn == null ? [again] : [again, (Localizer.text("SYS_NO_CONNECTION_PLAY"), goOn)]);
    }

    public void ShowNotifyPopup(string message) =>
        MessagePopup.Show(Localizer.text("SYS_NO_CONNECTION_TITLE"), message, (Localizer.text("QUIT"), Utils.ForceQuit));

    protected override void Awake()
    {
        inst = this;
        GameData.connectionNotices = this;
    }

    protected override void Start() => StartRoutine(Leave());

    protected override void OnDestroy()
    {
        if (inst == this)
            inst = null;
        if (GameData.connectionNotices == this)
            GameData.connectionNotices = null;
    }

    private IEnumerator<Wait?> Leave()
    {
        while (GameData.Instance.Player == null)
            yield return null;
        var game = GameData.Instance;
        if (game.GetPlayerLanguage() != Localizer.Instance.language || game.Player.language == "")
            Localizer.Instance.loadStrings(game.GetPlayerLanguage());
        if (game.GameSession.WasProfileUnreadable)
        {
            bool isRead = false;
            MessagePopup.Show(Localizer.text("PROFILE_DAMAGED_TITLE"), Localizer.text("PROFILE_DAMAGED_MESSAGE"), (Localizer.text("PROFILE_DAMAGED_BEGIN"), () => isRead = true));
            while (!isRead)
                yield return null;
        }

        // Building what comes next holds up a few frames; the last one before it should look alive.
        if (progress != null)
            progress.value = progress.count - 1;
        yield return Wait.RealSeconds(LightingSeconds);
        if (game.getHighestCompletedLevel() >= 0 || game.isTutorialCompleted())
        {
            TransitionManager.Instance!.activeScene = "MainMenu";
            Scenes.Load("MainMenu");
        }
        else
        {
            TransitionManager.Instance!.SetFirstTimeSceneLoading();
            game.startFirstLevel();
        }
    }
}
