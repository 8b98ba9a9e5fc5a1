/*
 * Defines a belt-fed gun whose barrels are a separate, turning part of the model. Shape builds the
 * fixed body, ShapeRotator builds the barrels around their own axis, and the rotator point in the
 * hold says where that axis sits on the body. The projectile is a plain streak whose damage and
 * speed come from the specs.
 */
using Grimsquad.Combat;
using Grimsquad.Content.Sounds;
using Grimsquad.Progression;

namespace Grimsquad.Content.Weapons;

/// <summary>Warms up, then fires up to ninety rounds without a pause.</summary>
internal sealed class MachineGun() : Gun(WeaponIds.MACHINE_GUN)
{
    public override Hold hold { get; } = new()
    {
        shells = new(0.06f, 0.06f, 0.08f), carriage = Carriage.Hip, support = new(0, 0.22f, 0.24f),
        muzzle = new(0, 0.02f, 1), interval = 0.07f,
        kick = 0.018f, rotator = new(0, 0.02f, 0.34f),
    };

    /// <summary>
    /// A burst of 0.7 at a firerate of 0.07 is ten rounds, and the clip of 90 lasts 6.3 seconds. It
    /// reloads as one clip in 1.95 seconds, not segment by segment.
    /// </summary>
    protected override WeaponSpecs numbers => new()
    {
        poolSize = 40,
        damage = 4.2f, range = 12, fireBurstTime = 0.7f, firerate = 0.07f, nrOfBullets = 1,
        spreadOfFire = new ConstSystem(3),
        projectileSpeed = 32, clipSize = 90, reloadTime = 1.95f, bulletForce = 3, FatalExplosionForce = 4, recoilForce = 0.7f,
        soundSourceDistance = 14,
        throwsCases = true, shotSound = SoundIds.SOUND_PLAYER_MACHINEGUN, scatter = new Spread(-1, 1), aimedScatter = new Spread(-1, 1),
        warmUpUpgrade = SkillUpgradeType.MachineGunUpgrade, hasTurningBarrels = true,
    };

    protected override HandlingSounds handling => HandlingSounds.Belt;

    protected override Template flash { get; } = Flashes.Make(1.05f, Color.Hex("FF5A28"), 6);

    protected override void Shape(MeshBuilder gun)
    {
        Block(gun, 0.09f, -0.09f, -0.2f, 0.13f, 0.26f, Palette.Olive, 0.03f);
        Block(gun, 0.07f, 0.13f, 0.02f, 0.17f, 0.12f, Steel);
        // The two bars form a carrying handle, which passes close to the left hand's support point
        // at y 0.22, z 0.24.
        gun.Bar(new Vector3(0, 0.16f, 0.06f), new Vector3(0, 0.24f, 0.26f), 0.04f, Palette.Ink);
        gun.Bar(new Vector3(0, 0.24f, 0.26f), new Vector3(0, 0.13f, 0.34f), 0.04f, Palette.Ink);
        Block(gun, 0.13f, -0.2f, -0.06f, -0.04f, 0.14f, Brass, 0.02f);
        Tube(gun, 0, 0.02f, 0.26f, 0.34f, 0.12f, Steel, 8);
    }

    /// <summary>
    /// Positions are relative to the rotator at z 0.34, so barrels of length 0.62 end at 0.96, just
    /// behind the muzzle at 1.
    /// </summary>
    protected override void ShapeRotator(MeshBuilder gun)
    {
        for (int i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5);
            // One barrel is 1.2 times brighter, so that the eye can follow the turning.
            Tube(gun, sin * 0.065f, cos * 0.065f, 0, 0.62f, 0.026f, i == 0 ? Palette.Metal.Times(1.2f) : Palette.Metal, 5);
        }
        // The radius of 0.105 encloses the barrels, whose outer edge lies at 0.065 + 0.026 =
        // 0.091.
        foreach (float z in new[] { 0.26f, 0.52f })
            Tube(gun, 0, 0, z, z + 0.05f, 0.105f, Palette.DarkMetal, 7);
    }

    protected override void BuildBullet(SceneObject bullet) => Bullets.Streak(bullet, Bullets.Ember, 0.1f, 0.1f);
}
