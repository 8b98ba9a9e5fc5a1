namespace Grimsquad.Widgets;

/// <summary>Decides whether a drag turns a page: it was long enough, or ended with a flick.</summary>
internal struct Swipe
{
    private const float FlickSeconds = 0.06f;

    private float _from, _speed, _speedUntil;

    /// <summary>The distance in pixels since the press.</summary>
    public readonly float WayOf(PointerEvent pointer) => pointer.position.X - _from;

    public void Begin(PointerEvent pointer) => (_from, _speed) = (pointer.pressPosition.X, 0);

    /// <summary>Remembers the speed for a moment, because the frame of the release often has no motion.</summary>
    public void Follow(PointerEvent pointer)
    {
        _speed = pointer.delta.X;
        _speedUntil = Time.realNow + Math.Max(FlickSeconds, 1.5f * Time.realDelta);
    }

    /// <summary>
    /// Returns -1 for the previous page, 1 for the next one, or 0. Both thresholds are in pixels; a flick's is for one frame.
    /// </summary>
    /// <param name="canGoBack">Whether the drag can also go back.</param>
    public readonly int End(PointerEvent pointer, float far, float flick, bool canGoBack = true)
    {
        float way = WayOf(pointer), speed = Time.realNow <= _speedUntil ? _speed : 0;
        return canGoBack && (way > far || speed > flick) ? -1 : way < -far || speed < -flick ? 1 : 0;
    }
}
