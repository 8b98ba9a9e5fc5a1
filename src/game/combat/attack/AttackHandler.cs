using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>
/// Attacks with a weapon from the table: automatically when a target is in range, or in bursts on command. Subclasses decide what a landing
/// attack does; here it is a blow.
/// </summary>
public abstract class AttackHandler : Component, IResetable
{
    private const float AimTolerance = 2.5f, BladeTolerance = 90;

    public WeaponIds weaponId = WeaponIds.ASSAULT_RIFLE;

    /// <summary>Factor on all damage.</summary>
    public float damageBase;
    public bool damageScalesWithDifficulty;

    /// <summary>Card whose damage replaces the weapon's.</summary>
    public Skill? damageIncreaseSkill;
    public float attackIntervalModifier = 1;

    /// <summary>Animator trigger set by each attack.</summary>
    public string? attackAnimationTriggerName;

    /// <summary>The part that turns to the target and must face it before an attack, such as a turret's head.</summary>
    public Transform? rotatedTransform;
    public bool keepRotated;

    /// <summary>Turning speed in degrees a second; below 0 it turns at once.</summary>
    public float maxAngleDelta;

    public bool preventAttacks;

    /// <summary>Whether it attacks automatically when a target is in range.</summary>
    public bool allowAttack = true;
    public SoundIds attackSound = SoundIds.SOUND_NONE;
    public float attackSoundDelay;

    /// <summary>Runs after each attack that has landed.</summary>
    public Action? attackCallback;

    public float dmgModifier { get; private set; }

    private protected WeaponSpecs? _specs;
    private protected SceneObject? _attackTarget;
    private protected AttackTarget? _targetAttackTarget;
    private protected HealthHandler? _targetHealthHandler;
    private protected float _attackTargetColliderRadius, _selfColliderRadius;
    private protected float _attackStamp = -1;
    private protected float _contactDelay;
    private protected float _currentAttackAngle;
    private protected float currentAttackDuration;
    private protected bool _isAttackStarted, _isFiring;
    private protected bool _fireBurstHasEnded;
    private protected Animator? _animator;
    private protected Collider? _collider;

    private readonly DueList<bool> _landings = new();
    private Vector3 _localForward;
    private PlayerController? _bearer;
    private float _fireBurstStartTime = -1, _lastBurstEnd = -1;
    private bool _isAutoAim;

    /// <summary>Restores the initial state, as when the object is taken from a pool.</summary>
    public virtual void reset()
    {
        initDamageModifier();
        preventAttacks = false;
        _attackStamp = -1;
        _landings.Clear();
        setTarget(null);
    }

    public void initDamageModifier()
    {
        bool isHarder = damageScalesWithDifficulty && GameData.Instance.MissionKind.hasCampaignBalance;
        dmgModifier = damageBase * (isHarder ? GameData.Instance.getDamageDifficultyMultiplier() : 1);
    }

    public virtual float getFirerateModifier() => attackIntervalModifier;

    /// <summary>Runs when one of its bullets has hit somebody.</summary>
    public virtual void enemyHit() { }

    /// <summary>
    /// Starts or ends a burst of the player's fire. It lasts as long as the weapon says, even if the trigger is released earlier.
    /// </summary>
    public virtual void setForceFire(bool state)
    {
        if (!state && _fireBurstStartTime > -1)
            _lastBurstEnd = MathF.Min(Time.now, _fireBurstStartTime + (_specs?.fireBurstTime ?? 0));
        _fireBurstHasEnded = !state;
        _fireBurstStartTime = state ? SteadyRate.Correct(_lastBurstEnd) : -1;
    }

    /// <summary>Start time of the current burst; -1 without one.</summary>
    public float burstStart => _fireBurstStartTime;

    public bool GetFireBurstInProgress() =>
        _specs != null && _fireBurstStartTime > -1 && Time.now < _fireBurstStartTime + _specs.fireBurstTime;

    /// <summary>Ends the burst.</summary>
    public void FireBurstHasEnded() => setForceFire(false);

    /// <summary>Whether the last burst has ended and no other has begun. Weapons that never fire bursts never answer true.</summary>
    public bool HasFireBurstEnded() => _fireBurstHasEnded;

