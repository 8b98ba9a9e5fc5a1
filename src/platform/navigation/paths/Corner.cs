namespace Grimsquad.Platform;

/// <summary>An end of a portal with an obstacle behind it, around which paths can turn.</summary>
internal struct Corner
{
    public Vector2 place;

    /// <summary>The directions of the two walls that start at the corner.</summary>
    public Vector2 wall, otherWall;

    /// <summary>The direction between the two walls, into the obstacle.</summary>
    public Vector2 inward;

    public int portal;

    /// <summary>Whether a straight path in this direction touches the corner without entering the obstacle.</summary>
    public readonly bool IsPassedBy(Vector2 way)
    {
        float side = way.X * wall.Y - way.Y * wall.X;
        float otherSide = way.X * otherWall.Y - way.Y * otherWall.X;
        return Math.Min(side, otherSide) > -1e-3f || Math.Max(side, otherSide) < 1e-3f;
    }

    /// <summary>On which side of a path through the corner the obstacle lies: 0 or 1.</summary>
    public readonly int SideOf(Vector2 way) => way.X * inward.Y > way.Y * inward.X ? 1 : 0;

    /// <summary>Finds the corners at the ends of all portals and stores their numbers in the portals.</summary>
    public static Corner[] FindAll(Slab[] slabs, Portal[] portals)
    {
        List<Corner> corners = [];
        for (int i = 0; i < portals.Length; i++)
        {
            ref var portal = ref portals[i];
            ref readonly var lower = ref slabs[portal.lowerSlab];
            ref readonly var upper = ref slabs[portal.upperSlab];
            portal.leftCorner = Add(corners, i, -1, new Vector2(portal.left, portal.z),
                new Vector2(lower.below.left, lower.below.z), lower.above.left,
                upper.below.left, new Vector2(upper.above.left, upper.above.z));
            portal.rightCorner = Add(corners, i, 1, new Vector2(portal.right, portal.z),
                new Vector2(lower.below.right, lower.below.z), lower.above.right,
                upper.below.right, new Vector2(upper.above.right, upper.above.z));
        }
        return corners.ToArray();
    }

    /// <summary>Adds a corner if the wall, which may jump sideways at the portal's line, bends around an obstacle there.</summary>
    private static int Add(List<Corner> corners, int portal, int side, Vector2 place, Vector2 start, float x, float nextX, Vector2 end)
    {
        var down = Vector2.Normalize(start - new Vector2(x, place.Y));
        var up = Vector2.Normalize(end - new Vector2(nextX, place.Y));
        var aside = new Vector2(side, 0);
        float leap = (nextX - x) * side;
        if (leap == 0 && (down.X + up.X) * side < 1e-4f)
            return -1;
        var wall = leap < 0 ? up : down;
        var otherWall = leap == 0 ? up : aside;
        corners.Add(new Corner
        {
            place = place,
            wall = wall,
            otherWall = otherWall,
            inward = Vector2.Normalize(wall + otherWall),
            portal = portal,
        });
        return corners.Count - 1;
    }
}
