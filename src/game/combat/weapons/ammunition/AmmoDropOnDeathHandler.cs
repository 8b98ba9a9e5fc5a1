namespace Grimsquad.Combat;

/// <summary>Some killed enemies leave ammunition, unless the player's gun has no magazine to put it in.</summary>
public sealed class AmmoDropOnDeathHandler : Component
{
    public float CampaignDropChance = 0.5f, LiveEventsDropChance = 0.5f;

    private float dropChance;

    protected override void Start()
    {
        dropChance = GameData.Instance.isLiveEventSession() ? LiveEventsDropChance : CampaignDropChance;
        var gun = GameData.Instance.getActiveWeapon();
        if (gun.warmUpUpgrade != null)
            return;
        if (gun.unlimitedAmmo)
            dropChance *= SWRVE.GetResourceAttribute("Ammunition", "ShareForEndlessGuns", 1f);
        Fight.Instance?.onEnemyDeath += DropAmmo;
    }

    private void DropAmmo(SceneObject enemy, Hit hit)
    {
        if (Chance.value <= dropChance && PoolConfig.Take(PoolIds.POOLED_AMMO_PICKUP) is { } pickup)
            pickup.transform.position = enemy.transform.position;
    }
}
