namespace Grimsquad.Combat;

/// <summary>Where the player aims: at the mouse pointer, or along the right stick.</summary>
public sealed class PlayerAim(PlayerController player, PlayerShootingHandler gun)
{
    /// <summary>Radius around the pointer in which an enemy is hit, in metres.</summary>
    private const float PointerWidth = 0.12f;

    /// <summary>
    /// Height in metres above which nobody is, not even a leaping giant. The pointer's ray counts from there down to the ground.
    /// </summary>
    private const float Highest = 8;

    // The shape of a giant, in metres at the size of a man:
    private const float GiantHeight = 2.6f; // with the skull above it
    private const float GiantHalfBreadth = 0.6f; // from its middle to a shoulder
    private const float Toes = 0.3f; // how far they reach towards the camera

    /// <summary>
    /// For the giant that he already aims at, while the mouse rests and while it moves. The camera follows the pointer, which would slip
    /// off the giant.
    /// </summary>
    private const float RestingBreadthFactor = 4, BreadthFactor = 2;

    /// <summary>Slant between the pointer's ray and the aim below which they lie above each other on the screen.</summary>
    private const float LeastSlant = 0.05f;

    /// <summary>
    /// The mouse counts as used for so long after its last movement, also if the player shoots with a key. After that, the crosshair leaves
    /// the resting pointer and goes to the gun's target.
    /// </summary>
    private const float MouseUseSeconds = 3;

    /// <summary>Metres beside the aim within which the muzzle's flash covers an enemy right before the player.</summary>
    private const float FlashRadius = 0.8f;

    /// <summary>Degrees from the aim within which somebody is before the player.</summary>
    private const float FrontAngle = 60;

    private readonly CoveredEnemy _covered = new(player, gun);
    private readonly PointingRank _rank = new(player.sceneObject);
    private readonly List<ObjectInfo> _giants = [];

    /// <summary>The giant that he aims at, and whether the pointer is only beside it.</summary>
    private ObjectInfo? _giant;
    private bool _isBeside;

    /// <summary>Seconds after the key's release for which the weapon stays on its target, so that the next press finds it there.</summary>
    private const float StaySeconds = 1;

    private float _staysUntil;

    /// <summary>When the mouse last moved or clicked; null if it hasn't yet.</summary>
    private float? _movedAt;

    /// <summary>Height of the muzzle while it fires, in metres.</summary>
    private float _gunHeight = Gunshot.Height;

    /// <summary>Whether the player aims himself. Otherwise his weapon finds its targets.</summary>
    public bool isOn { get; private set; }

    /// <summary>Heading of the last aim, in degrees.</summary>
    public float angle { get; private set; }

    /// <summary>Distance of the last aim, in lengths of <see cref="ThirdPersonCharacter.AimReach"/>.</summary>
    public float distance { get; private set; }

    /// <summary>
    /// Whether the player shoots with a key and leaves the mouse alone. Then there is no crosshair, and guns and gear find their targets
    /// themselves.
    /// </summary>
    public bool isMouseIdle { get; set; }

    /// <summary>Whether the player has the mouse in his hand. Then the crosshair stays at its pointer, and gear goes there.</summary>
    public bool isMouseUsed => _movedAt != null && !isMouseIdle;

    /// <summary>Whether the player shoots with the key, or has just done so and the gun still points at its target.</summary>
    public bool isByKey { get; private set; }

    /// <summary>Whether the gun finds its targets itself. With a mouse in his hand, the player aims himself soon after the key.</summary>
    public bool isLeftToGun => isMouseIdle || isByKey;

    /// <summary>Angle from the stick's directions to the map's, in degrees.</summary>
    private static float stickAngle => GameData.Instance.run.mission?.JoystickMoveAngle ?? -45;

