using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Missions;

namespace Grimsquad.Screens;

/// <summary>
/// Provides what the lessons of the first missions need: it slows the game down, points at controls, shows texts, and
/// spawns enemies to practise on. Lessons wait for the player without a time limit.
/// </summary>
public sealed partial class GameplayTutorialManager : Component
{
    public TutorialHandHandler tutorialHand = null!;
    public TalkingPortraits TalkingPortraits = null!;
    public MoveKeys moveKeys = null!;
    public AwaitedKey awaitedKey = null!;

    private static readonly Wait TextInterval = Wait.Seconds(0.1f);

    private LevelController levelController = null!;
    private SceneObject player = null!;
    private PlayerController playerController = null!;
    private HealthHandler playerHealthHandler = null!;
    private IngameTextHandler? ingameText;
    private string currentOverheatText = "", _cinematicTextId = "";

    /// <summary>The arrows to the objectives; null if footprints lead there.</summary>
    private PathToObjectivesArrowsHandler? _arrows;

    /// <summary>Returns the name of the control that the text is about.</summary>
    private Func<string>? _control;
    private bool _wasGamepad;
    private Vector2 initialObjectivesTrackerPosition;

    private static GameData game => GameData.Instance;

    public bool isPlayerDead => playerHealthHandler.isDead();

    /// <summary>Adds the lessons to a mission, if it has any for this player.</summary>
    public static void Create(LevelController level)
    {
        var run = level.run!;
        if (!game.lessons.areInMissions || !run.kind.hasLessons || run.activeLevel > 2)
            return;
        level.sceneObject.AddChild("Lessons", lessons =>
        {
            var manager = lessons.Add<GameplayTutorialManager>();
            Canvas.Create("Lessons", canvas =>
            {
                canvas.Get<Canvas>()!.takesFocus = false;
                canvas.AddRect("Move", Place.Center(0, 0, 2, 2), keys => manager.moveKeys = keys.Add<MoveKeys>());
                canvas.AddRect("Awaited key", Place.Center(0, 0, 2, 2), key => manager.awaitedKey = key.Add<AwaitedKey>());
                manager.tutorialHand = TutorialHandHandler.Create(canvas);
            }, order: 1);
            switch (run.activeLevel)
            {
                case 0:
                    lessons.Add<TutorialBasicGameplay>();
                    break;
                case 1:
                    lessons.Add<TutorialMedkitGameplay>();
                    lessons.Add<TutorialSecondMission>();
                    break;
                case 2:
                    lessons.Add<TutorialMedkitGameplay>();
                    break;
            }
        });
    }

    // Texts

    /// <summary>Shows a text below the player until the next one, in the pauses between other messages.</summary>
    public void ShowOverheadText(string text)
    {
        if (text == currentOverheatText)
            return;
        string before = currentOverheatText;
        currentOverheatText = text;
        if (ingameText is { } banner && (banner.isSaying("") || banner.isSaying(before)))
            banner.showText(dueText, 0);
    }

    /// <summary>The current text, but nothing while it says to follow an arrow that isn't there.</summary>
    private string dueText =>
        currentOverheatText == GameplayTutorial.followText && _arrows is { isLeading: false } ? "" : currentOverheatText;

    [ExternalOnly] public void ShowLocalizedOverheadText(string textId) => ShowOverheadText(Localizer.text(textId));

    /// <param name="control">Returns the control's name, which changes with the device in use.</param>
    public void ShowLocalizedCinematicText(string textId, Func<string> control)
    {
        (_cinematicTextId, _control) = (textId, control);
        TalkingPortraits.SetText(string.Format(Localizer.text(textId), control()));
    }

    public void ShowCinematicBars() => TalkingPortraits.ShowTalkingHead();

    /// <summary>Hides the lesson's text after a second, or at once if it only says which key to press.</summary>
    public void HideCinematicBars() => TalkingPortraits.HideTalkingHead(_cinematicTextId == Clearer ? 0 : 1);

    public void SetTutorialHandVisibility(bool isVisible) => tutorialHand.sceneObject.SetActive(isVisible);

    // Controls

    private SkillSlot[] slots => levelController.gear.all;

    public void SetButtonVisibile(int buttonIndex) =>
        slots[buttonIndex].sceneObject.SetActive(slots[buttonIndex].id != EquipmentIds.NONE);
    public void SetButtonHidden(int buttonIndex) => slots[buttonIndex].sceneObject.SetActive(false);
    public int GetSkillsUsageCount(int skillIndex) => slots[skillIndex].getInstanceCount();
    public void SetButtonLockState(int buttonIndex, bool isFree) => slots[buttonIndex].setButtonInteractable(isFree, Id);
    public void SetJoystickLockState(bool isFree) => TargetAimJoystickHandler.Instance?.SetInteractable(isFree, Id);

