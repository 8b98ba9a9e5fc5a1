namespace Grimsquad.Mapgen;

/// <summary>Leaves supplies here and there in a city, where one can walk around them.</summary>
public sealed class MapGeneratorSuppliesPlacer(CitySite site)
{
    private const float perlinResolution = 0.3f;
    private const float PatchSize = 3.5f, Room = 2;

    public void PlaceTiles()
    {
        if (site.prefabs.SuppliesPrefabs.Count == 0)
            return;
        var container = site.generator.AddChild("SuppliesContainer");
        new PropScatter(site.generator).Strew(site.map, site.prefabs.SuppliesPrefabs, perlinResolution, PatchSize,
            (prop, position, heading) => prop.Create(position, Headings.ToRotation(heading), container), Room);
    }
}
