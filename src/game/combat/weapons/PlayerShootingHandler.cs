namespace Grimsquad.Combat;

/// <summary>
/// The gun of the player and of his squad-mates. The player's fires the bursts that his trigger starts, a mate's fires by itself.
/// </summary>
public sealed partial class PlayerShootingHandler : ShootingHandler
{
    private PlayerController? _playerController;
    private ThirdPersonCharacter? _motor;
    private Action? _recoil; // stored, so that shots allocate nothing

    /// <summary>Whether a squad-mate carries it, not the player.</summary>
    private bool _isMatesGun;

    /// <summary>Share of the range in which the player's gun finds targets itself.</summary>
    private readonly float _reachUnaided = SWRVE.GetResourceAttribute("Aim", "UnaidedReach", 1f);

    private static GameData game => GameData.Instance;

    /// <summary>The player's gun only fires bursts, also with automatic fire, because each burst uses ammunition.</summary>
    public PlayerShootingHandler() => allowAttack = false;

    /// <summary>The order of the player's trigger for this frame. Squad-mates' guns get none.</summary>
    internal TriggerOrder order { private get; set; }

    /// <summary>Makes it a squad-mate's gun: it fires at targets in range, whatever the player does with his trigger.</summary>
    public void setAutoAttack(bool isAuto) => _isMatesGun = isAuto;

    /// <summary>Allows or forbids a squad-mate's gun to fire at targets in range.</summary>
    public void setAllowAttack(bool isAllowed) => allowAttack = isAllowed;

    /// <summary>Whether the gun points at its target.</summary>
    public override bool isAllowedAttackAngle() => base.isAllowedAttackAngle() && !order.isTurning;

    /// <summary>Range of the search for targets, which may be shorter than the gun's own.</summary>
    internal override float searchRange => getRange() * (_isMatesGun ? 1 : _reachUnaided);

    public override float getFirerateModifier() => 1;

    public override float getReloadTime() => Cheats.reloadCheat ? 0 : base.getReloadTime();

    /// <summary>Time when a shot last hurt somebody.</summary>
    public float lastHitTimestamp { get; private set; } = -1;
    public override void enemyHit() => lastHitTimestamp = Time.now;

    protected override void Awake()
    {
        weaponId = game.getActiveWeapon().id;
        base.Awake();
        if (game.run.data.mission is { } mission && mission.preferedCharacter == game.Player.selectedCharacterId)
            _weaponDamageModifier = 2;
    }

    protected override void Start()
    {
        _animator = Get<Animator>();
        base.Start();
        _playerController = Get<PlayerController>();
        _motor = Get<ThirdPersonCharacter>();
        if (isWarmingUp)
            MachineGunInit();
        TakePerks();
    }

    protected override void OnEnable() => _animator?.SetInt(WeaponType, (int)weaponId);

    protected override void OnDisable()
    {
        base.OnDisable();
        _weaponAnimator?.isFiring = false;
        setTarget(null);
        StopLongSound();
        ResetWarmUp();
        _sounds?.StopHum(hasTurningBarrels: false);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Fight.Instance?.onEnemyDeath -= reduceCooldownForKilling;
    }

    public override void reset()
    {
        base.reset();
        ResetWarmUp();
    }

    protected override void Update()
    {
        updateBerserkAuraStatus();
        base.Update();
        attackEnded(); // each shot counts as the first, so that it spreads as little as at the start of the weapon's curve
        bool isEmpty = isMagEmpty();
        _weaponAnimator?.isFiring = _isFiring && !isEmpty;
        if (!isStreaming)
            StopLongSound();
        if (!_isFiring && isEmpty)
            playerWeaponEmptyMag();
    }

    protected override void LateUpdate()
    {
        if (isWarmingUp)
            UpdateWarmUp();
    }

    /// <summary>Tells the player that the magazine is empty. Until it is reloaded, further calls do nothing.</summary>
    public void playerWeaponEmptyMag() => AmmoHandler?.SayEmpty();

    // A shot

    protected override void playAttackSound()
    {
        if (isMagEmpty())
            return;
        PlayShot();
        if (_specs!.recoilForce > 0)
            CallLater(_specs.recoilDelay, _recoil ??= PlayerRecoil);
    }

    /// <summary>Pushes the player back after a shot.</summary>
    private void PlayerRecoil()
    {
        float force = _specs!.recoilForce * (BigRecoilActive ? _specs.recoilPowerShotForceMultiplier : 1);
        BigRecoilActive = false;
        _motor?.Recoil(-transform.forward * force);
    }

    public override BulletHandler SpawnedEnemyHandlerBullet(Hit hit, float bulletForce, SceneObject bullet, int number)
    {
        if (!_isMatesGun) // the player's statistics don't include his mates
            game.recordShootFromGun();
        var fired = base.SpawnedEnemyHandlerBullet(hit with { weapon = weaponId }, bulletForce, bullet, number);
        if (bullet.Get<SelfExploder>() is not { } exploder)
            return fired;
        if (fired.MovementHandler is LinearMovementHandler flight)
            exploder.lifeTime = Vector3.Distance(FindMuzzle(), getTarget()?.transform.position ?? GetPointAhead()) / flight.speed;
        if (isTrial)
            fired.noDirectDamage = false;
        return fired;
    }
}
