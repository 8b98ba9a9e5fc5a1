using Grimsquad.Combat;
using Grimsquad.Presentation;

namespace Grimsquad.Enemies;

/// <summary>
/// The attack of giants: it crouches, leaps to where its target is running and shakes the ground there. From the first moment, a ring shows
/// the place, and fills until the giant lands. A target that leaves it, turns or stops is safe. If it hits neither its target nor the
/// leader, it is dazed. When badly hurt, it leaps again sooner. It never leaps from outside the picture, nor while another giant does.
/// </summary>
public sealed class LeapAIAction : SpecialAIAction
{
    private enum Phase { None, Crouch, Air, Rest }

    // In metres:
    private const float Farthest = 12; // the length of the longest leap
    private const float Height = 4; // the height of each leap
    private const float LongestLead = 8; // how far ahead of a running target it lands at most
    private const float Room = 1; // how far from there it looks for walkable ground

    private const float AirSeconds = 0.55f;

    /// <summary>Seconds that it stands after a hit.</summary>
    private const float GloatSeconds = 0.4f;

    private const float Pause = 2.5f; // seconds between its leaps
    private const float FuriousBelow = 0.5f; // the share of its health below which it is furious
    private const float FuriousPause = 1.2f; // seconds between its leaps then

    /// <summary>The seconds that it crouches, and the factor on them for those that sprint.</summary>
    private const float CrouchSeconds = 1.2f, QuickCrouch = 0.75f;

    /// <summary>Seconds between the leaps of two giants.</summary>
    private const float TurnSeconds = 1.5f;

    /// <summary>It leaps only from at least this many metres inside the edge of the picture.</summary>
    private const float PictureMargin = 1;

    /// <summary>
    /// The radii in metres of the ring and of the ground that a landing hits. The latter is a little smaller, so that nobody is hit who
    /// seems to stand outside. People count by their middle.
    /// </summary>
    private const float RingRadius = 2.5f, Reach = RingRadius - 0.2f;

    /// <summary>It flattens cars whose middle is within this many metres.</summary>
    private const float ReachOfCars = 3.6f;

    /// <summary>The radii in metres that have to be free between the giant and its target, and around its place.</summary>
    private const float Body = 0.4f, Shoulders = 1.2f;

    /// <summary>Metres from its middle that have to be free for somebody whom its landing throws away.</summary>
    private const float RoomBeside = 1.5f;

    /// <summary>Metres over which the landing throws opponents, and the speed in metres a second at which it pushes other enemies.</summary>
    private const float ThrownFar = 2.4f, PushOfOthers = 4;

    private static readonly int PreChargeStart = Animator.Hash("PreChargeStart"), Forward = Animator.Hash("Forward");

    /// <summary>Warns players who don't see the giant.</summary>
    public AudioSource? roar;

    /// <summary>The effect that spreads over the ground where it lands, and the stars around its head while it is dazed.</summary>
    public SceneObject? landing, stars;

    /// <summary>True for kinds that sprint. They leap twice in a row, and crouch for a shorter time.</summary>
    public bool isQuick;

    private Phase _phase;
    private bool _hasHit;

    /// <summary>The end of the phase, when it may leap again by itself, and when it last landed.</summary>
    private float _until, _ready, _landed = float.NegativeInfinity;
    private Vector3 _from, _to;

    public override float openShare => _phase == Phase.Rest && !_hasHit ? MathF.Max(0, _until - Time.now) / DazeSeconds : 0;

    public override int series => isQuick ? 3 : 2;

    public override string? warning =>
        !isLeaping ? null : Fight.leader is { } leader && IsInRing(leader.transform.position) ? "OUT_OF_RING"
        : isTargetLeader ? "RING_AHEAD" : null;

    /// <summary>The target of the current leap.</summary>
    public SceneObject? prey => _phase == Phase.None ? null : target;

    /// <summary>Where it stands or is about to land.</summary>
    public Vector3 ground => isLeaping ? _to : transform.position;

    /// <summary>The filled share of its ring, from 0 to 1. It is 0 while it doesn't leap.</summary>
    public float warned => isLeaping ? ring!.filledShare : 0;

    private float crouchSeconds => isQuick ? QuickCrouch * CrouchSeconds : CrouchSeconds;

    /// <summary>Seconds from the first sight of the ring to the landing, and those that are left.</summary>
    private float warningSeconds => crouchSeconds + AirSeconds;
    private float secondsLeft => MathF.Max(0, _until - Time.now + (_phase == Phase.Crouch ? AirSeconds : 0));

