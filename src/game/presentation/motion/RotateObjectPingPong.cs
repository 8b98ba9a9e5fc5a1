namespace Grimsquad.Presentation;

/// <summary>Turns to one side and the other from the direction that it had when it was enabled.</summary>
public sealed class RotateObjectPingPong : Component
{
    /// <summary>Largest angle in degrees.</summary>
    public float frequency;

    /// <summary>Also returns to its first direction meanwhile, within <see cref="ReturnToInitialRotationTime"/> seconds.</summary>
    public bool ReturnToInitialRotationOnEnable;
    public float ReturnToInitialRotationTime = 1;

    private Quaternion _initialRotation, _enableRotation;
    private float _timeDelta, _comebackTime;
    private bool _rotationComeback, _hasStarted;

    public void ResetToInitialRotation()
    {
        transform.rotation = _initialRotation;
        OnEnable();
    }

    protected override void Start()
    {
        (_initialRotation, _hasStarted) = (transform.rotation, true);
        OnEnable();
    }

    protected override void OnEnable()
    {
        _enableRotation = transform.rotation;
        _timeDelta = 0;
        _comebackTime = 0;
        _rotationComeback = _hasStarted && ReturnToInitialRotationOnEnable && _enableRotation != _initialRotation;
    }

    protected override void Update()
    {
        _timeDelta += Time.delta;
        transform.rotation =
            Quaternion.Concatenate(_rotationComeback ? ComeBack() : _enableRotation,
                Headings.ToRotation(MathF.Sin(_timeDelta) * frequency));
    }

    private Quaternion ComeBack()
    {
        var middle = Quaternion.Slerp(_enableRotation, _initialRotation, MathF.Min(1, _comebackTime / ReturnToInitialRotationTime));
        _comebackTime += Time.delta;
        if (_comebackTime >= ReturnToInitialRotationTime)
            (_rotationComeback, _enableRotation) = (false, _initialRotation);
        return middle;
    }
}
