namespace Grimsquad.Combat;

/// <summary>
/// The trace of a swing: a broad crescent with a white edge that sweeps over the place that the weapon reaches, stays until the blow has
/// landed, and vanishes. The next one sweeps back.
/// </summary>
public sealed class SwingArc : Component
{
    /// <summary>Metres above the ground, and breadth of the crescent and of its edge.</summary>
    private const float Height = 0.9f, Breadth = 1.2f, Edge = 0.22f;

    /// <summary>Shares of the time after which the front end and the rear end arrive, and after which it fades.</summary>
    private const float FrontArrives = 0.4f, RearLeaves = 0.5f, Fades = 0.55f;

    private const int Corners = 16;

    private LineRenderer _blade = null!, _edge = null!;
    private float _since, _seconds, _angle, _reach;
    private int _side = 1;

    /// <summary>Whether it stands still, because the weapon has hit somebody.</summary>
    internal bool isStopped { get; set; }

    public static SwingArc Add(SceneObject owner) => owner.AddChild("Swing", static swing =>
    {
        swing.transform.localPosition = new Vector3(0, Height, 0);
        AddBand(swing);
        swing.AddChild("Edge", AddBand);
        swing.Add<SwingArc>();
    }).Get<SwingArc>()!;

    private static void AddBand(SceneObject owner) => owner.Add<LineRenderer>(static line =>
        (line.isLocal, line.isFlat, line.startWidth, line.enabled, line.pointCount) = (true, true, 0, false, Corners));

    /// <param name="angle">Full angle in degrees.</param>
    /// <param name="reach">Metres to the outer edge.</param>
    public void Sweep(float angle, float reach, float seconds)
    {
        (_since, _seconds, _angle, _reach, _side) = (0, seconds, angle, reach, -_side);
        _blade.enabled = _edge.enabled = true;
    }

    protected override void Awake() => (_blade, _edge) = (Get<LineRenderer>()!, transform.Find("Edge")!.sceneObject.Get<LineRenderer>()!);

    protected override void OnDisable() => _blade.enabled = _edge.enabled = false;

    protected override void Update()
    {
        if (!_blade.enabled)
            return;
        float passed = _since / _seconds;
        if (!isStopped)
            _since += Time.delta;
        if (passed >= 1)
        {
            _blade.enabled = _edge.enabled = false;
            return;
        }
        float front = Ease.OutQuad.At(MathF.Min(1, passed / FrontArrives + 0.1f));
        float rear = 0.7f * MathF.Max(0, passed - RearLeaves) / (1 - RearLeaves);
        for (int i = 0; i < Corners; i++)
        {
            var way = Headings.ToDirection(_side * _angle * (float.Lerp(rear, front, (float)i / (Corners - 1)) - 0.5f));
            (_blade.points[i], _edge.points[i]) = (way * (_reach - Breadth / 2), way * (_reach - Edge / 2));
        }
        float left = 1 - MathF.Max(0, passed - Fades) / (1 - Fades);
        (_blade.startWidth, _blade.endWidth, _edge.startWidth, _edge.endWidth) = (Breadth * 0.4f, Breadth, Edge * 0.4f, Edge);
        _blade.color = new Gradient(Palette.Leader.WithAlpha(0.45f * left), Palette.Leader.WithAlpha(0.8f * left),
            Palette.Lamp.WithAlpha(0.95f * left));
        _edge.color = Color.White.WithAlpha(left);
    }
}
