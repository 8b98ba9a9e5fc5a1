namespace Grimsquad.Presentation;

/// <summary>A portal for enemies, which opens after a flash.</summary>
public sealed class PortalScript : Component
{
    private const float OpenDelay = 2.2f;

    public SceneObject spawnEffect = null!, portalEffect = null!;
    public ParticleEmitter? ExplosionParticles;

    public void TurnOnPortal() => portalEffect.SetActive(true);

    /// <summary>Fades the portal out with a last burst of particles.</summary>
    public void TurnOffPortal()
    {
        List<ParticleEmitter> emitters = [];
        sceneObject.GetAllInChildren(emitters);
        foreach (var emitter in emitters)
            emitter.isEmitting = false;
        ExplosionParticles?.Emit(10);
    }

    protected override void OnEnable()
    {
        spawnEffect.SetActive(true);
        CallLater(OpenDelay, TurnOnPortal);
    }

    protected override void OnDisable()
    {
        CancelCalls();
        spawnEffect.SetActive(false);
        portalEffect.SetActive(false);
    }
}
