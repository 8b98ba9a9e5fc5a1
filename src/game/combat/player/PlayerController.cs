using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>Controls the player's character: freezing, death and revival. Squad-mates are copies of it.</summary>
public sealed partial class PlayerController : Component
{
    private const float LookBackSeconds = 0.2f, DeathSeconds = 3.5f;

    /// <summary>Seconds between the start of the revival effect and the player's appearance.</summary>
    public const float HiddenSeconds = 1;

    /// <summary>Effect of the revival, at the player's place.</summary>
    public Template? respawnEffect;

    public SoundIds deathSound = SoundIds.SOUND_PLAYER_DEATH;

    private static GameData game => GameData.Instance;

    /// <summary>Run when the player gets or loses control.</summary>
    public event Action? PlayerEnabled, PlayerDisabled;

    private static readonly int IsShooting = Animator.Hash("IsShooting"), ShootContinous = Animator.Hash("ShootContinous"),
        Forward = Animator.Hash("Forward"), Turn = Animator.Hash("Turn"), IsReloading = Animator.Hash("IsReloading"),
        WeaponType = Animator.Hash("WeaponType");

    /// <summary>The weapon in hand, and all that the character has.</summary>
    private AttackHandler? _attackHandler;
    private readonly List<AttackHandler> _weapons = [];
    private TapToMove? _movementHandler;
    private ThirdPersonCharacter? _character;
    private StatusEffectHandler? _statusEffectHandler;
    private HealthHandler _healthHandler = null!;
    private Collider? _collider;
    private Fight? _fight;
    private readonly SharedLock _freeze = new();
    private bool _isDisabled, _isDead, _isDown;
    private bool _showEndResults = true;
    private float _lastLookTargetTime;
    private int _animatorWeaponType;

    /// <summary>Sets the handler of the weapon in hand.</summary>
    public void setAttackHandler(AttackHandler attackHandler) => _attackHandler = attackHandler;

    /// <summary>Sets whether this character's death ends the mission.</summary>
    public void setShowingEndResults(bool isEnd) => _showEndResults = isEnd;

    /// <summary>The sign above a character with a name.</summary>
    public SceneObject? playerNameBillboarder;
    public Text? playerNameText;

    public void setPlayerName(string name)
    {
        playerNameBillboarder?.SetActive(name != "");
        playerNameText?.text = name;
    }

    /// <summary>The best enemy within range that the weapon in hand can hit.</summary>
    public SceneObject? findTarget() => _attackHandler?.FindTarget(HealthType.TYPE_HOSTILE, _attackHandler.getRange());

    [ExternalOnly] public void switchControls() => game.setControlsType((ControlsType)(((int)game.Player.controlsType + 1) % 3));

    /// <summary>Whether the character can't act. Everything that moves it or attacks with it has to check this.</summary>
    public bool isFrozen => _isDisabled || _freeze.isHeld;

    /// <summary>Whether the character has landed and lives, and no film, lesson or end of the mission has taken it out of play.</summary>
    public bool isInPlay => !_isDisabled && Get<ParachuteLandingAnimationHandler>() == null;

    /// <summary>
    /// Holds the character in the middle of the fight, or releases it. It stays frozen until all callers have released it, and can be
    /// hurt meanwhile.
    /// </summary>
    public void SetFrozen(bool isFrozen, string id)
    {
        _freeze.Set(isFrozen, id);
        HoldWeapons();
        if (isFrozen)
            Halt();
    }

    /// <summary>
    /// Takes the character out of play, such as for a film, a lesson or the end of a mission. Its effects and the progress of objectives
    /// pause. A single <see cref="enablePlayer"/> ends it, however often this was called.
    /// </summary>
    /// <param name="isTutorial">Leaves the animation as it is, even in the middle of a shot.</param>
    public void disablePlayer(bool isTutorial)
    {
        Halt();
        if (_statusEffectHandler != null)
            _statusEffectHandler.enabled = false;
        if (!isTutorial && _character?.m_Animator is { } animator)
        {
            foreach (int parameter in (ReadOnlySpan<int>)[IsShooting, ShootContinous, Forward, Turn, IsReloading])
                animator.SetFloat(parameter, 0);
        }
        _isDisabled = true;
        HoldWeapons();
        PlayerDisabled?.Invoke();
    }

