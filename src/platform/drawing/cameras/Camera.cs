namespace Grimsquad.Platform;

/// <summary>
/// Draws the world from its object's position, looking along its z axis. By default, it takes its position and lens from the active <see
/// cref="CameraRig"/>. Screen coordinates are in pixels from the lower left corner, viewport coordinates from 0 to 1; their z is the
/// distance from the camera.
/// </summary>
[Order(-50)] // moves before the signs and bars that follow people on the screen
public sealed class Camera : Visible<Camera>
{
    /// <summary>The vertical angle in degrees.</summary>
    public float fieldOfView = 35;
    public float nearClip = 0.3f;
    public float farClip = 100;

    /// <summary>If above 0, the camera draws without perspective, and this is half the visible height in metres.</summary>
    public float orthographicSize;

    /// <summary>The picture that the camera draws into, instead of the window.</summary>
    public RenderTarget? target;

    /// <summary>
    /// The background colour. Clear shows haze in the window and nothing in a target. A second camera in the window keeps the picture of
    /// the first one as its background.
    /// </summary>
    public Color background = Color.Clear;

    /// <summary>The camera's own light, as in a studio; by default that of the scene.</summary>
    public Atmosphere? atmosphere;

    public bool followsRigs = true;

    private readonly RigBlend _blend = new();

    /// <summary>The first camera that draws into the window.</summary>
    public static Camera? main
    {
        get
        {
            foreach (var camera in shown)
            {
                if (camera.target == null)
                    return camera;
            }
            return null;
        }
    }

    public int pixelWidth => target?.width ?? Screen.width;
    public int pixelHeight => target?.height ?? Screen.height;
    public float aspect => (float)pixelWidth / pixelHeight;

    /// <summary>Transforms world coordinates to camera coordinates: x right, y up, z forward.</summary>
    public Matrix4x4 view
    {
        get
        {
            var turn = Quaternion.Conjugate(transform.rotation);
            var matrix = Matrix4x4.CreateFromQuaternion(turn);
            matrix.Translation = Vector3.Transform(-transform.position, turn);
            return matrix;
        }
    }

    /// <summary>Transforms camera coordinates to the picture: x, y and depth from -1 to 1, after division by w.</summary>
    public Matrix4x4 projection
    {
        get
        {
            float depth = farClip - nearClip;
            if (orthographicSize > 0)
            {
                return new Matrix4x4(
                    1 / (orthographicSize * aspect), 0, 0, 0,
                    0, 1 / orthographicSize, 0, 0,
                    0, 0, 2 / depth, 0,
                    0, 0, -(farClip + nearClip) / depth, 1);
            }
            float zoom = 1 / MathF.Tan(fieldOfView / 2 * Headings.DegreesToRadians);
            return new Matrix4x4(
                zoom / aspect, 0, 0, 0,
                0, zoom, 0, 0,
                0, 0, (farClip + nearClip) / depth, 1,
                0, 0, -2 * farClip * nearClip / depth, 0);
        }
    }

    public Vector3 WorldToViewport(Vector3 point)
    {
        var seen = Vector3.Transform(point, view);
        var clip = Vector4.Transform(new Vector4(seen, 1), projection);
        return new Vector3(clip.X / clip.W / 2 + 0.5f, clip.Y / clip.W / 2 + 0.5f, seen.Z);
    }

    public Vector3 WorldToScreen(Vector3 point) => WorldToViewport(point) * new Vector3(pixelWidth, pixelHeight, 1);

    /// <summary>The world position of a viewport point; z is the distance from the camera.</summary>
    public Vector3 ViewportToWorld(Vector3 place)
    {
        var lens = projection;
        float reach = orthographicSize > 0 ? 1 : place.Z;
        var seen = new Vector3((place.X * 2 - 1) / lens.M11 * reach, (place.Y * 2 - 1) / lens.M22 * reach, place.Z);
        return transform.position + Vector3.Transform(seen, transform.rotation);
    }

    public Vector3 ScreenToWorld(Vector3 place) => ViewportToWorld(place / new Vector3(pixelWidth, pixelHeight, 1));

    /// <summary>A ray through a point on the screen, starting at the near clipping plane.</summary>
    public Ray ScreenToRay(Vector2 pixel)
    {
        var near = ScreenToWorld(new Vector3(pixel, nearClip));
        return new Ray(near, Vector3.Normalize(ScreenToWorld(new Vector3(pixel, nearClip + 1)) - near));
    }

    protected internal override void LateUpdate()
    {
        if (followsRigs && target == null)
            _blend.Apply(this);
    }
}
