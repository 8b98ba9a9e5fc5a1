namespace Grimsquad.Combat;

/// <summary>Some killed enemies leave ammunition, unless the player's gun has no magazine to put it in.</summary>
public sealed class AmmoDropOnDeathHandler : Component
{
    /// <summary>The share of these chances for guns that never run out.</summary>
    private const float ShareForEndlessGuns = 0.15f;

    [SetOutside] public float CampaignDropChance = 0.5f, LiveEventsDropChance = 0.5f;

    private float dropChance;

    private static GameData game => GameData.Instance;

    protected override void Start()
    {
        dropChance = game.run.kind == RunKind.LiveEvent ? LiveEventsDropChance : CampaignDropChance;
        var gun = game.getActiveWeapon();
        if (gun.warmUpUpgrade != null)
            return;
        if (gun.unlimitedAmmo)
            dropChance *= ShareForEndlessGuns;
        Fight.Instance?.onEnemyDeath += DropAmmo;
    }

    private void DropAmmo(SceneObject enemy, Hit hit)
    {
        if (Chance.value <= dropChance && PoolConfig.Take(PoolIds.POOLED_AMMO_PICKUP) is { } pickup)
            pickup.transform.position = enemy.transform.position;
    }
}
