/*
 * Counts down the seconds given to init and shows them in two ways: the ring fills in proportion,
 * while the line grows upward and thins out during the last second. When the time is up, Update
 * places an effect from the pool here and switches the object off. Each use needs its own call of
 * init, which alone restarts the clock and the line.
 */
namespace Grimsquad.Combat;

/// <summary>
/// Marks the place where something will come down from the sky: a rising line of light, a ring that fills, and a flash at the end.
/// </summary>
public sealed class ItemBeacon : Component
{
    private const float Width = 0.1f, Height = 30, Rise = 25;

    public GroundRing? fill;
    public PoolIds destroyEffect = PoolIds.POOLED_UNNASSIGNED;
    [SetOutside] public float DestroyEffectScale = 1;

    private LineRenderer? _lineRenderer;
    private float _time, _startStamp, _lineHeight;

    public void init(float time)
    {
        _time = time;
        _startStamp = Time.now;
        _lineHeight = 0;
        _lineRenderer ??= sceneObject.GetInChildren<LineRenderer>();
        if (_lineRenderer == null)
            return;
        _lineRenderer.width = Width;
        _lineRenderer.pointCount = 2;
        _lineRenderer.points[1] = Vector3.Zero;
    }

    protected override void Start() => PoolConfig.Prepare(destroyEffect);

    protected override void Update()
    {
        float elapsed = Time.now - _startStamp;
        if (fill != null)
            fill.share = MathF.Min(1, elapsed / _time);
        if (_lineRenderer != null)
        {
            // In the last second the width shrinks with the time left: at 0.4 seconds it is 0.04.
            if (elapsed > _time - 1)
                _lineRenderer.width = MathF.Max(0, _time - elapsed) * Width;
            _lineHeight = MathF.Min(Height, _lineHeight + Rise * Time.delta);
            _lineRenderer.points[1] = new Vector3(0, _lineHeight, 0);
        }
        if (elapsed < _time)
            return;
        if (PoolConfig.Take(destroyEffect) is { } flash)
        {
            flash.transform.position = transform.position;
            flash.transform.localScale = new Vector3(DestroyEffectScale);
        }
        sceneObject.SetActive(false);
    }
}
