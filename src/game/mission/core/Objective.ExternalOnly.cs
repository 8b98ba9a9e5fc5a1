namespace Grimsquad.Missions;

/// <summary>Other names for how the counter at the top of the screen comes and goes.</summary>
public abstract partial class Objective
{
    [ExternalOnly] private IEnumerator<Wait?> scaleTopDescriptionOnObjectiveActive() => BringTopCounter();
    [ExternalOnly] protected static void scaleTopDescriptionOnObjectiveCompletedOrFail() => HideTopCounter();
    [ExternalOnly] protected static void deactivateTopDescription() => ClearTopCounter();
}
