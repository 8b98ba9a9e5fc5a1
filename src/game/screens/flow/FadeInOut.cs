namespace Grimsquad.Screens;

/// <summary>Covers the screen with black at first, and clears it within a third of a second.</summary>
public sealed class FadeInOut : Component
{
    private const float Pace = 3;

    public Image image = null!;

    private bool fading;

    /// <summary>Fades to black and back. The actions run at full black, and when the picture is half visible again.</summary>
    /// <param name="fadeTime">Seconds of real time for each direction.</param>
    /// <param name="invoker">The component that runs the fade, if this object can end before it.</param>
    public void Fade(float fadeTime, Action? midFadeAction, Action? endFadeAction, Component? invoker = null) =>
        (invoker ?? this).StartRoutine(Run(fadeTime, midFadeAction, endFadeAction));

    protected override void Awake()
    {
        image ??= Get<Image>()!;
        image.color = Color.Black;
    }

    protected override void OnEnable()
    {
        if (image.color.a > 0)
            StartRoutine(Clear());
    }

    private IEnumerator<Wait?> Clear()
    {
        image.color = Color.Black;
        yield return null;
        for (; image.color.a > 0; Step(-Pace))
            yield return null;
    }

    private IEnumerator<Wait?> Run(float fadeTime, Action? midFadeAction, Action? endFadeAction)
    {
        while (fading)
            yield return null;
        fading = true;
        for (; image.color.a < 1; Step(1 / fadeTime))
            yield return null;
        midFadeAction?.Invoke();
        for (; image.color.a > 0; Step(-1 / fadeTime))
        {
            if (image.color.a < 0.5f)
            {
                endFadeAction?.Invoke();
                endFadeAction = null;
            }
            yield return null;
        }
        endFadeAction?.Invoke();
        fading = false;
    }

    private void Step(float pace) => image.color = Color.Black.WithAlpha(Math.Clamp(image.color.a + pace * Time.realDelta, 0, 1));
}
