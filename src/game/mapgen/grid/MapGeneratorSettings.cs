namespace Grimsquad.Mapgen;

/// <summary>Size and traffic of cities. Sizes are in tiles, and maxima are included.</summary>
public sealed record MapGeneratorSettings
{
    /// <summary>For fights of a few minutes, in which all distances are short.</summary>
    public static readonly MapGeneratorSettings Small = new() { MinMapSize = 24, MaxMapSize = 26, MinSectorSize = 7, MaxSectorSize = 11 };

    public int MinMapSize { get; init; } = 40;
    public int MaxMapSize { get; init; } = 50;
    public int MinSectorSize { get; init; } = 10;
    public int MaxSectorSize { get; init; } = 16;

    /// <summary>Chance that a piece of a lane has a car on it.</summary>
    public float CarsAmount { get; init; } = 0.25f;

    /// <summary>Tiles between the map's edge and the wall.</summary>
    public int WallSize { get; init; } = 4;

    public bool SpawnObjectivesOnPlazasOnly { get; init; } = true;

    /// <summary>Fewest tiles between the map's edge and the start or an objective.</summary>
    public int ObjectivesSpawnPointsMapEdgeBounds { get; init; } = 9;
}
