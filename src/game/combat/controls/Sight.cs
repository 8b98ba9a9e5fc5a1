namespace Grimsquad.Combat;

/// <summary>
/// Keeps the reticle where the player aims. It widens with each shot and when the gun sways, and turns red for a moment when a shot hits.
/// On an enemy out of range it is pale, and a note says why the gun holds its fire.
/// </summary>
public sealed class Sight : Element
{
    private const float Radius = 15, Kick = 9, Unsteady = 16, KickSeconds = 0.12f, HitSeconds = 0.18f, Pale = 0.45f;

    /// <summary>Seconds before the note appears, so that it doesn't flicker between two fights.</summary>
    private const float NoteDelay = 0.4f;

    /// <summary>The drawing order while the gun aims by itself. Panels then cover the reticle, because nobody steers it.</summary>
    public int orderUnaided;

    private Reticle _reticle = null!;
    private int _order;
    private PlayerShootingHandler? _gun;
    private ThirdPersonCharacter? _character;
    private SceneObject _note = null!;
    private float _lastShot, _kick, _reachedAt;

    /// <summary>Whether the player leaves the mouse alone, so that its pointer is hidden.</summary>
    private static bool isPlayedByKeys =>
        Fight.Instance is { gameRunning: true, player: { } player } && TargetAimJoystickHandler.Instance is { isMouseIdle: true }
        && player.Get<HealthHandler>()?.isDead() == false;

    protected override void Start()
    {
        _reticle = Get<Reticle>()!;
        _order = canvas!.order;
        _gun = Fight.Instance?.player?.Get<PlayerShootingHandler>();
        _character = _gun?.Get<ThirdPersonCharacter>();
        _note = sceneObject.AddBox(Place.Center(0, 56), Look.Plate, 8).sceneObject;
        var why = _note.AddText(Localizer.text("PLAYER_TOO_FAR"), Lettering.StrongSmall, Place.Center(0, 0));
        ((RectTransform)_note.transform).SetSize(new Vector2(why.preferredWidth + 24, 32));
        _note.SetActive(false);
    }

    protected override void OnDisable() => Input.hidesPointer = false;

    protected override void LateUpdate()
    {
        if (_gun == null || _character is not { isAiming: true } || Camera.main is not { } eye || canvas is not { } around)
        {
            _reticle.color = Look.Bone.WithAlpha(0);
            _reticle.refilled = null;
            _note.SetActive(false);
            _reachedAt = Time.now;
            Input.hidesPointer = isPlayedByKeys && !Interface.isPointerOver;
            return;
        }
        Input.hidesPointer = !Interface.isPointerOver;
        var control = TargetAimJoystickHandler.Instance;
        bool isSteered = Input.lastDevice != InputDevice.Gamepad && control is { isMouseIdle: false };
        around.order = control is { isMouseIdle: true } ? orderUnaided : _order;
        var place = !isSteered
            ? eye.WorldToScreen(_character.aimPoint + ThirdPersonCharacter.GunHeight * Vector3.UnitY) : new Vector3(Input.pointer, 0);
        rectTransform.anchoredPosition = (new Vector2(place.X, place.Y) - new Vector2(Screen.width, Screen.height) / 2) / around.scale;

        if (_gun.getAttackTimestamp() > _lastShot)
            (_lastShot, _kick) = (_gun.getAttackTimestamp(), 1);
        _kick = MathF.Max(0, _kick - Time.delta / KickSeconds);
        _reticle.radius = Radius + Kick * _kick + Unsteady * (control?.unsteadiness ?? 0);
        bool hasBlade = WeaponSwitchHandler.IsMeleeWeaponEquiped();
        _reticle.refilled = hasBlade ? null : _gun.AmmoHandler?.refilled;
        _reticle.isBlocked = !hasBlade && control is { isLineBlocked: true } && (control.GetIsAimed() || !isSteered);
        bool isTooFar = control is { isTooFar: true };
        if (!isTooFar)
            _reachedAt = Time.now;
        _note.SetActive(Time.now > _reachedAt + NoteDelay);
        _reticle.color = isTooFar ? Look.Bone.WithAlpha(Pale)
            : Color.Mix(Look.Bone, Look.Brick, Math.Clamp(1 - (Time.now - _gun.lastHitTimestamp) / HitSeconds, 0, 1));
    }
}
