using Grimsquad.Mapgen;
using Grimsquad.Presentation;

namespace Grimsquad.Screens;

/// <summary>
/// Changes scenes: picture and sound fade out, the next scene is built, and they fade in again, all in real time. If a scene can't be
/// built, the player is told.
/// </summary>
public sealed class TransitionManager : Component
{
    /// <summary>The empty scene between two others, in which memory is cleared.</summary>
    public const string SCENE_NAME = "EmptyTransitionScene";

    /// <summary>Seconds of each fade.</summary>
    [SetOutside] public float transitionTime = 0.4f;

    /// <summary>The image that covers the screen during a transition.</summary>
    public Image fadeImage = null!;

    /// <summary>The sign and the progress shown on the cover while the next scene is built.</summary>
    public Group? sign;
    public WindowRow? progress;

    /// <summary>The hint beside the sign, shown on the way to a mission.</summary>
    public Text? hint;

    /// <summary>The cover's colour. Its alpha is that of the fade.</summary>
    public Color color = Color.Black;

    private Routine? _fadeIn;
    [SetOutside] private bool _blackScreen;
    private bool firstTimeSceneLoading;

    private static GameData game => GameData.Instance;

    public static TransitionManager? Instance { get; private set; }

    /// <summary>The current scene's name.</summary>
    public string activeScene { get; set; } = "";

    /// <summary>Run once: when the old scene is covered, and when the new one is loaded.</summary>
    [ExternalOnly] public event Action? ActionsToPerformWhenSceneIsFaded, ActionsToPerformAfterNextSceneLoad;

    /// <summary>
    /// Changes to a scene, unless another change is under way. New players are sent to their first mission instead of the menu.
    /// </summary>
    /// <param name="isCovered">Covers the screen at once, because the last screen already hid the scene.</param>
    public void transitionTo(string scene, bool isCovered = false)
    {
        if (SceneChange.isTransitioning)
            return;
        if (scene == SceneNames.Menu)
            scene = game.getStartingSceneName();
        if (!Scenes.Has(scene))
        {
            Debug.LogError($"There is no scene \"{scene}\" to go to.");
            return;
        }
        BackFromGameplayInterstitial.RequestShow |= activeScene == SceneNames.Game && scene == SceneNames.Menu;
        SceneChange.isTransitioning = true;
        StartRoutine(Change(scene, isCovered));
    }

    /// <summary>Skips the fade of the next change, which comes from the loading screen.</summary>
    public void SetFirstTimeSceneLoading() => firstTimeSceneLoading = true;

    /// <summary>Covers the screen until switched off, even during fades.</summary>
    [ExternalOnly]
    public void setBlackScreen(bool enabled)
    {
        _blackScreen = enabled;
        Cover(enabled ? 1 : 0);
        fadeImage.sceneObject.SetActive(enabled);
        if (sign != null)
            sign.alpha = 0;
    }

    protected override void Awake()
    {
        if (!this.StaysUnless(Instance))
            return;
        Instance = this;
        SceneChange.isTransitioning = false;
        SceneChange.asked += GoTo;
        fadeImage.sceneObject.SetActive(false);
    }

    protected override void OnEnable() => Scenes.loadFailed += ReportFailure;

    protected override void OnDisable() => Scenes.loadFailed -= ReportFailure;

    protected override void Start() => activeScene = Scenes.active.name;

    protected override void OnDestroy()
    {
        SceneChange.asked -= GoTo;
        if (Instance != this)
            return;
        Instance = null;
        SceneChange.isTransitioning = false;
    }

    private void GoTo(string scene) => transitionTo(scene);

    private static string GetHint() => Localizer.text(Tips.TakeForMission(game.run.mission?.HintId ?? ""));

    private void ReportFailure(Scene scene) => MessagePopup.Show(
        Localizer.text("SCENE_FAILED_TITLE"), Localizer.text("SCENE_FAILED_MESSAGE"),
        (Localizer.text("TRY_AGAIN"), () => transitionTo(scene.name)), (Localizer.text("QUIT"), Utils.ForceQuit));

    private IEnumerator<Wait?> Change(string scene, bool isCovered)
    {
        if (progress != null)
            progress.value = 0; // it is still full from the last change
        hint?.text = "";
        if (isCovered)
        {
            fadeImage.sceneObject.SetActive(true);
            Cover(1);
        }
        yield return null;
        _fadeIn?.Stop();
        if (!firstTimeSceneLoading)
        {
            fadeImage.sceneObject.SetActive(true);
            yield return Wait.For(Fade(from: 0, to: 1, isCovered));
            Run(ref ActionsToPerformWhenSceneIsFaded);
            yield return Scenes.Load(SCENE_NAME);
            Localizer.Instance.LoadPlayersLanguage(); // nothing shows the old one any more
            if (scene == SceneNames.Game)
                hint?.text = GetHint();
            yield return null; // the old scene's drawing data is freed with the next frame
        }
        GC.Collect(); // nobody notices the pause while the screen is covered
        ShowProgress(isLoading: true);
        yield return Scenes.Load(scene);
        yield return Wait.For(CombineMeshes());
        ShowProgress(isLoading: false);
        activeScene = scene;
        SceneChange.isTransitioning = firstTimeSceneLoading = false;
        _fadeIn = StartRoutine(FadeIn());
        yield return null;
        Run(ref ActionsToPerformAfterNextSceneLoad);
    }

    /// <summary>Updates the progress; nothing else moves while a scene loads.</summary>
    private void ShowProgress(bool isLoading)
    {
        if (progress != null)
            (progress.value, progress.isAlive) = (isLoading ? 0 : progress.count, isLoading);
    }

    private IEnumerator<Wait?> FadeIn()
    {
        yield return Wait.For(Fade(from: 1, to: 0));
        fadeImage.sceneObject.SetActive(_blackScreen);
    }

    private IEnumerator<Wait?> Fade(float from, float to, bool isCovered = false)
    {
        for (float time = 0; time < transitionTime;)
        {
            time += Time.realDelta;
            float alpha = float.Lerp(from, to, Math.Min(1, time / transitionTime));
            AudioListener.volume = 1 - alpha;
            if (!_blackScreen && !isCovered)
                Cover(alpha);
            yield return null;
        }
    }

    /// <summary>Merges waiting meshes, a tenth in each frame.</summary>
    private static IEnumerator<Wait?> CombineMeshes()
    {
        var waiting = MeshCombine.Waiting;
        if (!MeshCombine.PortionMerge)
            yield break;
        int portion = Math.Max(1, waiting.Count / 10);
        while (waiting.Count > 0)
        {
            for (int i = 0; i < portion && waiting.Count > 0; i++)
            {
                waiting[^1].PerformMerging();
                waiting.RemoveAt(waiting.Count - 1);
            }
            yield return Wait.EndOfFrame;
        }
        List<AlphaFadeTrigger> fading = [];
        Scenes.FindAll(fading);
        foreach (var trigger in fading)
            trigger.Initialize();
    }

    private void Cover(float alpha)
    {
        fadeImage.color = color = color.WithAlpha(alpha);
        if (sign != null)
            sign.alpha = Math.Max(0, 4 * alpha - 3); // appears only when the old picture is nearly covered
    }

    private static void Run(ref Action? actions)
    {
        var once = actions;
        actions = null;
        once?.Invoke();
    }
}