    private bool isLeaping => _phase is Phase.Crouch or Phase.Air;

    private bool isSeen =>
        Fight.leader is not { } player || PictureEdge.Encloses(player.transform.position, transform.position, -PictureMargin);

    /// <summary>Whether no other giant leaps or has just landed.</summary>
    private bool isItsTurn
    {
        get
        {
            foreach (var other in Fury.all)
            {
                if (other.leap != this && (other.leap.isLeaping || Time.now < other.leap._landed + TurnSeconds))
                    return false;
            }
            return true;
        }
    }

    public override float DepthOf(Vector3 place) => isLeaping ? DepthWithin(_to, Reach, place) : 0;

    /// <summary>Somebody outside of the ring has to turn if he will be in it at the landing.</summary>
    public override bool Concerns(SceneObject person) =>
        IsInRing(person.transform.position) || IsInRing(PredictPlace(person, secondsLeft));

    private bool IsInRing(Vector3 place) => DepthWithin(_to, RingRadius, place) > 0;

    public override void Provoke(int attacks)
    {
        if (_phase == Phase.Rest)
            StopAction();
        base.Provoke(attacks);
    }

    /// <summary>Lets it stand as after a leap: dazed, unless the attack has hit. Returns the seconds.</summary>
    public float StandAfterAttack(bool hasHit)
    {
        if (_phase != Phase.None)
            return 0;
        Begin(mayStrike: false);
        HideWarning();
        (_from, _hasHit) = (transform.position, hasHit);
        Rest();
        _aiController.SetNewEvaluationTime(0);
        return _until - Time.now;
    }

    public override float EvaluateAction()
    {
        if (_phase != Phase.None)
            return Importance.Unstoppable;
        if (attacksLeft > 0)
            return Get<Fury>() is not { isOpen: true } && FindPrey(searches: true) ? Importance.Unstoppable : 0; // a daze comes first
        return MayBegin(_ready) && FindPrey(searches: false) ? Importance.Giant : 0;
    }

    public override void ExecuteAction()
    {
        if (_phase != Phase.None)
            return;
        Begin(mayStrike: false);
        attacksLeft = Math.Max(isQuick ? 2 : 1, attacksLeft);
        Crouch();
    }

    public override void StopAction()
    {
        if (_phase == Phase.None)
            return;
        (_phase, attacksLeft) = (Phase.None, 0);
        float pause = _hasHit ? PauseAfterHit : _healthHandler.getHealthPercentage() < FuriousBelow ? FuriousPause : Pause;
        _ready = Time.now + pause;
        transform.position = transform.position with { Y = _from.Y };
        ShowDazed(false, stars);
        _animator.SetBool(PlayerInRange, false);
        _animator.ResetTrigger(PreChargeStart);
        _animator.SetFloat(Forward, 0);
        End();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        _ready = Time.now + FuriousPause;
    }

