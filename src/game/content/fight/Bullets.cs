using Grimsquad.Combat;
using Grimsquad.Presentation;

namespace Grimsquad.Content;

/// <summary>What the weapons shoot, each told by its colour, its size and its way through the air.</summary>
internal sealed class Bullets : ContentSubject
{
    private static readonly Color Tracer = Color.Hex("FFDC8C"), Ember = Color.Hex("FF8232"), Snow = Color.Hex("E6F6FB");

    /// <summary>Stays with its bullet.</summary>
    private static readonly Template HeavyImpact = new("Heavy impact", impact =>
    {
        impact.Add<ParticleEmitter>(sparks => Effects.Burst(sparks, ParticleShape.Spark, 7, Gradient.Fading(Tracer), size: (0.04f, 0.07f), speed: (3, 8), spread: 90, lifetime: (0.1f, 0.22f), isAdditive: true));
        impact.Add<ParticleEmitter>(flash => Effects.Burst(flash, ParticleShape.Glow, 1, Gradient.Fading(Tracer.WithAlpha(0.8f)), size: 0.6f, lifetime: 0.08f, isAdditive: true));
        impact.Add<Effect>();
    });

    internal override void Register()
    {
        Add("AssaultRifle", bullet => Streak(bullet, Tracer, 0.07f, 0.075f));
        Add("Shotgun", Pellet);
        Add("ShotgunSheriff", Buckshot);
        Add("MachineGun", bullet => Streak(bullet, Ember, 0.1f, 0.1f));
        Add("Turret", bullet => Streak(bullet, Color.Hex("7FE8DC"), 0.07f, 0.07f));
        Add("Flamethrower", Flame);
        Add("SantaGun", Snowball);
        Add("GrenadeLauncher", Shell);
        Add("FireworksGun", Rocket);
        Add("EnergyGun", Lightning);
        Add("RocketBattery", Missile);
        Add("FragMortar", FragShell);
        Add("Fragment", static bullet =>
        {
            Streak(bullet, Color.Hex("FF9A4A"), 0.12f, 0.14f);
            bullet.Get<BulletHandler>()!.maxLife = 0.32f;
        });
        Add("EnergyTurret", static bullet => Streak(bullet, Palette.Spark, 0.03f, 0.03f)); // its beam is what one sees
        Resources.Add("Effects/TeslaBeam", () => Beam);
    }

    private static void Add(string weapon, Action<SceneObject> build)
    {
        var template = new Template($"{weapon} bullet", bullet =>
        {
            (bullet.tag, bullet.layer) = ("Bullet", Layers.Bullet);
            build(bullet);
        });
        Resources.Add($"Prefabs/Bullets/{weapon}", () => template);
    }

    private static void Streak(SceneObject bullet, Color color, float width, float seconds)
    {
        Fly<LinearMovementHandler>(bullet, 0.08f, shot => (shot.removeOnHit, shot.hitFxPrefab, shot.hitSound) = (true, Effects.Impact, SoundIds.SOUND_PLAYER_BULLET_HIT));
        bullet.Add<TrailRenderer>(trail =>
        {
            trail.color = new Gradient((0, Color.Mix(color, Color.White, 0.5f)), (0.2f, color), (1, Ember.WithAlpha(0)));
            (trail.startWidth, trail.endWidth, trail.lifetime) = (width, width * 0.5f, seconds); // covers: light alone is lost on snow
        });
    }

    /// <summary>What would be wasted on one in a tight crowd, his neighbour gets.</summary>
    private static void Pellet(SceneObject bullet)
    {
        Streak(bullet, Color.Hex("FFEFC0"), 0.06f, 0.05f);
        bullet.Get<BulletHandler>()!.noDirectDamage = true;
        bullet.Add<DamegeShotgun>(static share => (share.radius, share.maxTargets) = (0.5f, 2));
    }

