namespace Grimsquad.Mapgen;

/// <summary>Leaves supplies here and there in a city, where one can walk around them. Where the player or an objective will stand, nothing lies.</summary>
public sealed class MapGeneratorSuppliesPlacer(CitySite site, IReadOnlyList<Vector2Int> keyPoints)
{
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
            if (Vector3.DistanceSquared(CityMap.ToWorld(point), position) < CityMap.CellSize * CityMap.CellSize)
                return true;
        }
        return false;
    }
}
