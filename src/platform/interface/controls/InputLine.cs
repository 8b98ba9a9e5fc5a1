namespace Grimsquad.Platform;

/// <summary>Displays the text of an input field with caret and selection, and scrolls if the text is too long.</summary>
public sealed class InputLine : Graphic
{
    public InputField field = null!;
    public string placeholder = "";
    public float size = 24;
    public FontWeight weight = FontWeight.Medium;
    public Color placeholderColor = Color.White.WithAlpha(0.5f);
    public Color selectionColor = Color.White.WithAlpha(0.3f);

    private readonly TextLayout _layout = new();
    private (string? text, float width) _filled;
    private Vector2 _scroll;

    public InputLine() => takesPointer = false;

    private float lineHeight => _layout.lines[0].height;

    /// <summary>The top of the text. A single line is centred vertically.</summary>
    private float top => this.field.isMultiline ? rectTransform.rect.top + _scroll.Y : rectTransform.rect.center.Y + lineHeight / 2;

    /// <summary>The caret position that is nearest to a point on the screen.</summary>
    public int IndexAt(Vector2 point)
    {
        Fill();
        var at = rectTransform.FromScreen(point);
        return _layout.IndexOn(Math.Clamp((int)((top - at.Y) / lineHeight), 0, _layout.lines.Length - 1),
            at.X - rectTransform.rect.left + _scroll.X);
    }

    /// <summary>
    /// The caret position one line above or below another one. Beyond the first and last line, it is the start or end of the text.
    /// </summary>
    public int IndexBeside(int index, int way)
    {
        Fill();
        int line = _layout.LineAt(index), next = line + way;
        return next < 0 ? 0 : next == _layout.lines.Length ? field.text.Length : _layout.IndexOn(next, _layout.CaretOn(line, index));
    }

    protected internal override void Draw(Painter painter)
    {
        Fill();
        var rect = rectTransform.rect;
        int line = _layout.LineAt(field.caret);
        float caret = _layout.CaretOn(line, field.caret);
        _scroll = new Vector2(Scroll(_scroll.X, caret, caret + 2, rect.width, _layout.width + 2),
            Scroll(_scroll.Y, line * lineHeight, (line + 1) * lineHeight, rect.height, _layout.height));

        using var _ = painter.Clip(field.isMultiline ? rect.Grow(2) : rect.Grow(2, 0));
        if (field.text.Length == 0)
            painter.Text(placeholder, rect.left, top - lineHeight / 2, size, weight, placeholderColor);
        float start = rect.left - _scroll.X;
        if (field.isEditing)
            DrawSelection(painter, start);
        painter.Text(_layout, rect with { x = start, y = top - rect.height }, color);
        if (field.isEditing && (Time.realNow - field.movedAt) % 1 < 0.55f)
            painter.Box(Mark(line, start + caret - 1, 2), color);
    }

    private void DrawSelection(Painter painter, float start)
    {
        int from = Math.Min(field.caret, field.mark), to = Math.Max(field.caret, field.mark), last = _layout.LineAt(to);
        if (from == to)
            return;
        for (int line = _layout.LineAt(from); line <= last; line++)
        {
            float left = Math.Max(0, _layout.CaretOn(line, Math.Max(from, _layout.IndexOn(line, 0))));
            float right = line == last ? _layout.CaretOn(line, to) : _layout.lines[line].width + 6;
            painter.Box(Mark(line, start + left, right - left), selectionColor, 3);
        }
    }

    /// <summary>The rectangle of a part of a line, slightly lower than the line itself.</summary>
    private Rect Mark(int line, float x, float width) =>
        Rect.Around(new Vector2(x + width / 2, top - (line + 0.5f) * lineHeight), new Vector2(width, size * 1.3f));

    /// <summary>
    /// Scrolls only as far as needed to show the caret, which reaches from <paramref name="from"/> to <paramref name="to"/>.
    /// </summary>
    private static float Scroll(float scroll, float from, float to, float view, float length) =>
        Math.Min(Math.Clamp(scroll, Math.Min(from, Math.Max(0, to - view)), from), Math.Max(0, length - view));

    private void Fill()
    {
        float width = field.isMultiline ? rectTransform.rect.width : float.PositiveInfinity;
        if (ReferenceEquals(_filled.text, field.text) && _filled.width == width)
            return;
        _filled = (field.text, width);
        _layout.Fill(field.text, size, weight, hasMarks: false, width);
    }
}
