namespace Grimsquad.Screens;

/// <summary>Wipes an image in or out from one side, by a fixed step a frame. One that is wiped out switches its object off.</summary>
public sealed class ImageMaskAnimationHandler : Component
{
    public Image MaskImage = null!;
    public float fill = 1, fadeSpeed = 0.025f;

    /// <summary>How long <see cref="hideMenu"/> waits, in seconds.</summary>
    public float hidetime = 0.025f;
    public SceneObject? ObjectToHide;

    private bool FadeIn, FadeOut, InvertFadeIn, InvertFadeOut;

    /// <summary>From the right.</summary>
    public void FadeMaskIn()
    {
        (FadeIn, FadeOut) = (true, false);
        Begin(0, FillFrom.Right);
    }

    /// <summary>Towards the left.</summary>
    public void FadeMaskOut()
    {
        (FadeIn, FadeOut) = (false, true);
        Begin(1, FillFrom.Left);
    }

    /// <summary>From the left.</summary>
    public void InvertFadeMaskIn()
    {
        (InvertFadeIn, InvertFadeOut) = (true, false);
        Begin(0, FillFrom.Left);
    }

    /// <summary>Towards the right.</summary>
    public void InvertFadeMaskOut()
    {
        (InvertFadeIn, InvertFadeOut) = (false, true);
        Begin(1, FillFrom.Right);
    }

    public void hideMenu() => CallLater(hidetime, () => ObjectToHide?.SetActive(false));

    protected override void Start() => MaskImage.fillAmount = fill;

    protected override void Update()
    {
        if (FadeIn || InvertFadeIn)
        {
            if (fill < 1)
                fill += fadeSpeed;
            else
                FadeIn = InvertFadeIn = false;
        }
        if (FadeOut || InvertFadeOut)
        {
            if (fill >= 0)
            {
                fill -= fadeSpeed;
            }
            else
            {
                FadeOut = InvertFadeOut = false;
                sceneObject.SetActive(false);
            }
        }
        MaskImage.fillAmount = fill;
    }

    private void Begin(float from, FillFrom side)
    {
        fill = Motion.isReduced ? 1 - from : from;
        (MaskImage.fillAmount, MaskImage.fillFrom) = (fill, side);
    }
}
