namespace Grimsquad.Missions;

/// <summary>Whether the area becomes inactive again when nobody is inside.</summary>
public enum ActivationMode { Multiple, Single }

public sealed class AreaSpecificData
{
    public float AreaRadius = 6;
    [ExternalOnly] public ActivationMode ActivationMode;
}

/// <summary>
/// An objective within a circle on the ground. It starts when a member of the squad first enters. When it is done the circle closes. The
/// mission goes on at once, but doesn't end before the circle has closed around the squad's way out.
/// </summary>
public abstract class AreaObjective : Objective
{
    private const float ThickLine = 0.26f, LineSeconds = 0.5f, Shine = 0.12f;

    /// <summary>
    /// The share of white in the colour of the line, and its opacity over bodies. The player has to see it on every ground and in a crowd.
    /// </summary>
    private const float Pale = 0.45f, OverBodies = 0.8f;

    /// <summary>Thickness in metres of the line that calls the squad back, and its speed in degrees a second.</summary>
    private const float CallingLine = 0.5f, CallingSpin = 15;

    private const float ShrinkSeconds = 2, WidgetDelay = 3, WidgetSeconds = 0.5f;

    /// <summary>After these, the list says what it means to be outside. It says at once when the objective goes on.</summary>
    private const float SecondsOutside = 1;

    /// <summary>The arrow leads this many metres into the area.</summary>
    private const float IndicatorDepth = 3;

    /// <summary>Thickness in metres and alpha of the line while nobody is inside.</summary>
    private const float ThinLine = 0.22f, RestingAlpha = 0.9f;

    public AreaSpecificData areaSpecificData = new();
    public GroundRing lineRenderer = null!;

    /// <summary>The player leaves the mission from here: he is taken out of play when the area closes.</summary>
    public bool isEvacuateObjective;

    /// <summary>Stands over the area and shows its progress and name.</summary>
    public SceneObject? objectiveProgressParent;
    public Bar? objectiveProgressFill;
    public IngameTextHandler? ingameTextHandler;

    /// <summary>True while a member of the squad is inside, as far as that counts for the objective.</summary>
    protected bool isCircleActive;

    /// <summary>The ids of the texts for the way there, and for the step that the list shows; empty for the name.</summary>
    private string _wayId = "", _stepId = "";

    /// <summary>When the shown step was last the one to do.</summary>
    private float _heldAt;
    private float currentSqrRadius, currentCircleRadius;

    /// <summary>The radius that is shown. It shrinks to 0 once nobody has to be inside.</summary>
    private float _shownRadius;

    /// <summary>How strong the line is, from 0 while nobody is inside to 1.</summary>
    private float currentLineRendererParamsValue;
    private Color activeColor, inactiveColor;

    /// <summary>Whether the leader has been inside since the start. His squad can start the objective without him.</summary>
    private bool _wasLeaderHere;

    /// <summary>The text of the current step, or else the name.</summary>
    public override string LocalizedObjectiveName =>
        _stepId == "" || IsObjectiveCompleted ? base.LocalizedObjectiveName : Localizer.text(_stepId);

    /// <summary>Whether its text now says that the leader, or the whole squad, has left the area.</summary>
    internal bool isLeft => HasObjectiveStarted && _stepId != "";

    /// <summary>Whether the list says that the squad has left the area. Other texts follow it, so that they never differ.</summary>
    protected bool saysStopped => isLeft && _stepId == returnId;

    /// <summary>Whether the bar over the area shows something else than the one in the list.</summary>
    public virtual bool hasOwnProgress => false;

    public float GetAreaRadius() => areaSpecificData.AreaRadius;
    public override float GetIndicatorRange() => areaSpecificData.AreaRadius;

    /// <summary>A point on the player's side of the area, a little inside.</summary>
    public override Vector3 GetIndicatorDestinationPosition()
    {
        var way = UnitVector.FromTo(transform.position, playerGameObject?.transform.position ?? transform.position);
        return transform.position + way * Math.Max(0, currentCircleRadius - IndicatorDepth);
    }

    public bool isPositionInCircle(Vector3 position) => Vector3.DistanceSquared(position, transform.position) <= currentSqrRadius;

    public bool isLeaderOutside => playerGameObject is { } leader && !isPositionInCircle(leader.transform.position);

    /// <summary>Whether others of the squad hold the area while the leader is outside.</summary>
    internal bool isHeldByMates => HasObjectiveStarted && isCircleActive && isLeaderOutside;

    public override void SetColor(Color color)
    {
        base.SetColor(color);
        activeColor = Color.Mix(color, Color.White, Pale);
        inactiveColor = activeColor.WithAlpha(RestingAlpha);
        updateLineRendererParams(0);
    }

    /// <summary>The id of the text for a squad that has left the area after the start.</summary>
    protected virtual string returnId => _wayId;

    /// <summary>
    /// The id of the text that replaces the name for now. Until the player is where he has to be, it is the name's id with
    /// _WAY, if there is such a text.
    /// </summary>
    protected virtual string dueStepId => isAway ? _wasLeaderHere ? returnId : _wayId : isLeaderOutside ? outsideId : "";

    /// <summary>
    /// True if somebody has to be inside. Otherwise the circle disappears once the objective has started, because nobody has to stay.
    /// </summary>
    protected virtual bool needsSquad => true;

    /// <summary>The id of the text for a leader outside whose objective goes on without him; empty for the name.</summary>
    protected virtual string outsideId => "";

