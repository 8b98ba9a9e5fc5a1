namespace Grimsquad.Platform;

/// <summary>
/// A place to film from. The one enabled last leads, and the camera goes over to it; when it is disabled, the one before leads again.
/// </summary>
public sealed class CameraRig : Visible<CameraRig>
{
    // How far a noise of amplitude 1 moves the camera, in metres.
    private const float NoiseReach = 0.14f;

    private static int _enabledSoFar;

    /// <summary>Moves along with this, at the offset.</summary>
    public Transform? follow;
    public Vector3 followOffset;

    /// <summary>Keeps this in the middle of the picture; without it the object's own rotation counts.</summary>
    public Transform? lookAt;

    /// <summary>Added to the point looked at and to the place filmed from.</summary>
    public Vector3 shift;

    public float fieldOfView = 35;
    public float nearClip = 2;
    public float farClip = 70;

    /// <summary>How long the camera takes to come here from another rig, in seconds.</summary>
    public float blendTime = 1;

    public float noiseAmplitude;

    /// <summary>Roughly, sways in a second.</summary>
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

    /// <summary>Moves its object to where it films from now.</summary>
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
