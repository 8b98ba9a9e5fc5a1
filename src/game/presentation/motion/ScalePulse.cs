namespace Grimsquad.Presentation;

/// <summary>Swells and shrinks without end. An image or a text on its object fades along.</summary>
public sealed class ScalePulse : Component
{
    private const float Speed = 5;

    /// <summary>How much it swells: 1 is a sixth of its size.</summary>
    public float amount;

    /// <summary>How far it fades, how fast, and from where.</summary>
    public float alpha, alphaSpeed, alphaOffset;

    private Image? _image;
    private Text? _text;
    private Color _color;
    private Vector3 originalScale;

    protected override void Start()
    {
        (originalScale, _image, _text) = (transform.localScale, Get<Image>(), Get<Text>());
        _color = _text?.color ?? _image?.color ?? Color.White;
    }

    protected override void Update()
    {
        if (PictureSettings.isMotionReduced)
            return;
        transform.localScale = originalScale * (1 + MathF.Sin(Time.now * Speed) / MathF.Tau * amount);
        var faded = _color.WithAlpha(1 - MathF.Abs(MathF.Sin(Time.now * alphaSpeed + alphaOffset) * alpha));
        _image?.color = faded;
        _text?.color = faded;
    }
}
