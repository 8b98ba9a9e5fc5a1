using System.Runtime.CompilerServices;

namespace Grimsquad.Widgets;

/// <summary>Shows a countable amount as a row of windows, which light up one after the other.</summary>
public sealed class WindowRow : Graphic
{
    private const float SecondsApart = 0.06f, WaitingApart = 0.25f;

    /// <summary>Seconds in which about two thirds of the dark windows light up while <see cref="isAlive"/> is on.</summary>
    private const float AliveSeconds = 0.8f;

    public int count = 3;
    public float value;
    public float gap = 5;
    public Color unlit = Look.Well;

    /// <summary>Lights the windows in turn while the game waits for an answer.</summary>
    public bool isWaiting;

    /// <summary>Keeps lighting windows, ever more slowly, while a scene loads.</summary>
    public bool isAlive
    {
        get => _isAlive;
        set
        {
            if (value && !_isAlive)
                _shown = _reached.Value = this.value;
            _isAlive = value;
        }
    }

    private readonly StrongBox<float> _reached = new();
    private float _shown;
    private bool _isAlive;

    public WindowRow() => (color, takesPointer) = (Look.Lamp, false);

    protected override void OnEnable() => _shown = value;

    protected override void Update()
    {
        if (isWaiting)
            value = (int)(Time.realNow / WaitingApart) % (count + 1);
        if (isAlive)
            _shown = Math.Max(_shown, _reached.Value);
        else
            _shown = value < _shown ? value : Motion.Approach(_shown, value, SecondsApart);
    }

    protected override void Draw(Painter painter)
    {
        if (isAlive)
            DrawAlive(painter);
        else
            Draw(painter, rectTransform.rect, color, unlit, count, gap, _shown);
    }

    /// <summary>This is a method of its own because its callback allocates memory.</summary>
    private void DrawAlive(Painter painter)
    {
        var rect = rectTransform.rect;
        var color = this.color;
        var unlit = this.unlit;
        int count = this.count;
        float gap = this.gap;
        float shown = _shown;
        var reached = _reached;
        painter.KeepAlive((again, seconds) =>
        {
            reached.Value = Math.Max(reached.Value, float.Lerp(count, shown, MathF.Exp(-seconds / AliveSeconds)));
            Draw(again, rect, color, unlit, count, gap, reached.Value);
        });
    }

    private static void Draw(Painter painter, Rect rect, Color color, Color unlit, int count, float gap, float shown)
    {
        float width = (rect.width - gap * (count - 1)) / count;
        for (int i = 0; i < count; i++)
        {
            var window = rect.FromLeft(i * (width + gap), width);
            painter.Box(window, unlit, 3);
            float share = Math.Clamp(shown - i, 0, 1);
            if (share > 0)
                painter.Box(window with { width = width * share }, color, 3);
        }
    }
}

/// <summary>A bar for health, experience and other amounts. Losses leave a pale trail; expected gains are shown ahead.</summary>
public sealed class Bar : Graphic
{
    private const float Seconds = 0.2f, TrailDelay = 0.5f;

    public float value;

    /// <summary>The expected value after the next step, if it is higher.</summary>
    public float ahead;
    public Color pale = Look.Mint;
    public Color well = Look.Well;

    private float _shown, _trail, _trailWaits, _lastValue;

    public Bar() => takesPointer = false;

    /// <summary>Begins anew, without a trail.</summary>
    public void Empty() => value = _shown = _trail = _lastValue = 0;

    protected override void OnEnable() => _shown = _trail = _lastValue = value;

    protected override void Update()
    {
        // Further losses don't hold the trail back, or it would show all health lost in a long burst.
        if (value < _lastValue && _trail <= _lastValue)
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
