/*
 * Paints the house from back to front, shadow, wall, dark strip, then the roof in two layers, so
 * the order of the calls decides what covers what.
 */
namespace Grimsquad.Screens;

/// <summary>A house: a flat wall under a roof slab that overhangs it.</summary>
public sealed class PanelFace : Graphic
{
    public const float RoofHeight = 76, Overhang = 14;

    public Color roof = Look.Roof;
    public Color roofSill = Look.RoofSill;
    public float roofHeight = RoofHeight;
    public bool hasShadow = true;

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        var slab = new Rect(rect.left - Overhang, rect.top - roofHeight, rect.width + 2 * Overhang, roofHeight);
        if (hasShadow)
            painter.Shadow(new Rect(rect.left - 10, rect.bottom - 26, rect.width + 20, rect.height + 10), Look.Shade.WithAlpha(0.62f), 44, 24);
        // The wall reaches 14 above the slab's lower edge, as much as its corner radius, so the
        // slab hides its rounded top corners.
        painter.Box(rect with { height = rect.height - roofHeight + 14 }, Look.Wall, 14);
        painter.Box(new Rect(rect.left, slab.bottom - 8, rect.width, 8), Color.Hex("191C28"));
        painter.Box(slab, roofSill, 10);
        painter.Box(slab with { y = slab.y + 5, height = slab.height - 5 }, roof, 10);
    }
}
