namespace Grimsquad.Combat;

/// <summary>
/// Moves the player's character and the squad-mates. They look where they walk, or at their aim while they walk in any direction.
/// </summary>
public sealed class ThirdPersonCharacter : Component
{
    private const float AnimationDamp = 0.1f;

    /// <summary>Metres between the character and his aim for a full deflection of the stick.</summary>
    internal const float AimReach = 3.5f;

    /// <summary>Approximate duration of a push, in seconds.</summary>
    internal const float PushSeconds = 0.07f;
    private const float HardestPush = 35;

    /// <summary>Radius of somebody who is thrown, and metres that he stays away from a wall.</summary>
    private const float ThrownRadius = 0.3f, WallRoom = 0.4f;

    /// <summary>Rate at which the character recovers from recoil.</summary>
    private const float RecoilPace = 9;

    /// <summary>
    /// Radius and height of the part that can't be in a wall, and the distance in metres beyond which the character was moved on purpose.
    /// </summary>
    private const float Core = 0.2f, CoreHeight = 0.4f, Shove = 2;

    /// <summary>Metres a second.</summary>
    public float MovementSpeed { get; private set; }
    public float m_MoveSpeedMultiplier = 1;
    public Animator? m_Animator;

    private static readonly int Forward = Animator.Hash("Forward"), Turn = Animator.Hash("Turn"), Speed = Animator.Hash("MovementSpeed");

    private Body? m_Rigidbody;
    private Agent? _agent;
    private AttackHandler? m_AttackHandler;
    private Vector3 movement, _push, _recoil, _recoiled, _free;
    private Vector3? _lockedLookTarget;
    private float _aimingAngle, _aimingDistance;

    public bool isAiming { get; private set; }

    /// <summary>Whether the AI moves the character.</summary>
    public bool IsAiOn { get; set; }

    /// <summary>The point of the aim, at the character's height.</summary>
    public Vector3 aimPoint => FindAimPoint(transform.position, _aimingAngle, _aimingDistance);

    /// <summary>The point at an angle from the start.</summary>
    /// <param name="distance">In lengths of <see cref="AimReach"/>.</param>
    internal static Vector3 FindAimPoint(Vector3 start, float angle, float distance) =>
        start + Headings.ToDirection(angle) * (AimReach * distance);

    public void setMovementSpeed(float speed) => MovementSpeed = speed;

    public Vector3 GetCurrentMovement() => movement;

    /// <summary>Looks at the target's current place until the next call.</summary>
    public void setLookTarget(SceneObject? target) =>
        _lockedLookTarget = target == null ? null : target.transform.position with { Y = transform.position.Y };

    [ExternalOnly] public void setLookTarget(Vector3 point) => _lockedLookTarget = point;

    /// <param name="distance">In lengths of <see cref="AimReach"/>.</param>
    public void SetAiming(bool state, float angle, float distance) => (isAiming, _aimingAngle, _aimingDistance) = (state, angle, distance);

    /// <summary>Pushes the character, in metres a second.</summary>
    public void Push(Vector3 velocity)
    {
        _push += velocity with { Y = 0 };
        // The limit keeps several pushes from moving it through a wall.
        if (_push.Length() > HardestPush)
            _push = Vector3.Normalize(_push) * HardestPush;
    }

    /// <summary>Throws the character over some metres, or as far as there is room.</summary>
    /// <param name="way">The direction, with a length of 1.</param>
    public void Throw(Vector3 way, float distance)
    {
        bool isBlocked = Physics.SphereCast(
            transform.position + Vector3.UnitY, ThrownRadius, way, out var wall, distance + WallRoom, Layers.Solids);
        Push(way * ((isBlocked ? MathF.Max(0, wall.distance - WallRoom) : distance) / PushSeconds));
    }

    /// <summary>Pushes the character back by recoil. It returns to its place.</summary>
    public void Recoil(Vector3 velocity) => _recoil += velocity with { Y = 0 };

    /// <summary>Moves the character for one frame.</summary>
    public void Move(Vector3 move, float moveSpeedMultiplier)
    {
        if (move.LengthSquared() > 1)
            move = Vector3.Normalize(move);
        m_MoveSpeedMultiplier = moveSpeedMultiplier;
        var (ahead, aside) = AmountsOf(move);
        LookAt(GetLookPoint(move));
        movement = move;
        m_Animator?.SetFloat(Forward, ahead, AnimationDamp, Time.delta);
        m_Animator?.SetFloat(Turn, aside, AnimationDamp, Time.delta);
        m_Animator?.SetFloat(Speed, moveSpeedMultiplier);
    }

