namespace Grimsquad.Platform;

/// <summary>The look of a kind of figure: one mesh whose vertices name their limb, and the joint of each limb.</summary>
public sealed class FigureModel(string name, Mesh mesh, Vector3[] joints)
{
    public string name { get; } = name;
    public Mesh mesh { get; } = mesh;

    /// <summary>The joint of each limb, in the space of its parent limb.</summary>
    public Vector3[] joints { get; } = joints;
    public float scale { get; init; } = 1;

    /// <summary>
    /// Casts the shadow of the whole mesh instead of one box per limb. That is slower, so use it for figures that appear alone.
    /// </summary>
    public bool hasExactShadow { get; init; }

    /// <summary>Whether it hides people behind it, as scenery does. The squad is drawn in front of all other figures.</summary>
    public bool hidesPeople { get; init; }

    /// <summary>Calculates the transformation of each limb from its own space to that of the figure's object.</summary>
    public void PlaceLimbs(in Pose pose, Span<Matrix4x4> places)
    {
        for (int i = 0; i < Bones.Count; i++)
        {
            var place = Matrix4x4.CreateFromQuaternion(pose.turns[i]);
            place.Translation = joints[i];
            places[i] = i == Bones.Pelvis ? PlaceRoot(place, pose.shift) : place * places[Bones.Parents[i]];
        }
    }

    /// <summary>Calculates the transformation of one limb.</summary>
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
