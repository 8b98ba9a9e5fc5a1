using Grimsquad.Combat;
using Grimsquad.Presentation;

namespace Grimsquad.Enemies;

/// <summary>
/// A giant's own attack: it crouches, leaps to where its target is running to, and shakes the ground there. A ring shows the place from
/// the start, so whoever turns or stops is safe, and can strike while it gathers itself. Badly hurt, it leaps again soon.
/// </summary>
public sealed class LeapAIAction : SpecialAIAction
{
    private enum Phase { None, Crouch, Air, Rest }

    private const float Nearest = 2.5f, Farthest = 12, LongestLead = 6, Height = 4, Room = 1;
    private const float CrouchSeconds = 0.7f, NextCrouchSeconds = 0.45f, AirSeconds = 0.55f, RestSeconds = 1.3f, Pause = 4, FuriousPause = 1.2f, FuriousBelow = 0.5f;
    private const float Reach = 2.7f, Push = 14;

    private static readonly int PreChargeStart = Animator.Hash("PreChargeStart"), Stunned = Animator.Hash("Stunned"), Forward = Animator.Hash("Forward");

    /// <summary>Warns those who don't see it.</summary>
    public AudioSource? roar;

    /// <summary>Times a blow of its claws.</summary>
    public float damageFactor = 2.5f;

    /// <summary>Its kind is feared for something else; it leaps only when provoked.</summary>
    public bool needsProvoking;

    private Phase _phase;
    private float _until, _ready, _crouch;
    private Vector3 _from, _to;
    private GroundRing? _warning;

    /// <summary>How often it still leaps before it rests.</summary>
    public int leapsLeft { get; private set; }

    /// <summary>Whatever it does, it leaps as soon as it can, so many times in a row.</summary>
    public void Provoke(int leaps)
    {
        if (_phase == Phase.Rest)
            StopAction();
        leapsLeft = leaps;
        _aiController.SetNewEvaluationTime(0);
    }

    public override float EvaluateAction()
    {
        if (_phase != Phase.None)
            return 9999;
        if (leapsLeft > 0)
        {
            ChooseTarget(searches: true);
            return IsInReach(0, Farthest) ? 9999 : 0;
        }
        if (needsProvoking || Time.now < _ready || isBusyFighting)
            return 0;
        ChooseTarget(searches: false);
        return IsInReach(Nearest, Farthest) ? 2 : 0;
    }

    public override void ExecuteAction()
    {
        if (_phase != Phase.None)
            return;
        Begin();
        leapsLeft = Math.Max(1, leapsLeft);
        Crouch(CrouchSeconds);
    }

    private void Crouch(float seconds)
    {
        Enter(Phase.Crouch, _crouch = seconds);
        (_from, _to) = (transform.position, ChoosePlace());
        transform.forward = Ways.Of((_to - _from) with { Y = 0 });
        _animator.SetBool(PlayerInRange, false);
        _animator.SetTrigger(PreChargeStart);
        Warn();
    }

    public override void StopAction()
    {
        if (_phase == Phase.None)
            return;
        (_phase, leapsLeft) = (Phase.None, 0);
        _ready = Time.now + (_healthHandler.getHealthPercentage() < FuriousBelow ? FuriousPause : Pause);
        _warning?.sceneObject.SetActive(false);
        transform.position = transform.position with { Y = _from.Y };
        _animator.SetBool(Stunned, false);
        _animator.SetBool(PlayerInRange, false);
        _animator.ResetTrigger(PreChargeStart);
        _animator.SetFloat(Forward, 0);
        End();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        leapsLeft = 0;
        _ready = Time.now + FuriousPause;
    }

    protected override void OnDestroy() => SceneObject.Destroy(_warning?.sceneObject);

    protected override void Update()
    {
        if (_phase == Phase.None)
            return;
        float left = _until - Time.now;
        if (_phase == Phase.Air)
            Fly(1 - MathF.Max(0, left) / AirSeconds);
        if (_phase != Phase.Rest)
            _warning!.share = 1 - MathF.Max(0, _phase == Phase.Crouch ? left + AirSeconds : left) / (_crouch + AirSeconds);
        if (left > 0)
            return;
        switch (_phase)
        {
            case Phase.Crouch:
                Enter(Phase.Air, AirSeconds);
                _animator.SetBool(PlayerInRange, true);
                _animator.SetFloat(Forward, 1);
                break;
            case Phase.Air:
                Land();
                if (--leapsLeft > 0 && isTargetAlive && IsInReach(0, Farthest))
                    Crouch(NextCrouchSeconds);
                else
                    Rest();
                break;
            case Phase.Rest:
                StopAction();
                break;
        }
    }

    private void Enter(Phase phase, float seconds) => (_phase, _until) = (phase, Time.now + seconds);

    /// <summary>Where the target will be when it lands, if he just runs on.</summary>
    private Vector3 ChoosePlace()
    {
        var start = target!.transform.position with { Y = transform.position.Y };
        var lead = ((target.Get<Body>()?.velocity ?? Vector3.Zero) with { Y = 0 }) * (_crouch + AirSeconds);
        if (lead.Length() > LongestLead)
            lead = Ways.Of(lead) * LongestLead;
        Navigation.Raycast(start, start + lead, out var end);
        return Navigation.TryNearest(end, Room, out var ground) ? ground with { Y = start.Y } : start;
    }

    private void Warn()
    {
        _warning ??= new SceneObject("Landing place").Add<GroundRing>(static ring => (ring.radius, ring.color, ring.thickness, ring.shine) = (Reach, Palette.Hostile, 0.14f, 0.35f));
        (_warning.transform.position, _warning.share) = (_to, 0);
        _warning.sceneObject.SetActive(true);
        roar?.Play();
    }

    private void Fly(float share) =>
        transform.position = Vector3.Lerp(_from, _to, share) + new Vector3(0, 4 * Height * share * (1 - share), 0);

    private void Rest()
    {
        leapsLeft = 0;
        Enter(Phase.Rest, RestSeconds);
        _animator.SetBool(Stunned, true);
    }

    private void Land()
    {
        transform.position = _to;
        HideWarning();
        _warning!.sceneObject.SetActive(false);
        _animator.SetBool(PlayerInRange, false);
        _animator.SetFloat(Forward, 0);
        PoolConfig.Show(PoolIds.POOLED_GROUND_EXPLOSION, _to);
        AudioManager.Instance?.playSoundAtPosition(SoundIds.SOUND_ORGANIC_BLOWUP, _to);
        Fight.Instance?.SetCameraShake(3, 8, 0.4f, true);
        if (LevelInfo.Instance is not { } around)
            return;
        using var near = Nearby.Find(around, _to, Reach);
        foreach (var info in near.list)
        {
            if (info.healthHandler is not { type: HealthType.TYPE_FRIENDLY } health)
                continue;
            var away = Ways.To(_to, info.obj.transform.position);
            health.getHit(away, damageFactor * _attackHandler!.GetMeleeDamage(), DamageType.TYPE_DEFAULT, sceneObject);
            info.obj.Get<ThirdPersonCharacter>()?.Push(away * Push);
        }
    }
}
