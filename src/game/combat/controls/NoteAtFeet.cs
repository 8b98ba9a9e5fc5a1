namespace Grimsquad.Combat;

/// <summary>
/// Tells the player at his feet which key frees him while several enemies hold him and he has been hurt, unless a giant is about to hit
/// him; and why his gun doesn't fire although he pulls the trigger, such as that nobody is near. It gives a reason at most once for each
/// press, and never after the press has fired, because players keep the trigger pulled on their way.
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

    /// <summary>Draws the blade, which frees him.</summary>
    public WeaponSwitchHandler change = null!;

    private SceneObject _note = null!;
    private Text _text = null!;

    /// <summary>Time of the last press that was answered.</summary>
    private float _answered = -1;
    private float _endsAt, _heldUntil;

    /// <summary>What the player reads now.</summary>
    public string? text => _note.activeSelf ? _text.text : null;

    protected override void Start()
    {
        _note = sceneObject.AddBox(Place.Center(0, 0), Look.Plate, 8).sceneObject;
        _text = _note.AddText("", Lettering.StrongSmall, Place.Center(0, 0));
        _note.SetActive(false);
    }

    protected override void LateUpdate()
    {
        if (Fight.leader is not { } player || Camera.main is not { } eye || player.Get<PlayerShootingHandler>() is not { } gun)
            return;
        bool wasHeld = Time.now < _heldUntil, hasFired = Time.now < gun.getAttackTimestamp() + Delay;
        if (WeaponSwitchHandler.IsMeleeWeaponEquiped() || !change.canSwitch || Fight.throng.isWarnedOfGiant
            || player.Get<HealthHandler>() is not { } health || !health.hasTakenDamage())
            _heldUntil = 0;
        else if (Fight.throng.Count(Zone.Touch) >= Several && player.Get<PlayerMeleeHandler>() is { canBreakFree: true })
            _heldUntil = Time.now + HeldSeconds;
        bool isHeld = Time.now < _heldUntil;
        if (isHeld && !wasHeld)
            Say(string.Format(Localizer.text("PLAYER_SURROUNDED"), KeyCap.NameInFight(change.key, change.padButton)));
        else if (!isHeld && !hasFired && TargetAimJoystickHandler.Instance is { unaidedAim.refusal: { } why, press.time: var pressed }
            && pressed > _answered && pressed > gun.getAttackTimestamp())
        {
            (_answered, _endsAt) = (pressed, Time.now + StaySeconds);
            Say(Localizer.text(why));
        }
        bool isShown = isHeld || Time.now < _endsAt && !hasFired;
        _note.SetActive(isShown);
        if (!isShown)
            return;
        var ahead = Vector3.Normalize(eye.transform.forward with { Y = 0 });
        DurationElement.Follow(rectTransform, player.transform.position - ahead * Below, 0);
        var note = (RectTransform)_note.transform;
        SignOrder.HasRoom(note, SignRank.Target, note.size); // names make way for it
    }

    private void Say(string text)
    {
        _text.text = text;
        ((RectTransform)_note.transform).SetSize(new Vector2(_text.preferredWidth + 24, 32));
    }
}
