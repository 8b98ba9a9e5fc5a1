namespace Grimsquad.Presentation;

/// <summary>Makes a laser beam pulse irregularly, with a blinking light.</summary>
public sealed class LaserPulsation : Component
{
    public float Speed = 10, Size = 0.3f;

    private LineRenderer _line = null!;
    private PointLight? _halo;
    private float _baseLineWidth;

    protected override void Start()
    {
        (_line, _halo) = (Get<LineRenderer>()!, Get<PointLight>());
        _baseLineWidth = _line.startWidth;
    }

    protected override void Update()
    {
        float swell = MathF.Sin((Time.now + MathF.Cos(Time.now)) * Speed);
        _line.width = _baseLineWidth * (1 + swell * Size);
        _halo?.enabled = swell > 0;
    }
}
