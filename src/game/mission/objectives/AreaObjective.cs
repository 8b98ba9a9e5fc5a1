using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Whether the area falls asleep again when nobody is inside.</summary>
public enum ActivationMode { Multiple, Single }

public sealed class AreaSpecificData
{
    public float AreaRadius = 6;
    public ActivationMode ActivationMode;
}

/// <summary>
/// Something to do within a circle on the ground. It begins when the player or one of the squad first enters. When all is done the
/// circle closes, and only then the mission hears of it.
/// </summary>
public abstract class AreaObjective : Objective
{
    private const float ThickLine = 0.2f, LineSeconds = 0.5f, Shine = 0.12f;
    private const float ShrinkSeconds = 2, WidgetDelay = 3, WidgetSeconds = 0.5f;

    /// <summary>Whoever only steps over the line isn't sent back at once.</summary>
    private const float Patience = 1;

    /// <summary>The arrow leads so far into the area.</summary>
    private const float IndicatorDepth = 3;

    /// <summary>While nobody is inside, the line is so thick and as clear.</summary>
    private readonly float _thinLine = SWRVE.GetResourceAttribute("Areas", "ThinLine", 0.1f), _restingAlpha = SWRVE.GetResourceAttribute("Areas", "RestingAlpha", 0.4f);

    /// <summary>The list says first how to get there, and then what is to be done.</summary>
    private readonly bool _tellsSteps = SWRVE.GetResourceAttribute("ObjectiveList", "TellsSteps", false);

    /// <summary>The arrow also leads to what is to be picked up for the area, even while somebody is inside.</summary>
    protected readonly bool leadsToFinds = SWRVE.GetResourceAttribute("Arrows", "LeadToFinds", false);

    public AreaSpecificData areaSpecificData = new();
    public GroundRing lineRenderer = null!;

    /// <summary>The player leaves from here: when the area closes, he is taken out of play.</summary>
    public bool isEvacuateObjective;

    /// <summary>Stands over the area: its progress, and its name.</summary>
    public SceneObject? objectiveProgressParent;
    public Bar? objectiveProgressFill;
    public IngameTextHandler? ingameTextHandler;

    /// <summary>Somebody counts as being inside.</summary>
    protected bool isCircleActive;

    private string _wayId = "", _stepId = "";
    private float _heldAt;
    private float currentSqrRadius, currentCircleRadius;
    private float currentLineRendererParamsValue;
    private Color activeColor, inactiveColor;

    /// <summary>What is to be done of it now.</summary>
    public override string LocalizedObjectiveName => _stepId == "" || IsObjectiveCompleted ? base.LocalizedObjectiveName : Localizer.text(_stepId);

    public float GetAreaRadius() => areaSpecificData.AreaRadius;
    public override float GetIndicatorRange() => areaSpecificData.AreaRadius;

    /// <summary>A point on the player's side of the area, a little inside.</summary>
    public override Vector3 GetIndicatorDestinationPosition()
    {
        var way = (playerGameObject?.transform.position ?? transform.position) - transform.position;
        return way == Vector3.Zero ? transform.position
            : transform.position + Vector3.Normalize(way) * Math.Max(0, areaSpecificData.AreaRadius - IndicatorDepth);
    }

    public bool isPositionInCircle(Vector3 position) => Vector3.DistanceSquared(position, transform.position) <= currentSqrRadius;

    public override void SetColor(Color color)
    {
        base.SetColor(color);
        (activeColor, inactiveColor) = (color, color.WithAlpha(_restingAlpha));
        updateLineRendererParams(0);
    }

    /// <summary>The text that stands for its name for now. Until the player is where he has to be, that is the one with _WAY behind the name's id, if there is one.</summary>
    protected virtual string dueStepId => isAway ? _wayId : "";

    /// <summary>Somebody has yet to come, or to come back.</summary>
    protected virtual bool isAway => !isCircleActive;

    /// <summary>Somebody is inside, whether or not that counts.</summary>
    protected virtual bool isVisited => isCircleActive;

