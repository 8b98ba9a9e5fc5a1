using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>The health of anything that can be hurt. All damage and healing goes through <see cref="getHit"/>.</summary>
public partial class HealthHandler : Component, IResetable
{
    private static GameData game => GameData.Instance;

    public HealthType type;
    public float healthBase;
    public bool healthScalesWithDifficulty;

    /// <summary>Card whose armour replaces <see cref="healthBase"/>.</summary>
    public Skill? healthIncreaseSkill;

    /// <summary>The maximum on the template. <see cref="getMaxHealth"/> returns the current one.</summary>
    [ExternalOnly] public int maxHealth;

    /// <summary>Whether it is part of an objective, so that nobody chooses it as a target automatically.</summary>
    public bool isObjective;

    /// <summary>Whether health packs that are used beside it heal it, too.</summary>
    public bool sharesHealthPacks;

    /// <summary>Size relative to others of its kind. Its bullets and its body are scaled, too.</summary>
    public float giantScale = 1;

    public bool isGiant => giantScale != 1;

    /// <summary>Whether it is a giant that can't guard itself at the moment.</summary>
    public bool isDazedGiant { get; set; }

    private protected float health;
    private protected Fight? fight;
    private float _currentMax;
    [ExternalOnly] private float _minHealth;
    private bool _hasStarted;
    private float _totalDamage;

    private readonly Invulnerability _godMode = new();
    private Animator? _animator;
    private Flinch? _flinch;
    private DamageNumber? _number;
    private Action? onDisableCallback;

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
    [ExternalOnly] public void setMinHealth(float minHealth) => _minHealth = minHealth;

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
    [ExternalOnly] public bool getGodMode() => isGodModeActive();

    /// <summary>Adds a callback for when it is disabled, unless its scene ends.</summary>
    public void addOnDisableCallback(Action callback) => onDisableCallback += callback;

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

    protected override void Awake()
    {
        _currentMax = maxHealth;
        healthBar?.InitializeStartWidths();
        _animator = Get<Animator>();
        (_flinch, _number) = (new(this, _animator), new(this));
        wasHit += _flinch.Show;
        wasHit += _number.Add;
        wasHit += MoveBar;
        fight = Fight.Instance;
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
            _number!.ShowSum();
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
}
