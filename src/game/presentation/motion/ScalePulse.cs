namespace Grimsquad.Presentation;

/// <summary>Makes its object grow and shrink endlessly. An image or text on it fades in the same way.</summary>
public sealed class ScalePulse : Component
{
    private const float Speed = 5;

    /// <summary>Strength of the pulse; 1 is a sixth of the size.</summary>
    public float amount;

    /// <summary>Strength, speed and start of the fading.</summary>
    [ExternalOnly] public float alpha, alphaSpeed, alphaOffset;

    private Image? _image;
    private Text? _text;
    private Color _color;
    private Vector3 originalScale;

    protected override void Start()
    {
        originalScale = transform.localScale;
        _image = Get<Image>();
        _text = Get<Text>();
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
