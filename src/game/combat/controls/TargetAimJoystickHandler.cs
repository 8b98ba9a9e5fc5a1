namespace Grimsquad.Combat;

/// <summary>The part of aiming and shooting that a tutorial teaches. It is only recorded.</summary>
public enum EAimMode { AIM_MODE_BOTH, AIM_MODE_SHOT_ONLY, AIM_MODE_AIM_ONLY, AIM_MODE_NO_ACTION }

/// <summary>
/// The player's trigger. While it is held, it starts one burst of the weapon in hand after the other; each burst runs to its end. Shots go
/// where the player aims (<see cref="PlayerAim"/>), or else to a target that the weapon finds itself (<see cref="UnaidedAim"/>).
/// </summary>
[Order(-10)]
public sealed class TargetAimJoystickHandler : Component
{
    /// <summary>Watch: turn to an enemy who is out of reach, and hold the fire.</summary>
    private enum Intent { Rest, Watch, Fire, FireByItself }

    /// <summary>
    /// Seconds that a press waits for the weapon to be ready, so that a press that is early or shorter than a frame isn't lost.
    /// </summary>
    private const float Patience = 0.2f;

    /// <summary>Seconds that automatic fire holds the trigger between two targets.</summary>
    private const float Grip = 0.4f;

    private AttackHandler _attackHandler = null!;
    private PlayerShootingHandler _shootingHandler = null!;
    private HealthHandler _playerHealthHandler = null!;
    private PlayerController _playerController = null!;
    private PlayerAim _aim = null!;
    private UnaidedAim _unaidedAim = null!;

    private bool _pointerIsDown;

    /// <summary>
    /// Whether the trigger was pulled while the player can't fire yet, such as in the air. If it is still held when he can, it counts.
    /// </summary>
    private bool _pressWaits;
    private float _pointerDownTime = -1;

    /// <summary>Until when a short press counts, and until when automatic fire holds the trigger.</summary>
    private float _waitsUntil, _gripsUntil;

    /// <summary>
    /// Whether the gun has run dry since the last press. Only a new press fires before the magazine is full again, because each burst
    /// interrupts the reload.
    /// </summary>
    private bool _ranDry;
    private bool _interactable = true, _evacuationStarted;
    private bool _automaticFireTriggerFeatureIsOn = true;
    private int _clickCount;
    private EAimMode _currentAimMode;

    /// <summary>Seconds after which a press counts as held.</summary>
    public float AutoAimTriggerTime;

    private static GameData game => GameData.Instance;

    public static TargetAimJoystickHandler? Instance { get; private set; }

    private bool isMelee => _attackHandler.GetSpecs() is { isMeleeAttack: true };
    private bool isMagEmpty => !isMelee && _shootingHandler.isMagEmpty();

    private bool isInBurst => _attackHandler.isInBurst;

    /// <summary>Whether the control scheme fires at all targets in range.</summary>
    private static bool hasAutomaticFire => game.getControlsType() != ControlsType.CONTROLS_STICK_ATTACK_BUTTON;

    /// <summary>Whether the mouse walks instead of aiming.</summary>
    private static bool isTapping => game.getControlsType() == ControlsType.CONTROLS_TAP;

    protected override void Awake()
    {
        Instance = this;
        var player = Fight.Instance!.player!;
        _attackHandler = _shootingHandler = player.Get<PlayerShootingHandler>()!;
        _playerHealthHandler = player.Get<HealthHandler>()!;
        _playerController = player.Get<PlayerController>()!;
        _aim = new(_playerController, _shootingHandler);
        _unaidedAim = new(_playerController);
    }

    protected override void Start()
    {
        _aim.isMouseIdle = Input.IsDown(Key.Space);
        // A trigger that was pulled in the menu or while the mission loaded counts as soon as the player has landed.
        _pressWaits = Input.IsDown(Key.Space) || Input.IsDown(PointerButton.Left) || Input.IsDown(PadButton.RightTrigger);
    }

    protected override void OnEnable() => Fight.Instance?.EvacuationStartedAction += OnEvacuationStarted;

    protected override void OnDisable() => Fight.Instance?.EvacuationStartedAction -= OnEvacuationStarted;

    protected override void OnDestroy()
    {
        if (Instance == this)
            Instance = null;
    }

    protected override void Update()
    {
        if (Fight.Instance is { gameRunning: false })
            _pressWaits |= Input.WasPressed(PointerButton.Left) || Input.WasPressed(PadButton.RightTrigger) || Input.WasPressed(Key.Space);
        else
            AimAndFire();
        _shootingHandler.order = new(isTriggerPulled, isTurning, isFollowing);
    }

