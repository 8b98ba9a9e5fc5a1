/*
 * Describes the rifle through overrides of Gun: its numbers, how it is held, its muzzle flash, its
 * model and its bullets.
 */
using Grimsquad.Combat;

namespace Grimsquad.Content.Weapons;

/// <summary>Bursts of six quick shots with little spread. All other weapons are balanced against it.</summary>
internal sealed class AssaultRifle() : Gun(WeaponIds.ASSAULT_RIFLE)
{
    public override Hold hold { get; } =
        new() { shells = new(0.06f, 0.06f, 0.08f), muzzle = new(0, 0.03f, 0.82f), interval = 0.1f, kick = 0.025f };

    /// <summary>
    /// A burst of 0.6 seconds with a shot every 0.1 seconds makes the six shots, or 6 * 4 = 24
    /// damage if all of them hit.
    /// </summary>
    protected override WeaponSpecs numbers => new()
    {
        poolSize = 24,
        damage = 4, range = 11, fireBurstTime = 0.6f, firerate = 0.1f, nrOfBullets = 1, dispersion = 2, projectileSpeed = 30,
        maxSegmentsAtATime = 8, perSegmentReloadTime = 0.15f, timeToStartReloading = 0.8f,
        bulletForce = 2, FatalExplosionForce = 8, recoilForce = 0.4f, soundSourceDistance = 10,
        throwsCases = true,
    };

    protected override Template flash { get; } = Flashes.Make(0.85f, Palette.Orange, 5);

    /// <summary>
    /// The gun points along z, and its parts overlap by about 0.02 so that no gaps show: the body
    /// ends at 0.4 and the next block starts at 0.38. The barrel ends at 0.84, just past the muzzle
    /// point in hold at 0.82, so a longer or shorter barrel needs that point moved too.
    /// </summary>
    protected override void Shape(MeshBuilder gun)
    {
        // One light body from the stock to the muzzle, because dark gloves cover its middle.
        var (body, dark) = (Color.Hex("8089A3"), Color.Hex("59617C"));
        gun.Bar(new Vector3(0, 0.03f, -0.08f), new Vector3(0, -0.02f, -0.36f), 0.09f, body, 0.13f);
        Block(gun, 0.05f, -0.11f, -0.4f, 0.06f, -0.35f, dark, 0.01f);
        Block(gun, 0.052f, -0.055f, -0.12f, 0.1f, 0.4f, body, 0.02f);
        Block(gun, 0.046f, -0.045f, 0.38f, 0.085f, 0.66f, dark, 0.02f);
        Tube(gun, 0, 0.025f, 0.64f, 0.84f, 0.026f, body, 6);
        Tube(gun, 0, 0.025f, 0.76f, 0.84f, 0.038f, dark, 6);
        Block(gun, 0.024f, 0.09f, -0.04f, 0.15f, 0.2f, dark, 0.01f);
        gun.Bar(new Vector3(0, -0.03f, 0.17f), new Vector3(0, -0.2f, 0.23f), 0.085f, Palette.Leader, 0.075f);
    }

    protected override void BuildBullet(SceneObject bullet) => Bullets.Streak(bullet, Bullets.Tracer, 0.07f, 0.075f);
}
