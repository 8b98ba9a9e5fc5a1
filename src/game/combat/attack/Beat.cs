namespace Grimsquad.Combat;

/// <summary>Keeps what comes again and again as fast on any screen, although things only happen in frames.</summary>
internal static class Beat
{
    /// <summary>From when something counts that comes now: from when it was due, if only the frame came later.</summary>
    public static float Of(float due) => Time.now - due < Time.delta ? due : Time.now;
}
