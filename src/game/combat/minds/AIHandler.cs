using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>
/// The simple mind of a unit with a mover, an attack handler or both, such as a turret. It attacks targets in reach, follows those that
/// aren't, and looks for a new one when it has none.
/// </summary>
public class AIHandler : Component, IResetable
{
    private const float SearchPause = 0.5f, World = 1000;

    private static readonly int IsDeath = Animator.Hash("IsDeath"), IsWalking = Animator.Hash("IsWalking");

    /// <summary>Trigger of the spawn animation. The unit does nothing until it is over.</summary>
    [ExternalOnly] public string? spawnAnimatorTriggerName;
    [SetOutside] public PoolIds spawnEffect = PoolIds.POOLED_UNNASSIGNED;
    [SetOutside] public SoundIds SpawnSoundEffect = SoundIds.SOUND_NONE, deathSound = SoundIds.SOUND_NONE;
    [SetOutside] public float SpawnSoundEffectProbability = 1;

    /// <summary>The kind of enemy as which its death is counted, unless the flag is off.</summary>
    [SetOutside] public EnemyIds enemyId = EnemyIds.ENEMY_NONE;
    public bool recordKillFlag = true;

    protected HealthHandler? _healthHandler;
    protected AttackHandler? _attackHandler;
    protected MovementHandler? _movementHandler;
    protected Animator? currentAnimator;
    private Collider? _collider;
    private int _targetPriority;
    private float _lastTargetCheckStamp, _lockedUntil;
    private bool _spawnPlayed, _isEntering;

    private static GameData game => GameData.Instance;

    public Vector3 getCenter() => _collider?.bounds.center ?? transform.position;

    /// <summary>Keeps its current state for some seconds.</summary>
    public void lockInternalState(float time) => _lockedUntil = Time.now + time;

    public virtual void findTarget()
    {
        _lastTargetCheckStamp = Time.now;
        if (LevelInfo.Instance?.findClosestPriorityAdjusted(getCenter(), HealthType.TYPE_FRIENDLY) is { } found)
            TakeOn(found, found.Get<AttackTarget>()?.defaultPriority ?? 0);
    }

    /// <summary>Switches to the attacker if he has a higher priority and the unit isn't attacking.</summary>
    public virtual void attackedBy(SceneObject? attacker)
    {
        int priority = attacker?.Get<AttackTarget>()?.attackerPriority ?? 0;
        if (attacker != null && _targetPriority < priority && _attackHandler?.isAttacking() != true)
            TakeOn(attacker, priority);
    }

    public virtual void kill() => kill(playDeathSound: true, recordDeath: true);

    /// <param name="recordDeath">False removes the unit as if it had never been there.</param>
    public virtual void kill(bool playDeathSound, bool recordDeath)
    {
        if (!recordDeath)
        {
            recordKillEvent(isCounted: false);
            game.run.enemySpawnCount--;
        }
        currentAnimator?.SetBool(IsDeath, true);
        if (playDeathSound)
            AudioManager.Instance?.playSoundAtPosition(deathSound, transform.position);
        SetBodyEnabled(false);
        _movementHandler?.setTarget(null);
        _attackHandler?.setTarget(null);
        if (_healthHandler != null)
            _healthHandler.kill();
        else
            sceneObject.SetActive(false);
    }

    public virtual void reset()
    {
        _spawnPlayed = _isEntering = false;
        (_targetPriority, _lockedUntil) = (0, 0);
        if (Get<Body>() is { } body)
            body.velocity = Vector3.Zero;
    }

    protected override void Awake()
    {
        currentAnimator = sceneObject.GetInChildren<Animator>();
        _healthHandler = Get<HealthHandler>();
        _attackHandler = Get<AttackHandler>();
        _movementHandler = Get<MovementHandler>();
        _collider = Get<Collider>();
        if (_healthHandler != null)
            _healthHandler.attackedCallback = attackedBy;
        PoolConfig.Prepare(spawnEffect);
    }

    protected override void OnEnable()
    {
        recordKillEvent(recordKillFlag);
        SetBodyEnabled(true);
    }

    protected override void Update()
    {
        if (MathF.Abs(transform.position.Y) > World)
        {
            if (_healthHandler == null)
            {
                sceneObject.SetActive(false);
                return;
            }
            _healthHandler.setHealth(0);
        }
        if (_healthHandler?.isDead() == true)
        {
            kill();
            return;
        }
        if (!_spawnPlayed)
            PlaySpawn();
        if (Time.now < _lockedUntil)
            return;
        if (_isEntering)
            SetBodyEnabled(true);
        _isEntering = false;
        Decide();
        currentAnimator?.SetBool(IsWalking, _movementHandler is { enabled: true } mover && mover.hasTarget() && !mover.hasReachedTarget());
    }

    private void Decide()
    {
        bool isAttacking = _attackHandler?.isAttacking() == true;
        // It doesn't stop for targets without priority.
        if (_movementHandler != null)
            _movementHandler.enabled = !isAttacking || _attackHandler!.isZeroPriority();
        if (isAttacking && !_attackHandler!.isZeroPriority())
            return;
        bool isOnItsWay = _movementHandler?.hasTarget() != false;
        bool hasOpponent = _attackHandler == null || new Opponent(_attackHandler.getTarget()).IsTargetable(leastPriority: int.MinValue);
        if ((isAttacking || !(isOnItsWay && hasOpponent)) && Time.now - _lastTargetCheckStamp > SearchPause)
            findTarget();
    }

    private void PlaySpawn()
    {
        _spawnPlayed = true;
        if (!string.IsNullOrEmpty(spawnAnimatorTriggerName) && currentAnimator != null)
        {
            currentAnimator.SetTrigger(spawnAnimatorTriggerName);
            lockInternalState(currentAnimator.GetSeconds(spawnAnimatorTriggerName));
            SetBodyEnabled(false);
            _isEntering = true;
        }
        PoolConfig.Show(spawnEffect, transform.position);
        if (SpawnSoundEffect != SoundIds.SOUND_NONE && Chance.Sparkle.value <= SpawnSoundEffectProbability)
            AudioManager.Instance?.playSoundAtPosition(SpawnSoundEffect, transform.position);
    }

    private void TakeOn(SceneObject target, int priority)
    {
        _targetPriority = priority;
        _attackHandler?.setTarget(target);
        _movementHandler?.setTarget(target);
    }

    private void SetBodyEnabled(bool isEnabled)
    {
        if (_movementHandler != null)
            _movementHandler.enabled = isEnabled;
        if (_attackHandler != null)
            _attackHandler.enabled = isEnabled;
    }

    /// <summary>Sets whether the <see cref="HealthHandler"/> counts its death as that of an enemy. Turrets don't count.</summary>
    private void recordKillEvent(bool isCounted) => _healthHandler?.countedAs = isCounted ? enemyId : EnemyIds.ENEMY_NONE;
}
