/*
 * Detaches the particle object from its owner when played, so that it stays in place while the
 * owner moves on. The first enabling records its parent, local position and scale, and disabling
 * puts it back with these for the next use.
 */
namespace Grimsquad.Presentation;

/// <summary>Leaves a particle effect behind at the place where its owner appeared.</summary>
public sealed class SpawnParticleHandler : Component
{
    public SceneObject ParticleWrapper = null!;

    private Transform? particleParent;
    private Vector3 originalPosition, originalScale;

    public void PlaySpawnParticle()
    {
        ParticleWrapper.transform.SetParent(null);
        // The stored local offset is added along the world's axes, so the owner's rotation and
        // scale don't change it.
        ParticleWrapper.transform.position = transform.position + originalPosition;
        ParticleWrapper.SetActive(true);
    }

    protected override void OnEnable()
    {
        if (particleParent != null)
            return;
        var wrapper = ParticleWrapper.transform;
        particleParent = wrapper.parent;
        originalPosition = wrapper.localPosition;
        originalScale = wrapper.localScale;
    }

    protected override void OnDisable()
    {
        // Once detached, the wrapper can be destroyed independently of this object.
        if (!ParticleWrapper.IsAlive())
            return;
        ParticleWrapper.SetActive(false);
        ParticleWrapper.transform.SetParent(particleParent, keepWorldPlace: false);
        ParticleWrapper.transform.localPosition = originalPosition;
        ParticleWrapper.transform.localScale = originalScale;
    }
}
