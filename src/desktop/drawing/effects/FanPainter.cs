namespace Grimsquad.Desktop.Drawing;

/// <summary>Draws fans of light on the ground: a faint surface with a brighter edge, which shows on light paving, too.</summary>
internal sealed class FanPainter(EffectBatch batch)
{
    // In metres.
    private const float Lift = 0.08f, EdgeWidth = 0.07f;

    /// <summary>The opacity of the surface at its source and at its end, and of the edge.</summary>
    private const float Source = 0.34f, End = 0.16f, Edge = 0.6f;

    public void Draw(GroundFan fan)
    {
        if (fan.alpha <= 0)
            return;
        var source = fan.transform.position with { Y = Lift };
        uint near = PaintOf(fan, Source), far = PaintOf(fan, End), edge = PaintOf(fan, Edge);
        var last = source;
        for (int i = 0; i < fan.rays.Length; i++)
        {
            var end = source + fan.DirectionOf(i) * fan.rays[i];
            if (i > 0)
                batch.Triangle(source, last, end, near, far, far);
            DrawEdge(last, end, edge);
            last = end;
        }
        DrawEdge(last, source, edge);
    }

    private void DrawEdge(Vector3 from, Vector3 to, uint paint)
    {
        var way = to - from;
        if (way.LengthSquared() < 1e-6f)
            return;
        var inwards = Vector3.Normalize(new Vector3(way.Z, 0, -way.X)) * EdgeWidth;
        batch.Quad(from, to, to + inwards, from + inwards, paint, paint);
    }

    private static uint PaintOf(GroundFan fan, float opacity) => EffectBatch.Paint(fan.color.WithAlpha(opacity * fan.alpha));
}
