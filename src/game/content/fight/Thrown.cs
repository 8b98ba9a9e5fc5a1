/*
 * Defines what enemies throw, from bricks and knives to bombs, and the fires, marks and debris
 * that go with it. The generic Make gives a projectile its trigger collider, flight, hit handler
 * and a child named Model, then runs a configure callback that may change those defaults or add to
 * them. Helpers such as Mark, AddFading, Burst and Explode are called from these callbacks and
 * look up parts that Make has already added. In play, Tumble spins the Model child and lifts it in
 * an arc for marked throws, while the parent keeps to its own path.
 */
using Grimsquad.Combat;
using Grimsquad.Content.Sounds;
using Grimsquad.Presentation;

namespace Grimsquad.Content;

/// <summary>Projectiles that enemies throw.</summary>
internal static class Thrown
{
    /// <summary>For a frost bomb; short, because nothing helps against it.</summary>
    private const float FreezeSeconds = 0.9f;

    /// <summary>
    /// Keep these above the templates. Static fields are set in textual order, and Make passes the
    /// mesh callbacks that read these colours to MeshBuilder.Make while the fields are still being
    /// set.
    /// </summary>
    private static readonly Color Steel = Color.Hex("B9C2CC"), Acid = Color.Hex("C4F23A");

    public static readonly Template Brick =
        Make("Brick", 0.16f, 700,
            brick => brick.Box(-0.26f, -0.1f, -0.15f, 0.26f, 0.1f, 0.15f, Palette.Brick, bevel: 0.03f, hasBottom: true),
        static brick =>
        {
            Mark(brick);
            AddTrail(brick);
            brick.Get<BulletHandler>()!.effectAfterDestroyingBullet = PoolIds.POOLED_BRICK_BULLET_FRACTURED;
        });

    public static readonly Template Knife = Make("Knife", 0.12f, 1100, Blade(Palette.Wood), AddFading);
    public static readonly Template PlumKnife = Make("Knife2", 0.12f, 1100, Blade(Palette.Plum), AddFading);

    public static readonly Template Axe = Make("Axe", 0.2f, 800, axe =>
    {
        axe.Bar(new Vector3(0, 0, -0.34f), new Vector3(0, 0, 0.3f), 0.05f, Palette.Wood);
        axe.Box(-0.03f, -0.02f, 0.12f, 0.03f, 0.24f, 0.32f, Palette.Brick, hasBottom: true);
    }, static axe =>
    {
        var shot = axe.Get<BulletHandler>()!;
        // Replaces the EndAtFirstHit that Make has chosen, which works because the configure
        // callback runs last.
        shot.PassLiving();
        (shot.staticBullet, shot.fireRate) = (true, 0.4f);
    });

    public static readonly Template Toxic =
        Make("Toxic", 0.18f, 300,
            goo => goo.Blob(Vector3.Zero, new Vector3(0.17f), Palette.Goo, Acid.Glowing(0.4f), roughness: 0.25f), static goo =>
            {
                var shot = goo.Get<BulletHandler>()!;
                // Besides a direct hit, the goo hurts the squad's side within 2 m; other health
                // types are not in the list.
                shot.IndirectRangeDamage = true;
                shot.IndirectRangeDamageTypes = [HealthType.TYPE_FRIENDLY];
                shot.IndirectRangeDamageRadius = 2;
                shot.IndirectRangeDamagePercent = 40;
            });

    public static readonly Template Bomb = Make("Bomb", 0.2f, 260,
        BuildBomb, static bomb => Explode(bomb, Palette.DarkMetal, Palette.Brick));
    public static readonly Template FrostBomb = Make("FrostBomb", 0.2f, 260, BuildBomb, static bomb =>
    {
        // Has to come first: it adds the exploder that is fetched below, and sets the ordinary
        // effect and sound that the frost bomb then replaces. Blast radius and damage stay those
        // of the ordinary bomb.
        Explode(bomb, Palette.Teal, Palette.Spark);
        var blast = bomb.Get<BomberBombExploder>()!;
        blast.effect = StatusEffectIds.STATUS_FROZEN;
        blast.effectDuration = FreezeSeconds;
        blast.explodeEffect = PoolIds.POOLED_FREEZING_EXPLOSION;
        blast.soundEffect = SoundIds.SOUND_EXPLOSION_FREEZING;
    });

