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

    /// <summary>Whether health packs that are used beside it heal it, too.</summary>
    public bool sharesHealthPacks;

    /// <summary>Size relative to others of its kind. Its bullets and its body are scaled, too.</summary>
    public float giantScale = 1;

    public bool isGiant => giantScale != 1;

    /// <summary>Whether it is a giant that can't guard itself at the moment.</summary>
    public bool isDazedGiant { get; set; }

    /// <summary>The display above it.</summary>
    public SceneObject? healthBarRoot;
    public HealthBar? healthBar;
    public bool hideBarAtFullHealth;
    public bool hideHealthBarOnDeath = true;

    /// <summary>Sounds of hits on it. Without a sound, the method beside it is called.</summary>
    public SoundIds bulletHitSound = SoundIds.SOUND_NONE, meleeHitSound = SoundIds.SOUND_NONE;
    public Action? BulletHitSoundMethodToCall, MeleeHitSoundMethodToCall;
    public SoundIds BasicDeathSound = SoundIds.SOUND_NONE, AdditionalDeathSound = SoundIds.SOUND_NONE;

    /// <summary>Shows damage as numbers. Hits in quick succession add up for a moment.</summary>
    public bool displayDamage;
    public float displayDamageYOffset = 0.5f;

    public Effect? hitParticleEffect;

    /// <summary>How white the body flashes when it is hit, from 0 to 1.</summary>
    public float flashStrength = 0.7f;

    /// <summary>The bone that flinches, the angle in degrees, and the axis.</summary>
    public int hitAnimationBone = Bones.Chest;
    public float hitRotationAmount;
    public Vector3 hitRotationAxis = Vector3.UnitX;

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

    private readonly Invulnerability _godMode = new();
    private Flinch? _flinch;
    private DamageNumber? _number;
    private Animator? _animator;

    private List<Action<SceneObject>>? _onDeathCallbacks;
    private Action? onDisableCallback;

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

    /// <summary>Grants invulnerability, or takes it back.</summary>
    /// <param name="id">Names the caller. It ends when all callers have taken it back.</param>
    /// <param name="timeAmount">In seconds; 0 or less lasts until it is taken back.</param>
    public void SetGodMode(bool enable, string id, float timeAmount = -1)
    {
        if (enable)
            _godMode.Give(id, timeAmount);
        else
            _godMode.TakeBack(id);
    }

    public bool isGodModeActive() => _godMode.isOn;
    public bool getGodMode() => isGodModeActive();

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
        _number?.Forget();
        setMaxHealth(getInitialHealth());
        if (hideBarAtFullHealth || hideHealthBarOnDeath)
            healthBarRoot?.SetActive(hideHealthBarOnDeath);
        _totalDamage = 0;
        _hasDied = false;
        StunModeHitDamageMultiplier = 1;
        hitParticleEffect?.Stop();
        _flinch?.End();
    }

    public virtual int getInitialHealth()
    {
        float difficulty = healthScalesWithDifficulty ? game.getHealthDifficultyMultiplier() : 1;
        return (int)MathF.Round(difficulty * (healthIncreaseSkill.Stat(SkillUpgradeType.ArmourIncreaseUpgrade) ?? healthBase));
    }

    /// <summary>Plays its own sound of a bullet's hit. Returns false if it has none.</summary>
    public bool playBulletHitSound() => PlayHitSound(bulletHitSound, BulletHitSoundMethodToCall);

    public void playMeleeHitSound() => PlayHitSound(meleeHitSound, MeleeHitSoundMethodToCall);

    protected override void Awake()
    {
        _currentMax = maxHealth;
        healthBar?.InitializeStartWidths();
        _animator = Get<Animator>();
        (_flinch, _number) = (new(this), new(this));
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
        _godMode.Update();
        if (displayDamage)
            _number!.displayStackedDamage();
    }

    protected override void LateUpdate()
    {
        if (hideBarAtFullHealth && healthBarRoot != null)
            healthBarRoot.SetActive(health < _currentMax && !(hideHealthBarOnDeath && isDead()));
        _flinch!.Update();
    }

    protected override void OnDisable()
    {
        _number?.Finish();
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
