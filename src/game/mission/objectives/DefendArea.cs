using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>An area whose time runs from the first visit on, wherever the player goes then.</summary>
public sealed class DefendArea : AreaObjective
{
    private const float BarDelay = 3, BarSeconds = 0.5f;

    /// <summary>In seconds.</summary>
    public float DefendTime = 30;

    /// <summary>The defended objects. Their health bars fold at the end.</summary>
    public HealthHandler[] healthHandlers = [];

    private float defendTimer;

    protected override void objectiveUpdate()
    {
        base.objectiveUpdate();
        if (HasObjectiveStarted)
            defendTimer += Time.delta;
    }

    protected override bool isAway => !HasObjectiveStarted;
    protected override string outsideId => "AREA_TIME_GOES_ON";

    protected override float updateObjectiveProgress() => Math.Clamp(defendTimer / DefendTime, 0, 1);

    protected override void finishObjective()
    {
        base.finishObjective();
        foreach (var defended in healthHandlers)
        {
            if (defended.healthBarRoot?.transform is { } bar)
                bar.TweenScale(bar.localScale with { Y = 2 }, BarSeconds).SetEase(Ease.Spring).SetDelay(BarDelay);
        }
    }
}
