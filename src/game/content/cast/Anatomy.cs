namespace Grimsquad.Content;

/// <summary>
/// Joints and limb lengths of people, in metres. All people have limbs of the same length, so that they can share animation clips.
/// </summary>
public static class Anatomy
{
    public const float HipHeight = 0.86f;
    public const float UpperArm = 0.3f, Forearm = 0.33f, Thigh = 0.42f, Shin = 0.43f;

    /// <summary>The joints of soldiers, which all clips with weapons are made for.</summary>
    public static readonly Vector3[] Soldier = Joints(0.31f, 0.11f);

    public static Vector3[] Joints(float shoulder, float hip) =>
    [
        new(0, HipHeight, 0), new(0, 0.1f, 0), new(0, 0.56f, 0.02f),
        new(-shoulder, 0.44f, 0), new(0, -UpperArm, 0), new(shoulder, 0.44f, 0), new(0, -UpperArm, 0),
        new(-hip, 0, 0), new(0, -Thigh, 0), new(hip, 0, 0), new(0, -Thigh, 0),
        new(0, -Forearm, 0),
    ];
}