    /// <summary>Follows the mouse or the stick for one frame.</summary>
    /// <param name="mayAim">False ends the aim.</param>
    /// <param name="mayPoint">Whether the mouse aims now.</param>
    /// <param name="canShoot">Only changes the colour of the aim line.</param>
    /// <param name="isFiring">Whether a press of the trigger waits for its burst, or the burst goes on.</param>
    /// <param name="hasTarget">Whether the weapon in hand has a living target.</param>
    public void Update(bool mayAim, bool mayPoint, bool canShoot, bool isFiring, bool hasTarget)
    {
        // A key that was pressed while the game was paused counts as soon as it goes on.
        bool isKeyHeld = TriggerPress.isKeyHeld;
        bool hasMoved = Input.pointerDelta != default || Input.WasPressed(PointerButton.Left);
        if (hasMoved)
            (_movedAt, isMouseIdle) = (Time.now, false);
        else if (isKeyHeld)
            isMouseIdle |= !(Time.now < _movedAt + MouseUseSeconds);
        if (isKeyHeld)
            _staysUntil = Time.now + StaySeconds;
        isByKey = !Input.IsDown(PointerButton.Left)
            && (isKeyHeld || (isByKey && (isFiring || (hasTarget && Time.now < _staysUntil))));

        if (!mayAim)
            Stop();
        else if (Input.rightStick.LengthSquared() > 0.01f)
            AimAt(player.transform.position + TapToMove.ToMap(Input.rightStick, stickAngle) * ThirdPersonCharacter.AimReach, canShoot);
        else if (mayPoint && Input.lastDevice != InputDevice.Gamepad && !isLeftToGun && FindPointed() is { } point)
            AimAt(point, canShoot);
        else
            Stop();
    }

    public void Stop()
    {
        (_giant, _isBeside) = (null, false);
        _covered.Forget();
        if (isOn)
            player.SetAiming(false, 0, 0, canShoot: false);
        isOn = false;
    }

    /// <summary>Makes the next frame set the aim of the gun again, or end the aim of the gear that was shown instead.</summary>
    public void Renew() => isOn = true;

    /// <summary>With a gamepad, the enemy nearest to the aim, or else something breakable. The mouse needs no help.</summary>
    public SceneObject? FindTarget(WeaponSpecs weapon)
    {
        if (Input.lastDevice != InputDevice.Gamepad || LevelInfo.Instance is not { } around)
            return null;
        var place = player.transform.position;
        var ahead = Headings.ToDirection(angle);
        return Find(HealthType.TYPE_HOSTILE) ?? Find(HealthType.TYPE_NEUTRAL);

        SceneObject? Find(HealthType type) => around.findClosestPriorityAdjusted(place, requireLoS: true, type, weapon.range, ahead,
            weapon.autoAimimingAngle, rank: _rank.To(place + ahead));
    }

    /// <summary>
    /// The line of fire from the gun, for drawing: its start, and its direction for each metre. It is tilted so that it runs through the
    /// pointer on the screen, also when that is on an enemy's head or feet.
    /// </summary>
    public (Vector3 start, Vector3 way) FindLine()
    {
        var body = player.transform;
        var start = body.position with { Y = body.position.Y + _gunHeight };
        if (!isOn)
            return (start, body.forward);
        var way = Headings.ToDirection(angle);
        if (Input.lastDevice == InputDevice.Gamepad || _isBeside || Camera.main is not { } eye)
            return (start, way);
        var ray = eye.ScreenToRay(Input.pointer);
        var across = new Vector3(way.Z, 0, -way.X);
        float slant = Vector3.Dot(ray.direction, across);
        if (MathF.Abs(slant) < LeastSlant) // the line covers the pointer anyway
            return (start, way);
        var met = ray.origin + ray.direction * (Vector3.Dot(start - ray.origin, across) / slant) - start;
        float ahead = Vector3.Dot(met, way);
        return ahead < 1 ? (start, way) : (start, way with { Y = Math.Clamp(met.Y, -_gunHeight, _gunHeight) / ahead });
    }

    private void AimAt(Vector3 point, bool canShoot)
    {
        var way = (point - player.transform.position) with { Y = 0 };
        way = FindAtMuzzle(point, way) ?? way;
        if (way.LengthSquared() > 0.01f)
            angle = Headings.Of(way);
        distance = way.Length() / ThirdPersonCharacter.AimReach;
        isOn = true;
        player.SetAiming(true, angle, distance, canShoot);
    }

