namespace Grimsquad.Missions;

/// <summary>Leads the player along a path: it points at the next corner that isn't right beside him.</summary>
public sealed class IndicatePosition : GroundPointer
{
    private const float DefaultDelay = 0.75f, NearSquared = 6;

    public MeshRenderer arrowImage = null!;

    private List<Vector3>? navMeshPath;
    private bool shouldIndicate;
    private float _delay = DefaultDelay;

    protected override float appearDelay => _delay;
    protected override float reach => (MathF.Abs(MathF.Sin(3 * Time.now)) + 2.75f) * 0.5f;
    protected override float glide => Time.delta * 0.455f + 0.35f;

    public void SetArrowColor(Color color) => arrowImage.tint = color;
    public void SetShouldIndicate(bool should) => shouldIndicate = should;

    /// <summary>Its corners; whoever gives it keeps it up to date.</summary>
    public void SetNavMeshPath(List<Vector3> path) => navMeshPath = path;

    public void SetIndicatorDelay(float delay) => _delay = delay;
    public void ResetIndicatorDelay() => _delay = DefaultDelay;

    protected override bool FindTarget(out Vector3 target)
    {
        target = default;
        if (!shouldIndicate || navMeshPath == null || !player.IsAlive())
            return false;
        foreach (var corner in navMeshPath)
        {
            if (Vector3.DistanceSquared(corner, player.transform.position) < NearSquared)
                continue;
            target = corner;
            return true;
        }
        return false;
    }
}
