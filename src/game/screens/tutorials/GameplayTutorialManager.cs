using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Screens;

/// <summary>
/// Provides what the lessons of the first missions need: it slows the game down, points at controls, shows texts, and
/// spawns enemies to practise on. Lessons wait for the player without a time limit.
/// </summary>
public sealed class GameplayTutorialManager : Component
{
    private const float SlowPace = 0.1f, SlowDownSeconds = 2, SpeedUpSeconds = 0.25f;

    private const float LargeHand = 1.6f;
    private const int SpawnAttempts = 50;
    private const string GodModeId = "Lesson";

    /// <summary>Seconds of real time after which an unused control is explained more clearly.</summary>
    private const float ClearerAfter = 6;

    public TutorialHandHandler tutorialHand = null!;
    public TalkingPortraits TalkingPortraits = null!;
    public MoveKeys moveKeys = null!;

    private static readonly Wait TextInterval = Wait.Seconds(0.1f);

    private readonly List<SceneObject> positionsCheckZombies = new(10);
    private readonly Hesitation _hesitation = new();
    private LevelController levelController = null!;
    private SceneObject player = null!;
    private PlayerController playerController = null!;
    private HealthHandler playerHealthHandler = null!;
    private IngameTextHandler? ingameText;
    private string currentOverheatText = "", _cinematicTextId = "";
    private Func<string>? _control;
    private bool slowmoMode, playerDisabled, _resumesAfterRevival, _disablesPlayerAgain, _wasGamepad;
    private float _pace = 1, _waitsSince = float.MaxValue, plainZombieColliderRadius;
    private Vector2 initialObjectivesTrackerPosition;

    private static GameData game => GameData.Instance;

    /// <summary>The key that the current lesson waits for; none between lessons.</summary>
    public Key askedKey { get; set; }

    public bool isPlayerDead => playerHealthHandler.isDead();

