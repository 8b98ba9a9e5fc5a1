namespace Grimsquad.Platform;

/// <summary>Keeps an interface object above an object in the world, for example a name or a health bar.</summary>
public sealed class Follower : Element
{
    public Transform? target;
    public Vector3 offset;

    protected internal override void Arrange()
    {
        var camera = Camera.main;
        if (!target.IsAlive() || !camera.IsAlive())
            return;
        var place = camera.WorldToScreen(target.position + offset);
        // Objects behind the camera are moved off the screen.
        rectTransform.position = place.Z > 0 ? new Vector3(place.X, place.Y, 0) : new Vector3(-10000);
    }
}
