namespace Grimsquad.Combat;

/// <summary>What the player's shots are for; tutorials allow less.</summary>
public enum EAimMode { AIM_MODE_BOTH, AIM_MODE_SHOT_ONLY, AIM_MODE_AIM_ONLY, AIM_MODE_NO_ACTION }

/// <summary>
/// The player's aim and trigger. Pressed, it fires the weapon in hand in bursts for as long as it is held; a burst once begun
/// runs to its end. Aimed by mouse or stick, shots go there; else the weapon finds its targets.
/// </summary>
[Order(-10)]
public sealed partial class TargetAimJoystickHandler : Component
{
    private const float None = -1;

    /// <summary>
    /// By the setting <c>Controls.PressesWait</c>, a press that comes too early, or ends within a frame, isn't lost: while the weapon isn't ready it counts
    /// for so long, and held on, it counts from when the player may fire; over an empty magazine it waits for a full one. By default only a trigger that is held fires,
    /// as soon as there is anything to fire.
    /// </summary>
    private const float Patience = 0.2f;

    /// <summary>Firing by itself, it keeps the trigger so long between one target and the next.</summary>
    private const float Grip = 0.4f;

    private AttackHandler _attackHandler = null!;
    private PlayerShootingHandler _shootingHandler = null!;
    private HealthHandler _playerHealthHandler = null!;
    private PlayerController _playerController = null!;
    private bool _pointerIsDown, _isHolding, _isFiring;
    private bool _interactable = true, _evacuationStarted;

    /// <summary>The magazine ran dry while the trigger was held. A new press doesn't wait for a full one.</summary>
    private bool _ranDry;

    /// <summary>Pressed while he may not fire yet, as in the air or while a pause ends: held on, it counts from when he may.</summary>
    private bool _pressWaits;
    private bool _firstShotTriggered, _automaticFireTriggered;
    private bool _automaticFireTriggerFeatureIsOn = true;
    private float _pointerDownTime = None, _fireStartTime = None, _waitsUntil, _gripsUntil;
    private int _clickCount;
    private EAimMode _currentAimMode;

    /// <summary>Held so long, a press counts as held.</summary>
    public float AutoAimTriggerTime;

    public static TargetAimJoystickHandler? Instance { get; private set; }

    private bool isMelee => _attackHandler.GetSpecs() is { isMeleeAttack: true };
    private bool isMagEmpty => !isMelee && _shootingHandler.isPlayerAmmoSystemAvailable && _shootingHandler.isMagEmpty();
    private bool hasZeroAmmo => isMagEmpty && _shootingHandler.AmmoHandler!.isSpent;
    private float burstTime => _attackHandler.GetSpecs()?.fireBurstTime ?? 0;
    private bool canFireGoOn => _attackHandler.GetFireBurstInProgress() || _attackHandler.HasFireBurstEnded() || !_firstShotTriggered;

    public void SetInteractable(bool isInteractable)
    {
        isAimed |= isInteractable && !_interactable; // gear may have been aimed meanwhile: the next frame aims the gun again, or lets him look ahead
        _interactable = isInteractable;
    }

    public bool GetInteractable() => _interactable && _playerController is not { isFrozen: true };

    /// <summary>How many bursts were fired.</summary>
    public int GetClickCount() => _clickCount;
    public void SetCurrentAimMode(EAimMode mode) => _currentAimMode = mode;

    /// <summary>For a weapon switch.</summary>
    public void SetAttackHandler(AttackHandler handler) => _attackHandler = handler;

    public void ResetFiringState() => (_fireStartTime, _isFiring) = (None, false);

    /// <summary>Ends a burst, if there is one.</summary>
    public void CancelFiring()
    {
        if (_fireStartTime > None)
            StopFire();
    }

    /// <summary>Whether the trigger is held down.</summary>
    public bool GetIsHolding() => _isHolding = _pointerIsDown && Time.now >= _pointerDownTime + AutoAimTriggerTime;

    /// <summary>Whether the player holds the trigger, or the weapon does so by itself.</summary>
    public bool isTriggerPulled => GetIsHolding() || Time.now < _gripsUntil;

    /// <summary>The burst has run its time, and nobody has ended it yet.</summary>
    public bool ShouldFireBeStopped() =>
        _fireStartTime > None && Time.now >= _fireStartTime + burstTime && !_attackHandler.HasFireBurstEnded();

    /// <summary>Switches that, for developers.</summary>
    public bool AutoFireTriggerCmd(string args)
    {
        ConsoleManager.getBoolFromArgs(args, ref _automaticFireTriggerFeatureIsOn);
        return _automaticFireTriggerFeatureIsOn;
    }

    /// <summary>Fires without a press, if that is allowed.</summary>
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
        {
            _shootingHandler.playerWeaponEmptyMag();
        }
        // Who keeps the trigger down fires again as soon as there is something to fire, and a short press waits a moment for it.
        (_pointerIsDown, _pointerDownTime, _waitsUntil, _ranDry) = (true, Time.now, Time.now + Patience, false);
    }

    /// <summary>Let go between two bursts, it fires one more if the weapon is just ready; by <c>Controls.PressesWait</c>, it ends with the hand.</summary>
    public void OnPointerUp()
    {
        _pointerIsDown = false;
    }

    /// <summary>Lets go of trigger and aim. A burst that has begun runs on.</summary>
    public void CancelAiming()
    {
        _pressWaits |= _pointerIsDown; // who still holds the trigger when he may shoot again means it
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
            _pressWaits |= (Input.WasPressed(PointerButton.Left) || Input.WasPressed(PadButton.RightTrigger) || Input.WasPressed(Key.Space));
            return;
        }
        ReadDevices();
        if (!_isFiring && _attackHandler.HasFireBurstEnded() && !isTapping)
        {
            _attackHandler.setTarget(null);
            _shootingHandler.setTarget(null);
        }
        if (_fireStartTime > None && Time.now >= _fireStartTime + burstTime)
            StopFire();
        else if ((_fireStartTime > None ? _attackHandler.GetIsAutoAim() : isMelee && !isAimed && _attackHandler.HasFireBurstEnded()) && !HasLivingTarget())
            _attackHandler.setClosestTarget();

        bool isWanted = GetIsHolding() || Time.now < _waitsUntil;
        bool isLooking = LookOut(isWanted);
        if (!isLooking && isWanted)
            Hold();
        else if (!isWanted && FiresByItself())
        {
            _gripsUntil = Time.now + Grip;
            AutomaticFireTrigger();
        }
        TurnUnaided(isLooking);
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

    /// <summary>Begins the next burst once the last one is over and the weapon ready.</summary>
    private void FireTrigger()
    {
        if (isMagEmpty || _attackHandler.GetFireBurstInProgress() || _attackHandler.GetIsFiring())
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
        else if (_attackHandler.isTargetingAllowed() && !(HasLivingTarget() && _attackHandler.isFiring()))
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
