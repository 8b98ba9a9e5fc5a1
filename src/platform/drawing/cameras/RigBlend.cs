/*
 * Camera.LateUpdate calls Apply, which places the active rig, takes its shot and, after a change
 * of rig, mixes it with the shot held at that moment.
 */
namespace Grimsquad.Platform;

/// <summary>Moves a camera smoothly from rig to rig.</summary>
internal sealed class RigBlend
{
    private CameraRig? _rig;
    private Shot _from, _now;
    private float _share = 1;

    private readonly record struct Shot(Vector3 position, Quaternion rotation, float fieldOfView, float nearClip, float farClip)
    {
        public static Shot Mix(Shot from, Shot to, float share) => new(
            Vector3.Lerp(from.position, to.position, share),
            Quaternion.Slerp(from.rotation, to.rotation, share),
            float.Lerp(from.fieldOfView, to.fieldOfView, share),
            float.Lerp(from.nearClip, to.nearClip, share),
            float.Lerp(from.farClip, to.farClip, share));
    }

    public void Apply(Camera camera)
    {
        var rig = CameraRig.active;
        // The camera stays put, and _rig is kept, so the same rig resumes without a blend.
        if (rig == null)
            return;
        if (rig != _rig)
        {
            // The first rig has nothing to blend from; a blendTime of 0 also cuts, which keeps the
            // division below from dividing by zero.
            _share = _rig == null || rig.blendTime <= 0 ? 1 : 0;
            // Must run before _now is overwritten: it still holds the last shot, even a
            // half-blended one, so interrupting a blend causes no jump.
            _from = _now;
            _rig = rig;
        }
        rig.Place();
        _now = new Shot(rig.transform.position, rig.transform.rotation, rig.fieldOfView, rig.nearClip, rig.farClip);
        if (_share < 1)
        {
            _share = Math.Min(1, _share + Time.delta / rig.blendTime);
            _now = Shot.Mix(_from, _now, Ease.InOutSine.At(_share));
        }

        // Noise is turned into the camera's axes and kept out of _now, so no sway enters the next
        // blend's start.
        camera.transform.position = _now.position + Vector3.Transform(rig.Noise(), _now.rotation);
        camera.transform.rotation = _now.rotation;
        camera.fieldOfView = _now.fieldOfView;
        camera.nearClip = _now.nearClip;
        camera.farClip = _now.farClip;
    }
}
