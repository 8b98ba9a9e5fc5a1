/*
 * Turns a bullet's hit, a touch or a burnt fuse into one blast over an area. A hit can first hand
 * over its owner, damage and weapon; the triggers then meet in one explode method, which works
 * once until the next reset. Each update either explodes or runs the warnings, going by the active
 * flag and start time that reset and the first touch set. Derived explosives change triggers,
 * ownership and reset, but share the blast itself.
 */
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>
/// Explodes when its bullet hits, on contact, or when its fuse has burnt down, and hurts everybody in its radius equally.
/// </summary>
public partial class SelfExploder : BulletHitReaction, IResetable
{
    private const float Push = 1000, ShakeFactor = 1.65f, EffectLift = 0.2f;

    /// <summary>The fuse starts at the first contact.</summary>
    public bool triggerOnCollision;

    /// <summary>Length of the fuse in seconds; below 0 there is none.</summary>
    public float lifeTime = -1;

    public float damageBase, damageModifier = 1, dmgRadius;
    public HealthType[] targetTypes = [];

    /// <summary>Share by which friends' damage is reduced.</summary>
    public float friendlyFireReduction;

    public float cameraShakeStrength;
    public PoolIds explodeEffect = PoolIds.POOLED_UNNASSIGNED;
    public bool scaleExplodeEffect;
    public SoundIds soundEffect = SoundIds.SOUND_NONE;

    public StatusEffectIds effect;
    public float effectDuration;

    /// <summary>Cards whose values replace those above.</summary>
    public Skill? damageSkill, radiusSkill, effectDurationSkill;

    public bool isDamageFromGear;
    public WeaponIds damageSourceWeaponId = WeaponIds.NOT_SET;
    public string sourceId = "";

    private protected MovementHandler? _movementHandler;
    private protected HealthHandler? _healthHandler;
    private protected bool _isActive;
    private protected float _lifeStart;
    private SceneObject? _owner;
    private AISoundSource? _aiSoundSource;
    private bool _hasExploded;

    private static GameData game => GameData.Instance;

    /// <summary>Sets the attacker to whom the damage is credited.</summary>
    public virtual void assignOwner(SceneObject? owner) => _owner = owner;

    public override void Take(Hit hit)
    {
        // Goes through the virtual method, so a derived explosive can refuse the owner. The hit's
        // damage replaces the template's, but a card's value still wins over it in getDamage.
        assignOwner(hit.from);
        (damageBase, damageSourceWeaponId) = (hit.damage, hit.weapon);
    }

    private protected virtual DamageType damageType => DamageType.TYPE_AOE;
    /// <summary>
    /// Also true when there is no fight at all; only a fight that isn't running holds the blast
    /// back.
    /// </summary>
    private protected virtual bool mayExplode => Fight.Instance is not { gameRunning: false };

    /// <summary>
    /// The first value that exists wins. Cards bypass the difficulty factor, which scales only the
    /// base damage.
    /// </summary>
    public float getDamage() =>
        extraDamage ?? damageSkill.Stat(SkillUpgradeType.DamageIncreaseUpgrade) ?? damageBase * extraDamageFactor;

    public float getDamageRadius() => radiusSkill.Stat(SkillUpgradeType.RadiusIncreaseUpgrade) ?? dmgRadius;

    public float getEffectDurration() => effectDurationSkill.Stat(effect == StatusEffectIds.STATUS_FROZEN
        ? SkillUpgradeType.FreezeDurationUpgrade : SkillUpgradeType.DurationIncreaseUpgrade) ?? effectDuration;

    public override void react(SceneObject target) => explode();

    /// <summary>
    /// Start calls this too, and reaches the override of a derived class. Without
    /// triggerOnCollision the fuse burns from here on; otherwise it waits for a touch.
    /// </summary>
    public virtual void reset()
    {
        _hasExploded = false;
        _lifeStart = Time.now;
        _isActive = !triggerOnCollision;
        ResetWarnings();
    }