    public void HideGearButtons() => ForEachSlot(SetButtonHidden);
    public void ShowGearButtons() => ForEachSlot(SetButtonVisibile);

    public void SetButtonsAndJoystickLockState(bool areFree)
    {
        SetJoystickLockState(areFree);
        ForEachSlot(index => SetButtonLockState(index, areFree));
    }

    /// <summary>Moves the list of objectives off screen.</summary>
    public void HideObjectivesTracker()
    {
        if (Scenes.Find<ObjectivesTracker>()?.transform is not RectTransform list)
            return;
        initialObjectivesTrackerPosition = list.anchoredPosition;
        list.anchoredPosition = list.anchoredPosition with { X = -1.2f * list.size.X };
    }

    public void ShowObjectivesTracker()
    {
        if (initialObjectivesTrackerPosition != default && Scenes.Find<ObjectivesTracker>()?.transform is RectTransform list)
            list.TweenAnchored(initialObjectivesTrackerPosition, 1);
    }

    public bool IsCloseToObjective(int objectiveIndex, float triggerDistance) =>
        MissionController.Instance!.GetSquaredDistanceToObjective(objectiveIndex) < triggerDistance * triggerDistance;

    /// <summary>Asks whether to skip the lessons, while the game is paused. Both Enter and Escape continue them.</summary>
    private void AskToSkip()
    {
        if (!levelController.gameRunning)
            return;
        levelController.pauseGame();
        MessagePopup.Offer(Localizer.text("TUTORIAL_SKIP_TITLE"), Localizer.text("TUTORIAL_SKIP_MESSAGE"),
            (Localizer.text("TUTORIAL_SKIP_NOT"), levelController.resumeGame), (Localizer.text("TUTORIAL_SKIP"), () =>
        {
            levelController.resumeGame();
            Skip();
        })).OnClose += levelController.resumeGame;
    }

    /// <summary>Ends all lessons. They can be switched on again in the settings.</summary>
    public void Skip()
    {
        SWRVE.SendEvent("tutorial.skipTutorial");
        List<GameplayTutorial> lessons = [];
        sceneObject.GetAll(lessons);
        foreach (var lesson in lessons)
            lesson.Leave();
        TalkingPortraits.Leave();
        moveKeys.sceneObject.SetActive(false);
        ShowGearButtons();
        ShowObjectivesTracker();
        ShowOverheadText("");
        game.lessons.Repeat(false);
        game.completeTutorial();
        levelController.gear.Refill();
    }

    protected override void Awake()
    {
        levelController = LevelController.Instance!;
        player = levelController.player!;
        playerController = player.Get<PlayerController>()!;
        playerHealthHandler = player.Get<HealthHandler>()!;
        ingameText = player.Get<IngameTextHandler>();
        TalkingPortraits = TalkingPortraits.Create(AskToSkip);
        TalkingPortraits.offersSkip = game.run.activeLevel == 0; // later missions have too few lessons to be worth a button
    }

    protected override void Start()
    {
        _arrows = Scenes.Find<PathToObjectivesArrowsHandler>();
        SetTutorialHandVisibility(false);
        moveKeys.sceneObject.SetActive(false);
        awaitedKey.sceneObject.SetActive(false);
        plainZombieColliderRadius = SpawnerUtils.GetCheckRadiusForEnemy(EnemyIds.ENEMY_ZOMBIE_PLAIN);
        StartRoutine(RestoreText());
    }

    protected override void Update()
    {
        bool isGamepad = Input.lastDevice == InputDevice.Gamepad;
        if (isGamepad != _wasGamepad && _control != null)
            ShowLocalizedCinematicText(_cinematicTextId, _control);
        _wasGamepad = isGamepad;
        ingameText?.isHeld = TalkingPortraits.isShown;
        if (levelController.gameRunning) // the pause screen sets the speed
            UpdatePace();
    }

    protected override void OnDestroy() => Tweens.Kill(this);

    /// <summary>Restores the lesson's text after another message has ended.</summary>
    private IEnumerator<Wait?> RestoreText()
    {
        while (true)
        {
            string due = dueText;
            if (ingameText != null && currentOverheatText != "" && ingameText.isSaying(due == "" ? currentOverheatText : ""))
                ingameText.showText(due, 0);
            yield return TextInterval;
        }
    }

    private void ForEachSlot(Action<int> act)
    {
        for (int i = 0; i < slots.Length; i++)
            act(i);
    }
}
