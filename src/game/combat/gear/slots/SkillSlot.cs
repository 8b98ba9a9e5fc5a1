using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>
/// A slot with a piece of gear. It counts the uses, handles the cooldown, and brings the item into play. The player's slots have a button
/// on the display; squad-mates have slots without one.
/// </summary>
public sealed partial class SkillSlot : Component
{
    private const float Ready = -10000, DurationBetweenUsages = 3, FlashSeconds = 0.5f;

    /// <summary>Shares of the player's health, and of that of protected people, below which the slot of the health pack flashes.</summary>
    private const float Danger = 0.35f, DangerToOthers = 0.6f;

    /// <summary>Index among the player's gear.</summary>
    public int skillIndex;
    public HealthHandler? playerHealthHandler;

    /// <summary>The slot's display; squad-mates have none.</summary>
    public GearSlot? face;
    public Func<Skill, Sprite>? pictureOf;

    /// <summary>Whether another control is aiming, so that this one is off.</summary>
    public bool DisabledByAiming
    {
        get;
        set
        {
            field = value;
            setButtonInteractable(!value, nameof(DisabledByAiming));
        }
    }

    private readonly List<SkillInstance> _instances = [];
    private readonly SharedLock _lock = new();
    private EquipmentSpecs? _specs;
    private SkillSlotAimedButton? _button;
    private SceneObject? _skillOwner;
    private float _cooldownTime, _skillDuration, _skillDelay, _cooldownReductionTime, _flash;
    private float _timestamp = Ready;
    private int _maxInstanceCount, _currentInstanceCount;

    private static GameData game => GameData.Instance;

    public EquipmentIds id => _specs?.id ?? EquipmentIds.NONE;

    /// <summary>Whether all uses are spent for now.</summary>
    private bool isUsedUp => _maxInstanceCount > 0 && _instances.Count == _maxInstanceCount;

    /// <summary>Whether it has several uses that come back one by one. Items without a duration don't regain them.</summary>
    private bool regainsUses => _maxInstanceCount > 1 && _skillDuration > 0;

    /// <summary>Whether all uses are spent for good.</summary>
    private bool isSpent => _maxInstanceCount > 1 && !regainsUses && _currentInstanceCount >= _maxInstanceCount;

    public bool GetAimable() => _specs is { Aimable: true };
    public bool GetThrowableFromTo() => _specs is { ThrowableFromTo: true };
    public float GetPlacementRange() => _specs?.SkillPlacementRange ?? 0;

    /// <summary>Radius in metres of a blast where it lands; 0 if there is none.</summary>
    public float effectRadius => _specs?.GetEffectRadius() ?? 0;

    public bool GetCanBePlacedAtPlayerPosition() => _specs is { CanBePlacedAtPlayerPosition: true };
    public bool GetFindsClosestEnemyOnAutoAim() => _specs is { FindsClosestEnemyOnAutoAim: true };

    /// <summary>Puts a piece of gear into the slot; null empties it.</summary>
    public void init(EquipmentSpecs? specs, SceneObject owner)
    {
        _specs = specs;
        if (specs != null)
        {
            var card = specs.Skill;
            _skillOwner = owner;
            _cooldownTime = specs.GetCooldown();
            _skillDuration = card.HasUpgradeType(SkillUpgradeType.DurationIncreaseUpgrade)
                ? card.GetSkillValue(SkillUpgradeType.DurationIncreaseUpgrade) : specs.Duration;
            _skillDelay = specs.ActivationDelay;
            _maxInstanceCount = specs.NumberOfUses;
            (_timestamp, _cooldownReductionTime) = (Ready, 0);
            _instances.Clear();
            if (face != null)
            {
                face.picture = pictureOf?.Invoke(card);
                face.maxUses = _maxInstanceCount > 1 ? _maxInstanceCount : 0;
            }
        }
        updateInstanceCount(0);
    }

    /// <summary>Seconds between two uses, less what kills have taken off.</summary>
    public float getCurrentCooldown() => _cooldownTime - _cooldownReductionTime;

    public bool isInCooldown() => Time.now - _timestamp < getCurrentCooldown();

    /// <summary>Whether it only waits for its cooldown, which ends within a second.</summary>
    public bool isAlmostReady => !_lock.isHeld && isInCooldown() && hasUseSoon;

