namespace Grimsquad.Presentation;

/// <summary>Moves the particles on its object to a point, which each reaches at the end of its lifetime.</summary>
public sealed class ParticleAttractor : Component
{
    public Transform _attractorTransform = null!;

    private ParticleEmitter _particleSystem = null!;

    protected override void Start() => _particleSystem = Get<ParticleEmitter>()!;

    protected override void LateUpdate()
    {
        var target = _attractorTransform.position;
        foreach (ref var particle in _particleSystem.particles)
            particle.position += (target - particle.position)
                * MathF.Min(1, Time.realDelta / MathF.Max(particle.lifetime - particle.age, 1e-3f));
    }
}
