namespace Grimsquad.Presentation;

/// <summary>Activates a random one of its effects every few seconds.</summary>
public sealed class VFX_lavaSplashGenerator : Component
{
    public SceneObject[] lavaSplashEffect = [];

    /// <summary>Whole seconds; the second bound is exclusive.</summary>
    public int minDelay, maxDelay;

    private float _next;

    protected override void Start() => Schedule();

    protected override void Update()
    {
        if (Time.now <= _next || lavaSplashEffect.Length == 0)
            return;
        Schedule();
        lavaSplashEffect[Chance.Sparkle.Range(0, lavaSplashEffect.Length)].SetActive(true);
    }

    private void Schedule() => _next = Time.now + Chance.Sparkle.Range(minDelay, maxDelay);
}
