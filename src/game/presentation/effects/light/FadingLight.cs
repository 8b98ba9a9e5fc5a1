namespace Grimsquad.Presentation;

/// <summary>Flashes the light on its object when it is enabled, and fades it out.</summary>
public sealed class FadingLight : Component
{
    public float seconds = 0.2f;
    public float intensity = 3;

    private PointLight _light = null!;
    private float _since;

    protected override void Awake() => _light = Get<PointLight>()!;

    protected override void OnEnable()
    {
        _since = 0;
        _light.intensity = intensity;
    }

    protected override void Update()
    {
        _since += Time.delta;
        float left = MathF.Max(0, 1 - _since / seconds);
        _light.intensity = intensity * left * left;
    }
}
