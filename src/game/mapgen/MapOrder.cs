namespace Grimsquad.Mapgen;

/// <summary>What a mission asks of its map.</summary>
public sealed class MapOrder
{
    public required int seed { get; init; }
    public required MapGeneratorPrefabs prefabs { get; init; }
    public MapGeneratorSettings settings { get; init; } = new();

    /// <summary>The tile that the player lands on; (0, 0) leaves it to chance.</summary>
    public Vector2Int PlayerGridSpawnPoint { get; init; }

    /// <summary>A tile for each place that the objectives need, or none to leave them to chance.</summary>
    public IReadOnlyList<Vector2Int> ObjectivesGridSpawnPoints { get; init; } = [];

    /// <summary>Each place drawn lies far from the one before.</summary>
    public bool leadsAcross { get; init; }

    public IReadOnlyList<MapObjective> objectives { get; init; } = [];

    /// <summary>Put on its place and switched on.</summary>
    public SceneObject? player { get; init; }

    public int CampaignDropBoxes { get; init; }

    /// <summary>The order of the mission that is being played.</summary>
    public static MapOrder ForSession(GameData game, MapGeneratorPrefabs prefabs, SceneObject player, IReadOnlyList<MapObjective> objectives)
    {
        var mission = game.GetCurrentMission() ?? throw new InvalidOperationException("There is no mission to build a map for.");
        return new MapOrder
        {
            seed = game.getSessionLevelSeed(),
            prefabs = prefabs,
            settings = game.MissionKind.city,
            PlayerGridSpawnPoint = mission.PlayerGridSpawnPoint,
            ObjectivesGridSpawnPoints = mission.ObjectivesGridSpawnPoints,
            leadsAcross = SWRVE.GetResourceAttribute("City", "LongWays", false),
            objectives = objectives,
            player = player,
            CampaignDropBoxes = mission.CampaignDropBoxes,
        };
    }
}

/// <summary>An objective of the mission, as the map sees it.</summary>
/// <param name="CanSpawnAnywhere">It needs no place of its own; its objects stay at the map's origin.</param>
/// <param name="GameObjects">What is put on its places, in their order.</param>
/// <param name="IsOptional">Who passes it by must not have a longer way to the next.</param>
public sealed record MapObjective(int RequiredPlacesCount, bool CanSpawnAnywhere, IReadOnlyList<SceneObject> GameObjects, bool IsOptional = false);
