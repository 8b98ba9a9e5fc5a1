namespace Grimsquad.Combat;

/// <summary>A camera behind its target that moves closer when something is in between.</summary>
public sealed class SmoothFollow : Component
{
    public Transform target = null!;
    public float distance = 3, height = 1;

    /// <summary>Shares of the remaining way and of the remaining turn that it makes in a second.</summary>
    [SetOutside] public float damping = 5, rotationDamping = 10;
    [SetOutside] public bool smoothRotation = true;

    /// <summary>Offset of the point that it looks at, in the target's space.</summary>
    public Vector3 targetLookAtOffset;

    /// <summary>Start of the ray that looks for obstacles, in the target's space, and its length in metres.</summary>
    [ExternalOnly] public Vector3 bumperRayOffset;
    [SetOutside] public float bumperDistanceCheck = 2.5f;

    /// <summary>Metres above an obstacle at which the camera stands.</summary>
    [SetOutside] public float bumperCameraHeight = 1;

    protected override void Awake() => transform.SetParent(target);

    protected override void FixedUpdate()
    {
        var wanted = target.ToWorld(new Vector3(0, height, -distance));
        if (Physics.Raycast(target.ToWorld(bumperRayOffset), -target.forward, out var hit, bumperDistanceCheck)
            && hit.sceneObject.transform != target)
            wanted = hit.point with { Y = float.Lerp(hit.point.Y + bumperCameraHeight, wanted.Y, MathF.Min(1, Time.delta * damping)) };
        transform.position = Vector3.Lerp(transform.position, wanted, MathF.Min(1, Time.delta * damping));
        // The camera keeps the target's upright direction.
        var way = Vector3.Transform(target.ToWorld(targetLookAtOffset) - transform.position, Quaternion.Conjugate(target.rotation));
        var look = target.rotation * Headings.Look(way);
        transform.rotation = smoothRotation ? Quaternion.Slerp(transform.rotation, look, MathF.Min(1, Time.delta * rotationDamping)) : look;
    }
}
