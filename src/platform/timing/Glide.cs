namespace Grimsquad.Platform;

/// <summary>A number on its way to another. Whom it belongs to asks for it in each frame, so that changes which come too thick for a <see cref="Tween"/> each make no garbage.</summary>
public struct Glide
{
    private float _from, _to, _start, _seconds;
    private Ease _ease;

    /// <summary>Until its end has been asked for.</summary>
    public bool isUnderWay { get; private set; }

    public void Start(float from, float to, float seconds, Ease ease = Ease.Linear, float delay = 0) =>
        (_from, _to, _start, _seconds, _ease, isUnderWay) = (from, to, Time.now + delay, seconds, ease, true);

    public void Stop() => isUnderWay = false;

    /// <summary>Where it is now. False before it starts, and after its end has been told once.</summary>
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
