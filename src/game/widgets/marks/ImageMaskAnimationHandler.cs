namespace Grimsquad.Widgets;

/// <summary>Wipes an image in or out from one side, by a fixed step for each frame. After wiping out, it switches its object off.</summary>
public sealed class ImageMaskAnimationHandler : Component
{
    public Image MaskImage = null!;
    public float fill = 1, fadeSpeed = 0.025f;

    /// <summary>Seconds that <see cref="hideMenu"/> waits.</summary>
    [ExternalOnly] public float hidetime = 0.025f;
    [ExternalOnly] public SceneObject? ObjectToHide;

    private bool _fadesIn, _fadesOut;

    /// <summary>Wipes in from the right.</summary>
    [ExternalOnly] public void FadeMaskIn() => Begin(isIn: true, FillFrom.Right);

    /// <summary>Wipes out towards the left.</summary>
    [ExternalOnly] public void FadeMaskOut() => Begin(isIn: false, FillFrom.Left);

    /// <summary>Wipes in from the left.</summary>
    public void InvertFadeMaskIn() => Begin(isIn: true, FillFrom.Left);

    /// <summary>Wipes out towards the right.</summary>
    [ExternalOnly] public void InvertFadeMaskOut() => Begin(isIn: false, FillFrom.Right);

    [ExternalOnly] public void hideMenu() => CallLater(hidetime, () => ObjectToHide?.SetActive(false));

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
        fill = isIn == Motion.isReduced ? 1 : 0; // with reduced motion, it starts at the end
        (MaskImage.fillAmount, MaskImage.fillFrom) = (fill, side);
    }
}
