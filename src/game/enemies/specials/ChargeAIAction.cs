using Grimsquad.Combat;
using Grimsquad.Presentation;

namespace Grimsquad.Enemies;

/// <summary>
/// Stops, paws the ground and charges with growing speed. A player who is hit is thrown back. A hit, a wall or the end of its time leaves
/// the enemy dazed. Giants aim once, when they stop, and charge straight ahead, so that a step aside is enough. They end a little behind
/// the place at which they aimed. A giant that hits the player isn't dazed.
/// </summary>
public sealed class ChargeAIAction : SpecialAIAction
{
    private enum ChargeState { NONE, PRE, CHARGE, STUN }

    private const float PreTurnSpeed = 270, StartTurnSpeed = 180, MarkSeconds = 1;

    /// <summary>Metres beside a charging enemy's body in which it still hits somebody.</summary>
    private const float RoomBeside = 0.5f;

    /// <summary>Metres that a giant, and the mark of every charge, runs past the place at which it aimed.</summary>
    private const float Overrun = 2.5f;

    /// <summary>Seconds that giants paw the ground, so that somebody right before them can still step aside.</summary>
    private const float GiantsWarning = 1.3f;

    /// <summary>Seconds that a giant stands after it has hit the player.</summary>
    private const float GloatSeconds = 0.5f;

    private static readonly int AttackSpeed = Animator.Hash("AttackSpeed"), Forward = Animator.Hash("Forward"),
        PreChargeStart = Animator.Hash("PreChargeStart");

    /// <summary>Arrows on the ground that point at the target while the enemy gets ready.</summary>
    public ChargeIndicatorArrows? PreChargePartileToEnable;
    public SceneObject? ChargePartileToEnable, StunPartileToEnable, WarnPartileToEnable;

    /// <summary>In seconds. The first one doesn't count for giants.</summary>
    public float PreChargeTime = 0.5f, ChargeStunTime = 2, NextChargeDelayTime = 3;
    [SetOutside] public float ChargeMaxTime = 1.5f, ChargeRetargetTime = 0.2f;
    [SetOutside] public float MinChargeSpeed = 5, MaxChargeSpeed = 15, ChargeAcceleration = 10;

    /// <summary>The range between the bodies, in metres, in which a charge can start.</summary>
    [SetOutside] public float ChargeAttackRange = 8, ChargeMinimumAttackRange = 2;

    /// <summary>Before the mission's difficulty.</summary>
    public float ChargeDamage = 8;

    /// <summary>In metres per second.</summary>
    [SetOutside] public float ChargeForceAppliedToPlayer = 30;
    [SetOutside] public float ChargeAttackSpeedModifier = 1;
    public AudioSource? PreChargeAudioSource;
    public Action? ChargeSoundMethodToCall;

    private ChargeState _state;

    /// <summary>Whether a giant's charge has hit the player.</summary>
    private bool _hasHit;

    /// <summary>The end of the current state, and the time from which on it may charge again.</summary>
    private float _targetTime, _cooldownTime;

    /// <summary>The end of the arrows on the ground, except for giants, and the seconds since it last aimed.</summary>
    private float _arrowsUntil, _nextChargeRetarget;

    /// <summary>Its speed in metres a second, and as a value for the animator.</summary>
    private float _currentChargeSpeed, _forward;
    private Vector3 _chargeTargetPointNormalized;

    /// <summary>Where the charge began, and the metres after which a giant stops.</summary>
    private Vector3 _from;
    private float _length;

    /// <summary>The mission's difficulty.</summary>
    private float _difficultyDamageMultiplier = 1;

    public override float openShare => _state == ChargeState.STUN && !_hasHit ? MathF.Max(0, _targetTime - Time.now) / ChargeStunTime : 0;

    public override int series => 2;

    public override string? warning => isTargetLeader && _state is (ChargeState.PRE or ChargeState.CHARGE) ? "GIANT_CHARGING" : null;

    public override bool Concerns(SceneObject person) => PreChargePartileToEnable?.Covers(person.transform.position) == true;

    public bool IsCharging() => _state != ChargeState.NONE;

    public override float DepthOf(Vector3 place)
    {
        if (_state is not (ChargeState.PRE or ChargeState.CHARGE))
            return 0;
        var offset = (place - transform.position) with { Y = 0 };
        float ahead = Vector3.Dot(offset, transform.forward);
        return ahead < 0 || ahead > ChargeAttackRange + _selfColliderRadius ? 0
            : MathF.Max(0, _selfColliderRadius + RoomBeside - (offset - transform.forward * ahead).Length());
    }

    [ExternalOnly] public void SetDifficultyDamageMultiplier(float multiplier) => _difficultyDamageMultiplier = multiplier;

    public override float EvaluateAction()
    {
        if (IsCharging())
            return Importance.Unstoppable;
        return EvaluateRush(ChargeMinimumAttackRange, ChargeAttackRange, _cooldownTime);
    }

    public override void ExecuteAction()
    {
        if (IsCharging())
            return;
        Begin(mayStrike: false);
        bool isGiant = _healthHandler.isGiant;
        float warningSeconds = isGiant ? GiantsWarning : PreChargeTime;
        (_state, _targetTime, _hasHit) = (ChargeState.PRE, Time.now + warningSeconds, false);
        if (isGiant && !Aim())
            return;
        _aiController.SetNewEvaluationTime(warningSeconds + ChargeMaxTime + ChargeStunTime);
        _animator.SetBool(PlayerInRange, false);
        _animator.SetTrigger(PreChargeStart);
        WarnPartileToEnable?.SetActive(true);
        PreChargePartileToEnable?.Show(target!, Overrun);
        if (isGiant)
            PreChargePartileToEnable?.Fix();
        _arrowsUntil = Time.now + MarkSeconds;
        PreChargeAudioSource?.Play();
    }

