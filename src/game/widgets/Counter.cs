namespace Grimsquad.Widgets;

/// <summary>A reward that counts up, and again when there is more of it.</summary>
internal sealed class Counter(Text text)
{
    private const float Seconds = 1;

    public int from, to;

    /// <summary>On the clock of its screen.</summary>
    public float startsAt;

    private int _shown = -1;

    public void ShowAt(float clock)
    {
        int value = from + (int)((to - from) * Ease.InOutSine.At(Math.Clamp((clock - startsAt) / Seconds, 0, 1)));
        if (value == _shown)
            return;
        _shown = value;
        text.text = value > 0 ? $"+{Utils.FormatCount(value)}" : "0";
    }
}
