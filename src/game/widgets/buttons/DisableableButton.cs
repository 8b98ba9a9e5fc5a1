namespace Grimsquad.Widgets;

/// <summary>A button that fades while it is off; its images darken.</summary>
public class DisableableButton : Button
{
    public bool isDisableOnStart;

    /// <summary>Images that darken while the button is off.</summary>
    public Image[] Images = [];

    /// <summary>1 if the button's face shows the state itself.</summary>
    public float alphaWhenDisabled = 0.6f;
    [SetOutside] public Color colorWhenDisabled = new(0.3f, 0.3f, 0.3f, 0.6f);

    private Color[] originalImagesColors = [];
    private Group? _canvasGroup;
    private bool isInitialized;

    private Group canvasGroup => _canvasGroup ??= Get<Group>() ?? sceneObject.Add<Group>();

    public bool GetState() => isInteractable;

    public void SetState(bool isEnabled)
    {
        if (!isInitialized)
            isDisableOnStart = !isEnabled;
        else if (isEnabled)
            enableButton();
        else
            disableButton();
    }

    public void enableButton() => Show(true, 1);

    public void disableButton() => Show(false, alphaWhenDisabled);

    /// <summary>Hides the button without changing the layout, or shows it again.</summary>
    [ExternalOnly]
    public void ChangeCanvasGroup(float alpha, bool interactable, bool blockRaycast)
    {
        canvasGroup.alpha = alpha;
        canvasGroup.isInteractable = interactable;
        canvasGroup.blocksPointer = blockRaycast;
    }

    [ExternalOnly] public float GetAlpha() => canvasGroup.alpha;

    [ExternalOnly] public bool IsAlphaZero() => GetAlpha() == 0;

    protected override void Awake()
    {
        originalImagesColors = Array.ConvertAll(Images, static image => image.color);
        isInitialized = true;
        if (isDisableOnStart)
            disableButton();
    }

    private void Show(bool isOn, float alpha)
    {
        isInteractable = isOn;
        if (alphaWhenDisabled < 1)
            canvasGroup.alpha = alpha;
        for (int i = 0; i < Images.Length; i++)
            Images[i].color = isOn ? originalImagesColors[i] : colorWhenDisabled;
    }
}
