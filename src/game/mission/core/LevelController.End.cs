using Grimsquad.Combat;
using Grimsquad.Enemies;

namespace Grimsquad.Missions;

/// <summary>
/// The end of a mission, step by step. A live event ends by its own rules, in the LiveEventModeController, and only uses the revive.
/// </summary>
public partial class LevelController
{
    private const float SafeSeconds = 3;

    /// <summary>Offers a revive to a player who has lost. Returns false if there is nothing to offer.</summary>
    public Func<bool>? offerRevive;

    /// <summary>Shows the results.</summary>
    public Action<MissionSummary>? ended;

    private bool EndResultsAlreadyActivated, isRevived;

    public LevelController() => playerDied += () => endGame(0);

    /// <summary>The results, once the mission is over.</summary>
    public MissionSummary? summary { get; private set; }

    /// <summary>
    /// Ends a mission of the campaign after some seconds, in which the player can't be hurt or attacked: it is won or lost, or the player
    /// has died.
    /// </summary>
    public virtual void endGame(float delay)
    {
        if (run is not { kind.endsByObjectives: true } || EndResultsAlreadyActivated || summary != null)
            return;
        EndResultsAlreadyActivated = true;
        gameRunning = false;
        if (player.IsAlive())
        {
            player.Get<PlayerController>()?.disablePlayer(isTutorial: false);
            if (player.Get<AttackTarget>() is { } target)
                target.defaultPriority = -1;
            if (player.Get<HealthHandler>() is { } health)
                health.enabled = false;
        }
        StartRoutine(End());

        IEnumerator<Wait?> End()
        {
            yield return Wait.Seconds(delay);
            EndResultsAlreadyActivated = false;
            displayEndResults();
        }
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

    /// <summary>Revives the player where he died, safe for a moment, reopens failed objectives and resumes the mission.</summary>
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
        if (run is { kind.endsByObjectives: true })
            MissionController.Instance?.ReviveObjectives();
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
        summary = MissionSummary.Settle(this, isWon);
        ended?.Invoke(summary);
    }

    /// <summary>
    /// Clears the scene of enemies when nothing can bring the player back: after a victory, or when he leaves a lost mission.
    /// </summary>
    public void endGameEvents()
    {
        run!.data.finalPlayerHealthPercentage = player?.Get<HealthHandler>()?.getHealthPercentage() ?? 0;
        if (FrameCounter.Instance is { } frames)
            Debug.Log($"The mission ran at {frames.CountFPSMedian()} frames a second, by the median");
        SwitchOff<EnemySpawner>();
        SwitchOff<CityEnemySpawner>();
        LevelInfo.Instance?.cleanup();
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
