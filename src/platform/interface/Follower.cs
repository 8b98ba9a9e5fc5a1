namespace Grimsquad.Platform;

/// <summary>Keeps an interface object above an object in the world, for example a name or a health bar.</summary>
public sealed class Follower : Element
{
    public Transform? target;
    public Vector3 offset;

    /// <summary>The part of the screen, in pixels, that it never leaves. Null lets it follow everywhere.</summary>
    public Rect? limits;

    protected internal override void Arrange()
    {
        var camera = Camera.main;
        if (!target.IsAlive() || !camera.IsAlive())
            return;
        var place = camera.WorldToScreen(target.position + offset);
        // Objects behind the camera are moved off the screen.
        var point = place.Z > 0 ? new Vector2(place.X, place.Y) : new Vector2(-10000);
        if (limits is { } part)
            point = Vector2.Clamp(point, part.min, part.max);
        rectTransform.position = new Vector3(point, 0);
    }
}
