/*
 * Defines a short-range gun that fires seven pellets at once. Each pellet is a projectile of its
 * own, drawn as a streak, but its normal damage is switched off and handed to DamegeShotgun.
 * Pellet count, spread and damage come from numbers, and the sharing between enemies is set in
 * BuildBullet.
 */
using Grimsquad.Combat;
using Grimsquad.Content.Sounds;

namespace Grimsquad.Content.Weapons;

/// <summary>One wide blast at short range, followed by a pause.</summary>
internal sealed class Shotgun() : Gun(WeaponIds.SHOTGUN)
{
    public override Hold hold { get; } =
        new() { shells = new(0.06f, 0.06f, 0.08f), muzzle = new(0, 0.05f, 0.8f), interval = 0.55f, kick = 0.13f };

    /// <summary>
    /// The pool of 28 covers four blasts of seven pellets. If all seven deal their 5.5, a blast is
    /// worth 38.5.
    /// </summary>
    protected override WeaponSpecs numbers => new()
    {
        poolSize = 28,
        damage = 5.5f, range = 7, fireBurstTime = 0.55f, firerate = 0.55f, nrOfBullets = 7, spreadOfFire = new ConstSystem(5),
        projectileSpeed = 26, maxSegmentsAtATime = 6, perSegmentReloadTime = 0.225f, timeToStartReloading = 0.7f,
        immediateSegmentBurn = true, bulletForce = 7, FatalExplosionForce = 9, recoilForce = 3, recoilDelay = 0.02f,
        soundSourceDistance = 13, throwsCases = true, shotSound = SoundIds.SOUND_PLAYER_SHOTGUN,
        scatter = new Spread(0.75f, 1.25f), aimedScatter = new Spread(0.5f, 1.5f),
    };

    protected override HandlingSounds handling => HandlingSounds.Shells;

    protected override Template flash { get; } = Flashes.Make(1.35f, Palette.Orange, 8);

    protected override void Shape(MeshBuilder gun)
    {
        Block(gun, 0.05f, -0.04f, -0.1f, 0.1f, 0.24f, Steel, 0.015f);
        // The offset of 0.034 is less than the radius of 0.036, so the two barrels touch without a
        // gap.
        foreach (int side in BodyBuilder.Sides)
            Tube(gun, side * 0.034f, 0.05f, 0.22f, 0.78f, 0.036f, Palette.DarkMetal, 6);
        Block(gun, 0.065f, -0.05f, 0.3f, 0.03f, 0.52f, Walnut, 0.01f);
        gun.Bar(new Vector3(0, 0.01f, -0.08f), new Vector3(0, -0.07f, -0.42f), 0.09f, Walnut, 0.13f);
        Block(gun, 0.012f, 0.085f, 0.72f, 0.12f, 0.76f, Brass);
    }

    /// <summary>Damage is dealt by <see cref="DamegeShotgun"/> alone, which shares it with a second enemy close by.</summary>
    protected override void BuildBullet(SceneObject bullet)
    {
        Bullets.Streak(bullet, Color.Hex("FFEFC0"), 0.06f, 0.05f);
        // Needs Streak to have run, since it changes the handler found on the bullet. Left false,
        // the struck enemy would be hurt by both components.
        bullet.Get<BulletHandler>()!.noDirectDamage = true;
        bullet.Add<DamegeShotgun>(static share => (share.radius, share.maxTargets) = (0.5f, 2));
    }
}