    public override void StopAction()
    {
        if (!IsCharging())
            return;
        _state = ChargeState.NONE;
        _cooldownTime = Time.now + (_hasHit ? PauseAfterHit : NextChargeDelayTime);
        HideEffects();
        ShowDazed(false, StunPartileToEnable);
        _animator.ResetTrigger(PreChargeStart);
        _animator.SetFloat(Forward, 0);
        _animator.SetBool(PlayerInRange, true);
        End();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        _difficultyDamageMultiplier = GameData.Instance.getDamageDifficultyMultiplier();
        _cooldownTime = Time.now + NextChargeDelayTime;
        HideEffects();
    }

    protected override void Update()
    {
        // A giant keeps its direction, so its mark stays true and warns until the charge ends.
        if (_healthHandler.isGiant ? _state is not (ChargeState.PRE or ChargeState.CHARGE) : Time.now >= _arrowsUntil)
            PreChargePartileToEnable?.Hide();
        switch (_state)
        {
            case ChargeState.PRE:
                GetReady();
                break;
            case ChargeState.CHARGE:
                Charge();
                break;
            case ChargeState.STUN when Time.now >= _targetTime:
                StopAction();
                break;
        }
    }

    private void HideEffects()
    {
        PreChargePartileToEnable?.Hide();
        ChargePartileToEnable?.SetActive(false);
        StunPartileToEnable?.SetActive(false);
        WarnPartileToEnable?.SetActive(false);
    }

    private void GetReady()
    {
        if (!isTargetAlive)
        {
            StopAction();
            return;
        }
        bool isGiant = _healthHandler.isGiant;
        if (Time.now >= _targetTime)
        {
            if (isGiant || Aim())
                StartCharge();
            return;
        }
        _animator.SetFloat(Forward, _forward = MathF.Min(0.5f, _forward + 2 * Time.delta));
        if (!isGiant)
            transform.heading = Headings.Towards(transform.heading, Headings.Of(wayToTarget), PreTurnSpeed * Time.delta);
    }

    /// <summary>Aims at the target's current place. Stops the charge if the target is out of sight.</summary>
    private bool Aim()
    {
        if (!isTargetAlive || !SeesTarget(ChargeAttackRange + _selfColliderRadius))
        {
            StopAction();
            return false;
        }
        _chargeTargetPointNormalized = wayToTarget;
        transform.forward = _chargeTargetPointNormalized;
        _length = Vector3.Distance(transform.position, target!.transform.position) + Overrun;
        return true;
    }

    private void StartCharge()
    {
        (_state, _targetTime) = (ChargeState.CHARGE, Time.now + ChargeMaxTime + (Time.now - _targetTime));
        transform.heading = Headings.Towards(transform.heading, Headings.Of(_chargeTargetPointNormalized), StartTurnSpeed * Time.delta);
        (_currentChargeSpeed, _nextChargeRetarget) = (MinChargeSpeed, 0);
        _from = transform.position;
        _animator.SetBool(PlayerInRange, true);
        _animator.SetFloat(AttackSpeed, ChargeAttackSpeedModifier);
        HideWarning();
        ChargePartileToEnable?.SetActive(true);
        ChargeSoundMethodToCall?.Invoke();
    }

    private void Charge()
    {
        if (Time.now >= _targetTime || _healthHandler.isGiant && Vector3.Distance(_from, transform.position) > _length)
        {
            StartStun();
            return;
        }
        _nextChargeRetarget += Time.delta;
        if (_nextChargeRetarget >= ChargeRetargetTime && !_healthHandler.isGiant)
        {
            _nextChargeRetarget = 0;
            if (!Aim())
                return;
        }
        _animator.SetFloat(Forward, _forward = Math.Clamp(2 * _currentChargeSpeed / MaxChargeSpeed, 0, 1));
        _currentChargeSpeed = MathF.Min(MaxChargeSpeed, _currentChargeSpeed + ChargeAcceleration * Time.delta);
        bool isFree = Rush(_chargeTargetPointNormalized * _currentChargeSpeed * Time.delta, out var met);
        if (met?.sceneObject.tag == "Player")
        {
            Hit(met.sceneObject, met);
            _hasHit = _healthHandler.isGiant;
        }
        if (!isFree || met != null)
            StartStun();
    }

    private void Hit(SceneObject player, HealthHandler health)
    {
        health.playBulletHitSound();
        health.getHit(new Hit(DamageTo(health, ChargeDamage * _difficultyDamageMultiplier)) { from = sceneObject });
        player.Get<ThirdPersonCharacter>()
            ?.Throw(_chargeTargetPointNormalized, ChargeForceAppliedToPlayer * ThirdPersonCharacter.PushSeconds);
        VirtualCameraShake.Shake(2, 10, 0.35f);
    }

    /// <summary>Unused time of the charge shortens the daze, except for giants.</summary>
    private void StartStun()
    {
        attacksLeft = Math.Max(0, attacksLeft - 1);
        float unused = _healthHandler.isGiant ? 0 : _targetTime - Time.now;
        (_state, _targetTime) = (ChargeState.STUN, Time.now + (_hasHit ? GloatSeconds : ChargeStunTime - unused));
        _animator.SetBool(PlayerInRange, false);
        ShowDazed(!_hasHit, StunPartileToEnable);
        ChargePartileToEnable?.SetActive(false);
    }
}
