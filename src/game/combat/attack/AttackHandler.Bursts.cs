namespace Grimsquad.Combat;

/// <summary>The bursts in which a player fires: each lasts as long as the weapon says, whenever the trigger is let go.</summary>
public abstract partial class AttackHandler
{
    private protected bool _fireBurstHasEnded;
    private float _fireBurstStartTime = -1, _lastBurstEnd = -1;
    private bool _isAutoAim;

    /// <summary>Begins a burst, or ends it.</summary>
    public virtual void setForceFire(bool state)
    {
        if (!state && _fireBurstStartTime > -1)
            _lastBurstEnd = MathF.Min(Time.now, _fireBurstStartTime + (_specs?.fireBurstTime ?? 0));
        _fireBurstHasEnded = !state;
        _fireBurstStartTime = state ? Beat.Of(_lastBurstEnd) : -1;
        _forceFire = state;
    }

    /// <summary>From when the burst under way counts.</summary>
    public float burstStart => _fireBurstStartTime;

    public bool GetFireBurstInProgress() =>
        _specs != null && _fireBurstStartTime > -1 && Time.now < _fireBurstStartTime + _specs.fireBurstTime;

    public void FireBurstHasEnded() => _fireBurstHasEnded = true;
    public bool HasFireBurstEnded() => _fireBurstHasEnded;

    /// <summary>The weapon finds its targets by itself.</summary>
    public void SetIsAutoAim(bool isAutoAim) => _isAutoAim = isAutoAim;
    public bool GetIsAutoAim() => _isAutoAim;
}
