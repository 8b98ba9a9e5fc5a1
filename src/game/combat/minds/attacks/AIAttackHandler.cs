namespace Grimsquad.Combat;

/// <summary>
/// The attacks of an enemy on the target that its actions have chosen. It starts a blow or a shot when it can, turns to the target, and
/// hits when the animation says so. The next attack has to wait for the animation's end.
/// </summary>
public sealed partial class AIAttackHandler : Component, IResetable
{
    public enum AttackType { NONE, MELEE, RANGED, MELEE_AND_RANGED }

    /// <summary>Seconds after which a standing target is attacked standing instead of running.</summary>
    private const float Standing = 0.09f;

    /// <summary>Seconds after an interruption in which it can't be interrupted again.</summary>
    private const float SteadySeconds = 2.5f;

    /// <summary>Seconds until it tries again after others were quicker. Meanwhile it can find a better place.</summary>
    private const float TurnPause = 0.3f;

    // Factors on its melee range:
    private const float GiantStartReach = 0.5f; // within which giants start a blow
    private const float StartReach = 0.65f; // within which others start one
    private const float HitReach = 1.5f; // within which it still hits a target that has stepped back meanwhile

    /// <summary>It faces a target this near, even while it waits for a place beside it.</summary>
    private const float FacingDistance = 3.8f;

    private static readonly int Attack = Animator.Hash("Attack"), DoubleAttack = Animator.Hash("DoubleAttack"),
        AttackWhileRunning = Animator.Hash("AttackWhileRunning"),
        AttackSpeed = Animator.Hash("AttackSpeed"), PlayerInRange = Animator.Hash("PlayerInRange");

    public AttackType attackType = AttackType.MELEE;

    /// <summary>Distance between the two bodies, in metres.</summary>
    public float meleeAttackRange = 1;

    /// <summary>Damage before the mission's difficulty.</summary>
    public float meleeDamage = 5;
    public float meleeAttackSpeedModifier = 1;

    /// <summary>Seconds from the start of a blow to the start of the next.</summary>
    public float meleeDelayBetweenAttacks = 1;

    /// <summary>
    /// Largest angle to the target for an attack, in degrees, and turning speed in degrees a second; below 0 it turns at once.
    /// </summary>
    [SetOutside] public float meleeAllowedAttackAngle = 60, meleeRotateTowardsTargetAngleDelta = 360;
    public bool allowDoubleAttack;

    /// <summary>Seconds for which a blow sets the target on fire. The fire does half of the damage.</summary>
    public float burnSeconds;

    /// <summary>Hits fleeing targets without stopping, except as a giant.</summary>
    public bool allowAttackWhileRunning;

    /// <summary>Also the range of its bullets.</summary>
    public float rangedAttackRange = 6;

    /// <summary>Damage of a bullet before the mission's difficulty.</summary>
    public float rangedDamage = 8;
    public float rangedDelayBetweenAttacks = 1;
    [SetOutside] public float rangedAttackSpeedModifier = 1;
    [SetOutside] public float rangedAllowedAttackAngle = 30, rangedRotateTowardsTargetAngleDelta = 360;

    /// <summary>Run at the start of an attack.</summary>
    public Action<bool>? PlayerInRangeSetAction;
    public Action? AttackAction;

    private AIController _aiController = null!;
    private Animator _animator = null!;
    private HealthHandler? _health;
    private Collider? _selfCollider;
    private float _selfColliderRadius;
    private Opponent _opponent;
    private Collider? _targetToAttackCollider;
    private float _targetToAttackColliderRadius;
    private Body? _targetRigidBody;
    private float _nextAttackTime, _reelsUntil, _steadyUntil;
    private bool _isAttacking, _wasMeleeAttack, _isRunAttack;

    /// <summary>Hits that are still to come in the current attack.</summary>
    private int _hitsLeft;

    /// <summary>When a blow last hit somebody.</summary>
    private float _hitAt;

