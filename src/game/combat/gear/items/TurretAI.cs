namespace Grimsquad.Combat;

/// <summary>The mind of a turret: it picks the best enemy in reach and sight, lets go of whoever leaves it, and looks about meanwhile.</summary>
public sealed class TurretAI : AIHandler
{
    private const float HomeTolerance = 0.001f, SearchPause = 0.1f;

    public HealthType targetType = HealthType.TYPE_HOSTILE;

    /// <summary>Without a target it turns back to where it first looked, instead of all about.</summary>
    public bool lockRotation;
    public float idleRotationSpeed = 90;

    /// <summary>Hums while it works, and higher while the head turns to somebody.</summary>
    public AudioSource? ServoMovementAudioSourceRef;
    public float ServoMechanismMovementPitchMultiplier = 1.5f;

    private ShootingHandler _shootingHandler = null!;
    private Activatable? _gear;
    private Vector3 _initialRotation;
    private float _nextSearch;

    public TurretAI() => recordKillFlag = false;

    private Transform head => _shootingHandler.rotatedTransform!;

    public override void findTarget() => _shootingHandler.setTarget(LevelInfo.Instance?.findClosestPriorityAdjusted(
        getCenter(), true, targetType, _shootingHandler.getRange(), usePlayerExcludingMask: true));

    /// <summary>Whoever hits it gets no more attention than he deserves.</summary>
    public override void attackedBy(SceneObject? attacker) { }

    protected override void Awake()
    {
        base.Awake();
        (_shootingHandler, _gear) = (Get<ShootingHandler>()!, Get<Activatable>());
        _initialRotation = head.forward;
    }

    protected override void Update()
    {
        base.Update();
        Hum();
        // It doesn't shoot while it falls.
        _shootingHandler.allowAttack = _gear is null or { isActivated: true };
        if (!_shootingHandler.isInAttackRange())
            _shootingHandler.setTarget(null);
        if (_shootingHandler.getTarget() != null || !_shootingHandler.allowAttack || Time.now < _nextSearch)
            return;
        _nextSearch = Time.now + SearchPause;
        findTarget();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        ServoMovementAudioSourceRef?.Stop();
    }

    private void Hum()
    {
        if (ServoMovementAudioSourceRef is not { } motor)
            return;
        if (!motor.isPlaying)
            motor.Play();
        if (!_shootingHandler.isFiring())
            motor.pitch = float.Lerp(motor.pitch, _shootingHandler.getTarget() == null ? 1 : ServoMechanismMovementPitchMultiplier, MathF.Min(1, 10 * Time.delta));
    }

    protected override void LateUpdate()
    {
        bool isHome = lockRotation && Vector3.DistanceSquared(head.forward, _initialRotation) <= HomeTolerance;
        if (_shootingHandler.getTarget() == null && !isHome)
            head.Turn(idleRotationSpeed * Time.delta);
    }
}
