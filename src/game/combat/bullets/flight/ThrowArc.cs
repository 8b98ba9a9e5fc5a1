namespace Grimsquad.Combat;

/// <summary>The way of a thrown body through the air, down to the ground.</summary>
/// <param name="start">The hand.</param>
/// <param name="way">The level way to the target.</param>
/// <param name="height">Metres that it rises above the hand.</param>
public readonly struct ThrowArc(Vector3 start, Vector3 way, float height)
{
    /// <summary>Room around the body that it needs, in metres, and the number of straight parts in which its way is checked.</summary>
    private const float Room = 0.17f;
    private const int Parts = 16;

    /// <summary>Metres above the ground up to which kerbs and the like don't count as obstacles.</summary>
    private const float Kerb = 0.3f;

    /// <summary>What is in the way: everything but the ground, and people, whom it flies over.</summary>
    private const int Obstacles = ~(1 << Layers.TerrainPlane | 1 << Layers.IgnoreRaycast | 1 << Layers.ColliderTerrainOnly
        | 1 << Layers.ColliderPlayerOnly | 1 << Layers.InvisibleCollider | 1 << Layers.OnlyEnemyCollider | 1 << Layers.Player
        | 1 << Layers.Enemy | 1 << Layers.Bullet | 1 << Layers.Debris | 1 << Layers.Thrown | 1 << Layers.RobotFriend);

    private readonly float _rise = MathF.Sqrt(2 * height * gravity);

    /// <summary>Seconds up to the top of the arc and down to the ground.</summary>
    public float seconds { get; } =
        MathF.Sqrt(2 * height / gravity) + MathF.Sqrt((MathF.Abs(start.Y) + height) / (gravity * 0.5f));

    private static float gravity => MathF.Abs(Physics.gravity.Y);

    public Vector3 velocity => way / seconds + Vector3.UnitY * _rise;

    /// <param name="share">Of the time in the air, from 0 to 1.</param>
    public Vector3 PlaceAt(float share)
    {
        float time = seconds * share;
        return start + way * share + Vector3.UnitY * (_rise * time - gravity * time * time / 2);
    }

    /// <summary>Whether nothing stops a thrown body on a straight way.</summary>
    public static bool IsFree(Vector3 from, Vector3 to) => !Meets(from, to, out _);

    /// <summary>Returns the share of the time in the air after which an obstacle stops it; 1 if it reaches the ground.</summary>
    public float FindEnd()
    {
        var here = start;
        for (int part = 1; part <= Parts; part++)
        {
            var next = PlaceAt((float)part / Parts);
            if (Meets(here, next, out var hit) && hit.point.Y > Kerb)
                return (part - 1 + hit.distance / Vector3.Distance(here, next)) / Parts;
            here = next;
        }
        return 1;
    }

    private static bool Meets(Vector3 from, Vector3 to, out RayHit hit) =>
        Physics.SphereCast(from, Room, UnitVector.FromTo(from, to), out hit, Vector3.Distance(from, to), Obstacles);
}
