namespace Grimsquad.Combat;

/// <summary>
/// The layers that stop a ray, a bolt of lightning or a stream of fire. With the setting <c>Squad.RaysPassMates</c> these pass through
/// friends, as bullets do; otherwise only through the shooter.
/// </summary>
internal sealed class ShotLayers
{
    private const int Air = 1 << Layers.IgnoreRaycast | 1 << Layers.Bullet | 1 << Layers.Debris,
        Squad = 1 << Layers.Player | 1 << Layers.RobotFriend;

    private readonly bool _passesMates = SWRVE.GetResourceAttribute("Squad", "RaysPassMates", false);

    public int Get(SceneObject? shooter) => ~(Air | (_passesMates ? Squad : shooter == null ? 0 : 1 << shooter.layer));
}
