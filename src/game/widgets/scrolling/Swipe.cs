namespace Grimsquad.Widgets;

/// <summary>Tells whether a drag turns a page: it went far enough, or it ended with a flick.</summary>
internal struct Swipe
{
    private const float FlickSeconds = 0.06f;

    private float _from, _speed, _speedUntil;

    /// <summary>How far the pointer has come since it was pressed, in pixels.</summary>
    public readonly float WayOf(PointerEvent pointer) => pointer.position.X - _from;

    public void Begin(PointerEvent pointer) => (_from, _speed) = (pointer.pressPosition.X, 0);

    /// <summary>The frame in which the pointer is let go often has no motion, so that of a moment ago counts.</summary>
    public void Follow(PointerEvent pointer) => (_speed, _speedUntil) = (pointer.delta.X, Time.realNow + Math.Max(FlickSeconds, 1.5f * Time.realDelta));

    /// <summary>The page to go to: -1 for the one before, 1 for the next, or 0. Both lengths are in pixels, that of a flick for a frame.</summary>
    /// <param name="canGoBack">If not, a swipe that went both ways goes on.</param>
    public readonly int End(PointerEvent pointer, float far, float flick, bool canGoBack = true)
    {
        float way = WayOf(pointer), speed = Time.realNow <= _speedUntil ? _speed : 0;
        return canGoBack && (way > far || speed > flick) ? -1 : way < -far || speed < -flick ? 1 : 0;
    }
}
