using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>
/// The mind of a turret. It attacks the best enemy in range and sight, on any side, drops targets that leave its range, and looks around
/// meanwhile.
/// </summary>
public sealed class TurretAI : AIHandler
{
    private const float HomeTolerance = 0.001f;

    /// <summary>The distance in metres that a standing player keeps, and the speed in metres a second at which he steps aside.</summary>
    private const float Room = 0.85f, StepSpeed = 2;

    [SetOutside] public HealthType targetType = HealthType.TYPE_HOSTILE;

    /// <summary>Turns back to its initial direction without a target, instead of looking around.</summary>
    [ExternalOnly] public bool lockRotation;
    public float idleRotationSpeed = 90;

    /// <summary>Plays the motor's sound, at another pitch while the head turns to a target.</summary>
    [SetOutside] public bool ActivateServoMechanismSound = true;
    public AudioSource? ServoMovementAudioSourceRef;
    [SetOutside] public float ServoMechanismMovementPitchMultiplier = 1.5f;

    /// <summary>Sound that loops while the turret fires.</summary>
    public SoundIds attackSoundLoop = SoundIds.SOUND_NONE;

    private AudioSource? _audioSource;
    private float _servoMechanismReferencePitch, _servoMechanismTargetPitch;

    private ShootingHandler _shootingHandler = null!;
    private Activatable? _gear;
    private Vector3 _initialRotation;
    private bool _isPlaced;

    public TurretAI() => recordKillFlag = false;

    private Transform head => _shootingHandler.rotatedTransform!;

    public override void kill()
    {
        base.kill();
        StopRattle();
    }

    public override void findTarget()
    {
        var target = LevelInfo.Instance?.findClosestPriorityAdjusted(
            getCenter(), true, targetType, _shootingHandler.getRange(), usePlayerExcludingMask: true);
        _shootingHandler.setTarget(Fight.Instance?.briefing.Spares(target) == true ? null : target);
    }

    protected override void Awake()
    {
        base.Awake();
        (_shootingHandler, _gear) = (Get<ShootingHandler>()!, Get<Activatable>());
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
            FaceAhead();
        if (!_shootingHandler.isInAttackRange() || Fight.Instance?.briefing.Spares(_shootingHandler.getTarget()) == true)
            _shootingHandler.setTarget(null);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _isPlaced = false;
        ServoMovementAudioSourceRef?.Stop();
        StopRattle();
    }

    /// <summary>Lets a player who stops inside the turret step out of it. He can walk through it, so it never blocks his way.</summary>
    private void KeepClear()
    {
        if (Fight.Instance is not { gameRunning: true, player: { } player }
            || Vector3.Distance(player.transform.position, transform.position) >= Room
            || player.Get<ThirdPersonCharacter>() is not { } feet || feet.GetCurrentMovement() != Vector3.Zero)
            return;
        var way = UnitVector.FromTo(transform.position, player.transform.position);
        feet.Push((way == Vector3.Zero ? player.transform.forward : way) * (StepSpeed / ThirdPersonCharacter.PushSeconds * Time.delta));
    }

    /// <summary>Faces away from its owner, because he puts it between himself and the enemies.</summary>
    private void FaceAhead()
    {
        _isPlaced = true;
        _shootingHandler.setTarget(null); // it may have seen a target while it fell
        if (_gear is not PlayerSpawned { owner: { } owner })
            return; // turrets of the map have no owner
        var way = (transform.position - owner.transform.position) with { Y = 0 };
        if (way != Vector3.Zero)
            head.forward = way;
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
        if (_shootingHandler.getTarget() == null
            && !(lockRotation && Vector3.DistanceSquared(head.forward, _initialRotation) <= HomeTolerance))
            head.Turn(idleRotationSpeed * Time.delta);
    }
}
