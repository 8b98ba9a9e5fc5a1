namespace Grimsquad.Platform;

/// <summary>
/// A picture for the interface to show, which a camera draws, or which is there already. Its colours are stored times their alpha, and its rows from the bottom up.
/// </summary>
public sealed class RenderTarget(int width, int height) : Sprite
{
    public int width { get; } = Math.Max(1, width);
    public int height { get; } = Math.Max(1, height);

    /// <summary>What it shows from the start, if no camera draws it.</summary>
    public Bitmap? photo { get; private init; }

    /// <summary>The graphics card's name for it; 0 until it has been drawn.</summary>
    public uint texture { get; set; }

    /// <summary>The last frame in which a camera drew it.</summary>
    public int drawnIn { get; set; }

    public override Vector2 size => new(width, height);

    /// <summary>Shows a picture that came from elsewhere.</summary>
    public static RenderTarget Of(Bitmap photo) => new(photo.width, photo.height) { photo = photo };

    internal override void Draw(Painter painter, Rect within, Color color, float radius) => painter.Picture(within, this, color, radius);
}
