namespace Grimsquad.Presentation;

/// <summary>Turns to one side and to the other, about the way in which it stood when it was switched on.</summary>
public sealed class RotateObjectPingPong : Component
{
    /// <summary>How far it turns, in degrees.</summary>
    public float frequency;

    /// <summary>Meanwhile turns back to how it stood at first, within a time.</summary>
    public bool ReturnToInitialRotationOnEnable;
    public float ReturnToInitialRotationTime = 1;

    private Quaternion initialRotation, enableRotation;
    private float timeDelta, _comebackTime;
    private bool _rotationComeback, _hasStarted;

    public void ResetToInitialRotation()
    {
        transform.rotation = initialRotation;
        OnEnable();
    }

    protected override void Start()
    {
        (initialRotation, _hasStarted) = (transform.rotation, true);
        OnEnable();
    }

    protected override void OnEnable()
    {
        (enableRotation, timeDelta, _comebackTime) = (transform.rotation, 0, 0);
        _rotationComeback = _hasStarted && ReturnToInitialRotationOnEnable && enableRotation != initialRotation;
    }

    protected override void Update()
    {
        timeDelta += Time.delta;
        transform.rotation = Quaternion.Concatenate(_rotationComeback ? ComeBack() : enableRotation, Headings.ToRotation(MathF.Sin(timeDelta) * frequency));
    }

    private Quaternion ComeBack()
    {
        var middle = Quaternion.Slerp(enableRotation, initialRotation, MathF.Min(1, _comebackTime / ReturnToInitialRotationTime));
        _comebackTime += Time.delta;
        if (_comebackTime >= ReturnToInitialRotationTime)
            (_rotationComeback, enableRotation) = (false, initialRotation);
        return middle;
    }
}
