/*
 * Lists the outermost sectors as a ring, floods a random run of them and later looks for roads
 * that reach the map's edge between water. Flooding leaves a strip of pavement along roads, and
 * the bridge search depends on it, because it compares a cross-section of six tiles with exact
 * codes. Plan runs that search last, when the ground no longer changes.
 */
namespace Grimsquad.Mapgen;

// Floods a run of sectors along the map's edge. Roads that cross the water become bridges.
public sealed partial class CityPlan
{
    private static readonly int[] BridgePattern =
        [TileCodes.Water, TileCodes.Sidewalk, TileCodes.Road, TileCodes.Road, TileCodes.Sidewalk, TileCodes.Water];

    private void SelectAndMarkWaterSectors(RectInt[,] sectors)
    {
        Chance.Seed(randomSeed);
        int countX = sectors.GetLength(0), countY = sectors.GetLength(1);
        // The ring has 2 * (countX + countY) - 4 sectors, and the largest count is two less. With
        // 4 by 4 sectors, 2 to 10 of the 12 are flooded.
        int count = Chance.Range(2, 2 * (countX + countY) - 5);
        int start = Chance.Range(0, 2 * (countX + countY) - 3);

        List<RectInt> ring = [];
        for (int i = 0; i < countX; i++)
            ring.Add(sectors[i, 0]);
        for (int j = 1; j < countY; j++)
            ring.Add(sectors[countX - 1, j]);
        for (int i = countX - 2; i >= 0; i--)
            ring.Add(sectors[i, countY - 1]);
        for (int j = countY - 2; j >= 1; j--)
            ring.Add(sectors[0, j]);

        for (int i = 0; i < count; i++)
            Flood(ring[(start + i) % ring.Count]);
    }

    /// <summary>Floods a sector, except for its roads and the pavement beside them.</summary>
    private void Flood(RectInt sector)
    {
        for (int x = sector.x; x < sector.x + sector.width; x++)
        {
            for (int y = sector.y; y < sector.y + sector.height; y++)
            {
                if (!IsBesideRoad(x, y))
                    mapData[x, y] = TileCodes.Water;
            }
        }
    }

    private bool IsBesideRoad(int x, int y)
    {
        for (int i = x - 1; i <= x + 1; i++)
        {
            for (int j = y - 1; j <= y + 1; j++)
            {
                // The tile itself is left out, yet wide roads survive the flood, since each of
                // their tiles has another road tile beside it.
                if ((i != x || j != y) && Has(new(i, j), TileCodes.Road))
                    return true;
            }
        }
        return false;
    }

    /// <summary>Fills in water that is only one tile wide.</summary>
    private void EliminateNarrowWaterAreas()
    {
        for (int x = 2; x <= width - 3; x++)
        {
            for (int y = 2; y <= height - 3; y++)
            {
                if (mapData[x, y] != TileCodes.Water)
                    continue;
                // Each term keeps only the pavement bit, and the comparison with 2 relies on that
                // bit being worth 1. The grid changes during the scan, so a filled tile counts as
                // pavement for the tiles after it.
                int left = mapData[x - 1, y] & TileCodes.Sidewalk, right = mapData[x + 1, y] & TileCodes.Sidewalk;
                int below = mapData[x, y - 1] & TileCodes.Sidewalk, above = mapData[x, y + 1] & TileCodes.Sidewalk;
                if (left + right == 2 || below + above == 2)
                    mapData[x, y] = TileCodes.Sidewalk;
            }
        }
    }

    private void FindAndMarkBridges()
    {
        // The edges are walked counterclockwise, so a quarter turn of the walking direction always
        // points into the map.
        FindAndMarkBridgesInDirection(Vector2Int.Right, new(0, 0));
        FindAndMarkBridgesInDirection(Vector2Int.Up, new(width - 1, 0));
        FindAndMarkBridgesInDirection(Vector2Int.Left, new(width - 1, height - 1));
        FindAndMarkBridgesInDirection(Vector2Int.Down, new(0, height - 1));
    }

    /// <summary>Looks along an edge of the map for roads between water.</summary>
    private void FindAndMarkBridgesInDirection(Vector2Int along, Vector2Int start)
    {
        int length = along.x != 0 ? width : height;
        for (int i = 0; i <= length - BridgePattern.Length; i++)
        {
            var tile = start + along * i;
            if (CheckPatternInDirection(along, tile))
                MarkBridgeInDirection(MathUtils.RotateVector2Int(along, 90), tile);
        }
    }

    private bool CheckPatternInDirection(Vector2Int along, Vector2Int start)
    {
        for (int i = 0; i < BridgePattern.Length; i++)
        {
            var tile = start + along * i;
            if (!IsInside(tile) || this[tile] != BridgePattern[i])
                return false;
        }
        return true;
    }

    private void MarkBridgeInDirection(Vector2Int inward, Vector2Int start)
    {
        var side = MathUtils.RotateVector2Int(inward, 270);
        int rows = 0;
        // The edge row has already matched, so this counts the matches behind it: with five
        // matching rows the result is 4, and rows 0 to 3 get edges. Counting comes before marking,
        // because an added BridgeEdge flag breaks the exact match.
        while (CheckPatternInDirection(side, start + inward * (rows + 1)))
            rows++;
        for (int i = 0; i < rows; i++)
        {
            // Steps 1 and 4 are the two pavement tiles in BridgePattern, so these offsets must
            // change with it.
            this[start + inward * i + side] |= TileCodes.BridgeEdge;
            this[start + inward * i + side * 4] |= TileCodes.BridgeEdge;
        }
        markers.bridges.AddRange([start + side, start + side + inward * (rows - 1)]);
    }
}
