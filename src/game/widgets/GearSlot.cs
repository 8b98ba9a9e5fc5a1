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

    /// <summary>Whether a press waits for the end of the cooldown; the slot has a bright frame.</summary>
    public bool isAwaited;

    private const float BeatsPerSecond = 7, RefusalSeconds = 0.5f;

    private float _refusedAt = float.NegativeInfinity;

    public GearSlot() => (color, takesPointer) = (Look.Wall, false);

    /// <summary>Answers a press that can't work now: a red frame, and the seconds to wait grow for a moment.</summary>
    public void Refuse() => _refusedAt = Time.now;

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        float refusal = MathF.Max(0, 1 - (Time.now - _refusedAt) / RefusalSeconds);
        if (refusal > 0)
            painter.Box(rect.Grow(4), Look.Brick.WithAlpha(MathF.Min(1, 2 * refusal)), 11);
        if (isAwaited)
            painter.Box(rect.Grow(4), Look.Lamp, 11);
        else if (isUrgent)
            painter.Box(rect.Grow(4),
                Look.Brick.WithAlpha(PictureSettings.isMotionReduced ? 1 : 0.7f + 0.3f * MathF.Sin(Time.now * BeatsPerSecond)), 11);
        painter.Box(rect, isSelected ? Look.Bone : color, 8);
        var inner = rect.Grow(-3);
        if (cooldown > 0)
        {
            float ready = inner.height * (1 - cooldown);
            painter.Box(inner with { height = ready }, Look.Unlit, 6);
            painter.Box(inner with { y = inner.y + ready, height = inner.height - ready }, Look.Brick.WithAlpha(0.85f * flash), 6);
        }
        if (picture != null)
            painter.Sprite(rect.center.X, rect.center.Y + (maxUses > 0 ? 3 : 0), rect.height * 0.86f, picture,
                Color.White.WithAlpha(!isUsable ? 0.2f : cooldown > 0 ? 0.3f : 1));
        if (cooldown > 0)
            painter.Text(secondsLeft, rect.center.X + 4, rect.center.Y, 32 + 12 * refusal, FontWeight.Bold,
                Color.Mix(Look.Bone, Look.BrickTrail, refusal), TextAlign.Center);
        painter.Text(KeyCap.NameOf(key, padButton), rect.left + 6, rect.top - 13, 17, FontWeight.Bold, isSelected ? Look.Ink : Look.Soft);
        for (int i = 0; i < maxUses; i++)
        {
            float width = (rect.width - 16 - 3 * (maxUses - 1)) / maxUses;
            var use = new Rect(rect.left + 8 + i * (width + 3), rect.bottom + 6, width, 6);
            painter.Box(use, i < uses ? Look.Lamp : isSelected ? Look.Soft : Look.Unlit, 3);
            if (i == uses && regeneration < 1)
                painter.Box(use with { width = width * regeneration }, Look.LampSill, 3);
        }
    }
}