    public void explode()
    {
        // A refusal leaves the flag unset, so a burnt fuse tries again with each update until the
        // game runs.
        if (_hasExploded || !mayExplode)
            return;
        // Set before anybody is hurt, so that a call coming back here during the loop below ends
        // at once.
        _hasExploded = true;
        var place = transform.position;
        float radius = getDamageRadius();
        _aiSoundSource?.GenerateAISoundSource(place);
        if (cameraShakeStrength > 0)
            VirtualCameraShake.Shake(cameraShakeStrength * ShakeFactor, 7, 0.5f);
        // The effect takes a breadth, so a radius of 3 m gives 6; 0 is passed when it isn't to be
        // scaled.
        PoolConfig.Show(explodeEffect, place + new Vector3(0, EffectLift, 0), scaleExplodeEffect ? radius * 2 : 0);
        using var near = Nearby.Find(place, radius);
        foreach (var info in near)
            Harm(info, UnitVector.FromTo(place, info.obj.transform.position));
        AudioManager.Instance?.playSoundAtPosition(soundEffect, place);
        sceneObject.SetActive(false);
    }

    protected override void Start()
    {
        _healthHandler = Get<HealthHandler>();
        _movementHandler = Get<MovementHandler>();
        _aiSoundSource = Get<AISoundSource>();
        reset();
        PoolConfig.Prepare(explodeEffect);
    }

    protected override void Update()
    {
        // A lifetime of -1 never burns down, while 0 does as soon as any time has passed since the
        // start.
        bool isBurntDown = lifeTime >= 0 && Time.now - _lifeStart > lifeTime;
        // The extra trigger needs a lit fuse as well: with triggerOnCollision, a death before the
        // first touch sets off nothing.
        if (_isActive && (isBurntDown || hasExtraTrigger))
            explode();
        else
            Warn();
    }

    protected override void OnCollisionEnter(Collision contact)
    {
        if (_hasExploded || contact.sceneObject.tag == "Player")
            return;
        TakeTouch();
        SoundContact();
        // The routine runs on the game's object, because this one may be switched off by then.
        game.StartRoutine(AlertEnemies(contact.sceneObject.transform.position));
    }

    /// <summary>A touch sets off the blast, or lights the fuse.</summary>
    private void TakeTouch()
    {
        if (explodeOnCollision) // ExternalOnly
            explode();
        // Further touches don't restart a burning fuse.
        if (triggerOnCollision && !_isActive)
            (_isActive, _lifeStart) = (true, Time.now);
    }

    /// <summary>Enemies near the contact go for the owner; without an owner they forget their target.</summary>
    private IEnumerator<Wait?> AlertEnemies(Vector3 origin)
    {
        // Owner and radius are read only after this wait, so their values at the end of the frame
        // count. A blast radius of 3 m alerts enemies within 6 m.
        yield return Wait.EndOfFrame;
        var owner = _owner.IsAlive() ? _owner : null;
        using var near = Nearby.Find(origin, 2 * getDamageRadius());
        foreach (var info in near)
            info.aiController?.Chase(owner);
    }

    /// <summary>
    /// With damage 40, modifier 1.5 and reduction 0.25, friends take 40 * 1.5 * 0.75 = 45 and
    /// others 60. The modifier applies to cards' values too.
    /// </summary>
    private protected float DamageTo(HealthType side) =>
        getDamage() * damageModifier * (side == HealthType.TYPE_FRIENDLY ? 1 - friendlyFireReduction : 1);

    private void Harm(ObjectInfo info, Vector3 way)
    {
        if (info.healthHandler is { } health)
        {
            // A side that isn't listed is spared the status effect as well. With the default empty
            // list, nobody who has health is harmed.
            if (Array.IndexOf(targetTypes, health.type) < 0)
                return;
            health.getHit(new Hit(DamageTo(health.type), damageType)
            {
                from = _owner, means = Means.Bomb, push = way * Push,
                weapon = damageSourceWeaponId, isFromGear = isDamageFromGear, source = sourceId,
            });
        }
        // Objects without health skip the check of sides and can still get the effect.
        if (effect != StatusEffectIds.STATUS_NONE)
            info.statusEffectHandler?.applyStatusEffect(effect, getEffectDurration(), getEffectDps(), _owner, isDamageFromGear);
    }
}
