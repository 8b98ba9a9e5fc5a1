namespace Grimsquad.Missions;

/// <summary>Keeps the mission's objectives, and tells of its turns.</summary>
public sealed class MissionController : Component
{
    private static MissionController? _instance;

    /// <summary>The helicopter comes for the player.</summary>
    public event Action? EvacuationStartedAction;

    /// <summary>The player took the other weapon.</summary>
    public event Action? WeaponSwitchAction;

    public static MissionController? Instance
    {
        get
        {
            if (!_instance.IsAlive())
                _instance = Scenes.Find<MissionController>();
            return _instance;
        }
    }

    /// <summary>False for a mission that has none.</summary>
    public bool AreAllMandatoryObjectivesCompleted() => false;

    public void NoticeEvacuationStarted() => EvacuationStartedAction?.Invoke();

    public void NoticeWeaponSwitch() => WeaponSwitchAction?.Invoke();
}
