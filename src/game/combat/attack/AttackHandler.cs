using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>
/// Attacks with a weapon from the table: by itself when a target is in range, or in bursts when the player pulls the trigger.
/// <see cref="MustAttack"/> decides when. Subclasses decide what a landing attack does; here it is a blow.
/// </summary>
public abstract partial class AttackHandler : Component, IResetable
{
    private const float AimTolerance = 2.5f, BladeTolerance = 90;

    public WeaponIds weaponId = WeaponIds.ASSAULT_RIFLE;

    /// <summary>Factor on all damage.</summary>
    public float damageBase;
    public bool damageScalesWithDifficulty;

    /// <summary>Whether the soldier who bears it can't act.</summary>
    internal bool isBearerFrozen;

    /// <summary>How the soldier who bears it chooses among targets; null for units that take the nearest in sight.</summary>
    internal TargetRank? rank;

    /// <summary>Factor on the seconds between two attacks.</summary>
    [SetOutside] public float attackIntervalModifier = 1;

    /// <summary>Card whose damage replaces the weapon's.</summary>
    public Skill? damageIncreaseSkill;

    /// <summary>Forbids all attacks.</summary>
    public bool preventAttacks;

    /// <summary>Whether it attacks by itself, without a burst, when a target is in range.</summary>
    public bool allowAttack = true;

    /// <summary>Animator trigger set by each attack.</summary>
    public string? attackAnimationTriggerName;
    public SoundIds attackSound = SoundIds.SOUND_NONE;

    /// <summary>The part that turns to the target and must face it before an attack, such as a turret's head.</summary>
    public Transform? rotatedTransform;
    public bool keepRotated;

    /// <summary>Turning speed in degrees a second; below 0 it turns at once.</summary>
    public float maxAngleDelta;

    private protected readonly WeaponTarget _target = new();
    private protected readonly Burst _burst = new();
    private protected readonly AttackPace _pace = new();
    private protected WeaponSpecs? _specs;
    private protected Animator? _animator;
    private protected Collider? _collider;
    private protected float _selfColliderRadius;

    /// <summary>Seconds from the start of a blow until it lands. Shots don't wait.</summary>
    private protected float _contactDelay;

    /// <summary>Degrees between its direction and its target; -1 if it hasn't tried to attack in this frame.</summary>
    private protected float _currentAttackAngle;

    private Vector3 _localForward;
    private bool _isAutoAim;

    /// <summary>Time when the attack that has started will land.</summary>
    private float? _landsAt;

    /// <summary>Time when the current series of attacks began; null between two.</summary>
    private float? _seriesBegan;

    // The weapon

    protected override void Awake() => reset();

    /// <summary>Restores the initial state, as when the object is taken from a pool.</summary>
    public virtual void reset()
    {
        initDamageModifier();
        preventAttacks = false;
        _pace.lastAttack = -1;
        _landsAt = null;
        setTarget(null);
    }

    protected override void Start()
    {
        _collider = Get<Collider>();
        _selfColliderRadius = WeaponTarget.RadiusOf(_collider);
        _animator = sceneObject.GetInChildren<Animator>();
        if (attackAnimationTriggerName is { Length: > 0 } && _animator == null)
            Debug.LogWarning("Attack animation is set but cannot be played as the Animation component is missing.");
        _pace.lastAttack = -1;
        if (WeaponConfig.getSpecs(weaponId) is { } specs)
            equipWeapon(specs);
        if (rotatedTransform != null)
            _localForward = rotatedTransform.forward;
    }

    public virtual void equipWeapon(WeaponSpecs specs)
    {
        weaponId = specs.id;
        _specs = specs;
        _pace.Restart(); // the last weapon's attack doesn't delay this one
    }

    /// <summary>The weapon's model, if a soldier holds it.</summary>
    internal virtual SceneObject? model => null;

    /// <summary>The equipped weapon's record, or that of the weapon that will be equipped first.</summary>
    public WeaponSpecs? getSpecs() => _specs ?? WeaponConfig.getSpecs(weaponId);

