/*
 * Defines a shoulder-carried launcher whose homing rockets burst into an area blast. Its firing
 * values come from numbers, while Gun.MakeSpecs adds the sounds, the flash and the rocket template
 * that BuildBullet fills. The rocket needs both parts of BuildBullet: the contact ends its flight,
 * and the explosion brings the damage.
 */
using Grimsquad.Combat;
using Grimsquad.Content.Sounds;

namespace Grimsquad.Content.Weapons;

/// <summary>Fires two rockets at a time, each of which seeks its own target.</summary>
internal sealed class FireworksGun() : Gun(WeaponIds.FIREWORKS_GUN)
{
    public override Hold hold { get; } =
        new() { carriage = Carriage.OnTheShoulder, support = new(0, 0.02f, 0.24f),
            muzzle = new(0, 0.2f, 0.66f), interval = 0.4f, kick = 0.08f };

    /// <summary>
    /// A burst of 0.8 holds two firerate steps of 0.4, which gives the pair of rockets. The radius
    /// of 1.6 is written again in BuildBullet, so change both together.
    /// </summary>
    protected override WeaponSpecs numbers => new()
    {
        poolSize = 14, raysPerBullet = 2,
        damage = 17, range = 12, radius = 1.6f, damageType = DamageType.TYPE_AOE, fireBurstTime = 0.8f, firerate = 0.4f, nrOfBullets = 1,
        dispersion = 10, projectileSpeed = 12, randomizeProjectileSpeed = true, randomProjectileSpeedMinimumOffset = 0.85f,
        randomProjectileSpeedMaximumOffset = 1.15f, maxSegmentsAtATime = 6, perSegmentReloadTime = 0.3f, timeToStartReloading = 0.9f,
        unlimitedAmmo = false, initialAmmo = 40, bulletForce = 4, FatalExplosionForce = 10, recoilForce = 1.5f, soundSourceDistance = 16,
        shotSound = SoundIds.SOUND_PLAYER_FIREWORK,
    };

    protected override HandlingSounds handling => HandlingSounds.Rockets;

    protected override Template flash { get; } = Flashes.Make(0.8f, Color.Hex("FF6B8A"), 5);

    /// <summary>Four paper tubes on a board.</summary>
    protected override void Shape(MeshBuilder gun)
    {
        Block(gun, 0.035f, -0.03f, -0.1f, 0.05f, 0.14f, Walnut);
        Color[] papers = [Color.Hex("C2554A"), Palette.Teal, Brass, Palette.Mauve];
        for (int i = 0; i < 4; i++)
        {
            // Fills a two by two grid: i = 0 and 1 give x -0.075 and 0.075 at height 0.12, and i =
            // 2 and 3 repeat them at 0.27.
            float x = i % 2 == 0 ? -0.075f : 0.075f, y = i < 2 ? 0.12f : 0.27f;
            Tube(gun, x, y, -0.36f, 0.5f, 0.078f, papers[i], 6);
            Tube(gun, x, y, 0.36f, 0.42f, 0.088f, Palette.Cream, 6);
            // The end radius of 0.004 closes the tube almost to a point, which makes the rocket's
            // nose.
            Tube(gun, x, y, 0.5f, 0.62f, 0.06f, Palette.Cream, 6, 0.004f);
        }
        Block(gun, 0.16f, 0.02f, -0.1f, 0.06f, 0.32f, Walnut.Times(0.8f));
    }

    protected override void BuildBullet(SceneObject bullet)
    {
        Bullets.Fly<HomingMissileMovementHandler>(bullet, 0.16f, shot =>
        {
            shot.EndAtFirstHit();
            // The blast does the harm, so a direct hit must not add its own.
            shot.noDirectDamage = true;
            // At the lowest speed, 12 * 0.85 = 10.2, the range of 12 takes about 1.18 seconds,
            // which leaves some time for a curved path.
            shot.maxLife = 1.6f;
            (shot.hitFxPrefab, shot.showHitFxOnDestroy) = (Effects.Firework, true);
        });
        Bullets.Explode(bullet, 1.6f, PoolIds.POOLED_UNNASSIGNED, 0.8f, SoundIds.SOUND_PLAYER_BULLET_HIT_FIREWORK);
        Bullets.Show(bullet, rocket => rocket.Bar(new Vector3(0, 0, -0.2f), new Vector3(0, 0, 0.2f), 0.12f, Color.Hex("C2554A"), 0.04f));
        Bullets.Trail(bullet, Color.Hex("FFD75E"), 0.08f, 0.35f);
    }
}
