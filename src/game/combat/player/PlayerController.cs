using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>The player's character as a whole: freed and frozen, dead and revived. Squad-mates are copies of it.</summary>
public sealed partial class PlayerController : Component
{
    private const float LookBackSeconds = 0.2f, DeathSeconds = 3.5f;

    /// <summary>How long the effect plays before he is seen.</summary>
    public const float HiddenSeconds = 1;

    /// <summary>Plays where he is revived; he himself is only seen after a second.</summary>
    public Template? respawnEffect;

    /// <summary>Hears when the player is freed, and when he is frozen.</summary>
    public event Action? PlayerEnabled, PlayerDisabled;

    private static readonly int IsShooting = Animator.Hash("IsShooting"), ShootContinous = Animator.Hash("ShootContinous"),
        Forward = Animator.Hash("Forward"), Turn = Animator.Hash("Turn"), IsReloading = Animator.Hash("IsReloading"), WeaponType = Animator.Hash("WeaponType");

    private AttackHandler? _attackHandler;
    private TapToMove? _movementHandler;
    private ThirdPersonCharacter? _character;
    private StatusEffectHandler? _statusEffectHandler;
    private HealthHandler _healthHandler = null!;
    private Collider? _collider;
    private Fight? _level;
    private readonly HashSet<string> _freezers = [];
    private bool _isDisabled, _isDead, _isDown;
    private bool _showEndResults = true;
    private float _lastLookTargetTime;
    private int _animatorWeaponType;

    /// <summary>Takes the place of the last weapon's.</summary>
    public void setAttackHandler(AttackHandler attackHandler) => _attackHandler = attackHandler;

    /// <summary>Whether this one's death ends the mission.</summary>
    public void setShowingEndResults(bool isEnd) => _showEndResults = isEnd;

    /// <summary>Stands above whoever has a name to show.</summary>
    public SceneObject? playerNameBillboarder;
    public Text? playerNameText;

    public void setPlayerName(string name)
    {
        playerNameBillboarder?.SetActive(name != "");
        playerNameText?.text = name;
    }

    /// <summary>The best enemy in range and sight.</summary>
    public SceneObject? findTarget() => _collider == null || _attackHandler == null ? null
        : LevelInfo.Instance?.findClosestPriorityAdjusted(_collider.bounds.center, true, HealthType.TYPE_HOSTILE, _attackHandler.getRange());

    public void switchControls() => GameData.Instance.setControlsType((ControlsType)(((int)GameData.Instance.getControlsType() + 1) % 3));

    /// <summary>Whether he is kept from acting. Whatever he holds, his feet and the player's hands ask this before they do anything.</summary>
    public bool isFrozen => _isDisabled || _freezers.Count > 0;

    /// <summary>Nails him to the spot. Several may ask for it; it lasts until the last of them lets him go, and he can be hurt meanwhile.</summary>
    public void SetFrozen(bool isFrozen, string id)
    {
        if (!isFrozen)
        {
            _freezers.Remove(id);
            return;
        }
        _freezers.Add(id);
        Halt();
    }

    /// <summary>Takes all control away.</summary>
    /// <param name="isTutorial">It stands as it stood, in mid-shot if need be.</param>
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
        PlayerEnabled?.Invoke();
    }

    /// <summary>Revives the player somewhere, in full health.</summary>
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
        _level!.activateObject(sceneObject, HiddenSeconds);
        sceneObject.SetActive(false);
    }

    /// <summary>Lets the body fall and lie, or stands it up again.</summary>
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
                // Falling took the weapon out of the hands.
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

    protected override void Start()
    {
        _attackHandler ??= Get<AttackHandler>();
        _movementHandler = Get<TapToMove>();
        _character = Get<ThirdPersonCharacter>();
        _statusEffectHandler = Get<StatusEffectHandler>();
        _healthHandler = Get<HealthHandler>()!;
        _collider = Get<Collider>();
        _level = Fight.Instance;
        setRagdoll(false);
        (gunAimIndicator, bladeAimIndicator) = sceneObject == _level?.player ? (AddAimIndicator("main weapon", GameData.Instance.getActiveWeapon()), AddAimIndicator("melee", GameData.Instance.getActiveMeleeWeapon())) : default;

        var console = ConsoleManager.Instance;
        _healthHandler.SetGodMode(console is { godMode: true }, "PlayerController.Start");
        _healthHandler.displayDamage = console is { showPlayerDamage: true };
        _healthHandler.displayDamageYOffset = 1.25f;
        if (_level == null)
            return;
        _level.registerPlayer(sceneObject);
        _level.EvacuationStartedAction += OnEvacuationStartedAction;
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
        if (!_level.IsAlive())
            return;
        _level.unregisterPlayer(sceneObject);
        _level.EvacuationStartedAction -= OnEvacuationStartedAction;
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
            _level?.CallLater(DeathSeconds, () => _level.playerDied?.Invoke());
        AudioManager.Instance?.playSound(SoundIds.SOUND_PLAYER_DEATH);
    }
}
