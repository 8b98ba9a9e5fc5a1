using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>
/// Attacks by shooting. Each pellet is a bullet from the weapon's pool.
/// </summary>
public partial class ShootingHandler : AttackHandler
{
    private const float CloseRange = 3;
    private protected const float BarrelWidth = 0.1f;
    private const int InTheWay = 1 << Layers.Default | 1 << Layers.Enemy;

    /// <summary>Metres ahead at which the spread is measured.</summary>
    private const float Beyond = 10;

    /// <summary>Muzzles: the usual one, one for targets close by, and several that take turns.</summary>
    public Transform? bulletSpawn, bulletSpawnShort;
    public Transform[] bulletSpawns = [];

    /// <summary>Bullets fly in the direction of the turned part to the target's distance, instead of to the target itself.</summary>
    public bool shootForward;

    /// <summary>Whether the <see cref="Combat.AmmoHandler"/> on the same object is the magazine of guns that don't have to warm up.</summary>
    public bool isPlayerAmmoSystemAvailable;
    public bool isDamageFromGear;

    private protected static readonly int Fire = Animator.Hash("Fire");

    private protected Collider? _targetCollider;
    private protected HealthHandler? _healthHandler;

    /// <summary>Place to shoot at without a target.</summary>
    private protected Vector3? _attackTargetPosition;

    /// <summary>Numbers of the pellets that are fired later than their shot.</summary>
    private readonly DueList<int> _latePellets = new();
    private protected WeaponAudioHandler? _sounds;
    private int _bulletSpawnIndex;
    private bool _evacuationHasStarted;

    /// <summary>Whether a pellet of the magazine's last burst has been fired. The recoil resets it.</summary>
    public bool BigRecoilActive { get; set; }

    public AmmoHandler? AmmoHandler { get; private set; }

    public override void reset()
    {
        base.reset();
        _latePellets.Clear();
        _clip.Fill(_specs?.clipSize ?? 0);
    }

    public override void setTarget(SceneObject? target)
    {
        _attackTargetPosition = null;
        base.setTarget(target);
        _targetCollider = target?.Get<Collider>();
        if (target == null)
            _targetMark?.Show(null);
    }

    /// <summary>Sets a place as the target.</summary>
    public void setTarget(Vector3 point)
    {
        setTarget(null);
        _attackTargetPosition = point;
    }

    /// <summary>Sets the place ahead as the target if there is none.</summary>
    public void setForwardTargetIfNull()
    {
        if (getTarget() == null)
            setTarget(GetPointAhead());
    }

    public override void equipWeapon(WeaponSpecs specs)
    {
        base.equipWeapon(specs);
        if (WeaponConfig.getSpecs(specs.id) is { } record)
            WeaponConfig.PreparePool(record);
        Get<WeaponAudioHandler>()?.Take(specs);
        TakeMagazine(specs);
        EquipMuzzleFlash(specs);
    }

    public override void setForceFire(bool state)
    {
        base.setForceFire(state);
        if (!state || !isTargetingAllowed() || isReloading())
            return;
        _animator?.SetTrigger(Fire);
        _magazine.BeginBurst(_burst.start);
    }

    public override bool isAttacking() => !_magazine.isReloading && base.isAttacking();

    /// <summary>Metres to the target; -1 without one.</summary>
    public float getDistanceToTarget() =>
        getTarget() == null || !_targetCollider.IsAlive() ? -1 : Vector3.Distance(transform.position, _targetCollider.bounds.center);

    public virtual float getDamageModifier() => dmgModifier;

    /// <summary>The place ahead that is shot at without a target.</summary>
    protected virtual Vector3 GetPointAhead() => transform.position + transform.forward * getRange();

    /// <summary>The direction around which pellets spread.</summary>
    public virtual Vector3 GetLineOfFire() => transform.forward;

    protected override void Awake()
    {
        base.Awake();
        Fight.Instance?.EvacuationStartedAction += OnEvacuationStartedAction;
    }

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

    protected override void Update()
    {
        FireLatePellets();
        base.Update();
        UpdateClip();
        ShowTarget();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _latePellets.Clear();
    }

    protected override void OnDestroy() => Fight.Instance?.EvacuationStartedAction -= OnEvacuationStartedAction;

    private void OnEvacuationStartedAction() => _evacuationHasStarted = true;

    // A shot, step by step

    protected override void delayedAttack()
    {
        if (!_magazine.TryLoad())
            return;
        createBullet();
        if (!_isAttackStarted)
            attackStarted();
    }

