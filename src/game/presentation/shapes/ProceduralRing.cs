namespace Grimsquad.Presentation;

/// <summary>Draws a level circle around its parent. Its radius may change.</summary>
public sealed class ProceduralRing : Component
{
    private const int outlineQuality = 48;
    private const float Tolerance = 0.01f;

    public float Radius = 1, Thickness = 0.1f;
    public Color color = Color.White;

    private LineRenderer _lineRenderer = null!;
    private float _prevRadius = float.NaN;

    public void updateRadius(float value) => Radius = value;

    protected override void Awake()
    {
        transform.localPosition = Vector3.Zero;
        _lineRenderer = sceneObject.Add<LineRenderer>(line =>
        {
            line.isLocal = true;
            line.isFlat = true;
            line.isClosed = true;
            line.color = color;
            line.pointCount = outlineQuality;
        });
    }

    protected override void OnEnable() => _lineRenderer.enabled = true;

    protected override void Update()
    {
        _lineRenderer.width = Thickness;
        if (MathF.Abs(Radius - _prevRadius) <= Tolerance)
            return;
        _prevRadius = Radius;
        for (int i = 0; i < outlineQuality; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / outlineQuality);
            _lineRenderer.points[i] = new Vector3(sin, 0, cos) * Radius;
        }
    }

    protected override void OnDisable() => _lineRenderer.enabled = false;
}
