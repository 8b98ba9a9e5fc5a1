namespace Grimsquad.Combat;

/// <summary>Finds out where the player aims: at the mouse pointer, or along the right stick.</summary>
public sealed partial class TargetAimJoystickHandler
{
    /// <summary>Metres for a full deflection of the stick.</summary>
    internal const float Reach = 3.5f;

    /// <summary>Radius around the pointer in which an enemy is hit, in metres.</summary>
    private const float PointerWidth = 0.12f;

    /// <summary>
    /// Height in metres above which nobody is, not even a leaping giant. The pointer's ray counts from there down to the ground.
    /// </summary>
    private const float Highest = 8;

    /// <summary>Metres between the heights at which the pointer looks for a giant.</summary>
    private const float GiantStep = 1.4f;

    /// <summary>Slant between the pointer's ray and the aim below which they lie above each other on the screen.</summary>
    private const float LeastSlant = 0.05f;

    private float _lastAimingAngle, _lastAimingDistance;

    /// <summary>
    /// Whether the player shoots with a key and leaves the mouse alone, so that guns and gear find their targets themselves.
    /// </summary>
    public bool isMouseIdle { get; private set; }

    /// <summary>Height of the muzzle while it fires, in metres.</summary>
    private float _gunHeight = ThirdPersonCharacter.GunHeight;
    private bool isAimed;

    /// <summary>Angle from the stick's directions to the map's, in degrees.</summary>
    private float stickAngle => GameData.Instance.GetCurrentMission()?.JoystickMoveAngle ?? -45;

    /// <summary>Whether the mouse aims now. With automatic fire it only does while the trigger is pulled.</summary>
    private bool mayPoint => _pointerIsDown || GameData.Instance.getControlsType() == ControlsType.CONTROLS_STICK_ATTACK_BUTTON;

    private static bool isTapping => GameData.Instance.getControlsType() == ControlsType.CONTROLS_TAP;

    /// <summary>Whether the player aims himself.</summary>
    public bool GetIsAimed() => isAimed;
    public float GetLastAimingAngle() => _lastAimingAngle;
    public float GetLastAimingDistance() => _lastAimingDistance;

    /// <summary>The point at an angle from the start. The distance is in lengths of <see cref="Reach"/>.</summary>
    public static Vector3 GetLookAtAimPosition(Vector3 start, float angle, float distance) =>
        start + Headings.ToDirection(angle) * (Reach * distance);

    /// <summary>
    /// The line of fire from the gun, for drawing: its start, and its direction for each metre. It is tilted so that it runs through the
    /// pointer on the screen, also when that is on an enemy's head or feet.
    /// </summary>
    internal (Vector3 start, Vector3 way) FindLine(Transform player)
    {
        var start = player.position with { Y = player.position.Y + _gunHeight };
        if (!isAimed)
            return (start, player.forward);
        var way = Headings.ToDirection(_lastAimingAngle);
        if (Input.lastDevice == InputDevice.Gamepad || Camera.main is not { } eye)
            return (start, way);
        var (ray, across) = (eye.ScreenToRay(Input.pointer), new Vector3(way.Z, 0, -way.X));
        float slant = Vector3.Dot(ray.direction, across);
        if (MathF.Abs(slant) < LeastSlant) // the line covers the pointer anyway
            return (start, way);
        var met = ray.origin + ray.direction * (Vector3.Dot(start - ray.origin, across) / slant) - start;
        float distance = Vector3.Dot(met, way);
        return distance < 1 ? (start, way) : (start, way with { Y = Math.Clamp(met.Y, -_gunHeight, _gunHeight) / distance });
    }

    private void ReadDevices()
    {
        bool isPressed = Input.WasPressed(PadButton.RightTrigger), isHeld = Input.IsDown(PadButton.RightTrigger);
        bool isKeyDown = !Interface.isTyping && Input.IsDown(Key.Space);
        isHeld |= isKeyDown;
        if (isKeyDown && Input.WasPressed(Key.Space))
            isPressed = isMouseIdle = true;
        else if (Input.pointerDelta != default || Input.WasPressed(PointerButton.Left))
            isMouseIdle = false;
        if (!isTapping && (_pressWaits || !Interface.isPointerOver)) // right after a pause the pointer is still over the pause menu
        {
            isPressed |= Input.WasPressed(PointerButton.Left);
            isHeld |= Input.IsDown(PointerButton.Left);
        }
        _pressWaits &= isHeld;
        if (isPressed || (_pressWaits && GetInteractable()))
            OnPointerDown();
        if (!isHeld && _pointerIsDown)
            OnPointerUp();

        if (!GetInteractable() || _evacuationStarted || _playerHealthHandler.isDead())
            StopAiming();
        else if (Input.rightStick.LengthSquared() > 0.01f)
            Aim(_playerController.transform.position + TapToMove.ToMap(Input.rightStick, stickAngle) * Reach);
        else if (Input.lastDevice != InputDevice.Gamepad && mayPoint && !isTapping && !isMouseIdle && FindPointed() is { } point)
            Aim(point);
        else
            StopAiming();
    }