    /// <summary>Whether the weapon chooses its targets itself.</summary>
    public void SetIsAutoAim(bool isAutoAim) => _isAutoAim = isAutoAim;
    public bool GetIsAutoAim() => _isAutoAim;

    public virtual void attackStarted() => _isAttackStarted = true;

    public virtual void attackEnded()
    {
        currentAttackDuration = 0;
        _isAttackStarted = false;
    }

    public virtual bool isAllowedAttackAngle() =>
        _currentAttackAngle >= 0 && _currentAttackAngle < (_specs is { isMeleeAttack: true } ? BladeTolerance : AimTolerance);

    public virtual void setTarget(SceneObject? target)
    {
        _attackTarget = target;
        if (target != null)
        {
            _attackTargetColliderRadius = RadiusOf(target.Get<Collider>());
            _targetAttackTarget = target.Get<AttackTarget>();
            _targetHealthHandler = target.Get<HealthHandler>();
        }
        if (rotatedTransform != null)
            _localForward = rotatedTransform.forward;
    }

    public virtual SceneObject? getTarget() => _attackTarget.IsAlive() ? _attackTarget : null;

    public virtual void equipWeapon(WeaponSpecs specs) => (weaponId, _specs) = (specs.id, specs);

    public virtual bool isAttacking() => getTarget() != null && _isFiring;
    public virtual float getRange() => getSpecs()!.range;

    /// <summary>Whether it may attack: attacks aren't prevented, and its bearer isn't frozen.</summary>
    public bool isTargetingAllowed() => !preventAttacks && _bearer is not { isFrozen: true };

    /// <summary>Whether the bearer has to stand still until the blow is over.</summary>
    public virtual bool isHoldingFeet => false;

    /// <summary>Range in which it looks for targets itself, in metres.</summary>
    internal virtual float searchRange => getRange();

    public virtual bool isInAttackRange() => getTarget() is { } target
        && Vector3.Distance(transform.position, target.transform.position) < getRange() + _attackTargetColliderRadius + _selfColliderRadius;

    /// <summary>Whether its last attack was less than one fire interval ago.</summary>
    public bool isFiring() => _isFiring;

    /// <inheritdoc cref="isFiring"/>
    public bool GetIsFiring() => isFiring();

    public float getAttackTimestamp() => _attackStamp;

    public void updateIsFiringState() =>
        _isFiring = _specs != null && _attackStamp >= 0 && Time.now - _attackStamp < interval;

    /// <summary>The weapon's record. Looks it up in the table if no weapon is equipped yet.</summary>
    public WeaponSpecs? getSpecs() => _specs ??= WeaponConfig.getSpecs(weaponId);

    /// <summary>The equipped weapon's record; null if none is equipped yet. Doesn't look it up as <see cref="getSpecs"/> does.</summary>
    public WeaponSpecs? GetSpecs() => _specs;

    /// <summary>Changes the range in the record itself, so for everybody who shares it.</summary>
    public void setRange(float range) => getSpecs()!.range = range;

    /// <summary>Damage of one hit, without the attacker's own factors.</summary>
    public float getDamage()
    {
        var specs = getSpecs()!;
        float damage = damageIncreaseSkill == null ? specs.damage
            : GameData.Instance.getSkillValue(damageIncreaseSkill.Id, 0, SkillUpgradeType.DamageIncreaseUpgrade);
        return damage * specs.damageMultiplier;
    }

    public bool isZeroPriority() => _targetAttackTarget is not { defaultPriority: not 0 };

    /// <summary>The best enemy within range and sight, or else something breakable.</summary>
    public SceneObject? getClosestTarget() => FindTarget(HealthType.TYPE_HOSTILE) ?? FindTarget(HealthType.TYPE_NEUTRAL);

    public void setClosestTarget() => setTarget(getClosestTarget());

    /// <summary>
    /// Whether the next attack is due. Nobody else decides that: the player's trigger calls for bursts (<see cref="setForceFire"/>), and all
    /// others can only allow or prevent attacks.
    /// </summary>
    private protected bool MustAttack() =>
        isTargetingAllowed() && !_isFiring && (GetFireBurstInProgress() || (attacksByItself && isInAttackRange()));

