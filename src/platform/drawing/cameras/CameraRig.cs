namespace Grimsquad.Platform;

/// <summary>
/// A camera position. The camera moves to the rig that was enabled last; when that is disabled, it returns to the previous one.
/// </summary>
public sealed class CameraRig : Visible<CameraRig>
{
    // How far a noise of amplitude 1 moves the camera, in metres.
    private const float NoiseReach = 0.14f;

    private static int _enabledSoFar;

    /// <summary>The object that the rig follows, at <see cref="followOffset"/>.</summary>
    public Transform? follow;
    public Vector3 followOffset;

    /// <summary>The object to keep in the middle of the picture. Without one, the rig keeps its own rotation.</summary>
    public Transform? lookAt;

    /// <summary>Added to both the camera position and the point it looks at.</summary>
    public Vector3 shift;

    public float fieldOfView = 35;
    public float nearClip = 2;
    public float farClip = 70;

    /// <summary>Seconds that the camera takes to move here from another rig.</summary>
    public float blendTime = 1;

    /// <summary>Whether it shows a film. There, people don't show through what hides them.</summary>
    public bool isFilm;

    public float noiseAmplitude;

    /// <summary>The approximate number of sways a second.</summary>
    public float noiseFrequency = 1;

    private int _enabledAs;

    public static CameraRig? active
    {
        get
        {
            CameraRig? latest = null;
            foreach (var rig in shown)
            {
                if (latest == null || rig._enabledAs > latest._enabledAs)
                    latest = rig;
            }
            return latest;
        }
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        _enabledAs = ++_enabledSoFar;
    }

    /// <summary>Moves the rig to its current position.</summary>
    internal void Place()
    {
        if (follow.IsAlive())
            transform.position = follow.position + followOffset + shift;
        if (lookAt.IsAlive())
            transform.LookAt(lookAt.position + shift);
    }

    internal Vector3 Noise()
    {
        if (noiseAmplitude == 0)
            return default;
        float at = Time.now * noiseFrequency;
        var sway = new Vector2(Platform.Noise.At(at, 0.5f), Platform.Noise.At(0.5f, at + 7)) * 2 - Vector2.One;
        return new Vector3(sway * noiseAmplitude * NoiseReach, 0);
    }
}
