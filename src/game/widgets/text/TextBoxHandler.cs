namespace Grimsquad.Widgets;

/// <summary>A box with a text that slides in from the left, and out again when it is confirmed.</summary>
public sealed class TextBoxHandler : Component
{
    private const float Delay = 0.5f, SlideSeconds = 0.3f;

    public SceneObject textBoxObj = null!;
    public Text textBoxText = null!;
    public Button confirmButton = null!;

    /// <summary>The text to show once by itself.</summary>
    public string? textId;

    private RectTransform rectTransform = null!;
    private float _x;

    /// <summary>Starts when the box becomes visible: another panel can be open at first.</summary>
    protected override void OnEnable()
    {
        if (textId != null)
            StartRoutine(displayTextDelayed(textId));
    }

    public IEnumerator<Wait?> displayTextDelayed(string id)
    {
        yield return Wait.RealSeconds(Delay);
        textId = null;
        textBoxText.text = Localizer.text(id);
        textBoxObj.SetActive(true);
        confirmButton.sceneObject.SetActive(true);
        Slide(_x, Ease.OutSine);
    }

    public void dismissText() => Slide(-rectTransform.rect.width, Ease.InSine).OnComplete(() => textBoxObj.SetActive(false));

    protected override void Awake()
    {
        rectTransform = (RectTransform)textBoxObj.transform;
        _x = rectTransform.anchoredPosition.X;
        rectTransform.anchoredPosition = rectTransform.anchoredPosition with { X = -rectTransform.rect.width };
        textBoxObj.SetActive(false);
        confirmButton.sceneObject.SetActive(false);
        confirmButton.onClick.Bind(dismissText);
    }

    private Tween Slide(float x, Ease ease)
    {
        var start = rectTransform.anchoredPosition;
        Tweens.Kill(this);
        return Tween.Float(start.X, x, SlideSeconds, now => rectTransform.anchoredPosition = start with { X = now }).SetEase(ease)
            .SetTarget(this).InRealTime();
    }
}
