/*
 * Adds a sine turn to a base rotation taken at each enabling. If a comeback is wanted, the base
 * first glides to the rotation stored in Start, while the swaying goes on.
 */
namespace Grimsquad.Presentation;

/// <summary>Turns to one side and the other from the direction that it had when it was enabled.</summary>
public sealed class RotateObjectPingPong : Component
{
    /// <summary>Largest angle in degrees.</summary>
    public float frequency;

    /// <summary>Also returns to its first direction meanwhile, within <see cref="ReturnToInitialRotationTime"/> seconds.</summary>
    [ExternalOnly] public bool ReturnToInitialRotationOnEnable;
    [SetOutside] public float ReturnToInitialRotationTime = 1;

    private Quaternion initialRotation, enableRotation;
    private float timeDelta, _comebackTime;
    private bool _rotationComeback, _hasStarted;

    [ExternalOnly]
    public void ResetToInitialRotation()
    {
        transform.rotation = initialRotation;
        // The rotation is already the initial one here, so this restarts the sway from its middle
        // without a comeback.
        OnEnable();
    }

    protected override void Start()
    {
        (initialRotation, _hasStarted) = (transform.rotation, true);
        // The first OnEnable ran before the initial rotation was known.
        OnEnable();
    }

    protected override void OnEnable()
    {
        enableRotation = transform.rotation;
        timeDelta = 0;
        _comebackTime = 0;
        _rotationComeback = _hasStarted && ReturnToInitialRotationOnEnable && enableRotation != initialRotation;
    }

    protected override void Update()
    {
        timeDelta += Time.delta;
        // The sine's argument is plain seconds, so a full sway takes about 6.28 s whatever the
        // frequency, which only scales the angle.
        transform.rotation =
            Quaternion.Concatenate(_rotationComeback ? ComeBack() : enableRotation,
                Headings.ToRotation(MathF.Sin(timeDelta) * frequency));
    }

    private Quaternion ComeBack()
    {
        var middle = Quaternion.Slerp(enableRotation, initialRotation, MathF.Min(1, _comebackTime / ReturnToInitialRotationTime));
        _comebackTime += Time.delta;
        // Once the time is up, the initial rotation becomes the base, so later frames sway around
        // it without a jump back.
        if (_comebackTime >= ReturnToInitialRotationTime)
            (_rotationComeback, enableRotation) = (false, initialRotation);
        return middle;
    }
}
