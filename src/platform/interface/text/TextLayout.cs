using System.Runtime.InteropServices;
using System.Text;

namespace Grimsquad.Platform;

/// <summary>
/// A positioned character. <c>drawn</c> is a replacement if no font has the character. <see cref="color"/> is null where the text's own
/// colour applies.
/// </summary>
/// <param name="inset">The offset within the character's width at which it is drawn.</param>
public readonly record struct TextGlyph(FontFace face, int character, int drawn, int index, float x, float width, float size,
    Color? color, float inset = 0);

/// <summary>A line: its range of glyphs, and the x position of its start among them.</summary>
public readonly record struct TextLine(int start, int count, float x, float width, float size)
{
    public float height { get; init; }
}

/// <summary>
/// Positions the characters of a text and breaks it into lines. It only needs the fonts' tables, so texts have the same size with and
/// without a window. Instances can be reused without allocating memory.
/// </summary>
public sealed class TextLayout
{
    /// <summary>Longer texts are paragraphs, which fill their width.</summary>
    private const int MostBalancedLines = 3;

    /// <summary>The height of a line, as a share of its font size.</summary>
    public float spacing = 1.42f;

    private readonly List<TextGlyph> _glyphs = [];
    private readonly List<TextLine> _lines = [];
    private float _size;
    private int _length;

    /// <summary>Whether a word was too long for its line.</summary>
    private bool _cutsWord;

    public ReadOnlySpan<TextGlyph> glyphs => CollectionsMarshal.AsSpan(_glyphs);
    public ReadOnlySpan<TextLine> lines => CollectionsMarshal.AsSpan(_lines);

    /// <summary>The width of the widest line with the current line breaks.</summary>
    public float width { get; private set; }
    public float height { get; private set; }

    /// <summary>The width without automatic line breaks.</summary>
    public float fullWidth { get; private set; }

    /// <summary>Measures a short text on one line, without a complete layout.</summary>
    public static float Measure(ReadOnlySpan<char> text, float size, FontWeight weight)
    {
        float x = 0;
        int last = 0;
        foreach (var rune in text.EnumerateRunes())
        {
            int character = rune.Value;
            var face = Fonts.For(ref character, weight);
            x += face.Kern(last, character) + face.Advance(character) + Fonts.Tracking(size);
            last = character;
        }
        return x * size;
    }

    /// <summary>The width of the longest part of a text that can't be broken.</summary>
    public static float MeasureLongestWord(ReadOnlySpan<char> text, float size, FontWeight weight)
    {
        float longest = 0;
        for (int i = 1, start = 0; i <= text.Length; i++)
        {
            if (i < text.Length && !Script.CanBreak(text[i - 1], text[i]))
                continue;
            longest = Math.Max(longest, Measure(text[start..i].TrimEnd(), size, weight));
            start = i;
        }
        return longest;
    }

    /// <summary>Positions a text's characters, optionally with the marks &lt;b&gt;, &lt;size=50&gt; and &lt;color=#FFB83D&gt;.</summary>
    public void Fill(ReadOnlySpan<char> text, float size, FontWeight weight, bool hasMarks, float wrapWidth = float.PositiveInfinity,
        bool hasEvenDigits = false)
    {
        _glyphs.Clear();
        (_size, _length) = (size, text.Length);
        var style = new TextMarks(size, weight);
        float x = 0, lineStart = 0;
        int last = 0;
        fullWidth = 0;
        for (int i = 0; i < text.Length;)
        {
            if (hasMarks && text[i] == '<' && style.TryRead(text[i..], out int markLength))
            {
                i += markLength;
                continue;
            }
            Rune.DecodeFromUtf16(text[i..], out var rune, out int length);
            int character = rune.Value;
            if (character == '\n')
            {
                _glyphs.Add(new TextGlyph(Fonts.Get(weight), '\n', '\n', i, x, 0, style.size, null));
                (lineStart, last) = (x, 0);
            }
            else if (character >= ' ')
            {
                int drawn = character;
                var face = Fonts.For(ref drawn, style.weight);
                bool isEven = hasEvenDigits && drawn is >= '0' and <= '9';
                x += isEven ? 0 : face.Kern(last, drawn) * style.size;
                float own = face.Advance(drawn), wide = isEven ? face.Advance('0') : own,
                    advance = (wide + Fonts.Tracking(style.size)) * style.size;
                _glyphs.Add(new TextGlyph(face, character, drawn, i, x, advance, style.size, style.color, (wide - own) / 2 * style.size));
                x += advance;
                fullWidth = Math.Max(fullWidth, x - lineStart);
                last = isEven ? 0 : drawn;
            }
            i += length;
        }
        Wrap(wrapWidth);
    }

