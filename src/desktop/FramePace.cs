using System.Diagnostics;

namespace Grimsquad.Desktop;

/// <summary>
/// Keeps frames from coming faster than the screen shows them. Usually the screen itself holds them up; then this lets them go
/// a little early, as one that came late would miss the screen's next picture.
/// </summary>
internal sealed class FramePace
{
    private const double UsualRate = 60, Early = 0.1, Weight = 0.05;

    // The system may wake us this much late, so the last bit is waited out awake.
    private const double Oversleep = 0.001;

    private long _began = Stopwatch.GetTimestamp();

    // How long frames last that were let go early, as a share of the screen's own pace: well below 1, nothing else holds them up.
    private double _length = 1;
    private double _expected;

    /// <summary>Waits until it is time to show the next picture.</summary>
    /// <param name="most">The most frames in a second; 0 is as many as the screen shows.</param>
    /// <param name="screenRate">0 where the system doesn't tell.</param>
    /// <param name="isShown">Whether there is a picture at all, so that the screen may hold it up.</param>
    public void Wait(int most, int screenRate, bool isShown)
    {
        double shown = 1 / (screenRate > 0 ? screenRate : UsualRate), wanted = most > 0 ? Math.Max(shown, 1.0 / most) : shown;
        bool isHeldUp = _length > 1 - Early / 2;
        _expected = isHeldUp && isShown && wanted == shown ? shown : 0;
        SleepUntil(isHeldUp ? wanted - shown * Early : wanted);
    }

    /// <summary>The picture is shown, and the next frame begins.</summary>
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
