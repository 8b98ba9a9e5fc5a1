namespace Grimsquad.Screens;

/// <summary>One step of a lesson: a button to press.</summary>
/// <param name="find">Returns the button, or null until it exists.</param>
/// <param name="textId">The text that explains the step.</param>
/// <param name="prepare">Runs before the button is highlighted.</param>
/// <param name="pause">Seconds without dimming before the step, so that the player can see what has just changed.</param>
/// <param name="subject">Returns the object that the text is about. It stays bright, too.</param>
/// <param name="clears">Whether the dimming lifts for a moment while the highlight moves.</param>
/// <param name="begin">Runs when the button is highlighted.</param>
/// <param name="isDone">
/// Returns whether the player has already done what the step asks for, maybe with another key. Then the lesson goes on without a pause.
/// </param>
/// <param name="isPatient">Whether the step only shows the way on. While the player looks around on the page, it waits.</param>
public sealed record TutorialStep(
    Func<Button?> find, string textId, Action? prepare = null, float pause = 0, Func<SceneObject?>? subject = null,
    bool clears = false, Action? begin = null, Func<bool>? isDone = null, bool isPatient = false)
{
    internal bool wasDone => isDone?.Invoke() == true;
}

/// <summary>
/// A short lesson in the menu: a few buttons to press one after the other. It ends when a button doesn't appear, or when the player opens
/// something else. Escape ends the lesson for good, and all others until the menu opens again. Steps that the player has already done are
/// left out.
/// </summary>
public abstract class MenuTutorial : Component
{
    private const float MaxWaitSeconds = 5, SettleSeconds = 0.15f;

    /// <summary>Seconds before the first step in which the player sees the rewards fly in.</summary>
    private const float FirstLookSeconds = 1.8f;

    /// <summary>Seconds without a press after which the player has looked around enough.</summary>
    private const float QuietSeconds = 8;

    /// <summary>The lessons, in the order in which the game opens.</summary>
    private static readonly (Func<bool> isDue, Action start)[] InOrder =
    [
        (static () => TutorialAbilityUpgrade.isDue, static () => Start<TutorialAbilityUpgrade>()),
        (static () => TutorialGearUpgrade.isDue, static () => Start<TutorialGearUpgrade>()),
        Introduce(Unlock.StarChest),
        (static () => TutorialRankAchieved.isDue, static () => Start<TutorialRankAchieved>()),
        (static () => TutorialDailyReward.isDue, static () => Start<TutorialDailyReward>()),
        Introduce(Unlock.Supplies),
        (static () => TutorialMinefieldEquip.isDue, static () => Start<TutorialMinefieldEquip>()),
        Introduce(Unlock.HunterPoints),
        Introduce(Unlock.CityNews),
        Introduce(Unlock.CityMap),
        Introduce(Unlock.Vouchers),
        Introduce(Unlock.Challenges),
        Introduce(Unlock.CoinDoubler),
        (static () => TutorialLiveEventsAfterPlay.isDue, static () => Start<TutorialLiveEventsAfterPlay>()),
    ];

    /// <summary>The lessons that go on if the player has left them. They come after everything new.</summary>
    private static readonly (Func<bool> isDue, Action start)[] Unfinished =
    [
        (static () => TutorialMinefieldEquip.isUnfinished, static () => Start<TutorialMinefieldEquip>()),
    ];

    private static readonly List<GameScreen> OpenScreens = [];

    /// <summary>
    /// Whether the player has skipped a lesson since he came to the menu, and whether one has had its turn: he has heard it, or its button
    /// didn't appear.
    /// </summary>
    private static readonly SceneValue<bool> WasSkipped = new(), HadTurn = new();

    /// <summary>The sentence that a window has interrupted last.</summary>
    private static readonly SceneValue<string?> Interrupted = new();

    private TutorialManager _manager = null!;

