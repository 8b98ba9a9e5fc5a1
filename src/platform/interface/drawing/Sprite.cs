namespace Grimsquad.Platform;

/// <summary>Something that an image can show.</summary>
public abstract class Sprite
{
    /// <summary>Its natural size in canvas units.</summary>
    public abstract Vector2 size { get; }

    internal abstract void Draw(Painter painter, Rect within, Color color, float radius);
}
