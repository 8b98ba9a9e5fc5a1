using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>Switches between the player's gun and his melee weapon. Each mission starts with the gun.</summary>
public sealed class WeaponSwitchHandler : Component
{
    private const float PopSeconds = 0.25f;

    /// <summary>A player who has changed to the blade and back in one mission needs no lesson about it.</summary>
    private const int SwitchesToLearn = 2;

    private static readonly int WeaponType = Animator.Hash("WeaponType"), ChangeWeapon = Animator.Hash("ChangeWeapon");

    public Key key = Key.Q;
    public PadButton padButton = PadButton.North;

    /// <summary>Shows the weapon that the next switch takes.</summary>
    public Image switchButtonImage = null!;
    public Sprite? shootingWeaponSwitchIcon, meleeWeaponSwitchIcon;
    public Func<WeaponSpecs, Sprite>? pictureOf;

    /// <summary>Shows the melee weapon in place of the magazine while it is in hand.</summary>
    public SceneObject? meleePlate;

    /// <summary>Number of switches in this mission.</summary>
    public int weaponSwitchesCount;

    private static readonly SceneValue<bool> _meleeWeapon = new();

    private PlayerShootingHandler _shootingHandler = null!;
    private PlayerMeleeHandler _meleeHandler = null!;
    private HealthHandler _playerHealthHandler = null!;
    private EarlyPress _press;

    /// <summary>Whether the player takes the gun to reload it.</summary>
    private bool _isForReload;
    private bool _isInteractable = true;

    /// <summary>Whether the key works now.</summary>
    internal bool canSwitch => _isInteractable && !_playerHealthHandler.isDead()
        && Fight.Instance is { gameRunning: true, isWon: false } && TargetAimJoystickHandler.Instance?.GetInteractable() != false;

    /// <summary>Whether the player holds his melee weapon.</summary>
    public static bool IsMeleeWeaponEquiped() => _meleeWeapon.value;

    public AttackHandler GetAttackHandler() => _meleeWeapon.value ? _meleeHandler : _shootingHandler;

    [ExternalOnly] public void SetButtonInteractable(bool isInteractable) => _isInteractable = isInteractable;

    public void SwitchWeapon()
    {
        if (_playerHealthHandler.isDead())
            return;
        SetWeaponType(!_meleeWeapon.value, silent: false);
        Tweens.Complete(switchButtonImage.transform);
        switchButtonImage.transform.PunchScale(Vector3.One, PopSeconds, 5);
        weaponSwitchesCount++;
        if (weaponSwitchesCount == SwitchesToLearn)
            GameData.Instance.lessons.Learn(Lesson.Blade);
        Fight.Instance?.NoticeWeaponSwitch();
    }

    public void SetWeaponType(bool meleeWeapon, bool silent)
    {
        _meleeWeapon.value = meleeWeapon;
        (_shootingHandler.enabled, _meleeHandler.enabled) = (!meleeWeapon, meleeWeapon);
        var current = GetAttackHandler();
        current.setTarget(null);
        switchButtonImage.sprite = meleeWeapon ? shootingWeaponSwitchIcon : meleeWeaponSwitchIcon;
        ScaleWeapons();

        var player = _playerHealthHandler.sceneObject;
        player.Get<Animator>()?.SetInt(WeaponType, (int)current.weaponId);
        player.Get<Animator>()?.SetTrigger(ChangeWeapon);
        player.Get<PlayerController>()?.setAttackHandler(current);
        player.Get<TapToMove>()?.setAttackHandler(current);
        if (TargetAimJoystickHandler.Instance is { } control)
        {
            control.ResetFiringState();
            control.SetAttackHandler(current);
        }
        ShowPlate();
        if (!silent)
            AudioManager.Instance?.playSound(WeaponConfig.getSpecs(current.weaponId)!.equipSound);
    }

    /// <summary>Shows the magazine, or in its place the warmth of a gun that has to warm up, or the melee weapon.</summary>
    private void ShowPlate()
    {
        bool warmsUp = _shootingHandler.getSpecs() is { warmUpUpgrade: not null };
        _shootingHandler.machineGunWarmUpBar?.sceneObject.SetActive(warmsUp && !_meleeWeapon.value);
        if (warmsUp)
            _shootingHandler.AmmoHandler?.GetRootObject()?.SetActive(false);
        else
            _shootingHandler.AmmoHandler?.ShowBar(!_meleeWeapon.value);
        meleePlate?.SetActive(_meleeWeapon.value);
    }

    /// <summary>Shows the weapon in hand, which grows to its size, and hides the other.</summary>
    public void ScaleWeapons()
    {
        Show(_shootingHandler.getWeaponGameObject(), !_meleeWeapon.value, _shootingHandler.getWeaponGameObjectScale());
        Show(_meleeHandler.GetWeaponGameObject(), _meleeWeapon.value, 1);
    }

    protected override void OnEnable() => Fight.Instance?.EvacuationStartedAction += OnEvacuationStarted;

    protected override void Start()
    {
        var player = Fight.leader!;
        _shootingHandler = player.Get<PlayerShootingHandler>()!;
        _meleeHandler = player.Get<PlayerMeleeHandler>()!;
        _playerHealthHandler = player.Get<HealthHandler>()!;
        var blade = GameData.Instance.getActiveMeleeWeapon();
        _meleeHandler.equipWeapon(blade);
        meleeWeaponSwitchIcon = pictureOf?.Invoke(blade);
        TakePicture();
        SetWeaponType(_meleeWeapon.value, silent: true);
        _shootingHandler.exchanged += TakeGun;
    }

    private void TakeGun()
    {
        TakePicture();
        SetWeaponType(false, silent: false);
    }

    private void TakePicture() => shootingWeaponSwitchIcon = _shootingHandler.getSpecs() is { } gun ? pictureOf?.Invoke(gun) : null;

    protected override void Update()
    {
        bool isInPlay = Fight.Instance is { gameRunning: true, player.activeInHierarchy: true }; // else the key means something else
        bool isForReload = _meleeWeapon.value && KeyMap.WasPressed(AmmoHandler.ReloadKey);
        if (isInPlay && !Interface.isTyping && (isForReload || KeyMap.WasPressed(key) || Input.WasPressed(padButton)))
        {
            _press.Note();
            _isForReload = isForReload;
        }
        else if (_press.isWaiting && _playerHealthHandler.Get<PlayerController>() is { isFrozen: true, isInPlay: true })
        {
            _press.Note(); // a press during a hammer's blow, or in ice, is kept until its end
        }
        if (!canSwitch || !_press.TryTake())
            return;
        SwitchWeapon();
        if (_isForReload)
            _shootingHandler.AmmoHandler?.AskForReload();
    }

    protected override void OnDisable() => Fight.Instance?.EvacuationStartedAction -= OnEvacuationStarted;

    private void OnEvacuationStarted() => _isInteractable = false;

    private static void Show(SceneObject? weapon, bool isInHand, float size)
    {
        if (!weapon.IsAlive())
            return;
        Tweens.Kill(weapon.transform);
        weapon.SetActive(isInHand);
        if (!isInHand)
            return;
        weapon.transform.localScale = Vector3.Zero;
        weapon.transform.TweenScale(size, PopSeconds);
    }
}