    /// <summary>The current step's button, whether the player has pressed it, and whether he has heard the step's sentence.</summary>
    private Button? _button;
    private bool _isPressed, _isHeard;

    /// <summary>Whether the player looks around, while nothing of the lesson can be seen. Escape then does what it always does there.</summary>
    private bool _isUnseen;

    /// <summary>Whether a film is playing. The lesson waits for its end.</summary>
    private static bool isFilmShown => Scenes.Find<FilmScreen>() != null;

    private static bool isWindowOpen
    {
        get
        {
            Scenes.FindAll(OpenScreens);
            return OpenScreens.Exists(static screen => screen is not (MenuStateManager or TutorialManager));
        }
    }

    public static bool isRunning => Attention.isTeaching;

    /// <summary>Whether this visit to the menu may still have a lesson.</summary>
    protected static bool canStart => !isRunning && !WasSkipped.value && !HadTurn.value && game.missionsWon > 0;

    protected static GameData game => GameData.Instance;
    protected static MenuStateManager menu => MenuStateManager.Instance!;

    /// <summary>Starts the next lesson that is due, if any. Returns whether a lesson is running.</summary>
    public static bool StartNext()
    {
        if (canStart && game.missionsWon > 2 && !game.Player.tutorialDailyRewardsCompleted)
            EndFirstLessons();
        return StartOneOf(InOrder);
    }

    /// <summary>Goes on with a lesson that the player has left in the middle, if any. Returns whether a lesson is running.</summary>
    public static bool GoOn() => StartOneOf(Unfinished);

    private static bool StartOneOf((Func<bool> isDue, Action start)[] lessons)
    {
        if (canStart)
            Array.Find(lessons, static lesson => lesson.isDue()).start?.Invoke();
        return isRunning;
    }

    private static void EndFirstLessons()
    {
        game.EditPlayer().tutorialDailyRewardsCompleted = true;
        TopBarHandler.inst?.ShowHint();
        MenuNavigationBar.inst?.UpdateNotificationsStatus();
        game.savePlayerData(isSync: true);
    }

    /// <summary>Starts a lesson over the current panel.</summary>
    public static void Start<T>(Action<T>? configure = null) where T : MenuTutorial, new()
    {
        if (!isRunning && !WasSkipped.value)
            _ = new SceneObject(typeof(T).Name).Add(configure);
    }

    private static (Func<bool>, Action) Introduce(Unlock part) =>
        (() => TutorialUnlock.IsDue(part), () => Start<TutorialUnlock>(lesson => lesson.part = part));

    /// <summary>Whether the first step starts at once, because the player has already seen what it is about.</summary>
    protected virtual bool beginsAtOnce => false;

    /// <summary>The steps of the lesson. Each is requested when the previous one is done.</summary>
    protected abstract IEnumerable<TutorialStep> Steps();

    /// <summary>
    /// Marks the lesson as done: when the player skips it and, unless it repeats or goes on, once he has heard a sentence of it.
    /// </summary>
    protected abstract void Learn();

    /// <summary>Whether each visit gives the lesson again until the player has followed or skipped it.</summary>
    protected virtual bool isRepeated => false;

    /// <summary>
    /// Whether the lesson is only done at its end. If the player leaves it before, it goes on at one more visit, and doesn't say again what
    /// he has heard: the hand leads on without words, and remarks are left out.
    /// </summary>
    protected virtual bool goesOn => false;

    /// <summary>Called when all steps are done.</summary>
    protected virtual void Finish() { }

    /// <summary>Leads to a panel through the navigation bar, unless it is open.</summary>
    protected static TutorialStep GoTo<T>(string textId, Action? prepare = null, float pause = 0, bool clears = false,
        bool isPatient = false)
        where T : MenuPanel =>
        new(static () => MenuNavigationBar.inst?.NavigationButtons.Find(static button => button.panel is T)?.Get<Button>(),
            textId, prepare, pause, clears: clears, isDone: static () => MenuPanelsManager.inst!.currentActivePanel is T,
            isPatient: isPatient);