    /// <summary>Whether it attacks a target in range without a burst.</summary>
    private protected virtual bool attacksByItself => allowAttack;

    /// <summary>Lands an attack after its contact delay, at the earliest one frame after it began.</summary>
    protected virtual void delayedAttack()
    {
        if (getTarget() is not { } target || _specs is not { } specs)
            return;
        float reach = specs.range * 1.5f + _attackTargetColliderRadius + _selfColliderRadius;
        if (Vector3.Distance(target.transform.position, transform.position) < reach)
            target.Get<HealthHandler>()?.getHit(new Hit(getDamage() * dmgModifier, specs.damageType) { from = sceneObject });
        attackCallback?.Invoke();
    }

    protected virtual void playAttackSound()
    {
        if (attackSoundDelay > 0)
            CallLater(attackSoundDelay, SoundAttack);
        else
            SoundAttack();
    }

    protected override void Awake()
    {
        _bearer = Get<PlayerController>();
        reset();
    }

    protected override void Start()
    {
        _collider = Get<Collider>();
        _selfColliderRadius = RadiusOf(_collider);
        _animator = sceneObject.GetInChildren<Animator>();
        _attackStamp = -1;
        if (WeaponConfig.getSpecs(weaponId) is { } specs)
            equipWeapon(specs);
        if (rotatedTransform != null)
            _localForward = rotatedTransform.forward;
    }

    protected override void Update()
    {
        while (_landings.TryTake(out _))
            delayedAttack();
        updateIsFiringState();
        if (_fireBurstHasEnded && _isAttackStarted)
        {
            _isFiring = false;
            attackEnded();
            return;
        }
        ForgetLostTarget();

        _currentAttackAngle = -1;
        if (MustAttack())
            TryAttack();
        if (_isAttackStarted)
            currentAttackDuration += Time.delta;
        updateIsFiringState();
    }

    protected override void LateUpdate()
    {
        if (rotatedTransform == null || getTarget() is not { } target || !(isAttacking() || keepRotated))
            return;
        var way = target.transform.position - rotatedTransform.position;
        if (way == Vector3.Zero)
            return;
        way = Vector3.Normalize(way);
        _localForward = maxAngleDelta < 0 ? way : Ways.Turn(_localForward, way, Time.delta * maxAngleDelta * Headings.DegreesToRadians);
        rotatedTransform.forward = _localForward;
    }

    protected override void OnDisable() => _landings.Clear();

    /// <summary>Seconds between two attacks.</summary>
    private float interval => _specs!.GetCorrectedFireRate(getFirerateModifier());

    /// <summary>Records the start of an attack.</summary>
    private protected void StampAttack() =>
        _attackStamp = _attackStamp >= 0 && _specs != null ? SteadyRate.Correct(_attackStamp + interval) : Time.now;

    private protected void ForgetLostTarget()
    {
        if (_attackTarget != null
            && (!_attackTarget.IsAlive() || !_attackTarget.activeInHierarchy || _targetHealthHandler?.isDead() == true))
            setTarget(null);
    }

    private void TryAttack()
    {
        _currentAttackAngle = 0;
        if (rotatedTransform != null && getTarget() is { } target)
        {
            var way = target.transform.position - rotatedTransform.position;
            _currentAttackAngle = MathF.Abs(Headings.Between(Headings.Of(way), rotatedTransform.heading));
        }
        if (!isAllowedAttackAngle())
            return;
        if (attackAnimationTriggerName is { Length: > 0 } trigger)
            _animator?.SetTrigger(trigger);
        _landings.Add(_contactDelay, true);
        StampAttack();
        playAttackSound();
    }

    private protected virtual void SoundAttack() => AudioManager.Instance?.playSoundAtPosition(attackSound, transform.position);

    private SceneObject? FindTarget(HealthType side) => _collider == null ? null
        : LevelInfo.Instance?.findClosestPriorityAdjusted(_collider.bounds.center, true, side, searchRange);

    private static float RadiusOf(Collider? collider) => (collider?.bounds.size.X ?? 0) / 2;
}
