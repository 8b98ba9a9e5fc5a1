namespace Grimsquad.Presentation;

/// <summary>Stays where another object is, without turning with it.</summary>
public sealed class FollowObjectPosition : Component
{
    public Transform TargetTransform = null!;

    protected override void Update()
    {
        if (TargetTransform.IsAlive())
            transform.position = TargetTransform.position;
    }
}
