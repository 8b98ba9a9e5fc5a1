namespace Grimsquad.Presentation;

/// <summary>
/// Controls all particle emitters on its object and its children. It plays when it is enabled, and goes back to its
/// pool when all particles are gone.
/// </summary>
public sealed class Effect : Component
{
    /// <summary>Stays active instead, to be played again.</summary>
    public bool staysOn;

    private readonly List<ParticleEmitter> _emitters = [];

    /// <summary>Plays from the beginning. Existing particles stay.</summary>
    public void Play()
    {
        if (!sceneObject.activeSelf)
        {
            sceneObject.SetActive(true);
            return;
        }
        foreach (var emitter in _emitters)
            emitter.Play();
    }

    public void Stop()
    {
        foreach (var emitter in _emitters)
            emitter.Stop();
    }

    protected override void Awake() => sceneObject.GetAllInChildren(_emitters, includeInactive: true);

    protected override void Update()
    {
        if (staysOn)
            return;
        foreach (var emitter in _emitters)
        {
            if (emitter.isAlive)
                return;
        }
        sceneObject.SetActive(false);
    }
}
