namespace Grimsquad.Platform;

public readonly record struct CurveKey(float time, float value);

/// <summary>A smooth curve through given points. It is constant before the first and after the last point.</summary>
public sealed class Curve
{
    private readonly List<CurveKey> _keys = [];

    public Curve(params ReadOnlySpan<(float time, float value)> keys)
    {
        foreach (var (time, value) in keys)
            Add(time, value);
    }

    /// <summary>The points, sorted by time.</summary>
    public IReadOnlyList<CurveKey> keys => _keys;

    /// <summary>Adds a point, unless there is already one at that time.</summary>
    public void Add(float time, float value)
    {
        int at = After(time);
        if (at == 0 || _keys[at - 1].time != time)
            _keys.Insert(at, new CurveKey(time, value));
    }

    /// <summary>The value at a time, or 0 without points.</summary>
    public float Evaluate(float time)
    {
        if (_keys.Count == 0)
            return 0;
        int next = After(time);
        if (next == 0)
            return _keys[0].value;
        if (next == _keys.Count)
            return _keys[^1].value;
        var (from, to) = (_keys[next - 1], _keys[next]);
        float seconds = to.time - from.time;
        return Bend(from.value, SlopeAt(next - 1) * seconds, to.value, SlopeAt(next) * seconds, (time - from.time) / seconds);
    }

    /// <summary>Cubic interpolation between two values with the given slopes at both ends.</summary>
    internal static float Bend(float from, float slopeFrom, float to, float slopeTo, float share)
    {
        float square = share * share, cube = square * share;
        return (2 * cube - 3 * square + 1) * from + (cube - 2 * square + share) * slopeFrom
            + (3 * square - 2 * cube) * to + (cube - square) * slopeTo;
    }

    /// <summary>The mean of the slopes to both neighbours.</summary>
    private float SlopeAt(int index)
    {
        if (index == 0)
            return SlopeBetween(0);
        if (index == _keys.Count - 1)
            return SlopeBetween(index - 1);
        return (SlopeBetween(index - 1) + SlopeBetween(index)) / 2;
    }

    private float SlopeBetween(int index) => (_keys[index + 1].value - _keys[index].value) / (_keys[index + 1].time - _keys[index].time);

    private int After(float time)
    {
        int low = 0, high = _keys.Count;
        while (low < high)
        {
            int middle = (low + high) / 2;
            if (_keys[middle].time <= time)
                low = middle + 1;
            else
                high = middle;
        }
        return low;
    }
}