    public static readonly Template Molotov = Make("MolotovBottle", 0.16f, 600, static bottle =>
    {
        bottle.Cylinder(0, 0, -0.18f, 0.08f, 0.1f, 0.08f, 7, Color.Hex("5F8F55"), hasBottom: true);
        bottle.Cylinder(0, 0, 0.1f, 0.03f, 0.2f, 0.03f, 6, Color.Hex("5F8F55"));
        bottle.Blob(new Vector3(0, 0.26f, 0), new Vector3(0.07f, 0.1f, 0.07f), Palette.Orange.Glowing(1), Palette.Lamp.Glowing(1));
    }, static bottle =>
    {
        Mark(bottle);
        Bullets.Trail(bottle, Palette.Orange, 0.34f, 0.35f); // seen from afar, because its fire has to be left at once
        bottle.Add<PointLight>(static light => (light.color, light.radius) = (Palette.Orange, 3.5f));
        // The mark takes its radius from BurnRadius, as the glowing ground of BurningArea does, so
        // the warning fits the fire that follows.
        var shot = bottle.Get<BulletHandler>()!;
        (shot.markRadius, shot.markHeight) = (GroundSigns.Around(BurnRadius), FireFence);
        shot.effectAfterDestroyingBullet = PoolIds.POOLED_BURNING_AREA;
    });

    /// <summary>Snowflakes that fall from a frozen person.</summary>
    private static readonly Template Chill = new("Chill", static chill =>
    {
        chill.transform.localPosition = new Vector3(0, 1.9f, 0);
        chill.Add<ParticleEmitter>(static flakes =>
        {
            // With a count of 0 the flakes come from the rate alone. At 30 a second and up to 1.3
            // s of life there are at most about 39, just under the limit of 40.
            Effects.Burst(flakes, ParticleShape.Glow, 0, Gradient.Fading(Color.Hex("D8F4FF"), 0.3f),
                size: (0.05f, 0.1f), speed: (0.2f, 0.6f), spread: 180, lifetime: (0.8f, 1.3f), gravity: 0.15f, drag: 1);
            flakes.rate = 30;
            flakes.most = 40;
            flakes.isLooping = true;
            flakes.radius = 0.7f;
        });
    });

    public static readonly Template Snowball = Make<LinearMovementHandler, FreezingBulletHandler>("HardSnowball", 0.18f, 400,
        static ball => ball.Blob(Vector3.Zero, new Vector3(0.19f), Color.Hex("A8DDF0"), Color.White, isFine: true), static ball =>
        {
            var grip = ball.Get<FreezingBulletHandler>()!;
            grip.FreezeEffect = Chill;
            Burst(ball, Effects.SnowImpact, SoundIds.SOUND_PLAYER_BULLET_HIT_SNOW);
            // The duration is read from the hit handler, so the status lasts as long as the
            // handler's own freeze and the two can't drift apart.
            ball.Add<TargetStatusEffect>(frost => (frost.status, frost.duration) = (StatusEffectIds.STATUS_FROZEN, grip.freezeDuration));
        });

    public static readonly Template Firecracker = Make<SineMovementHandler, BulletHandler>("Firecracker", 0.16f, 500, static cracker =>
    {
        cracker.Bar(new Vector3(0, 0, -0.2f), new Vector3(0, 0, 0.2f), 0.14f, Palette.Brick, 0.12f);
        cracker.Blob(new Vector3(0, 0, 0.26f), new Vector3(0.07f), Palette.Orange.Glowing(1), Palette.Lamp.Glowing(1));
    }, static cracker =>
    {
        var shot = cracker.Get<BulletHandler>()!;
        // Must come before the next statement, which copies the hit sound for the explosion at the
        // end of the range; the other way round it would copy the default from Make.
        Burst(cracker, Effects.Firework, SoundIds.SOUND_PLAYER_BULLET_HIT_FIREWORK);
        (shot.EndOfRangeExplosionEffectEnabled, shot.EndOfRangeExplosionSound) = (true, shot.hitSound);
    });

    public static readonly Template BrickBits = Effects.Make("Brick bits",
        static bits => Effects.Burst(bits, ParticleShape.Shard, 7, Palette.Brick, size: (0.05f, 0.12f), speed: (1, 3.5f), spread: 120,
            lifetime: (0.4f, 0.7f), gravity: 1, spin: 600),
        static dust => Effects.Burst(dust, ParticleShape.Puff, 3, Gradient.Fading(Palette.DarkPaving.WithAlpha(0.7f)), size: (0.1f, 0.18f),
            speed: (0.4f, 1), spread: 180, lifetime: (0.25f, 0.45f), growth: 2));

