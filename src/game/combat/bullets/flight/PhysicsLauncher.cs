namespace Grimsquad.Combat;

/// <summary>Throws a physical body in an arc that is higher for longer throws. The physics do the rest.</summary>
public sealed class PhysicsLauncher : MovementHandler
{
    private const float Tumble = 10;

    /// <summary>Highest arc over an obstacle, and the steps in which arcs are tried, in metres.</summary>
    private const float HighestArc = 6, ArcStep = 0.4f;

    /// <summary>Room around the body that an arc needs, in metres, and the number of straight parts in which it is checked.</summary>
    private const float Room = 0.17f;
    private const int Parts = 16;

    /// <summary>What is in the way: everything but the ground, and people, whom it flies over.</summary>
    private const int Obstacles = ~(1 << Layers.TerrainPlane | 1 << Layers.IgnoreRaycast | 1 << Layers.ColliderTerrainOnly
        | 1 << Layers.ColliderPlayerOnly | 1 << Layers.InvisibleCollider | 1 << Layers.OnlyEnemyCollider | 1 << Layers.Player
        | 1 << Layers.Enemy | 1 << Layers.Bullet | 1 << Layers.Debris | 1 << Layers.RobotFriend);

    /// <summary>Longest throw in metres, which has the highest arc.</summary>
    public float maxDistance = 10;
    public float maxArcHeight = 2, minArcHeight = 1;

    /// <summary>
    /// Metres before the target from which on it can touch people. Until then it flies over them, and over obstacles. 0: it always can.
    /// </summary>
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
        _arcHeight = _isAbovePeople ? FindArc(Ways.Of(way) * distance) : ArcOf(distance);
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

    /// <summary>Whether nothing stops a thrown body on a straight way.</summary>
    internal static bool IsFree(Vector3 from, Vector3 to) =>
        !Physics.SphereCast(from, Room, Ways.To(from, to), out _, Vector3.Distance(from, to), Obstacles);

    /// <summary>Returns the lowest arc without an obstacle. If all are blocked, it is the one that leads farthest.</summary>
    private float FindArc(Vector3 way)
    {
        float best = ArcOf(way.Length());
        int most = 0;
        for (float arc = best; arc <= HighestArc && most < Parts; arc += ArcStep)
        {
            int free = CountFreeParts(way, arc);
            if (free > most)
                (best, most) = (arc, free);
        }
        return best;
    }

    /// <summary>
    /// Returns the number of an arc's parts before the first obstacle. The last part isn't checked, because it ends on the ground.
    /// </summary>
    private int CountFreeParts(Vector3 way, float arc)
    {
        Vector3 from = transform.position, here = from;
        float seconds = SecondsInAir(from.Y, arc), rise = MathF.Sqrt(2 * arc * gravity);
        for (int part = 1; part < Parts; part++)
        {
            float share = (float)part / Parts, time = seconds * share;
            var next = from + way * share + Vector3.UnitY * (rise * time - gravity * time * time / 2);
            if (!IsFree(here, next))
                return part - 1;
            here = next;
        }
        return Parts;
    }

    /// <summary>Seconds up to the top of the arc and down to the ground.</summary>
    private static float SecondsInAir(float height, float arc) =>
        MathF.Sqrt(2 * arc / gravity) + MathF.Sqrt((MathF.Abs(height) + arc) / (gravity * 0.5f));
}
