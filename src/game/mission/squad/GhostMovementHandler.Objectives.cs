namespace Grimsquad.Missions;

/// <summary>What a squad-mate does for the mission: he holds places, each in his own way, and returns to his beacon.</summary>
public sealed partial class GhostMovementHandler
{
    /// <summary>How he holds a place: he stands there, looks about, or is never still.</summary>
    public enum AICaptureObjectiveBehavior { AI_CAPTURE_BEHAVIOR_STAND, AI_CAPTURE_BEHAVIOR_RECON, AI_CAPTURE_BEHAVIOR_ALWAYS_MOVE, AI_CAPTURE_BEHAVIOR_MAX }

    /// <summary>Areas smaller than this have no room to walk about.</summary>
    private const float Room = 3;

    private readonly List<ObjectiveCircle> _objectiveList = [];
    private Objective? _currentObjective;
    private SceneObject? _goalObjective, _beacon;
    private AICaptureObjectiveBehavior _captureBehavior;
    private Vector3? _objectiveReconTarget;
    private float _objectiveReconNextTime;

    public void setBeacon(SceneObject? beacon) => _beacon = beacon;

    /// <summary>What he is to do, wherever the leader is.</summary>
    public void setGoalObjective(SceneObject? objective) => _goalObjective = objective;

    /// <summary>What he was told to do, or a place to hold that is close by.</summary>
    private Objective? findObjectiveToDo()
    {
        if (_goalObjective?.Get<Objective>() is { } goal)
        {
            if (goal.IsObjectiveCompleted)
                _goalObjective = null;
            else if (goal.IsObjectiveActive)
                return goal.underWay;
        }
        else if (_beacon.IsAlive() && MissionController.Instance?.getCurrentObjective() is { } current && (!_staysNear || current.ObjectiveName == GhostBeacon.Return))
        {
            _goalObjective = current.sceneObject;
        }
        foreach (var circle in _objectiveList)
        {
            if (circle.IsAlive() && circle.open is { } near && Vector3.Distance(near.transform.position, transform.position) < Sight && !IsTooFarOff(near))
                return near;
        }
        return null;
    }

    /// <summary>Who stays near his leader would only be called back from there.</summary>
    private bool IsTooFarOff(Objective area) =>
        _staysNear && Vector3.Distance(area.transform.position, _player!.transform.position) > area.GetIndicatorRange() + _minDistance;

    private void ghostDoObjective()
    {
        // Whoever isn't trained doesn't look up until he is where he wanted to go.
        bool looksUp = _isTrained || _objectiveReconTarget == null || Time.now >= _objectiveReconNextTime;
        if (!_currentObjective.IsAlive() || _currentObjective.IsObjectiveCompleted || !_currentObjective.IsObjectiveActive || looksUp && getEnemyCountInArea(9) > 1)
        {
            (_currentAction, _objectiveReconTarget) = (AIAction.AI_ACTION_IDLE, null);
            return;
        }
        if (_currentObjective.ObjectiveName == GhostBeacon.Return && _beacon.IsAlive())
        {
            movementVector = _beacon.transform.position;
            return;
        }
        var middle = _currentObjective.transform.position;
        float radius = _currentObjective.GetIndicatorRange(), inner = MathF.Max(radius / 1.25f, 2.75f);
        if (_objectiveReconTarget is { } spot)
        {
            bool isThere = Vector3.DistanceSquared(spot, transform.position) < 1;
            if (!isThere)
                movementVector = spot;
            if (Time.now >= _objectiveReconNextTime || (isThere && _captureBehavior == AICaptureObjectiveBehavior.AI_CAPTURE_BEHAVIOR_ALWAYS_MOVE))
                _objectiveReconTarget = null;
        }
        else if (Vector3.Distance(transform.position, middle) >= inner)
        {
            movementVector = middle;
        }
        else if (radius > Room && _captureBehavior != AICaptureObjectiveBehavior.AI_CAPTURE_BEHAVIOR_STAND)
        {
            _objectiveReconNextTime = Time.now + Chance.Range(2.5f, 4f);
            _objectiveReconTarget = middle + Headings.ToDirection(Chance.Range(0f, 360f)) * Chance.Range(inner, MathF.Max(inner, radius));
        }
    }
}
