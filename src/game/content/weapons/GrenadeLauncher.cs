/*
 * Defines a launcher of single shells that explode at the first hit and hurt a group. The specs
 * give pace, ammo and damage, and BuildBullet builds the shell in two stages: Bullets.Fly adds the
 * mover and the hit rules, then the mover is fetched to set its height. The explosion, look and
 * trail are added on top of that.
 */
using Grimsquad.Combat;
using Grimsquad.Content.Sounds;

namespace Grimsquad.Content.Weapons;

/// <summary>Lobs shells into the middle of a crowd.</summary>
internal sealed class GrenadeLauncher() : Gun(WeaponIds.GRENADE_LAUNCHER)
{
    public override Hold hold { get; } =
        new() { support = new(0, -0.08f, 0.44f), muzzle = new(0, 0.07f, 0.66f), interval = 0.8f, kick = 0.12f };

    /// <summary>
    /// Burst time and firerate are both 0.8, so each burst is one shell, and the hold's interval
    /// repeats that pace for the animation. The radius of 2.8 also stands in BuildBullet and must
    /// change with it.
    /// </summary>
    protected override WeaponSpecs numbers => new()
    {
        poolSize = 8, raysPerBullet = 2,
        damage = 26, range = 11, radius = 2.8f, damageType = DamageType.TYPE_AOE, fireBurstTime = 0.8f, firerate = 0.8f, nrOfBullets = 1,
        projectileSpeed = 14, maxSegmentsAtATime = 4, perSegmentReloadTime = 0.41f, timeToStartReloading = 0.9f, unlimitedAmmo = false,
        initialAmmo = 36, immediateSegmentBurn = true, bulletForce = 8, FatalExplosionForce = 12, recoilForce = 4, recoilDelay = 0.02f,
        soundSourceDistance = 16, throwsCases = true, shotSound = SoundIds.SOUND_PLAYER_HAND_CANNON,
    };

    protected override HandlingSounds handling => HandlingSounds.Grenades;

    protected override Template flash { get; } = Flashes.Make(0.9f, Palette.Orange, 6);

    protected override void Shape(MeshBuilder gun)
    {
        Block(gun, 0.04f, -0.03f, -0.16f, 0.09f, 0.1f, Steel, 0.015f);
        Tube(gun, 0, 0.03f, 0.06f, 0.3f, 0.145f, Color.Hex("56684F"), 8);
        for (int i = 0; i < 6; i++)
        {
            // Spreads six cartridges evenly, 60 degrees apart: i = 0 sits at the top, y 0.12, and
            // i = 3 at the bottom, y -0.06. They reach z 0.32, so 0.02 shows in front of the drum,
            // which ends at 0.3.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6);
            Tube(gun, sin * 0.09f, 0.03f + cos * 0.09f, 0.28f, 0.32f, 0.035f, Brass, 5);
        }
        Tube(gun, 0, 0.07f, 0.3f, 0.62f, 0.075f, Palette.DarkMetal, 8);
        Tube(gun, 0, 0.07f, 0.56f, 0.64f, 0.092f, Palette.Ink, 8);
        // The left hand's support point at y -0.08, z 0.44 lies on this grip, so move them
        // together.
        gun.Bar(new Vector3(0, 0, 0.46f), new Vector3(0, -0.15f, 0.44f), 0.055f, Walnut);
        gun.Bar(new Vector3(0, 0.05f, -0.14f), new Vector3(0, 0, -0.36f), 0.05f, Steel, 0.1f);
    }

    protected override void BuildBullet(SceneObject bullet)
    {
        Bullets.Fly<ConstantYMovementHandler>(bullet, 0.14f, static shot =>
        {
            shot.EndAtFirstHit();
            shot.noDirectDamage = true;
            shot.maxLife = 3;
            shot.effectAfterBulletOnGround = PoolIds.POOLED_GROUND_EXPLOSION;
        });
        // Must come after Bullets.Fly, which adds the mover; before it, Get would have nothing to
        // find.
        var mover = bullet.Get<ConstantYMovementHandler>()!;
        (mover.TargetYPos, mover.posApproachSpeed) = (0.2f, 1.6f);
        Bullets.Explode(bullet, 2.8f, PoolIds.POOLED_SCALEABLE_EXPLOSION, 1.5f, SoundIds.SOUND_EXPLOSION);
        Bullets.Show(bullet, shell => shell.Blob(Vector3.Zero, new Vector3(0.1f, 0.1f, 0.15f), Palette.DarkMetal, Palette.Mustard));
        Bullets.Trail(bullet, Palette.Paving.WithAlpha(0.6f), 0.1f, 0.45f);
    }
}
