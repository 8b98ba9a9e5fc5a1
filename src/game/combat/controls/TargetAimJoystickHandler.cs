namespace Grimsquad.Combat;

/// <summary>The part of aiming and shooting that a tutorial teaches. It is only recorded.</summary>
public enum EAimMode { AIM_MODE_BOTH, AIM_MODE_SHOT_ONLY, AIM_MODE_AIM_ONLY, AIM_MODE_NO_ACTION }

/// <summary>
/// The player's trigger. While it is held, it starts one burst of the weapon in hand after the other; each burst runs to its end. Shots go
/// where the player aims (<see cref="PlayerAim"/>), or else to a target that the weapon finds itself (<see cref="UnaidedAim"/>).
/// </summary>
[Order(-10)] // runs before the weapons, which carry out its orders in the same frame
public sealed partial class TargetAimJoystickHandler : Component
{
    /// <summary>Watch: turn to an enemy who is out of reach, and hold the fire.</summary>
    private enum Intent { Rest, Watch, Fire, FireByItself }

    /// <summary>Automatic fire holds the trigger meanwhile.</summary>
    private const float SecondsBetweenTargets = 0.4f;

    /// <summary>Seconds after which a press counts as held.</summary>
    [ExternalOnly] public float AutoAimTriggerTime;

    /// <summary>The weapon in hand: the gun or the blade.</summary>
    private AttackHandler _weapon = null!;
    private PlayerShootingHandler _gun = null!;
    private PlayerController _player = null!;
    private HealthHandler _health = null!;

    /// <summary>Until when automatic fire holds the trigger.</summary>
    private float _gripsUntil;

    /// <summary>
    /// Whether the gun has run dry, or the player has asked for a reload. A burst would interrupt that, so the trigger waits until the
    /// magazine is full.
    /// </summary>
    private bool _mustReload;
    private readonly SharedLock _lock = new();
    private bool _evacuationStarted;
    private bool _automaticFireTriggerFeatureIsOn = true;
    private int _clickCount;

    private static GameData game => GameData.Instance;

    public static TargetAimJoystickHandler? Instance { get; private set; }

    // The small classes, which each keep one subject

    public TriggerPress press { get; } = new();
    public PlayerAim aim { get; private set; } = null!;
    public UnaidedAim unaidedAim { get; private set; } = null!;
    public LineOfFire line { get; private set; } = null!;

    /// <summary>Whether the player holds the trigger.</summary>
    public bool GetIsHolding() => press.isDown && Time.now >= press.time + AutoAimTriggerTime;

    /// <summary>Whether the trigger is held, by the player or automatically.</summary>
    public bool isTriggerPulled => GetIsHolding() || Time.now < _gripsUntil;

    public bool GetInteractable() => !_lock.isHeld && _player is { isFrozen: false, isInPlay: true };

    private bool isMelee => _weapon.getSpecs() is { isMeleeAttack: true };
    private bool isMagEmpty => !isMelee && _gun.isMagEmpty();

    /// <summary>Whether the control scheme fires at all targets in range.</summary>
    private static bool hasAutomaticFire => game.Player.controlsType != ControlsType.CONTROLS_STICK_ATTACK_BUTTON;

    /// <summary>Whether the mouse walks instead of aiming.</summary>
    private static bool isTapping => game.Player.controlsType == ControlsType.CONTROLS_TAP;

    protected override void Awake()
    {
        Instance = this;
        var player = Fight.leader!;
        _weapon = _gun = player.Get<PlayerShootingHandler>()!;
        _health = player.Get<HealthHandler>()!;
        _player = player.Get<PlayerController>()!;
        aim = new(_player, _gun);
        unaidedAim = new(_player);
        _player.Get<Hints>()?.Add(new("PLAYER_GUN_SWAYS", () => unaidedAim.isSwaying)
        {
            isTrue = () => unaidedAim.isSwaying || unaidedAim.hasJustSwayed,
            isFollowed = () => aim.isOn && _weapon.isInBurst,
            helpsNow = true,
        });
        line = new(player.Get<ThirdPersonCharacter>()!);
    }

    protected override void Start()
    {
        aim.isMouseIdle = KeyMap.IsDown(Key.Space);
        press.NoteHeld();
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
            press.NotePressed();
        else
            AimAndFire();
        line.Update(_gun, endsAtAim: !aim.isOn);
        // A gamepad's aim finds a target beside the line.
        var marked = unaidedAim.isTurning || unaidedAim.refusal != null ? _gun.getTarget()
            : (aim.isOn && !isMelee ? aim.FindTarget(_gun.getSpecs()!) : null) ?? line.enemy ?? _gun.getTarget();
        _gun.order = new(isTriggerPulled, unaidedAim.isTurning, unaidedAim.isFollowing, marked);
    }

