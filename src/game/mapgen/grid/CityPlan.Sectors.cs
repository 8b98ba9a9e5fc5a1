/*
 * Cuts both axes at random distances, turns the cuts into rectangles that cover the map without
 * gaps, and grows a random group among the inner ones. Chance is seeded alike for both axes, so
 * they draw the same sizes until the shorter one is full. The outermost rectangles are never
 * selected, because the road around a selected one reaches two tiles into the next.
 */
namespace Grimsquad.Mapgen;

// Divides the map into sectors. A connected group in the middle gets roads around it.
public sealed partial class CityPlan
{
    private List<int> CalculateSectorEdges(int size)
    {
        Chance.Seed(randomSeed);
        List<int> edges = [0];
        int sum = 0;
        // Generate demands that two of the largest sectors end before size - 1, so at least two
        // edges follow the 0 and an inner sector exists.
        while (sum < size)
        {
            sum += Chance.Range(settings.MinSectorSize, settings.MaxSectorSize + 1);
            if (sum < size - 1)
                edges.Add(sum);
        }

        // Centred, so that both margins have about the same width.
        int first = edges[1], last = edges[^1];
        // For size 40 and draws of 12, 10, 14 and 11, the edges are 0, 12, 22 and 36. The shift is
        // 8 - 12 = -4, which gives 0, 8, 18 and 32, with 8 tiles in both margins.
        for (int i = 1; i < edges.Count; i++)
            edges[i] += (size + first - last) / 2 - first;
        return edges;
    }

    private RectInt[,] CalculateSectorsRectangles(List<int> edgesX, List<int> edgesY)
    {
        var sectors = new RectInt[edgesX.Count, edgesY.Count];
        for (int i = 0; i < edgesX.Count; i++)
        {
            for (int j = 0; j < edgesY.Count; j++)
            {
                int nextX = i + 1 < edgesX.Count ? edgesX[i + 1] : width;
                int nextY = j + 1 < edgesY.Count ? edgesY[j + 1] : height;
                sectors[i, j] = new RectInt(edgesX[i], edgesY[j], nextX - edgesX[i], nextY - edgesY[j]);
            }
        }
        return sectors;
    }

    private bool[,] SelectRoadSectors(int countX, int countY)
    {
        Chance.Seed(randomSeed);
        int inner = (countX - 2) * (countY - 2);
        int count = Chance.Range(Nearest(inner * 0.5f), Nearest(inner * 0.75f));
        var selected = new bool[countX, countY];
        var sector = new Vector2Int(Chance.Range(1, countX - 1), Chance.Range(1, countY - 1));
        while (true)
        {
            selected[sector.x, sector.y] = true;
            // Tested after marking, so even a count of 0 yields one sector.
            if (--count < 1)
                return selected;
            sector = Chance.Pick(GetSectorsPossibleToSelect(selected));
        }
    }

    /// <summary>The inner sectors beside a selected one that aren't selected themselves.</summary>
    private static List<Vector2Int> GetSectorsPossibleToSelect(bool[,] selected)
    {
        List<Vector2Int> possible = [];
        for (int i = 1; i < selected.GetLength(0) - 1; i++)
        {
            for (int j = 1; j < selected.GetLength(1) - 1; j++)
            {
                if (!selected[i, j] && (selected[i + 1, j] || selected[i - 1, j] || selected[i, j + 1] || selected[i, j - 1]))
                    possible.Add(new(i, j));
            }
        }
        return possible;
    }
}
