using System.Runtime.CompilerServices;

namespace Grimsquad.Platform;

/// <summary>The rotation of each limb relative to its parent limb.</summary>
[InlineArray(Bones.Count)]
public struct LimbTurns
{
    private Quaternion _first;
}

/// <summary>A posture: the rotation of the limbs and the offset of the whole body. Start from <see cref="Rest"/>.</summary>
public struct Pose
{
    /// <summary>Standing upright with all limbs hanging down.</summary>
    public static readonly Pose Rest = MakeRest();

    public LimbTurns turns;
    public Vector3 shift;

    public static Pose Mix(in Pose from, in Pose to, float share)
    {
        Unsafe.SkipInit(out Pose mixed);
        for (int i = 0; i < Bones.Count; i++)
            mixed.turns[i] = Mix(from.turns[i], to.turns[i], share);
        mixed.shift = Vector3.Lerp(from.shift, to.shift, share);
        return mixed;
    }

    /// <summary>Blends some limbs towards another pose.</summary>
    internal void Cover(in Pose other, Limbs limbs, float share)
    {
        for (int i = 0; i < Bones.Count; i++)
        {
            if ((limbs & (Limbs)(1 << i)) != 0)
                turns[i] = Mix(turns[i], other.turns[i], share);
        }
        if ((limbs & Limbs.Body) == Limbs.Body)
            shift = Vector3.Lerp(shift, other.shift, share);
    }

    /// <summary>
    /// Interpolates linearly along the shorter way between two rotations: accurate enough, and much faster than a spherical interpolation.
    /// </summary>
    internal static Quaternion Mix(Quaternion from, Quaternion to, float share)
    {
        float side = Quaternion.Dot(from, to) < 0 ? -share : share;
        return Quaternion.Normalize(from * (1 - share) + to * side);
    }

    private static Pose MakeRest()
    {
        Pose rest = default;
        for (int i = 0; i < Bones.Count; i++)
            rest.turns[i] = Quaternion.Identity;
        return rest;
    }
}
