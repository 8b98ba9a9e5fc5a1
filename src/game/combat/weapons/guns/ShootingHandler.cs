using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>
/// Attacks by shooting. Each shot fires one or more pellets, and each pellet is a <see cref="BulletHandler"/> from the weapon's pool.
/// </summary>
public partial class ShootingHandler : AttackHandler
{
    private static readonly int Fire = Animator.Hash("Fire"), IsReloadingHash = Animator.Hash("isReloading");

    /// <summary>The muzzle, or several that take turns.</summary>
    public Transform? bulletSpawn;
    public Transform[] bulletSpawns = [];

    /// <summary>Whether guns that needn't warm up use the <see cref="Combat.AmmoHandler"/> on the same object.</summary>
    public bool isPlayerAmmoSystemAvailable;
    public bool isDamageFromGear;

    /// <summary>Mark under the target.</summary>
    public Template? targetingIndicatorPrefab;

    private protected readonly ClipMagazine _clip;
    private protected IMagazine _magazine;
    private protected HealthHandler? _healthHandler;
    private protected WeaponAudioHandler? _sounds;

    /// <summary>Numbers of the pellets that are fired later than their shot.</summary>
    private readonly DueList<int> _latePellets = new();
    private AISoundSource? _aiSoundSource;
    private TargetMark? _targetMark;
    private MuzzleFlash? _weaponMuzzleFlash;
    private int _bulletSpawnIndex;

    public ShootingHandler() => _magazine = _clip = new ClipMagazine(this);

    public AmmoHandler? AmmoHandler { get; private set; }

    // The gun

    protected override void Start()
    {
        _aiSoundSource = Get<AISoundSource>();
        _healthHandler = Get<HealthHandler>();
        _sounds = Get<WeaponAudioHandler>();
        AmmoHandler = isPlayerAmmoSystemAvailable ? Get<AmmoHandler>() : null;
        base.Start();
        if (_specs is { isMeleeAttack: true })
            Debug.LogError("Assigned a melee attack for a ranged attack handler!", sceneObject);
        _targetMark = targetingIndicatorPrefab == null ? null : new(targetingIndicatorPrefab);
    }

    /// <summary>Takes up a gun with a full magazine. Guns that warm up use a clip, also in the player's hands.</summary>
    public override void equipWeapon(WeaponSpecs specs)
    {
        base.equipWeapon(specs);
        if (WeaponConfig.getSpecs(specs.id) is { } record)
            WeaponConfig.PreparePool(record);
        Get<WeaponAudioHandler>()?.Take(specs);
        _clip.Fill(specs.clipSize);
        AmmoHandler?.Initialization(specs);
        _magazine = AmmoHandler is { } own && specs.warmUpUpgrade == null ? own : _clip;
        _weaponMuzzleFlash?.Destroy();
        _weaponMuzzleFlash = MuzzleFlash.Create(specs, bulletSpawn);
    }

    public override void reset()
    {
        base.reset();
        _latePellets.Clear();
        _clip.Fill(_specs?.clipSize ?? 0);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _latePellets.Clear();
        _targetMark?.Show(null);
    }

    // A shot, from the trigger to the bullets

    /// <summary>Starts a burst, which takes a segment of the player's magazine.</summary>
    public override void StartBurst()
    {
        base.StartBurst();
        if (!mayAttack || isReloading())
            return;
        _animator?.SetTrigger(Fire);
        _magazine.BeginBurst(_burst.start);
    }

    protected override void Update()
    {
        FireLatePellets();
        base.Update();
        _clip.Update();
        _weaponMuzzleFlash?.Update();
        _targetMark?.Show(Fight.Instance is { isLeaving: true } ? null : markedTarget);
        UpdateExtras();
    }

    private protected override void Land()
    {
        if (!_magazine.TryLoad())
            return;
        createBullet();
        if (isBurstOver)
            _pace.EndInterval();
        else
            BeginSeries();
    }

    /// <summary>Fires all pellets of a shot.</summary>
    public virtual void createBullet()
    {
        _aiSoundSource?.MakeShotNoise(_specs!.soundSourceDistance);
        for (int i = 0; i < _specs!.nrOfBullets; i++)
        {
            if (_specs.fireWithDelay)
                _latePellets.Add(Chance.Range(0, _specs.firerate * 0.5f), i);
            else
                createSingleBullet(i);
        }
    }

    /// <summary>Fires the pellets that are due now. The others are dropped when the burst ends.</summary>
    private void FireLatePellets()
    {
        while (_latePellets.TryTake(out int number))
        {
            if (!isBurstOver)
                createSingleBullet(number);
        }
    }

    /// <param name="number">The pellet's number in its shot.</param>
    private void createSingleBullet(int number)
    {
        var specs = _specs!;
        setForwardTargetIfNull();
        if (WeaponConfig.getFromPool(specs.id) is not { } bullet)
            return;
        findBulletSpawnPosition();
        setSpawnPositionToBullet(bullet);

        var hit = new Hit(getDamage() * getDamageModifier() * powerOfBurst, specs.damageType)
            { from = sceneObject, isFromGear = isDamageFromGear };
        var fired = Launch(bullet, hit, specs.bulletForce, number);
        fired.fireRate = specs.firerate;
        if (fired.type == HealthType.TYPE_FRIENDLY && fired.MovementHandler is LinearMovementHandler)
            fired.MaxRange = specs.range;
        Aim(fired, number);
        if (specs.isStream)
            fired.EndAtWallAhead(FindStart());

        BigRecoilActive |= _magazine.burstNumber == specs.maxSegmentsAtATime;
        _magazine.TakePellet();
        attackCallback?.Invoke();
        if (bulletSpawn != null)
            _weaponMuzzleFlash?.Show(bulletSpawn, _magazine.burstNumber);
    }

