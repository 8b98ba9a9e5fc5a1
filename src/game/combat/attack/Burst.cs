namespace Grimsquad.Combat;

internal enum BurstState
{
    /// <summary>No burst has been fired yet. Weapons without a trigger stay in this state.</summary>
    None,
    Firing,

    /// <summary>Its time is over, but the trigger ends it only in its next frame.</summary>
    TimeUp,
    Ended,
}

/// <summary>The last burst of a weapon with a trigger. It lasts as long as the weapon says, unless it is ended earlier.</summary>
internal sealed class Burst
{
    private float _seconds, _lastEnd = -1;
    private bool _hasEnded;

    /// <summary>Its start time; -1 if no burst is going on.</summary>
    public float start { get; private set; } = -1;

    public BurstState state
    {
        get
        {
            if (start < 0)
                return _hasEnded ? BurstState.Ended : BurstState.None;
            return SteadyRate.IsDue(start + _seconds) ? BurstState.TimeUp : BurstState.Firing;
        }
    }

    public void Start(float seconds) => (start, _seconds) = (SteadyRate.Correct(_lastEnd), seconds);

    public void End()
    {
        if (start >= 0)
            _lastEnd = state == BurstState.TimeUp ? start + _seconds : Time.now;
        (start, _hasEnded) = (-1, true);
    }
}
