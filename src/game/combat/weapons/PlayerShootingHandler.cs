using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>The gun of the player and of his squad-mates. Its strength comes from the leader's card.</summary>
public sealed partial class PlayerShootingHandler : ShootingHandler
{
    private const float ArmsLength = 1.5f;

    /// <summary>Share of health below which some characters do more damage and show an aura.</summary>
    public float lowHealthLimit;
    public Template? berserkAuraPrefab;

    private PlayerController? _playerController;
    private ThirdPersonCharacter? _motor;
    private SceneObject? _berserkAura;
    private float passiveLowHealthDamageIncreaseValue, _cooldownReductionForKillingTime;
    private Action? _recoil;

    /// <summary>Whether a squad-mate carries it, not the player.</summary>
    private bool _isMatesGun;

    /// <summary>Share of the range in which the player's gun finds targets itself.</summary>
    private readonly float _reachUnaided = SWRVE.GetResourceAttribute("Aim", "UnaidedReach", 1f);

    private static GameData game => GameData.Instance;

    /// <summary>The player's gun only fires bursts, also with automatic fire, because each burst uses ammunition.</summary>
    public PlayerShootingHandler() => allowAttack = false;

    protected override void Awake()
    {
        weaponId = game.getActiveWeapon().id;
        base.Awake();
        if (game.run.data.mission is { } mission && mission.preferedCharacter == game.getSelectedCharacterId())
            _weaponDamageModifier = 2;
    }

