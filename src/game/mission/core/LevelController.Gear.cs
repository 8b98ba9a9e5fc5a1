using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>The player's gear slots.</summary>
public partial class LevelController
{
    private SkillSlot[] _slots = [];

    public SkillSlot[] GetPlayerSkillSlots() => _slots;

    /// <param name="index">0 to 2.</param>
    public SkillSlot getSlot(int index) => _slots[index];

    public TargetAimJoystickHandler? GetTargetAimJoystickHandler() => TargetAimJoystickHandler.Instance;

    /// <summary>Puts the gear that the player has chosen into the slots of his display; those that stay empty are hidden.</summary>
    public void populatePlayerSkills(SkillSlot[] slots)
    {
        _slots = slots;
        var gear = GameData.Instance.getActiveSkills();
        foreach (var slot in slots)
        {
            var specs = slot.skillIndex < gear.Length && gear[slot.skillIndex] != EquipmentIds.NONE ? EquipmentConfig.getSpecs(gear[slot.skillIndex]) : null;
            slot.init(specs, player!);
            slot.sceneObject.SetActive(specs != null);
        }
    }

    public void SetAllSkillsInteractable(bool areInteractable)
    {
        foreach (var slot in _slots)
            slot.setButtonInteractable(areInteractable);
    }
}