    /// <summary>Switches to the next muzzle, if there are several.</summary>
    private void findBulletSpawnPosition()
    {
        if (bulletSpawns.Length > 0)
            bulletSpawn = bulletSpawns[_bulletSpawnIndex++ % bulletSpawns.Length];
    }

    private void setSpawnPositionToBullet(SceneObject bullet)
    {
        bullet.transform.position = bulletSpawnShort != null && isTargetClose // ExternalOnly
            ? bulletSpawnShort.position : FindStart() - (_specs!.isStream ? transform.forward : Vector3.Zero);
        bullet.transform.localRotation = Quaternion.Identity;
    }

    /// <summary>The place where a pellet starts.</summary>
    private protected virtual Vector3 FindStart() =>
        bulletSpawn == null ? transform.position + transform.forward : Muzzle.FindStart(transform, bulletSpawn.position);

    public virtual float getDamageModifier() => dmgModifier;

    /// <summary>Factor on the damage for characters whose bursts get stronger until the magazine is empty.</summary>
    private float powerOfBurst => _magazine.burstNumber is > 0 and var burst
        ? 1 + burst * GameData.Instance.loadout.ValueOf(SkillUpgradeType.PowerShotUpgrade) / 100 : 1;

    /// <summary>Whether a pellet of the magazine's last burst has been fired. The recoil resets it.</summary>
    public bool BigRecoilActive { get; set; }

    /// <summary>Starts a bullet that has been placed at the muzzle.</summary>
    private protected virtual BulletHandler Launch(SceneObject bullet, Hit hit, float force, int number)
    {
        var fired = bullet.Get<BulletHandler>()!;
        fired.init(_specs!.DrawSpeed(), force, hit, number);
        return fired;
    }

    // The aim

    /// <summary>The target that is marked.</summary>
    private protected virtual SceneObject? markedTarget => getTarget();

    private void Aim(BulletHandler bullet, int number)
    {
        if (shootForward && AimForward(bullet)) // ExternalOnly
            return;
        if (_target.place is { } place)
            bullet.setTarget(PelletSpread.AroundPlace(place, _specs!, number, GetLineOfFire(), currentAttackDuration));
        else
            AimAtTarget(bullet, number);
    }

    /// <summary>Aims a pellet at the target. The player's pellets also spread around it.</summary>
    private protected virtual void AimAtTarget(BulletHandler bullet, int number) => bullet.setTarget(getTarget()!);

    /// <summary>Sets the place ahead as the target if there is none.</summary>
    public void setForwardTargetIfNull()
    {
        if (getTarget() == null)
            setTarget(GetPointAhead());
    }

    /// <summary>Sets a place as the target.</summary>
    public void setTarget(Vector3 point)
    {
        setTarget(null);
        _target.place = point;
    }

    /// <summary>The place ahead that is shot at without a target.</summary>
    private protected virtual Vector3 GetPointAhead() => transform.position + transform.forward * getRange();

    /// <summary>The direction around which pellets spread.</summary>
    public virtual Vector3 GetLineOfFire() => transform.forward;

    /// <summary>Metres to the target; -1 without one.</summary>
    public float getDistanceToTarget() =>
        getTarget() == null || !_target.collider.IsAlive() ? -1 : Vector3.Distance(transform.position, _target.collider.bounds.center);

    // The magazine

    /// <inheritdoc cref="IMagazine.isEmpty"/>
    public bool isMagEmpty() => _magazine.isEmpty;

    /// <summary>Whether it can't fire until its clip is full. The player's magazine can also be used while it is refilled.</summary>
    public bool isReloading() => _clip.isReloading;

    internal int shotsInClip => _clip.pelletsLeft;

    public override bool isAttacking() => !_magazine.isReloading && base.isAttacking();

    protected override void playAttackSound()
    {
        if (!isReloading())
            base.playAttackSound();
    }

    private protected override void SoundAttack()
    {
        if (EnableAudioAttenuationOnPlayerDistance && Fight.leader is { } player) // ExternalOnly
            SoundAttackHeardBy(player);
        else
            base.SoundAttack();
    }

    public virtual float getReloadTime() => _specs!.reloadTime;

    /// <summary>Starts to reload the clip. Rotating barrels hiss as they cool.</summary>
    public virtual void startReload(bool instantReload)
    {
        _clip.Reload(getReloadTime(), instantReload);
        _animator?.SetBool(IsReloadingHash, true);
        if (_specs!.hasTurningBarrels)
            AudioManager.Instance?.playSoundAtPosition(SoundIds.SOUND_PLAYER_OVERHEAT, transform.position);
    }

    public void weaponReloaded()
    {
        _clip.Fill(_specs!.clipSize);
        _pace.lastAttack = Time.now - _specs.firerate;
        if (_healthHandler?.isDead() == false)
            _sounds?.PlayReady();
        _animator?.SetBool(IsReloadingHash, false);
    }
}
