/*
 * Takes random corners of the selected sectors and shifts a block around each by one tile, in the
 * tile grid and the traffic grid alike. Roads parallel to the shift still line up, while roads
 * across it break at the block's border. The breaks are found by walking along two sides of the
 * block, and the tiles beside them are flagged in replacedTiles, listed as distortions and closed
 * to traffic. The sector rectangles aren't updated and keep describing the unshifted layout.
 */
namespace Grimsquad.Mapgen;

// Moves a few crossings by one tile, with the roads around them, so that the streets get kinks.
public sealed partial class CityPlan
{
    private const int SmallestSectorWithShifts = 8;

    // Tiles whose ground changes at a kink, relative to the first road tile behind it, for each of its two directions.
    private static readonly Vector2Int[] KinkOneWay = [new(-2, 1), new(-1, 1), new(1, 0), new(2, 0)];
    /// <summary>
    /// Both tables assume that the block's outside is up: y = 1 is the row just outside it, y = 0
    /// its own border row. Entries 1 and 2 must stay the ones nearest the road, because the markers
    /// and the closed area are taken from them.
    /// </summary>
    private static readonly Vector2Int[] KinkOtherWay = [new(-3, 0), new(-2, 0), new(0, 1), new(1, 1)];

    private void ApplyWideRoadDistortions(bool[,] selected, RectInt[,] sectors)
    {
        Chance.Seed(randomSeed);
        if (settings.MinSectorSize < SmallestSectorWithShifts)
            return;
        List<Vector2Int> corners = [];
        for (int i = 1; i < selected.GetLength(0); i++)
        {
            for (int j = 1; j < selected.GetLength(1); j++)
            {
                if (selected[i, j] || selected[i - 1, j] || selected[i, j - 1] || selected[i - 1, j - 1])
                    corners.Add(new(i, j));
            }
        }
        int count = Chance.Range(Nearest(corners.Count * 0.125f), Nearest(corners.Count / 3f));
        for (int i = 0; i < count; i++)
        {
            var corner = TakeOne(corners);
            ShiftCrossing(sectors[corner.x - 1, corner.y - 1], sectors[corner.x, corner.y]);
        }
    }

    private void ShiftCrossing(RectInt below, RectInt above)
    {
        // Each arm ends before the middle of its sector, so neighbouring blocks stay apart even
        // when shifted towards each other. Across 8 tiles from x, one block ends at x + 3 and the
        // next starts at x + 6.
        int left = Chance.Range(2, (below.width - 2) / 2), down = Chance.Range(2, (below.height - 2) / 2);
        int right = Chance.Range(2, (above.width - 2) / 2), up = Chance.Range(2, (above.height - 2) / 2);
        var block = new RectInt(above.x - left, above.y - down, 2 + left + right, 2 + down + up);
        var axis = Chance.value > 0.5f ? Vector2Int.Up : Vector2Int.Right;
        var shift = Chance.value > 0.5f ? axis : -axis;

        Move(mapData, block, shift);
        Move(roadDirectionMap, block, shift);
        MarkSkewedTiles(block, isHorizontal: shift.x != 0);
        int crossing = markers.intersections.IndexOf(above.position);
        if (crossing >= 0)
            markers.intersections[crossing] = above.position + shift;
    }

    /// <summary>Copies a block by one step. Tiles that it leaves keep their old content.</summary>
    private static void Move(int[,] grid, RectInt block, Vector2Int shift)
    {
        // Source and target overlap, so writing straight into the grid would read tiles that were
        // already moved.
        var copy = new int[block.width, block.height];
        for (int i = 0; i < block.width; i++)
        {
            for (int j = 0; j < block.height; j++)
                copy[i, j] = grid[block.x + i, block.y + j];
        }
        for (int i = 0; i < block.width; i++)
        {
            for (int j = 0; j < block.height; j++)
                grid[block.x + i + shift.x, block.y + j + shift.y] = copy[i, j];
        }
    }

    /// <summary>Finds the two places where a moved road meets the rest, and reserves them for slanting pieces.</summary>
    private void MarkSkewedTiles(RectInt block, bool isHorizontal)
    {
        var (x, y, w, h) = block;
        (Vector2Int start, Vector2Int direction)[] walks = isHorizontal
            ? [(new(x, y), Vector2Int.Right), (new(x + w - 1, y + h - 1), Vector2Int.Left)]
            : [(new(x + w - 1, y), Vector2Int.Up), (new(x, y + h - 1), Vector2Int.Down)];
        foreach (var (start, direction) in walks)
        {
            var side = MathUtils.RotateVector2Int(direction, 270);
            int angle = 360 - MathUtils.Vector2IntToRotation(side);
            for (int step = 0; step < (isHorizontal ? w : h); step++)
            {
                var tile = start + direction * step;
                if (this[tile] != TileCodes.Road)
                    continue;
                // For a road on columns 20 and 21, shifted right in a block whose lowest row is
                // 10, the walk stops at (21, 10). Since (21, 9) is road, the first table applies;
                // the angle is 180, and the offsets lead to (23, 9), (22, 9), (20, 10) and (19,
                // 10).
                var kink = Has(tile + side, TileCodes.Road) ? KinkOneWay : KinkOtherWay;
                var changed = Array.ConvertAll(kink, offset => tile + MathUtils.RotateVector2Int(offset, angle));
                foreach (var point in changed)
                    replacedTiles[point.x, point.y] = true;
                markers.distortions.AddRange([changed[1], changed[2]]);
                // The rotation can swap the two corners, hence Min and Max. The area is three
                // tiles by two, across the break.
                MarkAreaWithoutCars(Vector2Int.Min(changed[1], changed[2]), Vector2Int.Max(changed[1], changed[2]));
                break;
            }
        }
    }

    private void MarkAreaWithoutCars(Vector2Int from, Vector2Int to)
    {
        for (int x = from.x; x <= to.x; x++)
        {
            for (int y = from.y; y <= to.y; y++)
                roadDirectionMap[x, y] = -1;
        }
    }
}
