using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>
/// Attacks with a weapon of the table: on its own what is in range, or in bursts when told to. What an attack does when it
/// lands is up to each kind; here it is a blow.
/// </summary>
public abstract partial class AttackHandler : Component, IResetable
{
    private const float AimTolerance = 2.5f, BladeTolerance = 90;

    public WeaponIds weaponId = WeaponIds.ASSAULT_RIFLE;

    /// <summary>Multiplies all damage.</summary>
    public float damageBase;
    public bool damageScalesWithDifficulty;

    /// <summary>The card whose damage stands in place of the weapon's.</summary>
    public Skill? damageIncreaseSkill;
    public float attackIntervalModifier = 1;

    /// <summary>Pulled in the animator with each attack.</summary>
    public string? attackAnimationTriggerName;

    /// <summary>The part that turns to the target, and must look at it: a turret's head.</summary>
    public Transform? rotatedTransform;
    public bool keepRotated;

    /// <summary>Degrees a second that it turns; below 0 at once.</summary>
    public float maxAngleDelta;

    public bool preventAttacks;

    /// <summary>Attacks on its own when a target is in range.</summary>
    public bool allowAttack = true;
    public SoundIds attackSound = SoundIds.SOUND_NONE;
    public float attackSoundDelay;

    /// <summary>Runs after each attack that landed.</summary>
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
    private protected bool _isAttackStarted, _forceFire, _isFiring;
    private protected Animator? _animator;
    private protected Collider? _collider;

    private readonly DueList<bool> _landings = new();
    private Vector3 _localForward;
    private PlayerController? _bearer;

    /// <summary>Puts it back to how it begins, as when it is taken from a pool.</summary>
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

    /// <summary>One of its bullets hit somebody.</summary>
    public virtual void enemyHit() { }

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

    /// <summary>Whether it may attack at all: nobody has told it not to, and whoever holds it isn't frozen.</summary>
    public bool isTargetingAllowed() => !preventAttacks && _bearer is not { isFrozen: true };

    /// <summary>Its bearer's feet have to wait until a blow is over.</summary>
    public virtual bool isHoldingFeet => false;

    /// <summary>How far it looks for targets by itself.</summary>
    protected virtual float searchRange => getRange();

    public virtual bool isInAttackRange() => getTarget() is { } target
        && Vector3.Distance(transform.position, target.transform.position) < getRange() + _attackTargetColliderRadius + _selfColliderRadius;

    public bool isFiring() => _isFiring;
    public bool GetIsFiring() => _isFiring;
    public float getAttackTimestamp() => _attackStamp;

    public void updateIsFiringState() =>
        _isFiring = _specs != null && _attackStamp >= 0 && Time.now - _attackStamp < interval;

    /// <summary>The weapon's record; looked up if there is none yet.</summary>
    public WeaponSpecs? getSpecs() => _specs ??= WeaponConfig.getSpecs(weaponId);

    /// <summary>The weapon's record, if it has one in hand.</summary>
    public WeaponSpecs? GetSpecs() => _specs;

    /// <summary>Changes the record itself, for all who share it.</summary>
    public void setRange(float range) => getSpecs()!.range = range;

    /// <summary>The damage of one hit, before what makes the attacker stronger.</summary>
    public float getDamage()
    {
        var specs = getSpecs()!;
        float damage = damageIncreaseSkill == null ? specs.damage
            : GameData.Instance.getSkillValue(damageIncreaseSkill.Id, 0, SkillUpgradeType.DamageIncreaseUpgrade);
        return damage * specs.damageMultiplier;
    }

    public bool isZeroPriority() => _targetAttackTarget is not { defaultPriority: not 0 };

    /// <summary>The best enemy within range and sight; if there is none, something that can be broken.</summary>
    public SceneObject? getClosestTarget() => FindTarget(HealthType.TYPE_HOSTILE) ?? FindTarget(HealthType.TYPE_NEUTRAL);

    public void setClosestTarget() => setTarget(getClosestTarget());

    /// <summary>An attack comes to its mark, after its contact delay and never in the frame in which it began.</summary>
    protected virtual void delayedAttack()
    {
        if (getTarget() is not { } target || _specs is not { } specs)
            return;
        float reach = specs.range * 1.5f + _attackTargetColliderRadius + _selfColliderRadius;
        if (Vector3.Distance(target.transform.position, transform.position) < reach)
            target.Get<HealthHandler>()?.getHit(Vector3.Zero, getDamage() * dmgModifier, specs.damageType, sceneObject);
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
        _forceFire = false;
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
        if (isTargetingAllowed() && !_isFiring && (_forceFire || (allowAttack && isInAttackRange())))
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

    /// <summary>Seconds from one attack to the next.</summary>
    private float interval => _specs!.GetCorrectedFireRate(getFirerateModifier());

    /// <summary>Notes that an attack begins.</summary>
    private protected void StampAttack() => _attackStamp = _attackStamp >= 0 && _specs != null ? Beat.Of(_attackStamp + interval) : Time.now;

    private protected void ForgetLostTarget()
    {
        if (_attackTarget != null && (!_attackTarget.IsAlive() || !_attackTarget.activeInHierarchy || _targetHealthHandler?.isDead() == true))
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
