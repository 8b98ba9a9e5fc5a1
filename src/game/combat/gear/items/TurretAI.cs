using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>
/// The mind of a turret. It attacks the best enemy in range and sight, drops targets that leave its range, and looks around meanwhile. With
/// the setting <c>Turrets.Arc</c> it covers only one side: the one on which it was placed, or if nobody comes there, that of the first
/// enemy. Its owner has to cover the others.
/// </summary>
public sealed class TurretAI : AIHandler
{
    private const float HomeTolerance = 0.001f, AllAround = 180;

    /// <summary>The distance in metres that a standing player keeps, and the speed in metres a second at which he steps aside.</summary>
    private const float Room = 0.85f, StepSpeed = 2;

    /// <summary>A turret placed nearer than this, in metres, faces where its owner faces.</summary>
    private const float AtHand = 2.2f;

    public HealthType targetType = HealthType.TYPE_HOSTILE;

    /// <summary>Turns back to its initial direction without a target, instead of looking around.</summary>
    public bool lockRotation; // never set by the game
    public float idleRotationSpeed = 90;

    /// <summary>Plays the motor's sound, at another pitch while the head turns to a target.</summary>
    public bool ActivateServoMechanismSound = true;
    public AudioSource? ServoMovementAudioSourceRef;
    public float ServoMechanismMovementPitchMultiplier = 1.5f;

    /// <summary>Sound that loops while the turret fires.</summary>
    public SoundIds attackSoundLoop = SoundIds.SOUND_NONE;

    private AudioSource? _audioSource;
    private float _servoMechanismReferencePitch, _servoMechanismTargetPitch;

    private ShootingHandler _shootingHandler = null!;
    private Activatable? _gear;
    private Vector3 _initialRotation;
    private float _idleSince;

    /// <summary>Largest angle to each side of the middle, in degrees.</summary>
    private float _arc;
    private Vector3 _side;
    private bool _isPlaced, _hasSide;

    public TurretAI() => recordKillFlag = false;

    private Transform head => _shootingHandler.rotatedTransform!;

    public override void kill()
    {
        base.kill();
        StopRattle();
    }

    public override void findTarget()
    {
        var target = FindWithin(_arc);
        if (target == null && !_hasSide && (target = FindWithin(AllAround)) != null)
            _side = Ways.Of((target.transform.position - transform.position) with { Y = 0 });
        _hasSide |= target != null;
        _shootingHandler.setTarget(Fight.Spares(target) ? null : target);
    }

    protected override void Awake()
    {
        base.Awake();
        (_shootingHandler, _gear) = (Get<ShootingHandler>()!, Get<Activatable>());
        _side = head.forward;
        _arc = SWRVE.GetResourceAttribute("Turrets", "Arc", AllAround);
        _servoMechanismReferencePitch = _servoMechanismTargetPitch = ServoMovementAudioSourceRef?.pitch ?? 1;
    }

    /// <summary>Stores the direction in which it was placed.</summary>
    protected override void Start() => _initialRotation = head.forward;

    protected override void Update()
    {
        base.Update();
        KeepClear();
        Hum();
        Rattle();
        // It doesn't shoot while it falls.
        _shootingHandler.allowAttack = _gear is null or { isActivated: true };
        if (_shootingHandler.allowAttack && !_isPlaced)
            TakeSide();
        if (!_shootingHandler.isInAttackRange() || Fight.Spares(_shootingHandler.getTarget()))
            _shootingHandler.setTarget(null);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _isPlaced = _hasSide = false;
        ServoMovementAudioSourceRef?.Stop();
        StopRattle();
    }

    /// <summary>Lets a player who stops inside the turret step out of it. He can walk through it, so that it never blocks his way.</summary>
    private void KeepClear()
    {
        if (Fight.Instance is not { gameRunning: true, player: { } player }
            || Vector3.Distance(player.transform.position, transform.position) >= Room
            || player.Get<ThirdPersonCharacter>() is not { } feet || feet.GetCurrentMovement() != Vector3.Zero)
            return;
        var way = Ways.To(transform.position, player.transform.position);
        feet.Push((way == Vector3.Zero ? player.transform.forward : way) * (StepSpeed / ThirdPersonCharacter.PushSeconds * Time.delta));
    }

    private SceneObject? FindWithin(float angle) =>
        LevelInfo.Instance?.findClosestPriorityAdjusted(getCenter(), true, targetType, _shootingHandler.getRange(), _side, angle,
            usePlayerExcludingMask: true);

    private void TakeSide()
    {
        (_isPlaced, _hasSide) = (true, false);
        _shootingHandler.setTarget(null); // it may have seen a target while it fell
        if (_gear is not PlayerSpawned { owner: { } owner })
            return; // turrets of the map have no owner
        var way = (transform.position - owner.transform.position) with { Y = 0 };
        _side = way.Length() < AtHand ? owner.transform.forward : Vector3.Normalize(way);
        head.forward = _side;
    }

    private void Rattle()
    {
        bool isAtWork = Time.scale > 0 && _shootingHandler.isInAttackRange() && !_shootingHandler.isReloading()
            && (_shootingHandler.isFiring() || _shootingHandler.isAllowedAttackAngle());
        if (!isAtWork)
            StopRattle();
        else if (_audioSource == null && SoundConfig.getSpecs(attackSoundLoop) is { sounds.Length: > 0 } sound)
        {
            _audioSource = sound.getSource(sound.sounds[0]);
            _audioSource.loop = true;
            AudioManager.Instance?.playSound(_audioSource, Pitch: 1, PitchShiftRangeFrom: 1, PitchShiftRangeTo: 1, spatialized: false);
        }
    }

    private void StopRattle()
    {
        _audioSource?.Stop();
        _audioSource = null;
    }

    private void Hum()
    {
        if (!ActivateServoMechanismSound || ServoMovementAudioSourceRef is not { } motor)
            return;
        if (!motor.isPlaying)
            motor.Play();
        if (_shootingHandler.getTarget() == null)
            _servoMechanismTargetPitch = _servoMechanismReferencePitch;
        else if (!_shootingHandler.isFiring())
            _servoMechanismTargetPitch = ServoMechanismMovementPitchMultiplier;
        motor.pitch = float.Lerp(motor.pitch, _servoMechanismTargetPitch, MathF.Min(1, 10 * Time.delta));
    }

    protected override void LateUpdate()
    {
        if (_shootingHandler.getTarget() != null)
        {
            _idleSince = Time.now;
            return;
        }
        if (lockRotation && Vector3.DistanceSquared(head.forward, _initialRotation) <= HomeTolerance)
            return;
        Sway();
    }

    /// <summary>Looks from one end of its side to the other and back.</summary>
    private void Sway()
    {
        float swing = lockRotation ? 0 : _arc * MathF.Sin((Time.now - _idleSince) * idleRotationSpeed / _arc);
        float turn = Headings.Between(head.heading, Headings.Of(_side) + swing), step = idleRotationSpeed * 2 * Time.delta;
        head.Turn(Math.Clamp(turn, -step, step));
    }
}
