namespace Grimsquad.Platform;

/// <summary>The side from which a partly filled image is filled, or clockwise around its middle.</summary>
public enum FillFrom { Left, Right, Bottom, Top, Clockwise }

/// <summary>Shows a sprite, or without one a rounded box: filled, as an outline, as a shadow, or with a gradient.</summary>
public class Image : Graphic
{
    public Sprite? sprite;
    public float radius;

    /// <summary>If above 0, only an outline of this width is drawn.</summary>
    public float outline;

    /// <summary>The width of the blurred edge, as in a shadow.</summary>
    public float softness;

    /// <summary>The colour at the bottom or the right, for a gradient.</summary>
    public Color? endColor;
    public bool isSideways;

    /// <summary>The visible share of the image.</summary>
    public float fillAmount = 1;
    public FillFrom fillFrom;
    public bool isGrey;

    /// <summary>Keeps a sprite's proportions and centres it.</summary>
    public bool keepsShape = true;

    protected internal override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        if (fillAmount <= 0)
            return;
        painter.isGrey = isGrey;
        bool isRound = fillFrom == FillFrom.Clockwise;
        painter.sweep = isRound ? fillAmount : 1;
        using var _ = fillAmount < 1 && !isRound ? painter.Clip(Filled(rect)) : default;
        if (sprite != null)
            sprite.Draw(painter, keepsShape ? Shaped(rect) : rect, color, radius);
        else if (softness > 0)
            painter.Shadow(rect, color, softness, radius);
        else if (outline > 0)
            painter.Outline(rect, color, outline, radius);
        else
            painter.Box(rect, color, endColor ?? color, radius, isSideways);
        (painter.isGrey, painter.sweep) = (false, 1);
    }

    private Rect Shaped(Rect rect)
    {
        var shape = sprite!.size;
        return Rect.Around(rect.center, shape * Math.Min(rect.width / shape.X, rect.height / shape.Y));
    }

    private Rect Filled(Rect rect) => fillFrom switch
    {
        FillFrom.Left => rect with { width = rect.width * fillAmount },
        FillFrom.Right => new Rect(rect.right - rect.width * fillAmount, rect.y, rect.width * fillAmount, rect.height),
        FillFrom.Bottom => rect with { height = rect.height * fillAmount },
        _ => rect.FromTop(0, rect.height * fillAmount),
    };
}
