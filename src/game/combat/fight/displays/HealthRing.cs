namespace Grimsquad.Combat;

/// <summary>Shows its object's health as the lit part of the ring on the ground.</summary>
public sealed class HealthRing : Component
{
    private HealthHandler _health = null!;
    private GroundRing _ring = null!;

    protected override void Start() => (_health, _ring) = (Get<HealthHandler>()!, Get<GroundRing>()!);

    protected override void Update() => _ring.share = _health.getHealthPercentage();
}
