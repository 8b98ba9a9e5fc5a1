namespace Grimsquad.Combat;

/// <summary>
/// Calls all the others around once in its life, when it is hit or when the one it hunts comes near. That takes a moment in which it can be silenced.
/// It does so beside whatever else it does.
/// </summary>
public sealed class AlertAIAction : AIAction
{
    private const float SpreadSeconds = 0.5f;

    /// <summary>How far it is heard.</summary>
    public float alertAuraDistance = 12;
    public float timeToAlertOthers = 1.5f;

    /// <summary>How near its target must come.</summary>
    public float startAlertDistance = 5;

    /// <summary>Spreads on the ground with the call.</summary>
    public GroundRing? alertAura;
    public AIStatusDisplayer? aiStatus;
    public AudioSource? voice;

    private bool _alertInProgress, _hasAlerted;
    private float _alertProgress;
    private Color _alertAuraColor;
    private SceneObject? _attentionTarget;
    private Glide _spread, _fade;

    /// <summary>Begins to draw its breath, unless it has called before.</summary>
    public void StartAlert(SceneObject? target)
    {
        if (_hasAlerted || target == null)
            return;
        (_hasAlerted, _alertInProgress, _alertProgress, _attentionTarget) = (true, true, 0, target);
        aiStatus?.SetStatus(AIStatus.ALERT);
        voice?.Play();
    }

    /// <summary>Notes how near the target is. The call itself is no action that others would have to wait for.</summary>
    public override float EvaluateAction()
    {
        if (_attackHandler?.GetTarget() is { } target
            && Vector3.DistanceSquared(target.transform.position, transform.position) < startAlertDistance * startAlertDistance)
            StartAlert(target);
        return 0;
    }

    public override void ExecuteAction() { }

    protected override void InitAction()
    {
        _healthHandler.attackedCallback += StartAlert;
        if (alertAura != null)
            _alertAuraColor = alertAura.color;
    }

    protected override void OnEnable()
    {
        _alertInProgress = _hasAlerted = false;
        _attentionTarget = null;
        alertAura?.sceneObject.SetActive(false);
        _spread.Stop();
        _fade.Stop();
    }

    protected override void Update()
    {
        SpreadAura();
        if (!_alertInProgress)
            return;
        _alertProgress += Time.delta / timeToAlertOthers;
        if (_alertProgress < 1)
            return;
        _alertInProgress = false;
        aiStatus?.RemoveStatus(AIStatus.ALERT);
        if (_healthHandler.isDead() || !_attentionTarget.IsAlive())
            return;
        ShowAura();
        AlertOthers(_attentionTarget, alertAuraDistance);
    }

    private void ShowAura()
    {
        if (alertAura is not { } aura)
            return;
        (aura.radius, aura.color) = (0, _alertAuraColor);
        aura.sceneObject.SetActive(true);
        _spread.Start(0, alertAuraDistance, SpreadSeconds, Ease.OutQuad);
        _fade.Start(_alertAuraColor.a, 0, SpreadSeconds, delay: SpreadSeconds);
    }

    private void SpreadAura()
    {
        if (_spread.TryMove(out float radius))
            alertAura!.radius = radius;
        if (!_fade.TryMove(out float alpha))
            return;
        alertAura!.color = _alertAuraColor.WithAlpha(alpha);
        if (!_fade.isUnderWay)
            alertAura.sceneObject.SetActive(false);
    }

    private void AlertOthers(SceneObject target, float distance)
    {
        foreach (var info in LevelInfo.Instance?.getAliveObjectsInArea(transform.position, distance, _enemiesInRangeList) ?? [])
        {
            if (info.aiController == null)
                continue;
            info.obj.Get<WanderingAIAction>()?.DetectEnemy(target);
            if (info.obj.Get<ChaseAIAction>() is { } chase && chase.GetTarget() == null)
                chase.SetTarget(target);
        }
    }
}
