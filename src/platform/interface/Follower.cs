namespace Grimsquad.Platform;

/// <summary>Keeps an interface object over something in the world, such as a name or a health bar.</summary>
public sealed class Follower : Element
{
    public Transform? target;
    public Vector3 offset;

    /// <summary>The camera that shows the target; without one, the main camera.</summary>
    public Camera? camera;

    protected internal override void Arrange()
    {
        var eye = camera ?? Camera.main;
        if (!target.IsAlive() || !eye.IsAlive())
            return;
        var place = eye.WorldToScreen(target.position + offset);
        // What lies behind the camera is nowhere on the screen.
        rectTransform.position = place.Z > 0 ? new Vector3(place.X, place.Y, 0) : new Vector3(-10000);
    }
}
