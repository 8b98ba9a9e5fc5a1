/*
 * Builds one box collider as wide as the whole map, then goes through the tiles and puts a
 * NavMeshModifierCollider on each water tile whose neighbours are water too.
 */
namespace Grimsquad.Mapgen;

/// <summary>Lays a single floor under the city, and makes open water unwalkable.</summary>
public sealed class MapGeneratorCollidersPlacer(CitySite site)
{
    private const float FloorDepth = 50;

    public void PlaceTiles()
    {
        var map = site.map;
        var size = new Vector3(map.width * CityPlan.CellSize, FloorDepth, map.height * CityPlan.CellSize);
        var container = site.generator.AddChild("MainCollidersContainer");
        container.AddChild("FloorCollider", floor =>
        {
            floor.tag = "Floor";
            floor.layer = Layers.TerrainPlane;
            // Tile middles lie at multiples of CellSize, so the floor starts half a tile before
            // zero. Sinking it by half its depth puts its top at height 0.
            floor.transform.localPosition =
                new Vector3((size.X - CityPlan.CellSize) / 2, -FloorDepth / 2, (size.Z - CityPlan.CellSize) / 2);
            floor.Add<BoxCollider>(box => box.size = size);
        });
        for (int x = 0; x < map.width; x++)
        {
            for (int y = 0; y < map.height; y++)
            {
                if (map.mapData[x, y] == TileCodes.Water && areNeighboursWater(map.mapData, x, y))
                    site.prefabs.NavMeshModifierCollider.Create(CityPlan.ToWorld(new(x, y)), parent: container);
            }
        }
    }

    /// <summary>
    /// Looks at up to 3 x 3 tiles, clipped at the map's edge, so a corner tile needs only four.
    /// Water that touches any other code, even diagonally, gets no collider.
    /// </summary>
    private static bool areNeighboursWater(int[,] mapData, int x, int y)
    {
        for (int i = Math.Max(x - 1, 0); i <= Math.Min(x + 1, mapData.GetLength(0) - 1); i++)
        {
            for (int j = Math.Max(y - 1, 0); j <= Math.Min(y + 1, mapData.GetLength(1) - 1); j++)
            {
                if (mapData[i, j] != TileCodes.Water)
                    return false;
            }
        }
        return true;
    }
}
