/*
 * Forwards subscriptions and notices to the level, and the status update to OpenNextObjectives,
 * without keeping any state of its own.
 */
namespace Grimsquad.Missions;

/// <summary>Other names for what the fight reports.</summary>
public sealed partial class MissionController
{
    /// <summary>
    /// Handlers are stored in the level, so that field must be set before anyone subscribes or
    /// unsubscribes.
    /// </summary>
    [ExternalOnly]
    public event Action? EvacuationStartedAction
    {
        add => level.EvacuationStartedAction += value;
        remove => level.EvacuationStartedAction -= value;
    }
    [ExternalOnly]
    public event Action? WeaponSwitchAction { add => level.WeaponSwitchAction += value; remove => level.WeaponSwitchAction -= value; }

    /// <inheritdoc cref="OpenNextObjectives"/>
    [ExternalOnly] public void updateMissionsStatus() => OpenNextObjectives();

    [ExternalOnly] public void NoticeEvacuationStarted() => level.NoticeEvacuationStarted();
    [ExternalOnly] public void NoticeWeaponSwitch() => level.NoticeWeaponSwitch();
}
