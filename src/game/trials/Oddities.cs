/*
 * Lets the player try out gear during a mission, with one key for each thing. Update reads the
 * keys and hands a template to a helper, which creates the object near the player and starts it:
 * Use for gear that is activated, Volley and Drop for projectiles, Scatter for collectibles. The
 * templates at the end describe how each object is put together, and their meshes are built on
 * first use. The follow camera is the one thing remembered between key presses, so that the same
 * key can remove it.
 */
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Trials;

/// <summary>What the squad's workshop has made and no mission has asked for yet, each on a key of its own.</summary>
internal sealed class Oddities : Component
{
    public const string Help = "Z: air strike   X: hammer   C: beam turret   V: missiles   B: frag shell   N: crate   T: gems   G: other gun   F: follow";

    /// <summary>
    /// What a missile's blast may hurt. Friendly is left out, so the squad isn't among its targets.
    /// </summary>
    private static readonly HealthType[] Others = [HealthType.TYPE_HOSTILE, HealthType.TYPE_NEUTRAL];
    private static readonly Color Beam = Color.Hex("7FE0F5");

    /// <summary>
    /// Null until the camera is first switched on. It keeps pointing to the destroyed camera
    /// afterwards, so ask IsAlive and don't compare with null.
    /// </summary>
    private SceneObject? _film;

    /// <summary>
    /// Needs a level with a player in it; Update checks that he is alive before any key leads here.
    /// </summary>
    private static Transform player => LevelController.Instance!.player!.transform;
    /// <summary>
    /// Eight metres before the player, worked out anew at each read.
    /// </summary>
    private static Vector3 ahead => player.position + player.forward * 8;

    protected override void Update()
    {
        // Every key below works from the player's position, so nothing past this point may run
        // without him.
        if (!LevelController.Instance!.player.IsAlive())
            return;
        if (Input.WasPressed(Key.Z))
            Use(Resources.Load<Template>("Prefabs/Airstrike")!, ahead);
        if (Input.WasPressed(Key.X))
            Use(Hammer, Vector3.Zero);
        if (Input.WasPressed(Key.C))
            BeamTurret.Create(player.position + player.right * 2);
        if (Input.WasPressed(Key.V))
            Volley();
        if (Input.WasPressed(Key.B))
            Drop(FragShell);
        if (Input.WasPressed(Key.N))
            Pickups.Supplies.Create(ahead);
        if (Input.WasPressed(Key.T))
            Scatter(Gem);
        if (Input.WasPressed(Key.G))
            Use(Borrowed, Vector3.Zero);
        if (Input.WasPressed(Key.F))
            SwitchFilm();
    }

    /// <summary>
    /// The template must carry a component that counts as Activatable, as the hammer and the
    /// borrowed gun do. The object is created switched off, so that its owner and position are set
    /// before it comes to life. Only the first spawn position is used, so there must be at least
    /// one. The item is activated with a time 5 seconds from now.
    /// </summary>
    private static void Use(Template template, Vector3 target)
    {
        var item = template.Create(configure: static gear => gear.SetActive(false)).Get<Activatable>()!;
        item.setOwner(player.sceneObject);
        item.transform.position = item.getSpawnPosition(Vector3.Zero, target)[0];
        item.sceneObject.SetActive(true);
        item.activate(Time.now + 5);
    }

    private static void Volley()
    {
        // Six missiles leave the same point at once and share one target on the ground. They
        // differ only in the number passed to init, 0 to 5.
        for (int i = 0; i < 6; i++)
        {
            var missile = Missile.Create(player.position + Vector3.UnitY * 1.2f);
            var flight = missile.Get<BulletHandler>()!;
            flight.init(1.2f, 0, 25, DamageType.TYPE_AOE, player.sceneObject, i, WeaponIds.NOT_SET);
            flight.setTarget(ahead with { Y = 0 });
        }
    }

