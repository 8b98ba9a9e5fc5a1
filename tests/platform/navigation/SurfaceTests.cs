/*
 * Tests the walkable surface directly, without a world or agents. Each test builds a Surface from
 * blocks and asks it for paths, nearest spots, rays or a written plan. Expected numbers rest on a
 * clearance of 0.4 between a body's centre and any wall or edge. Random cities are checked against
 * a slower search that tries the walls' corners as turning points and uses the surface's own rays
 * to see which of them connect.
 */
namespace Grimsquad.Tests.NavigationTests;

public class SurfaceTests
{
    private static readonly Block Ground = new(new Vector3(0, -0.5f, 0), new Vector3(40, 1, 40));
    /// <summary>
    /// Filled by FindPath, which replaces what an earlier call left in it.
    /// </summary>
    private readonly List<Vector3> _path = [];

    [Fact]
    public void APathTurnsAtAWallsEnds()
    {
        var surface = new Surface([Ground, Wall(0, 0, 10, 1)]);

        Assert.Equal(PathStatus.Complete, surface.FindPath(new Vector3(1, 0, -5), new Vector3(1, 0, 5), _path));
        // The corners are half the wall plus the clearance: 5 + 0.4 and 0.5 + 0.4. From x = 1 the
        // right end is the nearer one.
        Assert.Equal([new(1, 0, -5), new(5.4f, 0, -0.9f), new(5.4f, 0, 0.9f), new(1, 0, 5)], _path, Near);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void PathsAreTheShortestThereAre(bool areTurned)
    {
        // The fixed seed builds the same cities on every run.
        var chance = new Generator(7);
        int complete = 0;
        for (int city = 0; city < 30; city++)
        {
            List<Block> blocks = [Ground];
            List<Vector3> turns = [];
            for (int i = 0; i < 16; i++)
            {
                var block = Wall(chance.Range(-15, 16), chance.Range(-15, 16), chance.Range(1, 5) * 2, chance.Range(1, 5) * 2)
                    with { heading = areTurned ? chance.Range(0, 90) : 0 };
                blocks.Add(block);
                // A turning point must lie just outside the blocked area, hence 0.401 for a
                // clearance of 0.4. Turned walls get a wider 0.5, which makes the expected length
                // an upper limit rather than the exact one.
                AddCorners(block, areTurned ? 0.5f : 0.401f, turns);
            }
            var surface = new Surface(blocks.ToArray());
            var (from, to) = (new Vector3(-19.5f, 0, chance.Range(-19, 20)), new Vector3(19.5f, 0, chance.Range(-19, 20)));
            float expected = MeasureByAllTurns(surface, [from, to, .. turns]);
            if (surface.FindPath(from, to, _path) != PathStatus.Complete)
            {
                // Where no complete path is found, the slow search must have failed as well.
                Assert.Equal(float.MaxValue, expected);
                continue;
            }
            complete++;
            // The slow search can miss a narrow passage in which its corner points are blocked.
            // Such a path counts as complete but has no length to compare with.
            if (expected < float.MaxValue)
                Assert.InRange(Length(_path), areTurned ? Vector3.Distance(from, to) : expected - 0.05f, expected + 0.01f);
        }
        // Guards against a test that passes because nearly every city is blocked.
        Assert.InRange(complete, 20, 30);
    }

    [Theory]
    [InlineData(0.7f, false)]
    [InlineData(1.0f, true)]
    public void AGapMustBeAsWideAsABody(float gap, bool isPassed)
    {
        // The inner ends lie at plus and minus gap / 2 and the outer ends beyond the ground. A
        // body needs 2 * 0.4 = 0.8, so 0.7 is too narrow and 1.0 is enough.
        var surface = new Surface([Ground, Wall(-10 - gap / 2, 0, 20, 1), Wall(10 + gap / 2, 0, 20, 1)]);
        surface.FindPath(new Vector3(0, 0, -5), new Vector3(0, 0, 5), _path);

        Assert.Equal(isPassed, _path[^1].Z > 0);
    }

    [Fact]
    public void ATurnedWallKeepsItsDistanceAndItsShape()
    {
        var surface = new Surface([Ground, Wall(0, 0, 10, 1) with { heading = 30 }]);
        var along = Headings.ToDirection(30 + 90);
        var across = Headings.ToDirection(30);

        for (float at = -4.5f; at < 4.5f; at += 0.5f)
        {
            // The probe lies inside the wall, 0.2 off its middle line, so the answer must be moved
            // out to the same side, to about 0.5 + 0.4 = 0.9.
            Assert.True(surface.TryFind(along * at + across * 0.2f, 2, out var spot));
            Assert.InRange(Vector3.Dot(spot.point, across), 0.75f, 1.05f);
        }
    }

    [Fact]
    public void APathToAnUnreachableGoalEndsNearIt()
    {
        // Four overlapping walls close the room. Its outer face is at x = 6.5, so the nearest spot
        // outside is 6.1.
        Block[] room = [Wall(10, 7, 7, 1), Wall(10, 13, 7, 1), Wall(7, 10, 1, 7), Wall(13, 10, 1, 7)];
        var surface = new Surface([Ground, .. room]);

        Assert.Equal(PathStatus.Partial, surface.FindPath(new Vector3(0, 0, 10), new Vector3(9, 0, 10), _path));
        Assert.Equal(new Vector3(6.1f, 0, 10), _path[^1], Near);
        Assert.Equal(PathStatus.Partial, surface.FindPath(Vector3.Zero, new Vector3(0, 0, 90), _path));
        Assert.Equal(new Vector3(0, 0, 19.6f), _path[^1], Near);
        // A start off the ground gives no path at all, unlike a goal off the ground, which is
        // replaced by the nearest edge.
        Assert.Equal(PathStatus.Invalid, surface.FindPath(new Vector3(0, 0, 90), Vector3.Zero, _path));
        Assert.Empty(_path);
    }

    [Fact]
    public void ARayEndsAtTheFirstWall()
    {
        var surface = new Surface([Ground, Wall(0, 0, 10, 1), Wall(0, 8, 4, 1)]);
        surface.TryFind(new Vector3(1, 0, -5), 0, out var spot);

        Assert.True(surface.Raycast(spot, new Vector3(1, 0, 12), out var hit));
        Assert.Equal(new Vector3(1, 0, -0.9f), hit, Near);
        // The edge of the ground stops a ray as a wall does, at 20 - 0.4.
        Assert.True(surface.Raycast(spot, new Vector3(50, 0, -5), out hit));
        Assert.Equal(new Vector3(19.6f, 0, -5), hit, Near);
        // The ray crosses z = -0.9 at about x = 7.4, clear of the corner at 5.4. Without a hit,
        // the out value is the target itself.
        Assert.False(surface.Raycast(spot, new Vector3(12, 0, 2), out hit));
        Assert.Equal(new Vector3(12, 0, 2), hit, Near);
    }

    [Fact]
    public void OnlyObstaclesBlockTheGround()
    {
        var spot = new Vector3(5, 0, 5);
        Assert.True(IsFree(new Block(spot with { Y = 0.1f }, new Vector3(2, 0.2f, 2)))); // a kerb
        Assert.True(IsFree(new Block(spot with { Y = 3 }, new Vector3(2, 1, 2)))); // a sign overhead
        Assert.False(IsFree(new Block(spot with { Y = 0.5f }, new Vector3(2, 1, 2))));
        Assert.False(IsFree(new Block(spot with { Y = -0.5f }, new Vector3(2, 1, 2), isWalkable: false))); // water

        // The search radius of 0.5 is smaller than the block's half width of 1, so free ground
        // beside the block cannot be mistaken for a free spot.
        bool IsFree(Block block) => new Surface([Ground, block]).TryFind(spot, 0.5f, out _);
    }

    [Fact]
    public void ThePlanCanBeWrittenAndLiesWhereTheGroundIs()
    {
        var surface = new Surface([new Block(new Vector3(2, -0.5f, 501), new Vector3(4, 1, 2)), Wall(1.5f, 501.5f, 1, 1)]);
        var text = new StringWriter();
        surface.Write(text, 1);

        // Four columns by two rows, with z growing downwards: the wall covers x 1 to 2 and z 501
        // to 502, hence the second cell of the second row.
        Assert.Equal("4 2 1\n....\n.#..\n", text.ToString());
        Assert.True(surface.TryFind(new Vector3(3, 0, 501), 0, out _));
        Assert.False(new Surface([]).TryFind(Vector3.Zero, 100, out _));
    }

    private static Block Wall(float x, float z, float width, float depth) => new(new Vector3(x, 2, z), new Vector3(width, 4, depth));

    private static void AddCorners(Block block, float margin, List<Vector3> into)
    {
        var ahead = Headings.ToDirection(block.heading) * (block.size.Z / 2 + margin);
        var right = Headings.ToDirection(block.heading + 90) * (block.size.X / 2 + margin);
        var center = block.center with { Y = 0 };
        into.AddRange([center + ahead + right, center + ahead - right, center - ahead + right, center - ahead - right]);
    }

    private static float Length(List<Vector3> path) => path.Zip(path.Skip(1), Vector3.Distance).Sum();

    private static bool Near(Vector3 a, Vector3 b) => Vector3.Distance(a, b) < 0.02f;

    /// <summary>The length of the shortest path from the first point to the second through any of the others, by brute force.</summary>
    private static float MeasureByAllTurns(Surface surface, Vector3[] points)
    {
        // The largest value means not reached yet, and it is what the caller gets if no way
        // exists.
        var lengths = Enumerable.Repeat(float.MaxValue, points.Length).ToArray();
        var open = new PriorityQueue<int, float>([(0, 0)]);
        lengths[0] = 0;
        while (open.TryDequeue(out int at, out _))
        {
            // Corners that fall inside another wall or off the ground lead nowhere.
            if (!surface.TryFind(points[at], 0, out var spot))
                continue;
            for (int next = 0; next < points.Length; next++)
            {
                float length = lengths[at] + Vector3.Distance(points[at], points[next]);
                // The cheap comparison comes first and spares the ray. A point may be queued again
                // when a shorter way turns up; its older entry then finds nothing to improve.
                if (length >= lengths[next] || surface.Raycast(spot, points[next], out _))
                    continue;
                lengths[next] = length;
                open.Enqueue(next, length);
            }
        }
        // Relies on the caller putting the goal second in the array.
        return lengths[1];
    }
}
