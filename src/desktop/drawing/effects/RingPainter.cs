namespace Grimsquad.Desktop.Drawing;

/// <summary>Draws the rings that mark places on the ground.</summary>
internal sealed class RingPainter(EffectBatch batch)
{
    private const float Lift = 0.09f;
    private const int Steps = 40;

    private const float Edge = 0.05f;

    /// <summary>
    /// The ripples of a trembling ring: their height in metres, and their number in radians along the ring and per second.
    /// </summary>
    private const float RippleHeight = 0.3f, Ripples = 108, RippleSpeed = 10;

    private static readonly Color Unlit = Color.Hex("1D1830CC");

    public void Draw(GroundRing ring)
    {
        var center = ring.transform.position + new Vector3(0, Lift, 0);
        float radius = ring.radius, turn = Time.now * ring.spin * Headings.DegreesToRadians;
        if (ring.shine > 0)
            batch.Ring(center, radius * 0.45f, radius, EffectBatch.Paint(ring.color.WithAlpha(0)),
                EffectBatch.Paint(ring.color.WithAlpha(ring.shine * ring.color.a)), Steps);

        DrawArc(ring, center, turn, 1);
        if (ring.hasArrow)
            DrawArrow(center, ring.transform.forward with { Y = 0 }, radius + ring.thickness, ring.color);
        for (int i = 0; i < ring.spikes; i++)
            DrawSpike(center, i * MathF.Tau / ring.spikes + turn, radius + ring.thickness * 0.8f, ring.color);
    }

    /// <summary>Draws the faint part of a ring that shows through a crowd.</summary>
    public void DrawGlimmer(GroundRing ring) =>
        DrawArc(ring, ring.transform.position + new Vector3(0, Lift, 0), Time.now * ring.spin * Headings.DegreesToRadians, ring.glimmer);

    private void DrawArc(GroundRing ring, Vector3 center, float turn, float strength)
    {
        int steps = ring.dashes > 0 ? ring.dashes : Steps;
        float length = MathF.Tau / steps, seen = ring.dashes > 0 ? 0.62f : 1;
        var light = ring.color;
        var dark = ring.dashes > 0 ? ring.color.WithAlpha(ring.color.a * 0.5f) : Color.Mix(Unlit, ring.color, 0.3f);
        uint lit = EffectBatch.Paint(light.WithAlpha(light.a * strength)), unlit = EffectBatch.Paint(dark.WithAlpha(dark.a * strength));
        uint edge = EffectBatch.Paint(Unlit.WithAlpha(0.55f * light.a * strength));
        for (int i = 0; i < steps; i++)
        {
            // The gap between the ends of the arc faces the usual camera.
            float from = turn + MathF.PI * 1.25f + i * length;
            var (a, b) = (OnGround(from), OnGround(from + length * seen));
            if (ring.tremble > 0)
                (a.Y, b.Y) = (Ripple((float)i / steps), Ripple((i + seen) / steps));
            uint paint = i < ring.share * steps ? lit : unlit;
            if (ring.hasEdge)
                Stretch(OnGround(from - Edge / ring.radius), OnGround(from + length * seen + Edge / ring.radius), Edge, edge);
            Stretch(a, b, 0, paint);
        }

        float Ripple(float share) =>
            ring.tremble * RippleHeight / ring.radius * MathF.Max(0, MathF.Sin(ring.tremble * (Ripples * share + RippleSpeed * Time.now)));

        void Stretch(Vector3 a, Vector3 b, float wider, uint paint)
        {
            float inner = ring.radius - wider, outer = ring.radius + ring.thickness + wider;
            batch.Quad(center + a * inner, center + b * inner, center + b * outer, center + a * outer, paint, paint);
        }
    }

    private void DrawArrow(Vector3 center, Vector3 ahead, float from, Color color)
    {
        if (ahead.LengthSquared() < 1e-6f)
            return;
        ahead = Vector3.Normalize(ahead);
        var side = new Vector3(ahead.Z, 0, -ahead.X) * 0.24f;
        var foot = center + ahead * (from + 0.09f);
        uint paint = EffectBatch.Paint(color);
        batch.Triangle(foot + side, foot - side, foot + ahead * 0.36f, paint, paint, EffectBatch.Paint(Color.White.WithAlpha(color.a)));
    }

    private void DrawSpike(Vector3 center, float angle, float from, Color color)
    {
        var ahead = OnGround(angle);
        var side = new Vector3(ahead.Z, 0, -ahead.X) * 0.17f;
        uint paint = EffectBatch.Paint(color);
        batch.Triangle(center + ahead * from - side, center + ahead * from + side, center + ahead * (from + 0.42f),
            paint, paint, EffectBatch.Paint(Color.White.WithAlpha(color.a)));
    }

    private static Vector3 OnGround(float angle)
    {
        var (sin, cos) = MathF.SinCos(angle);
        return new Vector3(sin, 0, cos);
    }
}
