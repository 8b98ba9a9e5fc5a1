namespace Grimsquad.Combat;

/// <summary>A crate that breaks when it is shot or when the player touches it, and leaves a ring of ammunition.</summary>
public sealed class SupplyCrateHandler : Component
{
    /// <summary>Metres from the crate's middle to a player who touches it.</summary>
    private const float TouchedWithin = 1.35f;

    public Template AmmoDropPrefab = null!;
    public SceneObject SupplyContainer = null!;
    [SetOutside] public int SpawnedAmmoCrates = 4;

    /// <summary>Effect of the breaking crate.</summary>
    public Template? Splinters;

    public void supplyCrateOpened()
    {
        for (int i = 0; i < SpawnedAmmoCrates; i++)
            AmmoDropPrefab.Create(transform.position + Headings.ToDirection(i * (360 / SpawnedAmmoCrates)));
        Splinters?.Create(transform.position);
        SceneObject.Destroy(SupplyContainer);
    }

    protected override void Start() => Get<HealthHandler>()!.addOnDeathCallback(_ => supplyCrateOpened());

    protected override void Update()
    {
        if (Fight.Instance is { gameRunning: true, player: { } player } && Get<HealthHandler>() is { } crate && !crate.isDead()
            && Vector3.DistanceSquared(player.transform.position, transform.position) < TouchedWithin * TouchedWithin)
            crate.getHit(new Hit(crate.getMaxHealth()));
    }
}
