namespace Grimsquad.Platform;

/// <summary>
/// A number that moves to a target value. Its owner polls it each frame; unlike a <see cref="Tween"/>, a new target allocates nothing.
/// </summary>
public struct Glide
{
    private float _from, _to, _start, _seconds;
    private Ease _ease;

    /// <summary>Whether the end value has not been read yet.</summary>
    public bool isUnderWay { get; private set; }

    public void Start(float from, float to, float seconds, Ease ease = Ease.Linear, float delay = 0)
    {
        _from = from;
        _to = to;
        _start = Time.now + delay;
        _seconds = seconds;
        _ease = ease;
        isUnderWay = true;
    }

    public void Stop() => isUnderWay = false;

    /// <summary>Reads the current value. Returns false before the start and after the end value has been read once.</summary>
    public bool TryMove(out float value)
    {
        value = _from;
        if (!isUnderWay || Time.now < _start)
            return false;
        float share = _seconds > 0 ? (Time.now - _start) / _seconds : 1;
        isUnderWay = share < 1;
        value = float.Lerp(_from, _to, _ease.At(share));
        return true;
    }
}
