namespace Grimsquad.Platform;

/// <summary>
/// A picture for the interface, either drawn by a camera or given from the start. The colours are premultiplied by alpha; the bottom row
/// comes first.
/// </summary>
public sealed class RenderTarget(int width, int height) : Sprite
{
    public int width { get; } = Math.Max(1, width);
    public int height { get; } = Math.Max(1, height);

    /// <summary>The given picture, if no camera draws the target.</summary>
    public Bitmap? photo { get; private init; }

    /// <summary>The texture's id on the graphics card; 0 until it has been drawn.</summary>
    public uint texture { get; set; }

    /// <summary>The last frame in which a camera drew it.</summary>
    public int drawnIn { get; set; }

    public override Vector2 size => new(width, height);

    /// <summary>Creates a target that shows a given picture.</summary>
    public static RenderTarget Of(Bitmap photo) => new(photo.width, photo.height) { photo = photo };

    internal override void Draw(Painter painter, Rect within, Color color, float radius) => painter.Picture(within, this, color, radius);
}
