/*
 * Fills the caller's span with the triangles of a splat, a crack or a scorch around the decal's
 * position. Shape picks the lift, which Triangle adds to every corner, and then one figure. The
 * figures are built from Blot, Stroke and Triangle, and the first two also end in Triangle. The
 * decal's seed feeds the random draws, so their order and number decide how a mark looks.
 */
namespace Grimsquad.Desktop.Drawing;

/// <summary>Makes the triangles of one mark on the ground.</summary>
internal ref struct DecalShaper(in Decal decal, Span<Vertex> corners)
{
    private readonly Decal _decal = decal;
    private readonly Generator _chance = new(decal.seed);
    private readonly Span<Vertex> _corners = corners;
    /// <summary>
    /// The corners written so far, and thus the next free index.
    /// </summary>
    private int _count;
    private float _lift;

    public void Shape()
    {
        // Uneven heights keep marks that overlap from flickering.
        _lift = 0.065f + _chance.Range(0, 0.012f);
        switch (_decal.shape)
        {
            case DecalShape.Splat: Splat(); break;
            case DecalShape.Crack: Crack(); break;
            case DecalShape.Scorch: Scorch(); break;
        }
    }

    private void Splat()
    {
        const int Drops = 7;
        float size = _decal.size, thrown = _chance.Range(0, MathF.Tau);
        Blot(default, size, 9);
        for (int i = 0; i < Drops; i++)
        {
            float away = size * _chance.Range(0.9f, 2.4f);
            // Drops that fly farther are smaller: the factor is 0.312 at 0.9 sizes away and 0.132
            // at 2.4.
            Blot(Towards(thrown + _chance.Range(-1.1f, 1.1f)) * away, size * (0.42f - 0.12f * away / size) * _chance.Range(0.5f, 1.1f), 6);
        }
    }

    private void Blot(Vector3 center, float radius, int sides)
    {
        float turn = _chance.Range(0, MathF.Tau), first = _chance.Range(0.82f, 1.16f) * radius;
        var start = center + Towards(turn) * first;
        var last = start;
        for (int i = 1; i <= sides; i++)
        {
            // The last corner reuses the first, because another random radius would leave the
            // outline open.
            var next = i == sides ? start : center + Towards(turn + i * MathF.Tau / sides) * radius * _chance.Range(0.82f, 1.16f);
            Triangle(center, last, next, _decal.color);
            last = next;
        }
    }

    private void Crack()
    {
        const int Arms = 5, Steps = 4;
        for (int arm = 0; arm < Arms; arm++)
        {
            var at = Vector3.Zero;
            // The random part stays below 0.7 of the gap between arms, so no two start in the same
            // direction.
            float direction = (arm + _chance.Range(0, 0.7f)) * MathF.Tau / Arms;
            for (int i = 0; i < Steps; i++)
            {
                direction += _chance.Range(-0.6f, 0.6f);
                var next = at + Towards(direction) * _decal.size / Steps * _chance.Range(0.7f, 1.2f);
                // A piece starts as wide as the one before it ended: 0.07, 0.0525, 0.035 and
                // 0.0175 of the size, then 0 at the tip.
                Stroke(at, next, 0.07f * (1 - (float)i / Steps) * _decal.size, 0.07f * (1 - (i + 1f) / Steps) * _decal.size);
                at = next;
            }
        }
    }

    private void Scorch()
    {
        const int Points = 16;
        float turn = _chance.Range(0, MathF.Tau), near = _decal.size * 0.72f;
        Blot(default, _decal.size * 0.8f, 12);
        for (int i = 0; i < Points; i++)
        {
            // A spike covers half a step to both sides, so the feet of neighbours meet.
            float angle = turn + i * MathF.Tau / Points, half = MathF.PI / Points;
            Triangle(Towards(angle - half) * near,
                Towards(angle + half * _chance.Range(-0.7f, 0.7f)) * _decal.size * _chance.Range(0.85f, 1.2f),
                Towards(angle + half) * near, _decal.color);
        }
    }

    /// <summary>
    /// The places must differ, since normalizing a zero vector gives NaN. The side vector is half a
    /// unit long, which makes the widths full ones.
    /// </summary>
    private void Stroke(Vector3 from, Vector3 to, float startWidth, float endWidth)
    {
        var along = Vector3.Normalize(to - from);
        var side = new Vector3(along.Z, 0, -along.X) / 2;
        Triangle(from - side * startWidth, to - side * endWidth, to + side * endWidth, _decal.color);
        Triangle(from - side * startWidth, to + side * endWidth, from + side * startWidth, _decal.color);
    }

    /// <summary>Corners run clockwise as seen from above.</summary>
    private void Triangle(Vector3 a, Vector3 b, Vector3 c, Color color)
    {
        // Once the span is full, whole triangles are left out silently. A splat takes 9 + 7 * 6 =
        // 51 triangles, or 153 corners.
        if (_count + 3 > _corners.Length)
            return;
        foreach (var corner in (ReadOnlySpan<Vector3>)[a, b, c])
            _corners[_count++] = new Vertex(_decal.position + corner + new Vector3(0, _lift, 0),
                Vector3.UnitY, color.WithAlpha(1).ToBytes());
    }

    private static Vector3 Towards(float angle)
    {
        var (sin, cos) = MathF.SinCos(angle);
        return new Vector3(sin, 0, cos);
    }
}
