namespace Grimsquad.Combat;

/// <summary>
/// Tells the player at his feet why his gun doesn't fire although he pulls the trigger, such as that nobody is near. It gives a reason at
/// most once for each press, and never after the press has fired, because players keep the trigger pulled on their way. One of the
/// <see cref="Hints"/> is also shown here: which key draws the blade while several enemies hold him and he has been hurt, unless a giant is
/// about to hit him.
/// </summary>
public sealed class NoteAtFeet : Element
{
    /// <summary>
    /// Seconds after the last shot before the note appears, so that it doesn't flicker in a fight, and those for which it stays.
    /// </summary>
    private const float Delay = 0.6f, StaySeconds = 1.3f;

    /// <summary>The number of enemies who hold him, and the seconds for which the note stays when there are fewer.</summary>
    private const int Several = 3;
    private const float HeldSeconds = 0.4f;

    /// <summary>Metres from the player's middle to the note, towards the lower edge of the picture.</summary>
    private const float Below = 1.5f;

    /// <summary>Draws the blade.</summary>
    public WeaponSwitchHandler change = null!;

    private IngameTextHandler _words = null!;
    private RectTransform _plate = null!;

    /// <summary>Time of the last press that was answered.</summary>
    private float _answered = -1;
    private float _heldUntil;

    /// <summary>What the player reads now.</summary>
    public string? text => _plate.sceneObject.activeSelf ? _words.targetText!.text : null;

    protected override void Awake()
    {
        var plate = sceneObject.AddBox(Place.Center(0, 0, 0, 32), Look.Plate, 8).sceneObject;
        _plate = (RectTransform)plate.transform;
        _words = sceneObject.Add<IngameTextHandler>(words =>
            (words.textBase, words.targetText) = (plate, plate.AddText("", Lettering.StrongSmall, Place.Center(0, 0))));
        plate.SetActive(false);
        sceneObject.Add<Hints>().Add(new("PLAYER_SURROUNDED", IsHeld)
        {
            isFollowed = WeaponSwitchHandler.IsMeleeWeaponEquiped, control = () => KeyCap.NameInFight(change.key, change.padButton),
            helpsNow = true,
        });
    }

    protected override void LateUpdate()
    {
        if (Fight.leader is not { } player || Camera.main is not { } eye || player.Get<PlayerShootingHandler>() is not { } gun)
            return;
        if (_words.isFree && !HasFired() && TargetAimJoystickHandler.Instance is { unaidedAim.refusal: { } why, press.time: var pressed }
            && pressed > _answered && pressed > gun.getAttackTimestamp())
        {
            _answered = pressed;
            _words.showText(Localizer.text(why), StaySeconds, static () => !HasFired());
        }
        if (!_plate.sceneObject.activeSelf)
            return;
        var ahead = Vector3.Normalize(eye.transform.forward with { Y = 0 });
        DurationElement.Follow(rectTransform, player.transform.position - ahead * Below, 0);
        SignOrder.HasRoom(_plate, SignRank.Target, _plate.size); // names make way for it
    }

    private static bool HasFired() => Time.now < Fight.leader?.Get<PlayerShootingHandler>()?.getAttackTimestamp() + Delay;

    private bool IsHeld()
    {
        if (WeaponSwitchHandler.IsMeleeWeaponEquiped() || !change.canSwitch || Fight.throng.isWarnedOfGiant
            || Fight.leader is not { } player || !player.Get<HealthHandler>()!.hasTakenDamage())
            return false;
        if (Fight.throng.Count(Zone.Touch) >= Several)
            _heldUntil = Time.now + HeldSeconds;
        return Time.now < _heldUntil;
    }
}
