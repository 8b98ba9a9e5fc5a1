using Grimsquad.Combat;
using Grimsquad.Content.Sounds;
using Grimsquad.Enemies;
using Grimsquad.Missions;

namespace Grimsquad.Trials;

/// <summary>A city in which a horde hunts the player. Its size stays the same, as killed enemies are replaced.</summary>
internal static class HordeScene
{
    public static void Build() => CityScene.Build(place =>
    {
        TrialPlayer.Enter(place);
        HordeMaster.Enter(Launch.count ?? 60);
        _ = new SceneObject("Murmur", ZombieVoices.AddMurmur);
    });
}

/// <summary>Spawns one enemy after the other until the horde is complete, and replaces losses.</summary>
internal sealed class HordeMaster : Component
{
    private const float Nearest = 9, Farthest = 45, Room = 1;

    /// <summary>Seconds from one enemy to the next, and the most seconds until the horde is complete.</summary>
    private const float SpawnSeconds = 0.12f, GatherSeconds = 10;

    /// <summary>The percentage of each kind. Every fiftieth enemy is an elite.</summary>
    private static readonly (EnemyIds id, int share)[] All =
    [
        (EnemyIds.ENEMY_ZOMBIE_PLAIN, 58), (EnemyIds.ENEMY_ZOMBIE_RUNNER, 12), (EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE, 6),
        (EnemyIds.ENEMY_ZOMBIE_ANARCHIST, 6), (EnemyIds.ENEMY_ZOMBIE_PUNK, 6), (EnemyIds.ENEMY_ZOMBIE_FIREFIGHTER, 4),
        (EnemyIds.ENEMY_ZOMBIE_FOOTBALLER, 3), (EnemyIds.ENEMY_ZOMBIE_BOMBER, 2), (EnemyIds.ENEMY_ZOMBIE_TOXIC, 3),
    ];
    private const int EliteEvery = 50;

    /// <summary>The difficulty of the first missions.</summary>
    private static readonly (MultiplierType, float)[] Difficulty =
        [(MultiplierType.EnemyHealth, 1), (MultiplierType.EnemyDamage, 0.8f), (MultiplierType.EliteEnemyHealth, 7),
            (MultiplierType.EliteEnemyDamage, 1.8f)];

    public int count;

    private readonly (EnemyIds id, int share)[] _kinds = Launch.enemy is { } only ? [(only, 100)] : All;
    private readonly EnemyMix _mix = new();
    private readonly List<ChaseAIAction> _hunters = [];
    private float _radius = Nearest, _next;
    private int _spawned;

    /// <summary>Adds a horde to the scene. A player whom it kills gets another chance.</summary>
    public static void Enter(int count) => _ = new SceneObject("Horde", horde =>
    {
        horde.Add<HordeMaster>(master => master.count = count);
        horde.Add<SecondChance>();
    });

    protected override void Start()
    {
        foreach (var (kind, factor) in Difficulty)
            GameData.Instance.run.difficulty.Set(kind, this, factor);
        foreach (var (id, share) in _kinds)
        {
            _mix.Add(share);
            var record = EnemyConfig.getSpecs(id)!;
            record.poolSize = Math.Max(1, count * share / 100 + 1);
            EnemyConfig.AddNewElementsToPool(record);
        }
    }

    protected override void Update()
    {
        if (Fight.leader is not { } player)
            return;
        _hunters.RemoveAll(static hunter => !hunter.isActiveAndEnabled);
        foreach (var hunter in _hunters)
        {
            if (hunter.GetTarget() == null)
                hunter.SetTarget(player);
        }
        if (Time.now < _next || SpawnerUtils.EnemiesSpawnedCount >= count)
            return;
        _next = Time.now + MathF.Min(SpawnSeconds, GatherSeconds / count);
        SpawnOne(player.transform.position);
    }

    private void SpawnOne(Vector3 center)
    {
        _radius = _radius < Farthest ? _radius + 1.5f : Nearest;
        float angle = Chance.Range(0f, 360);
        var places = SpawnerUtils.GetAvailableSpawns(center, _radius,
            Room, startAngle: angle, angleUsePercent: 0.05f, checkPathToPlayer: true);
        if (places.Count == 0)
            return;
        int kind = _mix.Choose();
        var mode = ++_spawned % EliteEvery == 0 ? EnemyMode.EliteChase : EnemyMode.Chase;
        if (SpawnerUtils.SpawnEnemy(places[0], _kinds[kind].id, mode) is not { } enemy)
            return;
        _mix.Count(kind, 1);
        enemy.Get<HealthHandler>()!.addOnDisableCallback(() => _mix.Count(kind, -1));
        var hunter = enemy.Get<ChaseAIAction>()!;
        hunter.chaseMaxDistance = 1000;
        _hunters.Add(hunter);
    }
}
