namespace Grimsquad.Presentation;

/// <summary>Lies on the ground for some time, then shrinks and goes back to its pool.</summary>
public sealed class DelayedScaleAndDisable : Component
{
    private const float Height = 0.1f, ShrinkSeconds = 1, LastSeconds = 1.5f;

    public float Delay;
    public ParticleEmitter[] ParticleSystems = [];

    private Vector3 _size;

    protected override void Awake() => _size = transform.localScale;

    protected override void OnEnable()
    {
        transform.localScale = _size;
        StartRoutine(Run());
    }

    protected override void OnDisable() => Tweens.Kill(this);

    private IEnumerator<Wait?> Run()
    {
        Emit(true);
        yield return Wait.EndOfFrame; // the caller may still place it in this frame
        transform.position = transform.position with { Y = Height };
        yield return Wait.Seconds(Delay);
        transform.TweenScale(0, ShrinkSeconds).SetTarget(this);
        Emit(false);
        yield return Wait.Seconds(LastSeconds);
        sceneObject.SetActive(false);
    }

    private void Emit(bool isOn)
    {
        foreach (var particles in ParticleSystems)
            particles.isEmitting = isOn;
    }
}
