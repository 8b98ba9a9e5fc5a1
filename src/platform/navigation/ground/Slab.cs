namespace Grimsquad.Platform;

/// <summary>
/// A convex piece of walkable ground between two lines of constant z. Slabs touch only along these lines, where a <see cref="Portal"/>
/// connects them.
/// </summary>
internal struct Slab
{
    public Border below, above;

    /// <summary>Slabs with the same number are connected; -1 marks ground too small to stand on.</summary>
    public int island;

    public readonly float Left(float z) => below.left + (above.left - below.left) * Progress(z);
    public readonly float Right(float z) => below.right + (above.right - below.right) * Progress(z);

    public readonly bool Contains(Vector2 point) =>
        point.Y >= below.z && point.Y <= above.z && point.X >= Left(point.Y) && point.X <= Right(point.Y);

    public readonly Vector2 Nearest(Vector2 point)
    {
        float z = Math.Clamp(point.Y, below.z, above.z);
        if (point.X < Left(z))
            return NearestOnSide(point, below.left, above.left);
        if (point.X > Right(z))
            return NearestOnSide(point, below.right, above.right);
        return new Vector2(point.X, z);
    }

    private readonly float Progress(float z) => (z - below.z) / (above.z - below.z);

    private readonly Vector2 NearestOnSide(Vector2 point, float xBelow, float xAbove)
    {
        var start = new Vector2(xBelow, below.z);
        var side = new Vector2(xAbove, above.z) - start;
        return start + side * Math.Clamp(Vector2.Dot(point - start, side) / side.LengthSquared(), 0, 1);
    }
}

/// <summary>The lower or upper edge of a slab, with its portals from left to right.</summary>
internal struct Border
{
    public float z, left, right;
    public int firstPortal, portalCount;
    public readonly int endPortal => firstPortal + portalCount;
}

/// <summary>The part of a line along which two slabs touch.</summary>
internal struct Portal
{
    public float z, left, right;
    public int lowerSlab, upperSlab;

    /// <summary>The corners at the ends, or -1 where there is nothing to walk around.</summary>
    public int leftCorner, rightCorner;
}
