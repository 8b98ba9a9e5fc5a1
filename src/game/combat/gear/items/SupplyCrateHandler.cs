/*
 * Registers for the death of its HealthHandler, which must exist, then creates the ring and
 * splinters before destroying the container.
 */
namespace Grimsquad.Combat;

/// <summary>A breakable crate that leaves a ring of ammunition.</summary>
public sealed class SupplyCrateHandler : Component
{
    public Template AmmoDropPrefab = null!;
    public SceneObject SupplyContainer = null!;
    public int SpawnedAmmoCrates = 4;

    /// <summary>Effect of the breaking crate.</summary>
    public Template? Splinters;

    public void supplyCrateOpened()
    {
        // Whole degrees: 4 crates stand 90 apart, 7 stand 51 apart with a last gap of 54. Zero
        // skips the division.
        for (int i = 0; i < SpawnedAmmoCrates; i++)
            AmmoDropPrefab.Create(transform.position + Headings.ToDirection(i * (360 / SpawnedAmmoCrates)));
        Splinters?.Create(transform.position);
        SceneObject.Destroy(SupplyContainer);
    }

    protected override void Start() => Get<HealthHandler>()!.addOnDeathCallback(_ => supplyCrateOpened());
}
