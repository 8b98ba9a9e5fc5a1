namespace Grimsquad.Missions;

/// <summary>
/// Keeps messages and lessons in one place: between the player's health and his gear, where they cover no further part of the picture. They
/// stand above these while a giant's bar is there, or if they are too long.
/// </summary>
public sealed class MessageRow : Element
{
    private const float Middle = -161, LowHeight = 50, HighHeight = 136, Room = 650;

    /// <summary>The right edge of the squad-mates' plates, from the left side of the screen.</summary>
    private const float MatesEnd = 684;

    public static readonly Place Low = Place.Bottom(Middle, LowHeight, 0, 56);

    protected override void LateUpdate()
    {
        float width = rectTransform.size.X;
        bool isHigh = GiantBar.isShown || width > Room;
        float screen = (rectTransform.parent as RectTransform)?.size.X ?? 0, leftmost = MatesEnd + width / 2 - screen / 2;
        rectTransform.anchoredPosition =
            isHigh ? new Vector2(MathF.Max(Middle, leftmost), HighHeight) : new Vector2(Middle, LowHeight);
    }
}
