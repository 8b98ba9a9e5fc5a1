/*
 * Sets the local position each frame to a stored centre plus a sine offset. The phase comes from
 * the global time, so objects with equal periods and offsets bob in step.
 */
namespace Grimsquad.Presentation;

/// <summary>Lets its object bob about the place where it started.</summary>
public sealed class SineMovement : Component
{
    public Vector3 MaxPositionOffset;
    public float SinePeroid = 2, TimeOffset;

    private Vector3 initialPosition;
    private bool _hasStarted;

    /// <summary>Bobs about where it is now.</summary>
    public void ResetInitialPosition() => initialPosition = transform.localPosition;

    protected override void Start()
    {
        ResetInitialPosition();
        _hasStarted = true;
    }

    protected override void OnEnable()
    {
        // The first enabling comes before Start, when the centre is still zero and the object
        // would jump there.
        if (_hasStarted)
            updatePosition();
    }

    protected override void Update() => updatePosition();

    private void updatePosition()
    {
        // With period 2 and no time offset, the full offset is reached at 0.5 s.
        if (!PictureSettings.isMotionReduced)
            transform.localPosition = initialPosition + MaxPositionOffset * MathF.Sin((Time.now + TimeOffset) * MathF.Tau / SinePeroid);
    }
}
