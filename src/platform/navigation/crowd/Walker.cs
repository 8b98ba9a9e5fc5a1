namespace Grimsquad.Platform;

/// <summary>An agent during one step of the crowd, and how two agents affect each other.</summary>
internal struct Walker
{
    /// <summary>As a share of two walkers' radii, so that they can squeeze past each other.</summary>
    private const float LeastDistanceShare = 0.86f;

    /// <summary>Walkers slow down this long before they would touch.</summary>
    private const float BrakingSeconds = 0.15f;

    /// <summary>For the walker with the longer way to go.</summary>
    private const float BrakingShare = 0.75f;

    private const float Sidestep = 0.6f;

    public Vector2 position;
    public Vector2 velocity;
    public float radius;

    /// <summary>The wanted direction and speed; zero to stand still.</summary>
    public Vector2 direction;
    public float pace;

    /// <summary>The remaining distance to the destination, in metres.</summary>
    public float remaining;

    private Vector2 _aside;

    /// <summary>Whether the walker moves at less than a third of its wanted speed.</summary>
    public readonly bool isHeldUp => velocity.LengthSquared() < 0.1f * pace * pace;

    public void Accelerate(float most)
    {
        var wanted = direction + _aside;
        float length = wanted.Length();
        wanted *= length > 1 ? pace / length : pace;
        var change = wanted - velocity;
        float amount = change.Length();
        velocity += amount > most ? change * (most / amount) : change;
    }

    /// <summary>Makes each walker step aside if the other one is slower and in its way.</summary>
    public static void Evade(ref Walker a, ref Walker b, Vector2 towardsB)
    {
        a.Evade(towardsB, b.velocity);
        b.Evade(-towardsB, a.velocity);
    }

    /// <summary>
    /// Slows down two walkers that are about to collide. Most of it falls to the one with the longer way to go, which pushes the other one
    /// slightly.
    /// </summary>
    public static void HoldBack(ref Walker a, ref Walker b, Vector2 towardsB, float gap)
    {
        gap += (a.radius + b.radius) * (1 - LeastDistanceShare);
        float excess = Vector2.Dot(a.velocity - b.velocity, towardsB) - MathF.Max(0, gap) / BrakingSeconds;
        if (excess <= 0)
            return;
        float share = a.remaining < b.remaining ? 1 - BrakingShare : BrakingShare;
        a.velocity -= towardsB * (excess * share);
        b.velocity += towardsB * (excess * (1 - share));
    }

    /// <summary>Separates two walkers that are too close. The smaller one moves farther.</summary>
    public static void Part(ref Walker a, ref Walker b)
    {
        var between = b.position - a.position;
        float squared = between.LengthSquared();
        float room = (a.radius + b.radius) * LeastDistanceShare;
        if (squared >= room * room)
            return;
        float distance = MathF.Sqrt(squared);
        var push = (distance < 1e-4f ? Vector2.UnitX : between / distance) * (room - distance);
        float share = b.radius * b.radius / (a.radius * a.radius + b.radius * b.radius);
        a.position -= push * share;
        b.position += push * (1 - share);
    }

    private void Evade(Vector2 towards, Vector2 otherVelocity)
    {
        float ahead = Vector2.Dot(direction, towards);
        if (ahead < 0.5f)
            return;
        float slowness = 1 - Vector2.Dot(otherVelocity, direction) / pace;
        if (slowness <= 0.1f)
            return;
        var side = new Vector2(-direction.Y, direction.X);
        float amount = Math.Min(slowness, 1) * ahead * Sidestep;
        _aside += Vector2.Dot(side, towards) >= 0 ? -side * amount : side * amount;
    }
}
