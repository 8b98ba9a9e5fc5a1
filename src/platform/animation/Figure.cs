namespace Grimsquad.Platform;

/// <summary>A body of rigid limbs, shown in its pose. An animator sets the pose in each frame; without one it stands as it is.</summary>
public sealed class Figure : Component
{
    public FigureModel model = null!;
    public Pose pose = Pose.Rest;
    public Color tint = Color.White;

    /// <summary>From 0 to 1: washes it in white, as when it is hit.</summary>
    public float flash;
    public bool castsShadow = true;
}
