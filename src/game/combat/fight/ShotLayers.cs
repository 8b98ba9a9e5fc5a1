namespace Grimsquad.Combat;

/// <summary>The layers that stop a ray, a bolt of lightning or a stream of fire. These pass through friends, as bullets do.</summary>
internal static class ShotLayers
{
    public const int Solid = ~(1 << Layers.IgnoreRaycast | 1 << Layers.InvisibleCollider | 1 << Layers.Bullet | 1 << Layers.Debris
        | 1 << Layers.Thrown | 1 << Layers.Player | 1 << Layers.RobotFriend);
}
