namespace Grimsquad.Widgets;

/// <summary>Draws a panel as a house: a flat wall below an overhanging roof.</summary>
public sealed class PanelFace : Graphic
{
    public const float RoofHeight = 76, LowRoof = 56, Overhang = 14;

    public Color roof = Look.Roof;
    public Color roofSill = Look.RoofSill;
    public Color wall = Look.Wall;
    public float roofHeight = RoofHeight;

    /// <summary>How far the roof reaches beyond the wall on each side.</summary>
    public float overhang = Overhang;
    public bool hasShadow = true;

    /// <summary>The contents of the roof.</summary>
    public Text title = null!;
    public Button? close;

    /// <summary>Draws a roof slab with a darker lower edge.</summary>
    public static void DrawRoof(Painter painter, Rect slab, Color color, Color sill, float edge = 5, float radius = 10)
    {
        painter.Box(slab, sill, radius);
        painter.Box(slab with { y = slab.y + edge, height = slab.height - edge }, color, radius);
    }

    /// <summary>Paints the roof, and adapts the colours of the title and the cross.</summary>
    public void Paint(Color color)
    {
        (roof, roofSill) = (color, Look.SillOf(color));
        title.color = Look.InkOn(color);
        if (close != null)
            close.Get<ButtonFace>()!.ink = title.color;
    }

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        if (hasShadow)
            painter.Shadow(new Rect(rect.left - 10, rect.bottom - 26, rect.width + 20, rect.height + 10),
                Look.Shade.WithAlpha(0.62f), 44, 24);
        painter.Box(rect with { height = rect.height - roofHeight + 14 }, wall, 14);
        painter.Box(new Rect(rect.left, rect.top - roofHeight - 8, rect.width, 8), Color.Mix(wall, Look.Night, 0.72f));
        DrawRoof(painter, rect.FromTop(0, roofHeight).Grow(overhang, 0), roof, roofSill);
    }
}
