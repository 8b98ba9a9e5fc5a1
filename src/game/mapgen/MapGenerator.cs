namespace Grimsquad.Mapgen;

/// <summary>
/// Builds the mission's city when it wakes, all at once: the plan, the places of player and objectives, everything visible and solid,
/// and last the walkable surface. Most steps seed the random generator anew, so that a change in one doesn't affect the next.
/// </summary>
public sealed class MapGenerator : Component
{
    /// <summary>Released once the map is built, together with the theme.</summary>
    public MapOrder? order;

    /// <summary>Raised when the map is complete, with its walkable surface and supply boxes.</summary>
    [ExternalOnly] public event Action? MapGeneratedCallback;

    public CityPlan map { get; private set; } = null!;

    /// <summary>The player's start tile, followed by the tiles of the objectives.</summary>
    public IReadOnlyList<Vector2Int> keyPoints { get; private set; } = [];

    /// <summary>Where the player starts.</summary>
    public Vector3 start => CityPlan.ToWorld(keyPoints[0]);

    public IReadOnlyList<SceneObject> campaignDropBoxes { get; private set; } = [];

    /// <summary>Builds a map in the running scene. It is complete when this returns.</summary>
    public static MapGenerator Build(MapOrder order) => new SceneObject("City").Add<MapGenerator>(generator => generator.order = order);

    /// <summary>The playable area inside the walls, by x and z. Empty until the map is built.</summary>
    public Rect GetMapRect() => map?.GetMapRect() ?? default;

    protected override void Awake()
    {
        map = CityPlan.Generate(order!.seed, order.settings);
        keyPoints = new MapGeneratorObjectivesPlacer(map).PlaceTiles(order);
        PlacePieces(new CitySite(map, order.prefabs, sceneObject));
        Navigation.Bake(~(1 << Layers.Player));
        campaignDropBoxes = new CampaignDropBoxesPlacer(map, start)
            .Place(order.prefabs.CampaignDropBox, order.dropBoxes, transform.parent?.sceneObject);
        MapGeneratedCallback?.Invoke();
        order = null;
    }

    private void PlacePieces(CitySite site)
    {
        new MapGeneratorWaterPlacer(site).PlaceTiles();
        new MapGeneratorCollidersPlacer(site).PlaceTiles();
        new MapGeneratorBridgesPlacer(site).PlaceTiles();
        new MapGeneratorWallsPlacer(site).PlaceTiles();
        new MapGeneratorRoadDetailsPlacer(site).PlaceTiles();
        new MapGeneratorBuildingsPlacer(site, new OpenWays(map, keyPoints)).PlaceTiles();
        ApplyGroundBrush(site, site.prefabs.SidewalkBrush, TileCodes.Sidewalk, TileCodes.Road);
        ApplyGroundBrush(site, site.prefabs.WaterEdgesBrush, TileCodes.Water, TileCodes.Sidewalk);
        new MapGeneratorCarsPlacer(site).PlaceTiles();
        new MapGeneratorTrashPlacer(site).PlaceTiles();
    }

    private static void ApplyGroundBrush(CitySite site, MapGeneratorBrush brush, int target, int neighbour) =>
        new MapGeneratorTileBrushPlacer(target, neighbour, brush)
            .ApplyBrush(site.map.mapData, site.map.replacedTiles, (piece, position, heading) => site.Place(piece, position, heading));
}
