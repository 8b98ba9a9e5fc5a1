namespace Grimsquad.Combat;

/// <summary>The player's gear slots.</summary>
public abstract partial class Fight
{
    private SkillSlot[] _slots = [];

    public SkillSlot[] GetPlayerSkillSlots() => _slots;

    /// <param name="index">0 to 2.</param>
    public SkillSlot getSlot(int index) => _slots[index];

    public TargetAimJoystickHandler? GetTargetAimJoystickHandler() => TargetAimJoystickHandler.Instance;

    /// <summary>Fills the slots of the player's display with the gear that he has chosen, and hides the empty ones.</summary>
    public void populatePlayerSkills(SkillSlot[] slots)
    {
        _slots = slots;
        var gear = GameData.Instance.Player.equippedActiveSkills;
        foreach (var slot in slots)
        {
            var specs = slot.skillIndex < gear.Length && gear[slot.skillIndex] != EquipmentIds.NONE
                ? EquipmentConfig.getSpecs(gear[slot.skillIndex]) : null;
            slot.init(specs, player!);
            slot.sceneObject.SetActive(specs != null);
        }
    }

    /// <summary>Puts gear that the player has found into the last slot, until it is used up.</summary>
    /// <returns>The name of the key that uses it.</returns>
    public string LendGear(EquipmentIds gear)
    {
        var slot = _slots[^1];
        slot.init(EquipmentConfig.getSpecs(gear), player!);
        slot.sceneObject.SetActive(true);
        return KeyCap.NameInFight(slot.face!.key, slot.face.padButton);
    }

    /// <inheritdoc cref="SkillSlot.setButtonInteractable"/>
    public void SetAllSkillsInteractable(bool areInteractable, string id = "")
    {
        foreach (var slot in _slots)
            slot.setButtonInteractable(areInteractable, id);
    }
}
