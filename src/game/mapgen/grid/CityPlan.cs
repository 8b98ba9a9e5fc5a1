namespace Grimsquad.Mapgen;

/// <summary>
/// The plan of a city on a grid of tiles, made from a seed alone. Each stage seeds <see cref="Chance"/> again, so that it doesn't depend
/// on the draws of earlier stages.
/// </summary>
public sealed partial class CityPlan
{
    /// <summary>The side of a tile in metres. Tile (x, y) has its middle at (5x, 0, 5y) in the world.</summary>
    public const float CellSize = 5;

    private CityPlan(int seed, MapGeneratorSettings settings, int width, int height)
    {
        randomSeed = seed;
        this.settings = settings;
        mapData = new int[width, height];
        roadDirectionMap = new int[width, height];
        replacedTiles = new bool[width, height];
        blockedTiles = new bool[width, height];
    }

    public int randomSeed { get; }
    public MapGeneratorSettings settings { get; }
    public int width => mapData.GetLength(0);
    public int height => mapData.GetLength(1);

    /// <summary>What lies on each tile, made of <see cref="TileCodes"/>.</summary>
    public int[,] mapData { get; }

    /// <summary>The direction of traffic on each tile, in degrees clockwise from up. -1 means no traffic.</summary>
    public int[,] roadDirectionMap { get; }

    /// <summary>Tiles that get a special piece instead of ordinary ground.</summary>
    public bool[,] replacedTiles { get; }

    /// <summary>Tiles where nothing more may be placed.</summary>
    public bool[,] blockedTiles { get; }

    public MapMarkers markers { get; } = new();

    public static CityPlan Generate(int seed, MapGeneratorSettings settings)
    {
        if (settings.MinSectorSize < 6 || settings.MaxSectorSize * 2 >= settings.MinMapSize - 1)
            throw new ArgumentException($"Sectors of {settings.MinSectorSize} to {settings.MaxSectorSize} tiles don't fit "
                + $"a map of {settings.MinMapSize}: they need at least 6 tiles, and two of the largest must leave room for a third.");
        Chance.Seed(seed);
        int width = Chance.Range(settings.MinMapSize, settings.MaxMapSize + 1);
        int height = Chance.Range(settings.MinMapSize, settings.MaxMapSize + 1);
        var map = new CityPlan(seed, settings, width, height);
        map.Plan();
        return map;
    }

    /// <summary>Whether a tile is free pavement, and all tiles around it are free pavement or water: room for a building.</summary>
    public static bool IsPlazaTile(int[,] mapData, bool[,] blockedTiles, int x, int y)
    {
        if (mapData[x, y] != TileCodes.Sidewalk)
            return false;
        for (int i = Math.Max(x - 1, 0); i <= Math.Min(x + 1, mapData.GetLength(0) - 1); i++)
        {
            for (int j = Math.Max(y - 1, 0); j <= Math.Min(y + 1, mapData.GetLength(1) - 1); j++)
            {
                if (blockedTiles[i, j] || mapData[i, j] is not (TileCodes.Sidewalk or TileCodes.Water))
                    return false;
            }
        }
        return true;
    }

    /// <summary>The ground inside the walls, in metres: x along the world's x, y along its z.</summary>
    public Rect GetMapRect()
    {
        int wall = settings.WallSize;
        return new Rect(wall * CellSize, wall * CellSize, (width - 2 * wall - 1) * CellSize, (height - 2 * wall - 1) * CellSize);
    }

    /// <summary>The middle of a tile in the world.</summary>
    public static Vector3 ToWorld(Vector2Int tile) => new(tile.x * CellSize, 0, tile.y * CellSize);

    /// <summary>The tile at a point in the world. It may be outside the map.</summary>
    public static Vector2Int ToTile(Vector3 point) => new((int)MathF.Round(point.X / CellSize), (int)MathF.Round(point.Z / CellSize));

    private void Plan()
    {
        Fill(roadDirectionMap, -1);
        var edgesX = CalculateSectorEdges(width);
        var edgesY = CalculateSectorEdges(height);
        var sectors = CalculateSectorsRectangles(edgesX, edgesY);
        var selected = SelectRoadSectors(edgesX.Count, edgesY.Count);
        Fill(mapData, TileCodes.Sidewalk);
        MarkWideRoadsSectors(sectors, selected);
        SelectAndMarkExitRoads(selected, edgesX, edgesY);
        ApplyWideRoadDistortions(selected, sectors);
        SelectAndMarkWaterSectors(sectors);
        EliminateNarrowWaterAreas();
        SelectAndMarkNarrowRoads();
        SelectAndMarkParkingLots();
        FindAndMarkBridges();
    }

    private static void Fill(int[,] grid, int value)
    {
        for (int x = 0; x < grid.GetLength(0); x++)
        {
            for (int y = 0; y < grid.GetLength(1); y++)
                grid[x, y] = value;
        }
    }

    private bool IsInside(Vector2Int tile) => !MathUtils.IsOutOfBounds(tile, mapData);

    private int this[Vector2Int tile]
    {
        get => mapData[tile.x, tile.y];
        set => mapData[tile.x, tile.y] = value;
    }

    /// <summary>Whether a tile is on the map and contains one of the given parts.</summary>
    private bool Has(Vector2Int tile, int code) => IsInside(tile) && (this[tile] & code) != 0;

    private void SetHeading(Vector2Int tile, int heading) => roadDirectionMap[tile.x, tile.y] = heading;

    private static T TakeOne<T>(List<T> from)
    {
        int index = Chance.Range(0, from.Count);
        var taken = from[index];
        from.RemoveAt(index);
        return taken;
    }

    private static int Nearest(float value) => (int)MathF.Round(value);
}
