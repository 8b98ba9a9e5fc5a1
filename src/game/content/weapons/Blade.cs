/*
 * Completes the specs of melee weapons and helps to draw flat blades. MakeSpecs sets its four
 * fields after the base has made the specs, so these values win over earlier ones.
 */
using Grimsquad.Combat;

namespace Grimsquad.Content.Weapons;

/// <summary>A melee weapon, which needs no ammunition.</summary>
internal abstract class Blade(WeaponIds id) : Weapon(id)
{
    public override WeaponSpecs MakeSpecs()
    {
        var specs = base.MakeSpecs();
        specs.isMeleeAttack = true;
        specs.meleeHitFx = PoolIds.POOLED_BLOOD_FX_GREEN;
        specs.equipSound = SoundIds.SOUND_BLADE_READY;
        specs.aimIndicatorPrefabPath = AimMarks.Reach;
        return specs;
    }

    /// <summary>
    /// Adds the same face twice, with a point on either side along x, so that a thin plate has two
    /// sides. It needs at least one corner, and a plate that doesn't lie along x.
    /// </summary>
    protected static void Plate(MeshBuilder blade, Color color, params ReadOnlySpan<Vector3> corners)
    {
        blade.Face(corners, color, corners[0] + Vector3.UnitX);
        blade.Face(corners, color, corners[0] - Vector3.UnitX);
    }
}
