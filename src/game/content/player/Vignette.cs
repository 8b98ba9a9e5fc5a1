namespace Grimsquad.Content;

/// <summary>Colours the edges of the screen, and leaves its middle free.</summary>
internal sealed class Vignette : Image
{
    private const float Share = 0.3f;

    protected override void Draw(Painter painter)
    {
        if (color.a <= 0)
            return;
        var rect = rectTransform.rect;
        // The corners get it twice.
        var paint = color.WithAlpha(color.a * 0.75f);
        var clear = color.WithAlpha(0);
        float width = rect.width * Share, height = rect.height * Share;
        painter.Box(rect with { width = width }, paint, clear, isSideways: true);
        painter.Box(new Rect(rect.right - width, rect.y, width, rect.height), clear, paint, isSideways: true);
        painter.Box(rect.FromTop(0, height), paint, clear);
        painter.Box(rect with { height = height }, clear, paint);
    }
}
