using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>
/// The gun of the player and of his squad-mates. The player's fires the bursts that his trigger starts, a mate's fires by itself.
/// </summary>
public sealed partial class PlayerShootingHandler : ShootingHandler
{
    private static readonly int WeaponType = Animator.Hash("WeaponType");

    /// <summary>
    /// Seconds for which a stream of fire goes on after the interval of its last shot. While the trigger is held, there is a frame without
    /// a shot between two bursts.
    /// </summary>
    private const float StreamSeconds = 0.1f;

    /// <summary>
    /// Where a spent weapon lands, in metres to the right of the player and behind him; how high it flies, the seconds of that, and those
    /// for which it lies there.
    /// </summary>
    private const float ThrownAside = 1.3f, ThrownBack = 0.5f, ThrownHeight = 0.8f, ThrowSeconds = 0.5f, LyingSeconds = 3;

    /// <summary>Opacity of the tracers of squad-mates, so that the player's own stand out.</summary>
    private const float MatesTracer = 0.4f;

    /// <summary>The hand that holds the weapon.</summary>
    public Transform weaponSpawnTransform = null!;

    /// <summary>Share of health below which some characters do more damage and show an aura.</summary>
    public float lowHealthLimit;
    public Template? berserkAuraPrefab;

    /// <summary>Whether a squad-mate carries it. While he lets it attack, it fires at targets in range without a trigger.</summary>
    public bool isMates;

    /// <summary>The bar that <see cref="WarmthDisplay"/> shows in place of the magazine.</summary>
    public HealthBar? machineGunWarmUpBar;

    /// <summary>Sources for shots and falling cases. Without them, the sounds come from the player's place.</summary>
    public AudioSource? SingleShotAudioSourceToUse, BulletShellsAudioSourceToUse;

    /// <summary>Sources for the start and end of a stream of fire, and for its loop.</summary>
    public AudioSource? LoopedWeaponStartEndAudioSource, LoopedWeaponLoopAudioSource;

    private readonly ShotSounds _shotSounds;
    private readonly Action _recoil; // stored, so that shots allocate nothing

    private GunModel? _weaponModel;
    private float _weaponModelScale = 1;
    private GunPerks? _perks;
    private ThirdPersonCharacter? _character;

    /// <summary>The player's gun only fires bursts, also with automatic fire, because each burst uses ammunition.</summary>
    public PlayerShootingHandler() => (allowAttack, _shotSounds, _recoil) = (false, new(this), PlayerRecoil);

    private static GameData game => GameData.Instance;

    /// <summary>Runs when the player has taken another gun during a mission.</summary>
    public event Action? exchanged;

    /// <summary>The warmth of a gun that has to warm up; null for all others.</summary>
    internal WarmUp? warmUp { get; private set; }

    /// <summary>The order of the player's trigger for this frame. Squad-mates' guns get none.</summary>
    internal TriggerOrder order { private get; set; }

    // The gun

    protected override void Awake()
    {
        weaponId = game.getActiveWeapon().id;
        base.Awake();
    }

    protected override void Start()
    {
        base.Start();
        _character = Get<ThirdPersonCharacter>();
        _perks = new(this);
        if (!isMates)
            Fight.Instance?.somebodyWasHit += NoteHit;
    }

    /// <summary>
    /// Takes up a weapon. The character's own gets its strength from the card. A found one keeps its range, and its damage grows with the
    /// health of the mission's enemies.
    /// </summary>
    public override void equipWeapon(WeaponSpecs record)
    {
        SceneObject.Destroy(_weaponModel?.sceneObject);
        _weaponModel = new(record, weaponSpawnTransform.sceneObject);
        _weaponModelScale = _weaponModel.sceneObject.transform.localScale.X;
        bulletSpawn = _weaponModel.muzzle;
        _animator?.SetInt(WeaponType, (int)record.id);

        bool isOwn = isMates || record.id == game.getActiveWeapon().id;
        var weapon = isOwn ? game.GetOwnGun(record, isMates) : game.GetFoundGun(record);
        bool isExchange = AmmoHandler?.Exchange(weapon, isOwn) == true;
        base.equipWeapon(weapon);
        _shotSounds.EndStream();
        BeginCold();
        if (_weaponModel.sceneObject.Get<WeaponEffectHandler>() is { } stream)
        {
            stream.setShootingHandler(this);
            stream.setRange(weapon.range);
        }
        if (isExchange)
            exchanged?.Invoke();
    }

