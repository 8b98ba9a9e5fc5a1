using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>The player's melee weapon. A swing hits all enemies in its arc.</summary>
public sealed partial class PlayerMeleeHandler : AttackHandler
{
    private const float WidestAngle = 45, SingleReach = 1.25f;

    /// <summary>Factor on the range up to which enemies are marked, because a lunge can reach them.</summary>
    private const float MarkReach = 1.4f, LookPause = 0.1f;

    /// <summary>Metres above the victim's feet at which hits are shown.</summary>
    private const float HitHeight = 1;

    /// <summary>Share of the time between two blows for which the trace of a blow is shown.</summary>
    private const float ArcShare = 0.75f;

    /// <summary>Seconds for which the weapon stops in those whom it hits.</summary>
    private const float StopSeconds = 0.07f;

    /// <summary>Degrees by which a blow seems wider than it is, because it hits everybody whose middle is in its arc.</summary>
    private const float BodyAngle = 18;

    private static readonly int MeleeAttackRoll = Animator.Hash("MeleeAttackRoll"), Fire = Animator.Hash("Fire");

    /// <summary>The hand that holds the weapon.</summary>
    public Transform weaponSpawnTransform = null!;
    public AudioSourceAndClips? MeleeWeaponSwingAudioSource;

    /// <summary>Mark under the enemy that the next swing will hit first.</summary>
    public Template? targetingIndicatorPrefab;

    private SceneObject? _weapon;
    private TrailRenderer? _trailRender;
    private SwingArc? _arc;
    private HealthHandler? _playerHealthHandler;
    private TargetMark? _targetMark;
    private SceneObject? _ahead, _aside;
    private float _nextLook;
    private float _trailEnds;

    /// <summary>When the weapon goes on after a hit; null if it isn't stopped.</summary>
    private float? _stopEnds;
    private static readonly SceneValue<int> _lastmeleeSoundIndexToPlay = new(static () => -1);

    public PlayerMeleeHandler() => allowAttack = false;

    internal override SceneObject? model => _weapon;
    public SceneObject? GetWeaponGameObject() => model;

    /// <summary>Takes up a weapon. Its damage grows with the card's weapon damage.</summary>
    public override void equipWeapon(WeaponSpecs specs)
    {
        if (_weapon != null && specs.id == weaponId)
            return;
        var own = specs.copy();
        own.damage *= GameData.Instance.loadout.character.GetGrowth(SkillUpgradeType.WeaponDamage);
        base.equipWeapon(own);
        _contactDelay = own.meleeContactDelay;
        MeleeWeaponSwingAudioSource?.AudioClipsRef = own.meleeAttackAudioClips;
        Array.ForEach(own.meleeAttackAudioClips, ClipMaker.Ask);
        PoolConfig.Prepare(own.meleeHitFx);
        SceneObject.Destroy(_weapon);
        _weapon = own.model!.Create(parent: weaponSpawnTransform.sceneObject);
        _trailRender = _weapon.GetInChildren<TrailRenderer>(includeInactive: true);
        _trailRender?.enabled = false;
        _arc ??= SwingArc.Add(sceneObject);
    }

    public override bool isAllowedAttackAngle() => _currentAttackAngle is >= 0 and < WidestAngle;

    protected override void playAttackSound() => MeleeWeaponSwingAudioSource?.PlaySound(ref _lastmeleeSoundIndexToPlay.value);

    protected override void Start()
    {
        _movementHandler = Get<TapToMove>();
        _thirdPersonCharacter = Get<ThirdPersonCharacter>();
        _playerHealthHandler = Get<HealthHandler>();
        base.Start();
        if (_specs is { isMeleeAttack: false })
            Debug.LogError("Assigned a ranged attack for a melee attack handler!", sceneObject);
        _targetMark = targetingIndicatorPrefab == null ? null : new(targetingIndicatorPrefab);
    }

    protected override void Update()
    {
        LookAhead();
        base.Update();
        BlendIn();
        if (Time.now >= _stopEnds)
            EndStop();
        if (_trailRender is { enabled: true } && Time.realNow > _trailEnds)
            _trailRender.enabled = false;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _beside = null; // he breaks off the blow
        EndStop();
        if (_meleeAnimatorLayerEnabled)
            EndBlend();
        if (_trailRender.IsAlive())
            _trailRender.enabled = false;
        setTarget(null);
        _ahead = _aside = null;
        _targetMark?.Show(null);
    }

    /// <summary>Lets the weapon stop for a moment in those whom it has hit.</summary>
    private void Stop()
    {
        _stopEnds = Time.now + StopSeconds;
        _animator?.speed = 0;
        _arc?.isStopped = true;
    }

    private void EndStop()
    {
        if (_stopEnds == null)
            return;
        _stopEnds = null;
        _animator?.speed = 1;
        _arc?.isStopped = false;
    }

