namespace Grimsquad.Combat;

/// <summary>
/// The control of a gear slot. The item is used on release, where the mouse or the right stick points, and its landing place is shown from
/// the first frame of the press. A long press also lowers the gun. Escape, the right mouse button, or the stick in its middle cancel it.
/// A click on the slot does without keys: the mouse aims then, and the next click throws.
/// </summary>
public sealed partial class SkillSlotAimedButton : Component, IClickHandler
{
    /// <summary>How far a press has come. From pointing on, the landing place is shown. While it aims, other controls are off.</summary>
    private enum Press { None, Held, Pointing, Aiming }

    /// <summary>Longest short press, in real seconds, because slow motion doesn't slow down the player's fingers.</summary>
    [SetOutside] public float AutoAimTriggerTime = 0.3f;

    /// <summary>Deflection of the stick from which on it aims, along either axis.</summary>
    [SetOutside] public float AimTriggerDistance = 0.1f;

    /// <summary>Metres from where a throw lands within which it hits somebody.</summary>
    private const float HitsWithin = 4;

    public Key key;
    public PadButton padButton;

    /// <summary>Whether a short press throws at the nearest enemy, wherever the mouse points. So the lesson can't miss.</summary>
    public bool mustHit;

    private SkillSlot _skillSlot = null!;
    private Press _press;
    private EarlyPress _earlyPress;
    private float _pointerDownTime = -1;

    /// <summary>Tells in which arc a throw would fly. It is still in the pool, so a squad-mate may throw it meanwhile.</summary>
    private Func<SceneObject, Vector3, ThrowArc?>? _foresee;
    private float _blastRadius;

    /// <summary>Whether the last throw went where nobody was; null before the first.</summary>
    private bool? _hasMissed;
    private bool _interactable = true;

    /// <summary>Whether the last press was a click on the slot.</summary>
    private bool _isClicked;

    /// <summary>Whether the end of an aim releases the other controls.</summary>
    [SetOutside] private bool _onCancelButtonEnabling = true;

    /// <summary>The aimed place on the map, relative to the player, in lengths of the item's reach.</summary>
    private Vector2 _rotatedVector;

    private Fight _fight = null!;

    private SceneObject player => _fight.player!;

    private bool _pointerIsDown => _press != Press.None;
    private bool _isAiming => _press == Press.Aiming;
    private bool _evacuationStarted => _fight.isLeaving;

    [ExternalOnly] public bool GetIsAiming() => _isAiming;
    [ExternalOnly] public bool GetInteractable() => _interactable;

    public void SetInteractable(bool isInteractable)
    {
        _interactable = isInteractable;
        if (Get<GearSlot>() is { } face)
            face.isUsable = isInteractable;
    }

    public void OnPointerDown()
    {
        if (isBlocked || isDead)
            return;
        StopAiming(Press.Held); // the key can follow a click on the slot
        _pointerDownTime = Time.realNow;
        var item = _skillSlot.Peek();
        _foresee = _skillSlot.GetThrowableFromTo() && item is PlayerSpawned thrown ? thrown.Foresee : null;
        var strike = item as Airstrike;
        _blastRadius = strike?.singleExplosionRadius ?? _skillSlot.effectRadius;
        player.Get<PlayerController>()!.AimIndicatorSkill?.blastPlaces = strike?.FindBombs() ?? AimIndicatorSkill.OnePlace;
    }

    public void OnPointerUp()
    {
        if (!_pointerIsDown)
            return;
        bool wasAiming = _isAiming;
        // The mouse starts to aim in the first frame after a short press. If there was none, the press counts as short.
        bool wasShort = isPressShort || Input.lastDevice != InputDevice.Gamepad;
        CancelAiming();
        if (isDead || isBlocked)
            return;
        // On a gamepad, a long press with the stick in its middle is a cancelled aim.
        if (!wasAiming && !wasShort && _skillSlot.GetAimable())
            return;
        Use(wasAiming);
        if (_skillSlot.GetAimable())
            NoteThrow(wasAiming);
    }

    /// <summary>
    /// Uses the item at the aimed place. After a short press that is the pointer's. Without a mouse, a throw goes to the nearest enemy, and
    /// other gear lands at the player's right.
    /// </summary>
    public void Use(bool isAimed) => _skillSlot.activated(
        isAimed || goesToPointer && TryPoint() ? aimedPlace : Vector3.Zero);