    protected static T Panel<T>() where T : MenuPanel => (T)MenuPanelsManager.inst!.MenuPanels.Find(static panel => panel is T)!;

    protected override void Awake()
    {
        Attention.isTeaching = true;
        StartRoutine(Run());
    }

    protected override void OnDestroy()
    {
        Attention.isTeaching = false;
        if (_manager.IsAlive())
            _manager.Close();
    }

    private IEnumerator<Wait?> Run()
    {
        if (!beginsAtOnce)
        {
            string? seen = game.getCurrentScreenName();
            yield return Wait.RealSeconds(FirstLookSeconds);
            while (isFilmShown)
                yield return null;
            if (game.getCurrentScreenName() != seen)
            {
                SceneObject.Destroy(sceneObject); // another screen is open now
                yield break;
            }
        }
        _manager = TutorialManager.Begin(Leave); // not before, as it takes Escape
        bool isFirst = true;
        foreach (var step in Steps())
        {
            bool isDone = step.wasDone;
            step.prepare?.Invoke();
            if (isDone)
                continue;
            if (step.pause > 0)
                _manager.Lighten();
            if (!isFirst || !beginsAtOnce)
                yield return Wait.For(Pause(step));
            isFirst = false;
            _isPressed = _isHeard = false;
            yield return Wait.For(FindButton(step));
            if (step.wasDone)
                continue; // the player has been faster
            if (!IsThere(_button))
                HadTurn.value = true; // it may never come, so only the next visit tries again
            else if (!IsUnderWindow(_button!, step.subject?.Invoke()))
                yield return Wait.For(AwaitPress(step));
            if (_isPressed || step.wasDone)
                continue;
            HadTurn.value &= !isWindowOpen; // what is left of the lesson can come after the window
            SceneObject.Destroy(sceneObject); // the button is missing, or the player has opened something else
            yield break;
        }
        if (goesOn)
            Learn();
        Finish();
        SceneObject.Destroy(sceneObject);
    }

    private IEnumerator<Wait?> Pause(TutorialStep step)
    {
        _isUnseen = step.isPatient;
        float end = Time.realNow + Math.Max(SettleSeconds, step.pause);
        while (Time.realNow < end && !(step.isPatient && step.wasDone))
        {
            yield return null;
            if (step.isPatient && Input.anyPressed)
                end = Time.realNow + QuietSeconds;
        }
        _isUnseen = false;
    }

    /// <summary>Waits for the step's button to appear, but not forever. Films don't count.</summary>
    private IEnumerator<Wait?> FindButton(TutorialStep step)
    {
        float end = Time.realNow + MaxWaitSeconds;
        _button = step.find();
        while (isFilmShown || !IsThere(_button) && Time.realNow < end && !step.wasDone)
        {
            if (isFilmShown)
                end = Time.realNow + MaxWaitSeconds;
            yield return null;
            _button = step.find();
        }
    }