    /// <summary>Throws a spent weapon aside, so that the player sees why he holds the next one.</summary>
    internal void ThrowAway()
    {
        if (_weaponModel is not { sceneObject: var spent })
            return;
        _weaponModel = null;
        spent.transform.SetParent(null);
        spent.transform.TweenJump((transform.position + transform.right * ThrownAside - transform.forward * ThrownBack) with { Y = 0.15f },
            ThrownHeight, ThrowSeconds);
        spent.transform.TweenLocalRotation(Headings.ToRotation(0, transform.heading + 110, 90), ThrowSeconds);
        spent.Add<WaitAndDestroy>(static end => end.WaitTime = LyingSeconds);
    }

    /// <summary>Lets a gun that has to warm up begin cold.</summary>
    private void BeginCold()
    {
        warmUp?.Reset();
        warmUp = _specs!.warmUpUpgrade is { } upgrade
            ? new(_specs, game.loadout.ValueOf(upgrade), _weaponModel!.barrels, _sounds) : null;
    }

    internal override SceneObject? model => _weaponModel?.sceneObject;
    public SceneObject? getWeaponGameObject() => model;

    /// <summary>Scale of the weapon's model when it was equipped.</summary>
    public float getWeaponGameObjectScale() => _weaponModelScale;

    public override void reset()
    {
        base.reset();
        warmUp?.Reset();
    }

    protected override void OnEnable() => _animator?.SetInt(WeaponType, (int)weaponId);

    protected override void OnDisable()
    {
        base.OnDisable();
        setTarget(null);
        _weaponModel?.isFiring = false;
        _shotSounds.EndStream();
        warmUp?.Reset();
    }

    protected override void OnDestroy() => Fight.Instance?.somebodyWasHit -= NoteHit;

    // When it fires

    public override bool mayAttack => base.mayAttack && warmUp is not { isWarm: false };

    /// <summary>Whether the gun points at its target.</summary>
    public override bool isAllowedAttackAngle() => base.isAllowedAttackAngle() && !order.isTurning;

    protected override void Update()
    {
        _perks?.ShowAura();
        base.Update();
        _weaponModel?.isFiring = isFiring() && !isMagEmpty();
        if (!isStreaming)
            _shotSounds.EndStream();
    }

    /// <summary>Whether it is in the player's hands, and its shots fly level until they hit somebody.</summary>
    internal bool shootsStraight => enabled && _specs is { isLobbed: false, damageType: not DamageType.TYPE_AOE };

    /// <summary>Whether a stream of fire pours from the gun, also between two bursts.</summary>
    public bool isStreaming => isFiring() || _pace.lastAttack >= 0 && Time.now - _pace.lastAttack < _specs!.firerate + StreamSeconds;

    // A shot

    protected override void playAttackSound()
    {
        if (isMagEmpty())
            return;
        _shotSounds.Play(_specs!, _weaponModel!.cases);
        if (_specs!.recoilForce > 0)
            CallLater(_specs.recoilDelay, _recoil);
    }

    /// <summary>Pushes the player back after a shot.</summary>
    private void PlayerRecoil()
    {
        float force = _specs!.recoilForce * (BigRecoilActive ? _specs.recoilPowerShotForceMultiplier : 1);
        BigRecoilActive = false;
        _character?.Recoil(-transform.forward * force);
    }

    private protected override Vector3 FindStart()
    {
        if (bulletSpawn == null)
            return base.FindStart();
        var start = Muzzle.FindStartInHands(transform, bulletSpawn.position, _specs!.isStream);
        return aimedPoint is { } goal ? Muzzle.PassCorner(transform, start, goal) : start;
    }

    public override float getDamageModifier() => dmgModifier * (_perks?.damageFactor ?? 1);

    // Soldiers' guns keep their pace and their spread, however long they fire

    public override float getFirerateModifier() => 1;

