using Grimsquad.Enemies;
using Grimsquad.Progression;

namespace Grimsquad.Missions;

/// <summary>
/// Defends an objective: idle guards at first, then waves that hunt the player while it is being done. Who kills a guard
/// brings the waves upon himself.
/// </summary>
public sealed class ObjectiveEnemySpawner : EnemySpawner
{
    /// <summary>The guards are the first.</summary>
    public int waves;
    public Objective objective = null!;

    /// <summary>Whom it brings; if none are named, the mission's mix.</summary>
    public WeightedEnemy[] kinds = [];

    private int currentWave = 1;
    private bool _isOver;

    public override int GetTotalEnemiesCount() => spawnerSettings.EnemiesPerWaveCount * waves;

    protected override WeightedEnemy[] mix => kinds.Length > 0 ? kinds : base.mix;

    protected override void Awake()
    {
        foreach (var kind in kinds)
            EnemyConfig.Reserve(kind.EnemyId, GetTotalEnemiesCount());
    }

    protected override void Start()
    {
        base.Start();
        if (objective.GetIndicatorRange() > 0)
            distanceFromCenter = objective.GetIndicatorRange(); // they stand on the rim of its area
        objective.ObjectiveActivatedEvent += () => StartRoutine(spawnNewWave(EnemyMode.Normal, killIfFarFromPlayer: false, ignoreActive: true));
        objective.ObjectiveStartedEvent += () => SetSpawnerActive(true);
        objective.ObjectiveCompletedEvent += () =>
        {
            _isOver = true;
            SetSpawnerActive(false);
        };
    }

    protected override void Update()
    {
        if (IsSpawnerActive() && waves >= currentWave && isWaveDue)
            StartRoutine(spawnNewWave(EnemyMode.Chase, killIfFarFromPlayer: false, ignoreActive: false));
    }

    protected override void OnEnemyGone()
    {
        if (!IsSpawnerActive() && !_isOver)
            SetSpawnerActive(true);
    }

    protected override IEnumerator<Wait?> spawnNewWave(EnemyMode mode, bool killIfFarFromPlayer, bool ignoreActive)
    {
        yield return Wait.For(base.spawnNewWave(mode, killIfFarFromPlayer, ignoreActive));
        currentWave++;
    }
}
