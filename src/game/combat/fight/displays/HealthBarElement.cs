namespace Grimsquad.Combat;

/// <summary>How much a person depends on the player.</summary>
public enum Care { None, Protected, NeedsHelp }

/// <summary>A small display over a unit: health, reload, remaining time or name. Each part is optional.</summary>
[Order(10)] // after HealthHandler, which shows and hides the bar, so that none appears at its owner's old place
public sealed class HealthBarElement : Element
{
    public SceneObject? healthBase, timerBase;
    public Image? healthFill, timerFill;

    /// <summary>The signs beside the bar of a protected person: usually, and while he needs help.</summary>
    public SceneObject? shieldSign, helpSign;

    [ExternalOnly] public SceneObject? reloadBase;
    [ExternalOnly] public Image? reloadFill;
    [ExternalOnly] public RectTransform? textBase;
    [ExternalOnly] public Text? text;

    /// <summary>Height above its owner on the screen, in canvas units.</summary>
    public float offsetY = 75;

    /// <summary>How long a bar shows after a hit.</summary>
    private const float HitSeconds = 1.5f;

    /// <summary>People of the squad's side always show their bar when they have less than this share of their health.</summary>
    private const float WorryingShare = 0.5f;

    /// <summary>The width and height that a bar takes up.</summary>
    private static readonly Vector2 Room = new(70, 15);

    /// <summary>How much larger the bar of somebody who needs help is.</summary>
    private const float HelpSize = 1.4f;

    private SceneObject? _owner;
    private HealthHandler? _health;
    private float _left, _hitAt;

    /// <summary>
    /// Whether the player protects its owner. He then always has a bar with a sign, so that he is found among enemies. While he needs help,
    /// it stands out of the thickest crowd.
    /// </summary>
    public Care care
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            shieldSign?.SetActive(value == Care.Protected);
            helpSign?.SetActive(value == Care.NeedsHelp);
            healthFill?.color = value == Care.NeedsHelp ? Look.Lamp : Look.Sky;
        }
    }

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
        DurationElement.Follow(rectTransform, _owner, offsetY * size);
        if (care == Care.NeedsHelp)
            size = HelpSize;
        bool isShown = FindRank(_owner) is { } rank && SignOrder.HasRoom(rectTransform, rank, Room * size);
        rectTransform.localScale = new Vector3(isShown ? size : 0);
    }

    /// <summary>
    /// No bar repeats the health that has its own place on the screen. People only show theirs if they were hit lately or, on the squad's
    /// side, are in trouble. Of the enemies, only those do whom the player has hit, and in a brawl only his target.
    /// </summary>
    /// <returns>Null if it isn't shown.</returns>
    private SignRank? FindRank(SceneObject owner)
    {
        if (_health == null || timerBase is { activeSelf: true })
            return SignRank.Enemy;
        if (_health == Fight.throng.giant)
            return null;
        if (care != Care.None)
            return care == Care.NeedsHelp ? SignRank.Help : SignRank.Friend;
        if (_health.isGiant)
            return SignRank.Target;
        float left = _health.getHealthPercentage();
        if (left != _left)
            _hitAt = Time.now;
        _left = left;
        bool wasHit = Time.now <= _hitAt + HitSeconds;
        if (_health.type != HealthType.TYPE_HOSTILE)
            return wasHit || left < WorryingShare ? SignRank.Friend : null;
        bool isTarget = owner.Get<Figure>() is { isMarked: true };
        if (!wasHit || !isTarget && (Fight.throng.isBrawl || _health.isOthersVictim))
            return null;
        return isTarget ? SignRank.Target : SignRank.Enemy;
    }
}
