using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>
/// Controls a squad-mate. He stays near the player, fights nearby enemies, helps to hold areas, and retreats when there are too many
/// enemies. A navigation agent moves him, so he never stands in the player's way.
/// </summary>
public sealed partial class GhostMovementHandler : TapToMove
{
    public enum AIAction
    {
        AI_ACTION_IDLE, AI_ACTION_STAND, AI_ACTION_ATTACK, AI_ACTION_MOVE_TOWARDS_PLAYER,
        AI_ACTION_RETREAT, AI_ACTION_RECON, AI_ACTION_DO_OBJECTIVE,
    }

    private const float NearSquared = 2, FarFactor = 1.5f, HurtShare = 0.33f, Sight = 17.5f;

    /// <summary>While the leader does nothing, he fights only enemies within this many metres.</summary>
    private const float IdleFightRange = 4;

    /// <summary>The tag by which the squad's controller finds him.</summary>
    public string ghostTag = "";

    private static GhostController squad => GhostController.Instance!;
    private static bool isLuring => LevelController.Instance?.isBait != null;

    /// <summary>His way of walking, fighting and holding areas, by the setting "AreTrained".</summary>
    private readonly Habits _habits;

    private readonly List<ObjectInfo> _around = [];
    private SceneObject? _player, _goalAttackTarget;
    private HealthHandler? _playerHealthHandler;
    private PlayerController _body = null!;
    private Agent _agent = null!;
    private PlayerShootingHandler _gun = null!;
    private int _ghostLevel;
    private bool _active;

    private AIAction _currentAction;
    private float _minDistance, _maxDistance, _distanceToPlayer, _standTime;
    private Vector3 _goal;
    private float _retreatNextTime, _attackRetreatNextTime, _nextThinkTime, _reconNextTime, _preventsAttackEndTime, _ledUntil;
    private Vector3 _leaderPlace;
    private Vector3? _lastPlace;

    // Temperament
    private float _blindSeconds, _elbowRoom;

    /// <summary>Seconds after which he stops following the example of a leader who does nothing.</summary>
    private float _followSeconds;

    public GhostMovementHandler() =>
        _habits = SWRVE.GetResourceAttribute("Squad", "AreTrained", false) ? new Trained(this) : new Untrained(this);

    /// <summary>Sets the leader. Being called counts as being led.</summary>
    public void setPlayer(SceneObject? player) =>
        (_player, _playerHealthHandler, _ledUntil) = (player, player?.Get<HealthHandler>(), Time.now + _followSeconds);

    public void setGhostLevel(int level) => _ghostLevel = level;

    /// <summary>Sends him after a target, wherever it is, until one of them is dead.</summary>
    public void setGoalAttackTarget(SceneObject? target) => _goalAttackTarget = target;

    /// <summary>Sends him to a place, or to a free one ahead of him.</summary>
    public void setReconAction(Vector3 place) => GoTo(AIAction.AI_ACTION_RECON, place);
    public void setReconAction(float angle, float minDistance, float maxDistance) =>
        setReconAction(findDestinationPosition(angle, minDistance, maxDistance));

    /// <summary>Ends everything else for good: he goes to a place and waits there.</summary>
    public void Gather(Vector3 place) => _lastPlace = place;

    private bool isLed => Time.now < _ledUntil;

    public void activateGhost() => _active = true;

    public void deactivateGhost()
    {
        _active = false;
        setTarget(null);
        _agent.ClearDestination();
        _controller.Stop();
        _gun.setTarget(null);
    }

    protected override void Awake()
    {
        base.Awake();
        (_agent, _gun, _body) = (Get<Agent>()!, Get<PlayerShootingHandler>()!, Get<PlayerController>()!);
        _followSeconds = SWRVE.GetResourceAttribute("Squad", "LoyalSeconds", float.MaxValue);
    }

    protected override void Start()
    {
        base.Start();
        _agent.speed = _controller.MovementSpeed;
        _habits.Start();
        (_minDistance, _maxDistance) = (Chance.Range(4f, 6f), Chance.Range(7f, 11f));
        _captureBehavior = (AICaptureObjectiveBehavior)Chance.Range(0, (int)AICaptureObjectiveBehavior.AI_CAPTURE_BEHAVIOR_MAX);
        _blindSeconds = SWRVE.GetResourceAttribute("Squad", "BlindSeconds", 3f);
        _elbowRoom = SWRVE.GetResourceAttribute("Squad", "ElbowRoom", 6f);
        _body.setShowingEndResults(false);
        _gun.setAutoAttack(true);
        Get<PlayerHealthHandler>()!.disableLowHPEffect();
        Scenes.FindAll(_objectiveList, includeInactive: true); // some sleep until they can be done
        _ledUntil = Time.now + _followSeconds;
        TakeGear();
        setStandAction(1, 1.5f);
        _active = true;
    }

