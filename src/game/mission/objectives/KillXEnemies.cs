namespace Grimsquad.Missions;

/// <summary>Kill a number of enemies.</summary>
public sealed class KillXEnemies : KillObjective
{
    protected override void onPlayerDisabled() => scaleTopDescriptionOnObjectiveCompletedOrFail();
    protected override void onPlayerEnabled() => StartRoutine(scaleTopDescriptionOnObjectiveActive());
}
