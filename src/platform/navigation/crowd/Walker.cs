namespace Grimsquad.Platform;

/// <summary>An agent during a step of the crowd, and the ways in which two of them treat each other.</summary>
internal struct Walker
{
    /// <summary>How near two may come, as a share of the room they like: shoulders give way in a throng.</summary>
    private const float Squeeze = 0.86f;

    /// <summary>How many seconds before they would touch they slow down.</summary>
    private const float Caution = 0.15f;

    /// <summary>How much of a collision is up to the one further behind.</summary>
    private const float Deference = 0.75f;

    private const float Sidestep = 0.6f;

    public Vector2 position;
    public Vector2 velocity;
    public float radius;

    /// <summary>Where it wants to go, and how fast; no direction if it wants to stand.</summary>
    public Vector2 direction;
    public float pace;

    /// <summary>How far it still has to go.</summary>
    public float remaining;

    private Vector2 _aside;

    /// <summary>Whether it gets on at less than a third of its pace.</summary>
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

    /// <summary>Lets each step aside if the other is in its way and slower.</summary>
    public static void Evade(ref Walker a, ref Walker b, Vector2 towardsB)
    {
        a.Evade(towardsB, b.velocity);
        b.Evade(-towardsB, a.velocity);
    }

    /// <summary>Slows down who would run into the other. Who is further behind gives way, but also pushes a little.</summary>
    public static void HoldBack(ref Walker a, ref Walker b, Vector2 towardsB, float gap)
    {
        gap += (a.radius + b.radius) * (1 - Squeeze);
        float excess = Vector2.Dot(a.velocity - b.velocity, towardsB) - MathF.Max(0, gap) / Caution;
        if (excess <= 0)
            return;
        float share = a.remaining < b.remaining ? 1 - Deference : Deference;
        a.velocity -= towardsB * (excess * share);
        b.velocity += towardsB * (excess * (1 - share));
    }

    /// <summary>Moves two apart that have come too near.</summary>
    public static void Part(ref Walker a, ref Walker b)
    {
        var between = b.position - a.position;
        float squared = between.LengthSquared();
        float room = (a.radius + b.radius) * Squeeze;
        if (squared >= room * room)
            return;
        float distance = MathF.Sqrt(squared);
        var push = (distance < 1e-4f ? Vector2.UnitX : between / distance) * ((room - distance) / 2);
        a.position -= push;
        b.position += push;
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
