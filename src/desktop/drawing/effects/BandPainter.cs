/*
 * Strips are built step by step: both Draw methods walk the points in order and hand each one to
 * AddStep, which joins its two edges to those of the step before. The previous edges and paint
 * live in fields, so _hasLast has to be cleared before each strip, or it would be tied to the last
 * one. Triangles only collect in the shared batch, whose Begin must have set the eye by then.
 */
namespace Grimsquad.Desktop.Drawing;

/// <summary>Draws lines and trails: bands through points.</summary>
internal sealed class BandPainter(EffectBatch batch)
{
    // In metres. Lines are drawn this much nearer to the camera, so that they don't sink into a surface.
    private const float Lift = 0.03f;

    /// <summary>The halo's width, as a multiple of the line's.</summary>
    private const float HaloWidth = 4;

    private Vector3 _lastLeft, _lastRight;
    private uint _lastPaint;
    private bool _hasLast;

    public void Draw(LineRenderer line)
    {
        // From two points on, the divisor of the share in Trace is at least 1.
        if (line.pointCount < 2)
            return;
        // The batch keeps the order of its triangles, so the halo goes beneath the edges, and the
        // line above both.
        if (line.halo.a > 0)
            Trace(line, isHalo: true);
        if (line.edge > 0)
        {
            Trace(line, isHalo: false, side: -1);
            Trace(line, isHalo: false, side: 1);
        }
        Trace(line, isHalo: false);
    }

    /// <param name="side">-1 or 1 draws only the dark edge on that side.</param>
    private void Trace(LineRenderer line, bool isHalo, int side = 0)
    {
        int count = line.pointCount;
        // A closed line visits its first point again: 4 points give 5 steps and 4 bands.
        int last = line.isClosed ? count : count - 1;
        _hasLast = false;
        for (int i = 0; i <= last; i++)
        {
            int before = i > 0 ? i - 1 : line.isClosed ? count - 1 : 0;
            int after = i < count - 1 || line.isClosed ? (i + 1) % count : i;
            float share = (float)i / last;
            // Corners are cut through their middle, however long the stretches on both sides are.
            var point = PointOf(line, i % count);
            var along = DirectionOf(PointOf(line, after) - point) + DirectionOf(point - PointOf(line, before));
            float width = float.Lerp(line.startWidth, line.endWidth, share);
            var color = line.color.At(share);
            if (isHalo)
                AddStep(point, along, width * HaloWidth, EffectBatch.Paint(line.halo.WithAlpha(line.halo.a * color.a)),
                    line.isFlat, isSoft: true);
            else if (side != 0)
                AddStep(point, along, line.edge, EffectBatch.Paint(EffectBatch.Dark.WithAlpha(color.a)), line.isFlat,
                    aside: side * (width + line.edge) / 2);
            else
                AddStep(point, along, width, EffectBatch.Paint(color, line.isAdditive), line.isFlat);
        }
    }

    public void Draw(TrailRenderer trail)
    {
        _hasLast = false;
        for (int i = 0; i < trail.pointCount; i++)
        {
            var (point, age) = trail[i];
            var color = trail.color.At(age);
            // At either end the point stands in for its missing neighbour. A trail of one point
            // has no direction, so AddStep skips it.
            var along = trail[Math.Min(i + 1, trail.pointCount - 1)].point - trail[Math.Max(i - 1, 0)].point;
            AddStep(point, along, float.Lerp(trail.startWidth, trail.endWidth, age),
                EffectBatch.Paint(color.WithAlpha(color.a * trail.alpha), trail.isAdditive), false);
        }
    }

    /// <summary>
    /// Normalizing zero would give NaN. At the ends of an open line one side is zero, and the other
    /// alone sets the direction.
    /// </summary>
    private static Vector3 DirectionOf(Vector3 way) => way == Vector3.Zero ? way : Vector3.Normalize(way);

    private static Vector3 PointOf(LineRenderer line, int index) =>
        line.isLocal ? line.transform.ToWorld(line.points[index]) : line.points[index];

    private void AddStep(Vector3 point, Vector3 along, float width, uint paint, bool isFlat, bool isSoft = false, float aside = 0)
    {
        var across = Vector3.Cross(along, isFlat ? Vector3.UnitY : batch.eye - point);
        float length = across.Length();
        // Without a direction, or with one straight at the eye, the step is left out, and the next
        // joins the last one kept.
        if (length < 1e-6f)
            return;
        across /= length;
        // With a width of 0.2 and an edge of 0.05, aside is 0.125, so the dark band runs from 0.1
        // to 0.15 beside the middle.
        point = batch.TowardsEye(point, Lift) + across * aside;
        across *= width / 2;
        var (left, right) = (point - across, point + across);
        if (_hasLast && isSoft)
        {
            // Each half fades from its paint in the middle to 0, which is fully transparent, at
            // the edge.
            var (last, middle) = ((_lastLeft + _lastRight) / 2, point);
            foreach (var (lastEdge, edge) in (ReadOnlySpan<(Vector3, Vector3)>)[(_lastLeft, left), (_lastRight, right)])
            {
                batch.Triangle(last, middle, edge, _lastPaint, paint, 0);
                batch.Triangle(last, edge, lastEdge, _lastPaint, 0, 0);
            }
        }
        else if (_hasLast)
        {
            batch.Quad(_lastLeft, _lastRight, right, left, _lastPaint, paint);
        }
        _lastLeft = left;
        _lastRight = right;
        _lastPaint = paint;
        _hasLast = true;
    }
}
