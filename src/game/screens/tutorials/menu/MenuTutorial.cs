namespace Grimsquad.Screens;

/// <summary>One press that a lesson asks for.</summary>
/// <param name="find">The button to press, once it is there.</param>
/// <param name="textId">Why to press it.</param>
/// <param name="prepare">Runs before it is lit.</param>
/// <param name="pause">For so many seconds the menu stays bright before it, so that one sees what has just happened there.</param>
/// <param name="subject">What the text is about: it stays bright, too.</param>
/// <param name="handRests">So many seconds later the hand comes.</param>
/// <param name="isBare">It is only lit: neither hand nor dark come.</param>
/// <param name="height">So high in the window a remark stands by itself, from -0.5 to 0.5.</param>
/// <param name="clears">The dark lifts for a moment while the light moves on.</param>
/// <param name="begin">Runs when it is lit.</param>
public sealed record TutorialStep(
    Func<Button?> find, string textId, Action? prepare = null, float pause = 0, Func<SceneObject?>? subject = null, float handRests = 0, bool isBare = false, float? height = null, bool clears = false, Action? begin = null);

/// <summary>
/// A short lesson in the menu: a few buttons, one after the other. A lesson whose button doesn't come, or whose player opens something else, ends by itself. Where lessons can be left, Escape
/// ends it, too, and all others until the menu opens again; that one doesn't come back. What a lesson has reached is not kept, but what the player has done already is left out.
/// </summary>
public abstract class MenuTutorial : Component
{
    private const float MostWaited = 5, Settling = 0.15f;

    /// <summary>In which the player wanted no lessons, and in which he has had one.</summary>
    private static Scene? _rest, _lastTaught;

    private TutorialManager _manager = null!;

    /// <summary>By the setting <c>Lessons.MostPresses</c>, a visit to the menu has one lesson, of so many presses at most; 0 sets no bound.</summary>
    private static int mostPresses => SWRVE.GetResourceAttribute("Lessons", "MostPresses", 0);

    /// <summary>There is no time for more than the way.</summary>
    protected static bool isBrief => mostPresses > 0;

    /// <summary>So many seconds one first sees what was won: stars fly, cards land.</summary>
    private static float arrival => SWRVE.GetResourceAttribute("Lessons", "FirstLookSeconds", 0f);

    /// <summary>A film comes and goes by itself: the lesson waits for its end.</summary>
    private static bool isFilmShown => Scenes.Find<FilmScreen>() != null;

    /// <summary>A lesson goes on.</summary>
    public static bool isRunning { get; private set; }

    protected static GameData game => GameData.Instance;
    protected static MenuStateManager menu => MenuStateManager.Instance!;

    /// <summary>Starts the lesson that is due, if there is one.</summary>
    public static bool StartNext()
    {
        int won = game.missionsWon;
        if (isRunning || won == 0 || _rest == Scenes.active || mostPresses > 0 && _lastTaught == Scenes.active)
            return isRunning;
        if (TutorialRankAchieved.isDue)
            Start<TutorialRankAchieved>();
        else if (!game.tutorialAbilityUpgradeCompleted && !game.HasLearnt(Lesson.LeaderCard) && (mostPresses == 0 || TutorialAbilityUpgrade.isNew))
            Start<TutorialAbilityUpgrade>();
        else if (TutorialMinefieldEquip.isDue && (game.tutorialDailyRewardsCompleted || TutorialMinefieldEquip.missionsBefore > 0))
            Start<TutorialMinefieldEquip>();
        else if (!game.tutorialGearUpgradeCompleted && won > 1 && !game.HasLearnt(Lesson.HealthPackCard))
        {
            Start<TutorialGearUpgrade>();
        }
        else if (!game.tutorialDailyRewardsCompleted && won > 2)
        {
            EndFirstLessons();
            return true; // on this visit there is nothing else to show
        }
        else if (TutorialDailyReward.isDue)
            Start<TutorialDailyReward>();
        else if (TutorialLiveEventsUnlocked.isDue)
            Start<TutorialLiveEventsUnlocked>();
        else if (TutorialLiveEventsAfterPlay.isDue)
            Start<TutorialLiveEventsAfterPlay>();
        return isRunning;
    }

    /// <summary>Without lessons about ranks, free chests and live events, the player finds out by himself. A visit on which he would have had one has nothing else to show.</summary>
    private static bool PassOverEvents()
    {
        bool isDue = TutorialLiveEventsUnlocked.isDue;
        if (isDue)
            game.tutorialLiveEventsPart1Completed = game.tutorialLiveEventsCompleted = true;
        return isDue;
    }

    /// <summary>Ranks can be claimed from now on, and the next lesson may be about them.</summary>
    private static void EndFirstLessons()
    {
        game.tutorialDailyRewardsCompleted = true;
        TopBarHandler.inst?.ShowHint();
        MenuNavigationBar.inst?.UpdateNotificationsStatus();
        game.savePlayerData(isSync: true);
        StartNext();
    }

    /// <summary>Starts a lesson over what the menu shows now.</summary>
    public static void Start<T>() where T : MenuTutorial, new()
    {
        if (!isRunning && _rest != Scenes.active)
            _ = new SceneObject(typeof(T).Name).Add<T>();
    }

