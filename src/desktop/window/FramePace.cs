using System.Diagnostics;

namespace Grimsquad.Desktop;

/// <summary>
/// Limits the frame rate to that of the screen. Usually vertical sync already does that. Frames are then released slightly early, because a
/// late one would miss the next refresh.
/// </summary>
internal sealed class FramePace
{
    private const double UsualRate = 60, Early = 0.1, Weight = 0.05;

    // In seconds. The system may end a sleep this much too late, so the last part of a wait doesn't sleep.
    private const double Oversleep = 0.001;

    private long _began = Stopwatch.GetTimestamp();

    // The average length of frames that were released early, as a share of the refresh interval. If it is well below 1, there is no
    // vertical sync.
    private double _length = 1;
    private double _expected;

    /// <summary>Waits until it is time to show the next picture.</summary>
    /// <param name="most">The most frames per second. 0 means the screen's refresh rate.</param>
    /// <param name="screenRate">The screen's refresh rate, or 0 if it is unknown.</param>
    /// <param name="isShown">Whether a new picture follows, so that vertical sync may delay this frame.</param>
    public void Wait(int most, int screenRate, bool isShown)
    {
        double shown = 1 / (screenRate > 0 ? screenRate : UsualRate), wanted = most > 0 ? Math.Max(shown, 1.0 / most) : shown;
        bool isHeldUp = _length > 1 - Early / 2;
        _expected = isHeldUp && isShown && wanted == shown ? shown : 0;
        SleepUntil(isHeldUp ? wanted - shown * Early : wanted);
    }

    /// <summary>Call this right after the picture has been shown.</summary>
    public void Begin()
    {
        long now = Stopwatch.GetTimestamp();
        if (_expected > 0)
            _length += (Math.Min(Stopwatch.GetElapsedTime(_began, now).TotalSeconds / _expected, 1) - _length) * Weight;
        _began = now;
    }

    private void SleepUntil(double seconds)
    {
        for (double left = Left(); left > 0; left = Left())
        {
            if (left > Oversleep)
                Thread.Sleep(TimeSpan.FromSeconds(left - Oversleep));
            else
                Thread.SpinWait(50);
        }
        double Left() => seconds - Stopwatch.GetElapsedTime(_began).TotalSeconds;
    }
}
