/*
 * Defines a hip-carried gun whose snowballs hurt the enemy they strike and share part of that
 * damage with others nearby. The specs set the burst and reload, while BuildBullet combines a
 * straight flight, a damage split and a visible ball. The ball is a child of the projectile, so
 * the moving hitbox and the rolling look stay separate objects.
 */
using Grimsquad.Combat;
using Grimsquad.Content.Sounds;
using Grimsquad.Presentation;

namespace Grimsquad.Content.Weapons;

/// <summary>Fires packed snowballs in bursts of three.</summary>
internal sealed class SantaGun() : Gun(WeaponIds.SANTA_GUN)
{
    private static readonly Color Snow = Color.Hex("E6F6FB");

    public override Hold hold { get; } =
        new() { carriage = Carriage.Hip, support = new(0, -0.03f, 0.36f), muzzle = new(0, 0.04f, 0.92f), interval = 0.25f, kick = 0.06f };

    /// <summary>
    /// Three firerate steps of 0.25 fill the burst time of 0.75. A full reload of seven segments
    /// takes 7 * 0.225 = 1.575 seconds.
    /// </summary>
    protected override WeaponSpecs numbers => new()
    {
        poolSize = 18, raysPerBullet = 2,
        damage = 10, range = 10, fireBurstTime = 0.75f, firerate = 0.25f, nrOfBullets = 1, dispersion = 3, projectileSpeed = 19,
        maxSegmentsAtATime = 7, perSegmentReloadTime = 0.225f, timeToStartReloading = 0.8f,
        bulletForce = 5, FatalExplosionForce = 5, recoilForce = 1, soundSourceDistance = 8,
        shotSound = SoundIds.SOUND_PLAYER_SANTA_GUN,
    };

    protected override HandlingSounds handling => HandlingSounds.Snow;

    protected override Template flash { get; } = Flashes.Make(0, Color.Hex("A8E6F5"), 2);

    /// <summary>Striped like a candy cane, with a drum of snow.</summary>
    protected override void Shape(MeshBuilder gun)
    {
        var ice = Color.Hex("A8E6F5");
        Block(gun, 0.05f, -0.04f, -0.22f, 0.09f, 0.16f, Palette.DarkLeaf, 0.02f);
        // Each stripe starts where the last one ends: i = 0 covers z 0.14 to 0.23, and i = 5
        // covers 0.59 to 0.68. Even ones are cream and odd ones red.
        for (int i = 0; i < 6; i++)
            Tube(gun, 0, 0.04f, 0.14f + i * 0.09f, 0.23f + i * 0.09f, 0.07f, i % 2 == 0 ? Palette.Cream : Color.Hex("B5483F"), 7);
        // Called directly and not through Tube, because this drum stands upright; it widens from
        // 0.1 to 0.13 towards the top, where the snow covers it.
        gun.Cylinder(0, 0.12f, 0.1f, 0.1f, 0.24f, 0.13f, 8, ice.Glowing(0.3f), hasBottom: true);
        gun.Blob(new Vector3(0, 0.25f, 0.12f), new Vector3(0.12f, 0.07f, 0.12f), Palette.Cream, Palette.Cream);
        Tube(gun, 0, 0.04f, 0.66f, 0.78f, 0.1f, Palette.DarkLeaf, 8);
        for (int i = 0; i < 4; i++)
        {
            // Places four icicles a quarter turn apart; the extra 0.4 radians keeps them off the
            // vertical and horizontal axes.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 4 + 0.4f);
            gun.Bar(new Vector3(sin * 0.09f, 0.04f + cos * 0.09f, 0.74f), new Vector3(sin * 0.13f, 0.04f + cos * 0.13f, 0.9f), 0.05f,
                ice.Glowing(0.4f), 0.008f);
        }
    }

    protected override void BuildBullet(SceneObject bullet)
    {
        Bullets.Fly<LinearMovementHandler>(bullet, 0.16f, shot =>
        {
            shot.EndAtFirstHit();
            shot.hitFxPrefab = Effects.SnowImpact;
            // Lets a ball that ends without a hit burst into snow as well.
            shot.showHitFxOnDestroy = true;
            shot.hitSound = SoundIds.SOUND_PLAYER_BULLET_HIT_SNOW;
        });
        // Direct damage stays on here, so the split comes on top: with damage 10, a share of 0.5
        // is 5.
        bullet.Add<DamageSplit>(splash =>
        {
            splash.radius = 1.7f;
            splash.maxTargets = 2;
            splash.damagePercentage = 0.5f;
        });
        bullet.AddChild("Ball", static ball =>
        {
            Bullets.Show(ball, static snow => snow.Blob(Vector3.Zero, new Vector3(0.14f), Snow.Times(0.85f), Snow, isFine: true));
            // Added to the child, so that rolling and scaling leave the parent's hitbox alone.
            ball.Add<RollingScaler>();
        });
        Bullets.Trail(bullet, Color.Hex("7CC4E6").WithAlpha(0.8f), 0.1f, 0.3f);
    }
}
