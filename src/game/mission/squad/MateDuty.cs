using static Grimsquad.Missions.GhostMovementHandler.AICaptureObjectiveBehavior;

namespace Grimsquad.Missions;

/// <summary>A squad-mate's part in objectives: he holds areas near his leader, and returns to his beacon.</summary>
internal sealed class MateDuty
{
    private const float Sight = 17.5f;

    /// <summary>Areas with a smaller radius in metres have no room to walk around.</summary>
    private const float Room = 3;

    /// <summary>The objective to which he was sent, wherever his leader is.</summary>
    public SceneObject? goalObjective;
    public SceneObject? beacon;

    private readonly Transform _mate;
    private readonly GhostMovementHandler.AICaptureObjectiveBehavior _captureBehavior =
        (GhostMovementHandler.AICaptureObjectiveBehavior)Chance.Range(0, (int)AI_CAPTURE_BEHAVIOR_MAX);
    private readonly List<ObjectiveCircle> _circles = [];
    private Objective? _currentObjective;

    /// <summary>The place in an area to which he walks, and the time when he chooses another.</summary>
    private Vector3? _spot;
    private float _nextSpotTime;

    public MateDuty(Transform mate)
    {
        _mate = mate;
        Scenes.FindAll(_circles, includeInactive: true); // some sleep until they can be done
    }

    public bool isOver => !_currentObjective.IsAlive() || _currentObjective is not { IsObjectiveActive: true, IsObjectiveCompleted: false };

    /// <summary>Takes on the objective to which he was sent, or an area close to him and his leader.</summary>
    /// <param name="nearness">Metres from an area's edge within which the leader has to be.</param>
    public bool TakeObjective(Vector3 leader, float nearness)
    {
        var found = FindGoal() ?? FindNearbyObjective(leader, nearness);
        if (found != _currentObjective)
            (_currentObjective, _spot) = (found, null);
        return found != null;
    }

    private Objective? FindGoal()
    {
        if (goalObjective.IsAlive())
        {
            var goal = goalObjective.Get<Objective>();
            if (goal is { IsObjectiveCompleted: true })
                goalObjective = null;
            else if (goal is { IsObjectiveActive: true })
                return goal.underWay;
        }
        else if (beacon.IsAlive() && MissionController.Instance?.GetCurrentObjective() is { ObjectiveName: GhostBeacon.Return } current)
        {
            goalObjective = current.sceneObject;
        }
        return null;
    }

    private Objective? FindNearbyObjective(Vector3 leader, float nearness)
    {
        foreach (var circle in _circles)
        {
            if (circle.IsAlive() && circle.open is { } area && Vector3.Distance(area.transform.position, _mate.position) < Sight
                && Vector3.Distance(area.transform.position, leader) <= area.GetIndicatorRange() + nearness)
                return area;
        }
        return null;
    }

    /// <summary>Returns where he goes next for his current objective; null to stand still.</summary>
    public Vector3? FindNextPlace()
    {
        var area = _currentObjective!;
        if (area.ObjectiveName == GhostBeacon.Return && beacon.IsAlive())
            return beacon.transform.position;
        var middle = area.transform.position;
        float radius = area.GetIndicatorRange(), inner = MathF.Max(radius / 1.25f, 2.75f);
        if (_spot is { } spot && Time.now < _nextSpotTime)
        {
            if (Vector3.DistanceSquared(spot, _mate.position) >= 1)
                return spot;
            if (_captureBehavior != AI_CAPTURE_BEHAVIOR_ALWAYS_MOVE)
                return null;
        }
        _spot = null;
        if (Vector3.Distance(_mate.position, middle) >= inner)
            return middle;
        if (radius <= Room || _captureBehavior == AI_CAPTURE_BEHAVIOR_STAND)
            return null;
        _nextSpotTime = Time.now + Chance.Range(2.5f, 4f);
        return _spot = middle + Headings.ToDirection(Chance.Range(0f, 360f)) * Chance.Range(inner, MathF.Max(inner, radius));
    }
}
