namespace Grimsquad.Missions;

/// <summary>The lid of a hatch, which falls shut when an objective is completed. It turns about its local x axis.</summary>
public sealed class HatchCloser : Component
{
    private const float Shut = 1.8f, Seconds = 1.8f;

    /// <summary>Null for the mission's first objective.</summary>
    public Objective? objective;

    protected override void Start()
    {
        objective ??= GameData.Instance.run.mission?.ObjectivesData.FirstOrDefault()?.Objective;
        if (objective != null)
            objective.ObjectiveCompletedEvent +=
                () => transform.TweenLocalRotation(Headings.ToRotation(Shut, 0, 0), Seconds).SetEase(Ease.OutBounce);
    }
}
