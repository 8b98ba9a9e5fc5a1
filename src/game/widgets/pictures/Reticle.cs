namespace Grimsquad.Widgets;

/// <summary>The sight: bone with a dark edge, so that it is seen on everything.</summary>
public sealed class Reticle : Graphic
{
    public float radius = 24;

    public Reticle() => (color, takesPointer) = (Look.Bone, false);

    protected override void Draw(Painter painter)
    {
        Draw(painter, 7, Look.Night.WithAlpha(color.a));
        Draw(painter, 3.5f, color);
    }

    private void Draw(Painter painter, float width, Color paint)
    {
        var middle = rectTransform.rect.center;
        painter.Ring(middle, radius + width / 2, width, paint);
        foreach (var way in (ReadOnlySpan<Vector2>)[Vector2.UnitX, -Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY])
            painter.Line(middle + way * radius, middle + way * (radius + 12), width, paint);
        painter.Disc(middle, width, paint);
    }
}