    private void AimAndFire()
    {
        ReadTrigger();
        // With automatic fire, the mouse only aims while the trigger is held.
        bool mayPoint = !isTapping && (_pointerIsDown || !hasAutomaticFire);
        _aim.Update(mayAim: GetInteractable() && !_evacuationStarted && !_playerHealthHandler.isDead(), mayPoint, canShoot: !isMagEmpty);
        if (ShouldFireBeStopped())
            CancelFiring();
        else
            UpdateTarget();

        _ranDry = !isMelee && (isMagEmpty || (_ranDry && _shootingHandler.AmmoHandler is { isReady: false }));
        var intent = ChooseIntent();
        TurnUnaided(intent);
        if (isTurning && Time.now < _waitsUntil)
            _waitsUntil = Time.now + Patience; // a short press still counts after the turn
        if (intent == Intent.Fire)
        {
            FireByHand();
        }
        else if (intent == Intent.FireByItself)
        {
            _gripsUntil = Time.now + Grip;
            AutomaticFireTrigger();
        }
    }

    private void ReadTrigger()
    {
        bool isKeyDown = !Interface.isTyping && Input.IsDown(Key.Space);
        bool isPressed = Input.WasPressed(PadButton.RightTrigger) || (isKeyDown && Input.WasPressed(Key.Space));
        bool isHeld = Input.IsDown(PadButton.RightTrigger) || isKeyDown;
        // Right after a pause the pointer is still over the pause menu.
        if (!isTapping && (_pressWaits || !Interface.isPointerOver))
        {
            isPressed |= Input.WasPressed(PointerButton.Left);
            isHeld |= Input.IsDown(PointerButton.Left);
        }
        _pressWaits &= isHeld;
        if (isPressed || (_pressWaits && GetInteractable()))
            OnPointerDown();
        _pointerIsDown &= isHeld;
    }

    private void OnPointerDown()
    {
        _pressWaits = !GetInteractable();
        if (_pressWaits || _evacuationStarted || _playerHealthHandler.isDead())
            return;
        if (isMagEmpty)
        {
            if (_shootingHandler.AmmoHandler!.isSpent)
                _shootingHandler.AmmoHandler.AnimateZeroAmmo();
            _shootingHandler.playerWeaponEmptyMag();
        }
        // A held trigger fires again as soon as there is something to fire; a short press waits for a moment.
        _pointerIsDown = true;
        _pointerDownTime = Time.now;
        _waitsUntil = Time.now + Patience;
        _ranDry = false;
    }

    /// <summary>What the player wants of his weapon in this frame. With automatic fire, it also looks for a target.</summary>
    private Intent ChooseIntent()
    {
        if (GetIsHolding() || Time.now < _waitsUntil)
            return WaitsForEnemy() ? Intent.Watch : Intent.Fire;
        bool mayFireByItself = hasAutomaticFire && GetInteractable() && !_ranDry && !_playerHealthHandler.isDead();
        if (!mayFireByItself)
            return Intent.Rest;
        if (!HasLivingTarget() && !_attackHandler.isFiring())
            _attackHandler.setClosestTarget();
        return HasLivingTarget() && _attackHandler.isInAttackRange() ? Intent.FireByItself : Intent.Rest;
    }

    /// <summary>
    /// While no enemy is in reach, a player who leaves the aim to the gun doesn't fire, but turns to the nearest enemy. A blade still
    /// swings once for each press; after that it waits for an enemy, because each blow holds the player's feet.
    /// </summary>
    private bool WaitsForEnemy()
    {
        if (isMagEmpty || !GetInteractable() || isInBurst)
            return false;
        if (isMelee)
            return Time.now > _pointerDownTime + Patience && _playerController.findTarget() == null;
        return isMouseIdle && !_aim.isOn && _attackHandler.getClosestTarget() == null;
    }

    private void FireByHand()
    {
        if (_ranDry)
            CancelFiring();
        else
            FireTrigger(_aim.isOn);
    }

    /// <summary>Fires automatically, if that is switched on.</summary>
    public void AutomaticFireTrigger()
    {
        if (_automaticFireTriggerFeatureIsOn)
            FireTrigger(isAimed: false);
    }

    /// <summary>Starts the next burst when the last one is over, and the weapon is ready and points at its target.</summary>
    private void FireTrigger(bool isAimed)
    {
        if (isInBurst || isTurning || isMagEmpty || _attackHandler.isFiring())
            return;
        if (!_attackHandler.isTargetingAllowed())
        {
            CancelFiring(); // a gun that has to warm up first looks for a new target in the next frame
            return;
        }
        _clickCount++;
        game.countAttackButtonUse();
        _attackHandler.SetIsAutoAim(!isAimed);
        if (isAimed)
            _attackHandler.setTarget(_aim.FindTarget(_attackHandler.GetSpecs()!));
        else if (!isFollowing)
            _attackHandler.setClosestTarget();
        _waitsUntil = 0;
        _attackHandler.setForceFire(true);
    }

