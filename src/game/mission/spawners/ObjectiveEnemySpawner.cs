using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Progression;

namespace Grimsquad.Missions;

/// <summary>
/// Defends an objective: idle guards at first, then waves that chase the player while the objective is under way. The death of
/// a guard starts the waves early.
/// </summary>
public sealed class ObjectiveEnemySpawner : EnemySpawner
{
    /// <summary>The number of waves, of which the guards are the first.</summary>
    public int waves;
    public Objective objective = null!;

    /// <summary>The kinds that it spawns; the mission's mix if there are none.</summary>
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
        objective.ObjectiveActivatedEvent +=
            () => StartRoutine(spawnNewWave(EnemyMode.Normal, killIfFarFromPlayer: false, ignoreActive: true));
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

    /// <summary>Sends its enemies after the player, and brings those near that he has left behind.</summary>
    public void CallAfter(SceneObject player)
    {
        foreach (var enemy in spawnedEnemies)
        {
            if (enemy.Get<AIController>() is { chased: null } mind)
                mind.Hunt(player);
        }
        Stragglers.CallAfter(player, spawnedEnemies);
    }

    protected override IEnumerator<Wait?> spawnNewWave(EnemyMode mode, bool killIfFarFromPlayer, bool ignoreActive)
    {
        yield return Wait.For(base.spawnNewWave(mode, killIfFarFromPlayer, ignoreActive));
        currentWave++;
    }
}
