namespace Grimsquad.Presentation;

/// <summary>Follows the position of another object, but not its rotation.</summary>
public sealed class FollowObjectPosition : Component
{
    public Transform TargetTransform = null!;

    protected override void Update()
    {
        if (TargetTransform.IsAlive())
            transform.position = TargetTransform.position;
    }
}
