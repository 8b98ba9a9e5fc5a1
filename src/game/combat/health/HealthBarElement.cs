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

    /// <summary>How long a bar shows after a hit.</summary>
    private const float HitSeconds = 1.5f;

    /// <summary>People of the squad's side always show their bar when they have less than this share of their health.</summary>
    private const float WorryingShare = 0.5f;

    /// <summary>Of the bars within so many metres, only the most important one shows.</summary>
    private const float Heap = 2;

    // How much players need to see a bar. That of people in trouble is worth more, the less health they have.
    private const float Unneeded = 0, OfEnemy = 1, OfGear = 2, OfFriend = 3, OfTarget = 5;

    /// <summary>The width and height that a bar takes up.</summary>
    private static readonly Vector2 Room = new(70, 15);

    private static readonly List<HealthBarElement> On = new(64);

    private SceneObject? _owner;
    private HealthHandler? _health;
    private float _left, _hitAt, _need;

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

    protected override void OnEnable()
    {
        base.OnEnable();
        On.Add(this);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        On.Remove(this);
    }

    protected override void LateUpdate()
    {
        if (_owner is not { isDestroyed: false, activeInHierarchy: true })
        {
            sceneObject.SetActive(false);
            return;
        }
        _need = Unneeded;
        if (!isSeen)
            return;
        _need = FindNeed(_owner);
        if (textBase is { sceneObject.activeSelf: true } && text != null)
            textBase.SetWidth(text.preferredWidth + 10);
        if (healthFill != null && _health != null)
            healthFill.fillAmount = _health.getHealthPercentage();
        float size = _health?.giantScale ?? 1; // a giant's bar grows and rises with it
        DurationElement.Follow(rectTransform, _owner, offsetY * size);
        bool isShown = _need != Unneeded && !IsOutdone(_owner) && SignOrder.HasRoom(rectTransform, FindRank(), Room * size);
        rectTransform.localScale = new Vector3(isShown ? size : 0);
    }

    /// <summary>
    /// No bar repeats the health that has its own place on the screen. People only show theirs if they were hit lately or, on the squad's
    /// side, are in trouble. In a brawl, only the player's target does among the enemies.
    /// </summary>
    private float FindNeed(SceneObject owner)
    {
        if (_health == null || timerBase is { activeSelf: true })
            return OfGear;
        if (_health == shownApart)
            return Unneeded;
        if (_health.isGiant)
            return OfTarget;
        float left = _health.getHealthPercentage();
        if (left != _left)
            _hitAt = Time.now;
        _left = left;
        bool wasHit = Time.now <= _hitAt + HitSeconds;
        if (_health.type != HealthType.TYPE_HOSTILE)
            return wasHit || left < WorryingShare ? OfFriend + 1 - left : Unneeded;
        bool isTarget = owner.Get<Figure>() is { isMarked: true };
        return !wasHit || Brawl.isOn && !isTarget ? Unneeded : isTarget ? OfTarget : OfEnemy;
    }

    private SignRank FindRank() => _need >= OfTarget ? SignRank.Target : _need >= OfFriend ? SignRank.Friend : SignRank.Enemy;

    /// <summary>Whether a more important bar is beside this one. Of equal ones, the first stays.</summary>
    private bool IsOutdone(SceneObject owner)
    {
        bool isFirst = true;
        foreach (var other in On)
        {
            if (other == this)
                isFirst = false;
            else if ((other._need > _need || isFirst && other._need == _need) && other._owner is { isDestroyed: false } neighbour
                && Vector3.DistanceSquared(neighbour.transform.position, owner.transform.position) < Heap * Heap)
                return true;
        }
        return false;
    }
}