    protected override void Start()
    {
        _animator = Get<Animator>();
        base.Start();
        _playerController = Get<PlayerController>();
        _motor = Get<ThirdPersonCharacter>();
        passiveLowHealthDamageIncreaseValue =
            game.getSelectedCharacterSkillValue(SkillUpgradeType.LowHealthDamageIncreaseUpgrade) / 100;
        if (passiveLowHealthDamageIncreaseValue > 0)
            _berserkAura = berserkAuraPrefab?.Create(parent: sceneObject);
        updateBerserkAuraStatus();
        if (isWarmingUp)
            MachineGunInit();
        _cooldownReductionForKillingTime =
            game.getSelectedCharacterSkillValue(SkillUpgradeType.CooldownReductionForKillingUpgrade);
        if (!_isMatesGun && _cooldownReductionForKillingTime > 0 && Fight.Instance is { } level)
            level.onEnemyDeath += reduceCooldownForKilling;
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
        bool isEmpty = isMagEmpty();
        if (!_isFiring || !isEmpty)
            attackEnded(); // each shot counts as the first, so its spread is that at the start of the weapon's curve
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

    // Who fires it

    /// <summary>Makes it a squad-mate's gun: it fires at targets in range, whatever the player does with his trigger.</summary>
    public void setAutoAttack(bool isAuto) => _isMatesGun = isAuto;

    /// <summary>Allows or forbids a squad-mate's gun to fire at targets in range.</summary>
    public void setAllowAttack(bool isAllowed) => allowAttack = isAllowed;

    /// <summary>The order of the player's trigger for this frame. Squad-mates' guns get none.</summary>
    internal TriggerOrder order { private get; set; }

    /// <summary>Whether the gun points at its target.</summary>
    public override bool isAllowedAttackAngle() => base.isAllowedAttackAngle() && !order.isTurning;

    /// <summary>Range of the search for targets, which may be shorter than the gun's own.</summary>
    internal override float searchRange => getRange() * (_isMatesGun ? 1 : _reachUnaided);

    public override float getFirerateModifier() => 1;

    public override float getReloadTime() => Cheats.reloadCheat ? 0 : base.getReloadTime();

    /// <summary>Tells the player that the magazine is empty, once for each.</summary>
    public void playerWeaponEmptyMag()
    {
        if (AmmoHandler is not { SentMagEmptyMessage: false } magazine)
            return;
        magazine.Say("PLAYER_MAG_EMPTY");
        magazine.SentMagEmptyMessage = true;
        attackEnded();
    }

    public override void attackEnded()
    {
        if (_isAttackStarted)
            base.attackEnded();
    }

    // A shot

    protected override void playAttackSound()
    {
        if (isMagEmpty())
            return;
        PlayShot();
        if (_specs!.recoilForce > 0)
            CallLater(_specs.recoilDelay, _recoil ??= PlayerRecoil);
    }

    public override BulletHandler SpawnedEnemyHandlerBullet(Hit hit, float bulletForce, SceneObject bullet, int number)
    {
        if (!_isMatesGun) // the player's statistics don't include his mates
            game.recordShootFromGun();
        var specs = _specs!;
        float speed = specs.projectileSpeed;
        if (specs is { randomizeProjectileSpeed: true, randomProjectileSpeedMinimumOffset: > 0, randomProjectileSpeedMaximumOffset: > 0 })
            speed *= Chance.Range(specs.randomProjectileSpeedMinimumOffset, specs.randomProjectileSpeedMaximumOffset);
        var fired = bullet.Get<BulletHandler>()!;
        fired.init(speed, bulletForce, hit with { weapon = specs.id }, number);
        if (bullet.Get<SelfExploder>() is not { } exploder)
            return fired;
        if (fired.MovementHandler is LinearMovementHandler)
            exploder.lifeTime = Vector3.Distance(Muzzle, getTarget()?.transform.position ?? GetPointAhead()) / speed;
        if (isTrial)
            fired.noDirectDamage = false;
        return fired;
    }

    protected override bool SetTargetForPlayerShoot(BulletHandler bullet, int number, int count)
    {
        var middle = _targetCollider.IsAlive() ? _targetCollider.bounds.center : getTarget()!.transform.position;
        if (order.followsMuzzle && aimedPoint is { } seen)
            middle = seen with { Y = middle.Y };
        if (_specs!.isStream && bulletSpawn != null)
            middle.Y = bulletSpawn.position.Y;
        else if (_specs.aimedScatter.isSome)
            middle = getRotatedVectorWithSpread(middle, SpreadAngle(number, count, _specs.aimedScatter.Draw()));
        bullet.setTarget(middle);
        return true;
    }

    private Vector3 getRotatedVectorWithSpread(Vector3 middle, float angle)
    {
        var way = Vector3.Transform(middle - transform.position, Headings.ToRotation(angle));
        return (middle + way) with { Y = middle.Y - 0.5f };
    }

    /// <summary>The point that the player aims at, so that shots pass exactly through the sight.</summary>
    protected override Vector3 GetPointAhead() => aimedPoint is { } point
        ? Muzzle + LineTo(point) * Math.Clamp(Vector3.Distance(Muzzle, point with { Y = Muzzle.Y }), 1, getRange())
        : base.GetPointAhead();

    public override Vector3 GetLineOfFire() => aimedPoint is { } point ? LineTo(point) : base.GetLineOfFire();

    private Vector3? aimedPoint => _motor is { isAiming: true } ? _motor.aimPoint : null;

    private Vector3 LineTo(Vector3 point)
    {
        // For points this close, the player's own direction counts.
        var way = (point - Muzzle) with { Y = 0 };
        bool isAhead = Vector3.DistanceSquared(point with { Y = 0 }, transform.position with { Y = 0 }) > ArmsLength * ArmsLength;
        return isAhead && way != Vector3.Zero ? Vector3.Normalize(way) : transform.forward;
    }

    private Vector3 Muzzle => bulletSpawn != null ? StartFrom(bulletSpawn) : transform.position;

    /// <summary>
    /// The muzzle's place. A running player fires before the animation has raised the gun, so the shot starts
    /// where the muzzle is going to be.
    /// </summary>
    private protected override Vector3 MuzzleOf(Transform spawn)
    {
        const float Aside = 0.28f, Ahead = 1, Sway = 0.12f; // the same for all guns
        var place = transform.ToLocal(spawn.position);
        return MathF.Abs(place.X - Aside) < Sway ? spawn.position : transform.ToWorld(new Vector3(Aside, place.Y, Ahead));
    }

    /// <summary>
    /// Whether nothing is between the player and the muzzle. Guns are held at his side, so a shot from there would
    /// miss an enemy right before him.
    /// </summary>
    private protected override bool IsMuzzleFree(Vector3 muzzle) => base.IsMuzzleFree(muzzle) && (_specs!.isStream
        || !Physics.SphereCast(transform.position with { Y = muzzle.Y },
            BarrelWidth, transform.forward, out _, ArmsLength, 1 << Layers.Enemy));

    /// <summary>Pushes the player back after a shot.</summary>
    private void PlayerRecoil()
    {
        float force = _specs!.recoilForce * (BigRecoilActive ? _specs.recoilPowerShotForceMultiplier : 1);
        BigRecoilActive = false;
        _motor?.Recoil(-transform.forward * force);
    }

    /// <summary>Time when a shot last hurt somebody.</summary>
    public float lastHitTimestamp { get; private set; } = -1;
    public void NoteHit() => lastHitTimestamp = Time.now;

    // What the character adds

    public override float getDamageModifier() => dmgModifier * (isNearlyDead ? 1 + passiveLowHealthDamageIncreaseValue : 1);

    private bool isNearlyDead => passiveLowHealthDamageIncreaseValue > 0 && _healthHandler != null
        && _healthHandler.getHealth() < lowHealthLimit * _healthHandler.getMaxHealth();

    public void updateBerserkAuraStatus()
    {
        if (passiveLowHealthDamageIncreaseValue > 0)
            _berserkAura?.SetActive(isNearlyDead && !_healthHandler!.isDead() && _playerController?.isEvacuating() != true);
    }

    /// <summary>Shortens the cooldowns of gear after kills by the gun, for characters with this ability.</summary>
    private void reduceCooldownForKilling(SceneObject enemy, Hit hit)
    {
        if (!hit.IsByWeaponOf(sceneObject))
            return;
        foreach (var slot in Fight.Instance!.GetPlayerSkillSlots())
            slot.ChangeRegenerationValue(_cooldownReductionForKillingTime);
    }
}
