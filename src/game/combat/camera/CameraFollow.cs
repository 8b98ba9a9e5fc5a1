namespace Grimsquad.Combat;

/// <summary>
/// Makes the camera rig on its object follow the player. It starts close to him, looks ahead where he walks and, while the pointer is near
/// the edge of the picture, where that is. In a fight it moves to where most enemies are seen, draws back slowly if they are several, and
/// leans towards a giant. While he stands and shoots or aims with the mouse, it stays where it is, even if he is pushed, until it would
/// show the fight much better elsewhere. While he aims a piece of gear, it also stays if he walks, so that the place under the pointer
/// doesn't slip away. It sinks when he dies, and shakes.
/// </summary>
public sealed class CameraFollow : Component
{
    // The intro starts after a delay. Both are in seconds.
    private const float IntroDelay = 0.5f, IntroSeconds = 1.25f;

    // Slower movement, in metres a second, comes from pushes.
    private const float SlowestWalk = 1;

    /// <summary>
    /// The share of the way from the picture's middle to its edge over which the pointer doesn't move the view, so that targets stay under
    /// it, and the metres a second at which the view moves beyond.
    /// </summary>
    private const float CalmShare = 0.6f, Pace = 1.5f;

    /// <summary>
    /// Seconds for which he still aims after his last shot or movement of the mouse, and those in which the view comes to rest.
    /// </summary>
    private const float AimSeconds = 2, RestSeconds = 0.2f;

    /// <summary>While he aims: metres from the best place from which on the view moves there, and those at which it stops.</summary>
    private const float FarOff = 0.8f, Close = 0.25f;

    /// <summary>
    /// The same while the mouse rests. Then the street would slide away under the pointer; a moving hand corrects that without noticing.
    /// </summary>
    private const float FarOffAtRest = 2.4f, CloseAtRest = 1.2f;

    /// <summary>Seconds after its last movement from which on the mouse rests.</summary>
    private const float HandSeconds = 0.15f;

    /// <summary>The share of its usual speed at which the view moves while he aims.</summary>
    private const float CarefulPace = 0.8f;

    /// <summary>The factor on that speed while a giant falls or a bomb explodes, so that players see it whole, even if they aim.</summary>
    private const float PaceToSpectacle = 2.5f;

    /// <summary>The share of the way to the giant he fights by which the view moves there.</summary>
    private const float LeanShare = 0.5f;

    /// <summary>The most metres that the view moves towards a giant.</summary>
    private const float MostLean = 2.4f;

    /// <summary>
    /// The share of its usual way by which the view moves up or down in the picture, which is lower than wide. More would hide who comes
    /// from the other side.
    /// </summary>
    private const float UprightShare = 0.6f;

    /// <summary>Seconds for which he has to walk in about the same direction before the view looks ahead.</summary>
    private const float CourseSeconds = 0.8f;

    /// <summary>Seconds in which the camera draws back from a crowd, stays there after the crowd has gone, and returns.</summary>
    private const float DrawBackSeconds = 2.5f, StaySeconds = 6, ReturnSeconds = 5;

    /// <summary>The most metres from his usual place in the picture up to which the view doesn't follow him.</summary>
    private const float MostAside = 4;

    /// <summary>In metres.</summary>
    private const float ShakeReachSquared = 625;

    /// <summary>The camera's offset from the player, and the one from which it starts.</summary>
    public Vector3 offset = new(-12, 17.5f, 0), introOffset = new(-4, 10, 0);
    public float fieldOfView = 32.5f;

    /// <summary>Eases the movements in and out.</summary>
    public bool isSoft;

    /// <summary>Metres that it looks ahead where he aims, and where he walks.</summary>
    public float forwardOffset, walkOffset;

    /// <summary>The share of its distance by which the camera draws back from a crowd.</summary>
    public float crowdRoom;

    /// <summary>Metres on the ground from the picture's middle up to the place where the player stands at rest.</summary>
    public float nearOffset;

    /// <summary>
    /// Metres that the camera sinks over the dead player, and its speed: half the metres a second, or for a soft camera the share of the
    /// way that it makes in a second.
    /// </summary>
    public float yEndOffset, endDescendPerSecond;

    /// <summary>Strength of the current shake, in metres to each side.</summary>
    public float shaking;

    public Transform player = null!;

