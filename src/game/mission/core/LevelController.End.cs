using Grimsquad.Combat;
using Grimsquad.Enemies;

namespace Grimsquad.Missions;

/// <summary>
/// The end of a mission, step by step: play stops, the results go into the profile, a screen shows them, and a player who has lost may
/// revive. The MissionController decides when this happens. A live event takes the same steps when its LiveEventModeController decides, but
/// at once, and its results screen offers the revive.
/// </summary>
public partial class LevelController
{
    private const float SafeSeconds = 3;

    /// <summary>Seconds until the results have darkened the scene.</summary>
    private const float DarkeningSeconds = 2;

    /// <summary>Offers a revive to a player who has lost. Returns false if there is nothing to offer.</summary>
    public Func<bool>? offerRevive;

    /// <summary>Shows the results.</summary>
    public Action<MissionSummary>? ended;

    private bool EndResultsAlreadyActivated, isRevived;

    /// <summary>The results once the mission or the live event is over, unless the player has revived.</summary>
    public RunSummary? results { get; set; }

    /// <summary>The results, if this is no live event.</summary>
    public MissionSummary? summary => results as MissionSummary;

    /// <summary>Ends a mission after some seconds: it is won or lost, or the player has died. Does nothing in a live event.</summary>
    public void endGame(float delay)
    {
        if (run is not { kind.endsByObjectives: true } || EndResultsAlreadyActivated || results != null)
            return;
        EndResultsAlreadyActivated = true;
        StopPlay();
        StartRoutine(End());

        IEnumerator<Wait?> End()
        {
            yield return Wait.Seconds(delay);
            if (isWon)
                yield return Wait.Until(static () => !Corpse.isGiantFalling);
            EndResultsAlreadyActivated = false;
            displayEndResults();
        }
    }

    /// <summary>Stops play. The player can't act any more, and can't be hurt or attacked.</summary>
    public void StopPlay()
    {
        gameRunning = false;
        if (!player.IsAlive())
            return;
        player.Get<PlayerController>()?.disablePlayer(isTutorial: false);
        player.Get<AttackTarget>()?.defaultPriority = -1;
        player.Get<HealthHandler>()?.enabled = false;
    }

    /// <summary>Shows the results. A dead player has lost, but can revive once in a mission.</summary>
    public void displayEndResults()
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

    /// <summary>Enters the results into the profile, then shows them. A player who has lost may still revive.</summary>
    public void showResults(bool isWon)
    {
        if (isWon)
        {
            CollectibleHandler.CollectAll(); // those that are still flying count as well
            endGameEvents();
            AnalyzeManager.inst?.OnCompleted(analyticsName);
        }
        var settled = MissionSummary.Settle(this, isWon);
        results = settled;
        ended?.Invoke(settled);
    }

    /// <summary>
    /// Clears the scene of enemies when nothing can bring the player back: after a victory, or when he leaves a lost mission. Nobody sees
    /// them disappear, because the scene is dark by then.
    /// </summary>
    public void endGameEvents()
    {
        run!.data.finalPlayerHealthPercentage = player?.Get<HealthHandler>()?.getHealthPercentage() ?? 0;
        if (FrameCounter.Instance is { } frames)
            Debug.Log($"The mission ran at {frames.TakeMedian()} frames a second, by the median");
        StopSpawners();
        CallLater(DarkeningSeconds, static () => LevelInfo.Instance?.cleanup(), inRealTime: true);
    }

    /// <summary>Lets no more enemies come.</summary>
    public static void StopSpawners()
    {
        SwitchOff<EnemySpawner>();
        SwitchOff<CityEnemySpawner>();
    }

    /// <summary>Revives the player where he died, safe for a moment, reopens failed objectives and resumes the mission.</summary>
    public void RevivePlayer()
    {
        results?.Reopen(); // it may already be settled
        results = null;
        game.recordRevive();
        Time.scale = 1;
        showHiddenObjects();
        gameRunning = true;
        player!.Get<PlayerController>()!.respawnPlayer(player.transform.position);
        setPlayerGodMode(true, PlayerController.HiddenSeconds + SafeSeconds);
        MissionController.Instance?.ReviveObjectives();
    }

    /// <summary>Switches off all spawners of a type.</summary>
    private static void SwitchOff<T>() where T : Component
    {
        List<T> spawners = [];
        Scenes.FindAll(spawners);
        foreach (var spawner in spawners)
            spawner.enabled = false;
    }
}
