/*
 * Tries four places on each tile of the map through PropScatter.Strew, which builds litter where
 * the noise is high and nothing solid is in the way.
 */
namespace Grimsquad.Mapgen;

/// <summary>Scatters litter over roads and pavements.</summary>
public sealed class MapGeneratorTrashPlacer(CitySite site)
{
    private const int perlinResolution = 2;
    private const float PatchSize = 5;

    public void PlaceTiles() =>
        new PropScatter(site.generator).Strew(site.map, site.prefabs.TrashPrefabs, perlinResolution, PatchSize,
            (prop, position, heading) => site.Place(prop, position, heading));
}
