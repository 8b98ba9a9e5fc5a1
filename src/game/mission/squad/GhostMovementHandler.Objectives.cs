namespace Grimsquad.Missions;

/// <summary>A squad-mate's part in objectives: he holds areas, each in his own way, and returns to his beacon.</summary>
public sealed partial class GhostMovementHandler
{
    /// <summary>How he holds an area: he stands still, looks around, or keeps moving.</summary>
    public enum AICaptureObjectiveBehavior
    {
        AI_CAPTURE_BEHAVIOR_STAND, AI_CAPTURE_BEHAVIOR_RECON, AI_CAPTURE_BEHAVIOR_ALWAYS_MOVE, AI_CAPTURE_BEHAVIOR_MAX,
    }

    private readonly List<ObjectiveCircle> _objectiveList = [];
    private Objective? _currentObjective;
    private SceneObject? _goalObjective, _beacon;
    private AICaptureObjectiveBehavior _captureBehavior;

    public void setBeacon(SceneObject? beacon) => _beacon = beacon;

    /// <summary>Sets the objective that he does, wherever the leader is.</summary>
    public void setGoalObjective(SceneObject? objective) => _goalObjective = objective;

    /// <summary>Returns the objective that he was sent to, or an area to hold close by.</summary>
    private Objective? findObjectiveToDo()
    {
        if (_goalObjective.IsAlive())
        {
            var goal = _goalObjective.Get<Objective>();
            if (goal is { IsObjectiveCompleted: true })
                _goalObjective = null;
            else if (goal is { IsObjectiveActive: true })
                return goal.underWay;
        }
        else if (_beacon.IsAlive() && MissionController.Instance?.getCurrentObjective() is { } current
            && _habits.TakesOn(current))
        {
            _goalObjective = current.sceneObject;
        }
        foreach (var circle in _objectiveList)
        {
            if (circle.IsAlive() && circle.open is { } near && Vector3.Distance(near.transform.position, transform.position) < Sight
                && _habits.MayHold(near))
                return near;
        }
        return null;
    }

    private bool isObjectiveOver => !_currentObjective.IsAlive()
        || _currentObjective is not { IsObjectiveActive: true, IsObjectiveCompleted: false } || getEnemyCountInArea(9) > 1;
}
