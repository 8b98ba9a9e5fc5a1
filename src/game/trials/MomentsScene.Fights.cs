/*
 * Supplies the fight moments and the helpers that stage them by bringing enemies, moving the
 * leader, throwing things and shooting. OfMissions takes in the whole table and begins each entry
 * with StartFight, so a leader exists before the first act runs. The acts are carried out one at a
 * time in list order, and later ones build on what earlier ones have placed. Shooting and SlowDown
 * leave the time scale lowered and the pointer pressed; Film undoes both after the moment.
 */
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Enemies;
using Grimsquad.Missions;

namespace Grimsquad.Trials;

/// <summary>Short moments of fights: hits, blasts, fire and poison. Some are filmed in slow motion.</summary>
internal sealed partial class MomentsScene
{
    private const float Slow = 0.12f;

    /// <summary>Metres from the player to a target.</summary>
    private const float Distance = 3.5f;

    /// <summary>
    /// A property rather than a field, so OfMissions can read it while the static fields are still
    /// being set up, whatever their order. The last entry expands to one moment for each piece of
    /// gear but NONE: TURRET becomes "uses-turret", 8 seconds long, with a zombie 5 metres ahead at
    /// 0 and the gear used at 0.2.
    /// </summary>
    private static (string name, float seconds, (float at, Action act)[] acts)[] Clashes =>
    [
        ("hits-on-wall", 6, [(0, GoToWall), (1, static () => Shoot(FindWall()))]),
        ("hits-on-mate", 10, [(0, static () => SquadMates.Call(ahead, 100)), (4.5f, PutMateAhead), (5, static () => Shoot(ahead))]),
        ("hits-by-blade", 5, [(0, static () => Bring(EnemyIds.ENEMY_ZOMBIE_PLAIN, 1)), (0.3f, static () => Input.Set(Key.Q, true)),
            (0.8f, static () => Shoot(ahead))]),
        ("fire-on-two", 6, [(0, static () => Arm(WeaponIds.FLAMETHROWER)), (0, static () => Bring(EnemyIds.ENEMY_ZOMBIE_PLAIN, 1)),
            (0, static () => Bring(EnemyIds.ENEMY_ZOMBIE_PLAIN, 3)), (0.5f, static () => Shoot(ahead))]),
        ("brick", 4, [(0, static () => Throw(PoolIds.POOLED_BRICK_BULLET)), (0, SlowDown)]),
        ("burning", 4, [(0, static () => Burning.SetOn(player, 30, 3, player))]),
        ("burning-ground", 5, [(0, static () => PoolConfig.Show(PoolIds.POOLED_BURNING_AREA, player.transform.position))]),
        ("burning-barrel", 4, [(0, GoToFire)]),
        ("frozen", 4, [(0, static () => Throw(PoolIds.POOLED_FREEZING_BULLET))]),
        ("poison", 9, [(0, static () => Bring(EnemyIds.ENEMY_ZOMBIE_TOXIC, 1.5f)), (3, KillAll)]),
        ("giant-falls", 7, [(0, static () => Bring(EnemyIds.ENEMY_ZOMBIE_PLAIN, -4, EnemyMode.EliteChase)),
            (1.5f, ShootGiant)]),
        ("supply-box", 5, [(0, static () => GoTo<CampaignDropBox>(1))]),
        ("turret-falls", 6, [(0, static () => Use(EquipmentIds.TURRET)), (3, BreakTurret), (3, SlowDown)]),
        .. Enum.GetValues<EquipmentIds>().Where(static gear => gear != EquipmentIds.NONE).Select(static gear =>
            ("uses-" + gear.ToString().ToLowerInvariant(), 8f,
                ((float, Action)[])[(0, static () => Bring(EnemyIds.ENEMY_ZOMBIE_PLAIN, 5)), (0.2f, () => Use(gear))])),
    ];

    /// <summary>
    /// Throws when used through a member before a fight has its leader, so acts may read it only in
    /// missions.
    /// </summary>
    private static SceneObject player => Fight.leader!;
    /// <summary>
    /// Worked out anew at each read, so it moves with the player: after GoToWall it names a
    /// different spot than before.
    /// </summary>
    private static Vector3 ahead => player.transform.position + player.transform.forward * Distance;

    private static void SlowDown() => Time.scale = Slow;

    private static void KillAll() => LevelInfo.Instance!.KillAllEnemiesInRangeByObjectiveExplosion(player.transform.position, 10);

    /// <summary>
    /// Needs the enemy that Bring has spawned earlier in the moment. The push points from the
    /// player to the giant, so it is thrown away from him.
    /// </summary>
    private static void ShootGiant()
    {
        var giant = Scenes.Find<Fury>()!;
        var push = 500 * UnitVector.FromTo(player.transform.position, giant.transform.position);
        giant.health.getHit(new Hit(1) { isDeadly = true, push = push, weapon = WeaponIds.ASSAULT_RIFLE });
    }

