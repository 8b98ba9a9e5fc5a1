namespace Grimsquad.Widgets;

/// <summary>Wipes an image in or out from one side, by a fixed step a frame. One that is wiped out switches its object off.</summary>
public sealed class ImageMaskAnimationHandler : Component
{
    public Image MaskImage = null!;
    public float fill = 1, fadeSpeed = 0.025f;

    /// <summary>How long <see cref="hideMenu"/> waits, in seconds.</summary>
    public float hidetime = 0.025f;
    public SceneObject? ObjectToHide;

    private bool _fadesIn, _fadesOut;

    /// <summary>From the right.</summary>
    public void FadeMaskIn() => Begin(isIn: true, FillFrom.Right);

    /// <summary>Towards the left.</summary>
    public void FadeMaskOut() => Begin(isIn: false, FillFrom.Left);

    /// <summary>From the left.</summary>
    public void InvertFadeMaskIn() => Begin(isIn: true, FillFrom.Left);

    /// <summary>Towards the right.</summary>
    public void InvertFadeMaskOut() => Begin(isIn: false, FillFrom.Right);

    public void hideMenu() => CallLater(hidetime, () => ObjectToHide?.SetActive(false));

    protected override void Start() => MaskImage.fillAmount = fill;

    protected override void Update()
    {
        if (_fadesIn)
        {
            if (fill < 1)
                fill += fadeSpeed;
            else
                _fadesIn = false;
        }
        else if (_fadesOut)
        {
            if (fill >= 0)
            {
                fill -= fadeSpeed;
            }
            else
            {
                _fadesOut = false;
                sceneObject.SetActive(false);
            }
        }
        MaskImage.fillAmount = fill;
    }

    private void Begin(bool isIn, FillFrom side)
    {
        (_fadesIn, _fadesOut) = (isIn, !isIn);
        fill = isIn == Motion.isReduced ? 1 : 0; // without motion it is at its end at once
        (MaskImage.fillAmount, MaskImage.fillFrom) = (fill, side);
    }
}
