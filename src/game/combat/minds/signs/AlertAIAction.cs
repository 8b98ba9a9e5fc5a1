namespace Grimsquad.Combat;

/// <summary>
/// Calls the enemies nearby, once in its life, when it is hit or its target comes close. The call takes some time, in which the enemy can
/// be killed. Other actions go on meanwhile.
/// </summary>
public sealed class AlertAIAction : AIAction
{
    private const float ShakeSeconds = 1, SpreadSeconds = 0.5f, Rim = 0.25f, WordSeconds = 1.6f;

    private static readonly Vector3 Overhead = new(0, 3.1f, 0);

    /// <summary>The opacity of the call's ring at its widest, as a share: it is a sound that fades, not an area.</summary>
    private const float Faint = 0.15f;

    /// <summary>Metres at which the call is heard.</summary>
    public float alertAuraDistance = 12;
    public float timeToAlertOthers = 1.5f;

    /// <summary>Distance to the target that triggers the call, in metres.</summary>
    public float startAlertDistance = 5;

    /// <summary>Ring that spreads with the call.</summary>
    public GroundRing? alertAura;
    public AIStatusDisplayer? aiStatus;

    /// <summary>The icon that shakes before the call.</summary>
    public SceneObject? alertIndicator;
    public AudioSource? voice;

    /// <summary>Id of the text that explains the icon; empty for none.</summary>
    public string word = "";

    private bool _alertInProgress, _hasAlerted;
    private float _alertProgress, _shakesUntil;
    private Color _alertAuraColor;
    private SceneObject? _attentionTarget;
    private Glide _spread, _fade;

    /// <summary>Starts the call, unless there was one already.</summary>
    public void StartAlert(SceneObject? target)
    {
        if (_hasAlerted || target == null)
            return;
        _hasAlerted = true;
        _alertInProgress = true;
        _alertProgress = 0;
        _attentionTarget = target;
        aiStatus?.SetStatus(AIStatus.ALERT);
        voice?.Play();
        if (word != "" && !Fight.throng.isBrawl)
            Fight.Instance?.displays.ShowName(transform.position + Overhead, Localizer.text(word), Palette.Lamp, WordSeconds);
    }

    /// <summary>Checks the distance to the target. Its importance is always 0, so that no other action has to wait.</summary>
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
        _shakesUntil = 0;
        _attentionTarget = null;
        alertAura?.sceneObject.SetActive(false);
        _spread.Stop();
        _fade.Stop();
    }

    protected override void Update()
    {
        SpreadAura();
        if (_shakesUntil > 0 && Time.now >= _shakesUntil)
            Call();
        if (!_alertInProgress)
            return;
        _alertProgress += Time.delta / timeToAlertOthers;
        if (_alertProgress < 1)
            return;
        _alertInProgress = false;
        _shakesUntil = Time.now + ShakeSeconds;
        alertIndicator?.SetActive(true);
        alertIndicator?.transform.PunchScale(Vector3.One, ShakeSeconds);
    }

    private void Call()
    {
        _shakesUntil = 0;
        aiStatus?.RemoveStatus(AIStatus.ALERT);
        if (_healthHandler.isDead())
            return;
        if (alertAura is not { } aura)
        {
            AlertOthers();
            return;
        }
        (aura.radius, aura.color) = (0, _alertAuraColor);
        aura.sceneObject.SetActive(true);
        _spread.Start(0, alertAuraDistance + Rim, SpreadSeconds, Ease.InExpo);
    }

    private void SpreadAura()
    {
        if (_spread.TryMove(out float radius))
        {
            float share = radius / (alertAuraDistance + Rim);
            (alertAura!.radius, alertAura.color) = (radius, _alertAuraColor.WithAlpha(_alertAuraColor.a * float.Lerp(1, Faint, share)));
            if (!_spread.isUnderWay)
            {
                _fade.Start(_alertAuraColor.a * Faint, 0, SpreadSeconds);
                AlertOthers();
            }
        }
        if (!_fade.TryMove(out float alpha))
            return;
        alertAura!.color = _alertAuraColor.WithAlpha(alpha);
        if (!_fade.isUnderWay)
            alertAura.sceneObject.SetActive(false);
    }

    private void AlertOthers()
    {
        if (_attentionTarget.IsAlive())
            AlertOthers(_attentionTarget, alertAuraDistance);
    }

    private void AlertOthers(SceneObject target, float distance)
    {
        using var near = Nearby.Find(transform.position, distance);
        foreach (var info in near)
        {
            if (info.aiController == null || !info.isAlive)
                continue;
            info.obj.Get<WanderingAIAction>()?.DetectEnemy(target);
            if (info.obj.Get<ChaseAIAction>() is { } chase && chase.GetTarget() == null)
                chase.SetTarget(target);
        }
    }
}
