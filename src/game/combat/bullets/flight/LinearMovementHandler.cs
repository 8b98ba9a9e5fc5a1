namespace Grimsquad.Combat;

/// <summary>Flies straight, or follows the middle of its target.</summary>
public class LinearMovementHandler : AimedMovementHandler
{
    [SetOutside] public bool lookAtTarget = true;

    private BulletHandler? bh;

    /// <summary>
    /// Whether the goal is reached or behind the bullet. This compares with the flight's direction, because the bullet's own rotation
    /// is only set by its first step.
    /// </summary>
    public bool hasPassedGoal => Vector3.Dot(getDirectionVector(), _direction) <= 0;

    protected override void Start()
    {
        base.Start();
        bh = Get<BulletHandler>();
    }

    protected override void FixedUpdate() => move();

    protected void move()
    {
        var position = transform.position;
        bool isHoming = _targetCollider.IsAlive();
        var middle = isHoming ? _targetCollider!.bounds.center : position;
        if (isHoming)
            _direction = UnitVector.FromTo(position, middle);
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
