using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>Moves the player's character by the stick, or to the place that was clicked. A clicked enemy becomes the target.</summary>
public partial class TapToMove : MovementHandler
{
    private const float Arrival = 0.1f;

    /// <summary>Mark at the goal.</summary>
    public Template? movementIndicatorPrefab;
    public JoystickHandler? joystick;

    /// <summary>Factor on the speed while he fires.</summary>
    [SetOutside] public float shootingMovementModifier = 0.75f;

    /// <summary>Angle from the stick's directions to the map's, in degrees. The mission's value replaces it.</summary>
    public float joystickMoveAngle = -45;

    private protected ThirdPersonCharacter _controller = null!;
    private protected AttackHandler? _attackHandler;
    private protected HealthHandler? _healthHandler;
    private Fight? _levelController;
    private Body? _rigidBody;
    private SceneObject? _movementIndicator;
    private float _movementSpeedModifier = 1;
    private PlayerController? _player;
    private CrowdPusher? _crowdPusher;

    private readonly Sidestep _sidestep = new();

    private static GameData game => GameData.Instance;

    public override void setTarget(Vector3 point) => movementVector = point;
    public override void setTarget(SceneObject? target) => movementVector = target?.transform.position;

    /// <summary>Whether the goal is reached, regardless of the height.</summary>
    public override bool hasReachedTarget() =>
        movementVector is not { } point || ((point - transform.position) with { Y = 0 }).LengthSquared() < Arrival;

    public override float getTimeToTarget() => movementVector is { } point ? Vector3.Distance(transform.position, point) / speed : -1;

    /// <summary>Whether the character sprints.</summary>
    public override bool isMoving() => _sprinting;

    [ExternalOnly]
    public void stop(bool removeTarget)
    {
        if (removeTarget)
            setTarget(null);
        _controller.Stop();
    }

    public void setAttackHandler(AttackHandler attackHandler) => _attackHandler = attackHandler;

    /// <summary>Factor on the speed from temporary effects.</summary>
    public float getMovementSpeedModifier() => _movementSpeedModifier;
    public void setMovementSpeedModifier(float modifier) => _movementSpeedModifier = modifier;

    /// <summary>Whether a blow holds the character in place.</summary>
    public bool isHeld => _attackHandler is { isHoldingFeet: true };

    /// <summary>The stick's direction on the map, whether the character can follow it or not.</summary>
    public Vector3 wish => isTapping || joystick is not { } stick
        ? Vector3.Zero : UnitVector.Of(ToMap(stick.stickDirection, joystickMoveAngle));

    /// <summary>Moves the character for one frame.</summary>
    public void Move(Vector3 move)
    {
        float pace = _attackHandler?.isFiring() == true ? shootingMovementModifier : 1;
        _controller.Move(UnitVector.Of(move), pace * _movementSpeedModifier);
        speed = _rigidBody?.velocity.Length() ?? 0;
    }

    protected override void Awake() => _controller = Get<ThirdPersonCharacter>()!;

    protected override void Start()
    {
        _attackHandler ??= Get<AttackHandler>();
        _healthHandler = Get<HealthHandler>();
        _rigidBody = Get<Body>();
        _player = Get<PlayerController>();
        _crowdPusher = Get<CrowdPusher>();
        _levelController = Fight.Instance;
        _movementIndicator = movementIndicatorPrefab?.Create();
        _movementIndicator?.SetActive(false);
        _controller.setMovementSpeed(game.loadout.ValueOf(SkillUpgradeType.MovementSpeedUpgrade));
        if (game.run.mission is { } mission)
            joystickMoveAngle = mission.JoystickMoveAngle;
    }

    protected override void Update()
    {
        if (_levelController is { gameRunning: false } || _healthHandler?.isDead() == true || _player is { isFrozen: true }
            || isHeld && _crowdPusher is not { isPushing: true })
            return;
        if (!controlDisabled)
            ReadPointer();
        if (hasReachedTarget())
        {
            _sprinting = false;
            setTarget(null);
        }
        if (_draggingTime > sprintDragDelay && !sprintRequiresDoubleTap && !sprintDisabled)
            _sprinting = true;
        moveTowardsTarget();
    }

    protected virtual void moveTowardsTarget()
    {
        if (isTapping && movementVector is { } point)
        {
            ShowGoal(point);
            Move((point - transform.position) with { Y = 0 });
        }
        else if (joystick is { } stick && (stick.stickDirection != Vector2.Zero || _controller.IsAiOn))
        {
            var move = ToMap(stick.stickDirection, joystickMoveAngle);
            setTarget(transform.position + move);
            Move(_sidestep.Around(transform.position, UnitVector.Of(move)));
        }
        else
        {
            _movementIndicator?.SetActive(false);
            _controller.Stop();
            _draggingTime = 0;
            setTarget(null);
            speed = 0;
        }
    }

    /// <summary>Converts a stick's direction to one on the map.</summary>
    public static Vector3 ToMap(Vector2 stick, float angle)
    {
        var turned = Vector2.Transform(stick, Matrix3x2.CreateRotation(angle * Headings.DegreesToRadians));
        return new Vector3(turned.X, 0, turned.Y);
    }

    private void ShowGoal(Vector3 point)
    {
        if (_movementIndicator == null)
            return;
        _movementIndicator.SetActive(true);
        _movementIndicator.transform.position = point + new Vector3(0, 0.1f, 0);
    }
}
