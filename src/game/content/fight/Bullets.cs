/*
 * Assembles bullet objects from parts that can be combined: movement with hit detection, a mesh, a
 * trail, an explosion. Make turns a build action into a template and tags the object. Within that
 * action, Streak or Fly must run before any line that looks up the BulletHandler, because they are
 * what adds it. Streak is the ready-made straight shot and goes through the private Fly, which
 * supplies the trigger collider, the kinematic body, the movement and the hit handler. Bolt stands
 * apart: it builds lightning around a beam handler and does not use Fly.
 */
using Grimsquad.Combat;

namespace Grimsquad.Content;

/// <summary>Building blocks for bullets, and the bullets that several weapons share.</summary>
internal static class Bullets
{
    public static readonly Color Tracer = Color.Hex("FFDC8C"), Ember = Color.Hex("FF8232");

    /// <summary>The glow around electric beams.</summary>
    public static readonly Color Charge = Color.Hex("2FA4F0").WithAlpha(0.85f);

    /// <summary>Flies out where a <see cref="FragBulletHandler"/> bursts.</summary>
    public static readonly Template Fragment = Make("Fragment", static bullet =>
    {
        Streak(bullet, Color.Hex("FF9A4A"), 0.12f, 0.14f);
        // Works only after Streak, which added the handler; the lookup by base type finds the
        // PlayerBulletHandler. The short life limits how far a fragment can get.
        bullet.Get<BulletHandler>()!.maxLife = 0.32f;
    });

    public static Template Make(string name, Action<SceneObject> build) => new($"{name} bullet", bullet =>
    {
        (bullet.tag, bullet.layer) = ("Bullet", Layers.Bullet);
        // Runs after the tag and layer are set, so a build action can still replace them.
        build(bullet);
    });

    public static void Streak(SceneObject bullet, Color color, float width, float seconds) =>
        Streak<PlayerBulletHandler>(bullet, color, width, seconds);

    public static void Streak<T>(SceneObject bullet, Color color, float width, float seconds) where T : BulletHandler, new()
    {
        Fly<LinearMovementHandler, T>(bullet, 0.08f, shot =>
        {
            shot.EndAtFirstHit();
            shot.hitFxPrefab = Effects.Impact;
            shot.hitSound = SoundIds.SOUND_PLAYER_BULLET_HIT;
        });
        bullet.Add<TrailRenderer>(trail =>
        {
            // Starts half white, reaches the pure colour at 20 percent and ends in transparent
            // ember, whatever colour was passed.
            trail.color = new Gradient((0, Color.Mix(color, Color.White, 0.5f)), (0.2f, color), (1, Ember.WithAlpha(0)));
            // Not additive: pure light can't be seen against snow
            trail.startWidth = width;
            trail.endWidth = width * 0.5f;
            trail.lifetime = seconds;
        });
    }

    /// <summary>The lightning that jumps from one target to the next.</summary>
    public static readonly Template Beam = new("Lightning", Bolt);

    public static void Bolt(SceneObject beam)
    {
        beam.Add<LineRenderer>(line =>
        {
            line.color = new Gradient(Color.Hex("E8FBFF"), Palette.Spark);
            line.halo = Charge;
            line.isLocal = true;
            line.isAdditive = true;
        });
        beam.Add<PointLight>(light =>
        {
            light.color = Palette.Spark;
            light.radius = 5;
            light.intensity = 1.2f;
        });
        beam.AddChild("End").Add<ParticleEmitter>(static sparks =>
        {
            Effects.Burst(sparks, ParticleShape.Spark, 2, new Gradient(Color.Hex("E8FBFF"), Palette.Spark, Palette.Spark.WithAlpha(0)),
                size: (0.05f, 0.1f), speed: (2, 5), spread: 180, lifetime: (0.08f, 0.2f), growth: 0, gravity: 0.5f, spin: 0);
            sparks.rate = 40;
            // Burst has just set this limit to 6, three times its count of 2. At 40 sparks per
            // second that live up to 0.2 s, about 8 are alive at once, so the higher limit has to
            // be set after that call.
            sparks.most = 16;
            sparks.isLooping = true;
        });
        beam.Add<TeslaBeamHandler>();
    }

    public static void Fly<T>(SceneObject bullet, float radius, Action<BulletHandler> configure) where T : MovementHandler, new() =>
        Fly<T, PlayerBulletHandler>(bullet, radius, configure);

    private static void Fly<T, THit>(SceneObject bullet, float radius, Action<BulletHandler> configure)
        where T : MovementHandler, new() where THit : BulletHandler, new()
    {
        bullet.Add<SphereCollider>(sphere => (sphere.radius, sphere.isTrigger) = (radius, true));
        bullet.Add<Body>(body => body.isKinematic = true);
        bullet.Add<T>();
        bullet.Add<THit>(shot =>
        {
            shot.type = HealthType.TYPE_FRIENDLY;
            // Comes last so that the caller's settings win over the friendly type set above.
            configure(shot);
        });
    }

    public static void Explode(SceneObject bullet, float radius, PoolIds effect,
        float shake, SoundIds sound) => bullet.Add<SelfExploder>(blast =>
    {
        blast.dmgRadius = radius;
        blast.explodeEffect = effect;
        blast.scaleExplodeEffect = true;
        blast.cameraShakeStrength = shake;
        blast.soundEffect = sound;
        // The list leaves out TYPE_FRIENDLY, the type that Fly gives to the bullet itself.
        blast.targetTypes = [HealthType.TYPE_HOSTILE, HealthType.TYPE_NEUTRAL];
        bullet.Add<AISoundSource>();
    });

    public static void Show(SceneObject bullet, Action<MeshBuilder> build) =>
        bullet.Add<MeshRenderer>(renderer => renderer.mesh = MeshBuilder.Make(build));

    public static void Trail(SceneObject bullet, Color color, float width, float seconds) => bullet.Add<TrailRenderer>(trail =>
    {
        trail.color = Gradient.Fading(color);
        trail.startWidth = width;
        trail.endWidth = 0;
        trail.lifetime = seconds;
    });
}
