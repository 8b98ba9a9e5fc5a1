namespace Grimsquad.Combat;

/// <summary>A pick-up with segments of ammunition.</summary>
public sealed class AmmoPickupHandler : Component
{
    /// <summary>The first one in a mission says what it is for, and takes longer to read.</summary>
    private const float Seconds = 0.75f, NamedSeconds = 1.5f;

    private static readonly Color ammoColor = Color.Hex("F19929");

    /// <summary>Where numbers float up from the player, and where the first text has room below them.</summary>
    private static readonly Vector3 Overhead = new(0, 2.5f, 0), AtFeet = new(-0.8f, 0, -0.8f);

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
        var place = player.transform.position;
        string use = Localizer.count("AMMO_FOR_GUN", AmmoCount); // objectives may ask for ammunition, too
        if (!Fight.Instance!.displays.ShowName(place + AtFeet, use, ammoColor, NamedSeconds))
            PoolConfig.Take(PoolIds.POOLED_FLOATING_TEXT_DISPLAYER)?.Get<FloatingTextDisplayer>()?
                .ShowText(place + Overhead, $"+{AmmoCount}", ammoColor, true, Seconds, 2);
    }
}
