namespace Grimsquad.Combat;

/// <summary>A mover that can be sent to somebody, of whom it takes the middle, or to a place.</summary>
public abstract class AimedMovementHandler : MovementHandler
{
    /// <summary>Takes a target's place once, and doesn't follow it.</summary>
    public bool preventTargetLock;
    public SceneObject? target;

    /// <summary>The height to aim at on those who have a body; 0 is its middle.</summary>
    public float targetPositionY;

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
        _direction = Ways.To(transform.position, point);
    }

    /// <summary>To the middle of whom it is after, or else to where it was sent.</summary>
    public override Vector3 getDirectionVector() =>
        (_targetCollider.IsAlive() ? _targetCollider.bounds.center : movementVector) is { } point ? Ways.To(transform.position, point) : Vector3.Zero;

    protected override Vector3? goal => target.IsAlive() ? target.transform.position : movementVector;

    protected override void Start()
    {
        if (target.IsAlive())
            setTarget(target);
    }

    /// <summary>The next flight starts without whom this one was after.</summary>
    protected override void OnDisable()
    {
        (target, _targetCollider, movementVector) = (null, null, null);
        _direction = Vector3.Zero;
    }
}
