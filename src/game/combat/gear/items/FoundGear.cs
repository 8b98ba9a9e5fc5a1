namespace Grimsquad.Combat;

/// <summary>Gear that others have left. Whoever picks it up can use it a few times, on a slot of its own.</summary>
public sealed class FoundGear : Component
{
    public EquipmentIds gear;

    /// <summary>The id of the line that tells what it is.</summary>
    public string message = "";

    /// <summary>What it needs is made while the mission is, not when it is used.</summary>
    protected override void Start()
    {
        EquipmentConfig.PreparePool(EquipmentConfig.getSpecs(gear)!);
        Get<CollectHandler>()!.AddOnCollectCallback(Give);
    }

    private void Give()
    {
        if (Fight.Instance is not { player: { } player } level)
            return;
        player.Get<IngameTextHandler>()?.showText(string.Format(Localizer.text(message), level.LendGear(gear)), 5);
    }
}
