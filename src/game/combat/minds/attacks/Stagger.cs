namespace Grimsquad.Combat;

/// <summary>By the setting <c>Hunters.HitsHoldUp</c>, is held up by each hit for a moment, the heavier the less.</summary>
public sealed class Stagger : Component
{
    /// <summary>The share of its speed that a hit takes.</summary>
    public float strength = 0.65f;

    private Agent _agent = null!;

    protected override void Awake()
    {
        _agent = Get<Agent>()!;
        Get<HealthHandler>()!.attackedCallback += _ => _agent.velocity *= 1 - strength / transform.localScale.X;
    }
}