    /// <summary>Whether the player's fight is over, by victory, departure or death.</summary>
    internal bool isOver => Fight.Instance is { isWon: true } or { isLeaving: true } || _playerHealthHandler?.isDead() == true;

    /// <summary>Whether a swing would hit somebody now.</summary>
    internal bool isInReach { get; private set; }

    /// <summary>The enemy in reach to whom the player would turn for a blow, because it would hit nobody in front.</summary>
    internal SceneObject? aside => _aside.IsAlive() && _aside.activeInHierarchy
        && Vector3.Distance(_aside.transform.position, transform.position) < reach + WeaponTarget.RadiusOf(_aside.Get<Collider>())
            ? _aside : null;

    /// <summary>The full angle in which a swing touches somebody, in degrees.</summary>
    internal float shownArc => BodyAngle + _specs!.meleeAttackAngle;

    /// <summary>How far a swing reaches, in metres from the player's middle.</summary>
    internal float reach => _specs!.range + _selfColliderRadius;

    /// <summary>Finds the enemy ahead that a swing would hit, and marks it.</summary>
    private void LookAhead()
    {
        if (Time.now >= _nextLook)
        {
            _nextLook = Time.now + LookPause;
            _ahead = LevelInfo.Instance?.findClosestPriorityAdjusted(transform.position, requireLoS: false, HealthType.TYPE_HOSTILE,
                _specs!.range * MarkReach + _selfColliderRadius, transform.forward, MathF.Max(WidestAngle, _specs.meleeAttackAngle / 2),
                rank: rank);
            _aside = isOver ? null : FindBeside();
        }
        if (_ahead is { activeInHierarchy: false } || _ahead?.Get<HealthHandler>()?.isDead() == true)
            _ahead = null;
        var marked = isOver ? null : getTarget() ?? aside ?? _ahead;
        _targetMark?.Show(marked);
        isInReach = marked != null;
    }

    private protected override Transform facingPart => transform;

    /// <summary>Swings the weapon.</summary>
    private protected override void StartAttack()
    {
        _animator?.SetInt(MeleeAttackRoll, Chance.Sparkle.Range(0, 3));
        _animator?.SetTrigger(Fire);
        base.StartAttack();
        _trailEnds = float.MaxValue;
        _trailRender?.enabled = true;
        _beside = FindBeside();
        Lunge();
        if (_specs!.meleeAttackAngle > 0)
            _arc?.Sweep(shownArc, reach, _specs.firerate * ArcShare);
    }

    /// <summary>Hits everybody in the weapon's arc, or only the target if it has none.</summary>
    private protected override void Land()
    {
        var specs = _specs!;
        FaceBeside();
        if (specs.meleeAttackAngle > 0)
        {
            float reach = specs.range + _target.radius + _selfColliderRadius;
            bool hasHit = false;
            foreach (var info in LevelInfo.Instance?.GetObjectsInConeWithHealthHandler(transform, specs.meleeAttackAngle / 2, reach) ?? [])
            {
                if (info.healthHandler is not { type: HealthType.TYPE_HOSTILE } health)
                    continue;
                HitTarget(health, info.colliderRadius);
                hasHit = true;
            }
            if (hasHit)
            {
                Stop();
                VirtualCameraShake.Shake(1.2f, 9, 0.15f);
            }
        }
        else if (getTarget() is { } target && _target.health != null)
        {
            float reach = specs.range * SingleReach + _target.radius + _selfColliderRadius;
            if (Vector3.Distance(target.transform.position, transform.position) < reach)
                HitTarget(_target.health, _target.radius);
        }
        attackCallback?.Invoke();
        _trailEnds = Time.realNow + specs.firerate - _contactDelay;
    }

    /// <summary>Hurts an enemy, and throws him back the way the player faces, so that a blow makes room. Giants stand firm.</summary>
    private void HitTarget(HealthHandler health, float radius)
    {
        var struck = health.sceneObject;
        health.getHit(new Hit(getDamage(), _specs!.damageType) { from = sceneObject, weapon = weaponId });
        // After the hit, which takes most of the victim's speed.
        if (_specs.meleeKnockbackForce > 0 && !health.isGiant && struck.Get<AIController>() != null)
            KnockbackTarget(struck, transform.forward * _specs.meleeKnockbackForce);
        ShowHitFx(struck.transform.position + new Vector3(0, HitHeight + radius, 0));
        health.playMeleeHitSound();
    }

    private void ShowHitFx(Vector3 place)
    {
        if (PoolConfig.Take(_specs!.meleeHitFx) is not { } blood)
            return;
        blood.transform.position = place;
        blood.Get<ScaleableEffect>()?.setScale(1);
    }

    /// <summary>Throws an enemy back. It slides along the ground and then comes on again.</summary>
    private static void KnockbackTarget(SceneObject target, Vector3 push)
    {
        if (target.Get<Agent>() is { } feet)
            feet.velocity = push;
        else
            target.Get<Body>()?.AddImpulse(push);
    }
}
