using System.Runtime.CompilerServices;

namespace Grimsquad.Platform;

/// <summary>How each limb is turned against the one it hangs on.</summary>
[InlineArray(Bones.Count)]
public struct LimbTurns
{
    private Quaternion _first;
}

/// <summary>How a body holds itself: its limbs' turns, and how far the whole is moved. Start from <see cref="Rest"/>.</summary>
public struct Pose
{
    /// <summary>Upright, with all limbs hanging.</summary>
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

    /// <summary>Brings some limbs towards another pose.</summary>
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

    /// <summary>The shorter way from one turn to another, along the chord: near enough, and far cheaper than along the arc.</summary>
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
