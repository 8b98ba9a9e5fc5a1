namespace Grimsquad.Core;

/// <summary>Counts frames and records their durations, while the developers' console exists.</summary>
public sealed class FrameCounter : Component
{
    public const int Kept = 66;
    private const float SecondsApart = 2;
    private const int MostRates = 200;

    private readonly List<int> _rates = new(MostRates);
    private readonly float[] _times = new float[Kept];
    private float _lastRecord, _since;
    private int _next, _frames, _rate;

    public static FrameCounter? Instance { get; private set; }

    /// <summary>The duration of a recorded frame in milliseconds; the last index is the latest frame.</summary>
    public float TimeAt(int index) => _times[(_next + index) % Kept];

    /// <summary>Frames in the last half second, times two.</summary>
    public int GetRate() => _rate;

    public void RecordRate()
    {
        if (_rates.Count < MostRates)
            _rates.Add(_rate);
        _lastRecord = Time.now;
    }

    /// <summary>The median frame rate since the last call.</summary>
    public int TakeMedian()
    {
        int median = FindMedian();
        _rates.Clear();
        return median;
    }

    /// <summary>The median frame rate so far.</summary>
    public int FindMedian()
    {
        _rates.Sort();
        int count = _rates.Count;
        return count == 0
            ? 0
            : count % 2 == 1 ? _rates[count / 2] : (_rates[count / 2 - 1] + _rates[count / 2]) / 2;
    }

    protected override void Awake() => Instance = this;

    protected override void OnDestroy()
    {
        if (Instance == this)
            Instance = null;
    }

    protected override void Update()
    {
        _times[_next] = Time.realDelta * 1000;
        _next = (_next + 1) % Kept;
        (_since, _frames) = (_since + Time.realDelta, _frames + 1);
        if (_since >= 0.5f)
        {
            _rate = (int)MathF.Round(_frames / _since);
            (_since, _frames) = (0, 0);
        }
        if (Time.now - _lastRecord > SecondsApart)
            RecordRate();
    }
}
