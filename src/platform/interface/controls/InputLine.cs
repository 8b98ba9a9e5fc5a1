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
    private string? _filled;
    private float _scroll;

    public InputLine() => takesPointer = false;

    /// <summary>The caret position that is nearest to a point on the screen.</summary>
    public int IndexAt(Vector2 point)
    {
        Fill();
        return _layout.IndexAt(rectTransform.FromScreen(point).X - rectTransform.rect.left + _scroll);
    }

    protected internal override void Draw(Painter painter)
    {
        Fill();
        var rect = rectTransform.rect;
        float caret = _layout.CaretAt(field.caret), after = caret + 2;
        // Scrolls only as far as needed to show the caret.
        _scroll = Math.Min(Math.Clamp(_scroll, Math.Min(caret, Math.Max(0, after - rect.width)), caret),
            Math.Max(0, _layout.width + 2 - rect.width));

        using var _ = painter.Clip(rect.Grow(2, 0));
        if (field.text.Length == 0)
            painter.Text(placeholder, rect.left, rect.center.Y, size, weight, placeholderColor);
        float start = rect.left - _scroll;
        if (field.isEditing && _layout.CaretAt(field.mark) is var mark && mark != caret)
            painter.Box(Mark(start + Math.Min(mark, caret), Math.Abs(mark - caret)), selectionColor, 3);
        painter.Text(_layout, rect with { x = start, y = rect.center.Y + _layout.height / 2 - rect.height }, color);
        if (field.isEditing && (Time.realNow - field.movedAt) % 1 < 0.55f)
            painter.Box(Mark(start + caret - 1, 2), color);
    }

    /// <summary>The rectangle of a part of the text, slightly lower than the line itself.</summary>
    private Rect Mark(float x, float width) =>
        Rect.Around(new Vector2(x + width / 2, rectTransform.rect.center.Y), new Vector2(width, size * 1.3f));

    private void Fill()
    {
        if (ReferenceEquals(_filled, field.text))
            return;
        _filled = field.text;
        _layout.Fill(field.text, size, weight, hasMarks: false);
    }
}
