namespace Grimsquad.Presentation;

/// <summary>Switches on one of its effects every few seconds.</summary>
public sealed class VFX_lavaSplashGenerator : Component
{
    public SceneObject[] lavaSplashEffect = [];

    /// <summary>In whole seconds; it waits less than the second.</summary>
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
