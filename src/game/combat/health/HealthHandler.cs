using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>The health of anything that can be hurt. All damage and healing goes through <see cref="getHit"/>.</summary>
public partial class HealthHandler : Component, IResetable
{
    private static GameData game => GameData.Instance;

    /// <param name="attacker">May be null.</param>
    /// <param name="damage">May be changed for everything that follows.</param>
    public delegate void OnHitDelegate(SceneObject? attacker, ref float damage);

    public HealthType type;
    public float healthBase;
    public bool healthScalesWithDifficulty;

    /// <summary>Card whose armour replaces <see cref="healthBase"/>.</summary>
    public Skill? healthIncreaseSkill;

    /// <summary>The maximum on the template. <see cref="getMaxHealth"/> returns the current one.</summary>
    public int maxHealth;

    /// <summary>Whether it is part of an objective, so that nobody chooses it as a target automatically.</summary>
    public bool isObjective;

    /// <summary>Size relative to others of its kind. Its bullets and its body are scaled, too.</summary>
    public float giantScale = 1;

    public bool isGiant => giantScale != 1;

    /// <summary>The display above it.</summary>
    public SceneObject? healthBarRoot;
    public HealthBar? healthBar;
    public bool hideBarAtFullHealth;
    public bool hideHealthBarOnDeath = true;

    /// <summary>Sounds of hits on it. Without a sound, the method beside it is called.</summary>
    public SoundIds bulletHitSound = SoundIds.SOUND_NONE, meleeHitSound = SoundIds.SOUND_NONE;
    public Action? BulletHitSoundMethodToCall, MeleeHitSoundMethodToCall;
    public SoundIds BasicDeathSound = SoundIds.SOUND_NONE, AdditionalDeathSound = SoundIds.SOUND_NONE;

    /// <summary>Whether it dies with all effects and is switched off. Otherwise only the callbacks run, and others do the rest.</summary>
    public bool useGenericDeath;

    /// <summary>The body that is left behind, and the effect at the place of death.</summary>
    public PoolIds PooledZombieExplosion = PoolIds.POOLED_PLAIN_ZOMBIE_EXPLOSION, deathEffect = PoolIds.POOLED_UNNASSIGNED;
    public float deathEffectScale = 1;

    /// <summary>Runs on each hit, except hits by blasts.</summary>
    public Action<SceneObject?>? attackedCallback;

    /// <summary>Whether the last hit came from the player's own weapon.</summary>
    public bool isLastDamageFromPlayer;

    private protected float health;
    private protected Fight? level;
    private float _currentMax;
    private float _minHealth;
    private bool _hasStarted;

    /// <summary>Whether its death has been reported. Some units are only switched off in a later frame.</summary>
    private bool _hasDied;
    private float _totalDamage;

    private List<Action<SceneObject>>? _onDeathCallbacks;
    private Action? onDisableCallback;
    private Animator? _animator;
    private Collider? _collider;
    private StatusEffectHandler? _statusEffects;

    private static readonly int GotHit = Animator.Hash("GotHit");

    /// <summary>Runs at the start of each hit and may change its damage.</summary>
    public event OnHitDelegate? onHitAction;

    /// <summary>Factor on all damage, until the next reset.</summary>
    public float StunModeHitDamageMultiplier { get; set; } = 1;

    /// <summary>Whether it has started and has no health left.</summary>
    public bool isDead() => health <= 0 && _hasStarted;

    public float getHealth() => health;

    /// <summary>Sets the health without checking bounds or death.</summary>
    public void setHealth(float value)
    {
        health = value;
        healthBar?.SetActualHealth(value);
    }

    public int getMaxHealth() => (int)_currentMax;

    /// <summary>Sets the maximum and fills up the health.</summary>
    public void setMaxHealth(int value)
    {
        _currentMax = health = value;
        healthBar?.SetMaxHealth(value);
        healthBar?.SetActualHealth(value);
    }

