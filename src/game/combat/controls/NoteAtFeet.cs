namespace Grimsquad.Combat;

/// <summary>
/// Tells the player at his feet why his gun doesn't fire although he pulls the trigger: once for each press that nobody is near, and once
/// after each shot why the gun points at an enemy in vain, because players keep the trigger pulled on their way. One of the
/// <see cref="Hints"/> is also shown here: which key draws the blade while several enemies hold him and he has been hurt, unless a giant is
/// about to hit him or an objective needs the enemies there alive.
/// </summary>
public sealed class NoteAtFeet : Element
{
    /// <summary>
    /// Seconds after the last shot before the note appears, so that it doesn't flicker in a fight, and those for which it stays.
    /// </summary>
    private const float Delay = 0.6f, StaySeconds = 1.3f;

    /// <summary>The same seconds while the trigger is still pulled from that shot.</summary>
    private const float HeldDelay = 1.5f;

    /// <summary>The number of enemies who hold him, and the seconds for which the note stays when there are fewer.</summary>
    private const int Several = 3;
    private const float HeldSeconds = 0.4f;

    /// <summary>Metres from the player's middle to the note, towards the lower edge of the picture.</summary>
    private const float Below = 1.5f;

    /// <summary>Draws the blade.</summary>
    public WeaponSwitchHandler change = null!;

    private IngameTextHandler _words = null!;
    private RectTransform _plate = null!;

    /// <summary>When it last gave a reason, and when last one about an enemy at whom the gun points.</summary>
    private float _answered = -1, _answeredInVain = -1;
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
        if (_words.isFree && TargetAimJoystickHandler.Instance is { unaidedAim: { refusal: { } why } aim, press.time: var pressed })
        {
            float fired = gun.getAttackTimestamp(), delay = pressed > fired ? Delay : aim.isWatching ? HeldDelay : float.MaxValue;
            if (MathF.Max(pressed, fired) > (aim.isWatching ? _answeredInVain : _answered) && Time.now >= fired + delay)
            {
                (_answered, _answeredInVain) = (Time.now, aim.isWatching ? Time.now : _answeredInVain);
                _words.showText(Localizer.text(why), StaySeconds, static () => !HasFired());
            }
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
            || Fight.leader is not { } player || !player.Get<HealthHandler>()!.hasTakenDamage()
            || Fight.Instance?.briefing.isBait?.Invoke(player) == true) // then those around him are, too
            return false;
        if (Fight.throng.Count(Zone.Touch) >= Several)
            _heldUntil = Time.now + HeldSeconds;
        return Time.now < _heldUntil;
    }
}