    private void AimAndFire()
    {
        bool canFire = GetInteractable() && !_evacuationStarted && !_health.isDead();
        if (press.Read(canFire, isMouseTrigger: !isTapping && Fight.Instance is not { isClickTaken: true }))
            OnPointerDown();
        // With automatic fire, the mouse only aims while the trigger is held.
        bool mayPoint = !isTapping && (press.isDown || !hasAutomaticFire);
        aim.Update(mayAim: canFire, mayPoint, canShoot: !isMagEmpty, isFiring: press.isWaiting || _weapon.isInBurst,
            hasTarget: _weapon.hasLivingTarget);
        if (ShouldFireBeStopped())
            CancelFiring();
        else
            UpdateTarget();

        _mustReload = !isMelee && (isMagEmpty || _gun.AmmoHandler is { isAskedFor: true }
            || (_mustReload && _gun.AmmoHandler is { isReady: false }));
        var intent = ChooseIntent();
        TurnUnaided(intent);
        if (unaidedAim.isTurning)
            press.KeepWaiting();
        if (intent == Intent.Fire && !_mustReload)
        {
            FireTrigger(aim.isOn);
        }
        else if (intent == Intent.FireByItself)
        {
            _gripsUntil = Time.now + SecondsBetweenTargets;
            AutomaticFireTrigger();
        }
    }

    private void TurnUnaided(Intent intent)
    {
        bool isUnaided = !isMelee && !aim.isOn && GetInteractable();
        bool isAttacking = intent is Intent.Fire or Intent.FireByItself || _weapon.isInBurst || aim.isByKey;
        unaidedAim.Update(_weapon, isAimed: aim.isOn, follows: isUnaided && isAttacking, watches: isUnaided && intent == Intent.Watch,
            isHeld: GetIsHolding(), canShoot: !isMagEmpty);
    }

    /// <summary>Notes a new press. If the magazine is empty, it tells the player.</summary>
    private void OnPointerDown()
    {
        if (!isMagEmpty)
            return;
        if (_gun.AmmoHandler!.isSpent)
            _gun.AmmoHandler.AnimateZeroAmmo();
        _gun.AmmoHandler.SayEmpty();
    }

    /// <summary>What the player wants of his weapon in this frame. With automatic fire, it also looks for a target.</summary>
    private Intent ChooseIntent()
    {
        if (GetIsHolding() || press.isWaiting)
            return WaitsForEnemy() ? Intent.Watch : Intent.Fire;
        bool mayFireByItself = hasAutomaticFire && GetInteractable() && !_mustReload && !_health.isDead();
        if (!mayFireByItself)
            return Intent.Rest;
        if (!isMelee)
            unaidedAim.FindTarget(_weapon);
        else if (!_weapon.hasLivingTarget && !_weapon.isFiring())
            _weapon.setClosestTarget();
        return _weapon.hasLivingTarget && _weapon.isInAttackRange() ? Intent.FireByItself : Intent.Rest;
    }

    /// <summary>
    /// While no enemy can be hit, a player who leaves the aim to the gun doesn't fire, but turns to the nearest enemy. A blade still
    /// swings once for each press; after that it waits for an enemy, because each blow holds the player's feet.
    /// </summary>
    private bool WaitsForEnemy()
    {
        if (isMagEmpty || !GetInteractable() || _weapon.isInBurst)
            return false;
        if (isMelee)
            return press.isLong && _player.findTarget() == null;
        return aim.isLeftToGun && !aim.isOn && unaidedAim.FindTarget(_weapon) == null;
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
        if (_weapon.isInBurst || unaidedAim.isTurning || isMagEmpty || !_weapon.isReady)
            return;
        if (!_weapon.mayAttack)
        {
            CancelFiring(); // a gun that has to warm up first looks for a new target in the next frame
            return;
        }
        _clickCount++;
        game.run.attackButtonUse++;
        _weapon.SetIsAutoAim(!isAimed);
        if (isAimed)
            _weapon.setTarget(aim.FindTarget(_weapon.getSpecs()!));
        else if (!unaidedAim.isFollowing) // such as while the player aims a piece of gear
            _weapon.setClosestTarget();
        press.StopWaiting();
        _weapon.StartBurst();
    }

    /// <summary>Whether the burst's time is over, so that it has to be ended now.</summary>
    public bool ShouldFireBeStopped() => _weapon.burstState == BurstState.TimeUp;

    /// <summary>Ends the current burst.</summary>
    public void CancelFiring() => _weapon.EndBurst();

    /// <summary>Drops the target between bursts. Only a blade that isn't aimed always turns to the nearest enemy.</summary>
    private void UpdateTarget()
    {
        if (_weapon.isBurstOver && !unaidedAim.isTurning && !isTapping)
            _weapon.setTarget(null);
        if (isMelee && !aim.isOn && !_weapon.hasLivingTarget)
            _weapon.setClosestTarget();
    }
}
