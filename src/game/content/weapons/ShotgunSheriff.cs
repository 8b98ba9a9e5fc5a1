/*
 * Defines a lever-action gun that hits instantly with a fan of five rays. The projectile stays a
 * short-lived object: InstantHitHandler finds the hits and holds the line renderers for the
 * streaks, and the bullet handler supplies the side, the impact effect and the sound. The constant
 * Rays ties the specs, the hit count and the streaks together. The impact effect is a static
 * template, shared by the bullets.
 */
using Grimsquad.Combat;
using Grimsquad.Content.Sounds;
using Grimsquad.Presentation;

namespace Grimsquad.Content.Weapons;

/// <summary>A lever-action gun with eight shells, each of which hits harder than the one before.</summary>
internal sealed class ShotgunSheriff() : Gun(WeaponIds.SHOTGUN_SHERIFF)
{
    /// <summary>Pellets in one shell.</summary>
    private const int Rays = 5;

    /// <summary>
    /// Two emitters make the effect: seven sparks that fly apart for 0.1 to 0.22 seconds, and a
    /// single glow that is gone after 0.08.
    /// </summary>
    private static readonly Template HeavyImpact = new("Heavy impact", impact =>
    {
        impact.Add<ParticleEmitter>(sparks => Effects.Burst(sparks, ParticleShape.Spark,
            7, Gradient.Fading(Bullets.Tracer), size: (0.04f, 0.07f),
            speed: (3, 8), spread: 90, lifetime: (0.1f, 0.22f), isAdditive: true));
        impact.Add<ParticleEmitter>(flash => Effects.Burst(flash, ParticleShape.Glow,
            1, Gradient.Fading(Bullets.Tracer.WithAlpha(0.8f)), size: 0.6f, lifetime: 0.08f, isAdditive: true));
        impact.Add<Effect>();
    });

    public override Hold hold { get; } =
        new() { shells = new(0.06f, 0.06f, 0.08f), muzzle = new(0, 0.06f, 1), interval = 0.45f, kick = 0.12f };

    /// <summary>
    /// A full reload of eight segments takes 8 * 0.165 = 1.32 seconds. The flash size may run from
    /// 0.8 to 1.8, so that a stronger shot can also look stronger.
    /// </summary>
    protected override WeaponSpecs numbers => new()
    {
        poolSize = 6,
        damage = 7, range = 8.5f, fireBurstTime = 0.45f, firerate = 0.45f, nrOfBullets = 1, raysPerBullet = Rays, projectileSpeed = 30,
        maxSegmentsAtATime = 8, perSegmentReloadTime = 0.165f, timeToStartReloading = 0.7f,
        immediateSegmentBurn = true, bulletForce = 6, FatalExplosionForce = 9, recoilForce = 2.5f, recoilDelay = 0.02f,
        recoilPowerShotForceMultiplier = 2.5f,
        muzzleFlashScaleParicleStartSize = true, muzzleFlashMinParicleStartSize = 0.8f, muzzleFlashMaxParicleStartSize = 1.8f,
        soundSourceDistance = 13,
        throwsCases = true, shotSound = SoundIds.SOUND_PLAYER_SHOTGUN, aimedScatter = new Spread(0.5f, 1.5f),
    };

    protected override HandlingSounds handling => HandlingSounds.Shells;

    protected override Template flash { get; } = Flashes.Make(0.95f, Color.Hex("FFB83D"), 8);

    protected override void Shape(MeshBuilder gun)
    {
        Block(gun, 0.045f, -0.04f, -0.1f, 0.1f, 0.26f, Brass, 0.015f);
        Tube(gun, 0, 0.06f, 0.24f, 0.98f, 0.04f, Steel, 8);
        Tube(gun, 0, -0.01f, 0.24f, 0.84f, 0.032f, Brass, 6);
        Block(gun, 0.06f, -0.05f, 0.3f, 0.04f, 0.54f, Walnut.Times(0.85f), 0.01f);
        gun.Bar(new Vector3(0, 0.02f, -0.08f), new Vector3(0, -0.08f, -0.44f), 0.08f, Walnut.Times(0.85f), 0.14f);
        // Lever
        gun.Bar(new Vector3(0, -0.04f, 0.14f), new Vector3(0, -0.16f, 0.1f), 0.025f, Brass);
        // Continues from the end of the bar above, at y -0.16, z 0.1, so both points must move
        // together.
        gun.Bar(new Vector3(0, -0.16f, 0.1f), new Vector3(0, -0.13f, -0.08f), 0.025f, Brass);
        // Centred at y 0.025, midway between the two tubes, with a radius of 0.085 that encloses
        // both. The lower tube ends at 0.84, inside the front band, which spans 0.82 to 0.86.
        foreach (float z in new[] { 0.62f, 0.82f })
            Tube(gun, 0, 0.025f, z, z + 0.04f, 0.085f, Brass, 6);
    }

    /// <summary>Each shot hits at once, without a flying bullet.</summary>
    protected override void BuildBullet(SceneObject bullet)
    {
        bullet.Add<PlayerBulletHandler>(static shot =>
        {
            shot.type = HealthType.TYPE_FRIENDLY;
            // Nothing has to travel, so the object lives only long enough to show its streaks.
            shot.maxLife = 0.12f;
            // The instant hit handler deals the damage, so the bullet itself must not add any.
            shot.noDirectDamage = true;
            shot.hitFxPrefab = HeavyImpact;
            shot.hitSound = SoundIds.SOUND_PLAYER_BULLET_HIT;
        });
        bullet.Add<InstantHitHandler>(fan =>
        {
            fan.numberOfHits = Rays;
            fan.hitSpreadAngle = 17;
            // The array needs one renderer per ray, so its length and the loop use the same
            // constant as numberOfHits. Each renderer gets its own child object, which lets the
            // streaks point in different directions.
            fan.streaks = new LineRenderer[Rays];
            for (int i = 0; i < Rays; i++)
                fan.streaks[i] = bullet.AddChild("Streak").Add<LineRenderer>(static line =>
                {
                    // Fades from nearly clear, alpha 0.1, at one end to a solid pale yellow at the
                    // other.
                    line.color = new Gradient(Color.Hex("FFC040").WithAlpha(0.1f), Color.Hex("FFE9A8"));
                    line.halo = Bullets.Ember.WithAlpha(0.7f);
                    line.isAdditive = true;
                });
        });
    }
}
