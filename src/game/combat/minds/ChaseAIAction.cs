namespace Grimsquad.Combat;

/// <summary>
/// Chases a target until it is dead or far away. The target is anybody that the enemy sees ahead or that hits it. In a crowd, each enemy
/// runs to another place ahead of a distant target, so that they spread out and cut it off; close by, they go straight for it.
/// </summary>
public sealed class ChaseAIAction : AIAction
{
    /// <summary>The speed in metres a second up to which walkers hurry, and the largest factor by which they do.</summary>
    private const float FastestWalk = 3.2f, MostHurry = 1.6f;

    private const float SearchPause = 0.5f, SignSeconds = 1.2f, NewHunt = 10;

    // Enemies outside the picture hurry in missions that are one long fight. They arrive at their usual speed, so that nobody sees it.
    private const float LateSpeed = 14; // in metres a second at most
    private const float LateSpeedPerMetre = 3; // the same for each metre that is left to the picture
    private const float LateAcceleration = 60;

    /// <summary>Metres from the player at which giants wait between their attacks, so that he sees how the next one begins.</summary>
    private const float GiantsDistance = 3.4f;

    /// <summary>
    /// Giants don't stay within this angle of the direction from the player to the camera, in degrees. There they would cover him, so they
    /// go round him to the places beside him.
    /// </summary>
    private const float InFront = 50, Beside = 70;

    /// <summary>The way in which a kind of enemy runs. Elites have their own.</summary>
    public sealed record RunningStyle
    {
        /// <summary>Bounds of each enemy's own speed, as factors.</summary>
        public float leastSpeed { get; init; } = 1;
        public float mostSpeed { get; init; } = 1;

        /// <summary>Runs to random places around a distant target.</summary>
        public bool spreadsOut { get; init; }

        /// <summary>Number of updates for which it keeps such a place.</summary>
        public int leastUpdates { get; init; } = 1;
        public int mostUpdates { get; init; } = 10;

        /// <summary>
        /// How far ahead of a moving player these places are, in metres, and the angle over which they are spread, in degrees.
        /// </summary>
        public float leastLead { get; init; } = 1;
        public float mostLead { get; init; } = 5;
        public float spreadAngle { get; init; } = 180;
    }

    /// <summary>Whether chasing is more important than wandering.</summary>
    public bool ChaseOverWanderingPriority;

    /// <summary>Full angle of view, in degrees.</summary>
    public float fovAngle = 60;
    public float chaseSearchDistance = 12.5f;
    [SetOutside] public float chaseSearchCloseDistance = 4.5f;

    /// <summary>Metres at which a target has escaped, in missions where this is possible.</summary>
    public float chaseMaxDistance = 25;
    [SetOutside] public float distanceFromTargetToReach = 1;
    public RunningStyle plain = new(), giant = new();

    /// <summary>Runs when it is chasing somebody.</summary>
    public Action<bool>? PlayerInRangeSetAction;

    private Opponent _opponent;
    private Body? _chaseTargetRigidbody;

    /// <summary>Only of the player.</summary>
    private ThirdPersonCharacter? _targetCharacter;
    private float _nextTargetCheckTime, _lastChaseTime;

    /// <summary>The random place near the target to which it runs, and the numbers of updates for which it will and already has.</summary>
    private Vector3? _chaseTargetRandomPosition;
    private int _maxNumberOfCancellations, _currentNumberOfCancellations;
    private Detour _detour;

    /// <summary>The speed of its kind, and the factor by which this enemy is faster or slower.</summary>
    private float _baseNavMeshSpeed, _pace = 1, _acceleration;
    private RunningStyle _style = null!;

    /// <summary>Metres that are left to the picture, in a mission where players shouldn't wait for it.</summary>
    private float _late;
    private AIStatusDisplayer? _aiStatus;

    private static MissionRun run => GameData.Instance.run;

    private SceneObject? _chaseTarget => _opponent.obj;

