namespace Grimsquad.Combat;

/// <summary>Gear lying in the map. The player who picks it up can use it a few times from a slot of its own.</summary>
public sealed class FoundGear : Component
{
    public EquipmentIds gear;

    /// <summary>Id of the text that introduces the gear.</summary>
    public string message = "";

    /// <summary>Creates the gear's pool with the mission, not when the gear is used.</summary>
    protected override void Start()
    {
        EquipmentConfig.PreparePool(EquipmentConfig.getSpecs(gear)!);
        Get<CollectHandler>()!.AddOnCollectCallback(Give);
    }

    private void Give()
    {
        if (Fight.Instance is not { player: { } player } level)
            return;
        string text = string.Format(Localizer.text(message), level.LendGear(gear));
        var slot = level.GetPlayerSkillSlots()[^1];
        int uses = slot.getInstanceCount();
        Fight.PresentFind(player, text, () => slot.getInstanceCount() == uses);
    }
}
