namespace Grimsquad.Combat;

/// <summary>Gear lying in the map. The player who picks it up can use it a few times from a slot of its own.</summary>
public sealed class FoundGear : Component
{
    private const float ExplanationSeconds = 6;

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
        var slot = level.gear.Lend(gear);
        int uses = slot.getInstanceCount();
        Explain(player, string.Format(Localizer.text(message), KeyCap.NameInFight(slot.face!.key, slot.face.padButton)),
            () => slot.getInstanceCount() == uses);
    }

    /// <summary>Explains in a soldier's banner what he has found.</summary>
    /// <param name="isTrue">Returns whether the explanation still helps.</param>
    internal static void Explain(SceneObject finder, string text, Func<bool> isTrue) =>
        finder.Get<IngameTextHandler>()?.showText(text, ExplanationSeconds, isTrue);
}