    /// <summary>Seconds for which the target has been standing.</summary>
    private float _stoodFor;
    private float _difficultyDamageMultiplier = 1;

    private SceneObject? _targetToAttack => _opponent.obj;

    /// <summary>The factor of this mission for its damage, and the damage of a blow with it.</summary>
    public float damageFactor => _difficultyDamageMultiplier;
    public float blowDamage => meleeDamage * damageFactor;

    private bool isGiant => _health is { isGiant: true };

    public SceneObject? GetTarget() => _targetToAttack.IsAlive() ? _targetToAttack : null;

    public bool IsAttacking() => _isAttacking;
    public bool IsRunAttacking() => _isRunAttack;

    /// <summary>Whether it has raised its arm against somebody and hasn't hit yet. Frozen enemies can't hit.</summary>
    public bool IsAboutToHit(SceneObject somebody) =>
        enabled && _hitsLeft > 0 && Time.now >= _reelsUntil && _targetToAttack == somebody;

    /// <summary>Whether it is about to hit somebody, or has hit him in the last seconds.</summary>
    public bool IsStrikingAt(SceneObject somebody, float seconds) =>
        IsAboutToHit(somebody) || _targetToAttack == somebody && Time.now < _hitAt + seconds;

    /// <summary>When the last thing that it has thrown lands.</summary>
    public float landsAt { get; private set; }

    /// <summary>Whether something that it has thrown at somebody is in the air, or has landed in the last seconds.</summary>
    public bool HasThrownAt(SceneObject somebody, float seconds) => _targetToAttack == somebody && Time.now < landsAt + seconds;

    /// <summary>Whether the last attack was a blow.</summary>
    public bool WasMeleeAttack() => _wasMeleeAttack;
    public bool CanMakeAttack() => !_isAttacking && !_isRunAttack && Time.now >= _nextAttackTime;
    public bool ShouldStop() => !allowAttackWhileRunning || isGiant || _stoodFor > Standing;

    /// <summary>Interrupts its attacks for some seconds. Returns false right after that, when it can't be interrupted again.</summary>
    public bool Reel(float seconds)
    {
        if (Time.now < _steadyUntil)
            return false;
        (_reelsUntil, _steadyUntil) = (Time.now + seconds, Time.now + SteadySeconds);
        _nextAttackTime = MathF.Max(_nextAttackTime, _reelsUntil);
        return true;
    }

    /// <summary>Replaces the mission's factor until the enemy is disabled.</summary>
    public void SetDifficultyDamageMultiplier(float multiplier) => _difficultyDamageMultiplier = multiplier;

    public void SetTarget(SceneObject? target)
    {
        _opponent = new Opponent(target);
        _targetToAttackCollider = target?.Get<Collider>();
        _targetToAttackColliderRadius = RadiusOf(_targetToAttackCollider);
        _targetRigidBody = target?.Get<Body>();
        if (target != null && _targetRigidBody == null)
            _stoodFor = float.MaxValue;
    }

    public void reset()
    {
        SetTarget(null);
        _nextAttackTime = _reelsUntil = _steadyUntil = Time.now;
        _isAttacking = _wasMeleeAttack = _isRunAttack = false;
        _stoodFor = _hitsLeft = 0;
        _hitAt = landsAt = float.NegativeInfinity;
    }

    protected override void Awake()
    {
        _aiController = Get<AIController>()!;
        _animator = sceneObject.GetInChildren<Animator>()!;
        _health = Get<HealthHandler>();
        _selfCollider = Get<Collider>();
        PoolConfig.Prepare(bulletPoolId);
        reset();
    }

    protected override void OnEnable()
    {
        _selfColliderRadius = RadiusOf(_selfCollider);
        _difficultyDamageMultiplier = GameData.Instance.getDamageDifficultyMultiplier();
    }

