/*
 * Moves points in straight lines over the slabs, in the flat plane of x and z. TryWalk goes from
 * slab to slab through portals until it reaches the target or a wall, and HitSide computes the
 * point where a slab's side stops it. Slide then spends the rest of the move along that wall.
 */
namespace Grimsquad.Platform;

// Straight lines across the slabs.
public sealed partial class Surface
{
    /// <summary>A tolerance in metres, since paths may touch walls.</summary>
    private const float Touch = 1e-3f;

    /// <summary>Moves along the surface and slides along its edge.</summary>
    internal Spot Slide(Spot from, Vector2 to)
    {
        int slab = from.slab;
        // The second walk starts in the slab where the first stopped and keeps only the part along
        // the wall: with (3, 2) left at a wall along (1, 0), it goes 3 sideways. Another wall ends
        // the move.
        if (!TryWalk(ref slab, from.point.Flat(), to, out var at, out var wall))
            TryWalk(ref slab, at, at + wall * Vector2.Dot(to - at, wall), out at, out _);
        return new Spot(ToPoint(at), slab);
    }

    /// <summary>Moves straight from slab to slab. On failure it ends at a wall and returns the wall's direction.</summary>
    private bool TryWalk(ref int slab, Vector2 from, Vector2 to, out Vector2 end, out Vector2 wall)
    {
        var way = to - from;
        // Infinite or NaN if way.Y is 0, but then endsHere is true and it stays unused.
        float slope = way.X / way.Y;
        while (true)
        {
            ref readonly var at = ref _slabs[slab];
            bool isUpward = way.Y > 0;
            ref readonly var border = ref isUpward ? ref at.above : ref at.below;
            bool endsHere = way.Y == 0 || (isUpward ? to.Y <= border.z : to.Y >= border.z);
            float x = endsHere ? to.X : from.X + (border.z - from.Y) * slope;
            float z = endsHere ? to.Y : border.z;
            float left = endsHere ? at.Left(z) : border.left;
            float right = endsHere ? at.Right(z) : border.right;
            if (x < left - Touch || x > right + Touch)
            {
                end = HitSide(at, from, way, x < left, out wall);
                return false;
            }
            if (endsHere)
            {
                end = to;
                wall = default;
                return true;
            }
            int next = -1;
            // Needs portals sorted from left to right: the first one that doesn't end before x
            // decides, and a gap before it is wall.
            for (int i = border.firstPortal; i < border.endPortal; i++)
            {
                ref readonly var portal = ref _portals[i];
                if (x > portal.right + Touch)
                    continue;
                if (x >= portal.left - Touch)
                    next = isUpward ? portal.upperSlab : portal.lowerSlab;
                break;
            }
            if (next < 0)
            {
                end = new Vector2(x, z);
                wall = Vector2.UnitX;
                return false;
            }
            slab = next;
        }
    }

    /// <summary>
    /// Intersects the way with the side by cross products: from (0, 0), way (2, 0) meets a side
    /// from (1, -1) to (1, 1) at progress 2 / 4, so at (1, 0).
    /// </summary>
    private static Vector2 HitSide(in Slab slab, Vector2 from, Vector2 way, bool isLeft, out Vector2 wall)
    {
        var start = new Vector2(isLeft ? slab.below.left : slab.below.right, slab.below.z);
        var side = new Vector2(isLeft ? slab.above.left : slab.above.right, slab.above.z) - start;
        wall = Vector2.Normalize(side);
        float across = way.X * side.Y - way.Y * side.X;
        var offset = start - from;
        float progress = (offset.X * side.Y - offset.Y * side.X) / across;
        return from + way * Math.Clamp(progress, 0, 1);
    }
}
