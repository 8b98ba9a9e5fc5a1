using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>
/// Attacks with a weapon from the table: by itself when a target is in range, or in bursts when the player pulls the trigger.
/// <see cref="MustAttack"/> decides when. Subclasses decide what a landing attack does; here it is a blow.
/// </summary>
public abstract partial class AttackHandler : Component, IResetable
{
    private const float AimTolerance = 2.5f, BladeTolerance = 90;

    /// <summary>Forbids all attacks.</summary>
    public bool preventAttacks;

    /// <summary>Whether it attacks by itself, without a burst, when a target is in range.</summary>
    public bool allowAttack = true;
    public float attackIntervalModifier = 1;

    /// <summary>Animator trigger set by each attack.</summary>
    public string? attackAnimationTriggerName;
    public SoundIds attackSound = SoundIds.SOUND_NONE;
    public float attackSoundDelay;

    /// <summary>Runs after each attack that has landed.</summary>
    public Action? attackCallback;

    /// <summary>Seconds from the start of an attack until it lands.</summary>
    private protected float _contactDelay;

    /// <summary>Time of its last attack; -1 for none.</summary>
    private protected float _attackStamp = -1;

    /// <summary>Whether its last attack was less than one fire interval ago.</summary>
    private protected bool _isFiring;

    /// <summary>Whether a series of attacks goes on, and for how many seconds. The spread of some guns grows with it.</summary>
    private protected bool _isAttackStarted;
    private protected float currentAttackDuration;

    private protected readonly Burst _burst = new();
    private protected Animator? _animator;
    private protected Collider? _collider;
    private PlayerController? _bearer;

    /// <summary>Time when the attack that has started will land.</summary>
    private float? _landsAt;

    /// <summary>Restores the initial state, as when the object is taken from a pool.</summary>
    public virtual void reset()
    {
        initDamageModifier();
        preventAttacks = false;
        _attackStamp = -1;
        _landsAt = null;
        setTarget(null);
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

    protected override void OnDisable() => _landsAt = null;

    // An attack, step by step

    protected override void Update()
    {
        if (Time.now >= _landsAt)
        {
            _landsAt = null;
            delayedAttack();
        }
        updateIsFiringState();
        if (HasFireBurstEnded() && _isAttackStarted) // the last shot of a burst leaves the weapon ready for the next one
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

    /// <summary>
    /// Whether the next attack is due. This is decided only here. The player's trigger starts bursts with <see cref="setForceFire"/>, and
    /// others can only allow or prevent attacks.
    /// </summary>
    private bool MustAttack()
    {
        if (!isTargetingAllowed() || _isFiring)
            return false;
        return GetFireBurstInProgress() || (allowAttack && isInAttackRange());
    }

    /// <summary>Whether it may attack: attacks aren't prevented, and its bearer isn't frozen.</summary>
    public virtual bool isTargetingAllowed() => !preventAttacks && _bearer is not { isFrozen: true };

    /// <summary>Attacks, unless it has to turn to its target first.</summary>
    private void TryAttack()
    {
        _currentAttackAngle = MeasureAngle();
        if (isAllowedAttackAngle())
            StartAttack();
    }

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
        _attackStamp = _attackStamp >= 0 && _specs != null ? SteadyRate.Correct(_attackStamp + interval) : Time.now;
        playAttackSound();
    }

    protected virtual void playAttackSound()
    {
        if (attackSoundDelay > 0)
            CallLater(attackSoundDelay, SoundAttack);
        else
            SoundAttack();
    }

    private protected virtual void SoundAttack() => AudioManager.Instance?.playSoundAtPosition(attackSound, transform.position);

    /// <summary>Lands an attack.</summary>
    protected virtual void delayedAttack()
    {
        if (getTarget() is not { } target || _specs is not { } specs)
            return;
        float reach = specs.range * 1.5f + _attackTargetColliderRadius + _selfColliderRadius;
        if (Vector3.Distance(target.transform.position, transform.position) < reach)
            target.Get<HealthHandler>()?.getHit(new Hit(getDamage() * dmgModifier, specs.damageType) { from = sceneObject });
        attackCallback?.Invoke();
    }

    /// <summary>Runs when one of its bullets has hit somebody.</summary>
    public virtual void enemyHit() { }

    public virtual void attackStarted() => _isAttackStarted = true;

    public virtual void attackEnded()
    {
        currentAttackDuration = 0;
        _isAttackStarted = false;
    }

    // Bursts

    /// <summary>
    /// Starts or ends a burst of the player's fire. It lasts as long as the weapon says, even if the trigger is released earlier.
    /// </summary>
    public virtual void setForceFire(bool state)
    {
        if (state)
            _burst.Start(_specs?.fireBurstTime ?? 0);
        else
            _burst.End();
    }

    /// <summary>Ends the burst.</summary>
    public void FireBurstHasEnded() => setForceFire(false);

    internal BurstState burstState => _burst.state;

    /// <summary>Whether a burst has begun and nothing has ended it yet.</summary>
    internal bool isInBurst => burstState is BurstState.Firing or BurstState.TimeUp;

    public bool GetFireBurstInProgress() => burstState == BurstState.Firing;

    /// <summary>Whether the last burst has ended and no other has begun.</summary>
    public bool HasFireBurstEnded() => burstState == BurstState.Ended;

    // Its pace

    /// <inheritdoc cref="_isFiring"/>
    public bool isFiring() => _isFiring;

    /// <inheritdoc cref="isFiring"/>
    public bool GetIsFiring() => isFiring();

    public void updateIsFiringState() =>
        _isFiring = _specs != null && _attackStamp >= 0 && Time.now - _attackStamp < interval;

    public float getAttackTimestamp() => _attackStamp;

    /// <summary>Seconds between two attacks.</summary>
    private float interval => _specs!.GetCorrectedFireRate(getFirerateModifier());

    public virtual float getFirerateModifier() => attackIntervalModifier;

    public virtual bool isAttacking() => getTarget() != null && _isFiring;

    /// <summary>Whether the bearer has to stand still until the blow is over.</summary>
    public virtual bool isHoldingFeet => false;
}
