/*
 * Lays narrow roads in rounds, each starting from a random tile among those farthest from roads,
 * water and the map's edge. From that tile one arm leads out and another leads in, both running
 * straight to a road or off the map. Distances are measured anew in each round, because the roads
 * just laid split the blocks. Tiles, headings and the markers of the roads' ends are written to
 * the plan itself.
 */
namespace Grimsquad.Mapgen;

// One-way roads of a single tile run through the largest blocks.
public sealed partial class CityPlan
{
    private const int SmallestDistance = 5;
    private static readonly Vector2Int[] Directions = [Vector2Int.Down, Vector2Int.Left, Vector2Int.Up, Vector2Int.Right];

    private void SelectAndMarkNarrowRoads()
    {
        Chance.Seed(randomSeed);
        List<Vector2Int> farthest = [];
        var banned = new bool[width, height];
        int best;
        do
        {
            var distances = CalculateRoadDistanceMap();
            best = CalculatePointsFarthestFromRoads(distances, farthest, banned);
            if (farthest.Count == 0)
                return;
            var point = Chance.Pick(farthest);
            var directions = Directions.Where(direction => IsNarrowRoadDirectionValid(point, direction)).ToList();
            // One direction is needed for the way out and another for the way in. Without both,
            // the surroundings are banned so that the next round looks elsewhere; "continue" still
            // tests the loop's condition first.
            if (directions.Count < 2)
            {
                Ban(banned, point);
                continue;
            }

            this[point] = TileCodes.Road;
            var exit = TakeOne(directions);
            MarkNarrowRoadInDirection(point + exit, exit, distances, forward: true);
            var entry = TakeOne(directions);
            MarkNarrowRoadInDirection(point + entry, entry, distances, forward: false);
            int to = MathUtils.Vector2IntToRotation(exit), from = MathUtils.Vector2IntToRotation(-entry);
            // The bend gets the heading midway between driving in and driving out: 0 and 90 give
            // 45. For 0 and 270 the mean would be 135, which is the opposite way, hence 315.
            SetHeading(point, Math.Abs(to - from) == 270 ? 315 : (to + from) / 2);
        }
        while (best >= SmallestDistance);
    }

    private static void Ban(bool[,] banned, Vector2Int center)
    {
        for (int x = center.x - 2; x <= center.x + 2; x++)
        {
            for (int y = center.y - 2; y <= center.y + 2; y++)
            {
                if (!MathUtils.IsOutOfBounds(new(x, y), banned))
                    banned[x, y] = true;
            }
        }
    }

    /// <summary>The distance of each tile to the nearest road, water or map edge, along its row and column.</summary>
    private int[,] CalculateRoadDistanceMap()
    {
        var distances = new int[width, height];
        // Each of the four sweeps can only lower a value, so the start must be higher than any
        // distance.
        Fill(distances, int.MaxValue);
        for (int x = 0; x < width; x++)
        {
            MeasureAlong(new(x, 0), Vector2Int.Up, distances);
            MeasureAlong(new(x, height - 1), Vector2Int.Down, distances);
        }
        for (int y = 0; y < height; y++)
        {
            MeasureAlong(new(0, y), Vector2Int.Right, distances);
            MeasureAlong(new(width - 1, y), Vector2Int.Left, distances);
        }
        return distances;
    }

    private void MeasureAlong(Vector2Int tile, Vector2Int direction, int[,] distances)
    {
        int distance = 0;
        for (; IsInside(tile); tile += direction)
        {
            // The count rises before the first tile is written, so the map's edge acts like a road
            // just outside. A row of free, free, road, free gets 1, 2, 0, 1 from the left and 1,
            // 1, 0, 1 after both sweeps.
            distance = (this[tile] & (TileCodes.Road | TileCodes.Water)) != 0 ? 0 : distance + 1;
            distances[tile.x, tile.y] = Math.Min(distances[tile.x, tile.y], distance);
        }
    }

    private int CalculatePointsFarthestFromRoads(int[,] distances, List<Vector2Int> farthest, bool[,] banned)
    {
        farthest.Clear();
        int best = 0;
        // Staying two tiles from the edges keeps the diagonal lookups inside the array.
        for (int x = 2; x <= width - 3; x++)
        {
            for (int y = 2; y <= height - 3; y++)
            {
                if (banned[x, y] || distances[x, y] < best || IsNearDiagonally(distances, x, y))
                    continue;
                if (distances[x, y] > best)
                {
                    // A greater distance discards the tiles found so far, while equal ones are
                    // collected: 3, 5, 5 leaves the two fives.
                    best = distances[x, y];
                    farthest.Clear();
                }
                farthest.Add(new(x, y));
            }
        }
        return best;
    }

    /// <summary>
    /// Distances follow rows and columns only, so a road or water lying diagonally within two tiles
    /// has to be looked for here.
    /// </summary>
    private static bool IsNearDiagonally(int[,] distances, int x, int y)
    {
        for (int i = 1; i <= 2; i++)
        {
            if (distances[x - i, y - i] == 0 || distances[x - i, y + i] == 0
                || distances[x + i, y - i] == 0 || distances[x + i, y + i] == 0)
                return true;
        }
        return false;
    }

    /// <summary>Whether the straight way from a point to a road or off the map has three free tiles on both sides.</summary>
    private bool IsNarrowRoadDirectionValid(Vector2Int point, Vector2Int direction)
    {
        var left = MathUtils.RotateVector2Int(direction, 90);
        for (var tile = point + direction; IsInside(tile) && !Has(tile, TileCodes.Road); tile += direction)
        {
            if (Has(tile, TileCodes.Water))
                return false;
            for (int i = 1; i <= 3; i++)
            {
                // Tiles outside the map aren't free either, so a way can't run within three tiles
                // of a parallel edge.
                if (!IsFree(tile + left * i) || !IsFree(tile - left * i))
                    return false;
            }
        }
        return true;
    }

    private bool IsFree(Vector2Int tile) => IsInside(tile) && !Has(tile, TileCodes.Road | TileCodes.Water);

    private void MarkNarrowRoadInDirection(Vector2Int tile, Vector2Int direction, int[,] distances, bool forward)
    {
        int heading = MathUtils.Vector2IntToRotation(forward ? direction : -direction);
        // The first tile is marked untested, which relies on the starting point being off the
        // edge. The distances are from before this round, so 0 means a road that was there
        // already.
        do
        {
            this[tile] = TileCodes.Road;
            SetHeading(tile, heading);
            tile += direction;
        }
        while (IsInside(tile) && distances[tile.x, tile.y] > 0);

        // The tile is now one step past the arm. Going right from (10, 5) to a road at (14, 5),
        // the ends get (13, 5) and (14, 5); the second can lie outside the map. A start gets only
        // the last tile marked.
        if (forward)
            markers.narrowRoadsEnds.AddRange([tile - direction, tile]);
        else
            markers.narrowRoadsStarts.Add(tile - direction);
    }
}
