/*
 * Defines a launcher that sends six exploding rockets with one pull and carries little ammo. The
 * specs set the size and delay of the salvo, and BuildBullet describes a single rocket, from which
 * the whole salvo is made. MissileLauncher steers the rocket, the bullet handler ends it at the
 * first hit, and the explosion then does the damage.
 */
using Grimsquad.Combat;
using Grimsquad.Content.Sounds;

namespace Grimsquad.Content.Weapons;

/// <summary>
/// A found weapon that fires salvos of rockets at a whole street. Its damage grows with the health of the mission's enemies.
/// </summary>
internal sealed class RocketBattery() : Gun(WeaponIds.ROCKET_BATTERY)
{
    public override Hold hold { get; } =
        new() { carriage = Carriage.OnTheShoulder, support = new(0, 0.02f, 0.24f),
            muzzle = new(0, 0.22f, 0.62f), interval = 1.5f, kick = 0.1f };

    /// <summary>
    /// The pool of 18 holds three salvos of six. The initial ammo of 5 equals one full load of five
    /// segments.
    /// </summary>
    protected override WeaponSpecs numbers => new()
    {
        poolSize = 18,
        damage = 24, range = 12, damageType = DamageType.TYPE_AOE, fireBurstTime = 1.5f,
        firerate = 1.5f, nrOfBullets = 6, fireWithDelay = true,
        spreadOfFire = new ConstSystem(4), aimedScatter = new Spread(0.8f, 1.2f), projectileSpeed = 1.5f, maxSegmentsAtATime = 5,
        unlimitedAmmo = false, initialAmmo = 5,
        immediateSegmentBurn = true, bulletForce = 6, FatalExplosionForce = 12, recoilForce = 3, soundSourceDistance = 16,
        shotSound = SoundIds.SOUND_PLAYER_FIREWORK,
    };

    protected override HandlingSounds handling => HandlingSounds.Rockets;

    protected override Template flash { get; } = Flashes.Make(1.1f, Color.Hex("FF8A3A"), 7);

    /// <summary>Six tubes in a crate, with a heat shield.</summary>
    protected override void Shape(MeshBuilder gun)
    {
        Block(gun, 0.035f, -0.03f, -0.1f, 0.06f, 0.14f, Steel);
        Block(gun, 0.21f, 0.06f, -0.42f, 0.4f, 0.5f, Palette.Olive, 0.03f);
        // Its half width is 0.005 more than the crate's, so the stripe lies on the surface instead
        // of vanishing inside it.
        Block(gun, 0.215f, 0.2f, 0.1f, 0.26f, 0.2f, Palette.Leader);
        Block(gun, 0.225f, 0.045f, 0.44f, 0.415f, 0.52f, Steel, 0.02f);
        for (int i = 0; i < 6; i++)
        {
            // Gives two rows of three: i = 0 is x -0.13, y 0.15, and i = 4 is x 0, y 0.31. Six
            // tubes match nrOfBullets, but nothing links the two numbers.
            float x = (i % 3 - 1) * 0.13f, y = i < 3 ? 0.15f : 0.31f;
            Tube(gun, x, y, 0.5f, 0.54f, 0.058f, Palette.Ink, 8);
            // Starts at 0.53, inside the dark ring that ends at 0.54, so no gap shows between
            // them.
            Tube(gun, x, y, 0.53f, 0.66f, 0.046f, Palette.Brick, 7, 0.006f);
        }
    }

    /// <summary>One rocket of a salvo, with its own flight path.</summary>
    protected override void BuildBullet(SceneObject bullet)
    {
        Bullets.Fly<MissileLauncher>(bullet, 0.16f, static shot =>
        {
            shot.EndAtFirstHit();
            shot.noDirectDamage = true;
            shot.maxLife = 3;
        });
        // The callback above receives the bullet handler, not the mover, so the flight values are
        // set here, after Fly has added it. The distance of 13 lies one beyond the range of 12.
        var flight = bullet.Get<MissileLauncher>()!;
        (flight.maxDistance, flight.amplitude) = (13, 0.9f);
        // The numbers give no radius, so this 2.1 is the only place to change the size of the
        // blast.
        Bullets.Explode(bullet, 2.1f, PoolIds.POOLED_SCALEABLE_EXPLOSION, 1, SoundIds.SOUND_EXPLOSION);
        Bullets.Show(bullet, static rocket =>
        {
            rocket.Bar(new Vector3(0, 0, -0.24f), new Vector3(0, 0, 0.16f), 0.1f, Palette.Cream);
            // Begins at z 0.16, where the body ends, and narrows to 0.01 for the tip.
            rocket.Bar(new Vector3(0, 0, 0.16f), new Vector3(0, 0, 0.3f), 0.1f, Palette.Brick, 0.01f);
        });
        Bullets.Trail(bullet, Color.Hex("FF8A3A").WithAlpha(0.8f), 0.16f, 0.3f);
    }
}