    /// <summary>
    /// Does nothing if no turret is found.
    /// </summary>
    private static void BreakTurret() => Scenes.Find<TurretAI>()?.Get<HealthHandler>()!.getHit(new Hit(10_000));

    /// <summary>
    /// The player gets god mode first, so that he outlives the moment. The pool must hold an
    /// element of this kind before the spawner asks for one. A negative distance puts the enemy
    /// behind the player, as -4 does for the giant.
    /// </summary>
    private static void Bring(EnemyIds kind, float distance, EnemyMode mode = EnemyMode.Chase)
    {
        player.Get<HealthHandler>()!.SetGodMode(true, nameof(MomentsScene));
        var record = EnemyConfig.getSpecs(kind)!;
        record.poolSize = 1;
        EnemyConfig.AddNewElementsToPool(record);
        SpawnerUtils.SpawnEnemy(player.transform.position + player.transform.forward * distance, kind, mode);
    }

    private static void Arm(WeaponIds gun) => player.Get<PlayerShootingHandler>()!.equipWeapon(WeaponConfig.getSpecs(gun)!);

    /// <summary>
    /// The projectile starts 3.5 metres ahead and one metre up, and flies back at the player, so
    /// that he is the one who is hit.
    /// </summary>
    private static void Throw(PoolIds thing)
    {
        var thrown = PoolConfig.Take(thing)!.Get<BulletHandler>()!;
        thrown.transform.position = ahead + Vector3.UnitY;
        thrown.init(12, 0, new Hit(1));
        thrown.setTarget(player);
    }

    /// <summary>
    /// Borrows the first gear slot of the level, whatever it held. The card is bought and the slot
    /// set up before it is switched on and used at the spot ahead.
    /// </summary>
    private static void Use(EquipmentIds gear)
    {
        var health = player.Get<HealthHandler>()!;
        health.setHealth(health.getMaxHealth() / 2); // otherwise there is nothing to heal
        var slot = LevelController.Instance!.gear.all[0];
        game.cards.Buy(EquipmentConfig.getSpecs(gear)!.Skill.Id);
        slot.init(EquipmentConfig.getSpecs(gear), player);
        slot.sceneObject.SetActive(true);
        slot.activated(ahead);
    }

    /// <summary>The wall nearest to the player. It stays the same after the player has been moved in front of it.</summary>
    private static Vector3 FindWall()
    {
        var eye = player.transform.position + Vector3.UnitY;
        // If no ray hits, the spot ahead serves as the wall, so callers get a usable point in open
        // ground too.
        var (nearest, wall) = (float.MaxValue, ahead);
        // Casts 24 rays, 15 degrees apart, from one metre above the player's position. Each
        // reaches 60 metres and meets only the default layer.
        for (int heading = 0; heading < 360; heading += 15)
        {
            if (Physics.Raycast(eye, Headings.ToDirection(heading), out var hit, 60, 1 << Layers.Default) && hit.distance < nearest)
                (nearest, wall) = (hit.distance, hit.point);
        }
        return wall;
    }

    /// <summary>
    /// Puts the player 3.5 metres from the wall on the line between them: from 10 metres away he
    /// moves 6.5 closer, and from 2 metres he backs off 1.5. Height is set to 0, because the wall
    /// point lies at eye level.
    /// </summary>
    private static void GoToWall()
    {
        var wall = FindWall();
        player.transform.position = (wall - UnitVector.FromTo(player.transform.position, wall) * Distance) with { Y = 0 };
    }

    private static void GoToFire()
    {
        // Without a fire in the mission the player stays where he is.
        if (Scenes.Find<BurningTrashFXAndSoundHandler>() is { } fire)
            player.transform.position = (fire.transform.position + new Vector3(2, 0, 0)) with { Y = 0 };
    }

    /// <summary>
    /// Takes the first mate, so SquadMates.Call must have brought one by now; the moment leaves 4.5
    /// seconds for that. He is frozen before he is moved, so that he stays in the line of fire.
    /// </summary>
    private static void PutMateAhead()
    {
        var mate = GhostController.Instance!.getSpawnedGhosts()[0];
        mate.Get<PlayerController>()!.SetFrozen(true, nameof(MomentsScene));
        mate.transform.position = ahead;
    }

    /// <summary>
    /// Aims as a real player would, by moving the pointer to the target's place on the screen,
    /// taken at a height of one metre. The button stays down until Film lets go of it at the end of
    /// the moment.
    /// </summary>
    private static void Shoot(Vector3 target)
    {
        var aim = Camera.main!.WorldToScreen(target with { Y = 1 });
        Input.MovePointer(new Vector2(aim.X, aim.Y));
        Input.Set(PointerButton.Left, true);
        SlowDown();
    }
}
