namespace Grimsquad.Presentation;

/// <summary>
/// Fades its object's mesh and light from one colour to another and back. With an alpha above 1, it mostly stays at the
/// second colour and only flickers.
/// </summary>
public sealed class SpriteColorPulse : Component
{
    public Color ColorA, ColorB;
    public float alpha, alphaSpeed, alphaOffset;

    private MeshRenderer? sprite;
    private PointLight? _light;

    protected override void Awake() => (sprite, _light) = (Get<MeshRenderer>(), Get<PointLight>());

    protected override void Update()
    {
        var color = Color.Mix(ColorA, ColorB, MathF.Abs(MathF.Sin(Time.now * alphaSpeed + alphaOffset) * alpha));
        sprite?.tint = color;
        _light?.color = color;
    }
}
