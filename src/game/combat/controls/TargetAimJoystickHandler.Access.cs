namespace Grimsquad.Combat;

/// <summary>What others ask of the trigger, and how they hold it.</summary>
public sealed partial class TargetAimJoystickHandler
{
    [ExternalOnly] private EAimMode _currentAimMode;

    /// <summary>Locks the trigger or releases it. It works again when all callers have released it.</summary>
    public void SetInteractable(bool isInteractable, string id = "")
    {
        bool wasLocked = _lock.isHeld;
        _lock.Set(!isInteractable, id);
        if (wasLocked && !_lock.isHeld)
            aim.Renew();
    }

    /// <summary>Releases trigger and aim. The current burst runs to its end.</summary>
    public void CancelAiming()
    {
        press.Release();
        aim.Stop();
        _weapon.SetIsAutoAim(false);
    }

    private void OnEvacuationStarted()
    {
        CancelAiming();
        _evacuationStarted = true;
    }

    /// <summary>Ends the burst of a weapon that is put away.</summary>
    public void ResetFiringState()
    {
        if (_weapon.isInBurst)
            CancelFiring();
    }

    /// <summary>Sets the handler of the weapon in hand.</summary>
    public void SetAttackHandler(AttackHandler handler) => _weapon = handler;

    /// <summary>Console command that switches automatic fire.</summary>
    public bool AutoFireTriggerCmd(string args)
    {
        ConsoleManager.getBoolFromArgs(args, ref _automaticFireTriggerFeatureIsOn);
        return _automaticFireTriggerFeatureIsOn;
    }

    /// <summary>Number of bursts fired.</summary>
    public int GetClickCount() => _clickCount;
    public void SetCurrentAimMode(EAimMode mode) => _currentAimMode = mode;

    /// <summary>Whether the player aims himself.</summary>
    public bool GetIsAimed() => aim.isOn;
    [ExternalOnly] public float GetLastAimingAngle() => aim.angle;
    [ExternalOnly] public float GetLastAimingDistance() => aim.distance;
}
