/*
 * Checks how text is broken into lines, measured, formatted by marks and shrunk to fit. Lines
 * fills a layout at size 20 for a given width and returns the text of its lines, which the tests
 * of line breaks compare with an expected text split at each |. Those tests measure the width with
 * the same font, so they do not depend on how wide its letters are. Other tests fill a TextLayout
 * themselves, then wrap it again or read its glyphs.
 */
namespace Grimsquad.Tests.UserInterface;

public class TextLayoutTests : InterfaceFixture
{
    private static string[] Lines(string text, float width)
    {
        var layout = new TextLayout();
        layout.Fill(text, 20, FontWeight.Medium, hasMarks: true, width);
        List<string> lines = [];
        foreach (var line in layout.lines)
        {
            var written = "";
            // A line is a range in the layout's glyphs. A glyph holds a whole code point, which
            // can need two chars in a string.
            foreach (var glyph in layout.glyphs.Slice(line.start, line.count))
                written += char.ConvertFromUtf32(glyph.character);
            lines.Add(written.TrimEnd());
        }
        return [.. lines];
    }

    // The text is wrapped at the width of the first expected line.
    [Theory]
    [InlineData("Keep health above half", "Keep health|above half")]
    [InlineData("second\nfirst", "second|first")]
    [InlineData("24\u00A0350 coins", "24\u00A0350|coins")] // a no-break space holds
    [InlineData("Geschützturmbesatzung", "Geschützturm|besatzung")] // a long word is cut
    [InlineData("anti-zombie squad", "anti-zombie|squad")]
    [InlineData("ab   c", "ab|c")] // spaces vanish at the end of a line
    public void TextBreaksBetweenWords(string text, string expected)
    {
        var lines = expected.Split('|');
        // The extra unit keeps rounding from pushing the last word of the first line down.
        Assert.Equal(lines, Lines(text, TextLayout.Measure(lines[0], 20, FontWeight.Medium) + 1));
    }

    [Theory]
    [InlineData("Kill those under a white case, then walk over it")]
    [InlineData("One two three four five six seven eight nine ten eleven twelve")]
    public void LinesAreAboutEquallyLong(string text)
    {
        var layout = new TextLayout();
        layout.Fill(text, 20, FontWeight.Medium, hasMarks: true);
        float width = layout.fullWidth * 0.95f; // leaves one word over
        layout.Wrap(width);
        // Plain wrapping sets the number of lines that even wrapping may not exceed. It leaves a
        // single word on the last line, while the even one must bring that line above 70 percent
        // of the first.
        int count = layout.lines.Length;
        layout.WrapEvenly(width);
        Assert.Equal(count, layout.lines.Length);
        Assert.True(layout.lines[^1].width > layout.lines[0].width * 0.7f);
    }

    [Fact]
    public void NoWordIsCutToMakeLinesEquallyLong()
    {
        const string Text = "Geschützturmbesatzung A";
        var layout = new TextLayout();
        layout.Fill(Text, 20, FontWeight.Medium, hasMarks: true);
        layout.WrapEvenly(layout.fullWidth * 0.95f);
        // Equal lines would require a cut in the long word, but the second line has to start at
        // the A, index 22. An index in the text is also one in the glyphs here, as the text
        // contains no marks.
        Assert.Equal(Text.IndexOf('A'), layout.lines[^1].start);
    }

    [Fact]
    public void EvenDigitsKeepANumbersWidthWhileItCounts()
    {
        var layout = new TextLayout();
        // One layout serves all three texts, so its width is read before the next Fill replaces
        // the content.
        float[] widths = [.. new[] { "11:17", "17:11", "40:48" }.Select(text =>
        {
            layout.Fill(text, 20, FontWeight.Medium, hasMarks: true, hasEvenDigits: true);
            return layout.width;
        })];
        Assert.All(widths, width => Assert.Equal(widths[0], width, 0.01f));
    }

    [Fact]
    public void MarksFormatTheTextAndTakeNoSpace()
    {
        var layout = new TextLayout();
        layout.Fill("a<size=40>b<color=#FF0000>c</color></size>d <3 <b>e</b>", 20, FontWeight.Medium, hasMarks: true);
        var glyphs = layout.glyphs;

        // Marks leave no glyphs behind, but <3 is not a mark and stays as text.
        Assert.Equal("abcd <3 e", string.Concat(glyphs.ToArray().Select(glyph => (char)glyph.character)));
        // These are a, b, c and d: the size of 40 holds for b and c and ends with its closing
        // mark.
        Assert.Equal([20, 40, 40, 20], glyphs[..4].ToArray().Select(glyph => glyph.size));
        // The slice is b, c and d, of which c alone lies within the colour mark. Null means that
        // no mark sets a colour.
        Assert.Equal([null, new Color(1, 0, 0), null], glyphs.Slice(1, 3).ToArray().Select(glyph => glyph.color));
        Assert.Same(Fonts.Get(FontWeight.Bold), glyphs[^1].face);
    }

    [Fact]
    public void LettersAreKernedAsTheFontSays()
    {
        var face = Fonts.Get(FontWeight.Medium);
        Assert.True(face.Kern('T', 'o') < -0.02f, "T and o stand apart");
        Assert.Equal(0, face.Kern('n', 'n'));
        // Kerning grows with the size, but tracking is a different share of it at each size. Ten
        // times the small text contains 6 * 100 * Tracking(10) for its six letters, which the last
        // term replaces with the tracking of size 100.
        Assert.Equal(TextLayout.Measure("AVATAR", 100, FontWeight.Medium), 10 * TextLayout.Measure("AVATAR", 10, FontWeight.Medium)
            + 6 * 100 * (Fonts.Tracking(100) - Fonts.Tracking(10)), 0.1f);
    }

    [Fact]
    public void ATextShrinksUntilItFits()
    {
        var text = canvas.AddRect<Text>("Text", Place.Center(0, 0, 200, 40),
            t => (t.text, t.size, t.minSize) = ("Rozpocznij następną misję", 28, 12));
        var painter = new Painter();
        RunFrames(1);
        Interface.Paint(painter);
        Assert.InRange(text.shownSize, 13, 18);
        // The size found must really let the text fit the width of 200, not merely lie in the
        // expected range.
        Assert.True(TextLayout.Measure(text.text, text.shownSize, text.weight) <= 200);

        text.text = "Misja";
        // Painting is enough to bring the size up to date, without another frame. The short text
        // gets the full 28 again and does not start from the reduced size.
        Interface.Paint(painter);
        Assert.Equal(28, text.shownSize);
    }

    // Japanese characters are all equally wide, with any font or none.
    [Theory]
    [InlineData("感染者。", 3.2f, "感染|者。")] // no line starts with punctuation
    [InlineData("新型ゾンビ", 4.2f, "新型|ゾンビ")] // katakana words stay whole
    [InlineData("残り時間12回", 5.8f, "残り時間|12回")] // so does a number with its counter
    [InlineData("弾薬が足りない時", 4.2f, "弾薬が|足りない|時")] // lines end with a particle
    public void JapaneseLinesBreakWhereReadersExpectIt(string text, float letters, string expected) =>
        Assert.Equal(expected.Split('|'), Lines(text, letters * TextLayout.Measure("感", 20, FontWeight.Medium)));
}
