namespace Grimsquad.Presentation;

/// <summary>An effect whose size can be set. It keeps the last size.</summary>
public sealed class ScaleableEffect : Component
{
    private Vector3 _initialScale;
    private float _scale = 1;

    public void setScale(float scale)
    {
        _scale = scale;
        transform.localScale = _initialScale * scale;
    }

    protected override void Awake() => _initialScale = transform.localScale;

    protected override void OnEnable() => setScale(_scale);

    protected override void OnDisable() => transform.localScale = _initialScale;
}
