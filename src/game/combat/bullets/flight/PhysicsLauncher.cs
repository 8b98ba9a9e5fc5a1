namespace Grimsquad.Combat;

/// <summary>Throws a physical body in an arc that is higher for longer throws. The physics do the rest.</summary>
public sealed class PhysicsLauncher : MovementHandler
{
    private const float Tumble = 10;

    /// <summary>Longest throw in metres, which has the highest arc.</summary>
    public float maxDistance = 10;
    public float maxArcHeight = 2, minArcHeight = 1;

    /// <summary>Metres before the target from which on it can touch people. Until then it flies over them. 0: it always can.</summary>
    public float approach;

    private bool _isAbovePeople;
    private float _arcHeight;

    private static float gravity => MathF.Abs(Physics.gravity.Y);

    public override bool hasReachedTarget() => false;
    protected override Vector3? goal => null;
    public override Vector3 getDirectionVector() => Vector3.Zero;

    public override float getTimeToTarget() => SecondsInAir(transform.position.Y, _arcHeight);

    /// <summary>Seconds that a throw over the given distance will take.</summary>
    /// <param name="height">Of the hand, in metres.</param>
    public float SecondsFor(float distance, float height) => SecondsInAir(height, ArcOf(distance));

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
        _isAbovePeople = approach > 0;
        if (_isAbovePeople)
            sceneObject.layer = Layers.Debris;
        _arcHeight = ArcOf(distance);
        var body = Get<Body>()!;
        body.velocity = (Ways.Of(way) * (distance / getTimeToTarget())) with { Y = MathF.Sqrt(2 * _arcHeight * gravity) };
        body.angularVelocity = new Vector3(Chance.Range(0f, Tumble), Chance.Range(0f, Tumble), Chance.Range(0f, Tumble));
    }

    protected override void Update()
    {
        if (!_isAbovePeople || movementVector is not { } goal || ((goal - transform.position) with { Y = 0 }).Length() > approach)
            return;
        (_isAbovePeople, sceneObject.layer) = (false, Layers.Bullet);
    }

    private float ArcOf(float distance) => float.Lerp(minArcHeight, maxArcHeight, MathF.Min(1, distance / maxDistance));

    /// <summary>Seconds up to the top of the arc and down to the ground.</summary>
    private static float SecondsInAir(float height, float arc) =>
        MathF.Sqrt(2 * arc / gravity) + MathF.Sqrt((MathF.Abs(height) + arc) / (gravity * 0.5f));
}
