using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Missions;

namespace Grimsquad.Events;

/// <summary>Sends waves while its objective is open, each harder than the one before.</summary>
public class KillingFeastEnemySpawner : LoopingEnemySpawner
{
    public WaveMultipliers waveMultipliers = new();
    public Objective objective = null!;

    /// <summary>Players below this share of their health only meet this share of the crowd, until they have recovered.</summary>
    private const float HurtBelow = 0.5f, CrowdWhileHurt = 0.3f;

    private int globalWaveIndex = 1;

    protected override float mostAtOnce => base.mostAtOnce
        * (Fight.leader?.Get<HealthHandler>() is { } health && health.getHealthPercentage() < HurtBelow ? CrowdWhileHurt : 1);

    protected override bool shouldRun => objective.IsObjectiveActive;

    protected override int waveNumber => globalWaveIndex;

    protected override void Start()
    {
        base.Start();
        waveMultipliers.Apply(this, globalWaveIndex);
        objective.ObjectiveActivatedEvent += StartFromFirst;
        objective.ObjectiveCompletedEvent += () => SetSpawnerActive(false);
    }

    protected override void OnWavePassed() => waveMultipliers.Apply(this, ++globalWaveIndex);
}
