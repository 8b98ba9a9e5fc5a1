/*
 * Runs an endless chase in a generated city. Once the city is built, the leader enters at its
 * start and a HordeMaster is created with the wanted number of enemies. Its Start sets the session
 * and fills the enemy pools; each Update then revives the player if due, drops disabled hunters,
 * gives targets to the rest and brings new ones until the count is reached.
 */
using Grimsquad.Combat;
using Grimsquad.Content.City;
using Grimsquad.Enemies;
using Grimsquad.Missions;

namespace Grimsquad.Content;

/// <summary>A city in which the dead hunt the player: as many as it was started with, whoever is killed.</summary>
internal static class HordeScene
{
    public static void Build() => CityScene.Build(place =>
    {
        SquadLeader.Enter(place);
        _ = new SceneObject("Horde", horde => horde.Add<HordeMaster>(master => master.count = Launch.count ?? 60));
    });
}

/// <summary>Keeps the horde at its size, and the player on his feet.</summary>
internal sealed class HordeMaster : Component
{
    private const float Nearest = 14, Farthest = 45, Room = 1, ReviveSeconds = 4;
    private const int MostAFrame = 4, Mission = 10;

    /// <summary>Each kind, and how many of a hundred are of it. Every fiftieth is an elite.</summary>
    private static readonly (EnemyIds id, int share)[] Mix =
    [
        (EnemyIds.ENEMY_ZOMBIE_PLAIN, 58), (EnemyIds.ENEMY_ZOMBIE_RUNNER, 12), (EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE, 6), (EnemyIds.ENEMY_ZOMBIE_ANARCHIST, 6),
        (EnemyIds.ENEMY_ZOMBIE_PUNK, 6), (EnemyIds.ENEMY_ZOMBIE_FIREFIGHTER, 4), (EnemyIds.ENEMY_ZOMBIE_FOOTBALLER, 3), (EnemyIds.ENEMY_ZOMBIE_BOMBER, 2),
        (EnemyIds.ENEMY_ZOMBIE_TOXIC, 3),
    ];
    private const int EliteEvery = 50;

    public int count;

    private readonly EnemyMix _mix = new();
    private readonly List<ChaseAIAction> _hunters = [];
    /// <summary>
    /// _diedAt is moved on in each frame the player lives, so after his death it holds the last
    /// living moment.
    /// </summary>
    private float _radius = Nearest, _diedAt;
    private int _brought;

    protected override void Start()
    {
        GameData.Instance.setSessionDataForLevel(Mission, GameData.Instance.getCampaign().getDefinedMission(1), null);
        foreach (var (id, share) in Mix)
        {
            _mix.Add(share);
            var record = EnemyConfig.getSpecs(id)!;
            // The size must be set before the pool is filled. With 60 enemies, a share of 58 gives
            // 60 * 58 / 100 + 1 = 35, and a share of 2 gives 2; the extra one makes up for the
            // rounding down.
            record.poolSize = Math.Max(1, count * share / 100 + 1);
            EnemyConfig.AddNewElementsToPool(record);
        }
    }

    protected override void Update()
    {
        if (LevelController.Instance is not { player: { } player } level)
            return;
        Revive(level, player);
        _hunters.RemoveAll(static hunter => !hunter.isActiveAndEnabled);
        foreach (var hunter in _hunters)
        {
            if (hunter.GetTarget() == null)
                hunter.SetTarget(player);
        }
        // The limit counts attempts, not successes, so a frame can't hang when no place is free.
        // Sixty enemies need at least 15 frames. New hunters get their target in the next frame.
        for (int i = 0; i < MostAFrame && SpawnerUtils.EnemiesSpawnedCount < count; i++)
            Bring(player.transform.position);
    }

    private void Bring(Vector3 center)
    {
        // The ring grows with each attempt, even a failed one: 15.5, 17, up to 45.5, then back to
        // 14. A blocked distance is therefore not tried again at once.
        _radius = _radius < Farthest ? _radius + 1.5f : Nearest;
        float angle = Chance.Range(0f, 360);
        var places = SpawnerUtils.GetAvailableSpawns(center, _radius, Room, startAngle: angle, angleUsePercent: 0.05f, checkPathToPlayer: true);
        if (places.Count == 0)
            return;
        int kind = _mix.Choose();
        var mode = ++_brought % EliteEvery == 0 ? EnemyMode.EliteChase : EnemyMode.Chase;
        if (SpawnerUtils.SpawnEnemy(places[0], Mix[kind].id, mode) is not { } enemy)
            return;
        // Counted after the spawn has succeeded, and taken back when the enemy is disabled, so the
        // mix weighs those who are present.
        _mix.Count(kind, 1);
        enemy.Get<HealthHandler>()!.addOnDisableCallback(() => _mix.Count(kind, -1));
        var hunter = enemy.Get<ChaseAIAction>()!;
        // Far beyond the largest ring, so that hunters who start 45 away don't give up.
        hunter.chaseMaxDistance = 1000;
        _hunters.Add(hunter);
    }

    private void Revive(LevelController level, SceneObject player)
    {
        if (!player.Get<HealthHandler>()!.isDead())
        {
            _diedAt = Time.now;
            return;
        }
        if (Time.now < _diedAt + ReviveSeconds)
            return;
        player.Get<PlayerController>()!.respawnPlayer(player.transform.position);
        level.gameRunning = true;
    }
}
