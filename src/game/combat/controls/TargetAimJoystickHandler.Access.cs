namespace Grimsquad.Combat;

/// <summary>What others ask of the trigger, and how they hold it.</summary>
public sealed partial class TargetAimJoystickHandler
{
    /// <summary>Seconds in which players read what they have found.</summary>
    private const float ReadingSeconds = 3;

    [ExternalOnly] private EAimMode _currentAimMode;

    /// <summary>Locks the trigger or releases it. It works again when all callers have released it.</summary>
    public void SetInteractable(bool isInteractable, string id = "")
    {
        bool wasLocked = _lock.isHeld;
        _lock.Set(!isInteractable, id);
        if (wasLocked && !_lock.isHeld)
            _aim.Renew();
    }

    /// <summary>Releases trigger and aim. The current burst runs to its end.</summary>
    public void CancelAiming()
    {
        _press.Release();
        _aim.Stop();
        _weapon.SetIsAutoAim(false);
    }

    private void OnEvacuationStarted()
    {
        CancelAiming();
        _evacuationStarted = true;
    }

    /// <summary>
    /// Lets the player read what he has found before a trigger that he still holds spends it. A new press fires at once.
    /// </summary>
    public void SpareFoundWeapon()
    {
        ResetFiringState();
        _sparesUntil = Time.now + ReadingSeconds;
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
    public bool GetIsAimed() => _aim.isOn;
    [ExternalOnly] public float GetLastAimingAngle() => _aim.angle;
    [ExternalOnly] public float GetLastAimingDistance() => _aim.distance;

    /// <inheritdoc cref="PlayerAim.FindLine"/>
    internal (Vector3 start, Vector3 way) FindLine() => _aim.FindLine();

    /// <inheritdoc cref="LineOfFire.length"/>
    public float lineLength => _line.length;

    /// <inheritdoc cref="LineOfFire.isBlocked"/>
    public bool isLineBlocked => _line.isBlocked;

    /// <inheritdoc cref="PlayerAim.isMouseIdle"/>
    public bool isMouseIdle => _aim.isMouseIdle;

    /// <inheritdoc cref="PlayerAim.isMouseUsed"/>
    public bool isMouseUsed => _aim.isMouseUsed;

    /// <inheritdoc cref="PlayerAim.isLeftToGun"/>
    internal bool isLeftToGun => _aim.isLeftToGun;

    /// <inheritdoc cref="TriggerPress.time"/>
    internal float pressTime => _press.time;

    /// <inheritdoc cref="UnaidedAim.refusal"/>
    public string? refusal => _unaidedAim.refusal;

    /// <inheritdoc cref="UnaidedAim.unsteadiness"/>
    public float unsteadiness => _unaidedAim.unsteadiness;
}
