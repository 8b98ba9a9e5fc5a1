namespace Grimsquad.Missions;

/// <summary>A marked swarm stands about its place; kill all of it. Who kills the first calls the rest.</summary>
public sealed class DestroySwarm : AreaObjective
{
    public ObjectiveEnemySpawner spawner = null!;

    private int killCount, enemiesCount;

    public override Vector3 GetIndicatorDestinationPosition() => spawner.GetAnyEnemy()?.transform.position ?? base.GetIndicatorDestinationPosition();

    protected override void objectiveStart()
    {
        base.objectiveStart();
        enemiesCount = spawner.GetTotalEnemiesCount();
        spawner.AddOnDeathCallback(_ => killCount++);
    }

    protected override void updateIndicatorStatus()
    {
        base.updateIndicatorStatus();
        ShouldShowIndicator |= spawner.GetAnyEnemy() != null;
    }

    /// <summary>The swarm itself says when it begins.</summary>
    protected override bool isAnyPlayerInCircle() => killCount > 0;

    protected override float updateObjectiveProgress() => enemiesCount > 0 ? Math.Min(1, (float)killCount / enemiesCount) : 1;
}
