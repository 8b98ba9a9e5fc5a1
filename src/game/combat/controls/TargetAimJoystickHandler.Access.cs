namespace Grimsquad.Combat;

/// <summary>What others ask of the trigger, and how they hold it.</summary>
public sealed partial class TargetAimJoystickHandler
{
    private EAimMode _currentAimMode;

    /// <summary>Seconds after which a press counts as held.</summary>
    public float AutoAimTriggerTime;

    public bool GetInteractable() => _interactable && _player is not { isFrozen: true };

    public void SetInteractable(bool isInteractable)
    {
        if (isInteractable && !_interactable)
            _aim.Renew();
        _interactable = isInteractable;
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

    /// <summary>Whether the player holds the trigger.</summary>
    public bool GetIsHolding() => _press.isDown && Time.now >= _press.time + AutoAimTriggerTime;

    /// <summary>Whether the trigger is held, by the player or automatically.</summary>
    public bool isTriggerPulled => GetIsHolding() || Time.now < _gripsUntil;

    /// <summary>Number of bursts fired.</summary>
    public int GetClickCount() => _clickCount;
    public void SetCurrentAimMode(EAimMode mode) => _currentAimMode = mode;

    /// <summary>Whether the player aims himself.</summary>
    public bool GetIsAimed() => _aim.isOn;
    public float GetLastAimingAngle() => _aim.angle;
    public float GetLastAimingDistance() => _aim.distance;

    /// <summary>The point at an angle from the start. The distance is in lengths of <see cref="PlayerAim.Reach"/>.</summary>
    public static Vector3 GetLookAtAimPosition(Vector3 start, float angle, float distance) =>
        start + Headings.ToDirection(angle) * (PlayerAim.Reach * distance);

    /// <inheritdoc cref="PlayerAim.FindLine"/>
    internal (Vector3 start, Vector3 way) FindLine() => _aim.FindLine();

    /// <inheritdoc cref="PlayerAim.isMouseIdle"/>
    public bool isMouseIdle => _aim.isMouseIdle;

    /// <inheritdoc cref="PlayerAim.isLeftToGun"/>
    internal bool isLeftToGun => _aim.isLeftToGun;

    /// <inheritdoc cref="UnaidedAim.isFollowing"/>
    public bool isFollowing => _unaidedAim.isFollowing;

    /// <inheritdoc cref="UnaidedAim.isTurning"/>
    public bool isTurning => _unaidedAim.isTurning;

    /// <inheritdoc cref="UnaidedAim.isTooFar"/>
    public bool isTooFar => _unaidedAim.isTooFar;

    /// <inheritdoc cref="UnaidedAim.unsteadiness"/>
    public float unsteadiness => _unaidedAim.unsteadiness;
}
