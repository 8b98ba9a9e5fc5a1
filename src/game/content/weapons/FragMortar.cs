/*
 * Defines a slow launcher whose shell does no harm itself and leaves the damage to the fragments
 * it releases. BuildBullet puts the shell together from separate components instead of calling
 * Bullets.Fly: a launcher for the arc, a handler for the fragments, a camera shake and the bullet
 * handler that limits its life. The values in numbers pace the shots, but the strength of the
 * burst is set in BuildBullet.
 */
using Grimsquad.Combat;
using Grimsquad.Content.Sounds;

namespace Grimsquad.Content.Weapons;

/// <summary>A found weapon: slow and heavy. Its shell flies in an arc over the front row and bursts among those behind.</summary>
internal sealed class FragMortar() : Gun(WeaponIds.FRAG_MORTAR)
{
    public override Hold hold { get; } =
        new() { carriage = Carriage.Hip, support = new(0, 0.14f, 0.3f), muzzle = new(0, 0.04f, 0.8f), interval = 1.6f, kick = 0.14f };

    /// <summary>
    /// Damage is 0 because FragDamage in BuildBullet holds the real value. Burst time and firerate
    /// are both 1.6, so a burst is one shot. The initial ammo of 8 equals the 8 segments of one
    /// load.
    /// </summary>
    protected override WeaponSpecs numbers => new()
    {
        poolSize = 4,
        damage = 0, range = 11, fireBurstTime = 1.6f, firerate = 1.6f, nrOfBullets = 1, projectileSpeed = 10, maxSegmentsAtATime = 8,
        unlimitedAmmo = false, initialAmmo = 8,
        immediateSegmentBurn = true, isLobbed = true, recoilForce = 4, soundSourceDistance = 16,
        shotSound = SoundIds.SOUND_PLAYER_HAND_CANNON,
    };

    protected override HandlingSounds handling => HandlingSounds.Grenades;

    protected override Template flash { get; } = Flashes.Make(1.1f, Palette.Orange, 7);

    /// <summary>A short fat barrel with a drum below.</summary>
    protected override void Shape(MeshBuilder gun)
    {
        Block(gun, 0.07f, -0.06f, -0.26f, 0.1f, 0.16f, Steel, 0.02f);
        Tube(gun, 0, 0.04f, 0.12f, 0.74f, 0.12f, Palette.Olive, 9, 0.135f);
        // The rings span z 0.3 to 0.36 and 0.7 to 0.76. Their radius of 0.155 exceeds the barrel's
        // widest 0.135, so they stand out from it.
        foreach (float z in new[] { 0.3f, 0.7f })
            Tube(gun, 0, 0.04f, z, z + 0.06f, 0.155f, Palette.Leader, 9);
        // Starts at 0.76, where the front ring ends, and is narrower, so it reads as the dark
        // mouth of the barrel.
        Tube(gun, 0, 0.04f, 0.76f, 0.78f, 0.1f, Palette.Ink, 9);
        Tube(gun, 0, -0.13f, -0.08f, 0.2f, 0.13f, Brass, 8);
        gun.Bar(new Vector3(0, 0.16f, 0.2f), new Vector3(0, 0.2f, 0.4f), 0.04f, Palette.Ink);
    }

    /// <summary>A shell that flies in an arc and bursts where it lands.</summary>
    protected override void BuildBullet(SceneObject bullet)
    {
        // A trigger collider reports contacts without pushing other bodies away.
        bullet.Add<SphereCollider>(static ball => (ball.radius, ball.isTrigger) = (0.16f, true));
        bullet.Add<Body>(static body => (body.mass, body.isSmooth) = (0.5f, true));
        bullet.Add<PhysicsLauncher>(static arm =>
        {
            // Repeats the range of 11 from numbers; raise both together, or aim and flight no
            // longer agree.
            arm.maxDistance = 11;
            arm.minArcHeight = 0.5f;
            arm.maxArcHeight = 1.6f;
        });
        bullet.Add<FragBulletHandler>(static frag =>
        {
            // If all 14 fragments hit for 45 each, one shell deals 630, so small changes to either
            // number weigh heavily.
            frag.NumberOfFrags = 14;
            frag.FragsSpeed = 17;
            frag.FragDamage = 45;
            frag.FragId = PoolIds.POOLED_SPLIT_BULLET;
            frag.SpawnDistance = 0.3f;
        });
        bullet.Add<ShakeCameraFX>(
            static burst => (burst.shakeTime, burst.shakeAmount, burst.shakeOnDisable) = (0.15f, 0.08f, true)); // it goes when it bursts
        bullet.Add<PlayerBulletHandler>(
            static shot =>
            {
                shot.type = HealthType.TYPE_FRIENDLY;
                shot.noDirectDamage = true;
                // A straight flight over 11 at speed 10 lasts 1.1 seconds, so 3 leaves ample time
                // for the arc.
                shot.maxLife = 3;
            });
        Bullets.Show(bullet, static shell => shell.Blob(Vector3.Zero, new Vector3(0.17f), Palette.DarkMetal, Palette.Leader, isFine: true));
        Bullets.Trail(bullet, Palette.Leader.WithAlpha(0.8f), 0.16f, 0.35f);
    }
}
