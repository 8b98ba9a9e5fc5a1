namespace Grimsquad.Mapgen;

/// <summary>
/// Closes the city off with a wall inside the map's edge, unwalkable ground behind it, and a curtain on the sides that the camera faces.
/// </summary>
public sealed class MapGeneratorWallsPlacer(CitySite site)
{
    private const int Wall = 16;
    private const float CurtainHeight = 10;

    public void PlaceTiles()
    {
        var map = site.map;
        int depth = map.settings.WallSize;
        var walls = markWallTiles(map, depth);
        new MapGeneratorTileBrushPlacer(Wall, Wall, site.prefabs.WallsBrush)
            .ApplyBrush(walls, new bool[map.width, map.height], (piece, position, heading) => site.Place(piece, position, heading));

        var container = site.generator.AddChild("WallsContainer");
        float width = map.width * CityPlan.CellSize, height = map.height * CityPlan.CellSize;
        float margin = (depth + 0.5f) * CityPlan.CellSize;
        createMapEdgeCollider(container, new(margin / 2, 0, height / 2), new(margin, 1, height));
        createMapEdgeCollider(container, new(width - margin / 2, 0, height / 2), new(margin, 1, height));
        createMapEdgeCollider(container, new(width / 2, 0, margin / 2), new(width, 1, margin));
        createMapEdgeCollider(container, new(width / 2, 0, height - margin / 2), new(width, 1, margin));

        float inset = depth * CityPlan.CellSize;
        CreateCurtain(container, new(width - inset, CurtainHeight / 2, height / 2), height, heading: 90);
        CreateCurtain(container, new(width / 2, CurtainHeight / 2, height - inset), width, heading: 0);
    }

    /// <summary>Marks a ring of wall tiles, with gaps at water and at everything placed before.</summary>
    private static int[,] markWallTiles(CityPlan map, int depth)
    {
        var walls = new int[map.width, map.height];
        void markWallTileIfValid(int x, int y)
        {
            if (map.mapData[x, y] == TileCodes.Water || map.blockedTiles[x, y])
                return;
            walls[x, y] = Wall;
            map.blockedTiles[x, y] = true;
        }
        for (int x = depth; x < map.width - depth; x++)
        {
            markWallTileIfValid(x, depth);
            markWallTileIfValid(x, map.height - 1 - depth);
        }
        for (int y = depth; y < map.height - depth; y++)
        {
            markWallTileIfValid(depth, y);
            markWallTileIfValid(map.width - 1 - depth, y);
        }
        return walls;
    }

    /// <summary>Makes a margin unwalkable. <paramref name="center"/> is relative to the map's outer corner.</summary>
    private void createMapEdgeCollider(SceneObject container, Vector3 center, Vector3 size) =>
        site.prefabs.NavMeshModifierCollider.Create(center + Corner, parent: container, configure: blocker =>
        {
            var box = blocker.Get<BoxCollider>()
                ?? throw new InvalidOperationException($"{site.prefabs.NavMeshModifierCollider} needs a box collider.");
            box.center = new Vector3(0, 0.5f, 0);
            box.size = size;
        });

    private void CreateCurtain(SceneObject container, Vector3 center, float length, float heading) =>
        site.prefabs.MapEdgeGradientPrefab.Create(center + Corner, Headings.ToRotation(heading), container,
            curtain => curtain.transform.localScale = new Vector3(length, CurtainHeight, 1));

    /// <summary>The map's outer corner, half a tile from the middle of the first tile.</summary>
    private static Vector3 Corner => new(-CityPlan.CellSize / 2, 0, -CityPlan.CellSize / 2);
}
