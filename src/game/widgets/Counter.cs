namespace Grimsquad.Widgets;

/// <summary>Counts up to a reward's amount, and on when the amount grows.</summary>
internal sealed class Counter(Text text)
{
    private const float Seconds = 1;

    public int from, to;

    /// <summary>Start of the count in seconds, on the screen's own clock.</summary>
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
