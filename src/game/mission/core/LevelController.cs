using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Presentation;

namespace Grimsquad.Missions;

/// <summary>Runs a mission from its start to its end.</summary>
[Order(-1000)]
public partial class LevelController : Fight
{
    private const float AllCompleteText = 5, SafeSeconds = 3;

    /// <summary>The mission that is played here; null in trial scenes.</summary>
    public MissionRun? run;

    /// <summary>Pauses the mission or resumes it.</summary>
    public Action? togglePause;

    /// <summary>Ends a pause at once, for developers.</summary>
    public Action? debugResumeGame;

    /// <summary>Offers a revive to a player who has lost. Returns false if there is nothing to offer.</summary>
    public Func<bool>? offerRevive;

    /// <summary>Shows the results.</summary>
    public Action<MissionSummary>? ended;

    private bool EndResultsAlreadyActivated, isRevived;

    private static GameData game => GameData.Instance;

    /// <summary>The results, once the mission is over.</summary>
    public MissionSummary? summary { get; private set; }

    /// <summary>Seconds of play until all mandatory objectives were completed. Stars don't count the way home.</summary>
    public float? wonAfter { get; private set; }

    public LevelController() => playerDied = () => endGame(0);

    /// <summary>The controller of the current scene; null where nobody fights.</summary>
    public static new LevelController? Instance => Fight.Instance as LevelController;

    public void pauseGame()
    {
        gameRunning = false;
        game.FadeOutGlobalVolume();
        Time.scale = 0;
    }

    public void resumeGame()
    {
        Time.scale = 1;
        gameRunning = true;
        game.FadeInGlobalVolume();
    }

    public void stopGame() => gameRunning = false;

    /// <summary>Ends a mission of the campaign after some seconds, in which the player can't be hurt or attacked.</summary>
    public virtual void endGame(float delay)
    {
        if (run is not { kind.endsByObjectives: true } || EndResultsAlreadyActivated || summary != null)
            return;
        gameRunning = false;
        if (player.IsAlive())
        {
            player.Get<PlayerController>()?.disablePlayer(isTutorial: false);
            if (player.Get<AttackTarget>() is { } target)
                target.defaultPriority = -1;
            if (player.Get<HealthHandler>() is { } health)
                health.enabled = false;
        }
        EndResultsAlreadyActivated = true;
        StartRoutine(End(delay));
    }

    /// <summary>Shows the results. A dead player has lost, but can revive once in a mission.</summary>
    public virtual void displayEndResults()
    {
        gameRunning = false;
        bool isDead = player?.Get<HealthHandler>()?.isDead() == true;
        if (isDead)
            game.recordDeath();
        bool isWon = !isDead && MissionController.Instance?.AreAllMandatoryObjectivesCompleted() == true;
        if (isWon || isRevived || offerRevive?.Invoke() != true)
            showResults(isWon);
        else
            isRevived = true;
    }

    /// <summary>Revives the player where he died, safe for a moment, and resumes the mission.</summary>
    public void RevivePlayer()
    {
        game.recordRevive();
        summary?.Reopen(); // it may already be settled
        summary = null;
        Time.scale = 1;
        showHiddenObjects();
        gameRunning = true;
        player!.Get<PlayerController>()!.respawnPlayer(player.transform.position);
        setPlayerGodMode(true, PlayerController.HiddenSeconds + SafeSeconds);
    }

    /// <summary>Settles the mission.</summary>
    public void showResults(bool isWon)
    {
        summary = MissionSummary.Settle(this, isWon);
        ended?.Invoke(summary);
    }

    /// <summary>Records the end of the mission and clears the scene of enemies.</summary>
    public void endGameEvents()
    {
        var health = player?.Get<HealthHandler>();
        run!.data.finalPlayerHealthPercentage = health?.getHealthPercentage() ?? 0;
        if (health?.isDead() == false && MissionController.Instance?.AreAllMandatoryObjectivesCompleted() == true)
        {
            AnalyzeManager.inst?.OnCompleted(analyticsName);
            run.RecordVictory();
        }
        if (FrameCounter.Instance is { } frames)
            Debug.Log($"The mission ran at {frames.CountFPSMedian()} frames a second, by the median");
        SwitchOff<EnemySpawner>();
        SwitchOff<CityEnemySpawner>();
        LevelInfo.Instance?.cleanup();
    }