    protected override void Update()
    {
        if (!_player.IsAlive() && Scenes.Find("Player") is { } leader)
            setPlayer(leader);
        bool isOnWayHome = _lastPlace != null;
        bool waitsForResults = _habits.waitsForResults && LevelController.Instance is { gameRunning: false } && !isOnWayHome;
        bool canMove = _active && !_healthHandler!.isDead() && !_body.isFrozen;
        if (waitsForResults || !_player.IsAlive() || !canMove)
        {
            _agent.ClearDestination();
            return;
        }
        if (_lastPlace is { } place)
        {
            movementVector = place;
            moveTowardsTarget();
            _gun.setAllowAttack(false);
            return;
        }
        _distanceToPlayer = Vector3.Distance(transform.position, _player!.transform.position);
        WatchLeader();
        setGhostAction();
        useSkills();
        executeCurrentAction();
        moveTowardsTarget();
        _gun.setAllowAttack(_currentAction == AIAction.AI_ACTION_ATTACK && !LevelController.Spares(_gun.getTarget())
            && (isLed || _gun.getDistanceToTarget() < IdleFightRange));
    }

    private void WatchLeader()
    {
        var place = _player!.transform.position;
        if (Vector3.Distance(place, _leaderPlace) < 1
            && TargetAimJoystickHandler.Instance is not { isTriggerPulled: true, isMouseIdle: false })
            return; // holding the trigger alone doesn't lead the squad
        (_leaderPlace, _ledUntil) = (place, Time.now + _followSeconds);
    }

    /// <summary>The agent walks. The body follows it, and faces its way or its target.</summary>
    protected override void moveTowardsTarget()
    {
        if ((_lastPlace ?? _habits.FindStep()) is { } step)
            _agent.SetDestination(step);
        else
            _agent.ClearDestination();
        float pace = _agent.velocity.Length() / MathF.Max(0.1f, _agent.speed);
        if (pace > 0.1f)
            _controller.Move(_agent.velocity, MathF.Min(1, pace));
        else
            _controller.Stop();
    }

    private void setStandAction(float min, float max) =>
        (_currentAction, _standTime) = (AIAction.AI_ACTION_STAND, Time.now + Chance.Range(min, max));

    private void GoTo(AIAction why, Vector3 place) => (_currentAction, _goal) = (why, place);

    /// <summary>Whether he is on his way to a place or an objective.</summary>
    private bool isOnHisWay => _currentAction is AIAction.AI_ACTION_RECON or AIAction.AI_ACTION_DO_OBJECTIVE;

    /// <summary>Whether his leader is so far away that he drops everything else.</summary>
    private bool isLeftBehind => _distanceToPlayer >= FarFactor * _maxDistance && _goalObjective == null;

    private void setGhostAction()
    {
        if (_habits.IsStuck())
            _currentAction = AIAction.AI_ACTION_IDLE;
        if (_goalAttackTarget == null || !Pursue(_goalAttackTarget))
            _habits.ChooseAction();
    }

    /// <summary>Steps back from a fight if he is badly hurt.</summary>
    private bool RetreatIfHurt()
    {
        if (_currentAction != AIAction.AI_ACTION_ATTACK || _healthHandler!.getHealthPercentage() >= HurtShare
            || Time.now <= _retreatNextTime)
            return false;
        _retreatNextTime = Time.now + 3;
        setRetreatAction(60, -10, -10);
        return true;
    }

    /// <summary>Goes to the leader if he is some way off.</summary>
    private void FollowLeader()
    {
        if (_distanceToPlayer >= _maxDistance && _currentAction != AIAction.AI_ACTION_STAND && _goalObjective == null)
            _currentAction = AIAction.AI_ACTION_MOVE_TOWARDS_PLAYER;
    }

    /// <returns>False if the target is dead or gone.</returns>
    private bool Pursue(SceneObject prey)
    {
        if (!prey.IsAlive() || !prey.activeInHierarchy || prey.Get<HealthHandler>()?.isDead() == true)
        {
            _goalAttackTarget = null;
            return false;
        }
        if (_gun.getTarget() != prey)
            _gun.setTarget(prey);
        if (_gun.isInAttackRange())
            _habits.setAttackAction();
        else
            setReconAction(prey.transform.position);
        return true;
    }

    /// <summary>Steps back from his target if there is room.</summary>
    private void setRetreatAction(float angle, float minDistance, float maxDistance)
    {
        _gun.setTarget(null);
        GoTo(AIAction.AI_ACTION_RETREAT, findDestinationPosition(angle, minDistance, maxDistance));
    }

