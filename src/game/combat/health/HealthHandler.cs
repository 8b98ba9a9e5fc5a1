using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>The health of whoever can be hurt. All damage and all healing come through <see cref="getHit"/>.</summary>
public partial class HealthHandler : Component, IResetable
{
    /// <param name="attacker">May be none.</param>
    /// <param name="damage">Can be changed; all that follows takes the new value.</param>
    public delegate void OnHitDelegate(SceneObject? attacker, ref float damage);

    public HealthType type;
    public float healthBase;
    public bool healthScalesWithDifficulty;

    /// <summary>A gear's or turret's card, whose armour stands in place of the base.</summary>
    public Skill? healthIncreaseSkill;
    public int maxHealth;

    /// <summary>It is to be dealt with as an objective asks: nobody takes it for a target by himself.</summary>
    public bool isObjective;

    /// <summary>Times what others of its kind measure. Its shots and its body are as large.</summary>
    public float giantScale = 1;

    public bool isGiant => giantScale != 1;

    /// <summary>What is shown over it while it is hurt.</summary>
    public SceneObject? healthBarRoot;
    public HealthBar? healthBar;
    public bool hideBarAtFullHealth;
    public bool hideHealthBarOnDeath = true;

    /// <summary>Its own sounds when it is hit; without one, the call beside it is made instead.</summary>
    public SoundIds bulletHitSound = SoundIds.SOUND_NONE, meleeHitSound = SoundIds.SOUND_NONE;
    public Action? BulletHitSoundMethodToCall, MeleeHitSoundMethodToCall;
    public SoundIds BasicDeathSound = SoundIds.SOUND_NONE, AdditionalDeathSound = SoundIds.SOUND_NONE;

    /// <summary>Dies with all effects and leaves play. Otherwise only its death is told, and the rest is up to others.</summary>
    public bool useGenericDeath;

    /// <summary>The body that is left behind, and what happens where it dies.</summary>
    public PoolIds PooledZombieExplosion = PoolIds.POOLED_PLAIN_ZOMBIE_EXPLOSION, deathEffect = PoolIds.POOLED_UNNASSIGNED;
    public float deathEffectScale = 1;

    /// <summary>Hears of every hit but those of blasts.</summary>
    public Action<SceneObject?>? attackedCallback;

    /// <summary>The last hit came from the player's own weapon.</summary>
    public bool isLastDamageFromPlayer;

    private protected float health;
    private protected Fight? level;
    private float _currentMax;
    private float _minHealth;
    private bool _hasStarted;
    private float _totalDamage;

    /// <summary>The leader himself has wounded it.</summary>
    private bool _isLeadersPrey;
    private List<Action<SceneObject>>? _onDeathCallbacks;
    private Action? onDisableCallback;
    private Animator? _animator;
    private Collider? _collider;
    private StatusEffectHandler? _statusEffects;

    private static readonly int GotHit = Animator.Hash("GotHit");

    /// <summary>Runs at the start of each hit, and may change it.</summary>
    public event OnHitDelegate? onHitAction;

    /// <summary>Multiplies all damage; 1 again after a reset.</summary>
    public float StunModeHitDamageMultiplier { get; set; } = 1;

    /// <summary>False until it has started.</summary>
    public bool isDead() => health <= 0 && _hasStarted;

    public float getHealth() => health;

    /// <summary>Sets the health as it is, without its bounds and without a death.</summary>
    public void setHealth(float value)
    {
        health = value;
        healthBar?.SetActualHealth(value);
    }

    public int getMaxHealth() => (int)_currentMax;

    /// <summary>Fills the health up to it.</summary>
    public void setMaxHealth(int value)
    {
        _currentMax = health = value;
        healthBar?.SetMaxHealth(value);
        healthBar?.SetActualHealth(value);
    }

    public float getHealthPercentage() => _currentMax < 1 ? 0 : health / _currentMax;
    public bool hasTakenDamage() => health < _currentMax;

    /// <summary>Hits take no more than down to this.</summary>
    public void setMinHealth(float minHealth) => _minHealth = minHealth;

    public float getTotalDamage() => _totalDamage;

    /// <summary>Adds a call for the next death, once. It is forgotten when the object is switched off.</summary>
    public void addOnDeathCallback(Action<SceneObject> callback)
    {
        _onDeathCallbacks ??= [];
        if (!_onDeathCallbacks.Contains(callback))
            _onDeathCallbacks.Add(callback);
    }

    public void removeOnDeathCallback(Action<SceneObject> callback) => _onDeathCallbacks?.Remove(callback);

    /// <summary>Adds a call for when it leaves play in any way but with its scene.</summary>
    public void addOnDisableCallback(Action callback) => onDisableCallback += callback;

    /// <summary>Makes the bar as small as it is to be in play.</summary>
    public void FoldBar() => healthBarRoot?.transform.TweenScale(new Vector3(0.1f), 1).SetEase(Ease.OutExpo);

    /// <summary>Back to full health, as when it is taken from a pool or revived.</summary>
    public virtual void reset()
    {
        ForgetDamageText();
        setMaxHealth(getInitialHealth());
        if (hideBarAtFullHealth || hideHealthBarOnDeath)
            healthBarRoot?.SetActive(hideHealthBarOnDeath);
        (_totalDamage, _isLeadersPrey) = (0, false);
        StunModeHitDamageMultiplier = 1;
        hitParticleEffect?.Stop();
        CalmDown();
    }

    public virtual int getInitialHealth()
    {
        float difficulty = healthScalesWithDifficulty ? GameData.Instance.getHealthDifficultyMultiplier() : 1;
        float armour = healthIncreaseSkill == null ? healthBase
            : GameData.Instance.getSkillValue(healthIncreaseSkill.Id, 0, SkillUpgradeType.ArmourIncreaseUpgrade);
        return (int)MathF.Round(difficulty * armour);
    }

    /// <summary>Plays its own sound of a bullet's hit. False if it has none.</summary>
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
