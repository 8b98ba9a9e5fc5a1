namespace Grimsquad.Combat;

/// <summary>Throws a physical body in an arc that is higher for longer throws. The physics do the rest.</summary>
public sealed class PhysicsLauncher : MovementHandler
{
    private const float Tumble = 10;

    /// <summary>Highest arc over an obstacle, and the steps in which arcs are tried, in metres.</summary>
    private const float HighestArc = 6, ArcStep = 0.4f;

    /// <summary>Longest throw in metres, which has the highest arc.</summary>
    public float maxDistance = 10;
    public float maxArcHeight = 2, minArcHeight = 1;

    /// <summary>
    /// Metres before the target from which on it can touch people. Until then it flies over them, and over obstacles. 0: it always can.
    /// </summary>
    public float approach;

    private bool _isAbovePeople;
    private ThrowArc _arc;

    public override bool hasReachedTarget() => false;
    protected override Vector3? goal => null;
    public override Vector3 getDirectionVector() => Vector3.Zero;

    public override float getTimeToTarget() => _arc.seconds;

    public override void setTarget(SceneObject? target)
    {
        if (target != null)
            setTarget(target.transform.position);
    }

    public override void setTarget(Vector3 point)
    {
        movementVector = point;
        _isAbovePeople = approach > 0;
        if (_isAbovePeople)
            sceneObject.layer = Layers.Thrown;
        _arc = FindArc(transform.position, point);
        var body = Get<Body>()!;
        body.velocity = _arc.velocity;
        body.angularVelocity = new Vector3(Chance.Range(0f, Tumble), Chance.Range(0f, Tumble), Chance.Range(0f, Tumble));
    }

    protected override void Update()
    {
        if (!_isAbovePeople || movementVector is not { } goal || ((goal - transform.position) with { Y = 0 }).Length() > approach)
            return;
        (_isAbovePeople, sceneObject.layer) = (false, Layers.Bullet);
    }

    /// <summary>
    /// Returns the arc of a throw. Over obstacles it is the lowest one without any. If all are blocked, it is the one that leads farthest.
    /// </summary>
    internal ThrowArc FindArc(Vector3 from, Vector3 to)
    {
        var way = (to - from) with { Y = 0 };
        way = UnitVector.Of(way) * MathF.Min(way.Length(), maxDistance);
        float height = HeightFor(way.Length()), farthest = 0;
        var best = new ThrowArc(from, way, height);
        for (; approach > 0 && height <= HighestArc && farthest < 1; height += ArcStep)
        {
            var arc = new ThrowArc(from, way, height);
            float end = arc.FindEnd();
            if (end > farthest)
                (best, farthest) = (arc, end);
        }
        return best;
    }

    private float HeightFor(float distance) => float.Lerp(minArcHeight, maxArcHeight, MathF.Min(1, distance / maxDistance));
}
