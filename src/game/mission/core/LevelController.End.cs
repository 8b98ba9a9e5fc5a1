using Grimsquad.Combat;
using Grimsquad.Enemies;

namespace Grimsquad.Missions;

/// <summary>
/// The end of a mission, in order: the victory, the end of play, the revive of a player who has lost, the results, and the empty streets
/// behind them. A live event ends when its LiveEventModeController decides, and only shares the end of play and the revive.
/// </summary>
public partial class LevelController
{
    private const float AllCompleteText = 5, SafeSeconds = 3;

    /// <summary>Seconds until the results have darkened the scene.</summary>
    private const float DarkeningSeconds = 2;

    /// <summary>Offers a revive to a player who has lost. Returns false if there is nothing to offer.</summary>
    public Func<bool>? offerRevive;

    /// <summary>Opens the screen with the results.</summary>
    public Action<MissionSummary>? showResults;

    /// <summary>Whether the mission has ended. Only a revive resumes it.</summary>
    private bool EndResultsAlreadyActivated;

    /// <summary>Whether the player has already revived, which he can do once in a mission.</summary>
    private bool isRevived => run!.tally.revives > 0;

    /// <summary>Seconds of play until all mandatory objectives were completed. Stars don't count the way home.</summary>
    public float? wonAfter { get; private set; }

    /// <summary>The results once the mission or the live event is over, unless the player has revived.</summary>
    public RunSummary? results { get; set; }

    /// <summary>The results, if this is no live event.</summary>
    public MissionSummary? summary => results as MissionSummary;

    /// <summary>Notes that all mandatory objectives are completed, which nothing can undo. The player may still have to get home.</summary>
    public void NoticeVictory()
    {
        isWon = true;
        GroundSigns.showDangers = false;
        wonAfter ??= run?.seconds;
    }

    /// <summary>Celebrates the victory once the player is on his way home.</summary>
    public void Celebrate()
    {
        if (!isLeaving && player?.Get<PlayerController>() is { } hero)
        {
            hero.Wave();
            GhostController.Instance?.WaveAlong();
        }
        player?.Get<IngameTextHandler>()?.showText(Localizer.text("PLAYER_ALL_COMPLETE"), AllCompleteText);
    }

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
                yield return Wait.Until(static () => Corpse.fallingGiant == null);
            Conclude();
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

    /// <summary>
    /// Settles the mission, unless it is lost and the player is offered his only revive. His answer then calls
    /// <see cref="RevivePlayer"/> or <see cref="Settle"/>. A dead player has lost, whatever he has completed.
    /// </summary>
    private void Conclude()
    {
        if (results != null)
            return; // the player was about to close the window
        gameRunning = false;
        bool isDead = player?.Get<HealthHandler>()?.isDead() == true;
        if (isDead)
            game.recordDeath();
        bool isVictory = isWon && !isDead;
        if (isVictory || isRevived || offerRevive?.Invoke() != true)
            Settle(isVictory);
    }

    /// <summary>Enters the results into the profile, and then shows them. A player who has lost may still revive.</summary>
    public void Settle(bool isVictory)
    {
        if (isVictory)
        {
            MissionController.Instance?.CountCompleted();
            CollectibleHandler.CollectAll(); // those that are still flying count as well
            ClearStreets();
            AnalyzeManager.inst?.OnCompleted(analyticsName);
        }
        var settled = MissionSummary.Settle(this, isVictory);
        results = settled;
        showResults?.Invoke(settled);
    }

    /// <summary>Revives the player where he died, safe for a moment, reopens failed objectives and resumes the mission.</summary>
    public void RevivePlayer()
    {
        results = null;
        EndResultsAlreadyActivated = false;
        game.recordRevive();
        Time.scale = 1;
        showHiddenObjects();
        gameRunning = true;
        player!.Get<PlayerController>()!.respawnPlayer(player.transform.position);
        setPlayerGodMode(true, PlayerController.HiddenSeconds + SafeSeconds);
        MissionController.Instance?.ReviveObjectives();
    }

    /// <summary>
    /// Removes all enemies when nothing can bring the player back: after a victory, or when he leaves a lost mission. Nobody sees them
    /// disappear, because the scene is dark by then.
    /// </summary>
    public void ClearStreets()
    {
        run!.finalPlayerHealthPercentage = player?.Get<HealthHandler>()?.getHealthPercentage() ?? 0;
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

    /// <summary>Switches off all spawners of a type.</summary>
    private static void SwitchOff<T>() where T : Component
    {
        List<T> spawners = [];
        Scenes.FindAll(spawners);
        foreach (var spawner in spawners)
            spawner.enabled = false;
    }
}
