namespace Grimsquad.Widgets;

/// <summary>A gear slot in the mission's display: picture, key, remaining uses and cooldown.</summary>
public sealed class GearSlot : Graphic
{
    public Sprite? picture;
    public Key key;
    public PadButton? padButton;
    public int uses;
    public int maxUses;

    /// <summary>The remaining cooldown, from 1 (just used) to 0 (ready).</summary>
    public float cooldown;
    public string secondsLeft = "";

    /// <summary>Progress towards the next use, from 0 to 1.</summary>
    public float regeneration = 1;

    /// <summary>Fades from 1 to 0 after the cooldown was shortened; tints the rest of it red.</summary>
    public float flash;
    public bool isSelected;
    public bool isUsable = true;

    /// <summary>Whether the gear could save the player's life now; the slot pulses.</summary>
    public bool isUrgent;

    private const float BeatsPerSecond = 7;

    /// <summary>The picture's alpha while the plate is clear. Much less would look like gear that is used up.</summary>
    private const float LeastSeen = 0.9f;

    public GearSlot() => (color, takesPointer) = (Look.Plate, false);

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        if (isUrgent)
            painter.Box(rect.Grow(6),
                Look.Brick.WithAlpha(PictureSettings.isMotionReduced ? 1 : 0.7f + 0.3f * MathF.Sin(Time.now * BeatsPerSecond)), 16);
        painter.Box(rect, isSelected ? Look.Bone : color, 12);
        var inner = rect.Grow(-4);
        if (cooldown > 0)
        {
            float ready = inner.height * (1 - cooldown);
            painter.Box(inner with { height = ready }, Look.Unlit.WithAlpha(color.a), 9);
            painter.Box(inner with { y = inner.y + ready, height = inner.height - ready }, Look.Brick.WithAlpha(0.85f * flash), 9);
        }
        float seen = float.Lerp(LeastSeen, 1, color.a / Look.Plate.a);
        if (picture != null)
            painter.Sprite(rect.center.X, rect.center.Y + (maxUses > 0 ? 4 : 0), rect.height * 0.8f, picture,
                Color.White.WithAlpha((!isUsable ? 0.2f : cooldown > 0 ? 0.3f : 1) * seen));
        if (cooldown > 0)
            painter.Text(secondsLeft, rect.center.X, rect.center.Y, 46, FontWeight.Bold, Look.Bone, TextAlign.Center);
        painter.Text(KeyCap.NameOf(key, padButton), rect.left + 14, rect.top - 22, 21, FontWeight.Bold, isSelected ? Look.Ink : Look.Soft);
        for (int i = 0; i < maxUses; i++)
        {
            float width = (rect.width - 36 - 5 * (maxUses - 1)) / maxUses;
            var use = new Rect(rect.left + 18 + i * (width + 5), rect.bottom + 15, width, 9);
            painter.Box(use, i < uses ? Look.Lamp : isSelected ? Look.Soft : Look.Unlit, 3);
            if (i == uses && regeneration < 1)
                painter.Box(use with { width = width * regeneration }, Look.LampSill, 3);
        }
    }
}