    /// <summary>
    /// Shared by the ground glow, the flames, the shutdown and the sound of the burning area, so
    /// that they end together.
    /// </summary>
    internal const float BurnSeconds = 3;
    /// <summary>
    /// BlastRadius sets both the damage and the mark of a bomb, so players see the true reach. As
    /// constants, these can be used by templates declared above them, unlike static fields.
    /// </summary>
    private const float BurnRadius = 2, BlastRadius = 2.2f;

    /// <summary>Height in metres of the light around places where something is going to burn or explode.</summary>
    private const float FireFence = 0.45f;

    /// <summary>The fire that a broken bottle leaves on the ground.</summary>
    public static readonly Template BurningArea = new("Burning area", static area =>
    {
        area.Add<AreaDamage>(static burning =>
        {
            burning.defaultScaleForDefaultRadius = 1;
            burning.line = burning.sceneObject.Add<GroundRing>(GroundSigns.MarkFire);
        });
        area.Add<PointLight>(static light => (light.color, light.radius) = (Palette.Orange, 6));
        area.Add<FadingLight>(static light => (light.seconds, light.intensity) = (5, 0.8f));
        var glow = Effects.AddGlowingGround(area, BurnRadius, BurnSeconds);
        // The flames' radius of 1.8 stays a little inside the glowing ground's 2.
        var fire = Effects.AddFlames(area, radius: 1.8f, rate: 90, height: 1.6f, BurnSeconds);
        // Glow and flames go into one array, because both get the same start condition and both
        // are handed to the component that ends the fire.
        ParticleEmitter[] all = [glow, .. fire];
        foreach (var flames in all)
            flames.canStartAt = BurntGround.IsAt;
        area.Add<DelayedScaleAndDisable>(lying => (lying.Delay, lying.ParticleSystems) = (BurnSeconds, all));
        SpecialSounds.Blaze(area, BurnSeconds);
    });

    /// <summary>Flames on a burning person, who carries them along.</summary>
    public static readonly Template BurningTarget = new("Burning target", static fire =>
    {
        fire.Add<PointLight>(static light =>
        {
            light.color = Palette.Orange;
            light.radius = 4;
            light.intensity = 1.2f;
        });
        // Wide enough to show around the body.
        Effects.AddFlames(fire, radius: 1, rate: 50);
        // A second, slightly narrower ring of flames at 1.2 m; the first one burns around the
        // feet.
        Effects.AddFlames(fire.AddChild("Shoulders", static shoulders => shoulders.transform.localPosition = new Vector3(0, 1.2f, 0)),
            radius: 0.9f, rate: 50, height: 1.4f);
        SpecialSounds.Smoulder(fire);
    });

    /// <summary>A ring where something is going to land; it fills as that comes closer.</summary>
    public static readonly Template LandingMark = new("Landing mark", static mark =>
    {
        mark.Add<GroundRing>(static ring =>
        {
            GroundSigns.MarkDanger(ring);
            // Set after MarkDanger, so that it overrides whatever shine that gives the ring.
            ring.shine = 0;
        });
        // As a type argument, the name means the component type and not the field being set here.
        mark.Add<LandingMark>();
    });

    /// <summary>Shows on the ground where the projectile is going to land, so that players can get out of its way.</summary>
    private static void Mark(SceneObject thrown)
    {
        // Relies on the hit handler that Make adds before configure runs. The fixed height of 0.05
        // keeps the mark just above the ground, wherever the projectile is thrown from.
        var shot = thrown.Get<BulletHandler>()!;
        (shot.effectOnSetTarget, shot.OverrideEffectOnSetYPositionValue) = (PoolIds.POOLED_LANDING_MARK, 0.05f);
    }

    /// <summary>
    /// Gives a small projectile a trail in the colour of danger, which leads the eye from the thrower to its mark.
    /// </summary>
    private static void AddTrail(SceneObject thrown) => Bullets.Trail(thrown, Palette.Hostile.WithAlpha(0.8f), 0.22f, 0.35f);

    /// <summary>Adds a mark, a trail and glitter, and fades the projectile out at the end of its range.</summary>
    private static void AddFading(SceneObject thrown)
    {
        Mark(thrown);
        AddTrail(thrown);
        var glitter = thrown.AddChild("Glitter").Add<ParticleEmitter>(static sparks =>
        {
            sparks.shape = ParticleShape.Glow;
            sparks.color = Gradient.Fading(Palette.Cream.WithAlpha(0.8f));
            sparks.isAdditive = true;
            sparks.isLooping = true;
            sparks.rate = 30;
            sparks.most = 8;
            sparks.lifetime = (0.1f, 0.2f);
            sparks.size = (0.04f, 0.08f);
            sparks.speed = 0.2f;
            sparks.radius = 0.12f;
        });
        var shot = thrown.Get<BulletHandler>()!;
        (shot.FadeOutOnRangeEnd, shot.FadeOutSpeed) = (true, 7);
        // The fade covers the listed components, so the model and the glitter both have to be
        // here. The child's name must match the one given in Make, or Find has nothing to return
        // and the template fails.
        shot.ComponentsToFadeOut.AddRange([thrown.transform.Find("Model")!.sceneObject.Get<MeshRenderer>()!, glitter]);
    }

