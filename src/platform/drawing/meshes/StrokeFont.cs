/*
 * Turns text into line segments in font units, which a caller scales to its own size, as WorldText
 * does with its height over Height. The stroke strings are parsed once, when the type is
 * initialised, and later calls look up the result. Width and Strokes step by the same advance per
 * letter, so the measured width fits the layout. A character without an entry, such as a space or
 * a lowercase letter, has no strokes but still takes up its advance.
 */
namespace Grimsquad.Platform;

/// <summary>Letters made of straight strokes on a grid four wide and six high, for signs and numbers in the world. y points down.</summary>
public static class StrokeFont
{
    public const float Height = 6;

    /// <summary>
    /// An advance includes the gap after the letter: 5.6 is the grid's width of 4 plus 1.6.
    /// </summary>
    private const float Advance = 5.6f, NarrowAdvance = 4.6f, Gap = 1.6f;

    // Each pair of digits is a point "xy"; a line runs through the points up to a semicolon.
    private static readonly Dictionary<char, string> Letters = new()
    {
        ['0'] = "10 30 41 45 36 16 05 01 10", ['1'] = "11 20 26", ['2'] = "01 10 30 41 42 06 46", ['3'] = "00 40 22 32 43 45 36 16 05",
        ['4'] = "36 30 04 44", ['5'] = "40 00 02 32 43 45 36 06", ['6'] = "40 10 01 05 16 36 45 43 32 02", ['7'] = "00 40 16",
        ['8'] = "13 02 01 10 30 41 42 33 13 04 05 16 36 45 44 33", ['9'] = "06 36 45 41 30 10 01 03 14 44",
        ['A'] = "06 01 10 30 41 46;04 44", ['B'] = "00 30 41 42 33 44 45 36 06 00;03 33", ['C'] = "41 30 10 01 05 16 36 45",
        ['D'] = "00 30 41 45 36 06 00", ['E'] = "40 00 06 46;03 33", ['F'] = "40 00 06;03 33", ['G'] = "41 30 10 01 05 16 36 45 43 23",
        ['H'] = "00 06;40 46;03 43", ['I'] = "20 26", ['J'] = "40 45 36 16 05", ['K'] = "00 06;40 03 46", ['L'] = "00 06 46",
        ['M'] = "06 00 23 40 46", ['N'] = "06 00 46 40", ['O'] = "10 30 41 45 36 16 05 01 10", ['P'] = "06 00 30 41 42 33 03",
        ['Q'] = "10 30 41 45 36 16 05 01 10;24 46", ['R'] = "06 00 30 41 42 33 03;23 46", ['S'] = "41 30 10 01 02 13 33 44 45 36 16 05",
        ['T'] = "00 40;20 26", ['U'] = "00 05 16 36 45 40", ['V'] = "00 04 26 44 40", ['W'] = "00 06 23 46 40", ['X'] = "00 46;40 06",
        ['Y'] = "00 23 40;23 26", ['Z'] = "00 40 06 46", ['+'] = "21 25;03 43", ['-'] = "03 43", ['!'] = "20 24;26 26",
        ['%'] = "01 11;40 06;35 45", ['/'] = "40 06", ['.'] = "26 26", [':'] = "22 22;25 25", ['?'] = "01 10 30 41 42 23 24;26 26",
        ['»'] = "00 23 06;20 43 26", ['◊'] = "20 03 04 16 36 44 43 20",
    };

    /// <summary>
    /// Must stay below Letters, since static fields are initialised in textual order and this one
    /// reads it.
    /// </summary>
    private static readonly Dictionary<char, (Vector2 from, Vector2 to)[]> Lines =
        Letters.ToDictionary(letter => letter.Key, letter => Read(letter.Value));

    public static float Width(string text)
    {
        // Starts at minus one gap because the last letter has none after it: "A1" gives 5.6 + 4.6
        // - 1.6 = 8.6. Empty text would end at -1.6, hence the clamp to 0.
        float width = -Gap;
        foreach (char letter in text)
            width += AdvanceOf(letter);
        return Math.Max(0, width);
    }

    /// <summary>The strokes of a character, relative to its left edge.</summary>
    public static ReadOnlySpan<(Vector2 from, Vector2 to)> StrokesOf(char letter) => Lines.GetValueOrDefault(letter);

    public static float AdvanceOf(char letter) => letter is 'I' or '1' ? NarrowAdvance : Advance;

    public static IEnumerable<(Vector2 from, Vector2 to)> Strokes(string text)
    {
        float x = 0;
        foreach (char letter in text)
        {
            foreach (var (start, end) in Lines.GetValueOrDefault(letter) ?? [])
                yield return (start with { X = start.X + x }, end with { X = end.X + x });
            x += AdvanceOf(letter);
        }
    }

    private static (Vector2, Vector2)[] Read(string letter)
    {
        List<(Vector2, Vector2)> strokes = [];
        foreach (var line in letter.Split(';'))
        {
            var points = line.Split(' ');
            // Neighbouring points share an end, so n points give n - 1 strokes. A repeated point,
            // as in "26 26", gives a stroke of zero length, a dot.
            for (int i = 0; i + 1 < points.Length; i++)
                strokes.Add((Point(points[i]), Point(points[i + 1])));
        }
        return [.. strokes];
    }

    /// <summary>
    /// Takes one digit per coordinate, so "23" becomes (2, 3).
    /// </summary>
    private static Vector2 Point(string digits) => new(digits[0] - '0', digits[1] - '0');
}
