/*
 * Hands the supplies prefabs to PropScatter.Strew, which picks the spots, and refuses in the
 * callback those less than one tile's width from a key point, so keyPoints must be filled before
 * PlaceTiles runs.
 */
namespace Grimsquad.Mapgen;

/// <summary>Scatters supplies over the city, with room to walk around them. The places of player and objectives stay free.</summary>
[ExternalOnly]
public sealed class MapGeneratorSuppliesPlacer(CitySite site, IReadOnlyList<Vector2Int> keyPoints)
{
    /// <summary>
    /// At 0.3 places per tile, possible places are about 3.3 tiles apart.
    /// </summary>
    private const float perlinResolution = 0.3f;
    private const float PatchSize = 3.5f, Room = 2;

    public void PlaceTiles()
    {
        if (site.prefabs.SuppliesPrefabs.Count == 0)
            return;
        var container = site.generator.AddChild("SuppliesContainer");
        new PropScatter(site.generator).Strew(site.map, site.prefabs.SuppliesPrefabs, perlinResolution, PatchSize,
            (prop, position, heading) => IsKept(position) ? null : prop.Create(position, Headings.ToRotation(heading), container), Room);
    }

    private bool IsKept(Vector3 position)
    {
        foreach (var point in keyPoints)
        {
            if (Vector3.DistanceSquared(CityPlan.ToWorld(point), position) < CityPlan.CellSize * CityPlan.CellSize)
                return true;
        }
        return false;
    }
}