    public virtual float getRange() => getSpecs()!.range;

    protected override void OnDisable() => _landsAt = null;

    // The target

    /// <summary>The best enemy within range and sight, or else something breakable.</summary>
    public SceneObject? getClosestTarget() => FindTarget(getRange());

    /// <inheritdoc cref="getClosestTarget"/>
    internal SceneObject? FindTarget(float range) =>
        FindTarget(HealthType.TYPE_HOSTILE, range) ?? FindTarget(HealthType.TYPE_NEUTRAL, range);

    /// <summary>The best target of a side that an attack can hit. Shots fly over low cover, and nothing stops a blade.</summary>
    internal SceneObject? FindTarget(HealthType side, float range) => _collider == null ? null
        : LevelInfo.Instance?.findClosestPriorityAdjusted(_collider.bounds.center, requireLoS: getSpecs() is not { isMeleeAttack: true },
            side, range, rank: rank);

    public void setClosestTarget() => setTarget(getClosestTarget());

    public virtual void setTarget(SceneObject? target)
    {
        _target.Set(target);
        if (rotatedTransform != null)
            _localForward = rotatedTransform.forward;
    }

    public virtual SceneObject? getTarget() => _target.current;

    internal bool hasLivingTarget => _target.isLiving;

    public bool isZeroPriority() => _target.priority is not { defaultPriority: not 0 };

    public virtual bool isInAttackRange() => getTarget() is { } target
        && Vector3.Distance(transform.position, target.transform.position) < getRange() + _target.radius + _selfColliderRadius;

    /// <summary>Whether the weapon chooses its targets itself.</summary>
    public void SetIsAutoAim(bool isAutoAim) => _isAutoAim = isAutoAim;
    public bool GetIsAutoAim() => _isAutoAim;

    // The burst

    /// <summary>Starts a burst of the player's fire. It lasts as long as the weapon says, however soon the trigger is released.</summary>
    public virtual void StartBurst()
    {
        EndSeries();
        _burst.Start(_specs?.fireBurstTime ?? 0);
    }

    public void EndBurst()
    {
        EndSeries();
        _burst.End();
    }

    internal BurstState burstState => _burst.state;

    /// <summary>Whether a burst has begun and nothing has ended it yet.</summary>
    internal bool isInBurst => burstState is BurstState.Firing or BurstState.TimeUp;

    public bool GetFireBurstInProgress() => burstState == BurstState.Firing;

    /// <summary>Whether the last burst has ended and no other has begun.</summary>
    internal bool isBurstOver => burstState == BurstState.Ended;

    // An attack, step by step

    protected override void Update()
    {
        _pace.Update(interval);
        if (Time.now >= _landsAt)
        {
            _landsAt = null;
            Land();
        }
        if (_target.isLost)
            setTarget(null);
        _currentAttackAngle = -1;
        if (MustAttack())
            TryAttack();
    }

    /// <summary>Seconds between two attacks.</summary>
    private float interval => _specs?.GetCorrectedFireRate(getFirerateModifier()) ?? 0;

    public virtual float getFirerateModifier() => attackIntervalModifier;

    /// <inheritdoc cref="AttackPace.isFiring"/>
    public bool isFiring() => _pace.isFiring;

    /// <summary>Whether a burst that begins now attacks at once.</summary>
    internal bool isReady => !isFiring() || _pace.IsDue(interval);

    public virtual bool isAttacking() => getTarget() != null && isFiring();

    /// <inheritdoc cref="AttackPace.lastAttack"/>
    public float getAttackTimestamp() => _pace.lastAttack;

    /// <summary>
    /// Whether the next attack is due. This is decided only here. The player's trigger starts bursts with <see cref="StartBurst"/>, and
    /// others can only allow or prevent attacks.
    /// </summary>
    private bool MustAttack()
    {
        if (!mayAttack || isFiring())
            return false;
        return GetFireBurstInProgress() || (allowAttack && isInAttackRange());
    }

