namespace Grimsquad.Presentation;

/// <summary>Always faces the camera.</summary>
public sealed class Billboarder : Component
{
    /// <summary>Without one, the main camera.</summary>
    public Camera? CameraToUse;

    protected override void LateUpdate()
    {
        if (!CameraToUse.IsAlive())
            CameraToUse = Camera.main;
        if (CameraToUse != null && transform.rotation != CameraToUse.transform.rotation)
            transform.rotation = CameraToUse.transform.rotation;
    }
}