    /// <summary>The way to the enemy who stands at the muzzle, if there is one. Nobody can shoot past him.</summary>
    private Vector3? FindAtMuzzle(Vector3 point, Vector3 way)
    {
        var place = player.transform.position;
        if (!gun.shootsStraight || LevelInfo.Instance?.findClosestPriorityAdjusted(place, requireLoS: true, HealthType.TYPE_HOSTILE,
            Muzzle.ArmsLength, way, FrontAngle, rank: _rank.To(point)) is not { } enemy)
            return null;
        var toEnemy = (enemy.transform.position - place) with { Y = 0 };
        return Vector3.Cross(toEnemy, UnitVector.Of(way)).Length() <= FlashRadius ? toEnemy : null;
    }

    /// <summary>
    /// The enemy under the pointer, or else one whom the aim line covers, or else the place where a level shot passes below the pointer.
    /// </summary>
    private Vector3? FindPointed()
    {
        if (Camera.main is not { } eye)
            return null;
        var ray = eye.ScreenToRay(Input.pointer);
        if (ray.TryMeetHeight(MathF.Min(Highest, ray.origin.Y), out var start) && ray.TryMeetHeight(0, out var ground)
            && FindEnemy(start, ray.direction, Vector3.Distance(start, ground)) is { } enemy && !HasBetter(ray))
        {
            _covered.Forget();
            return enemy;
        }
        if (gun.isInBurst && gun.bulletSpawn is { } muzzle)
            _gunHeight = float.Lerp(_gunHeight, MathF.Max(0, muzzle.position.Y), MathF.Min(1, 12 * Time.delta));
        return ray.TryMeetHeight(_gunHeight, out var point) ? _covered.Find(ray.origin, point) ?? point : null;
    }

    /// <summary>
    /// Gives up the giant that the pointer has left if somebody else is a better target by now, such as a walker in front of the player.
    /// </summary>
    private bool HasBetter(Ray ray)
    {
        if (!_isBeside || !ray.TryMeetHeight(Gunshot.Height, out var pointed))
            return false;
        var best = LevelInfo.Instance?.findClosestPriorityAdjusted(player.transform.position, requireLoS: true, HealthType.TYPE_HOSTILE,
            gun.getRange(), rank: _rank.To(pointed));
        if (best == null || best == _giant!.obj)
            return false;
        (_giant, _isBeside) = (null, false);
        return true;
    }

    /// <summary>The nearest enemy that the pointer's ray meets.</summary>
    private Vector3? FindEnemy(Vector3 start, Vector3 way, float length)
    {
        Vector3? found = null;
        float nearest = float.MaxValue;
        if (Physics.SphereCast(start, PointerWidth, way, out var hit, length, 1 << Layers.Enemy)
            && hit.sceneObject.Get<HealthHandler>() is { type: HealthType.TYPE_HOSTILE or HealthType.TYPE_NEUTRAL, isGiant: false })
            (found, nearest) = (hit.collider.bounds.center, hit.distance);
        LevelInfo.Instance?.getAliveObjectsInArea(player.transform.position, gun.getRange() * 2, HealthType.TYPE_HOSTILE, _giants);
        ObjectInfo? met = null;
        foreach (var info in _giants)
        {
            if (info.healthHandler!.isGiant && MeetGiant(info, start, way, GiantHalfBreadth) is { } distance && distance < nearest)
                (met, nearest) = (info, distance);
        }
        float hold = Input.pointerDelta == default ? RestingBreadthFactor : BreadthFactor;
        _isBeside = met == null && found == null && _giant != null && _giants.Contains(_giant)
            && MeetGiant(_giant, start, way, GiantHalfBreadth * hold) != null;
        if (!_isBeside)
            _giant = met;
        return _giant?.obj.transform.position ?? found;
    }

    /// <summary>
    /// Metres from the start of a ray to a giant's body. Its collider is no taller than a man, so its outline is measured here.
    /// </summary>
    private static float? MeetGiant(ObjectInfo giant, Vector3 start, Vector3 way, float halfBreadth)
    {
        float size = giant.healthHandler!.giantScale;
        var feet = giant.obj.transform.position;
        var level = way with { Y = 0 };
        float distance = Vector3.Dot(feet - start, level) / level.LengthSquared();
        var offset = start + way * distance - feet;
        bool isMet = offset.Y > -Toes * size && offset.Y < GiantHeight * size
            && (offset with { Y = 0 }).Length() < halfBreadth * size;
        return isMet ? distance : null;
    }
}
