namespace Grimsquad.Presentation;

/// <summary>Shows a particle when a blow lands, called by its animation.</summary>
public sealed class EnableTrail : Component
{
    public ParticleEmitter trailParticles = null!;

    public void AttackStartEvent() => trailParticles.Emit(1);
}
