/*
 * Turns free ground beside roads into parking lots by writing road codes, and records both ends of
 * each lot's outermost row. A random road tile serves as the anchor: the code picks a side without
 * road, measures the free depth there and how far the road runs with that same depth, then fits a
 * rectangle. The grid changes at once, so a finished lot counts as road for later attempts.
 */
namespace Grimsquad.Mapgen;

// Rows of parked cars beside straight stretches of road.
public sealed partial class CityPlan
{
    private const int ParkingAttempts = 50;
    private const int ShortestLot = 4;

    private void SelectAndMarkParkingLots()
    {
        Chance.Seed(randomSeed);
        List<Vector2Int> roads = [];
        for (int x = 2; x <= width - 3; x++)
        {
            for (int y = 2; y <= height - 3; y++)
            {
                if ((mapData[x, y] & TileCodes.Road) != 0)
                    roads.Add(new(x, y));
            }
        }
        // The upper bound is exclusive, so 4 to 8 lots are wanted. Fewer result when the attempts
        // or the road tiles run out first.
        int left = Chance.Range(4, 9);
        for (int attempt = 0; attempt < ParkingAttempts && left > 0 && roads.Count > 0; attempt++)
        {
            if (TryMarkParkingLot(TakeOne(roads)))
                left--;
        }
    }

    /// <summary>Places a parking lot beside the stretch of road around a tile, if there is room.</summary>
    private bool TryMarkParkingLot(Vector2Int road)
    {
        var directions = Directions.Where(direction => IsInside(road + direction) && !Has(road + direction, TileCodes.Road)).ToList();
        if (directions.Count == 0)
            return false;
        var away = Chance.Pick(directions);
        int depth = GetPointDistanceToRoadOrWater(road, away);
        if (depth < 4)
            return false;

        var toLeft = MathUtils.RotateVector2Int(away, 90);
        var toRight = -toLeft;
        int tilesLeft = CountStretch(road, toLeft, away, depth);
        // The stretch has left + right + 1 tiles, and taking off 3 leaves two unused at each end.
        // With 3 to the left and 5 to the right, 9 tiles give room for 5.
        int room = tilesLeft + CountStretch(road, toRight, away, depth) - 3;
        if (room < ShortestLot)
            return false;

        // Clearing the lowest bit makes the length even. ShortestLot is even too, so the result
        // can't drop below it.
        int length = Chance.Range(ShortestLot, room + 1) & ~1;
        int rows = Chance.value > 0.25f ? 2 : 1;
        // A third row needs a depth of 6, so at least two free tiles remain behind the lot in
        // every case.
        if (depth >= 6 && Chance.value > 0.5f)
            rows++;

        var near = road + toLeft * tilesLeft + away + toRight * 2;
        if (room > length)
            near += toRight * Chance.Range(0, room - length + 1);
        var far = near + away * (rows - 1) + toRight * (length - 1);
        var (from, to) = (Vector2Int.Min(near, far), Vector2Int.Max(near, far));
        for (int x = from.x; x <= to.x; x++)
        {
            for (int y = from.y; y <= to.y; y++)
                mapData[x, y] = TileCodes.Road;
        }
        markers.parkings.AddRange([far, far + toLeft * (length - 1)]);
        return true;
    }

    /// <summary>Number of road tiles in one direction that have the same free depth beside them.</summary>
    private int CountStretch(Vector2Int road, Vector2Int along, Vector2Int away, int depth)
    {
        int count = 0;
        for (var tile = road + along; Has(tile, TileCodes.Road) && GetPointDistanceToRoadOrWater(tile, away) == depth; tile += along)
            count++;
        return count;
    }

    private int GetPointDistanceToRoadOrWater(Vector2Int point, Vector2Int direction)
    {
        int distance = 0;
        while (IsFree(point + direction * (distance + 1)))
            distance++;
        return distance;
    }
}
