namespace Grimsquad.Combat;

/// <summary>Trails somebody from behind, and comes closer where something stands in between. The rig on its object films from there.</summary>
public sealed class SmoothFollow : Component
{
    public Transform target = null!;
    public float distance = 3, height = 1;

    /// <summary>The share of the way that it makes in a second, and of the turn.</summary>
    public float damping = 5, rotationDamping = 10;
    public bool smoothRotation = true;

    /// <summary>In the target's own space, as is the next.</summary>
    public Vector3 targetLookAtOffset;

    /// <summary>Where it looks back from for obstacles, and how far.</summary>
    public Vector3 bumperRayOffset;
    public float bumperDistanceCheck = 2.5f;

    /// <summary>How high it stands over an obstacle.</summary>
    public float bumperCameraHeight = 1;

    protected override void Awake() => transform.SetParent(target);

    protected override void FixedUpdate()
    {
        var wanted = target.ToWorld(new Vector3(0, height, -distance));
        if (Physics.Raycast(target.ToWorld(bumperRayOffset), -target.forward, out var hit, bumperDistanceCheck) && hit.sceneObject.transform != target)
            wanted = hit.point with { Y = float.Lerp(hit.point.Y + bumperCameraHeight, wanted.Y, MathF.Min(1, Time.delta * damping)) };
        transform.position = Vector3.Lerp(transform.position, wanted, MathF.Min(1, Time.delta * damping));
        // Upright as the target is
        var way = Vector3.Transform(target.ToWorld(targetLookAtOffset) - transform.position, Quaternion.Conjugate(target.rotation));
        var look = target.rotation * Headings.Look(way);
        transform.rotation = smoothRotation ? Quaternion.Slerp(transform.rotation, look, MathF.Min(1, Time.delta * rotationDamping)) : look;
    }
}
