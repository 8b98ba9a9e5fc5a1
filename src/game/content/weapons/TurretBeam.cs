using Grimsquad.Combat;

namespace Grimsquad.Content.Weapons;

/// <summary>The gun of the turret that guards a fixed place.</summary>
internal sealed class TurretBeam() : BuiltInGun(WeaponIds.WEAPON_TURRET_ENERGY)
{
    protected override WeaponSpecs numbers => new()
    {
        poolSize = 8,
        damage = 5, range = 11, damageType = DamageType.TYPE_ELECTRIC,
        fireBurstTime = 0.2f, firerate = 0.2f, nrOfBullets = 1, projectileSpeed = 60,
        bulletForce = 1, FatalExplosionForce = 4, soundSourceDistance = 8,
    };

    protected override Template flash { get; } = Flashes.Make(0.3f, Palette.Spark, 4);

    /// <summary>An electric bullet that jumps on to the next enemy.</summary>
    protected override void BuildBullet(SceneObject bullet) => Bullets.Streak<LeapingBulletHandler>(bullet, Palette.Spark, 0.03f, 0.03f);
}