    /// <summary>Not <see cref="Chance.Sparkle"/>, because a jolt also moves what is under the pointer, and so the aim.</summary>
    private readonly Generator _jolts = new(1);

    private CameraRig _rig = null!;
    private HealthHandler? _playerHealth;
    private ThirdPersonCharacter? _character;
    private PlayerController? _controller;
    private FightView? _fight;
    private Vector3 _limitedOffset, _lastPosition;

    /// <summary>The direction in which he has walked lately, up to 1 long.</summary>
    private Vector3 _course;
    private Vector3? _shakeOrigin, _firstLook;

    /// <summary>
    /// The best place for the view, as an offset from the player, and whether the view moves there although he stands and aims.
    /// </summary>
    private Vector3 _wantedOffset;
    private bool _isCatchingUp;
    private float _intro = -IntroDelay, _sunk, _aimsUntil, _handRestsAt, _shakeLeft;

    /// <summary>The share of its usual speed at which the view moves now.</summary>
    private float _pace = 1;

    /// <summary>How far the camera has drawn back, from 0 to 1, and until when it stays there.</summary>
    private float _drawnBack, _staysUntil;

    /// <summary>The factor on the camera's distance.</summary>
    private float width => 1 + crowdRoom * Ease.InOutSine.At(_drawnBack);

    /// <summary>The direction on the map from the player to the camera.</summary>
    private Vector3 near => Vector3.Normalize(offset with { Y = 0 });

    /// <param name="time">In real seconds.</param>
    /// <param name="shakeOrigin">The shake gets weaker with the player's distance from it.</param>
    public void shake(float time, float amount, Vector3? shakeOrigin = null)
    {
        shaking = PictureSettings.isMotionReduced ? 0 : amount;
        _shakeOrigin = shakeOrigin;
        _shakeLeft = time;
    }

    [ExternalOnly] public void stopShake(float delay) => _shakeLeft = Math.Min(_shakeLeft, delay);

    protected override void Awake() => _rig = Get<CameraRig>()!;

    protected override void Start()
    {
        _rig.fieldOfView = fieldOfView;
        _playerHealth = player.sceneObject.Get<HealthHandler>();
        _character = player.sceneObject.Get<ThirdPersonCharacter>();
        _controller = player.sceneObject.Get<PlayerController>();
        _lastPosition = player.position;
        _limitedOffset = near * nearOffset;
    }

    protected override void Update()
    {
        if (!player.IsAlive())
            return;
        // Another rig may film him first.
        if (CameraRig.active == _rig)
            _intro += _intro < 0 && !isSoft ? Time.realDelta : Time.delta;
        bool isDead = _playerHealth?.isDead() == true;
        float above = (isDead ? MathF.Max(0, offset.Y - yEndOffset) : 0) - _sunk, descent = endDescendPerSecond * Time.delta;
        _sunk += isSoft ? above * MathF.Min(1, descent) : Math.Clamp(above, -2 * descent, 2 * descent);

        float share = Math.Clamp(_intro / IntroSeconds, 0, 1);
        _rig.followOffset = Vector3.Lerp(introOffset, offset, isSoft ? Ease.InOutSine.At(share) : share) * width
            - new Vector3(0, _sunk, 0) + Jolt();
        var step = (player.position - _lastPosition) with { Y = 0 };
        _lastPosition = player.position;
        bool isWalking = step.Length() > SlowestWalk * Time.delta && _character?.GetCurrentMovement() != Vector3.Zero;
        bool isPlacing = !isDead && Input.lastDevice != InputDevice.Gamepad && _controller?.AimIndicatorSkill is { isShown: true };
        bool isAiming = !isDead && IsAiming();
        if (Input.pointerDelta != default)
            _handRestsAt = Time.now + HandSeconds;
        var (far, close) = Time.now < _handRestsAt ? (FarOff, Close) : (FarOffAtRest, CloseAtRest);
        _isCatchingUp = isAiming && !isWalking && Vector3.Distance(_wantedOffset, _limitedOffset) > (_isCatchingUp ? close : far);
        float pace = FightView.spectacle != null ? PaceToSpectacle : !isAiming ? 1 : isWalking || _isCatchingUp ? CarefulPace : 0;
        _pace = isPlacing ? 0 : Motion.ApproachInGame(_pace, pace, RestSeconds);
        if ((isPlacing || !isWalking) && (_limitedOffset - near * nearOffset - step).Length() < MostAside)
            _limitedOffset -= step * MathF.Max(0, 1 - _pace);
        _course += ((isWalking ? Vector3.Normalize(step) : Vector3.Zero) - _course) * MathF.Min(1, Time.delta / CourseSeconds);
        _wantedOffset = WantedOffset(isDead);
        var way = _wantedOffset - _limitedOffset;
        float length = way.Length();
        if (length > 0)
            _limitedOffset += way * (_pace * Math.Min(Math.Min(1, 2 * Time.smoothDelta), Pace * Time.delta / length));
        _rig.shift = _limitedOffset;
        if (!isPlacing)
            DrawBack();
    }

