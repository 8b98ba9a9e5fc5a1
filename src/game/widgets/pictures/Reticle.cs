namespace Grimsquad.Widgets;

/// <summary>
/// The crosshair, light with a dark edge so that it is visible on any ground. An outer ring shows the progress of reloading.
/// </summary>
public sealed class Reticle : Graphic
{
    private const float Outside = 20;
    private const int Dashes = 24;
    private static readonly Vector2 Slash = Vector2.Normalize(Vector2.One);

    public float radius = 24;

    /// <summary>Progress of reloading, from 0 to 1; null otherwise.</summary>
    public float? refilled;

    /// <summary>The radius of the ring that shows it.</summary>
    public float refillRadius => radius + Outside;

    /// <summary>Whether shots don't reach the place. Then the crosshair is crossed out.</summary>
    public bool isBlocked;

    public Reticle() => (color, takesPointer) = (Look.Bone, false);

    protected override void Draw(Painter painter)
    {
        Draw(painter, 7, Look.Night.WithAlpha(color.a));
        Draw(painter, 3.5f, color);
        if (refilled is not { } full)
            return;
        for (int i = 0; i < Dashes; i++)
        {
            var (from, to) = (Way(i + 0.15f), Way(i + 0.85f));
            var middle = rectTransform.rect.center;
            painter.Line(middle + from * refillRadius, middle + to * refillRadius, 9, Look.Night.WithAlpha(color.a));
            painter.Line(middle + from * refillRadius, middle + to * refillRadius, 5,
                i < full * Dashes ? Look.Lamp : Look.Soft.WithAlpha(0.35f));
        }

        static Vector2 Way(float dash)
        {
            var (sin, cos) = MathF.SinCos(dash * MathF.Tau / Dashes);
            return new Vector2(sin, cos);
        }
    }

    private void Draw(Painter painter, float width, Color paint)
    {
        var middle = rectTransform.rect.center;
        painter.Ring(middle, radius + width / 2, width, paint);
        foreach (var way in (ReadOnlySpan<Vector2>)[Vector2.UnitX, -Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY])
            painter.Line(middle + way * radius, middle + way * (radius + 12), width, paint);
        if (!isBlocked)
            painter.Disc(middle, width, paint);
        else
            painter.Line(middle - Slash * radius, middle + Slash * radius, width, paint);
    }
}