    /// <summary>Fires all pellets of a shot.</summary>
    public virtual void createBullet()
    {
        MakeNoise();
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
            if (!HasFireBurstEnded())
                createSingleBullet(number);
        }
    }

    private void createSingleBullet(int number)
    {
        setForwardTargetIfNull();
        findBulletSpawnPosition();
        var specs = _specs!;
        if (WeaponConfig.getFromPool(specs.id) is not { } bullet)
            return;
        setSpawnPositionToBullet(bullet);

        float damage = getDamage() * getDamageModifier() * GetPowerOfShot();
        BigRecoilActive |= isLastBurst;
        var hit = new Hit(damage, specs.damageType) { from = sceneObject, isFromGear = isDamageFromGear };
        var fired = SpawnedEnemyHandlerBullet(hit, specs.bulletForce, bullet, number);
        fired.fireRate = specs.firerate;
        if (fired.type == HealthType.TYPE_FRIENDLY && fired.MovementHandler is LinearMovementHandler)
            fired.MaxRange = specs.range;
        Aim(fired, number);
        _magazine.TakePellet();
        attackCallback?.Invoke();
        turnOnMuzzleFlashShootEffect();
    }

    public virtual BulletHandler SpawnedEnemyHandlerBullet(Hit hit, float bulletForce, SceneObject bullet, int number)
    {
        var fired = bullet.Get<BulletHandler>()!;
        fired.init(_specs!.projectileSpeed, bulletForce, hit, number);
        return fired;
    }

    /// <summary>Whether the magazine's last segment is being fired.</summary>
    private bool isLastBurst => _magazine.burstNumber == _specs!.maxSegmentsAtATime;

    /// <summary>Factor on the damage for characters whose bursts get stronger until the magazine is empty.</summary>
    private float GetPowerOfShot()
    {
        int burst = _magazine.burstNumber;
        return burst == 0 ? 1 : 1 + burst * GameData.Instance.getSelectedCharacterSkillValue(SkillUpgradeType.PowerShotUpgrade) / 100;
    }

    /// <summary>Switches to the next muzzle, if there are several.</summary>
    private void findBulletSpawnPosition()
    {
        if (bulletSpawns.Length == 0)
            return;
        bulletSpawn = bulletSpawns[_bulletSpawnIndex++ % bulletSpawns.Length];
        _weaponMuzzleFlash?.transform.SetParent(bulletSpawn, keepWorldPlace: false);
    }

    private void setSpawnPositionToBullet(SceneObject bullet)
    {
        var place = transform.position + transform.forward;
        if (_specs!.isStream && bulletSpawn != null)
            place = StartFrom(bulletSpawn) - transform.forward;
        else if (bulletSpawnShort != null && getDistanceToTarget() is > -1 and < CloseRange)
            place = bulletSpawnShort.position;
        else if (bulletSpawn != null)
            place = StartFrom(bulletSpawn);
        bullet.transform.position = place;
        bullet.transform.localRotation = Quaternion.Identity;
    }

    private protected virtual Vector3 MuzzleOf(Transform spawn) => spawn.position;

    /// <summary>The muzzle, or the shooter's middle if the muzzle is blocked.</summary>
    private protected Vector3 StartFrom(Transform spawn) =>
        MuzzleOf(spawn) is var muzzle && IsMuzzleFree(muzzle) ? muzzle : transform.position with { Y = muzzle.Y };

    /// <summary>
    /// Whether nothing is between the shooter and the muzzle, such as a close enemy or a wall through which the gun reaches.
    /// </summary>
    private protected virtual bool IsMuzzleFree(Vector3 muzzle)
    {
        var start = transform.position with { Y = muzzle.Y };
        return !Physics.SphereCast(start, BarrelWidth, Ways.To(start, muzzle), out _, Vector3.Distance(start, muzzle), InTheWay);
    }

    private void Aim(BulletHandler bullet, int number)
    {
        if (shootForward && rotatedTransform != null && _targetCollider.IsAlive())
        {
            var middle = _targetCollider.bounds.center;
            var ahead = rotatedTransform.position + rotatedTransform.forward * Vector3.Distance(middle, rotatedTransform.position);
            bullet.setTarget(ahead with { Y = middle.Y });
        }
        else if (_attackTargetPosition is { } point)
        {
            bullet.setTarget(Scatter(point, number, _specs!.nrOfBullets));
        }
        else if (!SetTargetForPlayerShoot(bullet, number, _specs!.nrOfBullets) && getTarget() is { } target)
        {
            bullet.setTarget(target);
        }
    }

    /// <summary>Aims a pellet of the player. Returns false for all other shooters.</summary>
    protected virtual bool SetTargetForPlayerShoot(BulletHandler bullet, int number, int count) => false;

    /// <summary>The aim of a pellet with the weapon's spread.</summary>
    private Vector3 Scatter(Vector3 point, int number, int count)
    {
        var specs = _specs!;
        var offset = Vector3.Zero;
        if (specs.dispersion > 0)
            offset = Along(Chance.Range(-specs.dispersion, specs.dispersion));
        if (specs.scatter.isSome)
            offset += Along(SpreadAngle(number, count, specs.scatter.Draw()));
        else if (count > 1)
            offset += Along(SpreadAngle(number, count, 1));
        return (point + offset) with { Y = point.Y };
    }

    /// <summary>Angle of a pellet in a fan around the line of fire. A single pellet deviates by the factor.</summary>
    private protected float SpreadAngle(int number, int count, float factor)
    {
        float step = _specs!.spreadOfFire?.GetValue(currentAttackDuration) ?? 0;
        return count > 1 ? step * (number * factor - (count - 1) / 2f) : step * factor;
    }

    private Vector3 Along(float angle) => Vector3.Transform(GetLineOfFire() * Beyond, Headings.ToRotation(angle));
}
