namespace Grimsquad.Platform;

/// <summary>An end of a portal around which a way may turn, because something stands there.</summary>
internal struct Corner
{
    public Vector2 place;

    /// <summary>The directions in which the two walls that meet here lead away.</summary>
    public Vector2 wall, otherWall;

    /// <summary>The direction between the two, into what stands here.</summary>
    public Vector2 inward;

    public int portal;

    /// <summary>Whether a straight way through the corner passes by what stands there.</summary>
    public readonly bool IsPassedBy(Vector2 way)
    {
        float side = way.X * wall.Y - way.Y * wall.X;
        float otherSide = way.X * otherWall.Y - way.Y * otherWall.X;
        return Math.Min(side, otherSide) > -1e-3f || Math.Max(side, otherSide) < 1e-3f;
    }

    /// <summary>On which side of a way through the corner something stands: 0 or 1.</summary>
    public readonly int SideOf(Vector2 way) => way.X * inward.Y > way.Y * inward.X ? 1 : 0;

    /// <summary>Finds the corners at the ends of all portals, and notes them there.</summary>
    public static Corner[] FindAll(Slab[] slabs, Portal[] portals)
    {
        List<Corner> corners = [];
        for (int i = 0; i < portals.Length; i++)
        {
            ref var portal = ref portals[i];
            ref readonly var lower = ref slabs[portal.lowerSlab];
            ref readonly var upper = ref slabs[portal.upperSlab];
            portal.leftCorner = Add(corners, i, -1, new Vector2(portal.left, portal.z),
                new Vector2(lower.below.left, lower.below.z), lower.above.left, upper.below.left, new Vector2(upper.above.left, upper.above.z));
            portal.rightCorner = Add(corners, i, 1, new Vector2(portal.right, portal.z),
                new Vector2(lower.below.right, lower.below.z), lower.above.right, upper.below.right, new Vector2(upper.above.right, upper.above.z));
        }
        return corners.ToArray();
    }

    /// <summary>Looks at a wall that comes from below, perhaps leaps sideways on the portal's line, and goes on up.</summary>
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
