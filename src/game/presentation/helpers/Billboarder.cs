namespace Grimsquad.Presentation;

/// <summary>Turns its object to the camera.</summary>
public sealed class Billboarder : Component
{
    /// <summary>The camera; the main one if this is null.</summary>
    public Camera? CameraToUse;

    protected override void LateUpdate()
    {
        if (!CameraToUse.IsAlive())
            CameraToUse = Camera.main;
        if (CameraToUse != null && transform.rotation != CameraToUse.transform.rotation)
            transform.rotation = CameraToUse.transform.rotation;
    }
}