    private void Aim(Vector3 point)
    {
        var way = (point - _playerController.transform.position) with { Y = 0 };
        if (way.LengthSquared() > 0.01f)
            _lastAimingAngle = Headings.Of(way);
        _lastAimingDistance = way.Length() / Reach;
        isAimed = true;
        _playerController.SetAiming(true, _lastAimingAngle, _lastAimingDistance, canShoot: !isMagEmpty);
    }

    private void StopAiming()
    {
        if (!isAimed)
            return;
        isAimed = false;
        _playerController.SetAiming(false, 0, 0, canShoot: false);
    }

    /// <summary>The enemy under the pointer, or else the place where a level shot passes below the pointer.</summary>
    private Vector3? FindPointed()
    {
        if (Camera.main is not { } eye)
            return null;
        var ray = eye.ScreenToRay(Input.pointer);
        if (ray.TryMeetHeight(MathF.Min(Highest, ray.origin.Y), out var start) && ray.TryMeetHeight(0, out var ground)
            && FindEnemy(start, ray.direction, Vector3.Distance(start, ground)) is { } enemy)
            return enemy;
        if (_isFiring && !WeaponSwitchHandler.IsMeleeWeaponEquiped() && _shootingHandler.bulletSpawn is { } muzzle)
            _gunHeight = float.Lerp(_gunHeight, MathF.Max(0, muzzle.position.Y), MathF.Min(1, 12 * Time.delta));
        return ray.TryMeetHeight(_gunHeight, out var point) ? point : null;
    }

    /// <summary>
    /// The enemy that the pointer's ray meets. A giant's collider is no taller than a man, so rays further down look for its chest, its
    /// head and the skull above it.
    /// </summary>
    private static Vector3? FindEnemy(Vector3 start, Vector3 way, float length)
    {
        for (int i = 0; i < 3; i++, start.Y -= GiantStep)
        {
            if (Physics.SphereCast(start, PointerWidth, way, out var hit, length, 1 << Layers.Enemy)
                && hit.sceneObject.Get<HealthHandler>() is { type: HealthType.TYPE_HOSTILE or HealthType.TYPE_NEUTRAL } enemy
                && (i == 0 || enemy.isGiant))
                return hit.collider.bounds.center;
        }
        return null;
    }

    /// <summary>Clears the weapon's own target. With a gamepad, it becomes the enemy nearest to the aim.</summary>
    private void AimAtSight() => _attackHandler.setTarget(Input.lastDevice == InputDevice.Gamepad ? FindAhead() : null);

    private SceneObject? FindAhead()
    {
        if (LevelInfo.Instance is not { } around || _attackHandler.GetSpecs() is not { } weapon)
            return null;
        var place = _playerController.transform.position;
        var ahead = Headings.ToDirection(_lastAimingAngle);
        return around.findClosestPriorityAdjusted(place, true, HealthType.TYPE_HOSTILE, weapon.range, ahead, weapon.autoAimimingAngle)
            ?? around.findClosestPriorityAdjusted(place, true, HealthType.TYPE_NEUTRAL, weapon.range, ahead, weapon.autoAimimingAngle);
    }

    /// <summary>Whether the control scheme attacks automatically and a target is in range.</summary>
    private bool FiresByItself()
    {
        if (!GetInteractable() || isMagEmpty || _playerHealthHandler.isDead()
            || GameData.Instance.getControlsType() == ControlsType.CONTROLS_STICK_ATTACK_BUTTON)
            return false;
        if (!HasLivingTarget() && !_attackHandler.isFiring())
            _attackHandler.setClosestTarget();
        return HasLivingTarget() && _attackHandler.isInAttackRange();
    }
}
