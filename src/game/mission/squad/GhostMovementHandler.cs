using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>
/// A squad-mate: what others can ask of him, and how he walks. His <see cref="MateMind"/> decides what he does. A navigation agent moves
/// him, so he never stands in the player's way.
/// </summary>
public sealed class GhostMovementHandler : TapToMove
{
    public enum AIAction
    {
        AI_ACTION_IDLE, AI_ACTION_STAND, AI_ACTION_ATTACK, AI_ACTION_MOVE_TOWARDS_PLAYER,
        AI_ACTION_RETREAT, AI_ACTION_RECON, AI_ACTION_DO_OBJECTIVE,
    }

    /// <summary>How he holds an area: he stands still, looks around, or keeps moving.</summary>
    public enum AICaptureObjectiveBehavior
    {
        AI_CAPTURE_BEHAVIOR_STAND, AI_CAPTURE_BEHAVIOR_RECON, AI_CAPTURE_BEHAVIOR_ALWAYS_MOVE, AI_CAPTURE_BEHAVIOR_MAX,
    }

    /// <summary>The tag by which the squad's controller finds him.</summary>
    public string ghostTag = "";

    private readonly MateLeader _player = new();
    private readonly List<ObjectInfo> _around = [];
    private PlayerController _body = null!;
    private Agent _agent = null!;
    private PlayerShootingHandler _gun = null!;
    private MateSteps _steps = null!;
    private MateMind _mind = null!;
    private int _ghostLevel;
    private bool _active;
    private Vector3? _lastPlace;

    public void setPlayer(SceneObject? player) => _player.Follow(player);

    public void setGhostLevel(int level) => _ghostLevel = level;

    public void setBeacon(SceneObject? beacon) => _mind.duty.beacon = beacon;

    /// <summary>Sets the objective that he does, wherever the leader is.</summary>
    public void setGoalObjective(SceneObject? objective) => _mind.duty.goalObjective = objective;

    /// <summary>Sends him after a target, wherever it is, until one of them is dead.</summary>
    public void setGoalAttackTarget(SceneObject? target) => _mind.goalAttackTarget = target;

    /// <summary>Ends everything else for good: he goes to a place and waits there.</summary>
    public void Gather(Vector3 place) => _lastPlace = place;

    /// <summary>Stops him from using gear.</summary>
    [ExternalOnly] public void disableSkills() => _mind.gear = null;

    public void activateGhost() => _active = true;

    public void deactivateGhost()
    {
        _active = false;
        setTarget(null);
        _agent.ClearDestination();
        _controller.Stop();
        _gun.setTarget(null);
    }

    public int getEnemyCountInArea(float radius) => getEnemyCountInArea(transform.position, radius);

    public int getEnemyCountInArea(Vector3 point, float radius) => GetEnemiesInArea(point, radius).Count;

    /// <summary>Returns the living enemies in a circle. The list is only valid until the next call.</summary>
    internal List<ObjectInfo> GetEnemiesInArea(Vector3 point, float radius) =>
        LevelInfo.Instance!.getAliveObjectsInArea(point, radius, HealthType.TYPE_HOSTILE, _around);

    protected override void Awake()
    {
        base.Awake();
        (_agent, _gun, _body) = (Get<Agent>()!, Get<PlayerShootingHandler>()!, Get<PlayerController>()!);
        _steps = new MateSteps(transform);
        _mind = new MateMind(this, _player, _steps);
    }

    protected override void Start()
    {
        base.Start();
        _agent.speed = _controller.MovementSpeed;
        _body.setShowingEndResults(false);
        _gun.isMates = true;
        Get<PlayerHealthHandler>()!.disableLowHPEffect();
        _mind.gear = new MateGear(this, _ghostLevel);
        activateGhost();
    }

    protected override void Update()
    {
        if (!_player.isAlive && Scenes.Find("Player") is { } leader)
            setPlayer(leader);
        bool isPlayOver = LevelController.Instance is { gameRunning: false } && _lastPlace == null;
        if (isPlayOver || !_player.isAlive || !_active || _healthHandler!.isDead() || _body.isFrozen)
        {
            _agent.ClearDestination();
            return;
        }
        movementVector = _lastPlace ?? _mind.Decide();
        moveTowardsTarget();
        _gun.allowAttack = _lastPlace == null && _mind.wantsToFire;
    }

    /// <summary>The agent walks. The body follows it, and faces its way or its target.</summary>
    protected override void moveTowardsTarget()
    {
        var clearPlace = _lastPlace != null ? null // on the way home, he comes close to the leader
            : _steps.FindSafePlace(movementVector) ?? _steps.FindClearPlace(movementVector);
        if ((clearPlace ?? _steps.FindViewAside(movementVector) ?? movementVector) is { } goal)
            _agent.SetDestination(_steps.StepAround(goal));
        else
            _agent.ClearDestination();
        float pace = _agent.velocity.Length() / MathF.Max(0.1f, _agent.speed);
        if (pace > 0.1f)
            _controller.Move(_agent.velocity, MathF.Min(1, pace));
        else
            _controller.Stop();
    }
}
