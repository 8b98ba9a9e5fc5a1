namespace Grimsquad.Desktop.Drawing;

/// <summary>What one camera sees in this frame.</summary>
internal readonly struct CameraView
{
    // In metres: the assumed distance of the picture's middle if no ground is there, and the farthest ground that counts.
    private const float UsualDistance = 21, LongestDistance = 70;

    public readonly Camera camera;
    public readonly Matrix4x4 toPicture;
    public readonly Frustum frustum;

    /// <summary>In pixels. The window's picture may be drawn smaller than it is shown.</summary>
    public readonly int width, height;

    /// <summary>The ground in the middle of the picture.</summary>
    public readonly Vector3 middle;

    public CameraView(Camera camera)
    {
        this.camera = camera;
        float fineness = camera.target == null ? Screen.fineness : 1;
        width = (int)MathF.Ceiling(camera.pixelWidth * fineness);
        height = (int)MathF.Ceiling(camera.pixelHeight * fineness);
        toPicture = camera.view * camera.projection;
        frustum = new Frustum(toPicture);
        var sight = new Ray(eye, camera.transform.forward);
        if (!sight.TryMeetHeight(0, out middle) || Vector3.Distance(middle, eye) > LongestDistance)
            middle = sight.At(UsualDistance);
        var level = (MathF.Abs(sight.direction.Y) < 0.99f ? sight.direction : camera.transform.up) with { Y = 0 };
        ahead = Vector3.Normalize(level);
    }

    /// <summary>The direction of the view along the ground.</summary>
    public readonly Vector3 ahead;

    public Vector3 eye => camera.transform.position;

    /// <summary>Whether the camera has its own light. The scene's sun, lamps and weather don't affect its picture then.</summary>
    public bool isStudio => camera.atmosphere != null;
    public Atmosphere atmosphere => camera.atmosphere ?? Sky.current;

    /// <summary>Whether it shows a film. In films, people don't show through what hides them.</summary>
    public bool isFilm => camera.target == null && CameraRig.active is { isFilm: true };

    public float DepthOf(Component component) => Vector3.Dot(component.transform.position - eye, camera.transform.forward);
}
