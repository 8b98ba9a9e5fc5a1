/*
 * Holds what the guns share: the step that completes their specs and the helpers that shape their
 * models. A concrete gun supplies its numbers, flash, Shape and BuildBullet, and MakeSpecs joins
 * these with the handling sounds and common timings. The projectile template is kept in a field,
 * so later calls on the same gun reuse it.
 */
using Grimsquad.Combat;
using Grimsquad.Content.Sounds;

namespace Grimsquad.Content.Weapons;

internal abstract class Gun(WeaponIds id) : Weapon(id)
{
    protected static readonly Color Steel = Color.Hex("3A3F55"), Brass = Color.Hex("D8A244"), Walnut = Color.Hex("8A5B45");

    private Template? _bullet;

    /// <summary>The muzzle flash.</summary>
    protected abstract Template flash { get; }

    /// <summary>How it sounds in the hands.</summary>
    protected virtual HandlingSounds handling => HandlingSounds.Magazine;

    /// <summary>
    /// The base specs must exist first, because the pool size is copied from them. The assignments
    /// here come last and win, so a gun that sets muzzleFlashTime in its numbers would lose that
    /// value.
    /// </summary>
    public override WeaponSpecs MakeSpecs()
    {
        var specs = base.MakeSpecs();
        specs.initialPoolSize = specs.poolSize;
        (specs.template, specs.flash) = (_bullet ??= Bullets.Make(name, BuildBullet), flash);
        specs.equipSound = handling.taken;
        specs.ingameClipInSound = handling.segmentIn;
        specs.ingameSwitchToSound = handling.ready;
        specs.muzzleFlashTime = 0.06f;
        specs.timeToStartReloadingOnEmptyMag = 0.4f;
        specs.aimIndicatorPrefabPath = AimMarks.Line;
        return specs;
    }

    /// <summary>Builds the gun's projectile.</summary>
    protected abstract void BuildBullet(SceneObject bullet);

    /// <summary>
    /// Mirrors the half width around x = 0; the other numbers are two corners as y, z pairs. A half
    /// width of 0.035 gives a block 0.07 wide.
    /// </summary>
    protected static void Block(MeshBuilder gun, float halfWidth, float y0, float z0, float y1, float z1, Color color, float bevel = 0) =>
        gun.Box(-halfWidth, y0, z0, halfWidth, y1, z1, color, bevel, hasBottom: true);

    /// <summary>
    /// The rotation must come before the translation; swapped, the y offset would be turned into z.
    /// Without an endRadius the tube keeps one width.
    /// </summary>
    protected static void Tube(MeshBuilder gun, float x, float y, float z0,
        float z1, float radius, Color color, int sides, float? endRadius = null)
    {
        // Turns the upright cylinder so that it lies along z.
        using (gun.At(Matrix4x4.CreateRotationX(MathF.PI / 2) * Matrix4x4.CreateTranslation(x, y, 0)))
            gun.Cylinder(0, 0, z0, radius, z1, endRadius ?? radius, sides, color, hasBottom: true);
    }
}

/// <summary>The gun of a turret, without a model of its own: the turret has its shape.</summary>
internal abstract class BuiltInGun(WeaponIds id) : Gun(id)
{
    /// <summary>
    /// Sealed, so turret guns keep the default interval of 0.5 and kick of 0.03, whatever their own
    /// firerate is.
    /// </summary>
    public sealed override Hold hold { get; } = new();
    public sealed override Template? model => null;

    protected sealed override void Shape(MeshBuilder mesh) { }
}