    public void CancelAiming() => StopAiming(Press.None);

    /// <summary>Whether the next click says where the item is to land.</summary>
    internal bool awaitsClick => _isClicked && _pointerIsDown;

    /// <summary>Uses the item or, if it can be aimed, takes it into the hand. Another click puts it back.</summary>
    public void OnPointerClick(PointerEvent pointer)
    {
        bool wasInHand = awaitsClick;
        foreach (var slot in _fight.gear.all)
            slot.Get<SkillSlotAimedButton>()?.CancelAiming();
        if (!wasInHand)
            NotePress(isClick: true);
    }

    protected override void OnEnable()
    {
        _fight = Fight.Instance!;
        _fight.EvacuationStartedAction += CancelAiming;
    }

    protected override void Start()
    {
        _skillSlot = Get<SkillSlot>()!;
        player.Get<Hints>()?.Add(new("GEAR_AIM", () => (_hasMissed ?? isForEnemies) && canHitNow)
        {
            isFollowed = () => _isAiming, control = () => KeyCap.NameInFight(key, null),
        });
    }

    protected override void Update()
    {
        Get<GearSlot>()?.isAwaited = isBlocked && _earlyPress.isWaiting;
        if (!_fight.gameRunning || !player.IsAlive())
        {
            if (_pointerIsDown)
                CancelAiming();
            return;
        }
        if (!Interface.isTyping && (KeyMap.WasPressed(key) || Input.WasPressed(padButton)))
            NotePress(isClick: false);
        if (!isBlocked && _earlyPress.TryTake())
            OnPointerDown();
        else if (canWait && _earlyPress.isWaiting)
            _earlyPress.Note();
        if (!_pointerIsDown)
            return;
        if (isDead || Input.WasPressed(PointerButton.Right))
        {
            CancelAiming();
            return;
        }
        bool isHeld = _isClicked ? _skillSlot.GetAimable() : KeyMap.IsDown(key) || Input.IsDown(padButton);
        if (isHeld && _skillSlot.GetAimable())
            Aim();
        if (!isHeld || _isClicked && _fight.isClickTaken)
            OnPointerUp();
    }

    private void NotePress(bool isClick)
    {
        _isClicked = isClick;
        if (!isBlocked || canWait)
            _earlyPress.Note();
        else
            Get<GearSlot>()?.Refuse();
    }

    protected override void OnDisable()
    {
        if (_pointerIsDown && _fight.IsAlive())
            CancelAiming();
        AndroidBackButtonManager.Instance?.Remove(CancelAiming);
        _fight.EvacuationStartedAction -= CancelAiming;
    }

    private bool isBlocked => !_interactable || _evacuationStarted || _skillSlot.isInCooldown() || _fight.gear.isAnyItemActive;

    /// <summary>
    /// Whether a press is kept until the item can be used: during the last second of the cooldown, during a hammer's blow, and in ice.
    /// </summary>
    private bool canWait => !_evacuationStarted && (player.Get<PlayerController>() is { isFrozen: true, isInPlay: true }
        ? _skillSlot.hasUseSoon : !_fight.gear.isAnyItemActive && _skillSlot.isAlmostReady);

    private Vector3 aimedPlace =>
        player.transform.position + new Vector3(_rotatedVector.X, 0, _rotatedVector.Y) * _skillSlot.GetPlacementRange()
            + new Vector3(0, 0.1f, 0);

    private bool isPressShort => Time.realNow - _pointerDownTime <= AutoAimTriggerTime;

    private bool isDead => player.Get<HealthHandler>()!.isDead();

    /// <summary>
    /// Whether the mouse aims after a short press. It does while the crosshair is at its pointer, even if the gun finds its targets itself.
    /// </summary>
    private bool goesToPointer => _skillSlot.GetAimable() && isMouseUsed && !(mustHit && _skillSlot.GetFindsClosestEnemyOnAutoAim());

    /// <summary>Whether the player points with the mouse, so that gear goes there.</summary>
    internal static bool isMouseUsed =>
        Input.lastDevice != InputDevice.Gamepad && TargetAimJoystickHandler.Instance is { aim.isMouseUsed: true };

