/*
 * Ties looping waves to an objective: its activation starts them from the first, its completion
 * stops them.
 */
using Grimsquad.Enemies;
using Grimsquad.Missions;

namespace Grimsquad.Events;

/// <summary>Sends waves while its objective is open, each harder than the one before.</summary>
public class KillingFeastEnemySpawner : LoopingEnemySpawner
{
    public WaveMultipliers waveMultipliers = new();
    public Objective objective = null!;

    private int globalWaveIndex = 1;

    protected override bool shouldRun => objective.IsObjectiveActive;

    protected override int waveNumber => globalWaveIndex;

    protected override void Start()
    {
        base.Start();
        waveMultipliers.Apply(this, globalWaveIndex);
        objective.ObjectiveActivatedEvent += StartFromFirst;
        objective.ObjectiveCompletedEvent += () => SetSpawnerActive(false);
    }

    /// <summary>
    /// The index also grows with skipped waves, and StartFromFirst doesn't reset it, so the
    /// multipliers get a higher number in each round: after three waves it is 4.
    /// </summary>
    protected override void OnWavePassed() => waveMultipliers.Apply(this, ++globalWaveIndex);
}
