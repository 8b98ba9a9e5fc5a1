namespace Grimsquad.Presentation;

/// <summary>Moves its object around its initial place. It rests there if the player has chosen less motion.</summary>
public abstract class SwayingPosition : Component
{
    private Vector3 initialPosition;
    private bool _hasStarted;

    protected abstract Vector3 offset { get; }

    /// <summary>Takes the current place as the initial one.</summary>
    public void ResetInitialPosition() => initialPosition = transform.localPosition;

    protected override void Start()
    {
        ResetInitialPosition();
        _hasStarted = true;
    }

    protected override void OnEnable()
    {
        if (_hasStarted)
            updatePosition();
    }

    protected override void Update() => updatePosition();

    private void updatePosition()
    {
        if (!PictureSettings.isMotionReduced)
            transform.localPosition = initialPosition + offset;
    }
}

/// <summary>Turns its object around its initial direction.</summary>
public abstract class SwayingRotation : Component
{
    private Quaternion initialRotation;
    private Vector3 _side;

    /// <summary>Additional pitch, yaw and roll, in degrees.</summary>
    protected abstract Vector3 offset { get; }

    protected override void Start()
    {
        initialRotation = transform.localRotation;
        _side = Headings.ToDirection(Headings.Of(Vector3.Transform(Vector3.UnitZ, initialRotation)) + 90);
    }

    protected override void Update()
    {
        if (PictureSettings.isMotionReduced)
            return;
        var turn = offset;
        transform.localRotation = Headings.ToRotation(turn.Y) * Quaternion.CreateFromAxisAngle(_side, turn.X * Headings.DegreesToRadians)
            * initialRotation * Headings.ToRotation(0, 0, turn.Z);
    }
}

internal static class Sine
{
    /// <summary>A sine wave with the period in seconds; 0 without a period.</summary>
    public static float At(float period, float timeOffset = 0) => period == 0 ? 0 : MathF.Sin((Time.now + timeOffset) * MathF.Tau / period);
}
