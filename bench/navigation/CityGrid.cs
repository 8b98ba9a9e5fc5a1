/*
 * Generates a city, has the navigation write its walkable ground as text, and keeps the rows of
 * that text as a grid in which '#' is blocked. The world is needed only while Build runs and is
 * reset on both sides of it. Point tests and the blocks for baking both read the same rows, so
 * they agree on what is blocked.
 */
using System.Globalization;
using Grimsquad.Content.City;
using Grimsquad.Mapgen;

namespace Grimsquad.Bench;

/// <summary>The walkable ground of a generated city in square cells. Blocked cells are boxes 4 m high.</summary>
internal sealed class CityGrid
{
    private readonly string[] _rows;

    private CityGrid(string[] lines)
    {
        // The first line holds width, height and cell size, followed by one line for each row.
        // Whatever comes after the last row, such as the empty piece behind a final line break, is
        // left out.
        var head = lines[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        width = int.Parse(head[0], CultureInfo.InvariantCulture);
        height = int.Parse(head[1], CultureInfo.InvariantCulture);
        cell = float.Parse(head[2], CultureInfo.InvariantCulture);
        _rows = lines[1..(height + 1)];
    }

    public int width { get; }
    public int height { get; }
    public float cell { get; }
    public double blockedShare => _rows.Sum(row => row.Count(mark => mark == '#')) / ((double)width * height);

    public static CityGrid Build(int seed)
    {
        World.Reset();
        MapGenerator.Build(new MapOrder { seed = seed, prefabs = Districts.Of(seed) });
        using var ground = new StringWriter();
        Navigation.Write(ground);
        World.Reset();
        return new(ground.ToString().Split('\n'));
    }

    public bool IsBlocked(Vector3 point)
    {
        int x = (int)MathF.Floor(point.X / cell);
        int z = (int)MathF.Floor(point.Z / cell);
        // A negative index becomes a huge unsigned number, so one comparison covers both edges.
        // Points outside the map count as blocked.
        return (uint)x >= (uint)width || (uint)z >= (uint)height || _rows[z][x] == '#';
    }

    /// <summary>A block for the ground, and one for each row of blocked cells.</summary>
    public Block[] ToBlocks()
    {
        // One metre thick and centred at -0.5, so its top lies at height 0.
        List<Block> blocks = [new(new Vector3(width * cell / 2, -0.5f, height * cell / 2), new Vector3(width * cell, 1, height * cell))];
        for (int z = 0; z < height; z++)
        {
            var row = _rows[z].AsSpan();
            // Indices found in a slice are relative to it, so its start is added back. In "..##.#"
            // the runs are 2 to 4 and 5 to 6, the end being exclusive; with cells of 0.5 m the
            // first is centred at x = 1.5 and 1 m wide.
            for (int start = row.IndexOf('#'); start >= 0;)
            {
                int end = row[start..].IndexOf('.');
                end = end < 0 ? width : start + end;
                blocks.Add(new Block(new Vector3((start + end) * cell / 2, 2, (z + 0.5f) * cell),
                    new Vector3((end - start) * cell, 4, cell)));
                int next = row[end..].IndexOf('#');
                start = next < 0 ? -1 : end + next;
            }
        }
        return blocks.ToArray();
    }
}
