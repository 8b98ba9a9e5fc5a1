namespace Grimsquad.Presentation;

/// <summary>Scales its object each time it is enabled: from one size to another in a fixed time, or endlessly at a fixed speed.</summary>
public sealed class LinearScalingHandler : Component
{
    public float scalingSpeed = 3;
    public bool UseScalingTimeInsteadOfSpeed;
    public float scalingTime = 1;
    public Vector3 startScale, endScale;

    private float _scaleTime;

    protected override void OnEnable()
    {
        transform.localScale = startScale;
        _scaleTime = 0;
    }

    protected override void FixedUpdate()
    {
        if (!UseScalingTimeInsteadOfSpeed)
        {
            transform.localScale += new Vector3(scalingSpeed * Time.delta);
            return;
        }
        _scaleTime += Time.delta / scalingTime;
        transform.localScale = Vector3.Lerp(startScale, endScale, MathF.Min(1, _scaleTime));
    }
}
