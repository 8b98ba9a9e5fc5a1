using Grimsquad.Combat;

namespace Grimsquad.Enemies;

/// <summary>
/// Turns into a whirlwind that curves towards its target and hurts everybody around it at intervals. That of a giant is larger. It stays
/// in its place while a ring fills to show its reach, and then hurts and moves.
/// </summary>
public class WhirlwindToTargetAIAction : SpecialAIAction
{
    private const float PitchSpeed = 3;

    private static readonly int Whirlwind = Animator.Hash("Whirlwind");

    public SceneObject? tornadoParticles;
    public AudioSource? whirlwindAudioSource;

    /// <summary>The least distance to the target in metres.</summary>
    [SetOutside] public float minDistanceToTrigger = 4;

    /// <summary>In seconds.</summary>
    public float cooldownDuration = 3;
    [SetOutside] public float whirlwindDuration = 3;
    [SetOutside] public float whirlwindSpeed = 5;

    /// <summary>Turning speed in degrees per second.</summary>
    [SetOutside] public float angularVelocity = 30;

    /// <summary>Seconds between two hits, and reach in metres.</summary>
    [SetOutside] public float damageFrequency = 0.25f, attackRadius = 1.5f;

    /// <summary>Damage per hit in all missions, however difficult.</summary>
    public float singleAttackDamage = 2;

    private float whirlwindStartTimestamp, lastDamageTimestamp;

    /// <summary>The length of the current whirl, or of the last.</summary>
    private float _seconds;
    private Vector3 startVector;

    private float reach => attackRadius * _healthHandler.giantScale;

    public override string? warning => isUnderWay ? "GIANT_WHIRLING" : null;

    public override float DepthOf(Vector3 place) => isUnderWay ? DepthWithin(transform.position, GroundSigns.Around(reach), place) : 0;

    public override float EvaluateAction()
    {
        if (isUnderWay)
            return Importance.Attacking;
        if (attacksLeft > 0 && ChooseTarget(searches: true) != null)
            return Importance.Unstoppable;
        bool isReady = !isHeldBack && Time.now >= whirlwindStartTimestamp + _seconds + cooldownDuration;
        bool isGiant = _healthHandler.isGiant;
        return !isReady || !ChooseDistantTarget(isGiant ? 0 : minDistanceToTrigger) ? 0
            : isGiant ? Importance.Giant : Importance.DistantAttack;
    }

    public override void ExecuteAction()
    {
        if (isUnderWay)
            return;
        Begin(mayStrike: true);
        _seconds = LengthOf(whirlwindDuration);
        whirlwindStartTimestamp = Time.now;
        lastDamageTimestamp = Time.now + damageFrequency;
        ShowWhirl(reach, whirlwindStartTimestamp);
        startVector = wayToTarget;
        tornadoParticles?.SetActive(true);
        _animator.SetBool(Whirlwind, true);
        if (whirlwindAudioSource is not { } sound)
            return;
        sound.pitch = 0;
        sound.Play();
    }

    public override void StopAction()
    {
        if (!isUnderWay)
            return;
        _animator.SetBool(Whirlwind, false);
        tornadoParticles?.SetActive(false);
        whirlwindAudioSource?.Stop();
        End();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        (whirlwindStartTimestamp, _seconds) = (Time.now + cooldownDuration, whirlwindDuration);
        tornadoParticles?.SetActive(false);
    }

    protected override void Update()
    {
        if (!isUnderWay)
            return;
        if (whirlwindAudioSource != null)
            whirlwindAudioSource.pitch = MathF.Min(1, whirlwindAudioSource.pitch + PitchSpeed * Time.delta);
        if (IsWhirlWarning(whirlwindStartTimestamp))
        {
            ShowWhirl(reach, whirlwindStartTimestamp); // players can leave the ring before it moves
            return;
        }
        if (Time.now > lastDamageTimestamp + damageFrequency)
        {
            using var near = Nearby.Find(transform.position, reach, HealthType.TYPE_FRIENDLY);
            // As long as it touches nobody, it stays ready to hurt the next one at once.
            if (near.list.Count > 0)
                lastDamageTimestamp = Time.now;
            foreach (var info in near)
            {
                float damage = DamageTo(info.healthHandler!, singleAttackDamage, damageFrequency / WhirlLikeLeap);
                info.healthHandler!.getHit(new Hit(damage) { from = sceneObject });
            }
            if (!isUnderWay)
                return; // a hit can end the fight
        }
        if (Time.now > whirlwindStartTimestamp + _seconds || !isTargetAlive)
        {
            StopAction();
            whirlwindStartTimestamp += WearOut();
            return;
        }
        startVector = UnitVector.Turn(startVector, wayToTarget, Time.delta * angularVelocity * Headings.DegreesToRadians);
        Rush(startVector * whirlwindSpeed * Time.delta, out _);
        ShowWhirl(reach, whirlwindStartTimestamp);
    }
}
