using Grimsquad.Enemies;

namespace Grimsquad.Events;

/// <summary>Brings all its waves in order, each a while after the one before has come, and then those again that are made for it.</summary>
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
            // With nothing to repeat it is over.
            if (!Array.Exists(loopableWaves, static candidate => candidate.IsLoopable))
                yield break;
            currentWave = 0;
        }
        while (gotThroughAllWavesAtLeastOnce && !loopableWaves[currentWave].IsLoopable);
    }

    /// <summary>For each wave that came or was left out.</summary>
    protected virtual void OnWavePassed() { }
}
