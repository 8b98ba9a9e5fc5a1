/*
 * Draws a code as a row of equal windows, one character in each, from the fields that its owner
 * sets. Draw derives each window's look from its index, the length of the text and the three
 * flags.
 */
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>A code, with a window for each character. The first few must be filled; a good code lights them all.</summary>
internal sealed class CodeWindows : Graphic
{
    public string text = "";
    public int count = 10, least = 4;
    public bool isGood, isBad, isWriting;

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        const float gap = 6;
        // With the usual ten, a text of twelve makes twelve narrower windows, and text[i] always
        // has one.
        int count = Math.Max(this.count, text.Length); // what is too long squeezes in
        float width = (rect.width - gap * (count - 1)) / count;
        for (int i = 0; i < count; i++)
        {
            var window = rect.FromLeft(i * (width + gap), width);
            bool isFilled = i < text.Length;
            // Good goes before bad if both are set, and an empty window ignores both.
            painter.Box(window, !isFilled ? Look.Well : isGood ? Look.Lamp : isBad ? Look.BrickWell : Look.Face, 6);
            if (isBad && isFilled)
                painter.Outline(window, Look.Brick, 2, 6);
            else if (!isFilled && i < least)
                painter.Outline(window, Look.Line, 2, 6);
            if (isFilled)
                painter.Text(text.AsSpan(i, 1), window.center.X, window.center.Y, 30, FontWeight.Bold, isGood ? Look.LampInk : Look.Bone, TextAlign.Center);
            else if (i == text.Length && isWriting)
                painter.Outline(window, Look.Bone, 3, 6);
            // The caret stands in the window after the last character, the seventh for "FERRY2".
            // When the text fills the row there is no such window, and so no caret.
            if (i == text.Length && isWriting)
                painter.Box(Rect.Around(window.center, new Vector2(3, 34)), Look.Bone);
        }
    }
}
