/*
 * Deals area damage and a status effect once per life, then switches its object off. A bullet hit,
 * a collision or the check in Update leads to explode, which plays the effects and passes each
 * object within dmgRadius to Harm. _hasExploded blocks a second blast until reset, which also
 * restarts the fuse, so a reused object needs reset before it can explode again.
 */
using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>Blows up when its bullet hits, when it touches something, or when its fuse has burnt down, and hurts all around it alike.</summary>
public class SelfExploder : BulletHitReaction, IResetable
{
    private const float Push = 1000, ShakeFactor = 1.65f, EffectLift = 0.2f;

    public bool explodeOnDeath, explodeOnCollision;

    /// <summary>The fuse only starts to burn at the first touch.</summary>
    public bool triggerOnCollision;

    /// <summary>In seconds; below 0 it has no fuse.</summary>
    public float lifeTime = -1;

    public float damageBase, damageModifier = 1, dmgRadius;
    public bool damageScalesWithDifficulty;
    public HealthType[] targetTypes = [];

    /// <summary>The share of the damage that friends are spared.</summary>
    public float friendlyFireReduction;

    public float cameraShakeStrength;
    public PoolIds explodeEffect = PoolIds.POOLED_UNNASSIGNED;
    public bool scaleExplodeEffect;
    public SoundIds soundEffect = SoundIds.SOUND_NONE;

    public StatusEffectIds effect;
    public float effectDuration, effectDps;

    public bool isDamageFromGear;
    public WeaponIds damageSourceWeaponId = WeaponIds.NOT_SET;
    public string sourceId = "";

    private static readonly List<ObjectInfo> Around = new(20);

    private SceneObject? _owner;
    private HealthHandler? _healthHandler;
    private AISoundSource? _aiSoundSource;
    private bool _hasExploded, _isActive;
    private float _lifeStart;

    /// <summary>In whose name it does harm.</summary>
    public void assignOwner(SceneObject? owner) => _owner = owner;

    public virtual float getDamage() =>
        damageBase * (damageScalesWithDifficulty ? GameData.Instance.getDamageDifficultyMultiplier() : 1);

    public override void react(SceneObject target) => explode();

    public virtual void reset()
    {
        _hasExploded = false;
        _lifeStart = Time.now;
        // With triggerOnCollision, both the fuse and explodeOnDeath wait for the first touch,
        // since Update checks _isActive for both. A bullet hit and explodeOnCollision don't wait.
        _isActive = !triggerOnCollision;
    }

    public void explode()
    {
        // A missing LevelController doesn't block the blast. While the game isn't running, nothing
        // is marked as exploded, so a later call can still succeed.
        if (_hasExploded || LevelController.Instance is { gameRunning: false })
            return;
        // Set before any harm is done, so that a hit which leads back here can't start the blast
        // again.
        _hasExploded = true;
        var place = transform.position;
        _aiSoundSource?.GenerateAISoundSource(place, dmgRadius * 4);
        if (cameraShakeStrength > 0)
            LevelController.Instance?.SetCameraShake(cameraShakeStrength * ShakeFactor, 7, 0.5f, true);
        if (PoolConfig.Take(explodeEffect) is { } blast)
        {
            blast.transform.position = place + new Vector3(0, EffectLift, 0);
            // The radius is doubled to a diameter: a dmgRadius of 3 gives a scale of 6.
            if (scaleExplodeEffect)
                blast.transform.localScale = new Vector3(dmgRadius * 2);
        }
        foreach (var info in LevelInfo.Instance?.getObjectsInArea(place, dmgRadius, Around) ?? [])
            Harm(info, Ways.To(place, info.obj.transform.position));
        AudioManager.Instance?.playSoundAtPosition(soundEffect, place);
        sceneObject.SetActive(false);
    }

    protected override void Start()
    {
        _healthHandler = Get<HealthHandler>();
        _aiSoundSource = Get<AISoundSource>();
        reset();
        PoolConfig.Prepare(explodeEffect);
    }

    protected override void Update()
    {
        // A lifeTime of 0 burns down at the first Update that sees time pass; a negative one never
        // does.
        bool isBurntDown = lifeTime >= 0 && Time.now - _lifeStart > lifeTime;
        if (_isActive && (isBurntDown || (explodeOnDeath && _healthHandler?.isDead() == true)))
            explode();
    }

    protected override void OnCollisionEnter(Collision contact)
    {
        if (contact.sceneObject.tag == "Player")
            return;
        if (explodeOnCollision)
            explode();
        if (triggerOnCollision && !_isActive)
            (_isActive, _lifeStart) = (true, Time.now);
    }

    private void Harm(ObjectInfo info, Vector3 way)
    {
        if (info.healthHandler is { } health)
        {
            // An unlisted type gets neither damage nor status effect. With targetTypes empty,
            // nobody with health is harmed, while objects without health still reach the status
            // effect below.
            if (Array.IndexOf(targetTypes, health.type) < 0)
                return;
            // With damageBase 40, a difficulty factor of 1, damageModifier 1.5 and
            // friendlyFireReduction 0.75, a friend takes 40 * 1.5 * 0.25 = 15 and others take 60.
            float damage = getDamage() * damageModifier * (health.type == HealthType.TYPE_FRIENDLY ? 1 - friendlyFireReduction : 1);
            health.getHit(way * Push, damage, DamageType.TYPE_AOE, _owner.IsAlive() ? _owner : null, isDamageFromGear, sourceId, damageSourceWeaponId);
        }
        info.statusEffectHandler?.applyStatusEffect(effect, effectDuration, effectDps, _owner, isDamageFromGear);
    }
}
