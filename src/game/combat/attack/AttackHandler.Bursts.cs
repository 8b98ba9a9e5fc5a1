namespace Grimsquad.Combat;

/// <summary>The player's fire bursts. Each lasts as long as the weapon says, even if the trigger is released earlier.</summary>
public abstract partial class AttackHandler
{
    private protected bool _fireBurstHasEnded;
    private float _fireBurstStartTime = -1, _lastBurstEnd = -1;
    private bool _isAutoAim;

    /// <summary>Starts or ends a burst.</summary>
    public virtual void setForceFire(bool state)
    {
        if (!state && _fireBurstStartTime > -1)
            _lastBurstEnd = MathF.Min(Time.now, _fireBurstStartTime + (_specs?.fireBurstTime ?? 0));
        _fireBurstHasEnded = !state;
        _fireBurstStartTime = state ? SteadyRate.Correct(_lastBurstEnd) : -1;
        _forceFire = state;
    }

    /// <summary>Start time of the current burst; -1 without one.</summary>
    public float burstStart => _fireBurstStartTime;

    public bool GetFireBurstInProgress() =>
        _specs != null && _fireBurstStartTime > -1 && Time.now < _fireBurstStartTime + _specs.fireBurstTime;

    public void FireBurstHasEnded() => _fireBurstHasEnded = true;
    public bool HasFireBurstEnded() => _fireBurstHasEnded;

    /// <summary>Whether the weapon chooses its targets itself.</summary>
    public void SetIsAutoAim(bool isAutoAim) => _isAutoAim = isAutoAim;
    public bool GetIsAutoAim() => _isAutoAim;
}
