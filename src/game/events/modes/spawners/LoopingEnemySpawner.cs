using Grimsquad.Enemies;

namespace Grimsquad.Events;

/// <summary>Spawns its waves in order, each some seconds after the one before, and then repeats those that are loopable.</summary>
public abstract class LoopingEnemySpawner : ModeEnemySpawner
{
    public LoopableWave[] loopableWaves = [];

    private bool gotThroughAllWavesAtLeastOnce;

    protected override IReadOnlyList<HordeWave> waves => loopableWaves;

    protected virtual bool shouldRun => IsSpawnerActive();

    protected void StartFromFirst()
    {
        (currentWave, gotThroughAllWavesAtLeastOnce) = (0, false);
        SetSpawnerActive(true);
        StartWave();
    }

    protected override void Update()
    {
        if (shouldRun && currentWave < loopableWaves.Length && Time.now > lastWaveTimestamp + loopableWaves[currentWave].NextWaveInterval)
            StartWave();
    }

    protected override IEnumerator<Wait?> spawnNewWave(HordeWave wave)
    {
        yield return Wait.For(base.spawnNewWave(wave));
        do
        {
            currentWave++;
            OnWavePassed();
            if (currentWave < loopableWaves.Length)
                continue;
            gotThroughAllWavesAtLeastOnce = true;
            // Without loopable waves it ends here.
            if (!Array.Exists(loopableWaves, static candidate => candidate.IsLoopable))
                yield break;
            currentWave = 0;
        }
        while (gotThroughAllWavesAtLeastOnce && !loopableWaves[currentWave].IsLoopable);
    }

    /// <summary>Called for each wave that has come or was skipped.</summary>
    protected virtual void OnWavePassed() { }
}