    /// <summary>Is there as soon as it is heard.</summary>
    private static void Buckshot(SceneObject bullet)
    {
        const int Rays = 5;
        bullet.Add<PlayerBulletHandler>(static shot => (shot.type, shot.maxLife, shot.noDirectDamage, shot.hitFxPrefab) = (HealthType.TYPE_FRIENDLY, 0.12f, true, HeavyImpact));
        bullet.Add<InstantHitHandler>(fan =>
        {
            (fan.numberOfHits, fan.hitSpreadAngle, fan.streaks) = (Rays, 17, new LineRenderer[Rays]);
            for (int i = 0; i < Rays; i++)
                fan.streaks[i] = bullet.AddChild("Streak").Add<LineRenderer>(static line =>
                    (line.color, line.isAdditive) = (new Gradient(Color.Hex("FFC040").WithAlpha(0.1f), Color.Hex("FFE9A8")), true));
        });
    }

    /// <summary>The heat within the stream that pours from the gun; it burns all in its way.</summary>
    private static void Flame(SceneObject bullet) =>
        Fly<LinearMovementHandler>(bullet, 0.42f, shot => (shot.removeOnHit, shot.hitFxPrefab) = (false, Effects.FireImpact));

    private static void Snowball(SceneObject bullet)
    {
        Fly<LinearMovementHandler>(bullet, 0.16f, shot =>
            (shot.removeOnHit, shot.hitFxPrefab, shot.showHitFxOnDestroy, shot.hitSound) = (true, Effects.SnowImpact, true, SoundIds.SOUND_PLAYER_BULLET_HIT_SNOW));
        bullet.Add<DamageSplit>(splash => (splash.radius, splash.maxTargets, splash.damagePercentage) = (1.7f, 2, 0.5f));
        bullet.AddChild("Ball", static ball =>
        {
            Show(ball, static snow => snow.Blob(Vector3.Zero, new Vector3(0.14f), Snow.Times(0.85f), Snow, isFine: true));
            ball.Add<RollingScaler>();
        });
        Trail(bullet, Snow.WithAlpha(0.7f), 0.09f, 0.3f);
    }

    private static void Shell(SceneObject bullet)
    {
        Fly<ConstantYMovementHandler>(bullet, 0.14f, shot => (shot.removeOnHit, shot.noDirectDamage, shot.maxLife) = (true, true, 3));
        var mover = bullet.Get<ConstantYMovementHandler>()!;
        (mover.TargetYPos, mover.posApproachSpeed) = (0.2f, 1.6f);
        Explode(bullet, 2.8f, PoolIds.POOLED_SCALEABLE_EXPLOSION, 1.5f, SoundIds.SOUND_EXPLOSION);
        Show(bullet, shell => shell.Blob(Vector3.Zero, new Vector3(0.1f, 0.1f, 0.15f), Palette.DarkMetal, Palette.Mustard));
        Trail(bullet, Palette.Paving.WithAlpha(0.6f), 0.1f, 0.45f);
    }

    private static void Rocket(SceneObject bullet)
    {
        Fly<HomingMissileMovementHandler>(bullet, 0.16f, shot =>
        {
            (shot.removeOnHit, shot.noDirectDamage, shot.maxLife) = (true, true, 1.6f);
            (shot.hitFxPrefab, shot.showHitFxOnDestroy) = (Effects.Firework, true);
        });
        Explode(bullet, 1.6f, PoolIds.POOLED_UNNASSIGNED, 0.8f, SoundIds.SOUND_PLAYER_BULLET_HIT_FIREWORK);
        Show(bullet, rocket => rocket.Bar(new Vector3(0, 0, -0.2f), new Vector3(0, 0, 0.2f), 0.12f, Color.Hex("C2554A"), 0.04f));
        Trail(bullet, Color.Hex("FFD75E"), 0.08f, 0.35f, isAdditive: true);
    }

    /// <summary>One of a salvo, each on a way of its own.</summary>
    private static void Missile(SceneObject bullet)
    {
        Fly<MissileLauncher>(bullet, 0.16f, static shot => (shot.removeOnHit, shot.noDirectDamage, shot.maxLife) = (true, true, 3));
        (bullet.Get<MissileLauncher>()!.maxDistance, bullet.Get<MissileLauncher>()!.amplitude) = (13, 0.9f);
        Explode(bullet, 2.1f, PoolIds.POOLED_SCALEABLE_EXPLOSION, 1, SoundIds.SOUND_EXPLOSION);
        Show(bullet, static rocket =>
        {
            rocket.Bar(new Vector3(0, 0, -0.24f), new Vector3(0, 0, 0.16f), 0.1f, Palette.Cream);
            rocket.Bar(new Vector3(0, 0, 0.16f), new Vector3(0, 0, 0.3f), 0.1f, Palette.Brick, 0.01f);
        });
        Trail(bullet, Color.Hex("FF8A3A").WithAlpha(0.8f), 0.16f, 0.3f, isAdditive: true);
    }