    protected override void Update()
    {
        if (_targetToAttack == null)
            return;
        if (!_opponent.IsTargetable())
        {
            SetTarget(null);
            _stoodFor = 0;
            return;
        }
        if (allowAttackWhileRunning && _targetRigidBody != null)
            _stoodFor = _targetRigidBody.velocity.LengthSquared() > 0 ? 0 : _stoodFor + Time.delta;
        if (!CanMakeAttack() || !IsAllowedAttackAngle(_targetToAttack))
            return;
        bool isBlow = IsInMeleeRange(_targetToAttack);
        if (!isBlow && (Fight.Instance is { isWon: true } || !CanShootAt(_targetToAttack)))
            return;
        if (!isBlow && !isGiant && !_opponent.TryBeginThrow())
            _nextAttackTime = Time.now + TurnPause;
        else if (isBlow)
            Strike();
        else
            Shoot();
    }

    protected override void LateUpdate()
    {
        if (_targetToAttack is not { isDestroyed: false } target
            || !(_isAttacking || IsInAttackRange(target) || !isGiant && IsWithin(target, FacingDistance)))
            return;
        var way = target.transform.position - transform.position;
        if (way.X == 0 && way.Z == 0)
            return;
        float speed = IsShotAt(target) ? rangedRotateTowardsTargetAngleDelta : meleeRotateTowardsTargetAngleDelta,
            heading = Headings.Of(way);
        transform.heading = speed < 0 ? heading : Headings.Towards(transform.heading, heading, speed * Time.delta);
    }

    private void Strike()
    {
        _nextAttackTime = Time.now + meleeDelayBetweenAttacks;
        _animator.SetFloat(AttackSpeed, meleeAttackSpeedModifier);
        _wasMeleeAttack = true;
        if (ShouldStop())
        {
            Begin(allowDoubleAttack ? DoubleAttack : Attack);
            return;
        }
        _isRunAttack = true;
        _animator.SetTrigger(AttackWhileRunning);
        TellOfAttack();
    }

    private void Shoot()
    {
        _nextAttackTime = Time.now + rangedDelayBetweenAttacks;
        _animator.SetFloat(AttackSpeed, rangedAttackSpeedModifier);
        _wasMeleeAttack = false;
        Begin(Attack);
    }

    private void Begin(int trigger)
    {
        _isAttacking = true;
        _opponent.surrounding?.KeepFor(sceneObject);
        _aiController.DisableMovement();
        _animator.SetTrigger(trigger);
        TellOfAttack();
    }

    private void TellOfAttack()
    {
        _hitsLeft = _wasMeleeAttack && allowDoubleAttack && !_isRunAttack ? 2 : 1;
        _animator.SetBool(PlayerInRange, true);
        PlayerInRangeSetAction?.Invoke(true);
        AttackAction?.Invoke();
    }

    /// <summary>Called by the animation when the attack hits.</summary>
    private void AttackStartEvent()
    {
        _hitsLeft--;
        if (GetTarget() is not { } target || Time.now < _reelsUntil)
            return;
        if (attackType is AttackType.MELEE or AttackType.MELEE_AND_RANGED
            && IsWithin(target, GetHitReach(target)))
            Hit(target);
        else if (attackType is AttackType.RANGED or AttackType.MELEE_AND_RANGED)
            FireVolley();
    }

    private void Hit(SceneObject target)
    {
        _hitAt = Time.now;
        float damage = blowDamage;
        if (burnSeconds > 0)
            damage /= 2; // the fire deals the other half
        _opponent.health?.getHit(new Hit(damage) { from = sceneObject });
        if (burnSeconds > 0 && _opponent.health?.isDead() == false)
            Burning.SetOn(target, damage, burnSeconds, sceneObject);
    }

    private void AttackEndEvent()
    {
        _isAttacking = _isRunAttack = false;
        _hitsLeft = 0;
        _aiController.EnableMovement();
    }
}
