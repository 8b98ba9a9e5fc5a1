namespace Grimsquad.Combat;

/// <summary>Flies straight, or after the middle of whom it was sent to.</summary>
public class LinearMovementHandler : MovementHandler
{
    /// <summary>Takes a target's place once, and doesn't follow it.</summary>
    public bool preventTargetLock;
    public SceneObject? target;

    /// <summary>The height to aim at on those who have a body; 0 is its middle.</summary>
    public float targetPositionY;
    public bool lookAtTarget = true;

    protected Collider? _targetCollider;
    protected Vector3 _direction;
    private BulletHandler? bh;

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

    /// <summary>It is where it was sent, or behind. Which way it faces doesn't tell: until its first step, that is as the hand that threw it.</summary>
    public bool hasPassedGoal => Vector3.Dot(getDirectionVector(), _direction) <= 0;

    protected override Vector3? goal => target.IsAlive() ? target.transform.position : movementVector;

    public override Vector3 getDirectionVector() =>
        _targetCollider.IsAlive() ? Ways.To(transform.position, _targetCollider.bounds.center) : base.getDirectionVector();

    protected override void Start()
    {
        if (target.IsAlive())
            setTarget(target);
        bh = Get<BulletHandler>();
    }

    protected override void FixedUpdate() => move();

    /// <summary>The next flight starts without whom this one was after.</summary>
    protected override void OnDisable()
    {
        (target, _targetCollider, movementVector) = (null, null, null);
        _direction = Vector3.Zero;
    }

    protected void move()
    {
        var position = transform.position;
        bool isHoming = _targetCollider.IsAlive();
        var middle = isHoming ? _targetCollider!.bounds.center : position;
        if (isHoming)
            _direction = Ways.To(position, middle);
        else if (bh?.type == HealthType.TYPE_FRIENDLY)
            _direction.Y = 0;

        var next = position + _direction * (Time.delta * speed);
        if (isHoming && Vector3.DistanceSquared(position, next) > Vector3.DistanceSquared(position, middle))
            next = middle;
        if (lookAtTarget)
            transform.LookAt(next);
        transform.position = next;
    }
}
