using Grimsquad.Combat;

namespace Grimsquad.Enemies;

/// <summary>
/// Spins towards its target on a winding path with growing speed, and hurts the players that it touches. A giant reaches further, and a
/// ring shows how far a moment before it hurts.
/// </summary>
public sealed class WhirlwindAIAction : SpecialAIAction
{
    private const float EffectDelay = 0.5f;

    /// <summary>Reach beyond the body in metres, and that of giants.</summary>
    private const float WhirlwindReach = 0.35f, GiantsReach = 1.4f;

    /// <summary>Seconds between two hits.</summary>
    private const float DamagePause = 0.1f;

    private static readonly int Whirlwind = Animator.Hash("Whirlwind");

    public SceneObject? RotationVFX;

    /// <summary>The range between the bodies, in metres, in which it can start.</summary>
    [SetOutside] public float WhirlwindMinimumAttackRange = 1.5f, WhirlwindAttackRange = 7;

    /// <summary>In seconds.</summary>
    [SetOutside] public float WhirlwindTime = 2.5f, WhirlwindCooldownTime = 4, WhirlRetargetTime = 1;
    [SetOutside] public float WhirlwindSpeed = 6, WhirlwindSpeedAccelleration = 5;

    /// <summary>Frequency and amplitude of the sway.</summary>
    [SetOutside] public float WhirlwindFreq = 5, WhirlwindAmplitude = 0.6f;

    /// <summary>Damage per second of contact, before the mission's difficulty.</summary>
    public float WhirlwindDamage = 20;
    public AudioSource? WhirlwindAudioSourceRef;

    private float _cooldownTime, _start, _targetTime, _nextRetarget, _wave, _currentSpeed, _targetpitch = 1;
    private float _touchedFor;
    private Vector3 _targetPointNormalized;

    /// <summary>In metres, measured when the whirl begins, because the body's bounds change while it turns.</summary>
    private float _reach;

    /// <summary>The mission's difficulty.</summary>
    private float _difficultyDamageMultiplier = 1;

    [ExternalOnly] public void SetDifficultyDamageMultiplier(float multiplier) => _difficultyDamageMultiplier = multiplier;

    public override string? warning => isUnderWay ? "GIANT_WHIRLING" : null;

    public override float DepthOf(Vector3 place) => isUnderWay ? DepthWithin(transform.position, GroundSigns.Around(_reach), place) : 0;

    public override float EvaluateAction()
    {
        if (isUnderWay)
            return Importance.Attacking;
        return EvaluateRush(WhirlwindMinimumAttackRange, WhirlwindAttackRange, _cooldownTime);
    }

    public override void ExecuteAction()
    {
        if (isUnderWay)
            return;
        Begin(mayStrike: true);
        (_start, _targetTime) = (Time.now, Time.now + LengthOf(WhirlwindTime));
        _currentSpeed = _wave = _nextRetarget = _touchedFor = 0;
        _targetPointNormalized = wayToTarget;
        _reach = _selfColliderRadius + (_healthHandler.isGiant ? GiantsReach : WhirlwindReach);
        _animator.SetBool(Whirlwind, true);
        _animator.SetBool(PlayerInRange, true);
        _targetpitch = Chance.Sparkle.Range(0.9f, 1.15f);
        if (WhirlwindAudioSourceRef is not { } sound)
            return;
        sound.pitch = 0;
        sound.Play();
    }

    public override void StopAction()
    {
        _cooldownTime = Time.now + WhirlwindCooldownTime;
        if (!isUnderWay)
            return;
        RotationVFX?.SetActive(false);
        WhirlwindAudioSourceRef?.Stop();
        _animator.SetBool(Whirlwind, false);
        End();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        _difficultyDamageMultiplier = GameData.Instance.getDamageDifficultyMultiplier();
        _cooldownTime = Time.now + WhirlwindCooldownTime;
        RotationVFX?.SetActive(false);
    }

    protected override void LateUpdate()
    {
        if (!isUnderWay)
            return;
        if (Time.now >= _targetTime)
        {
            StopAction();
            _cooldownTime += WearOut();
            return;
        }
        if (Time.now >= _start + EffectDelay)
            RotationVFX?.SetActive(true);
        _wave += Time.delta;
        _nextRetarget += Time.delta;
        if (_nextRetarget >= WhirlRetargetTime && isTargetAlive)
            (_nextRetarget, _targetPointNormalized) = (0, wayToTarget);
        _currentSpeed = MathF.Min(WhirlwindSpeed, _currentSpeed + WhirlwindSpeedAccelleration * Time.delta);
        if (WhirlwindAudioSourceRef != null)
            WhirlwindAudioSourceRef.pitch = _currentSpeed / WhirlwindSpeed * _targetpitch;

        var ahead = _targetPointNormalized * _currentSpeed * Time.delta;
        float sway = MathF.Sin(_wave * WhirlwindFreq) * WhirlwindAmplitude;
        if (!IsWhirlWarning(_start))
            HurtWhoIsNear();
        if (!isUnderWay)
            return; // a hit can end the fight
        Rush(ahead + new Vector3(ahead.Z, 0, -ahead.X) * sway, out _);
        ShowWhirl(_reach, _start);
    }

    private void HurtWhoIsNear()
    {
        using var near = Nearby.Find(transform.position, _reach, HealthType.TYPE_FRIENDLY);
        near.list.RemoveAll(static info => info.obj.tag != "Player");
        if (near.list.Count == 0)
        {
            _touchedFor = 0;
            return;
        }
        if (_touchedFor == 0)
            near.list[0].healthHandler!.playBulletHitSound();
        _touchedFor += Time.delta;
        if (_touchedFor < DamagePause)
            return;
        float usual = WhirlwindDamage * _difficultyDamageMultiplier * _touchedFor, share = _touchedFor / WhirlLikeLeap;
        foreach (var info in near)
            info.healthHandler!.getHit(new Hit(DamageTo(info.healthHandler, usual, share)) { from = sceneObject });
        _touchedFor = 1e-6f; // the contact goes on
    }
}