    protected override void objectiveAwake()
    {
        if (Localizer.Instance.hasLocalizationFor(ObjectiveName + "_WAY"))
            _wayId = ObjectiveName + "_WAY";
        updateCircleRadius(areaSpecificData.AreaRadius);
        updateLineRendererParams(0);
        lineRenderer.enabled = false;
        objectiveProgressParent?.SetActive(false);
        ObjectiveActivatedEvent += () =>
        {
            objectiveProgressParent?.SetActive(true);
            lineRenderer.enabled = true;
            ingameTextHandler?.showText(LocalizedObjectiveName, 0); // there stands what is to be done there
            Fight.Instance?.heldGrounds.Add(isPositionInCircle);
            TellStep();
        };
    }

    protected override void objectiveUpdate()
    {
        if (objectiveProgressFill is { } fill)
            fill.value = ObjectiveProgress;
        if (IsObjectiveCompleted)
            return;
        bool anyPlayerInCircle = isAnyPlayerInCircle();
        updateIndicatorStatus();
        if (isCircleActive)
        {
            if (!anyPlayerInCircle && areaSpecificData.ActivationMode == ActivationMode.Multiple)
                SetCircleActive(false);
        }
        else if (anyPlayerInCircle)
        {
            SetCircleActive(true);
            if (!HasObjectiveStarted)
                HasObjectiveStarted = true;
        }
        TellStep();
    }

    protected override void finishObjective()
    {
        shrinkCircle();
        Fight.Instance?.heldGrounds.Remove(isPositionInCircle);
        if (!isEvacuateObjective)
            return;
        playerController?.disablePlayer(isTutorial: false);
        onShrinkStarted();
    }

    protected virtual void updateIndicatorStatus() => ShouldShowIndicator = !isCircleActive;

    /// <summary>The player is about to be taken away.</summary>
    protected virtual void onShrinkStarted() { }

    protected virtual bool isAnyPlayerInCircle() => LevelController.Instance?.isAnyPlayerWithin(transform.position, currentCircleRadius) == true;

    private void TellStep()
    {
        if (!_tellsSteps)
            return;
        string due = dueStepId;
        if (due == _stepId)
            _heldAt = Time.now;
        if (due == _stepId || HasObjectiveStarted && due == _wayId && Time.now - _heldAt < Patience)
            return;
        _stepId = due;
        TellName(LocalizedObjectiveName);
    }

    private void SetCircleActive(bool isActive)
    {
        isCircleActive = isActive;
        ShouldShowIndicator = !isActive;
        Tweens.Kill(transform);
        Tween.Float(currentLineRendererParamsValue, isActive ? 1 : 0, LineSeconds, updateLineRendererParams).SetEase(Ease.OutExpo).SetTarget(transform);
    }

    private void updateCircleRadius(float radius)
    {
        (currentCircleRadius, currentSqrRadius) = (radius, radius * radius);
        lineRenderer.radius = radius;
        if (radius <= 0)
            lineRenderer.enabled = false;
    }

    private void updateLineRendererParams(float value)
    {
        currentLineRendererParamsValue = value;
        lineRenderer.thickness = float.Lerp(_thinLine, ThickLine, value);
        lineRenderer.color = Color.Mix(inactiveColor, activeColor, value);
        lineRenderer.shine = Shine * (1 + value);
    }

    private void shrinkCircle()
    {
        Tweens.Kill(transform);
        Tween.Float(currentCircleRadius, 0, ShrinkSeconds, updateCircleRadius).SetEase(Ease.OutSine).SetTarget(transform).OnComplete(base.finishObjective);
        if (objectiveProgressFill is { } fill)
            (fill.value, fill.color) = (1, ColorConfig.getSpecs(ColorIds.COLOR_COMPLETED)?.color ?? activeColor);
        ingameTextHandler?.textBase?.SetActive(true);
        ingameTextHandler?.setText(Localizer.text("OBJECTIVE_COMPLETE_1"), isTypewriter: true);
        if (objectiveProgressParent?.transform is { } widget)
            widget.TweenScale(widget.localScale with { Y = 0 }, WidgetSeconds).SetEase(Ease.Spring).SetDelay(WidgetDelay);
    }
}
