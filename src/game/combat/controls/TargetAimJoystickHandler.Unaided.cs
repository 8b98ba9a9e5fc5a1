namespace Grimsquad.Combat;

/// <summary>
/// What the gun does while nobody aims: it turns to its targets by itself, slower than a hand would, and the longer it fires without a
/// pause, the more it sways. The aim line shows it, and so a player learns to fire short bursts. Settings say how much; by default it is at once, and exact.
/// </summary>
public sealed partial class TargetAimJoystickHandler
{
    /// <summary>So many seconds of fire are steady, and after so many it sways most. Whoever lets go of the trigger is steady again sooner.</summary>
    private const float SteadySeconds = 0.8f, MostSeconds = 3, Recovery = 2.5f;
    private const float AdviceSeconds = 5;

    /// <summary>Radians a second of the two swings that make the sway. They never meet for long.</summary>
    private const float Swing = 7, SlowSwing = 3.1f;

    /// <summary>Degrees a second; 0 is at once.</summary>
    private readonly float _turnSpeed = SWRVE.GetResourceAttribute("Aim", "UnaidedTurn", 0f);

    /// <summary>Degrees to either side at most.</summary>
    private readonly float _sway = SWRVE.GetResourceAttribute("Aim", "UnaidedSway", 0f);

    private float _unaidedHeading, _strain;
    private bool _isUnaided;

    /// <summary>Shots go where the gun looks, not to whom it turns to.</summary>
    public bool isFollowing { get; private set; }

    /// <summary>How much the gun sways, from 0 to 1.</summary>
    public float unsteadiness => _isUnaided && _sway > 0 ? Math.Clamp((_strain - SteadySeconds) / (MostSeconds - SteadySeconds), 0, 1) : 0;

    /// <summary>
    /// By the setting <c>Controls.SparesShots</c>, whoever leaves the aim to the gun wastes no shot: while nobody is in its reach, he only turns to the nearest of the dead. False when
    /// there is something to shoot at. The blade strikes once at nobody, also by hand: each blow holds his feet.
    /// </summary>
    private bool LookOut(bool isWanted)
    {
        bool isLooking = isWanted && (isMelee || (isMouseIdle && !isAimed)) && !isMagEmpty && !(isMelee && Time.now <= _pointerDownTime + Patience) && GetInteractable() && !_attackHandler.GetFireBurstInProgress()
            && (isMelee ? _playerController.findTarget() : _attackHandler.getClosestTarget()) == null;
        if (isLooking)
            StopFire();
        return isLooking;
    }

    /// <summary>Turns the gun to its target, or to the nearest of the dead while he looks out.</summary>
    private void TurnUnaided(bool isLooking)
    {
        isFollowing = !isLooking && (_turnSpeed > 0 || _sway > 0) && _isFiring && !isAimed && !isMelee && HasLivingTarget();
        if (isFollowing)
            Strain();
        else if (!_pointerIsDown)
            _strain = MathF.Max(0, _strain - Recovery * Time.delta);
        var here = _playerController.transform.position;
        var target = isFollowing ? _attackHandler.getTarget() : isLooking && !isMelee ? LevelInfo.Instance?.findClosestPriorityAdjusted(here, HealthType.TYPE_HOSTILE) : null;
        if (target == null)
        {
            if (_isUnaided && !isAimed)
                _playerController.SetAiming(false, 0, 0, canShoot: false);
            _isUnaided = false;
            return;
        }
        if (!_isUnaided)
            _unaidedHeading = _playerController.transform.heading;
        _isUnaided = true;
        var way = (target.transform.position - here) with { Y = 0 };
        float turn = Headings.Between(_unaidedHeading, Headings.Of(way)), most = _turnSpeed > 0 ? _turnSpeed * Time.delta : 180;
        _unaidedHeading += Math.Clamp(turn, -most, most);
        float sway = _sway * unsteadiness * (MathF.Sin(Swing * Time.now) + MathF.Sin(SlowSwing * Time.now)) / 2;
        _playerController.SetAiming(true, _unaidedHeading + sway, way.Length() / Reach, canShoot: isFollowing);
    }

    /// <summary>Where the weapon fires by itself, nobody can let go of it; there it sways less.</summary>
    private void Strain()
    {
        _strain = MathF.Min(_pointerIsDown ? MostSeconds : (SteadySeconds + MostSeconds) / 2, _strain + Time.delta);
        if (_sway > 0 && _strain == MostSeconds)
            _playerController.Get<IngameTextHandler>()?.showAside(Localizer.text("PLAYER_GUN_SWAYS"), AdviceSeconds, most: 1);
    }
}
