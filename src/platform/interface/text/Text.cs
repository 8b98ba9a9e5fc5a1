namespace Grimsquad.Platform;

/// <summary>The alignment of a text within its rectangle.</summary>
public enum TextAlign { Left, Center, Right }

/// <inheritdoc cref="TextAlign"/>
public enum TextLevel { Top, Middle, Bottom }

/// <summary>Draws text. Without wrapping, the text may exceed its rectangle, which then needs no size.</summary>
public class Text : Graphic
{
    public string text = "";
    public float size = 24;
    public FontWeight weight = FontWeight.Medium;
    public TextAlign align;
    public TextLevel level = TextLevel.Middle;
    public bool wraps;

    /// <summary>If above 0, the font size is reduced down to this size until the text fits its rectangle.</summary>
    public float minSize;

    /// <inheritdoc cref="TextLayout.spacing"/>
    public float spacing { get => _layout.spacing; set => _layout.spacing = value; }

    /// <summary>Whether the text may contain marks: &lt;b&gt;, &lt;size=50&gt;, &lt;color=#FFB83D&gt;.</summary>
    public bool hasMarks = true;

    /// <summary>Gives all digits the same width, so that numbers align in columns and don't jitter while they change.</summary>
    public bool hasEvenDigits;

    /// <summary>The whole text while only its beginning is written, so that no word changes its line while the rest appears.</summary>
    public string whole = "";

    private readonly TextLayout _layout = new();
    private TextLayout? _wholeLayout;
    private (string text, float size, FontWeight weight, bool hasMarks, bool hasEvenDigits, int version) _filled, _measured;
    private float _measuredWidth;
    private (string text, float size, float minSize, float width, float height, int version) _shrunkFor;
    private float _wrappedAt;

    public Text() => takesPointer = false;

    /// <summary>The font size after any reduction.</summary>
    public float shownSize { get; private set; }

    /// <summary>The width at full size. It is kept, so that a text drawn smaller isn't laid out twice in each frame.</summary>
    public override float preferredWidth
    {
        get
        {
            var wanted = KeyOf(size);
            if (wanted != _measured)
            {
                Fill(size);
                _measured = wanted;
                _measuredWidth = _layout.fullWidth;
            }
            return _measuredWidth;
        }
    }

    public override float PreferredHeight(float width)
    {
        Fill(size);
        Wrap(width);
        return _layout.height;
    }

    /// <summary>Reduces the font size if the text is wider than this on one line.</summary>
    public void ShrinkTo(float width) => size = Math.Min(size, size * width / preferredWidth);

    /// <summary>The bounds of the lines in the element's own space. They may exceed its rectangle.</summary>
    public Rect MeasureLines()
    {
        var rect = rectTransform.rect;
        LayOut(rect);
        float x = align switch
        {
            TextAlign.Left => rect.left,
            TextAlign.Center => rect.center.X - _layout.width / 2,
            _ => rect.right - _layout.width,
        };
        float y = level switch
        {
            TextLevel.Top => rect.top - _layout.height,
            TextLevel.Middle => rect.center.Y - _layout.height / 2,
            _ => rect.bottom,
        };
        return new Rect(x, y, _layout.width, _layout.height);
    }

    protected internal override void Draw(Painter painter)
    {
        if (string.IsNullOrEmpty(text) || color.a <= 0)
            return;
        var rect = rectTransform.rect;
        LayOut(rect);
        painter.Text(_layout, rect, color, align, level);
    }

    private void LayOut(Rect rect)
    {
        if (minSize > 0)
            Shrink(rect);
        else
            Fill(shownSize = size);
        Wrap(rect.width);
    }

    private void Shrink(Rect rect)
    {
        var wanted = (text, size, minSize, rect.width, rect.height, Fonts.version);
        if (wanted != _shrunkFor)
        {
            _shrunkFor = wanted;
            shownSize = size;
            while (shownSize > minSize && !Fits(shownSize, rect))
                shownSize = Math.Max(minSize, shownSize - 1);
        }
        Fill(shownSize);
    }

    private bool Fits(float at, Rect rect)
    {
        Fill(at);
        Wrap(rect.width);
        // The space around the letters may exceed the rectangle. A rectangle without height accepts any number of lines.
        return _layout.width <= rect.width + 0.01f && (!wraps || rect.height <= 0 || _layout.height <= rect.height + (spacing - 1) * at);
    }

    private (string, float, FontWeight, bool, bool, int) KeyOf(float at) => (text, at, weight, hasMarks, hasEvenDigits, Fonts.version);

    private void Fill(float at)
    {
        var wanted = KeyOf(at);
        if (wanted == _filled)
            return;
        _filled = wanted;
        _wrappedAt = float.PositiveInfinity;
        _layout.Fill(text, at, weight, hasMarks, hasEvenDigits: hasEvenDigits);
    }

    private void Wrap(float width)
    {
        float at = wraps ? width : float.PositiveInfinity;
        if (at == _wrappedAt)
            return;
        _wrappedAt = at;
        if (wraps && whole.Length > text.Length && whole.StartsWith(text, StringComparison.Ordinal))
            _layout.Wrap(FindWholeWidth(at));
        else
            _layout.WrapEvenly(at);
    }

    /// <summary>The width with which the whole text breaks into even lines.</summary>
    private float FindWholeWidth(float width)
    {
        _wholeLayout ??= new TextLayout();
        _wholeLayout.Fill(whole, _filled.size, weight, hasMarks, hasEvenDigits: hasEvenDigits);
        return _wholeLayout.WrapEvenly(width);
    }
}