    /// <summary>
    /// Points at the button until it is pressed, covered or scrolled away, it or what the text is about disappears, or another screen
    /// opens. What was only built anew is found again.
    /// </summary>
    private IEnumerator<Wait?> AwaitPress(TutorialStep step)
    {
        step.begin?.Invoke();
        string text = step.textId == "" || goesOn && WasHeard(step.textId) ? "" : Localizer.text(step.textId);
        var panel = MenuPanelsManager.inst?.currentActivePanel;
        string? screen = game.getCurrentScreenName();
        Button? lit = null;
        SceneObject? subject = null;
        bool wasInSight = false;
        while (!_isPressed && !step.wasDone)
        {
            if (lit == null)
            {
                (lit, subject, wasInSight) = (_button!, step.subject?.Invoke(), false);
                lit.onClick.Add(Press);
                _manager.Point(lit.sceneObject, text, subject, step.clears);
            }
            yield return null;
            if (_isPressed || isFilmShown)
                continue;
            if (game.getCurrentScreenName() != screen)
                break;
            if (!IsThere(lit) || subject != null && !IsThere(subject))
            {
                StopPointing(lit);
                (lit, _button) = (null, step.find());
                if (!IsThere(_button) || subject != null && !IsThere(step.subject!()))
                    break;
                continue;
            }
            bool isInSight = IsInSight(lit);
            if (IsUnderWindow(lit, subject) || wasInSight && !isInSight)
                break;
            wasInSight |= isInSight;
            if (_manager.wasRead)
                Hear(step);
        }
        StopPointing(lit);
        // A sentence that a window interrupts is said once more after it. One from which the player turns away isn't, if he has noticed it.
        bool isEnough = panel != MenuPanelsManager.inst?.currentActivePanel || Interrupted.value == step.textId;
        if (_isPressed || game.getCurrentScreenName() == screen || isEnough && _manager.wasNoticed)
            Hear(step);
        else
            Interrupted.value = step.textId;
    }

    private void StopPointing(Button? lit)
    {
        if (lit.IsAlive())
            lit.onClick.Remove(Press);
        _manager.RemoveAllUIElementsFromHightlight();
    }

    /// <summary>Notes once that the player has heard the step's sentence, or has done what it says.</summary>
    private void Hear(TutorialStep step)
    {
        if (_isHeard)
            return;
        _isHeard = true;
        HadTurn.value |= !beginsAtOnce;
        if (goesOn)
            game.lessons.CountAdvice(step.textId);
        else if (!isRepeated)
            Learn();
    }

    private void Press() => _isPressed = true;

    private void Leave()
    {
        if (_isUnseen)
        {
            menu.Back();
            return;
        }
        WasSkipped.value = true;
        Learn();
        SceneObject.Destroy(sceneObject);
    }

    protected void SetPortraitSide(ETutorialHintPortraitSide side) => _manager.SetPortraitSide(side);

    /// <summary>A remark beside its subject, which the player confirms by any press.</summary>
    protected TutorialStep Remark(string textId, Func<SceneObject?> subject, bool clears = false)
    {
        bool wasHeard = WasHeard(textId);
        return new(() => _manager.ShowGoOn(), textId, subject: subject, clears: clears, isDone: () => wasHeard);
    }

    /// <summary>Whether the player has heard a sentence of a lesson that goes on.</summary>
    protected static bool WasHeard(string textId) => game.lessons.WasShown(textId);

    /// <summary>Whether a lesson that goes on may do so: at its second visit, but not after that.</summary>
    /// <param name="beginning">The id of its first sentence.</param>
    protected static bool MayGoOn(string beginning) => game.lessons.IsNews(beginning);

    private static bool IsThere(Button? button) => button.IsAlive() && IsThere(button.sceneObject) && button.isInteractable;

    private static bool IsThere(SceneObject? thing) => thing.IsAlive() && thing.activeInHierarchy;

    /// <summary>Whether the middle of a button can be seen, if it is part of something that scrolls.</summary>
    private static bool IsInSight(Button button) => button.sceneObject.GetInParents<ScrollView>() is not { } view
        || view.rectTransform.screenRect.Contains(button.rectTransform.screenRect.center);

    /// <summary>
    /// Whether the player has opened a window over the button's own screen. The button of a remark belongs to the lesson, so there it is the
    /// screen of the remark's subject.
    /// </summary>
    private static bool IsUnderWindow(Button button, SceneObject? subject)
    {
        var own = button.sceneObject.GetInParents<GameScreen>();
        if (own is TutorialManager)
            own = subject?.GetInParents<GameScreen>();
        if (own == null)
            return false;
        Scenes.FindAll(OpenScreens);
        int order = own.Get<Canvas>()!.order;
        return OpenScreens.Exists(screen => screen is not TutorialManager && screen.Get<Canvas>()!.order > order);
    }
}
