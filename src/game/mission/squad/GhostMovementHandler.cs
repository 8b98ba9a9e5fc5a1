using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>
/// The mind and the legs of a squad-mate. He keeps to the player, fights what comes near, helps to hold places, and backs off when
/// it gets too hot. A crowd's agent walks him, so that he finds his way and never stands in the player's.
/// </summary>
public sealed partial class GhostMovementHandler : TapToMove
{
    public enum AIAction { AI_ACTION_IDLE, AI_ACTION_STAND, AI_ACTION_ATTACK, AI_ACTION_MOVE_TOWARDS_PLAYER, AI_ACTION_RETREAT, AI_ACTION_RECON, AI_ACTION_DO_OBJECTIVE }

    private const float NearSquared = 2, FarFactor = 1.5f, StuckSeconds = 2, HurtShare = 0.33f, ObjectiveReach = 17.5f;

    /// <summary>Where the leader has done nothing for so many seconds, a mate fights only whom he has before him.</summary>
    private const float Loyalty = 12, OwnGround = 4;

    /// <summary>So near a bomb that wants the dead alive he spares them, while neither he nor the leader has less than such a share of health.</summary>
    private const float Lure = 6, Safe = 0.5f;

    /// <summary>By which he is found.</summary>
    public string ghostTag = "";

    private static GhostController squad => GhostController.Instance!;

    private SceneObject? _player, _currentObjective, _goalObjective;
    private HealthHandler? _playerHealthHandler;
    private Agent _feet = null!;
    private GhostShootingHandler _gun = null!;
    private int _ghostLevel;
    private bool _active;

    private AIAction _currentAction;
    private float _minDistance, _maxDistance, _distanceToPlayer, _standTime;
    private Vector3 _goal;
    private float _retreatNextTime, _stepBackNextTime, _nextThinkTime, _reconNextTime, _losCheckNextTime, _preventsAttackEndTime, _searchNextTime;
    private Vector3 _ghostStuckPosition;
    private float _ghostCheckStuckTime, _ledUntil;
    private bool _sparesThem;
    private Vector3 _leaderPlace;

    /// <summary>Being called counts as being led.</summary>
    public void setPlayer(SceneObject? player) => (_player, _playerHealthHandler, _ledUntil) = (player, player?.Get<HealthHandler>(), Time.now + Loyalty);

    public void setGhostLevel(int level) => _ghostLevel = level;
    public void setGoalObjective(SceneObject? objective) => _goalObjective = objective;

    private bool isLed => Time.now < _ledUntil;

    public void deactivateGhost()
    {
        _active = false;
        _feet.ClearDestination();
        _controller.Stop();
        _gun.setTarget(null);
    }

    protected override void Start()
    {
        base.Start();
        (_feet, _gun) = (Get<Agent>()!, Get<GhostShootingHandler>()!);
        _feet.speed = _controller.MovementSpeed;
        (_minDistance, _maxDistance) = (Chance.Range(3f, 5f), Chance.Range(7f, 11f));
        Get<PlayerController>()!.setShowingEndResults(false);
        _ledUntil = Time.now + Loyalty;
        TakeGear();
        Stand(1, 1.5f);
        _active = true;
    }

    protected override void Update()
    {
        if (Fight.Instance is { gameRunning: false } || !_player.IsAlive() || !_active || _healthHandler!.isDead())
        {
            _feet.ClearDestination();
            return;
        }
        _distanceToPlayer = Vector3.Distance(transform.position, _player.transform.position);
        WatchLeader();
        ChooseAction();
        UseGear();
        Act();
        moveTowardsTarget();
        _gun.setAllowAttack(_currentAction == AIAction.AI_ACTION_ATTACK && !_sparesThem && (isLed || _gun.getDistanceToTarget() < OwnGround));
    }

    private void WatchLeader()
    {
        var place = _player!.transform.position;
        _sparesThem = MissionController.Instance?.getCurrentObjective() is GatherHorde bomb && Vector3.Distance(place, bomb.transform.position) < bomb.GetAreaRadius() + Lure
            && _playerHealthHandler!.getHealthPercentage() > Safe && _healthHandler!.getHealthPercentage() > Safe;
        if (Vector3.Distance(place, _leaderPlace) < 1 && TargetAimJoystickHandler.Instance is not { isTriggerPulled: true })
            return;
        (_leaderPlace, _ledUntil) = (place, Time.now + Loyalty);
    }

