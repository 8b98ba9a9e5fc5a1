namespace Grimsquad.Core;

/// <summary>Keeps repeated events at the same rate on any frame rate.</summary>
internal static class SteadyRate
{
    /// <summary>
    /// Frames by which an event may be late: one to notice the end of the last one, one to start the next, and one for rounding.
    /// </summary>
    private const float Frames = 3.01f;

    /// <summary>Returns the time from which an event counts: when it was due, if only frames delayed it, or else now.</summary>
    public static float Correct(float due) => Time.now - due < Frames * Time.delta ? due : Time.now;

    /// <summary>Whether this frame is the nearest to the due time.</summary>
    public static bool IsDue(float due) => Time.now >= due - Time.delta / 2;
}
