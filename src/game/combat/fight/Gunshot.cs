namespace Grimsquad.Combat;

/// <summary>What the shots of soldiers have in common.</summary>
internal static class Gunshot
{
    /// <summary>Height of a gun above the ground, in metres.</summary>
    public const float Height = 1.15f;

    /// <summary>In metres.</summary>
    public const float Radius = 0.1f;

    /// <summary>The layers that stop a ray, a bolt of lightning or a stream of fire. These pass through friends, as bullets do.</summary>
    public const int Stops = ~(1 << Layers.IgnoreRaycast | 1 << Layers.InvisibleCollider | 1 << Layers.Bullet | 1 << Layers.Debris
        | 1 << Layers.Thrown | 1 << Layers.Player | 1 << Layers.RobotFriend);
}
