using Grimsquad.Combat;

namespace Grimsquad.Content.Weapons;

/// <summary>Bursts of six quick shots with little spread. All other weapons are balanced against it.</summary>
internal sealed class AssaultRifle() : Gun(WeaponIds.ASSAULT_RIFLE)
{
    public override Hold hold { get; } =
        new() { shells = new(0.06f, 0.06f, 0.08f), muzzle = new(0, 0.03f, 0.82f), interval = 0.1f, kick = 0.025f };

    protected override WeaponSpecs numbers => new()
    {
        poolSize = 24,
        damage = 4, range = 11, fireBurstTime = 0.6f, firerate = 0.1f, nrOfBullets = 1, dispersion = 2, projectileSpeed = 30,
        maxSegmentsAtATime = 8, perSegmentReloadTime = 0.2f, timeToStartReloading = 0.8f,
        bulletForce = 2, FatalExplosionForce = 3, recoilForce = 0.4f, soundSourceDistance = 10,
        throwsCases = true,
    };

    protected override Template flash { get; } = Flashes.Make(0.85f, Palette.Leader, 5);

    protected override void Shape(MeshBuilder gun)
    {
        Block(gun, 0.04f, -0.03f, -0.12f, 0.09f, 0.42f, Steel, 0.015f);
        Block(gun, 0.028f, 0, 0.42f, 0.055f, 0.72f, Palette.DarkMetal);
        Block(gun, 0.045f, -0.015f, 0.68f, 0.07f, 0.8f, Palette.Ink);
        Block(gun, 0.035f, -0.22f, 0.12f, -0.02f, 0.24f, Palette.Leader);
        Block(gun, 0.035f, -0.1f, -0.34f, 0.07f, -0.1f, Steel, 0.02f);
        Block(gun, 0.025f, 0.09f, 0.02f, 0.16f, 0.2f, Palette.Ink, 0.01f);
        Block(gun, 0.05f, -0.04f, 0.4f, 0.03f, 0.56f, Palette.Wood);
    }

    protected override void BuildBullet(SceneObject bullet) => Bullets.Streak(bullet, Bullets.Tracer, 0.07f, 0.075f);
}