    public float getHealthPercentage() => _currentMax < 1 ? 0 : health / _currentMax;
    public bool hasTakenDamage() => health < _currentMax;

    /// <summary>Sets the health below which no hit can bring it.</summary>
    public void setMinHealth(float minHealth) => _minHealth = minHealth;

    public float getTotalDamage() => _totalDamage;

    /// <summary>Adds a callback for the next death. All are removed when the object is disabled.</summary>
    public void addOnDeathCallback(Action<SceneObject> callback)
    {
        _onDeathCallbacks ??= [];
        if (!_onDeathCallbacks.Contains(callback))
            _onDeathCallbacks.Add(callback);
    }

    public void removeOnDeathCallback(Action<SceneObject> callback) => _onDeathCallbacks?.Remove(callback);

    /// <summary>Adds a callback for when it is disabled, unless its scene ends.</summary>
    public void addOnDisableCallback(Action callback) => onDisableCallback += callback;

    /// <summary>Shrinks the bar to its size in play.</summary>
    public void FoldBar() => healthBarRoot?.transform.TweenScale(new Vector3(0.1f), 1).SetEase(Ease.OutExpo);

    /// <summary>Restores full health, as when it is taken from a pool or revived.</summary>
    public virtual void reset()
    {
        ForgetDamageText();
        setMaxHealth(getInitialHealth());
        if (hideBarAtFullHealth || hideHealthBarOnDeath)
            healthBarRoot?.SetActive(hideHealthBarOnDeath);
        _totalDamage = 0;
        _hasDied = false;
        StunModeHitDamageMultiplier = 1;
        hitParticleEffect?.Stop();
        CalmDown();
    }

    public virtual int getInitialHealth()
    {
        float difficulty = healthScalesWithDifficulty ? game.getHealthDifficultyMultiplier() : 1;
        float armour = healthIncreaseSkill == null ? healthBase
            : game.cards.ValueOf(healthIncreaseSkill.Id, 0, SkillUpgradeType.ArmourIncreaseUpgrade);
        return (int)MathF.Round(difficulty * armour);
    }

    /// <summary>Plays its own sound of a bullet's hit. Returns false if it has none.</summary>
    public bool playBulletHitSound() => PlayHitSound(bulletHitSound, BulletHitSoundMethodToCall);

    public void playMeleeHitSound() => PlayHitSound(meleeHitSound, MeleeHitSoundMethodToCall);

    protected override void Awake()
    {
        _currentMax = maxHealth;
        healthBar?.InitializeStartWidths();
        _animator = Get<Animator>();
        _figure = Get<Figure>();
        _collider = Get<Collider>();
        _statusEffects = Get<StatusEffectHandler>();
        level = Fight.Instance;
        reset();
    }

    protected override void Start()
    {
        _hasStarted = true;
        LevelInfo.Instance?.register(sceneObject);
    }

    protected override void Update()
    {
        CheckGodMode();
        if (displayDamage)
            displayStackedDamage(forceDisplay: false);
    }

    protected override void LateUpdate()
    {
        if (hideBarAtFullHealth && healthBarRoot != null)
            healthBarRoot.SetActive(health < _currentMax);
        Flinch();
    }

    protected override void OnDisable()
    {
        if (displayDamage)
            displayStackedDamage(forceDisplay: true);
        ReleaseDamageText();
        if (!SceneChange.isTransitioning)
            onDisableCallback?.Invoke();
        countedAs = EnemyIds.ENEMY_NONE;
        _onDeathCallbacks = null;
        onDisableCallback = null;
    }

    protected override void OnDestroy() => LevelInfo.Instance?.remove(sceneObject);

    private protected void PlayHere(SoundIds sound) => AudioManager.Instance?.playSoundAtPosition(sound, transform.position);

    private bool PlayHitSound(SoundIds sound, Action? instead)
    {
        if (sound == SoundIds.SOUND_NONE)
        {
            instead?.Invoke();
            return instead != null;
        }
        PlayHere(sound);
        return true;
    }
}