    private static void Drop(Template shell)
    {
        // The shell starts five metres above the spot ahead. Its target lies one metre below
        // height 0, so that its path crosses the ground instead of ending above it.
        var dropped = shell.Create(ahead + Vector3.UnitY * 5);
        dropped.Get<BulletHandler>()!.init(6, 0, 0, DamageType.TYPE_DEFAULT, player.sceneObject, 0, WeaponIds.NOT_SET);
        dropped.Get<MovementHandler>()!.setTarget(ahead with { Y = -1 });
    }

    private static void Scatter(Template template)
    {
        // This first object only lends its CollectibleSpawn, which scatters the gems around the
        // spot ahead. It is destroyed afterwards, so that no extra gem stays where it was created.
        var first = template.Create();
        first.Get<CollectibleSpawn>()!.spawnCollectibles(null, ahead);
        SceneObject.Destroy(first);
    }

    private void SwitchFilm()
    {
        // A living camera is removed, and anything else, null or destroyed, leads to a new one.
        // This makes the key a switch.
        if (_film.IsAlive())
        {
            SceneObject.Destroy(_film);
            return;
        }
        _film = new SceneObject("Follow camera", film =>
        {
            film.Add<SmoothFollow>(follow => (follow.target, follow.distance, follow.height, follow.targetLookAtOffset) = (player, 6, 3.5f, new Vector3(0, 1, 3)));
            film.Add<CameraRig>();
        });
    }

    /// <summary>
    /// Built when a hammer is first created, then shared by all later ones. The handle runs along
    /// the z axis, from -0.2 to 1.
    /// </summary>
    private static readonly Lazy<Mesh> HammerModel = new(static () =>
    {
        var hammer = new MeshBuilder();
        hammer.Bar(new(0, 0, -0.2f), new(0, 0, 1), 0.08f, Palette.Wood);
        hammer.Box(-0.2f, -0.4f, 0.85f, 0.2f, 0.4f, 1.25f, Palette.DarkMetal, bevel: 0.05f, hasBottom: true);
        return hammer.Build();
    });

    private static readonly Lazy<Mesh> GemModel = new(Pickups.Gem);

    private static readonly Template Gem = new("Gem", static gem =>
    {
        gem.Add<MeshRenderer>(static renderer => renderer.mesh = GemModel.Value);
        gem.Add<CollectHandler>();
        gem.Add<CollectibleSpawn>(static spread => (spread.minSpawnCount, spread.maxSpawnCount, spread.minDistance, spread.maxDistance) = (5, 9, 1, 2.5f));
    });

    private static readonly Template Borrowed = new("Borrowed gun", static gun => gun.Add<EquipWeapon>(static switched => switched.weaponId = WeaponIds.GRENADE_LAUNCHER));

    /// <summary>
    /// The object is scaled to 0.2, so its collider of radius 1 starts out 0.2 metres wide from the
    /// centre. The visible ring is a child of it and gets scale 5 to make up for that: 0.2 * 5 = 1.
    /// Change one and the other must follow.
    /// </summary>
    private static readonly Template Shock = new("Shock", static shock =>
    {
        shock.layer = Layers.Bullet;
        shock.transform.localScale = new Vector3(0.2f);
        shock.Add<SphereCollider>(ring => (ring.radius, ring.isTrigger) = (1, true));
        shock.Add<Body>(body => body.isKinematic = true);
        shock.Add<ShockWave>().init(8, 60, DamageType.TYPE_AOE, HealthType.TYPE_FRIENDLY, 5, 0.35f);
        Effects.ShockWave.Create(parent: shock).transform.localScale = new Vector3(5);
    });

    /// <summary>
    /// The blow lasts one second, and the shock appears 0.45 seconds into it, 1.5 metres in front.
    /// </summary>
    private static readonly Template Hammer = new("Hammer", static hammer =>
    {
        hammer.Add<MeshRenderer>(renderer => renderer.mesh = HammerModel.Value);
        hammer.Add<MaleeSkill>(blow =>
        {
            (blow.AttackAnimationTriggerName, blow.AnimationLengthSeconds, blow.SpawnEndPrefabAfterSeconds) = ("Fire", 1, 0.45f);
            (blow.PrefabSpawnedOnEnd, blow.PrefabSpawnedOnEndFrontOffset, blow.activatedSound) = (Shock, 1.5f, SoundIds.SOUND_MINE_THROW);
        });
    });