    /// <summary>True while the squad has yet to come or to return.</summary>
    protected virtual bool isAway => !isCircleActive;

    protected override void objectiveAwake()
    {
        if (Localizer.Instance.hasLocalizationFor(ObjectiveName + "_WAY"))
            _wayId = ObjectiveName + "_WAY";
        updateCircleRadius(areaSpecificData.AreaRadius);
        updateLineRendererParams(0);
        lineRenderer.enabled = false;
        lineRenderer.overBodies = OverBodies;
        objectiveProgressParent?.SetActive(false);
        ObjectiveActivatedEvent += () =>
        {
            objectiveProgressParent?.SetActive(true);
            lineRenderer.enabled = true;
            ingameTextHandler?.showText(LocalizedObjectiveName, 0); // the name says what to do there
            LevelController.Instance?.briefing.heldGrounds.Add(isPositionInCircle);
            TellStep();
        };
        ObjectiveStartedEvent += () =>
        {
            if (needsSquad)
                return;
            objectiveProgressParent?.SetActive(false);
            Tween.Float(areaSpecificData.AreaRadius, 0, ShrinkSeconds, DrawCircle).SetEase(Ease.OutSine).SetTarget(lineRenderer);
        };
    }

    protected override void objectiveUpdate()
    {
        if (objectiveProgressFill is { } fill)
            fill.value = ObjectiveProgress;
        if (IsObjectiveCompleted)
            return;
        bool anyPlayerInCircle = isAnyPlayerInCircle();
        if (isCircleActive)
        {
            if (!anyPlayerInCircle && areaSpecificData.ActivationMode == ActivationMode.Multiple)
                SetCircleActive(false);
        }
        else if (anyPlayerInCircle)
        {
            SetCircleActive(true);
            if (!HasObjectiveStarted)
                MarkStarted();
        }
        updateIndicatorStatus();
        TellStep();
    }

    protected override void finishObjective()
    {
        shrinkCircle();
        ShouldShowIndicator = false;
        LevelController.Instance?.briefing.heldGrounds.Remove(isPositionInCircle);
        if (!isEvacuateObjective)
        {
            base.finishObjective();
            return;
        }
        CallLater(ShrinkSeconds, base.finishObjective);
        playerController?.disablePlayer(isTutorial: false);
        onShrinkStarted();
    }

    protected virtual void updateIndicatorStatus() => ShouldShowIndicator = !isCircleActive;

    /// <summary>Called when the player is about to be taken away.</summary>
    protected virtual void onShrinkStarted() { }

    protected virtual bool isAnyPlayerInCircle() =>
        LevelController.Instance?.squad.IsNear(transform.position, currentCircleRadius) == true;

    /// <summary>Updates the list: it shows how to get there first, and then what to do.</summary>
    private void TellStep()
    {
        _wasLeaderHere |= HasObjectiveStarted && !isLeaderOutside;
        string due = dueStepId;
        if (due == _stepId)
            _heldAt = Time.now;
        bool tellsOfOutside = due == _wayId || due == returnId || due == outsideId;
        if (due == _stepId || HasObjectiveStarted && tellsOfOutside && due != "" && !saysStopped && Time.now - _heldAt < SecondsOutside)
            return;
        _stepId = due;
        TellName(LocalizedObjectiveName);
    }

    private void SetCircleActive(bool isActive)
    {
        isCircleActive = isActive;
        Tweens.Kill(transform);
        Tween.Float(currentLineRendererParamsValue, isActive ? 1 : 0, LineSeconds, updateLineRendererParams).SetEase(Ease.OutExpo)
            .SetTarget(transform);
    }

    protected void updateCircleRadius(float radius)
    {
        (currentCircleRadius, currentSqrRadius) = (radius, radius * radius);
        if (needsSquad || !HasObjectiveStarted)
            DrawCircle(radius);
    }

    private void DrawCircle(float radius)
    {
        _shownRadius = radius;
        lineRenderer.radius = GroundSigns.Within(radius, lineRenderer.thickness);
        if (radius <= 0)
            lineRenderer.enabled = false;
    }

    private void updateLineRendererParams(float value)
    {
        currentLineRendererParamsValue = value;
        lineRenderer.shine = Shine * (1 + value);
        bool calls = HasObjectiveStarted && !isCircleActive && needsSquad;
        lineRenderer.spin = calls ? CallingSpin : 0;
        lineRenderer.thickness = float.Lerp(calls ? CallingLine : ThinLine, ThickLine, value);
        lineRenderer.color = Color.Mix(inactiveColor, activeColor, value);
        DrawCircle(_shownRadius);
    }

    private void shrinkCircle()
    {
        Tweens.Kill(transform);
        Tween.Float(currentCircleRadius, 0, ShrinkSeconds, updateCircleRadius).SetEase(Ease.OutSine).SetTarget(transform);
        if (objectiveProgressFill is { } fill)
            (fill.value, fill.color) = (1, ColorConfig.getSpecs(ColorIds.COLOR_COMPLETED)?.color ?? activeColor);
        ingameTextHandler?.hideText(); // the list tells of the completion
        if (objectiveProgressParent?.transform is { } widget)
            widget.TweenScale(widget.localScale with { Y = 0 }, WidgetSeconds).SetEase(Ease.Spring).SetDelay(WidgetDelay);
    }
}
