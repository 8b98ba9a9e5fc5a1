namespace Grimsquad.Platform;

/// <summary>Where a text stands within its rectangle, from left to right and from top to bottom.</summary>
public enum TextAlign { Left, Center, Right }

/// <inheritdoc cref="TextAlign"/>
public enum TextLevel { Top, Middle, Bottom }

/// <summary>Written text. Without wrapping it may run out of its rectangle, which then needs no size.</summary>
public class Text : Graphic
{
    public string text = "";
    public float size = 24;
    public FontWeight weight = FontWeight.Medium;
    public TextAlign align;
    public TextLevel level = TextLevel.Middle;
    public bool wraps;

    /// <summary>Above 0 the text is set smaller, down to this size, until it fits its rectangle.</summary>
    public float minSize;

    /// <summary>Whether the text may hold marks: &lt;b&gt;, &lt;size=50&gt;, &lt;color=#FFB83D&gt;.</summary>
    public bool hasMarks = true;

    /// <summary>Makes all digits equally wide, so that numbers stand below each other and don't shiver while they count.</summary>
    public bool hasEvenDigits;

    private readonly TextLayout _layout = new();
    private (string text, float size, FontWeight weight, bool hasMarks, bool hasEvenDigits, int version) _filled;
    private (string text, float size, float minSize, float width, float height, int version) _shrunkFor;
    private float _wrappedAt;

    public Text() => takesPointer = false;

    /// <summary>The size it is drawn at, after any shrinking.</summary>
    public float shownSize { get; private set; }

    public override float preferredWidth
    {
        get
        {
            Fill(size);
            return _layout.fullWidth;
        }
    }

    public override float PreferredHeight(float width)
    {
        Fill(size);
        Wrap(width);
        return _layout.height;
    }

    /// <summary>Where its lines stand, in its own space. They may reach beyond its rectangle.</summary>
    public Rect MeasureLines()
    {
        var rect = rectTransform.rect;
        Lay(rect);
        float x = align switch { TextAlign.Left => rect.left, TextAlign.Center => rect.center.X - _layout.width / 2, _ => rect.right - _layout.width };
        float y = level switch { TextLevel.Top => rect.top - _layout.height, TextLevel.Middle => rect.center.Y - _layout.height / 2, _ => rect.bottom };
        return new Rect(x, y, _layout.width, _layout.height);
    }

    protected internal override void Draw(Painter painter)
    {
        if (string.IsNullOrEmpty(text) || color.a <= 0)
            return;
        var rect = rectTransform.rect;
        Lay(rect);
        painter.Text(_layout, rect, color, align, level);
    }

    private void Lay(Rect rect)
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
        // The air around the letters may reach over the edge. A place without a height takes any number of lines.
        return _layout.width <= rect.width + 0.01f && (!wraps || rect.height <= 0 || _layout.height <= rect.height + 0.42f * at);
    }

    private void Fill(float at)
    {
        var wanted = (text, at, weight, hasMarks, hasEvenDigits, Fonts.version);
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
        _layout.Wrap(at);
    }
}
