/*
 * Moves a bullet at each physics step, either along a fixed direction or after a live collider.
 * The setTarget overloads store the goal and a first direction; move() then renews that direction
 * while _targetCollider lives, and otherwise flies on with the last one. OnDisable clears this
 * state, so a reused bullet needs setTarget again.
 */
namespace Grimsquad.Combat;

/// <summary>Flies straight, or after the middle of whom it was sent to.</summary>
public class LinearMovementHandler : MovementHandler
{
    private const float Arrival = 0.1f;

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
        // Null drops the target and collider but keeps movementVector and _direction, so a bullet
        // in flight goes on as before.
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
        // Comes after setTarget(point), so the place and direction are kept while nothing is left
        // to home in on.
        if (preventTargetLock)
            (target, _targetCollider) = (null, null);
    }

    public override void setTarget(Vector3 point)
    {
        movementVector = point;
        _direction = Directions3.To(transform.position, point);
    }

    public override bool hasTarget() => target.IsAlive() || movementVector != null;

    public override bool hasReachedTarget() =>
        TargetPoint() is { } point && Vector3.DistanceSquared(transform.position, point) < Arrival * Arrival;

    public override Vector3 getDirectionVector() =>
        _targetCollider.IsAlive() ? Directions3.To(transform.position, _targetCollider.bounds.center)
        : movementVector is { } point ? Directions3.To(transform.position, point)
        : Vector3.Zero;

    public override float getTimeToTarget() =>
        TargetPoint() is { } point ? Vector3.Distance(transform.position, point) / speed : 0;

    protected override void Start()
    {
        // Covers a target put straight into the field, whose collider and direction haven't been
        // looked up yet.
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
        var goal = isHoming ? _targetCollider!.bounds.center : position;
        if (isHoming)
            _direction = Directions3.To(position, goal);
        else if (bh?.type == HealthType.TYPE_FRIENDLY)
            _direction.Y = 0;

        var next = position + _direction * (Time.delta * speed);
        // A step longer than the way left ends on the goal instead of beyond it: with 0.3 left and
        // a step of 0.4, the bullet moves only 0.3.
        if (isHoming && Vector3.DistanceSquared(position, next) > Vector3.DistanceSquared(position, goal))
            next = goal;
        // Has to precede the move, because afterwards next is the bullet's own position and gives
        // no direction to look in.
        if (lookAtTarget)
            transform.LookAt(next);
        transform.position = next;
    }

    private Vector3? TargetPoint() => target.IsAlive() ? target.transform.position : movementVector;
}
