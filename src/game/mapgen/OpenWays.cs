/*
 * Holds a grid of walkable tiles and the key points that could be reached from the start at first.
 * TryClose closes tiles on trial, floods the grid again from the start, and undoes the closing if
 * a goal is cut off. Closed tiles stay closed, so the order of calls decides which succeed.
 */
namespace Grimsquad.Mapgen;

/// <summary>Keeps a way open from the player to each objective, as houses and water could enclose a place.</summary>
public sealed class OpenWays
{
    private readonly bool[,] _open;
    private readonly Vector2Int _start;
    private readonly List<Vector2Int> _goals = [];

    public OpenWays(CityPlan map, IReadOnlyList<Vector2Int> keyPoints)
    {
        _open = new bool[map.width, map.height];
        int wall = map.settings.WallSize;
        // The wall and one more tile inside it stay closed: with a wall of 2 and a width of 20, x
        // runs from 3 to 16.
        for (int x = wall + 1; x < map.width - wall - 1; x++)
        {
            for (int y = wall + 1; y < map.height - wall - 1; y++)
                _open[x, y] = map.mapData[x, y] != TileCodes.Water;
        }
        _start = keyPoints[0];
        var reached = Reach();
        foreach (var point in keyPoints)
        {
            // A point cut off from the outset would make each TryClose fail, so it doesn't become
            // a goal.
            if (!MathUtils.IsOutOfBounds(point, reached) && reached[point.x, point.y])
                _goals.Add(point);
        }
    }

    /// <summary>Closes a square of tiles for walking, unless that blocks a way.</summary>
    public bool TryClose(Vector2Int corner, int size) =>
        TryClose([.. from x in Enumerable.Range(corner.x, size) from y in Enumerable.Range(corner.y, size) select new Vector2Int(x, y)]);

    /// <inheritdoc cref="TryClose(Vector2Int, int)"/>
    public bool TryClose(IReadOnlyList<Vector2Int> tiles)
    {
        // Only open tiles are noted, so that undoing doesn't open water, the border or tiles
        // closed earlier.
        var closed = tiles.Where(tile => _open[tile.x, tile.y]).ToList();
        foreach (var (x, y) in closed)
            _open[x, y] = false;
        var reached = Reach();
        if (_goals.TrueForAll(goal => reached[goal.x, goal.y]))
            return true;
        foreach (var (x, y) in closed)
            _open[x, y] = true;
        return false;
    }

    private bool[,] Reach()
    {
        var reached = new bool[_open.GetLength(0), _open.GetLength(1)];
        Stack<Vector2Int> next = new([_start]);
        while (next.TryPop(out var tile))
        {
            // A tile can be pushed by several neighbours. The mark in reached stops repeats, so
            // the search ends.
            if (MathUtils.IsOutOfBounds(tile, _open) || !_open[tile.x, tile.y] || reached[tile.x, tile.y])
                continue;
            reached[tile.x, tile.y] = true;
            foreach (var side in Vector2Int.Sides)
                next.Push(tile + side);
        }
        return reached;
    }
}
