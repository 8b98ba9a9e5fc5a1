namespace Grimsquad.Presentation;

/// <summary>Lets a body do something else now and then: a clip that stands still calls it at its end.</summary>
public sealed class RandomIdleAnimation : Component
{
    private static readonly int Change = Animator.Hash("ChangeAnimation");

    /// <summary>From 0 to 1.</summary>
    public float changePercent;

    private Animator animator = null!;

    public void ChangeIdleAnimation()
    {
        if (Chance.Sparkle.value <= changePercent)
            animator.SetTrigger(Change);
    }

    protected override void Awake() => animator = Get<Animator>()!;
}