    /// <summary>
    /// Returns a free place within an angle ahead of him, or behind him for negative distances; his own place if there is none.
    /// </summary>
    private Vector3 findDestinationPosition(float angle, float minDistance, float maxDistance)
    {
        const int Tries = 10;
        for (int i = 0; i < Tries; i++)
        {
            var way = Vector3.Transform(transform.forward, Headings.ToRotation(Chance.Range(-angle / 2, angle / 2)))
                * Chance.Range(minDistance, maxDistance);
            if (_habits.IsFree(way))
                return transform.position + way;
        }
        return transform.position;
    }

    private bool IsAt(Vector3 place) => Vector3.DistanceSquared(place with { Y = 0 }, transform.position with { Y = 0 }) < NearSquared;

    private void executeCurrentAction()
    {
        if (!_habits.walksWhileDeciding || _currentAction is AIAction.AI_ACTION_STAND or AIAction.AI_ACTION_ATTACK || hasReachedTarget())
            movementVector = null;
        switch (_currentAction)
        {
            case AIAction.AI_ACTION_IDLE:
                ghostIdleAction();
                break;
            case AIAction.AI_ACTION_STAND:
                if (Time.now > _standTime)
                    _currentAction = AIAction.AI_ACTION_IDLE;
                break;
            case AIAction.AI_ACTION_ATTACK:
                if (_gun.getTarget() == null)
                {
                    _currentAction = AIAction.AI_ACTION_IDLE;
                }
                else if (Time.now > _attackRetreatNextTime && getEnemyCountInArea(_elbowRoom) > 1)
                {
                    _attackRetreatNextTime = Time.now + Chance.Range(0.5f, 2f);
                    setRetreatAction(60, -5.5f, -4);
                }
                break;
            case AIAction.AI_ACTION_MOVE_TOWARDS_PLAYER:
                if (_playerHealthHandler!.isDead())
                    _currentAction = AIAction.AI_ACTION_IDLE;
                else if (_distanceToPlayer > _minDistance)
                    movementVector = _player!.transform.position;
                else
                    setStandAction(0.25f, 0.75f);
                break;
            case AIAction.AI_ACTION_RETREAT or AIAction.AI_ACTION_RECON:
                if (!IsAt(_goal))
                    movementVector = _goal;
                else if (_currentAction == AIAction.AI_ACTION_RETREAT)
                    _currentAction = AIAction.AI_ACTION_IDLE;
                else
                    setStandAction(0.5f, 1.5f);
                break;
            case AIAction.AI_ACTION_DO_OBJECTIVE:
                _habits.ghostDoObjective();
                break;
        }
    }

    private void ghostIdleAction()
    {
        if (Time.now >= _nextThinkTime && _distanceToPlayer < 25)
        {
            _nextThinkTime = Time.now + 3;
            int around = getEnemyCountInArea(_player!.transform.position, 7.5f);
            float courage = MathF.Sqrt(_healthHandler!.getHealthPercentage()),
                need = 1 - MathF.Sqrt(_playerHealthHandler!.getHealthPercentage());
            float chance = MathF.Min(0.9f, MathF.Min((around - 1) / 5f, 0.6f) + need - 0.5f * (1 - courage));
            if (around > 0 && Chance.Range(0f, 1f) <= chance)
            {
                _currentAction = AIAction.AI_ACTION_MOVE_TOWARDS_PLAYER;
                return;
            }
        }
        bool hasFight = Time.now >= _preventsAttackEndTime && getEnemyCountInArea(10) > 0;
        _currentObjective = hasFight ? null : findObjectiveToDo();
        if (_currentObjective != null)
        {
            _currentAction = AIAction.AI_ACTION_DO_OBJECTIVE;
        }
        else if (!findNearbyTarget(Sight) && Time.now > _reconNextTime)
        {
            _reconNextTime = Time.now + Chance.Range(2f, 4f);
            setReconAction(180, 6, 9);
        }
    }

    /// <summary>Goes for the nearest enemy.</summary>
    private bool findNearbyTarget(float maxTargetDistance)
    {
        if (LevelInfo.Instance is not { } level || isLuring || !isLed)
            return false;
        var (nearest, least) = ((SceneObject?)null, maxTargetDistance);
        foreach (var info in level.getAliveObjectsInArea(transform.position, maxTargetDistance, HealthType.TYPE_HOSTILE, _around))
        {
            float distance = Vector3.Distance(info.obj.transform.position, transform.position);
            if (distance < least && _habits.MayGoFor(info.obj))
                (nearest, least) = (info.obj, distance);
        }
        if (nearest == null)
            return false;
        _habits.GoFor(nearest);
        return true;
    }
}
