namespace Grimsquad.Combat;

/// <summary>Keeps what comes again and again as fast on any screen, although things only happen in frames.</summary>
internal static class Beat
{
    /// <summary>So many may pass meanwhile: one to notice that the last one is over, one to begin the next, and one by rounding.</summary>
    private const float Frames = 3.01f;

    /// <summary>From when something counts that comes now: from when it was due, if only the frames came later.</summary>
    public static float Of(float due) => Time.now - due < Frames * Time.delta ? due : Time.now;

    /// <summary>Whether this frame is the nearest to when something is due.</summary>
    public static bool IsNow(float due) => Time.now >= due - Time.delta / 2;
}
