namespace Grimsquad.Screens;

/// <summary>A row of windows: the one way to show what can be counted. They light up one after the other.</summary>
public sealed class WindowRow : Graphic
{
    private const float SecondsApart = 0.06f;

    public int count = 3;
    public float value;
    public float gap = 5;
    public Color unlit = Look.Well;

    private float _shown;

    public WindowRow() => (color, takesPointer) = (Look.Lamp, false);

    protected override void OnEnable() => _shown = value;

    protected override void Update() => _shown = value < _shown ? value : Motion.Approach(_shown, value, SecondsApart);

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        float width = (rect.width - gap * (count - 1)) / count;
        for (int i = 0; i < count; i++)
        {
            var window = rect.FromLeft(i * (width + gap), width);
            painter.Box(window, unlit, 3);
            float share = Math.Clamp(_shown - i, 0, 1);
            if (share > 0)
                painter.Box(window with { width = width * share }, color, 3);
        }
    }
}

/// <summary>A plain bar for health, experience and other amounts. A loss leaves a pale trail; a gain to come shows ahead of the fill.</summary>
public sealed class Bar : Graphic
{
    private const float Seconds = 0.2f, TrailDelay = 0.5f;

    public float value;

    /// <summary>What the value will be after the next step, if that is more.</summary>
    public float ahead;
    public Color pale = Look.Mint;
    public Color well = Look.Well;

    private float _shown, _trail, _trailWaits, _lastValue;

    public Bar() => takesPointer = false;

    protected override void OnEnable() => _shown = _trail = _lastValue = value;

    protected override void Update()
    {
        if (value < _lastValue)
            _trailWaits = TrailDelay;
        _lastValue = value;
        _shown = Motion.Follow(_shown, value, Seconds);
        _trailWaits -= Time.realDelta;
        if (_trail < value)
            _trail = _shown;
        else if (_trailWaits <= 0)
            _trail = Motion.Follow(_trail, value, Seconds);
    }

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        float radius = Math.Min(6, rect.height / 2), behind = Math.Max(ahead, _trail);
        painter.Box(rect, well, radius);
        if (behind > _shown)
            painter.Box(rect with { width = rect.width * Math.Min(1, behind) }, pale, radius);
        if (_shown > 0)
            painter.Box(rect with { width = rect.width * Math.Min(1, _shown) }, color, radius);
    }
}