    /// <summary>
    /// Breaks the text into lines of at most the given width. Words that are longer are cut. Japanese lines end with a phrase, unless that
    /// leaves more than half of the line empty.
    /// </summary>
    public void Wrap(float wrapWidth)
    {
        _lines.Clear();
        (width, height, _cutsWord) = (0, 0, false);
        int start = 0, canBreakAt = -1, phraseEnd = -1;
        for (int i = 0; i < _glyphs.Count; i++)
        {
            var glyph = _glyphs[i];
            if (glyph.character == '\n')
            {
                AddLine(start, i);
                (start, canBreakAt) = (i + 1, -1);
                continue;
            }
            if (i > start && Script.CanBreak(_glyphs[i - 1].character, glyph.character))
            {
                canBreakAt = i;
                if (Script.EndsPhrase(_glyphs[i - 1].character, glyph.character))
                    phraseEnd = i;
            }
            if (i == start || glyph.character == ' ' || glyph.x + glyph.width - _glyphs[start].x <= wrapWidth + 0.01f)
                continue;
            int end = phraseEnd > start && _glyphs[phraseEnd].x - _glyphs[start].x > wrapWidth / 2 ? phraseEnd
                : canBreakAt > start ? canBreakAt : i;
            _cutsWord |= end == i && canBreakAt != i;
            AddLine(start, end);
            (start, canBreakAt) = (end, -1);
            i = end - 1;
        }
        AddLine(start, _glyphs.Count);
    }

    /// <summary>Breaks the text like <see cref="Wrap"/>, but makes a few lines about equally long: no word is left alone.</summary>
    /// <returns>The width with which <see cref="Wrap"/> breaks it in the same places.</returns>
    public float WrapEvenly(float wrapWidth)
    {
        const int Tries = 7;
        Wrap(wrapWidth);
        int count = _lines.Count;
        if (count is < 2 or > MostBalancedLines || _cutsWord)
            return wrapWidth;
        float narrow = width / 2, wide = width;
        for (int i = 0; i < Tries; i++)
        {
            float middle = (narrow + wide) / 2;
            Wrap(middle);
            if (_lines.Count > count || _cutsWord)
                narrow = middle;
            else
                wide = middle;
        }
        Wrap(wide);
        return wide;
    }

    /// <summary>The x position before a character of a single line.</summary>
    public float CaretAt(int index)
    {
        foreach (var glyph in glyphs)
        {
            if (glyph.index >= index)
                return glyph.x;
        }
        return _glyphs.Count == 0 ? 0 : _glyphs[^1].x + _glyphs[^1].width;
    }

    /// <summary>The caret position in a single line that is nearest to an x position.</summary>
    public int IndexAt(float x)
    {
        foreach (var glyph in glyphs)
        {
            if (x < glyph.x + glyph.width / 2)
                return glyph.index;
        }
        return _length;
    }

    private void AddLine(int start, int end)
    {
        int last = end - 1;
        while (last >= start && _glyphs[last].character == ' ')
            last--;
        float x = start < _glyphs.Count ? _glyphs[start].x : 0, size = end > start ? 0 : _size;
        for (int i = start; i < end; i++)
            size = Math.Max(size, _glyphs[i].size);
        float lineWidth = last < start ? 0 : _glyphs[last].x + _glyphs[last].width - x;
        var line = new TextLine(start, end - start, x, lineWidth, size) { height = size * spacing };
        _lines.Add(line);
        width = Math.Max(width, lineWidth);
        height += line.height;
    }
}
