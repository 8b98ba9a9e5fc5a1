using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Screens;

/// <summary>
/// Directs the lessons of the first missions, and has what they need: it slows the game down, points at controls, says what they
/// do, and brings somebody to try them on. It waits for the player as long as he needs.
/// </summary>
public sealed class GameplayTutorialManager : Component
{
    private const float SlowPace = 0.1f, SlowDownSeconds = 2, SpeedUpSeconds = 0.25f;

    private const float LargeHand = 1.6f;
    private const int SpawnAttempts = 50;
    private const string Held = "Lesson";

    public TutorialHandHandler tutorialHand = null!;
    public TalkingPortraits TalkingPortraits = null!;
    public MoveKeys moveKeys = null!;

    private static readonly Wait BetweenLooks = Wait.Seconds(0.1f);

    /// <summary>Whoever hasn't found a control by then is told more clearly, in seconds of real time; 0 leaves it at the first words.</summary>
    private readonly float _timeToFind = SWRVE.GetResourceAttribute("Lessons", "ClearerAfterSeconds", 0f);

    /// <summary>While the game waits for a control, the player may run, and can't be hurt.</summary>
    private readonly bool _feetStayFree = SWRVE.GetResourceAttribute("Lessons", "FeetStayFree", false);

    private readonly List<SceneObject> positionsCheckZombies = new(10);
    private readonly Hesitation _hesitation = new();
    private LevelController levelController = null!;
    private SceneObject player = null!;
    private PlayerController playerController = null!;
    private HealthHandler playerHealthHandler = null!;
    private IngameTextHandler? ingameText;
    private string currentOverheatText = "", _cinematicTextId = "";
    private Func<string>? _control;
    private bool slowmoMode, playerDisabled, _resumesAfterRevival, _isHeldAgain, _wasGamepad;
    private float _pace = 1, _heldSince = float.MaxValue, plainZombieColliderRadius;
    private Vector2 initialObjectivesTrackerPosition;

    /// <summary>What the game waits for; none while it doesn't.</summary>
    public Key askedKey { get; set; }

    public bool isPlayerDead => playerHealthHandler.isDead();

