namespace Grimsquad.Combat;

/// <summary>A small display that keeps over somebody: health, a reload, the time that is left, or a name. Each part may be missing.</summary>
[Order(10)] // health shows and hides its bar before, so that no bar is seen where its owner was long ago
public sealed class HealthBarElement : Element
{
    /// <summary>Whose health the picture shows at its top already.</summary>
    public static HealthHandler? shownAbove;

    public SceneObject? healthBase, reloadBase, timerBase;
    public Image? healthFill, reloadFill, timerFill;
    public RectTransform? textBase;
    public Text? text;

    /// <summary>Above its owner on the screen.</summary>
    public float offsetY = 75;

    private SceneObject? _owner;
    private HealthHandler? _health;
    private int _side;

    /// <summary>By the setting <c>Gameplay.BarsKeepClear</c>, no bar lies over the squad or within a giant, nor says what the picture shows at its top.</summary>
    private readonly bool _keepsClear = SWRVE.GetResourceAttribute("Gameplay", "BarsKeepClear", false);

    private bool isSeen => healthBase is { activeSelf: true } || reloadBase is { activeSelf: true } || timerBase is { activeSelf: true }
        || textBase is { sceneObject.activeSelf: true };

    public void assignOwner(SceneObject owner)
    {
        (_owner, _health) = (owner, owner.Get<HealthHandler>());
        DurationElement.Hide(rectTransform);
        if (healthFill != null && _health is { type: HealthType.TYPE_FRIENDLY })
            healthFill.color = Look.Sky;
    }

    protected override void Start() => textBase?.sceneObject.SetActive(false);

    protected override void LateUpdate()
    {
        if (_owner is not { isDestroyed: false, activeInHierarchy: true })
        {
            sceneObject.SetActive(false);
            return;
        }
        if (!isSeen)
            return;
        if (textBase is { sceneObject.activeSelf: true } && text != null)
            textBase.SetWidth(text.preferredWidth + 10);
        if (healthFill != null && _health != null)
            healthFill.fillAmount = _health.getHealthPercentage();
        if (!_keepsClear)
        {
            DurationElement.Follow(rectTransform, _owner, offsetY);
            return;
        }
        // A giant's bar is as much larger, and as much higher, as he is.
        float size = _health?.giantScale ?? 1;
        rectTransform.localScale = new Vector3(_health != null && _health == shownAbove ? 0 : size);
        DurationElement.Follow(rectTransform, _owner, offsetY * size, ref _side);
    }
}