    private void Aim()
    {
        bool isGamepad = Input.lastDevice == InputDevice.Gamepad;
        bool lowersGun = isGamepad || _isClicked || !isPressShort && TargetAimJoystickHandler.Instance is not { aim.isMouseIdle: true };
        if (isGamepad ? !TryAimWithStick() : !(_isAiming || lowersGun || goesToPointer) || !TryPoint())
        {
            StopAiming(Press.Held);
            return;
        }
        player.Get<PlayerController>()!.SetSkillAiming(
            true, _rotatedVector.X, _rotatedVector.Y, _skillSlot.GetPlacementRange(), true, _blastRadius, _foresee);
        if (_isAiming)
            return;
        _press = lowersGun ? Press.Aiming : Press.Pointing;
        if (!_isAiming)
            return;
        AndroidBackButtonManager.Instance?.SetAndroidBackButton(CancelAiming);
        SwitchOthers(false);
    }

    /// <summary>Aims along the stick, unless it is in its middle.</summary>
    private bool TryAimWithStick()
    {
        // Squared, so that the stick is more precise near its middle.
        var stick = Input.rightStick * Input.rightStick.Length();
        var offset = TapToMove.ToMap(stick, GameData.Instance.run.mission?.JoystickMoveAngle ?? -45);
        _rotatedVector = new Vector2(offset.X, offset.Z);
        return MathF.Max(MathF.Abs(stick.X), MathF.Abs(stick.Y)) >= AimTriggerDistance;
    }

    /// <summary>Aims at the pointer's place, or as far towards it as the item reaches.</summary>
    private bool TryPoint()
    {
        if (Camera.main is not { } eye || !eye.ScreenToRay(Input.pointer).TryMeetHeight(0.1f, out var point))
            return false;
        var way = (point - player.transform.position) / _skillSlot.GetPlacementRange();
        _rotatedVector = new Vector2(way.X, way.Z);
        if (_rotatedVector.Length() > 1)
            _rotatedVector = Vector2.Normalize(_rotatedVector);
        return true;
    }

    /// <summary>
    /// Players are told that they can aim before their first throw, and after one that went where nobody was. Those who have aimed, or have
    /// hit somebody without it, know enough.
    /// </summary>
    private void NoteThrow(bool wasAimed)
    {
        _hasMissed = !wasAimed && isForEnemies && (goesToPointer ? CountNear(aimedPlace, HitsWithin) : countInReach) == 0;
        if (wasAimed || isForEnemies && _hasMissed == false)
            GameData.Instance.lessons.Learn("GEAR_AIM");
    }

    private bool isForEnemies => _skillSlot.GetAimable() && _skillSlot.GetFindsClosestEnemyOnAutoAim();

    /// <summary>Whether the player has the slot. It stays hidden until a lesson has explained it.</summary>
    private bool isThere => sceneObject.activeInHierarchy;

    private bool canHitNow => isThere && !isBlocked && isMouseUsed && countInReach > 0;

    private int countInReach => CountNear(player.transform.position, _skillSlot.GetPlacementRange());

    private static int CountNear(Vector3 place, float reach) => LevelInfo.Instance?.GetEnemiesCountInRange(place, reach) ?? 0;

    /// <summary>Hides the landing place, and switches the other controls on again.</summary>
    private void StopAiming(Press next)
    {
        var last = _press;
        _press = next;
        Show();
        if (last >= Press.Pointing && player.IsAlive())
            player.Get<PlayerController>()?.SetSkillAiming(false, 0, 0, 0, false);
        if (last != Press.Aiming)
            return;
        AndroidBackButtonManager.Instance?.Remove(CancelAiming);
        if (_onCancelButtonEnabling)
            SwitchOthers(true);
    }

    private void Show()
    {
        if (Get<GearSlot>() is { } face)
            face.isSelected = _pointerIsDown;
    }

    /// <summary>Switches the other controls, because only one can aim at a time.</summary>
    private void SwitchOthers(bool areOn)
    {
        TargetAimJoystickHandler.Instance?.SetInteractable(areOn, nameof(SkillSlotAimedButton));
        foreach (var slot in _fight.gear.all)
        {
            if (slot != _skillSlot)
                slot.DisabledByAiming = !areOn;
        }
    }
}
