namespace Grimsquad.Presentation;

/// <summary>Lets the animator on its object run at another speed from the start.</summary>
public sealed class AnimationSpeed : Component
{
    public float Speed = 0.1f;

    protected override void Awake() => Get<Animator>()!.speed = Speed;
}