    protected override void Update()
    {
        if (_phase == Phase.None)
            return;
        float left = _until - Time.now;
        if (_phase == Phase.Air)
            Fly(1 - MathF.Max(0, left) / AirSeconds);
        if (isLeaping)
            Warn();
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
                attacksLeft = _hasHit ? 0 : attacksLeft - 1;
                Rest();
                break;
            case Phase.Rest when attacksLeft > 0 && FindPrey(searches: true):
                ShowDazed(false, stars);
                Crouch();
                break;
            case Phase.Rest:
                StopAction();
                break;
        }
    }

    /// <summary>Prefers the leader if he is in reach, so that he can't hide behind his squad.</summary>
    private bool FindPrey(bool searches)
    {
        if (ChooseTarget(searches) is not { } chosen || !isSeen || !isItsTurn)
            return false;
        var leader = Fight.leader;
        if (leader == null || !CanLeapAt(leader))
            return chosen != leader && CanLeapAt(chosen);
        target = leader;
        return true;
    }

    /// <summary>A leap clears cars and trees, but no houses.</summary>
    private bool CanLeapAt(SceneObject prey)
    {
        var way = (prey.transform.position - transform.position) with { Y = 0 };
        return new Opponent(prey).IsTargetable() && way.Length() < Farthest + _selfColliderRadius
            && !Physics.SphereCast(transform.position + new Vector3(0, Height, 0), Body, UnitVector.Of(way), out _, way.Length(),
                Layers.Solids);
    }

    private void Enter(Phase phase, float seconds) => (_phase, _until) = (phase, Time.now + seconds);

    private void Crouch()
    {
        Enter(Phase.Crouch, crouchSeconds);
        _from = transform.position;
        _to = ChoosePlace();
        transform.forward = UnitVector.Of((_to - _from) with { Y = 0 });
        _animator.SetBool(PlayerInRange, false);
        _animator.SetTrigger(PreChargeStart);
        Warn();
        roar?.Play();
        if (warning != null)
            AudioManager.Instance?.playSound(SoundIds.SOUND_GIANT_AIMS);
    }

    private void Warn() => ShowRing(_to, RingRadius, 1 - secondsLeft / warningSeconds);

    /// <summary>Predicts where somebody will be in some seconds. Being pushed doesn't count as running.</summary>
    private Vector3 PredictPlace(SceneObject person, float seconds)
    {
        var start = person.transform.position with { Y = _from.Y };
        bool stands = person.Get<ThirdPersonCharacter>()?.GetCurrentMovement() == Vector3.Zero;
        var lead = stands ? Vector3.Zero : ((person.Get<Body>()?.velocity ?? Vector3.Zero) with { Y = 0 }) * seconds;
        if (lead.Length() > LongestLead)
            lead = UnitVector.Of(lead) * LongestLead;
        Navigation.Raycast(start, start + lead, out var end);
        return end;
    }

    /// <summary>Chooses the place where the target will be at the landing.</summary>
    private Vector3 ChoosePlace()
    {
        bool isGround = Navigation.TryNearest(PredictPlace(target!, warningSeconds), Room, out var ground);
        return (isGround ? MakeRoom(ground) : target!.transform.position) with { Y = _from.Y };
    }

    /// <summary>Moves a place away from walls, rails and the water, so that the giant's body fits.</summary>
    private static Vector3 MakeRoom(Vector3 place)
    {
        for (int heading = 0; heading < 360; heading += 45)
        {
            var way = Headings.ToDirection(heading) * Shoulders;
            if (Navigation.Raycast(place, place + way, out var edge))
                Navigation.Raycast(place, edge - way, out place);
        }
        return place;
    }

    private void Fly(float share) =>
        transform.position = Vector3.Lerp(_from, _to, share) + new Vector3(0, 4 * Height * share * (1 - share), 0);

    private void Rest()
    {
        _landed = Time.now;
        Enter(Phase.Rest, _hasHit ? GloatSeconds : DazeSeconds);
        ShowDazed(!_hasHit, stars);
    }

    private void Land()
    {
        transform.position = _to;
        HideWarning();
        ring!.Hide();
        _animator.SetBool(PlayerInRange, false);
        _animator.SetFloat(Forward, 0);
        PoolConfig.Show(PoolIds.POOLED_GROUND_EXPLOSION, _to);
        ParkedCar.CrushAround(_to, ReachOfCars);
        landing?.SetActive(false);
        landing?.SetActive(true);
        AudioManager.Instance?.playSoundAtPosition(SoundIds.SOUND_ORGANIC_BLOWUP, _to);
        VirtualCameraShake.Shake(3, 8, 0.4f);
        EliteEnemyHandler.ThrowBack(sceneObject, Reach, PushOfOthers);
        HurtAllNear();
    }

    /// <summary>
    /// Returns the direction in which a landing throws somebody: away from the giant, or to another side if there is no room. Otherwise it
    /// would stand inside him.
    /// </summary>
    private Vector3 FindWayOut(Vector3 place)
    {
        var away = UnitVector.FromTo(_to, place);
        float heading = away == Vector3.Zero ? transform.heading : Headings.Of(away);
        foreach (int turn in (ReadOnlySpan<int>)[0, 60, -60, 120, -120, 180])
        {
            var way = Headings.ToDirection(heading + turn);
            if (!Navigation.Raycast(_to, _to + way * RoomBeside, out _))
                return way;
        }
        return away;
    }

    /// <summary>Hurts everybody within the ring, and throws him out of it.</summary>
    private void HurtAllNear()
    {
        _hasHit = false;
        using var near = Nearby.Find(_to, Reach);
        foreach (var info in near)
        {
            if (info.healthHandler is not { type: HealthType.TYPE_FRIENDLY } health
                || DepthWithin(_to, Reach, info.obj.transform.position) <= 0)
                continue;
            _hasHit |= info.obj == target || info.obj == Fight.leader;
            var away = FindWayOut(info.obj.transform.position);
            health.getHit(new Hit(GiantsDamageTo(health)) { from = sceneObject, push = away });
            info.obj.Get<ThirdPersonCharacter>()?.Throw(away, ThrownFar);
        }
    }
}