    /// <summary>Adds the lessons to a mission, if it has any for this player.</summary>
    public static void Create(SceneObject level)
    {
        var game = GameData.Instance;
        if (!game.hasLessonsInMissions || !game.MissionKind.hasLessons || game.getSessionLevel() > 2)
            return;
        level.AddChild("Lessons", lessons =>
        {
            var manager = lessons.Add<GameplayTutorialManager>();
            Canvas.Create("Lessons", canvas =>
            {
                canvas.Get<Canvas>()!.takesFocus = false;
                canvas.AddRect("Move", Place.Center(0, 0, 2, 2), keys => manager.moveKeys = keys.Add<MoveKeys>());
                manager.tutorialHand = TutorialHandHandler.Create(canvas);
            }, order: 1);
            switch (game.getSessionLevel())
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

    // What is said

    /// <summary>Shows a text over the player until the next one. Which way to go may only be said to who doesn't go there.</summary>
    public void ShowOverheadText(string text)
    {
        if (text == currentOverheatText)
            return;
        currentOverheatText = text;
        ingameText?.showText(dueText, 0);
    }

    private string dueText => currentOverheatText == GameplayTutorial.followText && !_hesitation.isThere ? "" : currentOverheatText;

    public void ShowLocalizedOverheadText(string textId) => ShowOverheadText(Localizer.text(textId));

    /// <param name="control">What the text calls the control that it speaks of. It changes with the device in use.</param>
    public void ShowLocalizedCinematicText(string textId, Func<string> control)
    {
        (_cinematicTextId, _control) = (textId, control);
        TalkingPortraits.SetText(string.Format(Localizer.text(textId), control()));
    }

    public void ShowCinematicBars() => TalkingPortraits.ShowTalkingHead();
    public void HideCinematicBars() => TalkingPortraits.HideTalkingHead(SWRVE.GetResourceAttribute("Lessons", "TextStays", 1f));
    public void SetTutorialHandVisibility(bool isVisible) => tutorialHand.sceneObject.SetActive(isVisible);

    // Controls

    public void SetButtonVisibile(int buttonIndex) => levelController.getSlot(buttonIndex).sceneObject.SetActive(levelController.getSlot(buttonIndex).id != EquipmentIds.NONE);
    public void SetButtonHidden(int buttonIndex) => levelController.getSlot(buttonIndex).sceneObject.SetActive(false);
    public int GetSkillsUsageCount(int skillIndex) => levelController.getSlot(skillIndex).getInstanceCount();
    public void SetButtonLockState(int buttonIndex, bool isFree) => levelController.getSlot(buttonIndex).setButtonInteractable(isFree);
    public void SetJoystickLockState(bool isFree) => levelController.GetTargetAimJoystickHandler()?.SetInteractable(isFree);

    /// <summary>Hands him his trigger, or takes it away. Whatever else frees the player's hands doesn't give it back.</summary>
    public void SetArmed(bool isArmed) => levelController.GetTargetAimJoystickHandler()!.enabled = isArmed;

    public void HideGearButtons() => ForEachSlot(SetButtonHidden);
    public void ShowGearButtons() => ForEachSlot(SetButtonVisibile);

    public void SetButtonsAndJoystickLockState(bool areFree)
    {
        SetJoystickLockState(areFree);
        ForEachSlot(index => SetButtonLockState(index, areFree));
    }

    public void SetButtonsOnCancelEnabling(bool isEnabling) => ForEachSlot(index => levelController.getSlot(index).setOnCancelButtonEnabling(isEnabling));

    /// <summary>Slides the list of objectives out of the picture.</summary>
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

    // The pace of the game

    /// <summary>Slows the game down, so that there is time to read and to find a key.</summary>
    public void PauseGame()
    {
        playerHealthHandler.SetGodMode(true, Held);
        if (!_feetStayFree)
            HoldFeet(true);
        slowmoMode = true;
        LetPause(true);
        _heldSince = Time.realNow;
        SetPace(SlowPace, SlowDownSeconds, Ease.OutQuad);
    }

    public void PauseGameDisablePlayer()
    {
        playerController.disablePlayer(isTutorial: false);
        playerDisabled = true;
        PauseGame();
    }

    public void ResumeGameEnablePlayer()
    {
        slowmoMode = _resumesAfterRevival = false;
        LetPause(true);
        playerHealthHandler.SetGodMode(false, Held);
        HoldFeet(false);
        askedKey = Key.None;
        tutorialHand.transform.localScale = Vector3.One;
        if (playerDisabled)
            playerController.enablePlayer();
        playerDisabled = false;
        SetPace(1, SpeedUpSeconds, Ease.InQuad);
    }

    // Places, and who comes

    public bool IsCloseToObjective(int objectiveIndex, float triggerDistance) =>
        MissionController.Instance!.GetSquaredDistanceToObjective(objectiveIndex) < triggerDistance * triggerDistance;

    /// <summary>Brings up to so many walkers, if there is room.</summary>
    /// <returns>Whether there was room for all.</returns>
    public bool SpawnGroupedEnemies(int numEnemies, float distanceToPlayer, float radius)
    {
        positionsCheckZombies.Clear();
        int placed = 0;
        var middle = player.transform.position + FindWayWithRoom(distanceToPlayer, radius) * distanceToPlayer;
        for (int i = 0; i < SpawnAttempts && placed < numEnemies; i++)
        {
            var place = middle + Headings.ToDirection(Chance.Range(0f, 360)) * radius * MathF.Sqrt(Chance.value);
            if (!CanStandAt(place))
                continue;
            placed++;
            if (SpawnerUtils.SpawnEnemy(place with { Y = 0 }) is { } enemy)
                positionsCheckZombies.Add(enemy);
        }
        return placed == numEnemies;
    }

    /// <summary>Ahead of the player; where the settings say so up the screen, or as far up as there is room: at its bottom stands what is said about them.</summary>
    private Vector3 FindWayWithRoom(float distance, float radius)
    {
        Vector3 ahead = player.transform.forward, up = Headings.ToDirection(MoveKeys.UpHeading);
        return ahead;
    }

    private bool CanStandAt(Vector3 place) => SpawnerUtils.CanSpawnAtGivenPosition(place with { Y = 0 }, plainZombieColliderRadius, checkPathToPlayer: true);

    /// <summary>Brings all of them at once, as soon as there is room for all.</summary>
    public IEnumerator<Wait?> ForceSpawnGroupedEnemies(int numEnemies, float distanceToPlayer, float radius, Wait attemptsInterval)
    {
        while (!SpawnGroupedEnemies(numEnemies, distanceToPlayer, radius))
        {
            foreach (var enemy in positionsCheckZombies)
                enemy.SetActive(false);
            yield return attemptsInterval;
        }
    }

    /// <summary>The nearest of those who came last and still stand.</summary>
    public Vector3? FindTarget() => positionsCheckZombies.Find(static enemy => enemy.activeInHierarchy && enemy.Get<HealthHandler>()?.isDead() == false)?.transform.position;

    /// <summary>The game stands still meanwhile. The keys that one presses without thinking go on with the lessons.</summary>
    private void AskToSkip()
    {
        if (!levelController.gameRunning)
            return;
        levelController.pauseGame();
        MessagePopup.Show(Localizer.text("TUTORIAL_SKIP_TITLE"), Localizer.text("TUTORIAL_SKIP_MESSAGE"), (Localizer.text("TUTORIAL_SKIP_NOT"), levelController.resumeGame), (Localizer.text("TUTORIAL_SKIP"), () =>
        {
            levelController.resumeGame();
            Skip();
        }));
    }

    /// <summary>Ends all lessons, until the player asks for them in the settings.</summary>
    public void Skip()
    {
        SWRVE.SendEvent("tutorial.skipTutorial");
        List<GameplayTutorial> lessons = [];
        sceneObject.GetAll(lessons);
        foreach (var lesson in lessons)
            lesson.Leave();
        TalkingPortraits.Leave();
        moveKeys.sceneObject.SetActive(false);
        SetArmed(true);
        ShowGearButtons();
        ShowObjectivesTracker();
        ShowOverheadText("");
        GameData.Instance.RepeatLessons(false);
        GameData.Instance.completeTutorial();
        levelController.populatePlayerSkills(levelController.GetPlayerSkillSlots());
    }

    protected override void Awake()
    {
        levelController = LevelController.Instance!;
        player = levelController.player!;
        playerController = player.Get<PlayerController>()!;
        playerHealthHandler = player.Get<HealthHandler>()!;
        ingameText = player.Get<IngameTextHandler>();
        TalkingPortraits = TalkingPortraits.Create(AskToSkip);
    }

    protected override void Start()
    {
        SetTutorialHandVisibility(false);
        moveKeys.sceneObject.SetActive(false);
        plainZombieColliderRadius = SpawnerUtils.GetCheckRadiusForEnemy(EnemyIds.ENEMY_ZOMBIE_PLAIN);
        StartRoutine(KeepText());
    }

    protected override void Update()
    {
        if (ingameText != null)
            ingameText.isSilent = false;
        bool isGamepad = Input.lastDevice == InputDevice.Gamepad;
        if (isGamepad != _wasGamepad && _control != null)
            ShowLocalizedCinematicText(_cinematicTextId, _control);
        _wasGamepad = isGamepad;
        if (!levelController.gameRunning)
            return; // a pause has the say
        if (slowmoMode && playerHealthHandler.isDead())
        {
            (_isHeldAgain, var asked) = (playerDisabled, askedKey);
            ResumeGameEnablePlayer();
            (_resumesAfterRevival, askedKey) = (true, asked);
            SetTutorialHandVisibility(false);
            SetPace(1, 0, Ease.Linear); // he falls as fast as anybody
        }
        else if (_resumesAfterRevival && !playerHealthHandler.isDead())
        {
            _resumesAfterRevival = false;
            SetTutorialHandVisibility(true);
            if (_isHeldAgain)
                PauseGameDisablePlayer();
            else
                PauseGame();
        }
        else if (slowmoMode && _timeToFind > 0 && Time.realNow > _heldSince + _timeToFind)
        {
            _heldSince = float.MaxValue;
            tutorialHand.transform.localScale = new Vector3(LargeHand);
            ShowLocalizedCinematicText("TUTORIAL_CLEARER", _control!);
            AudioManager.Instance?.playSound(SoundIds.SOUND_TUTORIAL_XELDAR_POPUP);
        }
        if (_pace < 1 || Time.scale is > 0 and < 1)
            Time.scale = _pace;
    }

    protected override void OnDestroy() => Tweens.Kill(this);

    /// <summary>Other messages take the place of the lesson's only for a while.</summary>
    private IEnumerator<Wait?> KeepText()
    {
        while (true)
        {
            _hesitation.Look(player.transform.position);
            string due = dueText;
            if (ingameText != null && currentOverheatText != "" && ingameText.isSaying(due == "" ? currentOverheatText : ""))
                ingameText.showText(due, 0);
            yield return BetweenLooks;
        }
    }

    public void HoldFeet(bool areHeld)
    {
        if (player.Get<TapToMove>() is { } feet)
            feet.enabled = !areHeld;
        if (areHeld)
            player.Get<ThirdPersonCharacter>()?.Stop();
    }

    private void LetPause(bool isFree) => levelController.pauseButton?.isInteractable = isFree;

    private void SetPace(float to, float seconds, Ease ease)
    {
        Tweens.Kill(this);
        Tween.Float(_pace, to, seconds, pace => _pace = pace).SetEase(ease).InRealTime().SetTarget(this);
    }

    private void ForEachSlot(Action<int> act)
    {
        for (int i = 0; i < levelController.GetPlayerSkillSlots().Length; i++)
            act(i);
    }
}
