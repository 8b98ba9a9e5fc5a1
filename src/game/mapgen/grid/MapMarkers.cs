namespace Grimsquad.Mapgen;

/// <summary>Tiles that later steps build something special on. Both tiles of a pair follow each other.</summary>
public sealed class MapMarkers
{
    /// <summary>The lower left tile of each crossing of two wide roads.</summary>
    public readonly List<Vector2Int> intersections = [];

    /// <summary>Pairs: both lanes of a road where it leaves the map.</summary>
    public readonly List<Vector2Int> exitRoads = [];

    /// <summary>Pairs: the middle of each place where a wide road shifts sideways.</summary>
    public readonly List<Vector2Int> distortions = [];

    /// <summary>Pairs: the last tile of a narrow road and the one that it leads to, which may lie off the map.</summary>
    public readonly List<Vector2Int> narrowRoadsEnds = [];
    public readonly List<Vector2Int> narrowRoadsStarts = [];

    /// <summary>Pairs: the ends of a row of parked cars.</summary>
    public readonly List<Vector2Int> parkings = [];

    /// <summary>Pairs: the ends of one side of a bridge, from the map's edge to the land.</summary>
    public readonly List<Vector2Int> bridges = [];

    /// <summary>Parked cars in steps of two tiles: the first tile, and the direction of the second.</summary>
    public IEnumerable<(Vector2Int tile, Vector2Int along)> ParkingPairs()
    {
        for (int i = 0; i < parkings.Count; i += 2)
        {
            var length = parkings[i + 1] - parkings[i];
            var along = MathUtils.NormalizeDirection(length);
            int steps = Math.Max(Math.Abs(length.x), Math.Abs(length.y));
            for (int j = 0; j < steps; j += 2)
                yield return (parkings[i] + along * j, along);
        }
    }

    public IEnumerable<(string name, List<Vector2Int> tiles)> All =>
    [
        (nameof(intersections), intersections), (nameof(exitRoads), exitRoads), (nameof(distortions), distortions),
        (nameof(narrowRoadsEnds), narrowRoadsEnds), (nameof(narrowRoadsStarts), narrowRoadsStarts), (nameof(parkings), parkings),
        (nameof(bridges), bridges),
    ];
}
