/*
 * Tracks the size, weight and colour in force while TextLayout.Fill goes through a text. At each
 * '<' Fill calls TryRead, which either applies a mark and gives the number of characters to skip,
 * or returns false so that the '<' is laid out as text. Opening size and colour marks save the
 * former value on a small stack, from which closing marks take it back. Bold has no stack: a
 * single closing mark ends it, however often it was opened.
 */
using System.Globalization;

namespace Grimsquad.Platform;

/// <summary>The formatting at the current position of a text with marks. Unknown marks are treated as text.</summary>
internal ref struct TextMarks(float size, FontWeight weight)
{
    private const int Depth = 4;

    /// <summary>The largest magnification by a mark. It is limited because some texts come from outside the game.</summary>
    private const float MostGrowth = 4;

    private readonly FontWeight _plainWeight = weight;
    private readonly float _largest = MostGrowth * size;
    private Nest<float> _sizes;
    private Nest<Color?> _colors;
    private int _sizeCount, _colorCount;

    public float size { get; private set; } = size;
    public FontWeight weight { get; private set; } = weight;
    public Color? color { get; private set; }

    public bool TryRead(ReadOnlySpan<char> text, out int length)
    {
        length = text.IndexOf('>') + 1;
        // Without a '>' the length is 0, and for "<>" it is 2; "<b>", with 3, is the shortest
        // possible mark.
        if (length < 3)
            return false;
        var mark = text[1..(length - 1)];
        switch (mark)
        {
            case "b":
                weight = FontWeight.Bold;
                return true;
            case "/b":
                weight = _plainWeight;
                return true;
            case "/size":
                size = _sizeCount > 0 ? _sizes[--_sizeCount] : size;
                return true;
            case "/color":
                color = _colorCount > 0 ? _colors[--_colorCount] : color;
                return true;
        }
        if (mark.StartsWith("size=")
            && float.TryParse(mark[5..], NumberStyles.Float, CultureInfo.InvariantCulture, out float newSize) && newSize > 0)
        {
            if (_sizeCount < Depth)
                _sizes[_sizeCount++] = size;
            // With a base size of 20, a mark for 500 gives 80.
            size = Math.Min(newSize, _largest);
            return true;
        }
        if (mark.StartsWith("color=") && Color.TryParse(mark[6..], out var newColor))
        {
            if (_colorCount < Depth)
                _colors[_colorCount++] = color;
            color = newColor;
            return true;
        }
        return false;
    }

    [System.Runtime.CompilerServices.InlineArray(Depth)]
    private struct Nest<T>
    {
        private T _first;
    }
}
