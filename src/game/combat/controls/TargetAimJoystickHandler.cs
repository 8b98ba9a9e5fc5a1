namespace Grimsquad.Combat;

/// <summary>The part of aiming and shooting that a tutorial teaches. It is only recorded.</summary>
public enum EAimMode { AIM_MODE_BOTH, AIM_MODE_SHOT_ONLY, AIM_MODE_AIM_ONLY, AIM_MODE_NO_ACTION }

/// <summary>
/// The player's aim and trigger. The weapon in hand fires bursts for as long as the trigger is held; each burst runs to its end. Shots go
/// where the mouse or the stick aims, or else to a target that the weapon finds itself.
/// </summary>
[Order(-10)]
public sealed partial class TargetAimJoystickHandler : Component
{
    private const float None = -1;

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
    private bool _pointerIsDown, _isFiring;
    private bool _interactable = true, _evacuationStarted;

    /// <summary>
    /// Whether the magazine ran dry while the trigger was held. Only a new press fires before the magazine is full again.
    /// </summary>
    private bool _ranDry;

    /// <summary>
    /// Whether the trigger was pulled while the player can't fire yet, such as in the air. If it is still held when he can, it counts.
    /// </summary>
    private bool _pressWaits;
    private bool _firstShotTriggered, _automaticFireTriggered;
    private bool _automaticFireTriggerFeatureIsOn = true;
    private float _pointerDownTime = None, _fireStartTime = None, _waitsUntil, _gripsUntil;
    private int _clickCount;
    private EAimMode _currentAimMode;

    /// <summary>Seconds after which a press counts as held.</summary>
    public float AutoAimTriggerTime;

    public static TargetAimJoystickHandler? Instance { get; private set; }

    private bool isMelee => _attackHandler.GetSpecs() is { isMeleeAttack: true };
    private bool isMagEmpty => !isMelee && _shootingHandler.isPlayerAmmoSystemAvailable && _shootingHandler.isMagEmpty();
    private bool hasZeroAmmo => isMagEmpty && _shootingHandler.AmmoHandler!.isSpent;
    private float burstTime => _attackHandler.GetSpecs()?.fireBurstTime ?? 0;
    private bool canFireGoOn => _attackHandler.GetFireBurstInProgress() || _attackHandler.HasFireBurstEnded() || !_firstShotTriggered;

    public void SetInteractable(bool isInteractable)
    {
        isAimed |= isInteractable && !_interactable; // the next frame aims the gun again, or ends the aim of the gear
        _interactable = isInteractable;
    }

    public bool GetInteractable() => _interactable && _playerController is not { isFrozen: true };

    /// <summary>Number of bursts fired.</summary>
    public int GetClickCount() => _clickCount;
    public void SetCurrentAimMode(EAimMode mode) => _currentAimMode = mode;

    /// <summary>Sets the handler of the weapon in hand.</summary>
    public void SetAttackHandler(AttackHandler handler) => _attackHandler = handler;

    public void ResetFiringState() => (_fireStartTime, _isFiring) = (None, false);

    /// <summary>Ends the current burst.</summary>
    public void CancelFiring()
    {
        if (_fireStartTime > None)
            StopFire();
    }

    /// <summary>Whether the trigger is held.</summary>
    public bool GetIsHolding() => _pointerIsDown && Time.now >= _pointerDownTime + AutoAimTriggerTime;

    /// <summary>Whether the trigger is held, by the player or automatically.</summary>
    public bool isTriggerPulled => GetIsHolding() || Time.now < _gripsUntil;

    /// <summary>Whether the burst's time is over but nothing has ended it yet.</summary>
    public bool ShouldFireBeStopped() =>
        _fireStartTime > None && Time.now >= _fireStartTime + burstTime && !_attackHandler.HasFireBurstEnded();

    /// <summary>Console command that switches automatic fire.</summary>
    public bool AutoFireTriggerCmd(string args)
    {
        ConsoleManager.getBoolFromArgs(args, ref _automaticFireTriggerFeatureIsOn);
        return _automaticFireTriggerFeatureIsOn;
    }

    /// <summary>Fires automatically, if that is switched on.</summary>
    public void AutomaticFireTrigger()
    {
        if (!_automaticFireTriggerFeatureIsOn)
            return;
        _automaticFireTriggered = true;
        FireTrigger();
    }

    public void OnPointerDown()
    {
        _pressWaits = !GetInteractable();
        if (!GetInteractable() || _evacuationStarted || _playerHealthHandler.isDead())
            return;
        if (hasZeroAmmo)
            _shootingHandler.AmmoHandler!.AnimateZeroAmmo();
        if (isMagEmpty)
            _shootingHandler.playerWeaponEmptyMag();
        // A held trigger fires again as soon as there is something to fire; a short press waits for a moment.
        (_pointerIsDown, _pointerDownTime, _waitsUntil, _ranDry) = (true, Time.now, Time.now + Patience, false);
    }