    /// <summary>The player has seen already what it is about: its first button works from the moment it appears.</summary>
    protected virtual bool beginsAtOnce => false;

    /// <summary>During the first lessons it comes before another one, which is still due then.</summary>
    protected virtual bool isAside => false;

    /// <summary>What the back key does while it can't be left: nothing, mostly.</summary>
    protected virtual Action? back => null;

    /// <summary>What is to be pressed. Each step is asked for when the one before it is done.</summary>
    protected abstract IEnumerable<TutorialStep> Steps();

    /// <summary>Notes that the player needs it no more: he has been through it, or wants none of it.</summary>
    protected abstract void Learn();

    /// <summary>All steps are done.</summary>
    protected virtual void Finish() { }

    /// <summary>The navigation bar's button of a panel; none if that is shown already.</summary>
    protected static Button? SectionButton<T>() where T : MenuPanel =>
        MenuNavigationBar.inst?.NavigationButtons.Find(static button => button.panel is T)?.Get<Button>();

    protected static T Panel<T>() where T : MenuPanel => (T)MenuPanelsManager.inst!.MenuPanels.Find(static panel => panel is T)!;

    protected override void Awake()
    {
        isRunning = true;
        _manager = TutorialManager.Begin(Leave, back);
        StartRoutine(Lead());
    }

    protected override void OnDestroy()
    {
        isRunning = false;
        if (_manager.IsAlive())
            _manager.Close();
    }

    private IEnumerator<Wait?> Lead()
    {
        if (!beginsAtOnce && arrival > 0)
        {
            _manager.Lighten();
            string? seen = game.getCurrentScreenName();
            yield return Wait.RealSeconds(arrival);
            while (isFilmShown)
                yield return null;
            if (game.getCurrentScreenName() != seen)
            {
                SceneObject.Destroy(sceneObject); // it would point through what he has opened meanwhile
                yield break;
            }
        }
        bool isFirst = true;
        int left = mostPresses > 0 ? mostPresses : int.MaxValue;
        foreach (var step in Steps())
        {
            if (left-- == 0)
                break; // from here he finds on by himself
            step.prepare?.Invoke();
            if (step.pause > 0 || step.isBare)
                _manager.Lighten();
            if (!isFirst || !beginsAtOnce)
                yield return Wait.RealSeconds(Math.Max(Settling, step.pause));
            isFirst = false;
            float end = Time.realNow + MostWaited;
            var button = step.find();
            while (isFilmShown || !IsThere(button) && Time.realNow < end)
            {
                if (isFilmShown)
                    end = Time.realNow + MostWaited;
                yield return null;
                button = step.find();
            }
            if (!IsThere(button))
            {
                SceneObject.Destroy(sceneObject);
                yield break;
            }

            step.begin?.Invoke();
            bool isPressed = false;
            void Press() => isPressed = true;
            string? screen = null;
            do
            {
                button!.onClick.Add(Press);
                _manager.Point(button.sceneObject, step.textId == "" ? "" : Localizer.text(step.textId), step.subject?.Invoke(), step.handRests, step.isBare, step.height, step.clears);
                do
                    yield return null;
                while (isFilmShown);
                screen ??= game.getCurrentScreenName();
                while (!isPressed && IsThere(button) && (game.getCurrentScreenName() == screen || isFilmShown))
                    yield return null;
                if (button.IsAlive())
                    button.onClick.Remove(Press);
                _manager.RemoveAllUIElementsFromHightlight();
                if (!isPressed)
                    button = step.find(); // what was built anew stands there again
            }
            while (!isPressed && IsThere(button) && game.getCurrentScreenName() == screen);
            if (isPressed)
                continue;
            SceneObject.Destroy(sceneObject);
            yield break;
        }
        Finish();
        SceneObject.Destroy(sceneObject);
        if (!beginsAtOnce)
            _lastTaught = Scenes.active;
        if (isAside && !game.tutorialGearUpgradeCompleted)
            GoOn();
    }

    /// <summary>Starts the next lesson when what this one has opened is closed.</summary>
    private static void GoOn() => Tween.Call(Settling, static () =>
    {
        if (Scenes.Find<PopupSelectEquipSlot>() != null)
            GoOn();
        else if (MenuStateManager.Instance.IsAlive())
            StartNext();
    }).InRealTime();

    private void Leave()
    {
        _rest = Scenes.active;
        Learn();
        game.savePlayerData(isSync: true);
        SceneObject.Destroy(sceneObject);
    }

    /// <summary>A text that one could do without.</summary>
    protected static string More(string textId) => textId;

    protected void SetPortraitSide(ETutorialHintPortraitSide side) => _manager.SetPortraitSide(side);

    /// <summary>Something to know before the next press: one just goes on. In a brief lesson it stands beside what it is about.</summary>
    protected TutorialStep Remark(string textId, float height, Func<SceneObject?>? subject = null, bool clears = false) =>
        new(() => _manager.ShowGoOn(), textId, subject: subject, height: isBrief ? null : height, clears: clears);

    private static bool IsThere(Button? button) => button.IsAlive() && button.sceneObject.activeInHierarchy && button.isInteractable;
}
