/*
 * Walks the map in steps of BlockSize and creates one WaterSurfacePrefab, below ground level, for
 * each block in which HasWater finds a tile.
 */
namespace Grimsquad.Mapgen;

/// <summary>Lays a sheet of water under each block of 6 x 6 tiles that contains water.</summary>
public sealed class MapGeneratorWaterPlacer(CitySite site)
{
    private const int BlockSize = 6;
    private const float WaterHeight = -4;

    public void PlaceTiles()
    {
        var container = site.generator.AddChild("WaterContainer");
        // First is the middle of tiles 0 to 5, which is 2.5 tiles from the middle of tile 0.
        const float Side = BlockSize * CityPlan.CellSize, First = (Side - CityPlan.CellSize) / 2;
        for (int x = 0; x < site.map.width; x += BlockSize)
        {
            for (int y = 0; y < site.map.height; y += BlockSize)
            {
                var middle = new Vector3(First + x * CityPlan.CellSize, WaterHeight, First + y * CityPlan.CellSize);
                if (HasWater(site.map, x, y))
                    site.prefabs.WaterSurfacePrefab.Create(middle, parent: container);
            }
        }
    }

    /// <summary>
    /// Blocks at the far edges are clipped to stay inside the grid: with a width of 20, the last
    /// one checks only x = 18 and 19, yet its sheet is centred as for a full block.
    /// </summary>
    private static bool HasWater(CityPlan map, int x0, int y0)
    {
        for (int x = x0; x < Math.Min(x0 + BlockSize, map.width); x++)
        {
            for (int y = y0; y < Math.Min(y0 + BlockSize, map.height); y++)
            {
                if ((map.mapData[x, y] & TileCodes.Water) != 0)
                    return true;
            }
        }
        return false;
    }
}
