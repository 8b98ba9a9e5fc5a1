namespace Grimsquad.Combat;

/// <summary>
/// Finds a target and turns the gun to it while the player doesn't aim himself. The gun only fires once it points there, and sways more the
/// longer it fires without a pause. The aim line shows this, so players learn to fire short bursts. The settings <c>Aim.UnaidedTurn</c> and
/// <c>Aim.UnaidedSway</c> say how much.
/// </summary>
public sealed partial class TargetAimJoystickHandler
{
    /// <summary>Seconds of steady fire, seconds until the sway is full, and the factor by which it recovers faster.</summary>
    private const float SteadySeconds = 0.8f, MostSeconds = 3, Recovery = 2.5f;
    private const float AdviceSeconds = 5;

    /// <summary>Radians a second of the two swings that add up to the sway.</summary>
    private const float Swing = 7, SlowSwing = 3.1f;

    /// <summary>Degrees a second.</summary>
    private readonly float _turnSpeed = SWRVE.GetResourceAttribute("Aim", "UnaidedTurn", 720f);

    /// <summary>Largest sway to each side, in degrees.</summary>
    private readonly float _sway = SWRVE.GetResourceAttribute("Aim", "UnaidedSway", 0f);

    private float _unaidedHeading, _strain;
    private bool _isUnaided;

    /// <summary>Whether shots follow the turning gun instead of going straight to the target.</summary>
    public bool isFollowing { get; private set; }

    /// <summary>Whether the gun still turns to the target that it has found. It holds its fire until it points there.</summary>
    public bool isTurning { get; private set; }

    /// <summary>Whether the gun points at an enemy that it doesn't fire at, because he is out of range.</summary>
    public bool isTooFar { get; private set; }

    /// <summary>How much the gun sways, from 0 to 1.</summary>
    public float unsteadiness => _isUnaided && _sway > 0 ? Math.Clamp((_strain - SteadySeconds) / (MostSeconds - SteadySeconds), 0, 1) : 0;

    /// <summary>
    /// While no enemy is in reach, a player who leaves the aim to the gun doesn't fire, but turns to the nearest enemy. A blade still
    /// swings once for each press; after that it waits for an enemy, because each blow holds the player's feet.
    /// </summary>
    /// <returns>Whether the trigger is pulled and there is nothing to attack.</returns>
    private bool LookOut(bool isWanted)
    {
        bool isLooking = isWanted && (isMelee || (isMouseIdle && !isAimed))
            && !isMagEmpty && !(isMelee && Time.now <= _pointerDownTime + Patience)
            && GetInteractable() && !_attackHandler.GetFireBurstInProgress()
            && (isMelee ? _playerController.findTarget() : _attackHandler.getClosestTarget()) == null;
        if (isLooking)
            StopFire();
        return isLooking;
    }

    /// <summary>Turns the player to his gun's target, or to the nearest enemy if there is nothing to attack.</summary>
    private void TurnUnaided(bool isPulled, bool isLooking)
    {
        isFollowing = isPulled && !isLooking && !isAimed && !isMelee && GetInteractable() && FindTarget();
        if (isFollowing && _isFiring)
            Strain();
        else if (!_pointerIsDown)
            _strain = MathF.Max(0, _strain - Recovery * Time.delta);
        var here = _playerController.transform.position;
        var target = isFollowing ? _attackHandler.getTarget()
            : isLooking && !isMelee ? LevelInfo.Instance?.findClosestPriorityAdjusted(here, HealthType.TYPE_HOSTILE) : null;
        isTurning = isTooFar = false;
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
        float turn = Headings.Between(_unaidedHeading, Headings.Of(way)), most = _turnSpeed * Time.delta;
        isTurning = isFollowing && MathF.Abs(turn) > most;
        isTooFar = !isFollowing && way.Length() > _attackHandler.searchRange;
        _unaidedHeading += Math.Clamp(turn, -most, most);
        float sway = _sway * unsteadiness * (MathF.Sin(Swing * Time.now) + MathF.Sin(SlowSwing * Time.now)) / 2;
        _playerController.SetAiming(true, _unaidedHeading + sway, way.Length() / Reach, canShoot: isFollowing && !isMagEmpty,
            _attackHandler.searchRange);
    }

    /// <summary>Finds the gun's next target. It keeps the last one while it turns or fires.</summary>
    private bool FindTarget()
    {
        if (!HasLivingTarget() || !(isTurning || _isFiring || _attackHandler.isFiring()))
            _attackHandler.setClosestTarget();
        return HasLivingTarget();
    }

    /// <summary>Adds to the sway. With automatic fire it stays lower, because the player can't release the trigger.</summary>
    private void Strain()
    {
        _strain = MathF.Min(_pointerIsDown ? MostSeconds : (SteadySeconds + MostSeconds) / 2, _strain + Time.delta);
        if (_sway > 0 && _strain == MostSeconds)
            _playerController.Get<IngameTextHandler>()?.showAside(Localizer.text("PLAYER_GUN_SWAYS"), AdviceSeconds, most: 1);
    }
}