    /// <summary>Flies over their heads in an arc, and bursts where it comes down.</summary>
    private static void FragShell(SceneObject bullet)
    {
        bullet.Add<SphereCollider>(static ball => (ball.radius, ball.isTrigger) = (0.16f, true));
        bullet.Add<Body>(static body => (body.mass, body.isSmooth) = (0.5f, true));
        bullet.Add<PhysicsLauncher>(static arm => (arm.maxDistance, arm.minArcHeight, arm.maxArcHeight) = (11, 0.5f, 1.6f));
        bullet.Add<FragBulletHandler>(static frag => (frag.NumberOfFrags, frag.FragsSpeed, frag.FragDamage, frag.FragId, frag.SpawnDistance) = (14, 17, 12, PoolIds.POOLED_SPLIT_BULLET, 0.3f));
        bullet.Add<PlayerBulletHandler>(static shot => (shot.type, shot.noDirectDamage, shot.maxLife) = (HealthType.TYPE_FRIENDLY, true, 3));
        Show(bullet, static shell => shell.Blob(Vector3.Zero, new Vector3(0.17f), Palette.DarkMetal, Palette.Leader, isFine: true));
        Trail(bullet, Palette.Leader.WithAlpha(0.8f), 0.16f, 0.35f, isAdditive: true);
    }

    /// <summary>A bolt from the muzzle that lasts until the next one.</summary>
    private static void Lightning(SceneObject bullet)
    {
        bullet.Add<BulletHandler>(shot => (shot.type, shot.maxLife, shot.noDirectDamage) = (HealthType.TYPE_FRIENDLY, 0.12f, true));
        var beam = bullet.AddChild("Beam", Bolt);
        bullet.Add<TeslaMovementHandler>(mover => mover.mainBeam = beam);
    }

    /// <summary>What jumps on to the next.</summary>
    private static readonly Template Beam = new("Lightning", Bolt);

    private static void Bolt(SceneObject beam)
    {
        beam.Add<LineRenderer>(line => (line.color, line.isLocal, line.isAdditive) = (new Gradient(Color.Hex("E8FBFF"), Palette.Spark), true, true));
        beam.Add<PointLight>(light => (light.color, light.radius, light.intensity) = (Palette.Spark, 5, 1.2f));
        beam.Add<TeslaBeamHandler>();
    }

    private static void Fly<T>(SceneObject bullet, float radius, Action<BulletHandler> configure) where T : MovementHandler, new()
    {
        bullet.Add<SphereCollider>(sphere => (sphere.radius, sphere.isTrigger) = (radius, true));
        bullet.Add<Body>(body => body.isKinematic = true);
        bullet.Add<T>();
        bullet.Add<PlayerBulletHandler>(shot =>
        {
            shot.type = HealthType.TYPE_FRIENDLY;
            configure(shot);
        });
    }

    private static void Explode(SceneObject bullet, float radius, PoolIds effect, float shake, SoundIds sound) => bullet.Add<SelfExploder>(blast =>
    {
        (blast.dmgRadius, blast.explodeEffect, blast.scaleExplodeEffect, blast.cameraShakeStrength) = (radius, effect, true, shake);
        blast.soundEffect = sound;
        blast.targetTypes = [HealthType.TYPE_HOSTILE, HealthType.TYPE_NEUTRAL];
        bullet.Add<AISoundSource>();
    });

    private static void Show(SceneObject bullet, Action<MeshBuilder> build) => bullet.Add<MeshRenderer>(renderer => renderer.mesh = MeshBuilder.Make(build));

    private static void Trail(SceneObject bullet, Color color, float width, float seconds, bool isAdditive = false) => bullet.Add<TrailRenderer>(trail =>
        (trail.color, trail.startWidth, trail.endWidth, trail.lifetime, trail.isAdditive) = (Gradient.Fading(color), width, 0, seconds, isAdditive));
}
