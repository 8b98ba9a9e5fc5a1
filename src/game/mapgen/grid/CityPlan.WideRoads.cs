/*
 * Draws a two-tile road around each selected sector, then joins some of these rings to the map's
 * edge with straight roads. Neighbouring rings overlap exactly on their shared border and agree on
 * the headings there, so the order of the sectors doesn't matter for the grids. Exits are sought
 * in rows and columns that hold a selected sector and are drawn inwards until they hit road, so
 * the rings must exist first.
 */
namespace Grimsquad.Mapgen;

// Builds two-lane roads around the selected sectors, some of them leading off the map. Traffic keeps to the right.
public sealed partial class CityPlan
{
    private void MarkWideRoadsSectors(RectInt[,] sectors, bool[,] selected)
    {
        for (int i = 0; i < selected.GetLength(0); i++)
        {
            for (int j = 0; j < selected.GetLength(1); j++)
            {
                if (selected[i, j])
                    MarkRoadSector(sectors[i, j]);
            }
        }
    }

    /// <summary>Rings a sector with a road, on its own first two rows and columns and on those of the next sectors.</summary>
    private void MarkRoadSector(RectInt sector)
    {
        var (x, y, w, h) = sector;
        for (int i = x; i <= x + w + 1; i++)
        {
            for (int j = y; j <= y + h + 1; j++)
            {
                // A sector at x = 10 with a width of 8 gets road on columns 10, 11, 18 and 19, and
                // keeps 12 to 17.
                bool isInterior = i >= x + 2 && i <= x + w - 1 && j >= y + 2 && j <= y + h - 1;
                if (!isInterior)
                    mapData[i, j] = TileCodes.Road;
            }
        }
        foreach (var crossing in new Vector2Int[] { new(x, y), new(x, y + h), new(x + w, y), new(x + w, y + h) })
        {
            if (!markers.intersections.Contains(crossing))
                markers.intersections.Add(crossing);
        }

        // The outer lane runs counterclockwise and the inner one clockwise. The ranges stop short
        // of each lane's corner tiles, whose headings this call leaves as they are.
        for (int i = x + 1; i <= x + w; i++)
            (roadDirectionMap[i, y], roadDirectionMap[i, y + h + 1]) = (90, 270);
        for (int i = x + 2; i <= x + w - 1; i++)
            (roadDirectionMap[i, y + 1], roadDirectionMap[i, y + h]) = (270, 90);
        for (int j = y + 1; j <= y + h; j++)
            (roadDirectionMap[x, j], roadDirectionMap[x + w + 1, j]) = (180, 0);
        for (int j = y + 2; j <= y + h - 1; j++)
            (roadDirectionMap[x + 1, j], roadDirectionMap[x + w, j]) = (0, 180);
    }

    private void SelectAndMarkExitRoads(bool[,] selected, List<int> edgesX, List<int> edgesY)
    {
        Chance.Seed(randomSeed);
        var candidates = FindExits(selected, edgesX, edgesY);
        // A single selected sector gives 8 candidates, of which 4 or 5 become roads.
        int count = Chance.Range((int)(candidates.Count * 0.5f), (int)(candidates.Count * 0.75f));
        for (int i = 0; i < count; i++)
        {
            var (start, direction) = TakeOne(candidates);
            // Looking from the edge into the map, this is the right-hand lane. It leads in, while
            // the lane of the start tile leads out.
            var side = MathUtils.RotateVector2Int(direction, 270);
            for (var tile = start; !Has(tile, TileCodes.Road); tile += direction)
            {
                this[tile] = this[tile + side] = TileCodes.Road;
                SetHeading(tile, MathUtils.Vector2IntToRotation(-direction));
                SetHeading(tile + side, MathUtils.Vector2IntToRotation(direction));
            }
            markers.exitRoads.AddRange([start + side, start]);
        }
    }

    /// <summary>Places where a road can lead to the map's edge, with the direction from there into the map.</summary>
    private List<(Vector2Int start, Vector2Int direction)> FindExits(bool[,] selected, List<int> edgesX, List<int> edgesY)
    {
        List<(Vector2Int, Vector2Int)> exits = [];
        for (int i = 1; i < edgesX.Count - 1; i++)
        {
            if (Enumerable.Range(0, edgesY.Count).Any(j => selected[i, j]))
                exits.AddRange([
                    (new(edgesX[i], 0), Vector2Int.Up), (new(edgesX[i + 1], 0), Vector2Int.Up),
                    (new(edgesX[i] + 1, height - 1), Vector2Int.Down), (new(edgesX[i + 1] + 1, height - 1), Vector2Int.Down)]);
        }
        for (int j = 1; j < edgesY.Count - 1; j++)
        {
            if (Enumerable.Range(0, edgesX.Count).Any(i => selected[i, j]))
                exits.AddRange([
                    (new(0, edgesY[j] + 1), Vector2Int.Right), (new(0, edgesY[j + 1] + 1), Vector2Int.Right),
                    (new(width - 1, edgesY[j]), Vector2Int.Left), (new(width - 1, edgesY[j + 1]), Vector2Int.Left)]);
        }
        // Adjacent columns or rows share a border and can list it twice. A repeat that got drawn
        // would add no road, but a second pair of markers.
        return [.. exits.Distinct()];
    }
}
