namespace Grimsquad.Presentation;

/// <summary>Shows where a blow lands, when the clip says that it does.</summary>
public sealed class EnableTrail : Component
{
    public ParticleEmitter trailParticles = null!;

    public void AttackStartEvent() => trailParticles.Emit(1);
}