    private protected override float currentAttackDuration => 0;

    private protected override BulletHandler Launch(SceneObject bullet, Hit hit, float force, int number)
    {
        if (!isMates) // the player's statistics don't include his mates
            game.recordShootFromGun();
        var fired = base.Launch(bullet, hit with { weapon = weaponId }, force, number);
        bullet.Get<TrailRenderer>()?.alpha = isMates ? MatesTracer : 1;
        if (bullet.Get<SelfExploder>() is not { } exploder)
            return fired;
        if (fired.MovementHandler is LinearMovementHandler flight)
            exploder.lifeTime = Vector3.Distance(FindStart(), getTarget()?.transform.position ?? GetPointAhead()) / flight.speed;
        if (game.loadout.character.IsLocked()) // the player tries the character out
            fired.noDirectDamage = false;
        return fired;
    }

    private protected override void AimAtTarget(BulletHandler bullet, int number)
    {
        var middle = _target.collider.IsAlive() ? _target.collider.bounds.center : getTarget()!.transform.position;
        if (order.followsMuzzle && aimedPoint is { } seen)
            middle = seen with { Y = middle.Y };
        if (_specs!.isStream && bulletSpawn != null)
            middle.Y = bulletSpawn.position.Y;
        else if (_specs.aimedScatter.isSome)
            middle = PelletSpread.AroundTarget(middle, _specs, number, transform.position);
        bullet.setTarget(middle);
    }

    /// <summary>The point that the player aims at, so that shots pass exactly through the sight.</summary>
    private protected override Vector3 GetPointAhead()
    {
        if (aimedPoint is not { } point)
            return base.GetPointAhead();
        var muzzle = FindStart();
        return muzzle + LineTo(point, muzzle) * Math.Clamp(Vector3.Distance(muzzle, point with { Y = muzzle.Y }), 1, getRange());
    }

    public override Vector3 GetLineOfFire() => aimedPoint is { } point ? LineTo(point, FindStart()) : base.GetLineOfFire();

    private protected override SceneObject? markedTarget => isMates ? null : order.marked;

    private Vector3? aimedPoint => _character is { isAiming: true } ? _character.aimPoint : null;

    private Vector3 LineTo(Vector3 point, Vector3 muzzle)
    {
        // For points this close, the player's own direction counts.
        var way = (point - muzzle) with { Y = 0 };
        bool isAhead = Vector3.Distance(point with { Y = 0 }, transform.position with { Y = 0 }) > Muzzle.ArmsLength;
        return isAhead && way != Vector3.Zero ? Vector3.Normalize(way) : transform.forward;
    }

    /// <summary>Time when a shot last hurt somebody.</summary>
    public float lastHitTimestamp { get; private set; } = -1;

    private void NoteHit(in HitReport report)
    {
        if (report.lost > 0 && report.hit.IsByWeaponOf(sceneObject))
            lastHitTimestamp = Time.now;
    }

    // Guns that have to warm up

    /// <summary>Warms the gun while the trigger is held. Otherwise it cools down, and it is reloaded as soon as it is cold.</summary>
    protected override void LateUpdate()
    {
        if (warmUp == null)
            return;
        bool isHeld = order.isPulled || allowAttack && isInAttackRange();
        if (isHeld && !isReloading() && _healthHandler?.isDead() != true && !isBearerFrozen)
        {
            warmUp.Hold();
            return;
        }
        if (warmUp.isHeld)
        {
            if (isInBurst)
                EndBurst();
            _pace.lastAttack = -1;
            warmUp.Release();
        }
        if (warmUp.Cool(isReloading() ? getReloadTime() : null) && !isReloading() && _clip.pelletsLeft < _specs!.clipSize)
        {
            _clip.Fill(_specs.clipSize);
            _sounds?.PlayReady();
        }
    }

    /// <summary>Reloads before the gun is cold, unless its clip is full.</summary>
    internal void ReloadEarly()
    {
        if (!isReloading() && shotsInClip < _specs!.clipSize)
            startReload(instantReload: false);
    }

    public override float getReloadTime() => Cheats.reloadCheat ? 0 : base.getReloadTime();
}
