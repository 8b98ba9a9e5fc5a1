namespace Grimsquad.Combat;

/// <summary>A pick-up with segments of ammunition.</summary>
public sealed class AmmoPickupHandler : Component
{
    private const float NameSeconds = 2.5f;

    /// <summary>Nearer to the camera, where the name doesn't cover the player.</summary>
    private static readonly Vector3 AtFeet = new(-1.1f, 0, -1.1f);

    private static readonly Color ammoColor = new(0.9450981f, 0.6f, 0.1607843f);

    public int AmmoCount = 1;

    protected override void Start() => Get<CollectHandler>()!.AddOnCollectCallback(ammoPickedUp);

    private void ammoPickedUp()
    {
        if (Fight.Instance?.player is not { } player || player.Get<AmmoHandler>()?.GiveAmmo(AmmoCount) != true)
            return;
        Fight.Instance.ShowWord(transform.position + AtFeet, Localizer.text("WEAPON_INITIAL_AMMO"), ammoColor, NameSeconds);
        PoolConfig.Take(PoolIds.POOLED_FLOATING_TEXT_DISPLAYER)?.Get<FloatingTextDisplayer>()?
            .ShowText(player.transform.position + new Vector3(0, 2.5f, 0), $"+{AmmoCount}", ammoColor, true, 0.75f, 2);
    }
}
