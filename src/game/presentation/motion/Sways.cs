namespace Grimsquad.Presentation;

/// <summary>Moves its object about the place where it started. Who wants less motion sees it rest there.</summary>
public abstract class SwayingPosition : Component
{
    private Vector3 initialPosition;
    private bool _hasStarted;

    protected abstract Vector3 offset { get; }

    /// <summary>Sways about where it is now.</summary>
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

/// <summary>Turns its object about the way in which it started.</summary>
public abstract class SwayingRotation : Component
{
    private Quaternion initialRotation;
    private Vector3 _side;

    /// <summary>In degrees: how much farther it looks down, turns to the right and rolls.</summary>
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
    /// <summary>Where a swing stands that goes to 1 and back and to -1 within a period. Without a period it rests.</summary>
    public static float At(float period, float timeOffset = 0) => period == 0 ? 0 : MathF.Sin((Time.now + timeOffset) * MathF.Tau / period);
}