    public void OnPointerUp() => _pointerIsDown = false;

    /// <summary>Releases trigger and aim. The current burst runs to its end.</summary>
    public void CancelAiming()
    {
        _pressWaits |= _pointerIsDown; // a trigger that is still held counts when the player can fire again
        _pointerIsDown = _isFiring = false;
        StopAiming();
        _attackHandler.SetIsAutoAim(false);
    }

    protected override void Awake() => Instance = this;

    protected override void Start()
    {
        var player = Fight.Instance!.player!;
        _attackHandler ??= player.Get<AttackHandler>()!;
        _shootingHandler = player.Get<PlayerShootingHandler>()!;
        _playerHealthHandler = player.Get<HealthHandler>()!;
        _playerController = player.Get<PlayerController>()!;
        // A trigger that was pulled in the menu or while the mission loaded counts as soon as the player has landed.
        isMouseIdle = Input.IsDown(Key.Space);
        _pressWaits = isMouseIdle || Input.IsDown(PointerButton.Left) || Input.IsDown(PadButton.RightTrigger);
    }

    protected override void OnEnable()
    {
        if (Fight.Instance is not { } fight)
            return;
        fight.EvacuationStartedAction += OnEvacuationStarted;
        fight.WeaponSwitchAction += OnWeaponSwitched;
    }

    protected override void OnDisable()
    {
        if (Fight.Instance is not { } fight)
            return;
        fight.EvacuationStartedAction -= OnEvacuationStarted;
        fight.WeaponSwitchAction -= OnWeaponSwitched;
    }

    protected override void OnDestroy()
    {
        if (Instance == this)
            Instance = null;
    }

    protected override void Update()
    {
        if (Fight.Instance is { gameRunning: false })
        {
            _pressWaits |= Input.WasPressed(PointerButton.Left) || Input.WasPressed(PadButton.RightTrigger) || Input.WasPressed(Key.Space);
            return;
        }
        ReadDevices();
        if (!_isFiring && !isTurning && _attackHandler.HasFireBurstEnded() && !isTapping)
        {
            _attackHandler.setTarget(null);
            _shootingHandler.setTarget(null);
        }
        if (_fireStartTime > None && Time.now >= _fireStartTime + burstTime)
            StopFire();
        else if ((_fireStartTime > None ? _attackHandler.GetIsAutoAim() : isMelee && !isAimed && _attackHandler.HasFireBurstEnded())
            && !HasLivingTarget())
            _attackHandler.setClosestTarget();

        bool isWanted = GetIsHolding() || Time.now < _waitsUntil;
        bool isLooking = LookOut(isWanted);
        bool isAutomatic = !isWanted && FiresByItself();
        if (isAutomatic)
            _gripsUntil = Time.now + Grip;
        TurnUnaided(isWanted || isAutomatic || _isFiring, isLooking);
        if (isTurning && Time.now < _waitsUntil)
            _waitsUntil = Time.now + Patience;
        if (!isLooking && isWanted)
            Hold();
        else if (isAutomatic)
            AutomaticFireTrigger();
    }

    private void Hold()
    {
        _ranDry = isMagEmpty || (_ranDry && _shootingHandler.AmmoHandler is { isReady: false });
        if (canFireGoOn && !_ranDry)
        {
            FireTrigger();
            return;
        }
        _attackHandler.FireBurstHasEnded();
        StopFire();
    }

    /// <summary>Starts the next burst when the last one is over, and the weapon is ready and points at its target.</summary>
    private void FireTrigger()
    {
        if (isTurning || isMagEmpty || _attackHandler.GetFireBurstInProgress() || _attackHandler.isFiring())
            return;
        Fire();
    }

    private void Fire()
    {
        if (!_attackHandler.isTargetingAllowed() || isMagEmpty)
        {
            StopFire();
            return;
        }
        _clickCount++;
        GameData.Instance.countAttackButtonUse();
        bool isByHand = isAimed && !_automaticFireTriggered;
        _attackHandler.SetIsAutoAim(!isByHand);
        if (isByHand)
            AimAtSight();
        else if (!isFollowing && !(HasLivingTarget() && _attackHandler.isFiring()))
            _attackHandler.setClosestTarget();
        _waitsUntil = 0;
        _firstShotTriggered |= !isMelee;
        _isFiring = true;
        _attackHandler.setForceFire(true);
        _fireStartTime = _attackHandler.burstStart;
    }

    private void StopFire()
    {
        _isFiring = _automaticFireTriggered = false;
        _attackHandler.setForceFire(false);
        _attackHandler.SetIsAutoAim(false);
        _fireStartTime = None;
    }

    private bool HasLivingTarget() => _attackHandler.getTarget()?.Get<HealthHandler>() is { } health && !health.isDead();

    private void OnEvacuationStarted()
    {
        CancelAiming();
        _evacuationStarted = true;
    }

    private void OnWeaponSwitched() => _firstShotTriggered = false;
}
