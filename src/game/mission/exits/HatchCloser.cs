namespace Grimsquad.Missions;

/// <summary>A hatch that falls shut when an objective is done.</summary>
public sealed class HatchCloser : Component
{
    private const float Shut = 1.8f, Seconds = 1.8f;

    /// <summary>Without one, the mission's first.</summary>
    public Objective? objective;

    protected override void Start()
    {
        objective ??= GameData.Instance.GetCurrentMission()?.ObjectivesData.FirstOrDefault()?.Objective;
        if (objective != null)
            objective.ObjectiveCompletedEvent += () => transform.TweenLocalRotation(Headings.ToRotation(Shut, transform.heading, 0), Seconds).SetEase(Ease.OutBounce);
    }
}
