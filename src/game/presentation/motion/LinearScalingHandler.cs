namespace Grimsquad.Presentation;

/// <summary>Scales its object each time it is enabled: from one size to another in a fixed time, or endlessly at a fixed speed.</summary>
public sealed class LinearScalingHandler : Component
{
    [SetOutside] public float scalingSpeed = 3;
    public bool UseScalingTimeInsteadOfSpeed;
    public float scalingTime = 1;
    public Vector3 startScale, endScale;

    private float scaleTime;

    protected override void OnEnable()
    {
        transform.localScale = startScale;
        scaleTime = 0;
    }

    protected override void FixedUpdate()
    {
        if (!UseScalingTimeInsteadOfSpeed)
        {
            transform.localScale += new Vector3(scalingSpeed * Time.delta);
            return;
        }
        scaleTime += Time.delta / scalingTime;
        transform.localScale = Vector3.Lerp(startScale, endScale, MathF.Min(1, scaleTime));
    }
}
