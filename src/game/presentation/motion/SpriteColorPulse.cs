namespace Grimsquad.Presentation;

/// <summary>
/// Lets what its object shows go from one colour to another and back: the tinted faces of its mesh, and its light. With an alpha above 1 it
/// stays at the second colour for most of the time, and only flickers.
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