    /// <summary>Adds the lessons to a mission, if it has any for this player.</summary>
    public static void Create(LevelController level)
    {
        var run = level.run!;
        if (!game.lessons.areInMissions || !run.kind.hasLessons || run.data.activeLevel > 2)
            return;
        level.sceneObject.AddChild("Lessons", lessons =>
        {
            var manager = lessons.Add<GameplayTutorialManager>();
            Canvas.Create("Lessons", canvas =>
            {
                canvas.Get<Canvas>()!.takesFocus = false;
                canvas.AddRect("Move", Place.Center(0, 0, 2, 2), keys => manager.moveKeys = keys.Add<MoveKeys>());
                manager.tutorialHand = TutorialHandHandler.Create(canvas);
            }, order: 1);
            switch (run.data.activeLevel)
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

    /// <summary>Shows a text above the player until the next one. Directions are only shown to players who hesitate.</summary>
    public void ShowOverheadText(string text)
    {
        if (text == currentOverheatText)
            return;
        currentOverheatText = text;
        ingameText?.showText(dueText, 0);
    }

    private string dueText => currentOverheatText == GameplayTutorial.followText && !_hesitation.isHesitating ? "" : currentOverheatText;

    public void ShowLocalizedOverheadText(string textId) => ShowOverheadText(Localizer.text(textId));

    /// <param name="control">Returns the control's name, which changes with the device in use.</param>
    public void ShowLocalizedCinematicText(string textId, Func<string> control)
    {
        (_cinematicTextId, _control) = (textId, control);
        TalkingPortraits.SetText(string.Format(Localizer.text(textId), control()));
    }

    public void ShowCinematicBars() => TalkingPortraits.ShowTalkingHead();
    public void HideCinematicBars() => TalkingPortraits.HideTalkingHead(SWRVE.GetResourceAttribute("Lessons", "TextStays", 1f));
    public void SetTutorialHandVisibility(bool isVisible) => tutorialHand.sceneObject.SetActive(isVisible);

    // Controls

    public void SetButtonVisibile(int buttonIndex) =>
        levelController.getSlot(buttonIndex).sceneObject.SetActive(levelController.getSlot(buttonIndex).id != EquipmentIds.NONE);
    public void SetButtonHidden(int buttonIndex) => levelController.getSlot(buttonIndex).sceneObject.SetActive(false);
    public int GetSkillsUsageCount(int skillIndex) => levelController.getSlot(skillIndex).getInstanceCount();
    public void SetButtonLockState(int buttonIndex, bool isFree) => levelController.getSlot(buttonIndex).setButtonInteractable(isFree);
    public void SetJoystickLockState(bool isFree) => levelController.GetTargetAimJoystickHandler()?.SetInteractable(isFree);

    public void HideGearButtons() => ForEachSlot(SetButtonHidden);
    public void ShowGearButtons() => ForEachSlot(SetButtonVisibile);

    public void SetButtonsAndJoystickLockState(bool areFree)
    {
        SetJoystickLockState(areFree);
        ForEachSlot(index => SetButtonLockState(index, areFree));
    }

    public void SetButtonsOnCancelEnabling(bool isEnabling) =>
        ForEachSlot(index => levelController.getSlot(index).setOnCancelButtonEnabling(isEnabling));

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

    // Game speed

    /// <summary>
    /// Slows the game down, so that the player has time to read and to find a key. He can run, but nothing can hurt him meanwhile.
    /// </summary>
    public void PauseGame()
    {
        playerHealthHandler.SetGodMode(true, GodModeId);
        slowmoMode = true;
        _waitsSince = Time.realNow;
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
        playerHealthHandler.SetGodMode(false, GodModeId);
        HoldFeet(false);
        askedKey = Key.None;
        tutorialHand.transform.localScale = Vector3.One;
        if (playerDisabled)
            playerController.enablePlayer();
        playerDisabled = false;
        SetPace(1, SpeedUpSeconds, Ease.InQuad);
    }

    // Places and enemies

    public bool IsCloseToObjective(int objectiveIndex, float triggerDistance) =>
        MissionController.Instance!.GetSquaredDistanceToObjective(objectiveIndex) < triggerDistance * triggerDistance;

    /// <summary>Spawns a group of walkers ahead of the player or, if there is no room for any, to another side.</summary>
    public void SpawnTargets(int numEnemies, float distanceToPlayer, float radius)
    {
        foreach (float side in (ReadOnlySpan<float>)[0, 45, -45, 90, -90, 135, -135, 180])
        {
            SpawnGroupedEnemies(numEnemies, distanceToPlayer, radius, side);
            if (positionsCheckZombies.Count > 0)
                return;
        }
    }

    /// <summary>Spawns a group of walkers ahead of the player, as far as there is room.</summary>
    /// <param name="side">Degrees by which the group stands further to the right.</param>
    /// <returns>Whether there was room for all of them.</returns>
    public bool SpawnGroupedEnemies(int numEnemies, float distanceToPlayer, float radius, float side = 0)
    {
        positionsCheckZombies.Clear();
        int placed = 0;
        var middle = player.transform.position + Headings.ToDirection(player.transform.heading + side) * distanceToPlayer;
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

    private bool CanStandAt(Vector3 place) =>
        SpawnerUtils.CanSpawnAtGivenPosition(place with { Y = 0 }, plainZombieColliderRadius, checkPathToPlayer: true)
        && LevelInfo.Instance!.IsInSight(place, player.transform.position); // so that the taught gun or grenade finds them

    /// <summary>Tries until there is room for the whole group.</summary>
    public IEnumerator<Wait?> ForceSpawnGroupedEnemies(int numEnemies, float distanceToPlayer, float radius, Wait attemptsInterval)
    {
        while (!SpawnGroupedEnemies(numEnemies, distanceToPlayer, radius))
        {
            foreach (var enemy in positionsCheckZombies)
                enemy.SetActive(false);
            yield return attemptsInterval;
        }
    }

    /// <summary>The position of a spawned enemy that is still alive.</summary>
    public Vector3? FindTarget() =>
        positionsCheckZombies.Find(static enemy => enemy.activeInHierarchy && enemy.Get<HealthHandler>()?.isDead() == false)
            ?.transform.position;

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
        StartRoutine(RestoreText());
    }

    protected override void Update()
    {
        bool isGamepad = Input.lastDevice == InputDevice.Gamepad;
        if (isGamepad != _wasGamepad && _control != null)
            ShowLocalizedCinematicText(_cinematicTextId, _control);
        _wasGamepad = isGamepad;
        if (!levelController.gameRunning)
            return; // the pause screen sets the speed
        if (slowmoMode && playerHealthHandler.isDead())
        {
            (_disablesPlayerAgain, var asked) = (playerDisabled, askedKey);
            ResumeGameEnablePlayer();
            (_resumesAfterRevival, askedKey) = (true, asked);
            SetTutorialHandVisibility(false);
            SetPace(1, 0, Ease.Linear); // the fall plays at normal speed
        }
        else if (_resumesAfterRevival && !playerHealthHandler.isDead())
        {
            _resumesAfterRevival = false;
            SetTutorialHandVisibility(true);
            if (_disablesPlayerAgain)
                PauseGameDisablePlayer();
            else
                PauseGame();
        }
        else if (slowmoMode && Time.realNow > _waitsSince + ClearerAfter)
        {
            _waitsSince = float.MaxValue;
            tutorialHand.transform.localScale = new Vector3(LargeHand);
            ShowLocalizedCinematicText("TUTORIAL_CLEARER", _control!);
            AudioManager.Instance?.playSound(SoundIds.SOUND_TUTORIAL_XELDAR_POPUP);
        }
        if (_pace < 1 || Time.scale is > 0 and < 1)
            Time.scale = _pace;
    }

    protected override void OnDestroy() => Tweens.Kill(this);

    /// <summary>Restores the lesson's text after another message has ended.</summary>
    private IEnumerator<Wait?> RestoreText()
    {
        while (true)
        {
            _hesitation.Look(player.transform.position);
            string due = dueText;
            if (ingameText != null && currentOverheatText != "" && ingameText.isSaying(due == "" ? currentOverheatText : ""))
                ingameText.showText(due, 0);
            yield return TextInterval;
        }
    }

    public void HoldFeet(bool areHeld)
    {
        if (player.Get<TapToMove>() is { } feet)
            feet.enabled = !areHeld;
        if (areHeld)
            player.Get<ThirdPersonCharacter>()?.Stop();
    }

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
