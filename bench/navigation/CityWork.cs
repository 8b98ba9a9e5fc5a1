using System.Globalization;

namespace Grimsquad.Bench;

/// <summary>The queries and agents for a map, as points in metres.</summary>
internal sealed class CityWork
{
    public readonly List<(Vector3 from, Vector3 to)> paths = [];
    public readonly List<(Vector3 from, Vector3 to)> rays = [];
    public readonly List<Vector3> points = [];
    public readonly List<Vector3> targets = [];
    public readonly List<Vector3> agents = [];

    public static CityWork Read(string path, float cell)
    {
        var work = new CityWork();
        foreach (var line in CityGrid.ReadLines(path))
        {
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0)
                continue;
            switch (words[0])
            {
                case "path": work.paths.Add((Point(1), Point(3))); break;
                case "ray": work.rays.Add((Point(1), Point(3))); break;
                case "near": work.points.Add(Point(1)); break;
                case "target": work.targets.Add(Point(1)); break;
                case "agent": work.agents.Add(Point(1)); break;
            }

            Vector3 Point(int word) => new((Cell(word) + 0.5f) * cell, 0, (Cell(word + 1) + 0.5f) * cell);
            int Cell(int word) => int.Parse(words[word], CultureInfo.InvariantCulture);
        }
        return work;
    }
}
