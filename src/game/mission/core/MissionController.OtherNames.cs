namespace Grimsquad.Missions;

/// <summary>Other names for what the fight reports, for code outside the game.</summary>
public sealed partial class MissionController
{
    public event Action? EvacuationStartedAction
    {
        add => level.EvacuationStartedAction += value;
        remove => level.EvacuationStartedAction -= value;
    }
    public event Action? WeaponSwitchAction { add => level.WeaponSwitchAction += value; remove => level.WeaponSwitchAction -= value; }

    public void NoticeEvacuationStarted() => level.NoticeEvacuationStarted();
    public void NoticeWeaponSwitch() => level.NoticeWeaponSwitch();
}
