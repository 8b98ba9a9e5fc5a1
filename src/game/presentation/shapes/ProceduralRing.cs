/*
 * Awake puts the object at its parent's origin and adds a closed line, whose points Update fills
 * in. The width is set each frame, but the points are rewritten only once Radius differs enough
 * from prevRadius, the radius last drawn.
 */
namespace Grimsquad.Presentation;

/// <summary>Draws a level circle around its parent. Its radius may change.</summary>
public sealed class ProceduralRing : Component
{
    private const int outlineQuality = 48;
    private const float Tolerance = 0.01f;

    public float Radius = 1, Thickness = 0.1f;
    public Color color = Color.White;

    private LineRenderer lineRenderer = null!;
    /// <summary>
    /// NaN makes the first comparison in Update false, so the first frame draws the circle.
    /// </summary>
    private float prevRadius = float.NaN;

    public void updateRadius(float value) => Radius = value;

    protected override void Awake()
    {
        transform.localPosition = Vector3.Zero;
        lineRenderer = sceneObject.Add<LineRenderer>(line =>
        {
            line.isLocal = true;
            line.isFlat = true;
            line.isClosed = true;
            line.color = color;
            line.pointCount = outlineQuality;
        });
    }

    protected override void OnEnable() => lineRenderer.enabled = true;

    protected override void Update()
    {
        lineRenderer.width = Thickness;
        // Slow changes add up, as prevRadius stays until a redraw: after 1, a radius of 1.006 is
        // skipped and 1.012 is drawn.
        if (MathF.Abs(Radius - prevRadius) <= Tolerance)
            return;
        prevRadius = Radius;
        for (int i = 0; i < outlineQuality; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / outlineQuality);
            lineRenderer.points[i] = new Vector3(sin, 0, cos) * Radius;
        }
    }

    protected override void OnDisable() => lineRenderer.enabled = false;
}
