namespace Grimsquad.Combat;

/// <summary>
/// Wanders around the place where the enemy was created, until it notices somebody: farther away ahead, nearby on all sides. Then it stands
/// alert until another action takes over. After the player is revived, it holds the enemy back for a moment.
/// </summary>
public sealed partial class WanderingAIAction : AIAction
{
    private const float SearchPause = 0.5f, RecentSeconds = 0.3f, MercySeconds = 3;
    private const float StrollPace = 0.33f, StrollLegs = 0.5f, LookRoundSpeed = 150;
    private const int SpotTries = 10;

    /// <summary>Share by which a third of the enemies is slower than its kind, and another third faster.</summary>
    [SetOutside] public float movementSpeedDeviation = 0.15f;
    [SetOutside] public float maxDistanceFromSpawnPosition = 8;

    /// <summary>Full angle of view in degrees, and its distance in metres.</summary>
    [SetOutside] public float fovAngle = 60, fovDistance = 9;
    [SetOutside] public float detectWithoutFovDistance = 4;

    /// <summary>Shows the field of view on the ground.</summary>
    public SceneObject? fieldOfViewImage;

    /// <summary>
    /// The sign over the enemy when it has noticed somebody. Without one, it doesn't look for opponents, but leaves that to its chase.
    /// </summary>
    public SceneObject? attentionIndicatorFill;

    /// <summary>Runs when it notices or loses a target.</summary>
    public Action<bool>? PlayerInRangeSetAction;

    private float _navMeshSpeed;
    private float _findNextDestinationTime, _nextTargetCheckTime, _playerRespawnTime;
    private Vector3? _destination, _spawnPosition;

    /// <summary>Attention, from 0, calm, to 1, certain.</summary>
    private float _detectEnemyProgress;
    private Opponent _opponent;

    /// <summary>The last opponent that it has noticed, to whom it turns.</summary>
    private SceneObject? _noticed;
    private float _lastExecutionTimestamp = float.MinValue;
    private ListenAIAction? _listenAIAction;
    private AIStatusDisplayer? _aiStatus;

    private SceneObject? _attentionTarget => _opponent.obj;
    private bool looksForOpponents => attentionIndicatorFill != null;
    private bool isMerciful => _playerRespawnTime > 0 && Time.now < _playerRespawnTime + MercySeconds;

    public bool HasExecutedRecently() => Time.now - _lastExecutionTimestamp <= RecentSeconds;

    public void DetectEnemy(SceneObject? enemy) => SetAttentionTarget(enemy);

    public void SetAttentionTarget(SceneObject? target)
    {
        _opponent = new Opponent(target);
        _detectEnemyProgress = target == null ? 0 : 1;
        if (target != null)
            _noticed = target;
    }

    public void SetAttention(float progress) => _detectEnemyProgress = progress;

    public void ShowFov() => SetFov(true);
    public void HideFov() => SetFov(false);

    public override float EvaluateAction()
    {
        if (isBusyFighting)
        {
            DetectEnemy(_attackHandler!.GetTarget());
            return 0;
        }
        if (_listenAIAction?.HasHeardSound() == true)
            return Importance.Idle;
        if (_attentionTarget != null && !_opponent.IsTargetable(leastPriority: 1))
            SetAttentionTarget(null);
        if (isMerciful)
            return Importance.Unstoppable;
        if (!looksForOpponents || (_attentionTarget != null && _detectEnemyProgress >= 1))
            return Importance.Idle;
        if (_attentionTarget != null || Time.now >= _nextTargetCheckTime)
            Search();
        return Importance.Watch;
    }

    public override void ExecuteAction()
    {
        _lastExecutionTimestamp = Time.now;
        bool isAlert = _detectEnemyProgress > 0 || _attentionTarget != null;
        _animator.SetBool(PlayerInRange, isAlert);
        PlayerInRangeSetAction?.Invoke(isAlert);
        ShowAttention(isAlert && LevelInfo.Instance?.isInCombat() != true);
        if (isAlert)
            StandAlert();
        else
            Stroll();
    }

