namespace Grimsquad.Combat;

/// <summary>A crate that can be broken. It leaves ammunition all around.</summary>
public sealed class SupplyCrateHandler : Component
{
    public Template AmmoDropPrefab = null!;
    public SceneObject SupplyContainer = null!;
    public int SpawnedAmmoCrates = 4;

    /// <summary>What flies about when it breaks.</summary>
    public Template? Splinters;

    public void supplyCrateOpened()
    {
        for (int i = 0; i < SpawnedAmmoCrates; i++)
            AmmoDropPrefab.Create(transform.position + Headings.ToDirection(i * (360 / SpawnedAmmoCrates)));
        Splinters?.Create(transform.position);
        SceneObject.Destroy(SupplyContainer);
    }

    protected override void Start() => Get<HealthHandler>()!.addOnDeathCallback(_ => supplyCrateOpened());
}
