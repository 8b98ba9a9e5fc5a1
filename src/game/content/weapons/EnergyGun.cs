/*
 * Describes a gun whose shots are short beams that follow each other closely enough to look like
 * one. The numbers set the pace of the shots, and BuildBullet sets how long each beam lasts, so
 * the two must be changed together. Shape draws the model around the muzzle point given in hold.
 */
using Grimsquad.Combat;
using Grimsquad.Content.Sounds;
using Grimsquad.Progression;

namespace Grimsquad.Content.Weapons;

/// <summary>Charges up, then holds a beam on the target that hits ten times a second.</summary>
internal sealed class EnergyGun() : Gun(WeaponIds.BLACK_MALE_GUN)
{
    public override Hold hold { get; } =
        new() { carriage = Carriage.Hip, support = new(0, 0, 0.2f), muzzle = new(0, 0.03f, 0.96f), interval = 0.12f, kick = 0.006f };

    protected override WeaponSpecs numbers => new()
    {
        poolSize = 8, raysPerBullet = 2,
        damage = 3.4f, range = 8, radius = 3, damageType = DamageType.TYPE_ELECTRIC, fireBurstTime = 0.5f, firerate = 0.1f, nrOfBullets = 1,
        projectileSpeed = 40, clipSize = 70, reloadTime = 1.65f, bulletForce = 0.5f, FatalExplosionForce = 2, soundSourceDistance = 9,
        shotSound = SoundIds.SOUND_NONE, warmUpUpgrade = SkillUpgradeType.EnergyWeaponUpgrade,
        warmthColor = new Color(0.08f, 0.55f, 0.96f), warmthIcon = Icons.Bolt.line,
    };

    protected override HandlingSounds handling => HandlingSounds.Current;

    protected override Template flash { get; } = Flashes.Make(0, Palette.Spark, 5);

    protected override void Shape(MeshBuilder gun)
    {
        var spark = Palette.Spark.Glowing(1);
        Block(gun, 0.06f, -0.05f, -0.24f, 0.1f, 0.2f, Palette.Cream.Times(0.9f), 0.02f);
        Block(gun, 0.045f, -0.03f, -0.06f, 0.125f, 0.1f, Palette.Teal);
        Tube(gun, 0, 0.03f, 0.18f, 0.7f, 0.034f, Color.Hex("B5703F"), 6);
        // Four rings along the barrel, glowing and dark by turns. They narrow from 0.115 to 0.07,
        // and the last ends at 0.285 + 3 * 0.11 = 0.615, before the barrel does at 0.7.
        for (int i = 0; i < 4; i++)
            Tube(gun, 0, 0.03f, 0.24f + i * 0.11f, 0.285f + i * 0.11f, 0.115f - i * 0.015f, i % 2 == 0 ? spark : Palette.DarkMetal, 8);
        // Each prong bends outwards to 0.12 and back to 0.05, and ends at z 0.96, where hold has
        // the muzzle. The glowing blob sits between the two.
        foreach (int side in BodyBuilder.Sides)
        {
            gun.Bar(new Vector3(side * 0.03f, 0.03f, 0.66f), new Vector3(side * 0.12f, 0.03f, 0.78f), 0.035f, Palette.Metal);
            gun.Bar(new Vector3(side * 0.12f, 0.03f, 0.78f), new Vector3(side * 0.05f, 0.03f, 0.96f), 0.035f, Palette.Metal, 0.012f);
        }
        gun.Blob(new Vector3(0, 0.03f, 0.84f), new Vector3(0.045f), spark, spark);
    }

    /// <summary>A beam from the muzzle that lasts until the next one.</summary>
    protected override void BuildBullet(SceneObject bullet)
    {
        // Shots come every 0.1 seconds and live for 0.12, so each beam outlasts the start of the
        // next by 0.02. With a life below 0.1 the beam would flicker.
        bullet.Add<BulletHandler>(shot =>
        {
            shot.type = HealthType.TYPE_FRIENDLY;
            shot.maxLife = 0.12f;
            shot.noDirectDamage = true;
        });
        // The beam has to be made before the mover, which is given it as its mainBeam.
        var beam = bullet.AddChild("Beam", Bullets.Bolt);
        bullet.Add<TeslaMovementHandler>(mover => mover.mainBeam = beam);
    }
}
