namespace Grimsquad.Combat;

/// <summary>
/// What ends a ray, a bolt or a stream of fire. By the setting <c>Squad.RaysPassMates</c> that goes through friends, as bullets do. By default
/// they end it, and only whoever shoots doesn't.
/// </summary>
internal sealed class ShotLayers
{
    private const int Air = 1 << Layers.IgnoreRaycast | 1 << Layers.Bullet | 1 << Layers.Debris, Squad = 1 << Layers.Player | 1 << Layers.RobotFriend;

    private readonly bool _passesMates = SWRVE.GetResourceAttribute("Squad", "RaysPassMates", false);

    public int Get(SceneObject? shooter) => ~(Air | (_passesMates ? Squad : shooter == null ? 0 : 1 << shooter.layer));
}
