/*
 * Describes one built-in gun through overrides: its numbers, its muzzle flash and how each bullet
 * is prepared.
 */
using Grimsquad.Combat;

namespace Grimsquad.Content.Weapons;

/// <summary>The gun of the turret that is dropped as gear.</summary>
internal sealed class TurretGun() : BuiltInGun(WeaponIds.WEAPON_TURRET_BASIC)
{
    /// <summary>
    /// Each read makes a new record, so filling in one leaves later reads unchanged.
    /// </summary>
    protected override WeaponSpecs numbers => new()
    {
        poolSize = 30,
        damage = 3, range = 10, fireBurstTime = 0.3f, firerate = 0.15f, nrOfBullets = 1, dispersion = 2, projectileSpeed = 28,
        bulletForce = 2, FatalExplosionForce = 3, soundSourceDistance = 8,
    };

    protected override Template flash { get; } = Flashes.Make(0.45f, Palette.Orange, 4);

    /// <summary>Aims ahead of moving targets.</summary>
    protected override void BuildBullet(SceneObject bullet)
    {
        // Must come first: the lines below use both handlers without a null check.
        Bullets.Streak(bullet, Color.Hex("7FE8DC"), 0.07f, 0.07f);
        bullet.Get<LinearMovementHandler>()!.preventTargetLock = true;
        bullet.Get<BulletHandler>()!.increasePrecision = 1;
    }
}
