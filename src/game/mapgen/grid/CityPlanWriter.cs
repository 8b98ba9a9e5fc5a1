/*
 * Turns a finished plan into a readable sketch, a JSON document or a short fingerprint, without
 * changing it. Both outputs end with the hash, so two dumps can be compared by a single value. The
 * text shows only the ground and the markers, and the JSON adds the traffic, replaced and blocked
 * tiles. The hash leaves out the seed and the blocked tiles, so plans that differ only there count
 * as equal.
 */
using System.Globalization;
using System.Text;
using System.Text.Json;

namespace Grimsquad.Mapgen;

/// <summary>Writes a city's plan as text or JSON.</summary>
public static class CityPlanWriter
{
    /// <summary>
    /// The starting value and the prime of 64-bit FNV-1a. Changing either one changes the hashes of
    /// existing plans.
    /// </summary>
    private const ulong HashStart = 14695981039346656037, HashPrime = 1099511628211;

    /// <summary>The tiles seen from above, with y growing upwards, then the markers and a hash of the plan.</summary>
    public static string ToText(CityPlan map)
    {
        var text = new StringBuilder();
        text.Append(CultureInfo.InvariantCulture, $"seed {map.randomSeed}, {map.width} x {map.height} tiles of {CityPlan.CellSize} m\n");
        text.Append("#  road    .  pavement    ~  water    =  pavement of a bridge\n\n");
        for (int y = map.height - 1; y >= 0; y--)
            text.Append(Row(map, y)).Append('\n');
        text.Append('\n');
        foreach (var (name, tiles) in map.markers.All)
            text.Append(name).Append(": ").AppendJoin("  ", tiles).Append('\n');
        return text.Append("hash: ").Append(Hash(map)).Append('\n').ToString();
    }

    /// <summary>The whole plan. Grids are lists of columns, as the map keeps them: the first index is x.</summary>
    public static string ToJson(CityPlan map)
    {
        using var stream = new MemoryStream();
        // This block must end before the stream is read: the writer buffers its output, and
        // disposing it flushes the rest.
        using (var json = new Utf8JsonWriter(stream))
        {
            json.WriteStartObject();
            json.WriteNumber("seed", map.randomSeed);
            json.WriteNumber("width", map.width);
            json.WriteNumber("height", map.height);
            json.WriteNumber("cellSize", CityPlan.CellSize);
            // The keys come from the property names, so renaming a property on the map also
            // changes the JSON format.
            WriteGrid(json, nameof(map.mapData), map.mapData, json.WriteNumberValue);
            WriteGrid(json, nameof(map.roadDirectionMap), map.roadDirectionMap, json.WriteNumberValue);
            WriteGrid(json, nameof(map.replacedTiles), map.replacedTiles, json.WriteBooleanValue);
            WriteGrid(json, nameof(map.blockedTiles), map.blockedTiles, json.WriteBooleanValue);
            json.WriteStartObject("markers");
            foreach (var (name, tiles) in map.markers.All)
            {
                json.WriteStartArray(name);
                foreach (var (x, y) in tiles)
                {
                    json.WriteStartArray();
                    json.WriteNumberValue(x);
                    json.WriteNumberValue(y);
                    json.WriteEndArray();
                }
                json.WriteEndArray();
            }
            json.WriteEndObject();
            // Written as a string, because many JSON readers hold numbers as doubles, which can't
            // represent every 64-bit value.
            json.WriteString("hash", Hash(map));
            json.WriteEndObject();
        }
        return Encoding.UTF8.GetString(stream.ToArray());
    }

    /// <summary>A hash of the plan. Equal plans have equal hashes on every system.</summary>
    public static string Hash(CityPlan map)
    {
        ulong hash = HashStart;
        // Mixes in a whole int at a time, where FNV-1a takes single bytes. The product has to wrap
        // at 64 bits, and a -1 from the traffic grid enters as 4294967295, so this needs unchecked
        // arithmetic.
        void Add(int value) => hash = (hash ^ (uint)value) * HashPrime;
        Add(map.width);
        Add(map.height);
        for (int x = 0; x < map.width; x++)
        {
            for (int y = 0; y < map.height; y++)
            {
                Add(map.mapData[x, y]);
                Add(map.roadDirectionMap[x, y]);
                Add(map.replacedTiles[x, y] ? 1 : 0);
            }
        }
        foreach (var (_, tiles) in map.markers.All)
        {
            // The count separates the lists. Without it, moving a tile from the end of one list to
            // the start of the next would give the same hash.
            Add(tiles.Count);
            foreach (var (x, y) in tiles)
            {
                Add(x);
                Add(y);
            }
        }
        return hash.ToString("x16", CultureInfo.InvariantCulture);
    }

    private static string Row(CityPlan map, int y) => string.Create(map.width, (map, y), static (row, at) =>
    {
        for (int x = 0; x < row.Length; x++)
        {
            // Only exact codes get their own sign, so a tile that combines several flags falls
            // through to the last case.
            row[x] = at.map.mapData[x, at.y] switch
            {
                TileCodes.Sidewalk => '.',
                TileCodes.Water => '~',
                TileCodes.Road => '#',
                _ => '=',
            };
        }
    });

    /// <summary>
    /// T is inferred from the grid and selects the matching overload of the writer method that is
    /// passed in.
    /// </summary>
    private static void WriteGrid<T>(Utf8JsonWriter json, string name, T[,] grid, Action<T> write)
    {
        json.WriteStartArray(name);
        for (int x = 0; x < grid.GetLength(0); x++)
        {
            json.WriteStartArray();
            for (int y = 0; y < grid.GetLength(1); y++)
                write(grid[x, y]);
            json.WriteEndArray();
        }
        json.WriteEndArray();
    }
}
