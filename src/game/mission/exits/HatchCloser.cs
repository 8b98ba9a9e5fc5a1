namespace Grimsquad.Missions;

/// <summary>The lid of a hatch: it falls shut when an objective is done. It turns about the side of its frame that is its own x.</summary>
public sealed class HatchCloser : Component
{
    private const float Shut = 1.8f, Seconds = 1.8f;

    /// <summary>Without one, the mission's first.</summary>
    public Objective? objective;

    protected override void Start()
    {
        objective ??= GameData.Instance.GetCurrentMission()?.ObjectivesData.FirstOrDefault()?.Objective;
        if (objective != null)
            objective.ObjectiveCompletedEvent += () => transform.TweenLocalRotation(Headings.ToRotation(Shut, 0, 0), Seconds).SetEase(Ease.OutBounce);
    }
}
