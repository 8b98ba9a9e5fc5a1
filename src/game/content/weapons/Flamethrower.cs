/*
 * Defines a hip-carried weapon that looks like one continuous flame but does its damage with many
 * small, undrawn projectiles. The hold names the visible stream, numbers sets the pace of the
 * projectiles, and BuildBullet makes each one a moving hitbox. Look and damage are therefore set
 * apart: a longer range does not lengthen the drawn fire by itself.
 */
using Grimsquad.Combat;
using Grimsquad.Content.Sounds;

namespace Grimsquad.Content.Weapons;

/// <summary>A short-range stream of fire that passes through all enemies.</summary>
internal sealed class Flamethrower() : Gun(WeaponIds.FLAMETHROWER)
{
    public override Hold hold { get; } = new()
    {
        carriage = Carriage.Hip, support = new(0, 0.12f, 0.3f), muzzle = new(0, 0.03f, 0.96f), interval = 0.16f, kick = 0.008f,
        stream = Effects.FireStream,
    };

    /// <summary>
    /// At speed 9 a projectile covers the range of 5.5 in about 0.61 seconds. Six segments at 0.26
    /// each take 1.56 seconds to refill.
    /// </summary>
    protected override WeaponSpecs numbers => new()
    {
        poolSize = 40, raysPerBullet = 2,
        damage = 3, range = 5.5f, damageType = DamageType.TYPE_FIRE, fireBurstTime = 1, firerate = 0.08f, nrOfBullets = 1,
        dispersion = 7, projectileSpeed = 9, maxSegmentsAtATime = 6, perSegmentReloadTime = 0.26f, timeToStartReloading = 1,
        bulletForce = 0.5f, FatalExplosionForce = 1, soundSourceDistance = 7,
        isStream = true,
    };

    protected override HandlingSounds handling => HandlingSounds.Fuel;

    /// <summary>
    /// Gun demands a flash template, even though the stream in the hold draws the fire.
    /// </summary>
    protected override Template flash { get; } = Flashes.Make(0, Color.Hex("FF8A3A"), 5);

    protected override void Shape(MeshBuilder gun)
    {
        Block(gun, 0.05f, -0.04f, -0.2f, 0.08f, 0.3f, Palette.Brick.Times(0.8f), 0.02f);
        Tube(gun, 0, 0.03f, 0.28f, 0.82f, 0.04f, Palette.Metal, 6);
        Tube(gun, 0, 0.03f, 0.78f, 0.94f, 0.075f, Palette.DarkMetal, 8);
        Tube(gun, 0, -0.1f, 0.08f, 0.46f, 0.075f, Brass, 7);
        gun.Bar(new Vector3(0, 0.08f, 0.24f), new Vector3(0, 0.15f, 0.36f), 0.045f, Palette.Ink);
        // This glowing flame shares its z of 0.96 with the muzzle in the hold, so a longer barrel
        // must move both.
        gun.Blob(new Vector3(0, 0.1f, 0.96f), new Vector3(0.04f, 0.06f, 0.04f), Palette.Orange.Glowing(1), Palette.Lamp.Glowing(1));
        gun.Bar(new Vector3(0, 0, -0.2f), new Vector3(0.05f, -0.2f, -0.34f), 0.05f, Palette.Ink);
    }

    /// <summary>An invisible hitbox in the visible stream; it burns everything in its way.</summary>
    protected override void BuildBullet(SceneObject bullet) =>
        Bullets.Fly<LinearMovementHandler>(bullet, 0.42f, static shot =>
        {
            // Ending at the first hit instead would let the front enemy shield those behind.
            shot.PassLiving();
            shot.hitFxPrefab = Effects.FireImpact;
        });
}
