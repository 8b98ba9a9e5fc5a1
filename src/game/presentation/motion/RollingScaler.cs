namespace Grimsquad.Presentation;

/// <summary>Makes a rolling object grow, like a snowball.</summary>
public sealed class RollingScaler : Component, IResetable
{
    /// <summary>Added to the scale each second.</summary>
    private const float Growth = 0.6f;

    private Vector3? _startingScale;

    public void reset() => transform.localScale = _startingScale ?? transform.localScale;

    protected override void Start() => _startingScale = transform.localScale;

    protected override void OnDisable() => reset();

    protected override void LateUpdate() => transform.localScale += new Vector3(Growth * Time.delta);
}
