namespace Grimsquad.Desktop.Drawing;

/// <summary>Draws fans of light on the ground: a surface with a bright edge, and a dark line around it for light paving.</summary>
internal sealed class FanPainter(EffectBatch batch)
{
    // In metres.
    private const float Lift = 0.08f, EdgeWidth = 0.09f, RimWidth = 0.05f;

    /// <summary>The opacity of the surface at its source and at its end, of the edge, and of the dark line.</summary>
    private const float Source = 0.42f, End = 0.28f, Edge = 0.95f, Rim = 0.45f;

    public void Draw(GroundFan fan)
    {
        if (fan.alpha <= 0)
            return;
        var source = fan.transform.position with { Y = Lift };
        uint near = PaintOf(fan, Source), far = PaintOf(fan, End), edge = PaintOf(fan, Edge);
        uint rim = EffectBatch.Paint(EffectBatch.Dark.WithAlpha(Rim * fan.alpha));
        var last = source;
        for (int i = 0; i < fan.rays.Length; i++)
        {
            var end = source + fan.DirectionOf(i) * fan.rays[i];
            if (i > 0)
                batch.Triangle(source, last, end, near, far, far);
            DrawEdge(last, end, edge, rim);
            last = end;
        }
        DrawEdge(last, source, edge, rim);
    }

    private void DrawEdge(Vector3 from, Vector3 to, uint paint, uint rim)
    {
        var way = to - from;
        if (way.LengthSquared() < 1e-6f)
            return;
        var side = Vector3.Normalize(new Vector3(way.Z, 0, -way.X));
        var (inwards, outwards) = (side * EdgeWidth, -side * RimWidth);
        batch.Quad(from, to, to + inwards, from + inwards, paint, paint);
        batch.Quad(from, to, to + outwards, from + outwards, rim, rim);
    }

    private static uint PaintOf(GroundFan fan, float opacity) => EffectBatch.Paint(fan.color.WithAlpha(opacity * fan.alpha));
}
