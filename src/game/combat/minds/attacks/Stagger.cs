namespace Grimsquad.Combat;

/// <summary>Each hit slows the walker for a moment; larger ones lose less speed.</summary>
public sealed class Stagger : Component
{
    /// <summary>The share of its speed that a hit takes from a walker of usual size.</summary>
    private const float Strength = 0.65f;

    private Agent _agent = null!;

    protected override void Awake()
    {
        _agent = Get<Agent>()!;
        Get<HealthHandler>()!.attackedCallback += _ => _agent.velocity *= 1 - Strength / transform.localScale.X;
    }
}
