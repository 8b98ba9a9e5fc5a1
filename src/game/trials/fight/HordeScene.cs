using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Content.Sounds;
using Grimsquad.Enemies;
using Grimsquad.Missions;

namespace Grimsquad.Trials;

/// <summary>A city in which the dead hunt the player: as many as it was started with, whoever is killed.</summary>
internal static class HordeScene
{
    public static void Build() => CityScene.Build(place =>
    {
        SquadLeader.Enter(place);
        HordeMaster.Enter(Launch.count ?? 60);
        _ = new SceneObject("Murmur", ZombieVoices.AddMurmur);
    });
}

/// <summary>Sends one after the other until the horde has its size, and keeps it there.</summary>
internal sealed class HordeMaster : Component
{
    private const float Nearest = 9, Farthest = 45, Room = 1;

    /// <summary>Between two who come, and how long it takes at most until all are there.</summary>
    private const float Pause = 0.12f, Gathering = 10;

    /// <summary>Each kind, and how many of a hundred are of it. Every fiftieth is an elite.</summary>
    private static readonly (EnemyIds id, int share)[] All =
    [
        (EnemyIds.ENEMY_ZOMBIE_PLAIN, 58), (EnemyIds.ENEMY_ZOMBIE_RUNNER, 12), (EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE, 6), (EnemyIds.ENEMY_ZOMBIE_ANARCHIST, 6),
        (EnemyIds.ENEMY_ZOMBIE_PUNK, 6), (EnemyIds.ENEMY_ZOMBIE_FIREFIGHTER, 4), (EnemyIds.ENEMY_ZOMBIE_FOOTBALLER, 3), (EnemyIds.ENEMY_ZOMBIE_BOMBER, 2),
        (EnemyIds.ENEMY_ZOMBIE_TOXIC, 3),
    ];
    private const int EliteEvery = 50;

    /// <summary>That of the first missions.</summary>
    private static readonly (MultiplierType, float)[] Difficulty =
        [(MultiplierType.EnemyHealth, 1), (MultiplierType.EnemyDamage, 0.8f), (MultiplierType.EliteEnemyHealth, 7), (MultiplierType.EliteEnemyDamage, 1.8f)];

    public int count;

    private readonly (EnemyIds id, int share)[] _kinds = Launch.enemy is { } only ? [(only, 100)] : All;
    private readonly EnemyMix _mix = new();
    private readonly List<ChaseAIAction> _hunters = [];
    private float _radius = Nearest, _next;
    private int _brought;

    /// <summary>Puts a horde into the scene. Whom it kills gets another chance.</summary>
    public static void Enter(int count) => _ = new SceneObject("Horde", horde =>
    {
        horde.Add<HordeMaster>(master => master.count = count);
        horde.Add<SecondChance>();
    });

    protected override void Start()
    {
        foreach (var (kind, factor) in Difficulty)
            GameData.Instance.addOrChangeDifficultyMultiplier(kind, this, factor, 0);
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
        if (LevelController.Instance?.player is not { } player)
            return;
        _hunters.RemoveAll(static hunter => !hunter.isActiveAndEnabled);
        foreach (var hunter in _hunters)
        {
            if (hunter.GetTarget() == null)
                hunter.SetTarget(player);
        }
        if (Time.now < _next || SpawnerUtils.EnemiesSpawnedCount >= count)
            return;
        _next = Time.now + MathF.Min(Pause, Gathering / count);
        Bring(player.transform.position);
    }

    private void Bring(Vector3 center)
    {
        _radius = _radius < Farthest ? _radius + 1.5f : Nearest;
        float angle = Chance.Range(0f, 360);
        var places = SpawnerUtils.GetAvailableSpawns(center, _radius, Room, startAngle: angle, angleUsePercent: 0.05f, checkPathToPlayer: true);
        if (places.Count == 0)
            return;
        int kind = _mix.Choose();
        var mode = ++_brought % EliteEvery == 0 ? EnemyMode.EliteChase : EnemyMode.Chase;
        if (SpawnerUtils.SpawnEnemy(places[0], _kinds[kind].id, mode) is not { } enemy)
            return;
        _mix.Count(kind, 1);
        enemy.Get<HealthHandler>()!.addOnDisableCallback(() => _mix.Count(kind, -1));
        var hunter = enemy.Get<ChaseAIAction>()!;
        hunter.chaseMaxDistance = 1000;
        _hunters.Add(hunter);
    }
}