    /// <summary>Sets the projectile's own impact effect and sound, which also play on people it hits.</summary>
    private static void Burst(SceneObject thrown, Template look, SoundIds sound)
    {
        // Replaces the general impact effect and sound that Make has set.
        var shot = thrown.Get<BulletHandler>()!;
        shot.hitFxPrefab = look;
        shot.hitSound = sound;
        shot.PlayHitSoundOnEnemiesHitToo = true;
    }

    private static void BuildBomb(MeshBuilder bomb)
    {
        // The body is built in shades of white and tinted, so one shape serves both bombs: Explode
        // gives the exploder the mesh renderer and the two colours. The fuse is added untinted and
        // stays orange.
        bomb.isTinted = true;
        bomb.Blob(Vector3.Zero, new Vector3(0.2f), Color.White.Times(0.7f), Color.White);
        bomb.isTinted = false;
        bomb.Bar(new Vector3(0, 0.16f, 0), new Vector3(0, 0.32f, 0.05f), 0.05f, Palette.Orange.Glowing(1));
    }

    /// <summary>
    /// Makes the bomb explode where it ends. It hurts everybody near, enemies twice as much as the squad, and can be shot before.
    /// </summary>
    private static void Explode(SceneObject bomb, Color cold, Color hot)
    {
        var shot = bomb.Get<BulletHandler>()!;
        // Undoes the end at the first hit that Make has set. The bomb does no damage by touch and
        // shows no impact effect; its harm comes from the exploder added below.
        shot.PassEverything(lifetime: 10);
        (shot.noDirectDamage, shot.hitFxPrefab) = (true, null);
        Mark(bomb);
        (shot.markRadius, shot.markHeight, shot.markFills) = (GroundSigns.Around(BlastRadius), FireFence, false);
        Bullets.Trail(bomb, Palette.Cream.WithAlpha(0.45f), 0.16f, 0.35f);
        bomb.Add<BomberBombExploder>(blast =>
        {
            blast.targetTypes = [HealthType.TYPE_FRIENDLY, HealthType.TYPE_HOSTILE];
            blast.explodeEffect = PoolIds.POOLED_ENEMY_EXPLOSION;
            blast.cameraShakeStrength = 1.2f;
            blast.damageModifier = 2;
            blast.friendlyFireReduction = 0.5f;
            blast.ScaleMultiplier = 1.5f;
            blast.lifeTime = 1.2f;
            blast.dmgRadius = BlastRadius;
            blast.scaleExplodeEffect = true;
            blast.soundEffect = SoundIds.SOUND_EXPLOSION;
            blast.tickSound = SoundIds.SOUND_FUSE;
            blast.body = bomb.transform.Find("Model")!;
            // Reads the body assigned in the line above, so the two must stay in this order.
            blast.skin = blast.body.sceneObject.Get<MeshRenderer>()!;
            blast.StartColor = cold;
            blast.EndColor = hot;
            // The bomb itself is on the bullet layer. This child on the enemy layer, with a
            // collider and health of its own, is what makes it possible to shoot the bomb.
            blast.shell = bomb.AddChild("Shell", static shell =>
            {
                shell.layer = Layers.Enemy;
                shell.Add<Body>(static body => body.isKinematic = true);
                // Taller than the bomb, because shots fly above it
                shell.Add<CapsuleCollider>(static reach =>
                {
                    // Centred at 0.6 with a height of 1.8, the capsule reaches from 0.3 below the
                    // bomb's centre to 1.5 above it.
                    reach.center = new Vector3(0, 0.6f, 0);
                    reach.radius = 0.35f;
                    reach.height = 1.8f;
                    reach.isTrigger = true;
                });
            }).Add<BombShell>(static shell =>
            {
                shell.type = HealthType.TYPE_HOSTILE;
                shell.healthBase = 9;
                shell.healthScalesWithDifficulty = true;
            });
            blast.shadow = PlayerTemplate.AddShade(bomb).transform;
            blast.shadow.localScale = new Vector3(0.55f);
            blast.warning = bomb.AddChild("Warning", ring => ring.SetActive(false))
                .Add<GroundRing>(GroundSigns.MarkDanger);
        });
    }

