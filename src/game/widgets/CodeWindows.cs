namespace Grimsquad.Widgets;

/// <summary>
/// A code with a window for each character. Outlined windows have to be filled; a valid code lights all of them one after the other.
/// </summary>
public sealed class CodeWindows : Graphic
{
    private const float Gap = 6, SecondsApart = 0.06f;

    public int count = 10, least = 4;
    public bool isGood, isBad;

    /// <summary>The field that the code is written in.</summary>
    public InputField field = null!;

    private float _lit;

    private string text => this.field.text;

    public CodeWindows() => takesPointer = false;

    protected override void Update() =>
        _lit = !isGood ? 0 : Motion.isReduced ? text.Length : Motion.Approach(_lit, text.Length, SecondsApart);

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        int windows = Math.Max(count, text.Length); // windows get narrower for longer codes
        float width = (rect.width - Gap * (windows - 1)) / windows;
        for (int i = 0; i < windows; i++)
        {
            var window = rect.FromLeft(i * (width + Gap), width);
            bool isFilled = i < text.Length, isLit = i < _lit;
            painter.Box(window, !isFilled ? Look.Well : isLit ? Look.Lamp : isBad ? Look.BrickWell : Look.Face, 6);
            if (isBad && isFilled)
                painter.Outline(window, Look.Brick, 2, 6);
            else if (!isFilled && i < least)
                painter.Outline(window, Look.Line, 2, 6);
            if (isFilled)
                painter.Text(text.AsSpan(i, 1), window.center.X, window.center.Y, Math.Min(30, width * 0.7f), FontWeight.Bold,
                    isLit ? Look.LampInk : Look.Bone, TextAlign.Center);
            if (field.isEditing && i == Math.Min(field.caret, windows - 1))
                DrawCaret(painter, window, isFilled && field.caret < windows);
        }
    }

    private void DrawCaret(Painter painter, Rect window, bool isBefore)
    {
        painter.Outline(window, Look.Bone, 3, 6);
        if ((Time.realNow - field.movedAt) % 1 < 0.55f)
            painter.Box(Rect.Around(isBefore ? new Vector2(window.left + 5, window.center.Y) : window.center, new Vector2(3, 34)),
                Look.Bone);
    }
}
