namespace Grimsquad.Presentation;

/// <summary>All emitters on an object and below it as one. It plays when it is switched on, and goes back to its pool when nothing of it is left.</summary>
public sealed class Effect : Component
{
    /// <summary>Stays with its owner instead, and waits to be played again.</summary>
    public bool staysOn;

    private readonly List<ParticleEmitter> _emitters = [];

    /// <summary>Plays from the beginning. What is still about lives on.</summary>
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