    /// <summary>
    /// Returns a builder for a knife with the given handle. Handle and blade meet at -0.02 along Z,
    /// and the blade narrows from 0.06 to 0.01 towards its tip.
    /// </summary>
    private static Action<MeshBuilder> Blade(Color handle) => knife =>
    {
        knife.Bar(new Vector3(0, 0, -0.2f), new Vector3(0, 0, -0.02f), 0.05f, handle);
        knife.Bar(new Vector3(0, 0, -0.02f), new Vector3(0, 0, 0.26f), 0.06f, Steel, 0.01f);
    };

    private static Template Make(string name, float radius, float spin, Action<MeshBuilder> build, Action<SceneObject>? configure = null) =>
        Make<LinearMovementHandler, BulletHandler>(name, radius, spin, build, configure);

    private static Template Make<TFlight, THit>(string name, float radius,
        float spin, Action<MeshBuilder> build, Action<SceneObject>? configure)
        where TFlight : LinearMovementHandler, new() where THit : BulletHandler, new()
    {
        // Made once for the template, outside its callback, so that thrown objects of one kind
        // share the mesh.
        var mesh = MeshBuilder.Make(build);
        return new Template(name, thrown =>
        {
            (thrown.tag, thrown.layer) = ("Bullet", Layers.Bullet);
            thrown.Add<SphereCollider>(sphere => (sphere.radius, sphere.isTrigger) = (radius, true));
            thrown.Add<Body>(body => body.isKinematic = true);
            thrown.Add<TFlight>(mover => mover.preventTargetLock = true);
            thrown.Add<THit>(shot =>
            {
                shot.type = HealthType.TYPE_HOSTILE;
                // Default for plain projectiles; Axe and Explode override it in their configure
                // callbacks.
                shot.EndAtFirstHit();
                shot.maxLife = 3;
                shot.hitFxPrefab = Effects.Impact;
                shot.hitSound = SoundIds.SOUND_PLAYER_BULLET_HIT;
            });
            // The model is a child so that Tumble can turn and lift it without moving the collider
            // or disturbing the flight, which belong to the parent. AddFading and Explode find it
            // by this name.
            thrown.AddChild("Model", shown =>
            {
                shown.Add<MeshRenderer>(renderer => renderer.mesh = mesh);
                shown.Add<Tumble>(tumble => tumble.speed = spin);
            });
            // Runs last, when all the parts exist, so that a callback can fetch them and its
            // settings win over the defaults.
            configure?.Invoke(thrown);
        });
    }

    /// <summary>Turns a thrown object end over end. If its landing place is marked, it also rises in an arc on its straight way.</summary>
    private sealed class Tumble : Component
    {
        /// <summary>
        /// Degrees per second: at 700 a brick turns once in about half a second.
        /// </summary>
        public float speed;

        private BulletHandler _shot = null!;
        private float _since, _seconds;

        protected override void Awake() => _shot = transform.parent!.sceneObject.Get<BulletHandler>()!;

        /// <summary>
        /// Starts the clock again whenever the object is switched on, so a reused projectile gets a
        /// fresh arc. A duration of 0 means that it isn't known yet.
        /// </summary>
        protected override void OnEnable() => (_since, _seconds) = (Time.now, 0);

        protected override void Update()
        {
            // The remainder keeps the angle within one turn. It follows the global clock, so
            // objects with the same speed turn in step.
            transform.localRotation = Headings.ToRotation(Time.now * speed % 360, 0, 0);
            if (!_shot.hasLandingMark || _shot.DontDestroyOnMaxRange)
                return;
            float passed = Time.now - _since;
            // The whole flight time is worked out once, as the time passed plus the time still
            // needed, and then kept so that the arc doesn't change on the way. Without a movement
            // handler it equals the time passed, and the rise below is 0.
            if (_seconds == 0)
                _seconds = passed + (_shot.MovementHandler?.getTimeToTarget() ?? 0);
            // A throw's parabola, which is 0 at the start and at the landing. With a gravity of
            // -10 and a flight of 1 s, the rise after 0.5 s is 5 * 0.5 * 0.5 = 1.25 m. The lower
            // limit of 0 stops the model from sinking below its path if the flight takes longer.
            float rise = -Physics.gravity.Y / 2 * passed * MathF.Max(0, _seconds - passed);
            // Set afresh from the parent's position in each frame, so the rise doesn't add up.
            // Hits are still decided on the parent's path, below the visible model.
            transform.position = transform.parent!.position + new Vector3(0, rise, 0);
        }
    }
}
