using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Presentation;

namespace Grimsquad.Missions;

/// <summary>Runs a mission from its start to its end.</summary>
public partial class LevelController : Fight
{
    private const float AllCompleteText = 5;

    /// <summary>The mission that is played here; null in trial scenes.</summary>
    public MissionRun? run;

    /// <summary>Pauses the mission or resumes it.</summary>
    public Action? togglePause;

    /// <summary>Ends a pause at once, for developers.</summary>
    public Action? debugResumeGame;

    private static GameData game => GameData.Instance;

    /// <summary>Seconds of play until all mandatory objectives were completed. Stars don't count the way home.</summary>
    public float? wonAfter { get; private set; }

    /// <summary>The controller of the current scene; null where nobody fights.</summary>
    public static new LevelController? Instance => Fight.Instance as LevelController;

    protected override void Awake()
    {
        base.Awake();
        GroundSigns.showDangers = true;
    }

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

    /// <summary>Wins at once, for developers.</summary>
    public void completeMission()
    {
        if (run is { kind.endsByObjectives: false } && sceneObject.GetInChildren<Objective>() is { } goal)
            goal.Complete();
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
        GroundSigns.showDangers = false;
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
                game.EditPlayer().tutorialFirstGameplayCompleted = true;
                break;
            case 1:
                game.EditPlayer().tutorialAbilityUpgradeCompleted = true;
                break;
            case 2:
                game.EditPlayer().tutorialGearUpgradeCompleted = game.EditPlayer().tutorialMedkitGameplayCompleted = true;
                game.lessons.Repeat(false);
                break;
        }
    }

    public void setPlayerGodMode(bool state, float duration) =>
        player?.Get<HealthHandler>()?.SetGodMode(state, "LevelController.setPlayerGodMode", duration);

    /// <summary>Begins the mission, once its scene is complete.</summary>
    public void Begin()
    {
        StartPlay();
        EnemyConfig.initialize(run!.mission);
        EnemyConfig.initializeEnemiesExplosions();
        EnemyConfig.createPools();
        WeaponConfig.createPools();
        PoolConfig.createPools();
        EquipmentConfig.createPools(game.Player.equippedActiveSkills);
        Time.scale = 1;
        run.BeginPlay();
        AnalyzeManager.inst?.OnBegin(analyticsName);
        game.FadeInGlobalVolume();
    }

    /// <summary>Lets everybody act, with the difficulty that the mission itself has.</summary>
    public void StartPlay()
    {
        game.run.difficulty.KeepOnlyMission();
        AlphaFadeTrigger.isFilm = false; // the last mission may have ended with one
        gameRunning = true;
    }

    /// <summary>Pauses the mission when the player leaves the window.</summary>
    protected override void OnApplicationPause(bool isPaused)
    {
        if (gameRunning && isPaused)
            togglePause?.Invoke();
    }

    protected override void OnApplicationFocus(bool hasFocus) => OnApplicationPause(!hasFocus);

    private string analyticsName => $"city{run!.data.activeLevel + 1}";
}