    public override void StopAction()
    {
        HideFov();
        ShowAttention(false);
        _navMeshAgent.speed = _navMeshSpeed;
        _aiController.moveAnimationSpeed = 1;
    }

    protected override void InitAction()
    {
        _healthHandler.attackedCallback += DetectEnemy;
        _listenAIAction = Get<ListenAIAction>();
        _aiStatus = Get<AIStatusDisplayer>();
    }

    protected override void OnEnable()
    {
        _navMeshSpeed = _aiController.baseSpeed * (1 + movementSpeedDeviation * Chance.Range(-1, 2)); // -1, 0 or 1
        StopAction();
        ShowHealthBar(false);
        _findNextDestinationTime = _nextTargetCheckTime = Time.now;
        _playerRespawnTime = 0;
        _destination = _spawnPosition = null;
        _noticed = null;
        SetAttentionTarget(null);
        WatchPlayer();
    }

    protected override void OnDisable() => UnwatchPlayer();

    protected override void Update()
    {
        // It turns to a target that it has noticed behind it, so that it can see it.
        if (_detectEnemyProgress > 0 && HasExecutedRecently() && _noticed is { isDestroyed: false, activeInHierarchy: true } noticed)
            transform.heading =
                Headings.Towards(transform.heading, Headings.Of(noticed.transform.position - transform.position),
                    LookRoundSpeed * Time.delta);
    }

    private void Search()
    {
        _nextTargetCheckTime = Time.now + SearchPause;
        var place = transform.position;
        var found =
            LevelInfo.Instance?.findClosestPriorityAdjusted(place, true,
                HealthType.TYPE_FRIENDLY, fovDistance, transform.forward, fovAngle / 2)
            ?? LevelInfo.Instance?.findClosestPriorityAdjusted(place, true, HealthType.TYPE_FRIENDLY, detectWithoutFovDistance);
        if (found == null || found != _attentionTarget)
            SetAttentionTarget(found);
    }

    private void StandAlert()
    {
        _aiController.SetDestination(transform.position);
        if (_detectEnemyProgress < 1)
        {
            ShowFov();
            return;
        }
        // It stays alert, and checks again whether the target is still there.
        HideFov();
        _opponent = default;
    }

    private void Stroll()
    {
        SetFov(_playerHealthHandler?.isDead() != true && !isMerciful);
        _aiController.moveAnimationSpeed = StrollLegs;
        _navMeshAgent.speed = _navMeshSpeed * StrollPace;
        if (_destination != null)
        {
            if (!_aiController.HasReachedDestination())
                return;
            _destination = null;
            _findNextDestinationTime = Time.now + Chance.Range(1f, 2f);
        }
        if (Time.now < _findNextDestinationTime)
            return;
        _spawnPosition ??= transform.position;
        if (FindWanderingSpot(transform.position, _spawnPosition.Value, maxDistanceFromSpawnPosition) is not { } spot
            || !Navigation.Connects(transform.position, spot))
            return;
        _destination = spot;
        _aiController.SetDestination(spot);
    }

    private void ShowAttention(bool isShown)
    {
        if (isShown && _aiStatus?.IsStatusActive(AIStatus.ATTENTION) == false)
            _aiStatus.SetStatus(AIStatus.ATTENTION);
        else if (!isShown)
            _aiStatus?.RemoveStatus(AIStatus.ATTENTION);
    }

    private static Vector3? FindWanderingSpot(Vector3 origin, Vector3 home, float radius)
    {
        if (Vector3.DistanceSquared(origin, home) > radius * radius)
            return home + Headings.ToDirection(Chance.Range(0f, 360)) * Chance.Range(0, radius);
        for (int i = 0; i < SpotTries; i++)
        {
            float x = Chance.Range(-12f, 12), z = Chance.Range(-12f, 12);
            var spot = origin + new Vector3(x, 0, z);
            if (Vector3.DistanceSquared(spot, home) < radius * radius)
                return spot;
        }
        return null;
    }

    private void SetFov(bool isShown)
    {
        fieldOfViewImage?.SetActive(isShown && Fight.Instance is not ({ gameRunning: false } or { isWon: true }));
        ShowHealthBar(!isShown);
    }
}
