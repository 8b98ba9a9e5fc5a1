using Grimsquad.Presentation;

namespace Grimsquad.Missions;

/// <summary>A word or number across the screen that springs into place and fades, such as the last seconds of an objective.</summary>
public sealed class FullScreenCountDownHandler : Component
{
    private const float StartScale = 2, StandardScale = 1, StartToStandardTime = 0.5f, StandardToEndTime = 0.5f;
    private const int TickingSeconds = 10;

    /// <summary>Seconds for which its place stays free after a number, because the next one follows.</summary>
    private const float Spare = 0.1f;

    /// <summary>The number of last seconds that are shown across the screen.</summary>
    public const int CountedSeconds = 3;

    /// <summary>The size of its plate in canvas units.</summary>
    public const float Size = 136;

    private static FullScreenCountDownHandler? _instance;
    private float _endsAt;

    public Text TextElement = null!;
    public Group CanvasGroupForAlphaAndScaleChange = null!;

    /// <summary>The instance of the current scene.</summary>
    public static FullScreenCountDownHandler? Instance => _instance.IsAlive() ? _instance : null;

    /// <summary>Its place on the screen in pixels, until the last second is over. Nothing may cover it.</summary>
    public static Rect place => Instance is { } screen && Time.now < screen._endsAt
        ? Rect.Around(((RectTransform)screen.transform).screenRect.center, new Vector2(Size * Canvas.windowScale)) : default;

    public FullScreenCountDownHandler() => _instance = this;

    /// <summary>Counts the last three seconds aloud, and ticks during those before.</summary>
    public static void Count(int secondsLeft)
    {
        if (secondsLeft is < 1 or > TickingSeconds || Instance is not { } screen)
            return;
        if (secondsLeft > CountedSeconds)
        {
            AudioManager.Instance?.playSound(SoundIds.SOUND_HORDE_COUNTER);
            return;
        }
        screen.AnimateCounter(NumberToStringPool.Get[secondsLeft]);
        AudioManager.Instance?.playSound(SoundIds.SOUND_HORDE_COUNT_3 + (CountedSeconds - secondsLeft));
    }

    public void AnimateCounter(string text)
    {
        TextElement.text = text;
        _endsAt = Time.now + StartToStandardTime + StandardToEndTime + Spare;
        Tweens.Kill(this);
        CanvasGroupForAlphaAndScaleChange.alpha = 1;
        Tween.Float(StartScale, StandardScale, StartToStandardTime, scale => transform.localScale = new Vector3(scale))
            .SetEase(Ease.OutExpo)
            .SetTarget(this);
        Tween.Float(1, 0, StandardToEndTime, alpha => CanvasGroupForAlphaAndScaleChange.alpha = alpha)
            .SetEase(Ease.InCubic).SetDelay(StartToStandardTime).SetTarget(this);
    }
}
