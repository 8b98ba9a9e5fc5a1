using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>
/// Attacks by shooting. Each shot fires one or more pellets, and each pellet is a <see cref="BulletHandler"/> from the weapon's pool.
/// </summary>
public partial class ShootingHandler : AttackHandler
{
    /// <summary>Whether guns that needn't warm up use the <see cref="Combat.AmmoHandler"/> on the same object.</summary>
    public bool isPlayerAmmoSystemAvailable;
    public bool isDamageFromGear;

    private protected static readonly int Fire = Animator.Hash("Fire");

    private protected HealthHandler? _healthHandler;
    private protected WeaponAudioHandler? _sounds;

    /// <summary>Numbers of the pellets that are fired later than their shot.</summary>
    private readonly DueList<int> _latePellets = new();
    private bool _evacuationHasStarted;

    public AmmoHandler? AmmoHandler { get; private set; }

    /// <summary>Whether a pellet of the magazine's last burst has been fired. The recoil resets it.</summary>
    public bool BigRecoilActive { get; set; }

    public virtual float getDamageModifier() => dmgModifier;

    public override bool isAttacking() => !_magazine.isReloading && base.isAttacking();

    public override void reset()
    {
        base.reset();
        _latePellets.Clear();
        _clip.Fill(_specs?.clipSize ?? 0);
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

    // The way of a shot, from the trigger to the bullet

    public override void setForceFire(bool state)
    {
        base.setForceFire(state);
        if (!state || !isTargetingAllowed() || isReloading())
            return;
        _animator?.SetTrigger(Fire);
        _magazine.BeginBurst(_burst.start);
    }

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

    /// <param name="number">The pellet's number in its shot.</param>
    private void createSingleBullet(int number)
    {
        var specs = _specs!;
        setForwardTargetIfNull();
        if (WeaponConfig.getFromPool(specs.id) is not { } bullet)
            return;
        setSpawnPositionToBullet(bullet);
        var hit = new Hit(getDamage() * getDamageModifier() * powerOfBurst, specs.damageType)
            { from = sceneObject, isFromGear = isDamageFromGear };
        var fired = SpawnedEnemyHandlerBullet(hit, specs.bulletForce, bullet, number);
        fired.fireRate = specs.firerate;
        if (fired.type == HealthType.TYPE_FRIENDLY && fired.MovementHandler is LinearMovementHandler)
            fired.MaxRange = specs.range;
        Aim(fired, number);

        BigRecoilActive |= _magazine.burstNumber == specs.maxSegmentsAtATime;
        _magazine.TakePellet();
        attackCallback?.Invoke();
        turnOnMuzzleFlashShootEffect();
    }

    /// <summary>Factor on the damage for characters whose bursts get stronger until the magazine is empty.</summary>
    private float powerOfBurst => _magazine.burstNumber is > 0 and var burst
        ? 1 + burst * GameData.Instance.loadout.ValueOf(SkillUpgradeType.PowerShotUpgrade) / 100 : 1;

    /// <summary>Starts a bullet that has been placed at the muzzle.</summary>
    public virtual BulletHandler SpawnedEnemyHandlerBullet(Hit hit, float bulletForce, SceneObject bullet, int number)
    {
        var fired = bullet.Get<BulletHandler>()!;
        fired.init(_specs!.DrawSpeed(), bulletForce, hit, number);
        return fired;
    }
}
