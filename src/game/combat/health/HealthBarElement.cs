namespace Grimsquad.Combat;

/// <summary>A small display over a unit: health, reload, remaining time or name. Each part is optional.</summary>
[Order(10)] // after HealthHandler, which shows and hides the bar, so that none appears at its owner's old place
public sealed class HealthBarElement : Element
{
    /// <summary>The giant that the player fights, whose health has its own place on the screen.</summary>
    public static HealthHandler? shownApart;

    public SceneObject? healthBase, timerBase;
    public Image? healthFill, timerFill;

    // Never set by the game
    public SceneObject? reloadBase;
    public Image? reloadFill;
    public RectTransform? textBase;
    public Text? text;

    /// <summary>Height above its owner on the screen, in canvas units.</summary>
    public float offsetY = 75;

    /// <summary>How long enemies show their bar after a hit.</summary>
    private const float HitSeconds = 1.5f;

    private SceneObject? _owner;
    private HealthHandler? _health;
    private float _left, _hitAt;

    private bool isSeen => healthBase is { activeSelf: true } || reloadBase is { activeSelf: true } || timerBase is { activeSelf: true }
        || textBase is { sceneObject.activeSelf: true };

    public void assignOwner(SceneObject owner)
    {
        _owner = owner;
        _health = owner.Get<HealthHandler>();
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
        float size = _health?.giantScale ?? 1; // a giant's bar grows and rises with it
        rectTransform.localScale = new Vector3(IsHidden() ? 0 : size);
        DurationElement.Follow(rectTransform, _owner, offsetY * size);
    }

    /// <summary>
    /// No bar repeats the health that has its own place on the screen. Enemies only show theirs if they were hit lately, and in a brawl
    /// only the player's target does.
    /// </summary>
    private bool IsHidden()
    {
        if (_health == null)
            return false;
        if (_health == shownApart)
            return true;
        if (_health.isGiant || _health.type != HealthType.TYPE_HOSTILE)
            return false;
        float left = _health.getHealthPercentage();
        if (left != _left)
            _hitAt = Time.now;
        _left = left;
        return Time.now > _hitAt + HitSeconds || Brawl.isOn && _owner?.Get<Figure>() is not { isMarked: true };
    }
}
