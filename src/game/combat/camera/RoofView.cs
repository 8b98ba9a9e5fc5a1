namespace Grimsquad.Combat;

/// <summary>Has a camera see over the roofs and the city's walls, to the land beyond them.</summary>
public static class RoofView
{
    /// <summary>So much higher and farther back it stands there, and so many degrees it looks down.</summary>
    private const float Climb = 24, DrawBack = 10, Pitch = 27, Far = 190;

    /// <summary>Climbs up there from where it films.</summary>
    public static void Rise(CameraRig rig, float seconds) => Move(rig, 0, 1, seconds);

    /// <summary>Comes down from there to where it is to film.</summary>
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
