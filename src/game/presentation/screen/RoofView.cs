namespace Grimsquad.Presentation;

/// <summary>Raises a camera above the roofs, for a view over the city's walls to the land beyond.</summary>
public static class RoofView
{
    /// <summary>Metres up and back from the usual place, angle downwards in degrees, and the camera's far distance in metres.</summary>
    private const float Climb = 24, DrawBack = 10, Pitch = 27, Far = 190;

    /// <summary>Moves the camera up from where it is.</summary>
    public static void Rise(CameraRig rig, float seconds) => Move(rig, 0, 1, seconds);

    /// <summary>Moves the camera down to where it is now set.</summary>
    public static void Sink(CameraRig rig, float seconds) => Move(rig, 1, 0, seconds);

    private static void Move(CameraRig rig, float from, float to, float seconds)
    {
        var (view, ahead, far) = (rig.transform, rig.transform.forward, rig.farClip);
        var (low, heading, pitch) = (view.position, Headings.Of(ahead), -MathF.Asin(ahead.Y) / Headings.DegreesToRadians);
        var high = low + new Vector3(0, Climb, 0) - Headings.ToDirection(heading) * DrawBack;
        Place(from);
        Tween.Float(from, to, seconds, Place).SetEase(Ease.InOutSine).SetTarget(rig);

        void Place(float share)
        {
            view.position = Vector3.Lerp(low, high, share);
            view.rotation = Headings.ToRotation(float.Lerp(pitch, Pitch, share), heading, 0);
            rig.farClip = float.Lerp(far, Far, share);
        }
    }
}
