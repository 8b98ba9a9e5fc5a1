namespace Grimsquad.Platform;

/// <summary>Base of everything that an image can show.</summary>
public abstract class Sprite
{
    /// <summary>The natural size in canvas units.</summary>
    public abstract Vector2 size { get; }

    internal abstract void Draw(Painter painter, Rect within, Color color, float radius);
}
