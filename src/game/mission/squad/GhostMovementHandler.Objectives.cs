namespace Grimsquad.Missions;

/// <summary>A squad-mate's part in objectives: he holds areas, each in his own way, and returns to his beacon.</summary>
public sealed partial class GhostMovementHandler
{
    /// <summary>How he holds an area: he stands still, looks around, or keeps moving.</summary>
    public enum AICaptureObjectiveBehavior
    {
        AI_CAPTURE_BEHAVIOR_STAND, AI_CAPTURE_BEHAVIOR_RECON, AI_CAPTURE_BEHAVIOR_ALWAYS_MOVE, AI_CAPTURE_BEHAVIOR_MAX,
    }

    /// <summary>Areas with a smaller radius in metres have no room to walk around.</summary>
    private const float Room = 3;

    private readonly List<ObjectiveCircle> _objectiveList = [];
    private Objective? _currentObjective;
    private SceneObject? _goalObjective, _beacon;
    private AICaptureObjectiveBehavior _captureBehavior;
    private Vector3? _objectiveReconTarget, _currentObjectivePosition;
    private float _objectiveReconNextTime, _setTargetObjectiveNextTime;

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
            && (!_isTrained || current.ObjectiveName == GhostBeacon.Return))
        {
            _goalObjective = current.sceneObject;
        }
        foreach (var circle in _objectiveList)
        {
            if (circle.IsAlive() && circle.open is { } near && Vector3.Distance(near.transform.position, transform.position) < Sight
                && !IsTooFarOff(near))
                return near;
        }
        return null;
    }

    /// <summary>True if a trained squad-mate, who stays near his leader, would be called back from there.</summary>
    private bool IsTooFarOff(Objective area) =>
        _isTrained && Vector3.Distance(area.transform.position, _player!.transform.position) > area.GetIndicatorRange() + _minDistance;

    private bool isObjectiveOver => !_currentObjective.IsAlive()
        || _currentObjective is not { IsObjectiveActive: true, IsObjectiveCompleted: false } || getEnemyCountInArea(9) > 1;

    private void ghostDoObjective()
    {
        if (_isTrained)
            DoWatchfully();
        else
            DoStepByStep();
    }

    private void LeaveObjective() => (_currentAction, _objectiveReconTarget) = (AIAction.AI_ACTION_IDLE, null);

    /// <summary>The way of untrained squad-mates, who don't decide anew before they have arrived.</summary>
    private void DoStepByStep()
    {
        if (_objectiveReconTarget is { } spot)
        {
            if (IsWithinStep(spot))
            {
                movementVector = null;
                if (_captureBehavior == AICaptureObjectiveBehavior.AI_CAPTURE_BEHAVIOR_ALWAYS_MOVE)
                    _objectiveReconNextTime = 0;
            }
            if (Time.now < _objectiveReconNextTime)
                return;
            _objectiveReconTarget = null;
        }
        if (_currentObjective.IsAlive())
        {
            if (_currentObjective.ObjectiveName == GhostBeacon.Return && _beacon.IsAlive())
                movementVector = _beacon.transform.position;
            else
                HoldArea(_currentObjective);
        }
        if (isObjectiveOver)
            LeaveObjective();
    }

    private void HoldArea(Objective area)
    {
        if (_currentObjectivePosition is { } goal && IsWithinStep(goal))
            movementVector = null;
        var middle = area.transform.position;
        var (radius, inner) = Measure(area);
        if (Vector3.Distance(transform.position, middle) >= inner)
        {
            if (Time.now <= _setTargetObjectiveNextTime)
                return;
            _setTargetObjectiveNextTime = Time.now + Chance.Range(0.25f, 1.25f);
            _currentObjectivePosition = movementVector = middle;
        }
        else if (radius > Room && Time.now > _objectiveReconNextTime)
        {
            if (_captureBehavior != AICaptureObjectiveBehavior.AI_CAPTURE_BEHAVIOR_STAND)
                ChooseSpot(middle, radius, inner);
            movementVector = _objectiveReconTarget;
        }
    }

    private void DoWatchfully()
    {
        if (isObjectiveOver)
        {
            LeaveObjective();
            return;
        }
        if (_currentObjective!.ObjectiveName == GhostBeacon.Return && _beacon.IsAlive())
        {
            movementVector = _beacon.transform.position;
            return;
        }
        var middle = _currentObjective.transform.position;
        var (radius, inner) = Measure(_currentObjective);
        if (_objectiveReconTarget is { } spot)
        {
            bool isThere = IsWithinStep(spot);
            if (!isThere)
                movementVector = spot;
            if (Time.now >= _objectiveReconNextTime
                || (isThere && _captureBehavior == AICaptureObjectiveBehavior.AI_CAPTURE_BEHAVIOR_ALWAYS_MOVE))
                _objectiveReconTarget = null;
        }
        else if (Vector3.Distance(transform.position, middle) >= inner)
        {
            movementVector = middle;
        }
        else if (radius > Room && _captureBehavior != AICaptureObjectiveBehavior.AI_CAPTURE_BEHAVIOR_STAND)
        {
            ChooseSpot(middle, radius, inner);
        }
    }

    /// <summary>Returns the radius of an area, and the distance from its middle at which he has come far enough.</summary>
    private static (float radius, float inner) Measure(Objective area)
    {
        float radius = area.GetIndicatorRange();
        return (radius, MathF.Max(radius / 1.25f, 2.75f));
    }

    private bool IsWithinStep(Vector3 place) => Vector3.DistanceSquared(place, transform.position) < 1;

    private void ChooseSpot(Vector3 middle, float radius, float inner)
    {
        _objectiveReconNextTime = Time.now + Chance.Range(2.5f, 4f);
        _objectiveReconTarget = middle + Headings.ToDirection(Chance.Range(0f, 360f)) * Chance.Range(inner, MathF.Max(inner, radius));
    }
}
