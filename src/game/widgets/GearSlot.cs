namespace Grimsquad.Widgets;

/// <summary>
/// A gear slot in the mission's display: picture, key, remaining uses and cooldown. The picture regains its colours from below while the
/// player waits, and lights up when the gear is ready again.
/// </summary>
public sealed class GearSlot : Graphic
{
    public Sprite? picture;
    public Key key;
    public PadButton? padButton;
    public int uses;
    public int maxUses;

    /// <summary>The remaining cooldown, from 1 (just used) to 0 (ready).</summary>
    public float cooldown
    {
        get;
        set
        {
            if (field > 0 && value <= 0)
                _readyAt = Time.now;
            field = value;
        }
    }

    /// <summary>Seconds until it is ready, or until its effect ends while <see cref="isActing"/>.</summary>
    public int secondsLeft
    {
        get;
        set
        {
            if (field != value)
                _wait = string.Format(Localizer.text("UNIT_SECONDS"), value);
            field = value;
        }
    }

    /// <summary>Progress towards the next use, from 0 to 1.</summary>
    public float regeneration = 1;

    /// <summary>Fades from 1 to 0 after the cooldown was shortened; tints the rest of it red.</summary>
    public float flash;
    public bool isSelected;
    public bool isUsable = true;

    /// <summary>Whether the gear could save the player's life now; the slot pulses.</summary>
    public bool isUrgent;

    /// <summary>Whether it protects the player now; the slot has a bright frame and bright seconds.</summary>
    public bool isActing;

    /// <summary>Whether a press waits for the end of the cooldown; the slot has a bright frame.</summary>
    public bool isAwaited;

    private const float BeatsPerSecond = 7, RefusalSeconds = 0.5f, ReadySeconds = 0.8f;

    /// <summary>The picture's size, its distance from the right edge, and the share by which it swells when the gear is ready.</summary>
    private const float PictureSize = 54, Margin = 3, Swelling = 0.35f;

    private string _wait = "";
    private float _refusedAt = float.NegativeInfinity, _readyAt = float.NegativeInfinity;

    public GearSlot() => color = Look.Wall;

    /// <summary>Answers a press that can't work now: a red frame, and the seconds to wait grow for a moment.</summary>
    public void Refuse() => _refusedAt = Time.now;

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        float refusal = LeftOf(RefusalSeconds, _refusedAt), news = cooldown > 0 ? 0 : LeftOf(ReadySeconds, _readyAt);
        DrawFrame(painter, rect, refusal, news);
        painter.Box(rect, isSelected ? Look.Bone : Color.Mix(color, Look.Lamp, news), 8);
        DrawPicture(painter, rect, news);
        var ink = isSelected ? Look.Ink : Look.Soft;
        string name = KeyCap.NameInFight(key, padButton);
        var cap = new Rect(rect.left + 3, rect.top - 3 - KeyCap.Height, KeyCap.Width(name), KeyCap.Height);
        if (!isSelected)
            painter.Box(cap, Look.Night.WithAlpha(0.7f), 6);
        KeyCap.Draw(painter, name, cap.left, cap.center.Y, ink);
        if (cooldown > 0)
            DrawWait(painter, rect, refusal);
        DrawUses(painter, rect);
    }

    /// <summary>Writes the seconds to wait on a dark band, because the picture behind them may be as pale as they are.</summary>
    private void DrawWait(Painter painter, Rect rect, float refusal)
    {
        var band = new Rect(rect.left + 3, rect.bottom + (maxUses > 0 ? 14 : 3), rect.width - 6, 27);
        painter.Box(band, isActing ? Look.Lamp : Look.Night.WithAlpha(0.85f), 6);
        painter.Text(_wait, band.center.X, band.center.Y, 23 + 6 * refusal, FontWeight.Bold,
            isActing ? Look.Ink : Color.Mix(Look.Bone, Look.BrickTrail, refusal), TextAlign.Center);
    }

    /// <summary>Returns the share of some seconds that is left, from 1 to 0.</summary>
    private static float LeftOf(float seconds, float since) => MathF.Max(0, 1 - (Time.now - since) / seconds);

    private void DrawFrame(Painter painter, Rect rect, float refusal, float news)
    {
        if (news > 0)
            painter.Box(rect.Grow(6), Look.Lamp.WithAlpha(news), 13);
        if (refusal > 0)
            painter.Box(rect.Grow(4), Look.Brick.WithAlpha(MathF.Min(1, 2 * refusal)), 11);
        if (isAwaited || isActing)
            painter.Box(rect.Grow(4), Look.Lamp, 11);
        else if (isUrgent)
            painter.Box(rect.Grow(4),
                Look.Brick.WithAlpha(PictureSettings.isMotionReduced ? 1 : 0.7f + 0.3f * MathF.Sin(Time.now * BeatsPerSecond)), 11);
    }

    private void DrawPicture(Painter painter, Rect rect, float news)
    {
        var inner = rect.Grow(-3);
        var ready = inner with { height = inner.height * (1 - cooldown) };
        if (cooldown > 0)
        {
            painter.Box(inner, Look.Well, 6);
            painter.Box(ready, Look.Unlit, 6);
            painter.Box(inner with { y = ready.top, height = inner.height - ready.height }, Look.Brick.WithAlpha(0.85f * flash), 6);
        }
        if (picture == null)
            return;
        float size = PictureSize * (PictureSettings.isMotionReduced ? 1 : 1 + Swelling * news);
        var (x, y) = (rect.right - Margin - PictureSize / 2, rect.center.Y + (maxUses > 0 ? 3 : 0));
        float alpha = isUsable ? 1 : 0.3f;
        if (cooldown > 0)
            painter.Sprite(x, y, size, picture, Color.White.WithAlpha(0.45f * alpha));
        using var _ = cooldown > 0 ? painter.Clip(ready) : default;
        painter.Sprite(x, y, size, picture, Color.White.WithAlpha(alpha));
    }

    private void DrawUses(Painter painter, Rect rect)
    {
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
