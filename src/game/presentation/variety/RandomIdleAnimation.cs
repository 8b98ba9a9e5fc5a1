namespace Grimsquad.Presentation;

/// <summary>Changes the idle animation now and then. The idle clip calls it at its end.</summary>
public sealed class RandomIdleAnimation : Component
{
    private static readonly int Change = Animator.Hash("ChangeAnimation");

    /// <summary>Probability of a change, from 0 to 1.</summary>
    public float changePercent;

    private Animator animator = null!;

    public void ChangeIdleAnimation()
    {
        if (Chance.Sparkle.value <= changePercent)
            animator.SetTrigger(Change);
    }

    protected override void Awake() => animator = Get<Animator>()!;
}