    /// <summary>Whether it has a use left, and no cooldown that lasts longer than another second.</summary>
    internal bool hasUseSoon => !isSpent && getCurrentCooldown() - (Time.now - _timestamp) <= 1;

    /// <summary>
    /// Number of uses that haven't been regained. It also counts those of items without a duration. They never come back, so they aren't
    /// among the instances, which wait for their cooldown.
    /// </summary>
    public int getInstanceCount() => _currentInstanceCount;

    public void updateInstanceCount(int delta)
    {
        _currentInstanceCount = Math.Max(0, _currentInstanceCount + delta);
        if (face != null)
            face.uses = _maxInstanceCount - _currentInstanceCount;
    }

    /// <summary>Locks the gear or releases it. It can be used again when all callers have released it.</summary>
    public void setButtonInteractable(bool isInteractable, string id = "")
    {
        _lock.Set(!isInteractable, id);
        UpdateButton();
    }

    [ExternalOnly] public void ResetCooldownTimer() => _timestamp = Ready;

    /// <summary>Shortens the current cooldown.</summary>
    public void ChangeRegenerationValue(float seconds)
    {
        _cooldownReductionTime = MathF.Min(_cooldownReductionTime + seconds, _cooldownTime);
        if (seconds > 0 && isInCooldown())
            _flash = 1;
    }

    protected override void Awake() => game.PlayerRevived += BeReady;

    protected override void Start()
    {
        _button = Get<SkillSlotAimedButton>();
        UpdateButton(); // the gear may have been locked before
    }

    protected override void Update()
    {
        Regenerate();
        if (face == null)
            return;
        float ready = readyShare;
        face.cooldown = 1 - ready;
        float protection = id == EquipmentIds.STIMPACK ? StimpackSkill.SecondsLeftFor(_skillOwner) : 0;
        face.isActing = protection > 0;
        if (ready < 1)
            face.secondsLeft = (int)MathF.Ceiling(face.isActing ? protection : (1 - ready) * waitingTime);
        face.isUrgent = id == EquipmentIds.HEALTH_PACK && ready >= 1 && playerHealthHandler is { } health && health.getHealth() > 0
            && (health.getHealthPercentage() < Danger || SkillHealthPack.IsSomebodyHurt(health.sceneObject, DangerToOthers));
        _flash = MathF.Max(0, _flash - Time.delta / FlashSeconds);
        face.flash = _flash;
        if (isSpent)
            sceneObject.SetActive(false);
    }

    protected override void OnDestroy() => GameData.Find()?.PlayerRevived -= BeReady;

    private void UpdateButton() => _button?.SetInteractable(!_lock.isHeld && !isUsedUp);

    /// <summary>Seconds to wait now: the full cooldown if all uses are spent, or else the pause between two uses.</summary>
    private float waitingTime => !regainsUses || isUsedUp ? getCurrentCooldown() : DurationBetweenUsages;

    private float readyShare
    {
        get
        {
            if (_maxInstanceCount == 0)
                return 1;
            float since = !regainsUses ? _timestamp
                : _instances.Count == 0 ? Ready
                : isUsedUp ? _instances[0].timestamp
                : _instances[^1].timestamp;
            float wait = waitingTime;
            return wait <= 0 ? 1 : MathF.Min(1, (Time.now - since) / wait);
        }
    }

    /// <summary>Regains spent uses one by one, each after its own cooldown.</summary>
    private void Regenerate()
    {
        float cooldown = getCurrentCooldown();
        for (int i = _instances.Count - 1; i >= 0; i--)
        {
            if (Time.now - _instances[i].timestamp <= cooldown)
                continue;
            updateInstanceCount(-1);
            _instances.RemoveAt(i);
            UpdateButton(); // it may have been dimmed while all uses were spent
            if (i < _instances.Count)
            {
                _instances[i].tempStamp = Time.now;
                _instances[i].ownCooldown = cooldown - (Time.now - _instances[i].timestamp);
            }
        }
        if (face == null)
            return;
        face.regeneration = _instances.Count == 0 ? 1
            : _instances[0] is { tempStamp: >= 0 } next ? (Time.now - next.tempStamp) / next.ownCooldown
            : (Time.now - _instances[0].timestamp) / cooldown;
    }

    /// <summary>Regains all uses at once.</summary>
    public void BeReady()
    {
        (_cooldownReductionTime, _timestamp) = (0, Ready);
        updateInstanceCount(-_instances.Count);
        _instances.Clear();
        UpdateButton();
    }
}
