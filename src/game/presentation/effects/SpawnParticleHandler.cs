namespace Grimsquad.Presentation;

/// <summary>Leaves a particle effect behind at the place where its owner appeared.</summary>
public sealed class SpawnParticleHandler : Component
{
    public SceneObject ParticleWrapper = null!;

    private Transform? _particleParent;
    private Vector3 _originalPosition, _originalScale;

    public void PlaySpawnParticle()
    {
        ParticleWrapper.transform.SetParent(null);
        ParticleWrapper.transform.position = transform.position + _originalPosition;
        ParticleWrapper.SetActive(true);
    }

    protected override void OnEnable()
    {
        if (_particleParent != null)
            return;
        var wrapper = ParticleWrapper.transform;
        _particleParent = wrapper.parent;
        _originalPosition = wrapper.localPosition;
        _originalScale = wrapper.localScale;
    }

    protected override void OnDisable()
    {
        if (!ParticleWrapper.IsAlive())
            return;
        ParticleWrapper.SetActive(false);
        ParticleWrapper.transform.SetParent(_particleParent, keepWorldPlace: false);
        ParticleWrapper.transform.localPosition = _originalPosition;
        ParticleWrapper.transform.localScale = _originalScale;
    }
}