    public SceneObject? GetTarget() => _chaseTarget.IsAlive() ? _chaseTarget : null;

    public void SetTarget(SceneObject? target)
    {
        if (target == _chaseTarget)
            return;
        _opponent = new Opponent(target);
        _chaseTargetRandomPosition = null;
        _chaseTargetRigidbody = target?.Get<Body>();
        _targetCharacter = target != null && target == Fight.leader ? target.Get<ThirdPersonCharacter>() : null;
    }

    /// <summary>Sets the way in which this enemy runs, and draws its own speed.</summary>
    public void SetStyle(RunningStyle style)
    {
        _style = style;
        _pace = Chance.Range(style.leastSpeed, style.mostSpeed);
        (_navMeshAgent.speed, _navMeshAgent.acceleration) = (_pace * _baseNavMeshSpeed, _acceleration);
        _aiController.moveAnimationSpeed = _pace;
    }

    public override float EvaluateAction()
    {
        if (_chaseTarget != null && !_opponent.IsTargetable())
            SetTarget(null);
        if (Time.now >= _nextTargetCheckTime)
        {
            _nextTargetCheckTime = Time.now + SearchPause;
            if (_chaseTarget == null)
                Search();
            else if (!run.kind.isAllFight && !IsWithin(_chaseTarget, chaseMaxDistance))
                SetTarget(null);
        }
        return _chaseTarget == null ? 0 : ChaseOverWanderingPriority ? Importance.Run : Importance.PatientChase;
    }

    public override void ExecuteAction()
    {
        if (_chaseTarget is not { } target)
            return; // a hit without an attacker has cleared the target since the last evaluation
        ShowHealthBar(true);
        if (Time.now > _lastChaseTime + NewHunt && target == Fight.leader
            && LevelInfo.Instance?.isInCombat() != true) // in a fight, all of them come
            _aiStatus?.SetStatus(AIStatus.CHASE, SignSeconds);
        _lastChaseTime = Time.now;
        if (_attackHandler != null && _attackHandler.GetTarget() != target)
            _attackHandler.SetTarget(target);
        _animator.SetBool(PlayerInRange, true);
        PlayerInRangeSetAction?.Invoke(true);
        _late = run.kind.isAllFight ? PictureEdge.DistanceTo((Fight.leader ?? target).transform.position, transform.position) : 0;
        KeepPace();
        _aiController.SetDestination(
            _detour.ChooseCorner(transform.position, target.transform.position, chaseSearchCloseDistance) ?? ChooseDestination());
    }

    public override void StopAction()
    {
        _aiController.SetDestination(transform.position);
        SetTarget(null);
        (_navMeshAgent.speed, _navMeshAgent.acceleration) = (_baseNavMeshSpeed, _acceleration);
        _aiController.moveAnimationSpeed = 1;
    }

    protected override void InitAction()
    {
        _healthHandler.attackedCallback += SetTarget;
        _aiStatus = Get<AIStatusDisplayer>();
        _acceleration = _navMeshAgent.acceleration;
        _baseNavMeshSpeed = _aiController.baseSpeed * SWRVE.GetResourceAttribute("Gameplay", "EnemiesSpeedMultiplier", 1f);
    }

    protected override void OnEnable()
    {
        _lastChaseTime = float.MinValue;
        _detour = new Detour();
        SetStyle(plain);
        _nextTargetCheckTime = Time.now;
        SetTarget(null);
    }

    private void KeepPace()
    {
        float pace = _pace * Hurry();
        _navMeshAgent.speed = MathF.Max(pace * _baseNavMeshSpeed, MathF.Min(_late * LateSpeedPerMetre, LateSpeed));
        _navMeshAgent.acceleration = _late > 0 ? LateAcceleration : _acceleration;
        _aiController.moveAnimationSpeed = pace;
    }

