/*
 * Drives the beam's width and the optional light from one wave, so the light is on just while the
 * beam is wider than its base width.
 */
namespace Grimsquad.Presentation;

/// <summary>Makes a laser beam pulse irregularly, with a blinking light.</summary>
public sealed class LaserPulsation : Component
{
    [SetOutside] public float Speed = 10, Size = 0.3f;

    private LineRenderer line = null!;
    private PointLight? halo;
    private float baseLineWidth;

    protected override void Start()
    {
        (line, halo) = (Get<LineRenderer>()!, Get<PointLight>());
        baseLineWidth = line.startWidth;
    }

    protected override void Update()
    {
        // The cosine shifts the phase, so the pulse's pace varies between 0 and twice Speed. With
        // Size 0.3 the width runs from 0.7 to 1.3 times the base.
        float swell = MathF.Sin((Time.now + MathF.Cos(Time.now)) * Speed);
        line.width = baseLineWidth * (1 + swell * Size);
        halo?.enabled = swell > 0;
    }
}
