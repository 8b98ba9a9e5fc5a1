namespace Grimsquad.Combat;

/// <summary>A pick-up with segments of ammunition.</summary>
public sealed class AmmoPickupHandler : Component
{
    /// <summary>The first one in a mission says what it is for, and takes longer to read.</summary>
    private const float Seconds = 0.75f, NamedSeconds = 1.5f;

    private static readonly Color ammoColor = Palette.Lamp;

    [SetOutside] public int AmmoCount = 1;

    protected override void Start()
    {
        var item = Get<CollectHandler>()!;
        item.taken += static () => Fight.leader?.Get<WeaponAudioHandler>()?.PlaySegmentIn();
        item.AddOnCollectCallback(ammoPickedUp);
    }

    private void ammoPickedUp()
    {
        if (Fight.leader is not { } player || player.Get<AmmoHandler>()?.GiveAmmo(AmmoCount) != true)
            return;
        string name = Localizer.text("AMMO_FOR_GUN"); // objectives may ask for ammunition, too
        bool isNamed = Fight.Instance!.displays.IsNewName(name);
        PoolConfig.Take(PoolIds.POOLED_FLOATING_TEXT_DISPLAYER)?.Get<FloatingTextDisplayer>()?
            .ShowText(player.transform.position + new Vector3(0, 2.5f, 0), $"+{AmmoCount}{(isNamed ? $" {name}" : "")}", ammoColor, true,
                isNamed ? NamedSeconds : Seconds, 2);
    }
}