    private static readonly Template BeamTurret = new("Beam turret", static turret =>
    {
        turret.layer = Layers.RobotFriend;
        // The head comes first, because the gun below turns it and fires from its first child. A
        // head without a child would throw here.
        var head = Cast.Turret(turret);
        // A height of 1.4 around a centre at 0.7 makes the capsule stand on the ground, from 0 to
        // 1.4.
        turret.Add<CapsuleCollider>(body => (body.center, body.radius, body.height) = (new Vector3(0, 0.7f, 0), 0.45f, 1.4f));
        turret.Add<HealthHandler>(health => (health.type, health.healthBase, health.PooledZombieExplosion) = (HealthType.TYPE_FRIENDLY, 200, PoolIds.POOLED_UNNASSIGNED));
        turret.Add<TurretAI>();
        turret.Add<EnergyTurretShootingHandler>(gun =>
        {
            (gun.weaponId, gun.damageBase, gun.isDamageFromGear) = (WeaponIds.WEAPON_TURRET_BASIC, 1, true);
            (gun.rotatedTransform, gun.keepRotated, gun.maxAngleDelta, gun.bulletSpawns) = (head.transform, true, 300, [head.transform[0]]);
            // The beam is drawn from the same child that serves as the bullet spawn, so it turns
            // with the head.
            gun.shootingEffect = head.transform[0].sceneObject.Add<LineRenderer>(static beam =>
                (beam.color, beam.isLocal, beam.isAdditive, beam.width) = (new Gradient(Color.White, Beam), true, true, 0.14f));
        });
    });

    /// <summary>
    /// Direct damage is off, so the harm comes from the blast, which reaches 2 metres. The
    /// exploder's lifetime of 1.4 is far below the bullet's 10, so a missile that meets nothing
    /// still ends in a blast.
    /// </summary>
    private static readonly Template Missile = new("Missile", static missile =>
    {
        missile.layer = Layers.Bullet;
        missile.Add<MissileLauncher>(flight => flight.amplitude = 1.6f);
        missile.Add<TrailRenderer>(trail => (trail.color, trail.startWidth, trail.lifetime, trail.isAdditive) = (Gradient.Fading(Palette.Lamp), 0.14f, 0.5f, true));
        missile.Add<BulletHandler>(static shot => (shot.type, shot.maxLife, shot.noDirectDamage) = (HealthType.TYPE_FRIENDLY, 10, true));
        missile.Add<SelfExploder>(static blast =>
        {
            (blast.dmgRadius, blast.damageBase, blast.targetTypes, blast.lifeTime) = (2, 25, Others, 1.4f);
            (blast.explodeEffect, blast.scaleExplodeEffect, blast.soundEffect) = (PoolIds.POOLED_SCALEABLE_EXPLOSION, true, SoundIds.SOUND_EXPLOSION);
        });
    });

    /// <summary>
    /// The shell does no damage of its own: Drop passes 0 and direct damage is off. What hurts are
    /// the eight frags, with 10 damage set for them.
    /// </summary>
    private static readonly Template FragShell = new("Frag shell", static shell =>
    {
        shell.layer = Layers.Bullet;
        shell.Add<SphereCollider>(ball => (ball.radius, ball.isTrigger) = (0.25f, true));
        shell.Add<Body>(body => body.isKinematic = true);
        shell.Add<LinearMovementHandler>();
        shell.Add<MeshRenderer>(renderer => renderer.mesh = GearModels.Grenade.Value);
        shell.Add<FragBulletHandler>(static frag => (frag.NumberOfFrags, frag.FragsSpeed, frag.FragDamage, frag.FragId, frag.SpawnDistance) = (8, 9, 10, PoolIds.POOLED_BRICK_BULLET, 0.6f));
        shell.Add<BulletHandler>(static shot => (shot.type, shot.maxLife, shot.removeOnHit, shot.noDirectDamage) = (HealthType.TYPE_HOSTILE, 5, true, true));
    });
}