    /// <summary>Whether it may attack: attacks aren't prevented, and its bearer isn't frozen.</summary>
    public virtual bool mayAttack => !preventAttacks && !isBearerFrozen;

    /// <summary>Attacks, unless it has to turn to its target first.</summary>
    private void TryAttack()
    {
        _currentAttackAngle = getTarget() is { } target && facingPart is { } part
            ? MathF.Abs(Headings.Between(Headings.Of(target.transform.position - part.position), part.heading)) : 0;
        if (isAllowedAttackAngle())
            StartAttack();
    }

    /// <summary>The part that has to face the target; null if it can attack in all directions.</summary>
    private protected virtual Transform? facingPart => rotatedTransform;

    public virtual bool isAllowedAttackAngle() =>
        _currentAttackAngle >= 0 && _currentAttackAngle < (_specs is { isMeleeAttack: true } ? BladeTolerance : AimTolerance);

    /// <summary>
    /// Starts an attack. It lands in the next frame at the earliest, when its bearer has turned with his aim.
    /// </summary>
    private protected virtual void StartAttack()
    {
        if (attackAnimationTriggerName is { Length: > 0 } trigger)
            _animator?.SetTrigger(trigger);
        _landsAt = Time.now + _contactDelay;
        _pace.Attack(interval);
        playAttackSound();
    }

    protected virtual void playAttackSound()
    {
        if (attackSoundDelay > 0) // ExternalOnly
            CallLater(attackSoundDelay, SoundAttack);
        else
            SoundAttack();
    }

    private protected virtual void SoundAttack() => AudioManager.Instance?.playSoundAtPosition(attackSound, transform.position);

    /// <summary>Lands an attack: a blow strikes, and a gun fires its pellets.</summary>
    private protected virtual void Land()
    {
        if (getTarget() is not { } target || _specs is not { } specs)
            return;
        float reach = specs.range * 1.5f + _target.radius + _selfColliderRadius;
        if (Vector3.Distance(target.transform.position, transform.position) < reach)
            target.Get<HealthHandler>()?.getHit(new Hit(getDamage() * dmgModifier, specs.damageType) { from = sceneObject });
        attackCallback?.Invoke();
    }

    /// <summary>Begins a series of attacks, unless one goes on already. The spread of a gun can grow with its duration.</summary>
    private protected void BeginSeries() => _seriesBegan ??= Time.now;

    private void EndSeries() => _seriesBegan = null;

    /// <summary>Seconds since the series of attacks began.</summary>
    private protected virtual float currentAttackDuration => Time.now - _seriesBegan ?? 0;

    /// <summary>Damage of one hit, without the attacker's own factors.</summary>
    public float getDamage()
    {
        var specs = getSpecs()!;
        float damage = damageIncreaseSkill == null ? specs.damage
            : GameData.Instance.cards.ValueOf(damageIncreaseSkill.Id, 0, SkillUpgradeType.DamageIncreaseUpgrade);
        return damage * specs.damageMultiplier;
    }

    /// <summary>The attacker's own factor on the damage.</summary>
    public float dmgModifier { get; private set; }

    public void initDamageModifier()
    {
        bool isHarder = damageScalesWithDifficulty && GameData.Instance.run.kind.hasCampaignBalance;
        dmgModifier = damageBase * (isHarder ? GameData.Instance.getDamageDifficultyMultiplier() : 1);
    }

    /// <summary>Whether the bearer has to stand still until the blow is over.</summary>
    public virtual bool isHoldingFeet => false;

    /// <summary>Turns the part that has to face the target.</summary>
    protected override void LateUpdate()
    {
        if (rotatedTransform == null || getTarget() is not { } target || !(isAttacking() || keepRotated))
            return;
        var way = target.transform.position - rotatedTransform.position;
        if (way == Vector3.Zero)
            return;
        way = Vector3.Normalize(way);
        _localForward = maxAngleDelta < 0
            ? way : UnitVector.Turn(_localForward, way, Time.delta * maxAngleDelta * Headings.DegreesToRadians);
        rotatedTransform.forward = _localForward;
    }
}