    public void enablePlayer()
    {
        _attackHandler?.enabled = true;
        if (_statusEffectHandler != null)
            _statusEffectHandler.enabled = true;
        if (Get<AttackTarget>() is { } target)
            target.defaultPriority = AttackTarget.PlayerPriority;
        _isDisabled = false;
        HoldWeapons();
        PlayerEnabled?.Invoke();
    }

    /// <summary>Revives the player at a place, with full health.</summary>
    public void respawnPlayer(Vector3 position)
    {
        _isDead = false;
        _healthHandler.enabled = true;
        _healthHandler.reset();
        _healthHandler.healthBarRoot?.SetActive(true);
        _attackHandler?.reset();
        setRagdoll(false);
        transform.position = position;
        enablePlayer();
        if (respawnEffect == null)
            return;
        respawnEffect.Create(position);
        _fight!.CallLater(HiddenSeconds, () => sceneObject.SetActive(true)); // nothing runs on a sleeping object
        sceneObject.SetActive(false);
    }

    /// <summary>Lets the body fall, or stands it up again.</summary>
    public void setRagdoll(bool setAsRagdoll)
    {
        if (setAsRagdoll != _isDown && _character?.m_Animator is { } animator)
        {
            if (setAsRagdoll)
            {
                _animatorWeaponType = animator.GetInt(WeaponType);
                Corpse.Fall(animator, -transform.forward);
            }
            else
            {
                animator.Play("play");
                // The fall has changed the animation's weapon.
                animator.SetInt(WeaponType, _animatorWeaponType);
                animator.SetTrigger("ChangeWeapon");
            }
        }
        _isDown = setAsRagdoll;
        if (_collider != null)
            _collider.enabled = !setAsRagdoll;
        if (Get<Body>() is { } body)
            body.isKinematic = setAsRagdoll;
    }

    protected override void Awake()
    {
        sceneObject.GetAll(_weapons);
        foreach (var weapon in _weapons)
            weapon.rank = new ThreatRank(sceneObject);
    }

    protected override void Start()
    {
        _attackHandler ??= Get<AttackHandler>();
        _movementHandler = Get<TapToMove>();
        _character = Get<ThirdPersonCharacter>();
        _statusEffectHandler = Get<StatusEffectHandler>();
        _healthHandler = Get<HealthHandler>()!;
        _collider = Get<Collider>();
        _fight = Fight.Instance;
        setRagdoll(false);
        if (sceneObject == _fight?.player)
        {
            _gunAimIndicator = AddAimIndicator("main weapon", game.getActiveWeapon());
            _bladeAimIndicator = AddAimIndicator("melee", game.getActiveMeleeWeapon());
        }

        _healthHandler.SetGodMode(Cheats.godMode, "PlayerController.Start");
        _healthHandler.displayDamage = Cheats.showPlayerDamage;
        _healthHandler.displayDamageYOffset = 1.25f;
        if (_fight == null)
            return;
        _fight.squad.Add(sceneObject);
        _fight.EvacuationStartedAction += OnEvacuationStartedAction;
    }

    protected override void Update()
    {
        bool isFiring = _attackHandler?.isFiring() == true;
        _character?.m_Animator?.SetBool(IsShooting, isFiring);
        _character?.m_Animator?.SetBool(ShootContinous, isFiring);
        if (_isDisabled)
            return;
        LookAtTarget();
        if (_healthHandler.isDead() && !_isDead)
            Die();
    }

    protected override void OnDestroy()
    {
        if (!_fight.IsAlive())
            return;
        _fight.squad.Remove(sceneObject);
        _fight.EvacuationStartedAction -= OnEvacuationStartedAction;
    }

    /// <summary>Keeps gun and blade from attacking while the character can't act.</summary>
    private void HoldWeapons()
    {
        foreach (var weapon in _weapons)
            weapon.isBearerFrozen = isFrozen;
    }

    private void Halt()
    {
        _attackHandler?.setTarget(null);
        _movementHandler?.setTarget(null);
        _character?.Stop();
    }

    private void LookAtTarget()
    {
        if (!isFrozen && _attackHandler?.getTarget() is { } target)
        {
            _lastLookTargetTime = Time.now;
            _character?.setLookTarget(target);
        }
        else if (Time.now >= _lastLookTargetTime + LookBackSeconds)
        {
            _character?.setLookTarget(null);
        }
    }

    private void Die()
    {
        _isDead = true;
        disablePlayer(isTutorial: false);
        setRagdoll(true);
        if (_showEndResults)
            _fight?.CallLater(DeathSeconds, _fight.NoticeDeath);
        AudioManager.Instance?.playSound(deathSound);
    }
}
