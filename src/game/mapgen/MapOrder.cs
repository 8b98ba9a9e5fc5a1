namespace Grimsquad.Mapgen;

/// <summary>What a mission requires of its map.</summary>
public sealed class MapOrder
{
    public required int seed { get; init; }
    public required MapGeneratorPrefabs prefabs { get; init; }
    public MapGeneratorSettings settings { get; init; } = new();

    /// <summary>The player's start tile. (0, 0) picks one at random.</summary>
    public Vector2Int startTile { get; init; }

    /// <summary>A tile for each place that the objectives need. Empty to pick them at random.</summary>
    public IReadOnlyList<Vector2Int> objectiveTiles { get; init; } = [];

    public IReadOnlyList<MapObjective> objectives { get; init; } = [];

    public int dropBoxes { get; init; }

    /// <summary>The order for the mission that is being played.</summary>
    public static MapOrder For(MissionRun run, MapGeneratorPrefabs prefabs, IReadOnlyList<MapObjective> objectives) => new()
    {
        seed = run.seed,
        prefabs = prefabs,
        settings = run.kind.hasSmallCity ? MapGeneratorSettings.Small : new(),
        startTile = run.mission.PlayerGridSpawnPoint,
        objectiveTiles = run.mission.ObjectivesGridSpawnPoints,
        objectives = objectives,
        dropBoxes = run.mission.CampaignDropBoxes,
    };
}

/// <summary>An objective, as the map sees it.</summary>
/// <param name="needsNoPlace">Whether it needs no place of its own. Its objects then stay at the map's origin.</param>
/// <param name="objects">The objects for its places, in order.</param>
public sealed record MapObjective(int placeCount, bool needsNoPlace, IReadOnlyList<SceneObject> objects);