    /// <summary>The agent walks; the body only follows, and looks where it walks or whom it fights.</summary>
    protected override void moveTowardsTarget()
    {
        if (movementVector is { } point)
            _feet.SetDestination(point);
        else
            _feet.ClearDestination();
        float pace = _feet.velocity.Length() / MathF.Max(0.1f, _feet.speed);
        if (pace > 0.1f)
            _controller.Move(_feet.velocity, MathF.Min(1, pace));
        else
            _controller.Stop();
    }

    private void Stand(float least, float most) => (_currentAction, _standTime) = (AIAction.AI_ACTION_STAND, Time.now + Chance.Range(least, most));

    private void GoTo(AIAction why, Vector3 place) => (_currentAction, _goal) = (why, place);

    private void ChooseAction()
    {
        CheckIfStuck();
        bool isOnHisWay = _currentAction is AIAction.AI_ACTION_RECON or AIAction.AI_ACTION_DO_OBJECTIVE;
        if (_distanceToPlayer >= FarFactor * _maxDistance && _goalObjective == null)
        {
            _gun.setTarget(null);
            _currentAction = AIAction.AI_ACTION_MOVE_TOWARDS_PLAYER;
            return;
        }
        if (_currentAction == AIAction.AI_ACTION_RETREAT)
            return;
        if (_gun.getTarget() == null && Time.now >= _searchNextTime)
        {
            _searchNextTime = Time.now + 0.25f;
            if (Time.now >= _preventsAttackEndTime)
                _gun.setClosestTarget();
        }
        if (_gun.getTarget() != null)
            Attack();
        if (_currentAction == AIAction.AI_ACTION_ATTACK && _healthHandler!.getHealthPercentage() < HurtShare && Time.now > _retreatNextTime)
        {
            _retreatNextTime = Time.now + 3;
            BackOff(10);
            return;
        }
        if (_distanceToPlayer >= _maxDistance && _currentAction != AIAction.AI_ACTION_STAND && !isOnHisWay && _goalObjective == null)
            _currentAction = AIAction.AI_ACTION_MOVE_TOWARDS_PLAYER;
    }

    private void Attack()
    {
        if (!_gun.isInAttackRange())
        {
            _gun.setTarget(null);
            return;
        }
        if (Time.now > _losCheckNextTime)
        {
            _losCheckNextTime = Time.now + 0.5f;
            if (Navigation.Raycast(transform.position, _gun.getTarget()!.transform.position, out _))
            {
                // Somebody behind a wall is not worth the wait.
                _preventsAttackEndTime = Time.now + 1;
                _gun.setTarget(null);
                _currentAction = AIAction.AI_ACTION_IDLE;
                return;
            }
        }
        _currentAction = AIAction.AI_ACTION_ATTACK;
    }

    /// <summary>Steps back from whom he fights, as far as there is room.</summary>
    private void BackOff(float distance)
    {
        var back = Vector3.Transform(-transform.forward, Headings.ToRotation(Chance.Range(-30f, 30f)));
        var place = transform.position + back * distance;
        if (Navigation.Raycast(transform.position, place, out var wall))
            place = wall;
        _gun.setTarget(null);
        GoTo(AIAction.AI_ACTION_RETREAT, place);
    }

    private void CheckIfStuck()
    {
        if (Time.now < _ghostCheckStuckTime)
            return;
        bool mayStand = _currentAction is AIAction.AI_ACTION_STAND or AIAction.AI_ACTION_ATTACK or AIAction.AI_ACTION_DO_OBJECTIVE;
        if (!mayStand && Vector3.Distance(transform.position, _ghostStuckPosition) < 1)
            _currentAction = AIAction.AI_ACTION_IDLE;
        (_ghostStuckPosition, _ghostCheckStuckTime) = (transform.position, Time.now + StuckSeconds);
    }

