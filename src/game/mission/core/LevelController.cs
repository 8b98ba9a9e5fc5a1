using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Presentation;

namespace Grimsquad.Missions;

/// <summary>Runs a mission from its start to its end.</summary>
public partial class LevelController : Fight
{
    /// <summary>The mission that is played here; null in trial scenes.</summary>
    public MissionRun? run;

    /// <summary>Pauses the mission or resumes it.</summary>
    public Action? togglePause;

    /// <summary>Ends a pause at once, for developers.</summary>
    public Action? debugResumeGame;

    private static GameData game => GameData.Instance;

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

    public void setPlayerGodMode(bool state, float duration) =>
        player?.Get<HealthHandler>()?.SetGodMode(state, "LevelController.setPlayerGodMode", duration);

    /// <summary>Begins the mission, once its scene is complete.</summary>
    public void Begin()
    {
        StartPlay();
        playerDied += () => endGame(0);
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
        gameRunning = true;
    }

    /// <summary>Pauses the mission when the player leaves the window.</summary>
    protected override void OnApplicationPause(bool isPaused)
    {
        if (gameRunning && isPaused)
            togglePause?.Invoke();
    }

    protected override void OnApplicationFocus(bool hasFocus) => OnApplicationPause(!hasFocus);

    private string analyticsName => $"city{run!.activeLevel + 1}";
}