    /// <summary>Factor for slow enemies who hurry. It doesn't make them faster than leaders.</summary>
    private float Hurry() =>
        Fight.Instance is { pace.isHurried: true } ? Math.Clamp(FastestWalk / _baseNavMeshSpeed, 1, MostHurry) : 1;

    private void Search()
    {
        if (_attackHandler?.GetTarget() is { } opponent && IsWithin(opponent, chaseSearchDistance))
            SetTarget(opponent);
        else
            SetTarget(LevelInfo.Instance?.findClosestPriorityAdjusted(transform.position,
                true, HealthType.TYPE_FRIENDLY, chaseSearchDistance, transform.forward, fovAngle / 2));
    }

    private bool IsWithin(SceneObject target, float distance) =>
        Vector3.DistanceSquared(target.transform.position, transform.position) < distance * distance;

    private Vector3 ChooseDestination()
    {
        if (GetTarget() is not { } target)
            return transform.position;
        var place = target.transform.position;
        float distance = Vector3.DistanceSquared(place, transform.position);
        bool isClose = distance < chaseSearchCloseDistance * chaseSearchCloseDistance;
        if (isClose && !_healthHandler.isGiant && _attackHandler != null && _opponent.surrounding is { } surrounding)
        {
            _chaseTargetRandomPosition = null;
            var lead = _chaseTargetRigidbody == null ? Vector3.Zero : UnitVector.Of(_chaseTargetRigidbody.velocity);
            return lead + surrounding.Find(sceneObject, target, _attackHandler.GetStrikingDistance(target));
        }
        if (isClose && _healthHandler.isGiant)
            return FindGiantsPlace(place);
        if (distance <= distanceFromTargetToReach * distanceFromTargetToReach)
            return transform.position;
        // A random place on the other side of a house would keep it there.
        if (!isClose && _late <= 0)
            return ChooseWayRound(place);
        _chaseTargetRandomPosition = null;
        return _chaseTargetRigidbody == null ? place : place + UnitVector.Of(_chaseTargetRigidbody.velocity);
    }

    /// <summary>Returns the nearest place from which a giant can begin its next attack.</summary>
    private Vector3 FindGiantsPlace(Vector3 opponent)
    {
        float heading = Headings.Of(transform.position - opponent);
        if (_targetCharacter != null && Camera.main is { } eye)
        {
            float front = Headings.Of(-eye.transform.forward), side = Headings.Between(front, heading);
            if (MathF.Abs(side) < InFront)
                heading = front + (side < 0 ? -Beside : Beside);
        }
        Navigation.Raycast(opponent, opponent + Headings.ToDirection(heading) * GiantsDistance, out var end);
        return end;
    }

    /// <summary>Keeps a random place for some updates, or until it is reached.</summary>
    private Vector3 ChooseWayRound(Vector3 target)
    {
        if (_chaseTargetRandomPosition is { } kept && ++_currentNumberOfCancellations < _maxNumberOfCancellations
            && Vector3.DistanceSquared(kept, transform.position) >= 1)
            return kept;
        _currentNumberOfCancellations = 0;
        _maxNumberOfCancellations = Chance.Range(_style.leastUpdates, _style.mostUpdates + 1);
        var next = nextRandomTargetPosition(target);
        _chaseTargetRandomPosition = next;
        return next;
    }

    private Vector3 nextRandomTargetPosition(Vector3 target)
    {
        if (!_style.spreadsOut)
            return target;
        float lead = Chance.Range(_style.leastLead, _style.mostLead);
        if (_targetCharacter == null || _chaseTargetRigidbody is not { } body || body.velocity.LengthSquared() < 1e-10f)
            lead = 1;
        var ahead = lead * (_targetCharacter == null
            ? _chaseTarget!.transform.forward : UnitVector.Of(_targetCharacter.GetCurrentMovement()));
        float swing = Chance.Range(-_style.spreadAngle / 2, _style.spreadAngle / 2);
        return target + ahead + Vector3.Transform(ahead, Headings.ToRotation(swing));
    }
}
