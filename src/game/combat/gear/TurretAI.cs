using Grimsquad.Missions;

namespace Grimsquad.Combat;

/// <summary>The mind of a turret: it picks the best enemy in reach and sight, lets go of whoever leaves it, and looks about meanwhile.</summary>
public sealed class TurretAI : Component, IResetable
{
    private const float HomeTolerance = 0.001f;

    public HealthType targetType = HealthType.TYPE_HOSTILE;

    /// <summary>Without a target it turns back to where it first looked, instead of all about.</summary>
    public bool lockRotation;
    public float idleRotationSpeed = 90;

    private ShootingHandler _shootingHandler = null!;
    private HealthHandler? _healthHandler;
    private Activatable? _gear;
    private Collider? _collider;
    private Vector3 _initialRotation;

    public Vector3 getCenter() => _collider?.bounds.center ?? transform.position;

    public void findTarget() => _shootingHandler.setTarget(LevelInfo.Instance?.findClosestPriorityAdjusted(
        getCenter(), true, targetType, _shootingHandler.getRange(), usePlayerExcludingMask: true));

    /// <summary>Breaks.</summary>
    public void kill()
    {
        _shootingHandler.setTarget(null);
        if (_healthHandler != null)
            _healthHandler.kill();
        else
            sceneObject.SetActive(false);
    }

    public void reset() => _initialRotation = transform.forward;

    protected override void Start()
    {
        _shootingHandler = Get<ShootingHandler>()!;
        _healthHandler = Get<HealthHandler>();
        _gear = Get<Activatable>();
        _collider = Get<Collider>();
        _initialRotation = _shootingHandler.rotatedTransform!.forward;
    }

    protected override void Update()
    {
        if (_healthHandler?.isDead() == true)
        {
            kill();
            return;
        }
        // It doesn't shoot while it falls.
        _shootingHandler.allowAttack = _gear is null or { isActivated: true };
        if (_shootingHandler.getTarget() == null && _shootingHandler.allowAttack)
            findTarget();
        if (!_shootingHandler.isInAttackRange())
            _shootingHandler.setTarget(null);
    }

    protected override void LateUpdate()
    {
        var head = _shootingHandler.rotatedTransform!;
        if (_shootingHandler.getTarget() != null || (lockRotation && Vector3.DistanceSquared(head.forward, _initialRotation) <= HomeTolerance))
            return;
        head.Turn(idleRotationSpeed * Time.delta);
    }
}
