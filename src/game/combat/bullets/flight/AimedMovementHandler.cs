namespace Grimsquad.Combat;

/// <summary>A mover that can be sent to a place, or to the middle of a target.</summary>
public abstract class AimedMovementHandler : MovementHandler
{
    /// <summary>Flies to the target's current place and doesn't follow it.</summary>
    public bool preventTargetLock;
    public SceneObject? target;

    /// <summary>Height at which targets with a collider are hit; 0 is the collider's middle.</summary>
    [ExternalOnly] public float targetPositionY;

    protected Collider? _targetCollider;
    protected Vector3 _direction;

    public override void setTarget(SceneObject? newTarget)
    {
        target = newTarget;
        _targetCollider = newTarget?.Get<Collider>();
        if (newTarget == null)
            return;
        var point = newTarget.transform.position;
        if (_targetCollider != null)
        {
            point = _targetCollider.bounds.center;
            if (targetPositionY != 0)
                point.Y = targetPositionY;
        }
        setTarget(point);
        if (preventTargetLock)
            (target, _targetCollider) = (null, null);
    }

    public override void setTarget(Vector3 point)
    {
        movementVector = point;
        _direction = UnitVector.FromTo(transform.position, point);
    }

    /// <summary>Direction to the middle of the target, or else to the place.</summary>
    public override Vector3 getDirectionVector() =>
        (_targetCollider.IsAlive() ? _targetCollider.bounds.center : movementVector) is { } point
            ? UnitVector.FromTo(transform.position, point)
            : Vector3.Zero;

    protected override Vector3? goal => target.IsAlive() ? target.transform.position : movementVector;

    protected override void Start()
    {
        if (target.IsAlive())
            setTarget(target);
    }

    /// <summary>Clears the target for the next flight.</summary>
    protected override void OnDisable()
    {
        target = null;
        _targetCollider = null;
        movementVector = null;
        _direction = Vector3.Zero;
    }
}
