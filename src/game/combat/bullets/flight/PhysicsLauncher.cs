namespace Grimsquad.Combat;

/// <summary>Throws a physical body in an arc that is higher for longer throws. The physics do the rest.</summary>
public sealed class PhysicsLauncher : MovementHandler
{
    private const float Tumble = 10;

    /// <summary>Longest throw in metres, which has the highest arc.</summary>
    public float maxDistance = 10;
    public float maxArcHeight = 2, minArcHeight = 1;

    /// <summary>Metres from the hand without collisions, at most half the throw, so that a throw can leave a crowd.</summary>
    public float clearance;

    private Vector3 _from;
    private float _arcHeight, _clearance;

    private static float gravity => MathF.Abs(Physics.gravity.Y);

    public override bool hasReachedTarget() => false;
    protected override Vector3? goal => null;
    public override Vector3 getDirectionVector() => Vector3.Zero;

    /// <summary>Seconds up to the top of the arc and down to the ground.</summary>
    public override float getTimeToTarget() =>
        MathF.Sqrt(2 * _arcHeight / gravity) + MathF.Sqrt((MathF.Abs(transform.position.Y) + _arcHeight) / (gravity * 0.5f));

    public override void setTarget(SceneObject? target)
    {
        if (target != null)
            setTarget(target.transform.position);
    }

    public override void setTarget(Vector3 point)
    {
        movementVector = point;
        var way = point - transform.position;
        float distance = MathF.Min((way with { Y = 0 }).Length(), maxDistance);
        if (clearance > 0)
        {
            _from = transform.position;
            _clearance = MathF.Min(clearance, distance / 2);
            sceneObject.layer = Layers.Debris;
        }
        _arcHeight = float.Lerp(minArcHeight, maxArcHeight, distance / maxDistance);
        var body = Get<Body>()!;
        body.velocity = (Ways.Of(way) * (distance / getTimeToTarget())) with { Y = MathF.Sqrt(2 * _arcHeight * gravity) };
        body.angularVelocity = new Vector3(Chance.Range(0f, Tumble), Chance.Range(0f, Tumble), Chance.Range(0f, Tumble));
    }

    protected override void Update()
    {
        if (_clearance <= 0 || Vector3.Distance(_from, transform.position) < _clearance)
            return;
        (_clearance, sceneObject.layer) = (0, Layers.Bullet);
    }
}
