namespace Grimsquad.Platform;

/// <summary>Shows the text of an input field with its caret and selection, and scrolls along where it is too long.</summary>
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

    /// <summary>The gap between characters that is next to a point of the screen.</summary>
    public int IndexAt(Vector2 point)
    {
        Fill();
        return _layout.IndexAt(rectTransform.FromScreen(point).X - rectTransform.rect.left + _scroll, field.text.Length);
    }

    protected internal override void Draw(Painter painter)
    {
        Fill();
        var rect = rectTransform.rect;
        float caret = _layout.CaretAt(field.caret), mark = _layout.CaretAt(field.mark);
        _scroll = Math.Clamp(_scroll, Math.Max(0, caret - rect.width + 2), caret);
        _scroll = Math.Min(_scroll, Math.Max(0, _layout.fullWidth - rect.width + 2));

        using var _ = painter.Clip(rect.Grow(2, 0));
        if (field.text.Length == 0 && !field.isEditing)
            painter.Text(placeholder, rect.left, rect.center.Y, size, weight, placeholderColor);
        float height = size * 1.3f, start = rect.left - _scroll;
        if (field.isEditing && caret != mark)
            painter.Box(new Rect(start + Math.Min(caret, mark), rect.center.Y - height / 2, MathF.Abs(caret - mark), height), selectionColor, 3);
        painter.Text(_layout, rect with { x = start }, color, TextAlign.Left, TextLevel.Middle);
        if (field.isEditing && (Time.realNow - field.movedAt) % 1 < 0.55f)
            painter.Box(new Rect(start + caret - 1, rect.center.Y - height / 2, 2, height), color);
    }

    private void Fill()
    {
        if (ReferenceEquals(_filled, field.text))
            return;
        _filled = field.text;
        _layout.Fill(field.text, size, weight, hasMarks: false);
    }
}