    /// <summary>Wins at once, for developers.</summary>
    public void completeMission()
    {
        if (run is { kind.endsByObjectives: false } && sceneObject.GetInChildren<Objective>() is { } goal)
            goal.ObjectiveProgress = 1;
        MissionController.Instance?.CompleteObjectives();
        endGame(0);
    }

    public void debugEndGame(bool completed)
    {
        if (completed)
            completeMission();
        else
            player?.Get<HealthHandler>()?.setHealth(0);
    }

    /// <summary>Called when all mandatory objectives are completed, which nothing can undo.</summary>
    public void NoticeVictory()
    {
        isWon = true;
        wonAfter ??= run?.seconds;
    }

    public void AllObjectivesCompleted()
    {
        if (!isLeaving && player?.Get<PlayerController>() is { } hero)
        {
            hero.Wave();
            GhostController.Instance?.WaveAlong();
        }
        player?.Get<IngameTextHandler>()?.showText(Localizer.text("PLAYER_ALL_COMPLETE"), AllCompleteText);
        updateTutorialStatus();
    }

    /// <summary>The first three missions are tutorials.</summary>
    public void updateTutorialStatus()
    {
        switch (run!.data.activeLevel)
        {
            case 0:
                game.tutorialFirstGameplayCompleted = true;
                break;
            case 1:
                game.tutorialAbilityUpgradeCompleted = true;
                break;
            case 2:
                game.tutorialGearUpgradeCompleted = game.tutorialMedkitGameplayCompleted = true;
                game.RepeatLessons(false);
                break;
        }
    }

    /// <summary>True if a living member of the squad is near a place.</summary>
    public bool isAnyPlayerWithin(Vector3 place, float radius)
    {
        var players = getPlayers();
        for (int i = 0; i < players.Count; i++)
        {
            var player = players[i];
            if (player.IsAlive() && player.Get<HealthHandler>()?.isDead() == false
                && Vector3.DistanceSquared(player.transform.position, place) <= radius * radius)
                return true;
        }
        return false;
    }

    public void setPlayerGodMode(bool state, float duration) =>
        player?.Get<HealthHandler>()?.SetGodMode(state, "LevelController.setPlayerGodMode", duration);

    protected override void Start()
    {
        if (run == null)
            return;
        if (player?.Get<EnemySpawner>() is { } spawner)
            spawner.SetSpawnerActive(game.getHighestCompletedLevel() >= 0 || GameData.swrveSkipBasicTutorial);
        run.difficulty.KeepOnlyMission();

        EnemyConfig.initialize(run.mission);
        EnemyConfig.initializeEnemiesExplosions();
        EnemyConfig.createPools();
        WeaponConfig.createPools();
        PoolConfig.createPools();
        EquipmentConfig.createPools(game.getActiveSkills());
        gameRunning = true;
        Time.scale = 1;
        run.BeginPlay();
        AnalyzeManager.inst?.OnBegin(analyticsName);
        game.FadeInGlobalVolume();
    }

    /// <summary>Pauses the mission when the player leaves the window.</summary>
    protected override void OnApplicationPause(bool isPaused)
    {
        if (gameRunning && isPaused)
            togglePause?.Invoke();
    }

    protected override void OnApplicationFocus(bool hasFocus) => OnApplicationPause(!hasFocus);

    private string analyticsName => $"city{run!.data.activeLevel + 1}";

    /// <summary>Switches off all spawners of a type.</summary>
    private static void SwitchOff<T>() where T : Component
    {
        List<T> spawners = [];
        Scenes.FindAll(spawners);
        foreach (var spawner in spawners)
            spawner.enabled = false;
    }

    private IEnumerator<Wait?> End(float delay)
    {
        yield return Wait.Seconds(delay);
        EndResultsAlreadyActivated = false;
        displayEndResults();
    }
}
