namespace Grimsquad.Platform;

/// <summary>
/// A picture that a camera draws, for the interface to show. Its colours are stored times their alpha, and its rows from the bottom up.
/// </summary>
public sealed class RenderTarget(int width, int height) : Sprite
{
    public int width { get; } = Math.Max(1, width);
    public int height { get; } = Math.Max(1, height);

    /// <summary>The graphics card's name for it; 0 until a camera has drawn it.</summary>
    public uint texture { get; set; }

    /// <summary>The last frame in which a camera drew it.</summary>
    public int drawnIn { get; set; }

    public override Vector2 size => new(width, height);

    internal override void Draw(Painter painter, Rect within, Color color, float radius) => painter.Picture(within, this, color, radius);
}
