namespace Grimsquad.Combat;

/// <summary>
/// The trace of a swing: a crescent in front of the player that sweeps from one side to the other and vanishes. The next one sweeps back.
/// </summary>
public sealed class SwingArc : Component
{
    private const float Seconds = 0.17f, Height = 1.5f, Width = 0.65f, Length = 0.85f, Reach = 0.9f;
    private const int Corners = 12;

    private LineRenderer _line = null!;
    private float _since, _angle, _reach;
    private int _side = 1;

    public static SwingArc Add(SceneObject owner) => owner.AddChild("Swing", static swing =>
    {
        swing.transform.localPosition = new Vector3(0, Height, 0);
        swing.Add<LineRenderer>(static line =>
            (line.isLocal, line.isFlat, line.startWidth, line.enabled, line.pointCount) = (true, true, 0, false, Corners));
        swing.Add<SwingArc>();
    }).Get<SwingArc>()!;

    /// <param name="angle">Full angle in degrees.</param>
    public void Sweep(float angle, float reach) => (_since, _angle, _reach, _side, _line.enabled) = (0, angle, reach * Reach, -_side, true);

    protected override void Awake() => _line = Get<LineRenderer>()!;

    protected override void OnDisable() => _line.enabled = false;

    protected override void Update()
    {
        if (!_line.enabled)
            return;
        float passed = _since / Seconds;
        _since += Time.delta;
        if (passed >= 1)
        {
            _line.enabled = false;
            return;
        }
        // The front end moves faster, and the rear end follows.
        float head = MathF.Min(1, passed * 2.2f + 0.25f), tail = MathF.Max(0, head - Length * (1.2f - passed));
        for (int i = 0; i < Corners; i++)
            _line.points[i] = Headings.ToDirection(_side * _angle * (float.Lerp(tail, head, (float)i / (Corners - 1)) - 0.5f)) * _reach;
        float left = 1 - passed * passed;
        _line.endWidth = Width * left;
        _line.color = new Gradient(Palette.Leader.WithAlpha(0), Palette.Lamp.WithAlpha(0.7f * left), Color.White.WithAlpha(left));
    }
}
