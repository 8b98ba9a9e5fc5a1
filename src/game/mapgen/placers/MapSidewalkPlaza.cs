namespace Grimsquad.Mapgen;

/// <summary>A connected area of pavement that buildings can stand on.</summary>
public sealed class MapSidewalkPlaza
{
    private MapSidewalkPlaza(List<Vector2Int> tiles)
    {
        tiles.Sort(static (a, b) => a.x != b.x ? a.x - b.x : a.y - b.y);
        TilePoints = tiles;
        Vector2Int min = tiles[0], max = tiles[0];
        foreach (var tile in tiles)
            (min, max) = (Vector2Int.Min(min, tile), Vector2Int.Max(max, tile));
        Bounds = new RectInt(min.x, min.y, max.x - min.x + 1, max.y - min.y + 1);
    }

    public RectInt Bounds { get; }

    /// <summary>Ordered by x, then y.</summary>
    public IReadOnlyList<Vector2Int> TilePoints { get; }

    /// <summary>All connected areas of a grid, ordered by their first tile. Tiles that touch only at a corner aren't connected.</summary>
    public static List<MapSidewalkPlaza> FindAll(bool[,] free)
    {
        var left = (bool[,])free.Clone();
        List<MapSidewalkPlaza> plazas = [];
        for (int x = 0; x < left.GetLength(0); x++)
        {
            for (int y = 0; y < left.GetLength(1); y++)
            {
                if (left[x, y])
                    plazas.Add(new MapSidewalkPlaza(TakeConnected(left, new(x, y))));
            }
        }
        return plazas;
    }

    private static List<Vector2Int> TakeConnected(bool[,] left, Vector2Int first)
    {
        List<Vector2Int> tiles = [first];
        left[first.x, first.y] = false;
        for (int i = 0; i < tiles.Count; i++)
        {
            foreach (var direction in Vector2Int.Sides)
            {
                var tile = tiles[i] + direction;
                if (MathUtils.IsOutOfBounds(tile, left) || !left[tile.x, tile.y])
                    continue;
                left[tile.x, tile.y] = false;
                tiles.Add(tile);
            }
        }
        return tiles;
    }
}
