namespace Grimsquad.Platform;

/// <summary>
/// Shows the world from where its object is, looking along its z. Unless told otherwise it takes its place and lens from the <see cref="CameraRig"/> that leads.
/// Points on the screen are in pixels from the lower left corner, in the viewport from 0 to 1; their z is the distance ahead.
/// </summary>
[Order(-50)]
public sealed class Camera : Visible<Camera>
{
    /// <summary>Vertical, in degrees.</summary>
    public float fieldOfView = 35;
    public float nearClip = 0.3f;
    public float farClip = 100;

    /// <summary>Above 0 it draws without perspective, and this is half the height that it shows.</summary>
    public float orthographicSize;

    /// <summary>The layers that it sees.</summary>
    public int mask = ~0;

    /// <summary>Those with a lower order draw first.</summary>
    public int order;

    /// <summary>Draws into this instead of the window.</summary>
    public RenderTarget? target;

    /// <summary>What stands behind everything: clear is haze in the window, and nothing in a target. Behind a second camera in the window stays the first one's picture.</summary>
    public Color background = Color.Clear;

    /// <summary>A light of its own, as in a studio; without it, that of the scene.</summary>
    public Atmosphere? atmosphere;

    public bool followsRigs = true;

    private readonly RigBlend _blend = new();

    /// <summary>The first camera that draws into the window.</summary>
    public static Camera? main
    {
        get
        {
            Camera? first = null;
            foreach (var camera in shown)
            {
                if (camera.target == null && (first == null || camera.order < first.order))
                    first = camera;
            }
            return first;
        }
    }

    public int pixelWidth => target?.width ?? Screen.width;
    public int pixelHeight => target?.height ?? Screen.height;
    public float aspect => (float)pixelWidth / pixelHeight;

    /// <summary>From the world to where the camera stands: x right, y up, z ahead.</summary>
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

    /// <summary>From the camera to the picture: x, y and depth from -1 to 1, after division by w.</summary>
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

    /// <summary>The point at a place in the picture, as far ahead as its z says.</summary>
    public Vector3 ViewportToWorld(Vector3 place)
    {
        var lens = projection;
        float reach = orthographicSize > 0 ? 1 : place.Z;
        var seen = new Vector3((place.X * 2 - 1) / lens.M11 * reach, (place.Y * 2 - 1) / lens.M22 * reach, place.Z);
        return transform.position + Vector3.Transform(seen, transform.rotation);
    }

    public Vector3 ScreenToWorld(Vector3 place) => ViewportToWorld(place / new Vector3(pixelWidth, pixelHeight, 1));

    /// <summary>From the near edge of what is seen through a point on the screen.</summary>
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
