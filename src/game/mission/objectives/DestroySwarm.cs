namespace Grimsquad.Missions;

/// <summary>
/// Kill all enemies of a marked swarm. It stands around its place until the first of them is killed. Then the place gets its circle, and the
/// last ones come to the player.
/// </summary>
public sealed class DestroySwarm : AreaObjective
{
    public ObjectiveEnemySpawner spawner = null!;

    /// <summary>The number of enemies left from which on they come to the player, so that he needn't search them.</summary>
    private const int Last = 5;

    /// <summary>Seconds after which enemies that have lost the player are sent after him again.</summary>
    private const float CallPause = 2;

    private int killCount, enemiesCount;
    private float _nextCall;

    public override Vector3 GetIndicatorDestinationPosition() =>
        spawner.GetAnyEnemy()?.transform.position ?? base.GetIndicatorDestinationPosition();

    protected override void objectiveAwake()
    {
        base.objectiveAwake();
        ObjectiveActivatedEvent += () => lineRenderer.enabled = false;
        ObjectiveStartedEvent += () => lineRenderer.enabled = true;
    }

    protected override void objectiveStart()
    {
        base.objectiveStart();
        enemiesCount = spawner.GetTotalEnemiesCount();
        spawner.AddOnDeathCallback(_ => killCount++);
    }

    protected override void objectiveUpdate()
    {
        base.objectiveUpdate();
        if (enemiesCount - killCount > Last || IsObjectiveCompleted || Time.now < _nextCall || playerGameObject is not { } player)
            return;
        _nextCall = Time.now + CallPause;
        spawner.CallAfter(player);
    }

    protected override void updateIndicatorStatus()
    {
        base.updateIndicatorStatus();
        ShouldShowIndicator |= spawner.GetAnyEnemy() != null;
    }

    /// <summary>The first kill starts the objective, even if nobody is inside.</summary>
    protected override bool isAnyPlayerInCircle() => killCount > 0;

    protected override float updateObjectiveProgress() => enemiesCount > 0 ? Math.Min(1, (float)killCount / enemiesCount) : 1;
}
