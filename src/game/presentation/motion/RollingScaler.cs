namespace Grimsquad.Presentation;

/// <summary>Grows as it goes, like a snowball.</summary>
public sealed class RollingScaler : Component, IResetable
{
    /// <summary>In a frame, or in a sixtieth of a second if a setting wants it to be as large on every screen.</summary>
    private const float Growth = 0.01f;

    private Vector3? _startingScale;

    public void reset() => transform.localScale = _startingScale ?? transform.localScale;

    protected override void Start() => _startingScale = transform.localScale;

    protected override void OnDisable() => reset();

    protected override void LateUpdate() => transform.localScale += new Vector3(Growth * 60 * Time.delta);
}
