namespace Grimsquad.Screens;

/// <summary>A piece of gear in the mission: its picture, its key, the uses that are left, and how long it takes to be ready again.</summary>
public sealed class GearSlot : Graphic
{
    public Sprite? picture;
    public string key = "";
    public int uses;
    public int maxUses;

    /// <summary>From 1, just used, to 0, ready.</summary>
    public float cooldown;
    public string secondsLeft = "";
    public bool isSelected;

    public GearSlot() => takesPointer = false;

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        painter.Box(rect, isSelected ? Look.Bone : Look.Plate, 12);
        var inner = rect.Grow(-4);
        if (cooldown > 0)
            painter.Box(inner with { height = inner.height * (1 - cooldown) }, Look.Unlit, 9);
        if (picture != null)
            painter.Sprite(rect.center.X, rect.center.Y + (maxUses > 0 ? 4 : 0), 96, picture, Color.White.WithAlpha(cooldown > 0 ? 0.3f : 1));
        if (cooldown > 0)
            painter.Text(secondsLeft, rect.center.X, rect.center.Y, 50, FontWeight.Bold, Look.Bone, TextAlign.Center);
        painter.Text(key, rect.left + 14, rect.top - 22, 21, FontWeight.Bold, isSelected ? Look.Ink : Look.Soft);
        for (int i = 0; i < maxUses; i++)
        {
            float width = (rect.width - 36 - 5 * (maxUses - 1)) / maxUses;
            painter.Box(new Rect(rect.left + 18 + i * (width + 5), rect.bottom + 15, width, 9), i < uses ? Look.Lamp : isSelected ? Look.Soft : Look.Unlit, 3);
        }
    }
}
