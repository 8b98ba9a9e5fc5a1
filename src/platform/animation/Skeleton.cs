namespace Grimsquad.Platform;

/// <summary>The limbs that a figure is put together from.</summary>
public static class Bones
{
    public const int Pelvis = 0, Chest = 1, Head = 2, LeftUpperArm = 3, LeftForearm = 4, RightUpperArm = 5, RightForearm = 6,
        LeftThigh = 7, LeftShin = 8, RightThigh = 9, RightShin = 10, Weapon = 11, Count = 12;

    /// <summary>What each limb hangs on; a parent always comes before its children.</summary>
    public static readonly int[] Parents = [-1, 0, 1, 1, 3, 1, 5, 0, 7, 0, 9, 1];
}

/// <summary>How each limb is turned against the one it hangs on, in radians about x, y and z, and how far the whole is moved.</summary>
[System.Runtime.CompilerServices.InlineArray(Bones.Count)]
public struct LimbTurns
{
    private Vector3 _first;
}

public struct Pose
{
    public LimbTurns turns;
    public Vector3 shift;

    public static Pose Mix(in Pose from, in Pose to, float share)
    {
        Pose mixed = default;
        for (int i = 0; i < Bones.Count; i++)
            mixed.turns[i] = Vector3.Lerp(from.turns[i], to.turns[i], share);
        mixed.shift = Vector3.Lerp(from.shift, to.shift, share);
        return mixed;
    }
}

/// <summary>What a kind of figure looks like: one mesh whose corners name their limb, and where each limb is joined to its parent.</summary>
public sealed class FigureModel(string name, Mesh mesh, Vector3[] joints)
{
    public string name { get; } = name;
    public Mesh mesh { get; } = mesh;

    /// <summary>For each limb, its joint in the space of the limb it hangs on.</summary>
    public Vector3[] joints { get; } = joints;
    public float scale { get; init; } = 1;
}
