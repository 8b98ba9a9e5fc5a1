namespace Grimsquad.Platform;

/// <summary>What a kind of figure looks like: one mesh whose corners name their limb, and where each limb is joined to its parent.</summary>
public sealed class FigureModel(string name, Mesh mesh, Vector3[] joints)
{
    public string name { get; } = name;
    public Mesh mesh { get; } = mesh;

    /// <summary>For each limb, its joint in the space of the limb it hangs on.</summary>
    public Vector3[] joints { get; } = joints;
    public float scale { get; init; } = 1;

    /// <summary>Its limbs aren't like boxes, so the whole shape throws its shadow. That costs more: for what comes alone.</summary>
    public bool hasExactShadow { get; init; }

    /// <summary>Finds where a pose puts the limbs: for each, the way from its own space to that of the figure's object.</summary>
    public void PlaceLimbs(in Pose pose, Span<Matrix4x4> places)
    {
        for (int i = 0; i < Bones.Count; i++)
        {
            var place = Matrix4x4.CreateFromQuaternion(pose.turns[i]);
            place.Translation = joints[i];
            places[i] = i == Bones.Pelvis ? PlaceRoot(place, pose.shift) : place * places[Bones.Parents[i]];
        }
    }

    /// <summary>Finds where a pose puts one limb.</summary>
    public Matrix4x4 PlaceLimb(in Pose pose, int limb)
    {
        var place = Matrix4x4.Identity;
        for (int i = limb; i >= 0; i = Bones.Parents[i])
        {
            var own = Matrix4x4.CreateFromQuaternion(pose.turns[i]);
            own.Translation = joints[i];
            place *= i == Bones.Pelvis ? PlaceRoot(own, pose.shift) : own;
        }
        return place;
    }

    private Matrix4x4 PlaceRoot(Matrix4x4 place, Vector3 shift)
    {
        place.Translation += shift;
        return place * Matrix4x4.CreateScale(scale);
    }
}
