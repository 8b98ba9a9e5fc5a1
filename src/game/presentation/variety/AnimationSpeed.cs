namespace Grimsquad.Presentation;

/// <summary>Sets the speed of the animator on its object.</summary>
public sealed class AnimationSpeed : Component
{
    public float Speed = 0.1f;

    protected override void Awake() => Get<Animator>()!.speed = Speed;
}