    public void Stop()
    {
        m_Animator?.SetFloat(Forward, 0);
        m_Animator?.SetFloat(Turn, 0);
        movement = Vector3.Zero;
        if (m_Rigidbody is { isKinematic: false }) // on the helicopter's ladder he only moves with it
            m_Rigidbody.velocity = _push + _recoil;
        if (_lockedLookTarget is { } point)
            LookAt(point);
    }

    /// <summary>1 if the second direction is to the right of the first, -1 if it is to the left.</summary>
    public static float AngleDir(Vector3 fwd, Vector3 targetDir, Vector3 up) => MathF.Sign(Vector3.Dot(Vector3.Cross(fwd, targetDir), up));

    protected override void Awake()
    {
        m_Animator ??= Get<Animator>();
        (m_Rigidbody, _agent) = (Get<Body>(), Get<Agent>());
        if (m_Rigidbody != null)
            m_Rigidbody.freezes = Freeze.PositionY | Freeze.Rotation;
    }

    protected override void Start() => m_AttackHandler = Get<AttackHandler>();

    protected override void FixedUpdate()
    {
        if (m_Rigidbody == null)
        {
            // Squad-mates are moved by an agent, not by a body.
            if (_push != Vector3.Zero)
                _agent?.Shift(_push * Time.delta);
            CatchItself();
            return;
        }
        StayOutOfWalls(m_Rigidbody);
        m_Rigidbody.velocity = movement * (MovementSpeed * m_MoveSpeedMultiplier) + _push + _recoil;
        _recoiled += _recoil * Time.delta;
        _recoil -= (2 * RecoilPace * _recoil + RecoilPace * RecoilPace * _recoiled) * Time.delta;
        CatchItself();
    }

    private void CatchItself()
    {
        _push *= MathF.Exp(-Time.delta / PushSeconds);
        if (_push.LengthSquared() < 0.01f)
            _push = Vector3.Zero;
    }

    /// <summary>Turns a standing character with its aim.</summary>
    protected override void LateUpdate()
    {
        if (isAiming && movement.LengthSquared() < 1e-10f)
            LookAt(aimPoint);
    }

    /// <summary>Moves the character back if it was pushed into a wall, as by a leaping giant. It couldn't get out again.</summary>
    private void StayOutOfWalls(Body body)
    {
        if (!IsInWall(body.position))
            _free = body.position;
        else if (Vector3.Distance(_free, body.position) < Shove && !IsInWall(_free))
            transform.position = _free;
    }

    private static bool IsInWall(Vector3 place) =>
        Physics.CheckSphere(place + CoreHeight * Vector3.UnitY, Core, 1 << Layers.Default | 1 << Layers.InvisibleCollider);

    /// <summary>The animation's parameters for walking ahead and sideways.</summary>
    private (float ahead, float aside) AmountsOf(Vector3 move)
    {
        if (_lockedLookTarget == null && !isAiming)
            return (1, 0);
        var forward = transform.forward;
        float angle = MathF.Abs(Headings.Between(Headings.Of(forward), Headings.Of(move)));
        float sign = angle > 90 ? -1 : 1;
        if (angle > 90)
            angle = 180 - angle;
        return (sign * (90 - angle) / 90 * 0.5f, sign * AngleDir(forward, move, Vector3.UnitY) * (angle / 90) * 0.5f);
    }

    private Vector3 GetLookPoint(Vector3 move)
    {
        if (isAiming)
            return aimPoint;
        bool isBurst = m_AttackHandler is { } attack && attack.GetFireBurstInProgress() && !attack.GetIsAutoAim();
        if (_lockedLookTarget is not { } locked || (isBurst && m_AttackHandler!.getTarget() == null))
            return transform.position + move with { Y = 0 };
        return locked;
    }

    private void LookAt(Vector3 point)
    {
        var way = (point - transform.position) with { Y = 0 };
        if (way.LengthSquared() > 1e-6f)
            transform.forward = way;
    }
}
