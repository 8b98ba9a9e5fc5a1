namespace Grimsquad.Combat;

/// <summary>
/// Leads the rig on its object after the player. It starts close to him, looks ahead to where he aims and walks, sinks when he lies dead,
/// and jolts when it is shaken.
/// </summary>
public sealed class CameraFollow : Component
{
    // The start waits a moment, and then takes so long.
    private const float IntroDelay = 0.5f, IntroSeconds = 1.25f;

    // In metres a second; less is only a push.
    private const float SlowestWalk = 1;

    /// <summary>Squared metres from which on a shake isn't felt.</summary>
    private const float Reach = 625;

    /// <summary>Where the camera stands from the player, and where it starts.</summary>
    public Vector3 offset = new(-12, 17.5f, 0), introOffset = new(-4, 10, 0);
    public float fieldOfView = 32.5f;

    /// <summary>Gathers way and loses it, instead of starting and stopping at once.</summary>
    public bool isSoft;

    /// <summary>How far it looks ahead to where he aims, and to where he runs.</summary>
    public float forwardOffset, walkOffset;

    /// <summary>The picture shows less ground before the player than behind him, so its middle lies this much nearer to the camera.</summary>
    public float nearOffset;

    /// <summary>How low it sinks over his body, and half the metres that it makes in a second; if it is soft, the share of the way that is left.</summary>
    public float yEndOffset, endDescendPerSecond;

    /// <summary>How hard it shakes now, in metres to each side.</summary>
    public float shaking;

    public Transform player = null!;

    private CameraRig _rig = null!;
    private HealthHandler? _playerHealth;
    private Vector3 _limitedOffset, _lastPosition;
    private Vector3? _shakeOrigin, _firstLook;
    private float _intro = -IntroDelay, _sunk;
    private double _ends = double.MaxValue;

    /// <param name="time">In real seconds.</param>
    /// <param name="shakeOrigin">Who is further from it feels less.</param>
    public void shake(float time, float amount, Vector3? shakeOrigin = null) =>
        (shaking, _shakeOrigin, _ends) = (PictureSettings.isMotionReduced ? 0 : amount, shakeOrigin, Time.realNow + time);

    public void stopShake(float delay) => _ends = Math.Min(_ends, Time.realNow + delay);

    protected override void Awake() => _rig = Get<CameraRig>()!;

    protected override void Start()
    {
        _rig.fieldOfView = fieldOfView;
        _playerHealth = player.sceneObject.Get<HealthHandler>();
        _lastPosition = player.position;
    }

    protected override void Update()
    {
        if (!player.IsAlive())
            return;
        // Another rig may film him first.
        if (CameraRig.active == _rig)
            _intro += _intro < 0 && !isSoft ? Time.realDelta : Time.delta;
        bool isDead = _playerHealth?.isDead() == true;
        float above = (isDead ? MathF.Max(0, offset.Y - yEndOffset) : 0) - _sunk, step = endDescendPerSecond * Time.delta;
        _sunk += isSoft ? above * MathF.Min(1, step) : Math.Clamp(above, -2 * step, 2 * step);

        float share = Math.Clamp(_intro / IntroSeconds, 0, 1);
        _rig.followOffset = Vector3.Lerp(introOffset, offset, isSoft ? Ease.InOutSine.At(share) : share) - new Vector3(0, _sunk, 0) + Jolt();
        _limitedOffset += (WantedOffset(isDead) - _limitedOffset) * Math.Min(1, 2 * Time.smoothDelta);
        _rig.shift = _limitedOffset;
    }

    private Vector3 WantedOffset(bool isDead)
    {
        var step = (player.position - _lastPosition) with { Y = 0 };
        _lastPosition = player.position;
        if (isDead)
            return Vector3.Zero;
        var near = Vector3.Normalize(offset with { Y = 0 }) * nearOffset;
        float length = step.Length();
        bool isWalking = length > SlowestWalk * Time.delta;
        var look = near + player.forward * forwardOffset + (isWalking ? step / length * walkOffset : Vector3.Zero);
        // Until it has arrived it looks to where he did at first.
        return isSoft || _intro > IntroSeconds + IntroDelay ? look : _intro < 0 ? Vector3.Zero : _firstLook ??= look;
    }

    private Vector3 Jolt()
    {
        if (Time.realNow >= _ends)
            (shaking, _ends) = (0, double.MaxValue);
        float strength = Time.scale <= 0.1f ? 0 : shaking;
        if (_shakeOrigin is { } origin)
            strength *= MathF.Max(0, 1 - Vector3.DistanceSquared(player.position, origin) / Reach);
        return strength <= 0 ? Vector3.Zero : new Vector3(Chance.Sparkle.Range(-strength, strength), 0, Chance.Sparkle.Range(-strength, strength));
    }
}