    /// <summary>Whether the burst's time is over, so that it has to be ended now.</summary>
    public bool ShouldFireBeStopped() => _attackHandler.burstState == BurstState.TimeUp;

    /// <summary>Ends the current burst.</summary>
    public void CancelFiring()
    {
        _attackHandler.FireBurstHasEnded();
        _attackHandler.SetIsAutoAim(false);
    }

    /// <summary>Ends the burst of a weapon that is put away.</summary>
    public void ResetFiringState()
    {
        if (isInBurst)
            CancelFiring();
    }

    /// <summary>Sets the handler of the weapon in hand.</summary>
    public void SetAttackHandler(AttackHandler handler) => _attackHandler = handler;

    // Target and direction

    /// <summary>Drops the target between bursts, and replaces one that has died if the weapon aims by itself.</summary>
    private void UpdateTarget()
    {
        bool isBetweenBursts = _attackHandler.HasFireBurstEnded();
        if (isBetweenBursts && !isTurning && !isTapping)
            _attackHandler.setTarget(null);
        bool findsTarget = isBetweenBursts ? isMelee && !_aim.isOn : _attackHandler.GetIsAutoAim();
        if (findsTarget && !HasLivingTarget())
            _attackHandler.setClosestTarget();
    }

    /// <summary>Turns the player to his gun's target, or to the nearest enemy if there is nothing to attack.</summary>
    private void TurnUnaided(Intent intent)
    {
        bool isAttacking = intent is Intent.Fire or Intent.FireByItself || isInBurst;
        bool isFollowing = isAttacking && !isMelee && !_aim.isOn && GetInteractable() && FindTarget();
        _unaidedAim.Tire(isFiring: isFollowing && isInBurst, GetIsHolding());
        if (isFollowing)
            _unaidedAim.Follow(_attackHandler, canShoot: !isMagEmpty);
        else if (intent == Intent.Watch && !isMelee && FindNearestEnemy() is { } enemy)
            _unaidedAim.Watch(_attackHandler, enemy);
        else
            _unaidedAim.Stop(_aim.isOn);
    }

    /// <summary>Finds the gun's next target. It keeps the last one while it turns or fires.</summary>
    private bool FindTarget()
    {
        if (!HasLivingTarget() || !(isTurning || isInBurst || _attackHandler.isFiring()))
            _attackHandler.setClosestTarget();
        return HasLivingTarget();
    }

    private SceneObject? FindNearestEnemy() =>
        LevelInfo.Instance?.findClosestPriorityAdjusted(_playerController.transform.position, HealthType.TYPE_HOSTILE);

    private bool HasLivingTarget() => _attackHandler.getTarget()?.Get<HealthHandler>() is { } health && !health.isDead();

    // Who may pull the trigger

    public bool GetInteractable() => _interactable && _playerController is not { isFrozen: true };

    public void SetInteractable(bool isInteractable)
    {
        if (isInteractable && !_interactable)
            _aim.Renew();
        _interactable = isInteractable;
    }

    /// <summary>Releases trigger and aim. The current burst runs to its end.</summary>
    public void CancelAiming()
    {
        _pressWaits |= _pointerIsDown; // a trigger that is still held counts when the player can fire again
        _pointerIsDown = false;
        _aim.Stop();
        _attackHandler.SetIsAutoAim(false);
    }

    private void OnEvacuationStarted()
    {
        CancelAiming();
        _evacuationStarted = true;
    }

    /// <summary>Console command that switches automatic fire.</summary>
    public bool AutoFireTriggerCmd(string args)
    {
        ConsoleManager.getBoolFromArgs(args, ref _automaticFireTriggerFeatureIsOn);
        return _automaticFireTriggerFeatureIsOn;
    }

    // What others ask

    /// <summary>Whether the player holds the trigger.</summary>
    public bool GetIsHolding() => _pointerIsDown && Time.now >= _pointerDownTime + AutoAimTriggerTime;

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

    /// <inheritdoc cref="UnaidedAim.isFollowing"/>
    public bool isFollowing => _unaidedAim.isFollowing;

    /// <inheritdoc cref="UnaidedAim.isTurning"/>
    public bool isTurning => _unaidedAim.isTurning;

    /// <inheritdoc cref="UnaidedAim.isTooFar"/>
    public bool isTooFar => _unaidedAim.isTooFar;

    /// <inheritdoc cref="UnaidedAim.unsteadiness"/>
    public float unsteadiness => _unaidedAim.unsteadiness;
}
