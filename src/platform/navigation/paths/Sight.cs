namespace Grimsquad.Platform;

/// <summary>Looks from a point through the surrounding portals for the corners at which a path from there can turn.</summary>
internal sealed class Sight(Slab[] slabs, Portal[] portals, Corner[] corners)
{
    private const float Touch = 1e-3f;

    private int[] _seen = new int[256];
    private int _count;
    private Vector2 _eye;

    /// <summary>The number of portals examined so far.</summary>
    public long work { get; private set; }

    public ReadOnlySpan<int> seen => _seen.AsSpan(0, _count);

    public void LookFrom(Vector2 eye, int slab)
    {
        _count = 0;
        ref readonly var from = ref slabs[slab];
        // A point exactly on a portal's line would see nothing through it.
        _eye = new Vector2(eye.X, Math.Clamp(eye.Y, from.below.z + Touch, from.above.z - Touch));
        LookAcross(from.above, isUpward: true);
        LookAcross(from.below, isUpward: false);
    }

    public void LookFrom(int corner)
    {
        _count = 0;
        _eye = corners[corner].place;
        int portal = corners[corner].portal;
        ref readonly var lower = ref slabs[portals[portal].lowerSlab];
        ref readonly var upper = ref slabs[portals[portal].upperSlab];
        LookAcross(upper.above, isUpward: true);
        LookAcross(lower.below, isUpward: false);
        LookAside(lower.above, upper.below, portal);
    }

    private void LookAcross(in Border border, bool isUpward) =>
        Look(border, isUpward, border.left, border.right, float.MinValue, float.MaxValue);

    /// <summary>
    /// Looks through the portals of a border, part of which is visible. If a ray at the edge of the view touches a corner, other corners
    /// behind it on the same ray are skipped, since the path there leads past the first one.
    /// </summary>
    private void Look(in Border border, bool isUpward, float left, float right, float leftRay, float rightRay)
    {
        for (int i = border.firstPortal; i < border.endPortal; i++)
        {
            ref readonly var portal = ref portals[i];
            if (portal.right <= left)
                continue;
            if (portal.left >= right)
                return;
            work++;
            if (portal.leftCorner >= 0 && portal.left >= leftRay)
                See(portal.leftCorner);
            if (portal.rightCorner >= 0 && portal.right <= rightRay)
                See(portal.rightCorner);

            ref readonly var next = ref isUpward ? ref slabs[portal.upperSlab].above : ref slabs[portal.lowerSlab].below;
            if (next.portalCount == 0)
                continue;
            float spread = (next.z - _eye.Y) / (portal.z - _eye.Y);
            float nextLeftRay = _eye.X + (Math.Max(left, portal.left) - _eye.X) * spread;
            float nextRightRay = _eye.X + (Math.Min(right, portal.right) - _eye.X) * spread;
            float nextLeft = Math.Max(next.left, nextLeftRay);
            float nextRight = Math.Min(next.right, nextRightRay);
            if (nextLeft < nextRight)
                Look(next, isUpward, nextLeft, nextRight, nextLeftRay - Touch, nextRightRay + Touch);
        }
    }

    /// <summary>Looks along a line for the next corner on either side.</summary>
    private void LookAside(in Border lower, in Border upper, int portal)
    {
        int left = -1;
        int right = -1;
        int first = Math.Min(lower.firstPortal, upper.firstPortal);
        int end = Math.Max(lower.endPortal, upper.endPortal);
        for (int i = Math.Max(first, portal - 1); i < Math.Min(end, portal + 2); i++)
        {
            Compare(portals[i].leftCorner, ref left, ref right);
            Compare(portals[i].rightCorner, ref left, ref right);
        }
        if (left >= 0 && !seen.Contains(left))
            See(left);
        if (right >= 0 && !seen.Contains(right))
            See(right);
    }

    private void Compare(int corner, ref int left, ref int right)
    {
        if (corner < 0)
            return;
        float x = corners[corner].place.X;
        if (x < _eye.X && (left < 0 || x > corners[left].place.X))
            left = corner;
        if (x > _eye.X && (right < 0 || x < corners[right].place.X))
            right = corner;
    }

    private void See(int corner)
    {
        ref readonly var seen = ref corners[corner];
        if (!seen.IsPassedBy(seen.place - _eye))
            return;
        if (_count == _seen.Length)
            Array.Resize(ref _seen, _count * 2);
        _seen[_count++] = corner;
    }
}