    private void DrawBack()
    {
        if (_fight?.isCrowd == true)
            _staysUntil = Time.now + StaySeconds;
        bool isBack = Time.now < _staysUntil;
        _drawnBack = Motion.ApproachInGame(_drawnBack, isBack ? 1 : 0, isBack ? DrawBackSeconds : ReturnSeconds);
    }

    /// <summary>Whether he shoots with mouse or keys, or moves the mouse while enemies are near.</summary>
    private bool IsAiming()
    {
        if (Input.lastDevice == InputDevice.Gamepad)
            return false;
        if (Input.IsDown(PointerButton.Left) || TriggerPress.isKeyHeld || (Input.pointerDelta != default && _fight?.hasEnemies == true))
            _aimsUntil = Time.now + AimSeconds;
        return Time.now < _aimsUntil;
    }

    private Vector3 WantedOffset(bool isDead)
    {
        if (isDead)
            return Vector3.Zero;
        var aim = Aim();
        var look = aim * forwardOffset;
        _fight ??= new FightView(-near);
        _fight.width = width;
        _fight.Look(player.position);
        if (Fight.throng.giant is { } giant && giant.IsAlive())
            look = SpareUpright(Lean(look, giant.transform.position));
        else
            look = SpareUpright(look + _course * (walkOffset * (1 - aim.Length()))) + _fight.openSide;
        look = _fight.Fit(look) + near * nearOffset;
        // During the intro it looks to the first place.
        return isSoft || _intro > IntroSeconds + IntroDelay ? look : _intro < 0 ? Vector3.Zero : _firstLook ??= look;
    }

    /// <summary>Adds the way towards a giant to the offset that the pointer asks for, unless that leads away from it.</summary>
    private Vector3 Lean(Vector3 look, Vector3 giant)
    {
        var way = (giant - player.position) with { Y = 0 } * LeanShare;
        if (Vector3.Dot(way, look) < 0)
            return look;
        return Shorten(look + way);
    }

    private Vector3 SpareUpright(Vector3 look) => look - near * (Vector3.Dot(look, near) * (1 - UprightShare));

    private static Vector3 Shorten(Vector3 look) => look * Math.Min(1, MostLean / MathF.Max(look.Length(), 0.01f));

    /// <summary>The direction on the map in which he aims, up to 1 long. It is shorter the farther the pointer is from the edge.</summary>
    private Vector3 Aim()
    {
        if (Input.lastDevice == InputDevice.Gamepad)
            return player.forward;
        var free = FreePart.onScreen;
        var way = Vector2.Clamp((Input.pointer - free.center) / (free.size / 2), -Vector2.One, Vector2.One);
        float edge = Math.Max(MathF.Abs(way.X), MathF.Abs(way.Y));
        if (edge <= CalmShare)
            return Vector3.Zero;
        var ahead = new Vector3(-near.Z, 0, near.X) * way.X - near * way.Y;
        return Vector3.Normalize(ahead) * Math.Min(1, (edge - CalmShare) / (1 - CalmShare));
    }

    private Vector3 Jolt()
    {
        _shakeLeft -= Time.realDelta;
        if (_shakeLeft <= 0)
            shaking = 0;
        float strength = Time.scale <= 0.1f ? 0 : shaking;
        if (_shakeOrigin is { } origin)
            strength *= MathF.Max(0, 1 - Vector3.DistanceSquared(player.position, origin) / ShakeReachSquared);
        return strength <= 0 ? Vector3.Zero
            : new Vector3(_jolts.Range(-strength, strength), 0, _jolts.Range(-strength, strength));
    }
}
