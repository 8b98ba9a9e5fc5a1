using Grimsquad.Combat;
using Grimsquad.Enemies;

namespace Grimsquad.Missions;

public readonly record struct PackEnemy(EnemyIds EnemyId, int Count);

/// <summary>An elite waits at its place with its guards; kill it.</summary>
public sealed class KillEliteEnemy : Objective
{
    private const float PackRadius = 3, Room = 1.5f;

    public EnemyIds EliteId = EnemyIds.ENEMY_ZOMBIE_PLAIN;
    public PackEnemy[] packEnemies = [];

    private static readonly Wait BetweenEnemies = Wait.Seconds(0.05f), BeforeNextTry = Wait.Seconds(5);

    private bool killedElite;
    private SceneObject? elite;
    private HealthHandler? _eliteHealth;

    /// <summary>How much of the elite's health is gone, wherever it is; for all else only its death counts.</summary>
    public override float shownProgress => killedElite || !_eliteHealth.IsAlive() ? ObjectiveProgress : 1 - _eliteHealth.getHealthPercentage();

    public override Vector3 GetIndicatorDestinationPosition() => elite?.transform.position ?? transform.position;

    protected override float updateObjectiveProgress() => killedElite ? 1 : 0;

    protected override void objectiveAwake()
    {
        EnemyConfig.Reserve(EliteId, 1);
        foreach (var (id, count) in packEnemies)
            EnemyConfig.Reserve(id, count);
    }

    protected override void objectiveStart()
    {
        MakePool(EliteId, 1);
        foreach (var (id, count) in packEnemies)
            MakePool(id, count);
        ObjectiveActivatedEvent += () => StartRoutine(Spawn());
    }

    private IEnumerator<Wait?> Spawn()
    {
        ShouldShowIndicator = true;
        while ((elite = SpawnerUtils.SpawnEnemy(transform.position, EliteId, EnemyMode.Elite, shouldAttachSkull: true)) == null)
            yield return BeforeNextTry; // without it the mission can't be won
        _eliteHealth = elite.Get<HealthHandler>()!;
        _eliteHealth.addOnDeathCallback(_ => killedElite = true);

        int left = packEnemies.Sum(static pack => pack.Count);
        while (left > 0)
        {
            List<Vector3> places = [.. SpawnerUtils.GetAvailableSpawns(transform.position, PackRadius, Room)];
            foreach (var (id, count) in packEnemies)
            {
                for (int i = 0; i < count && left > 0 && places.Count > 0; i++)
                {
                    int at = Chance.Range(0, places.Count);
                    if (SpawnerUtils.SpawnEnemy(places[at], id) != null)
                        left--;
                    places.RemoveAt(at);
                    yield return BetweenEnemies;
                }
            }
            if (left > 0)
                yield return BeforeNextTry;
        }
    }

    private static void MakePool(EnemyIds id, int count)
    {
        if (EnemyConfig.getSpecs(id) is not { } record || EnemyConfig.PoolExists(record))
            return;
        record.poolSize = count;
        EnemyConfig.AddNewElementsToPool(record);
    }
}
