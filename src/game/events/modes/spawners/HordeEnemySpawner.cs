using Grimsquad.Enemies;
using Grimsquad.Missions;

namespace Grimsquad.Events;

/// <summary>Spawns one wave at a time, each harder than the one before. Its mode asks for the next one when all enemies are dead.</summary>
public sealed class HordeEnemySpawner : ModeEnemySpawner
{
    public HordeWave[] hordeWaves = [];
    public WaveMultipliers waveMultipliers = new();
    public Objective objective = null!;

    /// <summary>The number of waves that have come.</summary>
    private int globalWaveIndex;
    private bool waveSpawned;

    /// <summary>Raised once for each wave, when its last enemy is dead.</summary>
    public event Action? WaveClearedCallback;

    /// <summary>Raised when a giant has come, with its kind.</summary>
    public event Action<EnemyIds>? GiantCame;

    protected override IReadOnlyList<HordeWave> waves => hordeWaves;

    protected override int waveNumber => globalWaveIndex;

    public int GetWavesCount() => hordeWaves.Length;

    /// <summary>Starts the routine that spawns the current wave.</summary>
    public void SpawnNewWave() => StartWave();

    protected override void Start()
    {
        base.Start();
        invokeEnemiesCountCallback(0);
        waveMultipliers.Apply(this, globalWaveIndex);
        objective.ObjectiveActivatedEvent += () =>
        {
            SetSpawnerActive(true);
            SpawnNewWave();
        };
        objective.ObjectiveCompletedEvent += () => SetSpawnerActive(false);
    }

    protected override void Update()
    {
        if (!waveSpawned || spawnedEnemies.Count > 0 || WaveClearedCallback == null)
            return;
        waveSpawned = false;
        WaveClearedCallback();
    }

    private protected override bool spawnEnemy(EnemyIds id, Vector3 position,
        EnemyMode mode, bool killIfFarFromPlayer, Action? onGone = null)
    {
        if (!base.spawnEnemy(id, position, mode, killIfFarFromPlayer, onGone))
            return false;
        if (mode == EnemyMode.EliteChase)
            GiantCame?.Invoke(id);
        return true;
    }

    protected override IEnumerator<Wait?> spawnNewWave(HordeWave wave)
    {
        yield return Wait.For(base.spawnNewWave(wave));
        waveSpawned = true;
        currentWave = (currentWave + 1) % hordeWaves.Length;
        waveMultipliers.Apply(this, ++globalWaveIndex);
    }
}
