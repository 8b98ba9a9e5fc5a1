namespace Grimsquad.Combat;

/// <summary>Runs away from an opponent who comes too close, with a pause between two retreats.</summary>
public sealed class RetreatAIAction : AIAction
{
    private const int MostCorners = 10;
    private const float AngleStep = 30, WidestAngle = 150;

    public float retreatCheckDistance = 5;

    /// <summary>Metres that it runs.</summary>
    public float retreatDistance = 9;
    [SetOutside] public float delayBetweenRetreats = 4;

    /// <summary>Runs when it retreats.</summary>
    [ExternalOnly] public Action<bool>? PlayerInRangeSetAction;

    private HealthType _enemyHealthType;
    private Vector3? _retreatDestination;
    private Vector3 _retreatDirection;
    private float _lastRetreatTime;
    private SceneObject? _threat;
    private WanderingAIAction? _wanderingAIAction;

    public override float EvaluateAction()
    {
        if (_retreatDestination != null && !_aiController.HasReachedDestination())
            return Importance.Run;
        if (Time.now < _lastRetreatTime + delayBetweenRetreats || FindThreat() is not { } threat)
            return 0;
        _threat = threat;
        _retreatDestination = null;
        _retreatDirection = Vector3.Transform(WayFrom(threat), Headings.ToRotation(Chance.Range(-30f, 30)));
        return Importance.Run;
    }

    public override void ExecuteAction()
    {
        _attackHandler?.SetTarget(null);
        _animator.SetBool(PlayerInRange, true);
        PlayerInRangeSetAction?.Invoke(true);
        if (_retreatDestination == null && FindRetreatPath(_retreatDirection) is { } way)
            (_retreatDestination, _lastRetreatTime) = (way, Time.now);
        if (_retreatDestination is not { } destination)
            return;
        _aiController.SetDestination(destination);
        if (!_aiController.HasReachedDestination())
            return;
        _retreatDestination = null;
        _wanderingAIAction?.DetectEnemy(_threat);
    }

    public override void StopAction() => _retreatDestination = null;

    protected override void InitAction()
    {
        _enemyHealthType = _healthHandler.type == HealthType.TYPE_HOSTILE ? HealthType.TYPE_FRIENDLY : HealthType.TYPE_HOSTILE;
        _wanderingAIAction = Get<WanderingAIAction>();
    }

    protected override void OnEnable()
    {
        _retreatDestination = null;
        _lastRetreatTime = Time.now;
    }

    private SceneObject? FindThreat()
    {
        var place = transform.position;
        foreach (var info in LevelInfo.Instance?.getObjectsInArea(place, retreatCheckDistance, _enemiesInRangeList) ?? [])
        {
            if (info.healthHandler?.type == _enemyHealthType
                && Vector3.DistanceSquared(info.obj.transform.position, place) < retreatCheckDistance * retreatCheckDistance)
                return info.obj;
        }
        return null;
    }

    /// <summary>The direction in which the threat looks, as if it drove the enemy before it. Behind its back, the opposite one.</summary>
    private Vector3 WayFrom(SceneObject threat)
    {
        var ahead = threat.transform.forward;
        return Vector3.Dot(ahead, transform.position - threat.transform.position) < 0 ? -ahead : ahead;
    }

    /// <summary>
    /// The end of a path that is neither long nor winding. It tries straight ahead first, then larger and larger angles to both sides.
    /// </summary>
    private Vector3? FindRetreatPath(Vector3 direction)
    {
        for (float angle = 0; angle <= WidestAngle; angle += AngleStep)
        {
            if (FindEnd(direction, angle) is { } end)
                return end;
        }
        return null;
    }

    /// <summary>Tries one side, then the other. If the path winds too much, it tries a half and a quarter of the distance.</summary>
    private Vector3? FindEnd(Vector3 direction, float angle)
    {
        bool hasOtherSide = angle != 0;
        float distance = retreatDistance;
        while (distance >= retreatDistance / 4)
        {
            var end = transform.position + Vector3.Transform(direction, Headings.ToRotation(angle)) * distance;
            if (Paths.Lead(transform.position, end))
            {
                bool winds = Paths.corners.Count >= MostCorners || Paths.length >= 2 * retreatDistance;
                if (!winds)
                    return Paths.corners[^1];
                distance /= 2;
            }
            else
            {
                if (!hasOtherSide)
                    return null;
                (angle, hasOtherSide) = (-angle, false);
            }
        }
        return null;
    }
}
