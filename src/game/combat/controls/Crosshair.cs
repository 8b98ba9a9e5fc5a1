namespace Grimsquad.Combat;

/// <summary>
/// Keeps the reticle where the player aims. It widens with each shot and when the gun sways, and turns red for a moment when a shot hits.
/// It is pale while the gun holds its fire, or doesn't fire where the mouse points. The ring of a reload never covers the player.
/// </summary>
public sealed class Crosshair : Element
{
    private const float Radius = 15, Kick = 9, Unsteady = 16, KickSeconds = 0.12f, HitSeconds = 0.18f, Pale = 0.45f;

    /// <summary>The drawing order while the gun aims by itself. Panels then cover the reticle, because nobody steers it.</summary>
    public int orderUnaided;

    private Reticle _reticle = null!;
    private int _order;
    private PlayerShootingHandler? _gun;
    private ThirdPersonCharacter? _character;
    private float _lastShot, _kick;

    /// <summary>Whether the player leaves the mouse alone, so that its pointer is hidden.</summary>
    private static bool isPlayedByKeys =>
        Fight.Instance is { gameRunning: true, player: { } player } && TargetAimJoystickHandler.Instance is { aim.isMouseIdle: true }
        && player.Get<HealthHandler>()?.isDead() == false;

    protected override void Start()
    {
        _reticle = Get<Reticle>()!;
        _order = canvas!.order;
        _gun = Fight.leader?.Get<PlayerShootingHandler>();
        _character = _gun?.Get<ThirdPersonCharacter>();
    }

    protected override void OnDisable() => Input.hidesPointer = false;

    protected override void LateUpdate()
    {
        if (_gun == null || _character is not { isAiming: true } || Camera.main is not { } eye || canvas is not { } around)
        {
            _reticle.color = Look.Bone.WithAlpha(0);
            _reticle.refilled = null;
            Input.hidesPointer = isPlayedByKeys && !Interface.isPointerOver;
            return;
        }
        Input.hidesPointer = !Interface.isPointerOver;
        var control = TargetAimJoystickHandler.Instance;
        bool isSteered = Input.lastDevice != InputDevice.Gamepad && control is { aim.isMouseIdle: false };
        around.order = control is { aim.isMouseIdle: true } ? orderUnaided : _order;
        var place = !isSteered
            ? eye.WorldToScreen(_character.aimPoint + Gunshot.Height * Vector3.UnitY) : new Vector3(Input.pointer, 0);
        rectTransform.anchoredPosition = (new Vector2(place.X, place.Y) - new Vector2(Screen.width, Screen.height) / 2) / around.scale;

        if (_gun.getAttackTimestamp() > _lastShot)
            (_lastShot, _kick) = (_gun.getAttackTimestamp(), 1);
        _kick = MathF.Max(0, _kick - Time.delta / KickSeconds);
        _reticle.radius = Radius + Kick * _kick + Unsteady * (control?.unaidedAim.unsteadiness ?? 0);
        bool hasBlade = WeaponSwitchHandler.IsMeleeWeaponEquiped();
        // Beside the magazine, the display also shows that he reloads.
        bool isOnLeader = SignOrder.FindLeader().Intersects(
            Rect.Around(new Vector2(place.X, place.Y), new Vector2(2 * _reticle.refillRadius * around.scale)));
        _reticle.refilled = hasBlade || isOnLeader ? null : _gun.AmmoHandler?.refilled;
        _reticle.isBlocked = !hasBlade && control is { line.isBlocked: true } && (control.GetIsAimed() || !isSteered);
        bool isPale = control is { unaidedAim.refusal: not null } || isSteered && control is { aim.isLeftToGun: true };
        _reticle.color = isPale ? Look.Bone.WithAlpha(Pale)
            : Color.Mix(Look.Bone, Look.Brick, Math.Clamp(1 - (Time.now - _gun.lastHitTimestamp) / HitSeconds, 0, 1));
    }
}