    private bool IsAt(Vector3 place) => Vector3.DistanceSquared(place with { Y = 0 }, transform.position with { Y = 0 }) < NearSquared;

    private void Act()
    {
        movementVector = null;
        switch (_currentAction)
        {
            case AIAction.AI_ACTION_IDLE:
                Think();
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
                else if (Time.now > _stepBackNextTime && getEnemyCountInArea(2.5f) > 0)
                {
                    _stepBackNextTime = Time.now + Chance.Range(0.5f, 2f);
                    BackOff(Chance.Range(3f, 4.5f));
                }
                break;
            case AIAction.AI_ACTION_MOVE_TOWARDS_PLAYER:
                if (_playerHealthHandler!.isDead())
                    _currentAction = AIAction.AI_ACTION_IDLE;
                else if (_distanceToPlayer > _minDistance)
                    movementVector = _player!.transform.position;
                else
                    Stand(0.25f, 0.75f);
                break;
            case AIAction.AI_ACTION_RETREAT or AIAction.AI_ACTION_RECON:
                if (!IsAt(_goal))
                    movementVector = _goal;
                else if (_currentAction == AIAction.AI_ACTION_RETREAT)
                    _currentAction = AIAction.AI_ACTION_IDLE;
                else
                    Stand(0.5f, 1.5f);
                break;
            case AIAction.AI_ACTION_DO_OBJECTIVE:
                HoldPlace();
                break;
        }
    }

    private void Think()
    {
        if (Time.now >= _nextThinkTime)
        {
            _nextThinkTime = Time.now + 3;
            int around = getEnemyCountInArea(_player!.transform.position, 7.5f);
            float courage = MathF.Sqrt(_healthHandler!.getHealthPercentage()), need = 1 - MathF.Sqrt(_playerHealthHandler!.getHealthPercentage());
            float chance = MathF.Min(0.9f, MathF.Min((around - 1) / 5f, 0.6f) + need - 0.5f * (1 - courage));
            if (around > 0 && Chance.Range(0f, 1f) <= chance)
            {
                _currentAction = AIAction.AI_ACTION_MOVE_TOWARDS_PLAYER;
                return;
            }
        }
        _currentObjective = FindObjective();
        if (_currentObjective != null)
        {
            _currentAction = AIAction.AI_ACTION_DO_OBJECTIVE;
        }
        else if (Time.now > _reconNextTime)
        {
            _reconNextTime = Time.now + Chance.Range(2f, 4f);
            var place = _player!.transform.position + Headings.ToDirection(Chance.Range(0f, 360f)) * Chance.Range(2.5f, _minDistance + 1);
            if (!Navigation.Raycast(_player.transform.position, place, out _))
                GoTo(AIAction.AI_ACTION_RECON, place);
        }
    }

    /// <summary>What he was told to do, or a place to hold that is close by.</summary>
    private SceneObject? FindObjective()
    {
        var objective = _goalObjective?.Get<Objective>() ?? MissionController.Instance?.getCurrentObjective();
        bool isOpen = objective is { IsObjectiveActive: true, IsObjectiveCompleted: false } && objective.GetIndicatorRange() > 0;
        return isOpen && (_goalObjective != null || Vector3.Distance(objective!.transform.position, _player!.transform.position) < ObjectiveReach) ? objective!.sceneObject : null;
    }

    private void HoldPlace()
    {
        if (!_currentObjective.IsAlive() || _currentObjective.Get<Objective>() is not { IsObjectiveCompleted: false } objective || FindObjective() == null)
        {
            _currentAction = AIAction.AI_ACTION_IDLE;
            return;
        }
        var middle = objective.transform.position;
        float inner = MathF.Max(1.5f, objective.GetIndicatorRange() / 1.6f);
        if (Vector3.Distance(_goal, middle) > inner || (IsAt(_goal) && Time.now > _reconNextTime))
        {
            _reconNextTime = Time.now + Chance.Range(2.5f, 4f);
            _goal = middle + Headings.ToDirection(Chance.Range(0f, 360f)) * Chance.Range(0.5f, inner);
        }
        if (!IsAt(_goal))
            movementVector = _goal;
    }
}
