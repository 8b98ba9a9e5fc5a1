namespace Grimsquad.Mapgen;

/// <summary>How large cities are and how full. Sizes are in tiles, their bounds included.</summary>
public sealed record MapGeneratorSettings
{
    /// <summary>Room for a fight of a few minutes: nobody is ever far.</summary>
    public static readonly MapGeneratorSettings Small = new() { MinMapSize = 24, MaxMapSize = 26, MinSectorSize = 7, MaxSectorSize = 11 };

    public int MinMapSize { get; init; } = 40;
    public int MaxMapSize { get; init; } = 50;
    public int MinSectorSize { get; init; } = 10;
    public int MaxSectorSize { get; init; } = 16;

    /// <summary>The chance that a piece of a lane has a car on it.</summary>
    public float CarsAmount { get; init; } = 0.25f;

    /// <summary>How deep the wall stands inside the map.</summary>
    public int WallSize { get; init; } = 4;

    public bool SpawnObjectivesOnPlazasOnly { get; init; } = true;

    /// <summary>How far from the map's edge objectives and the player stay.</summary>
    public int ObjectivesSpawnPointsMapEdgeBounds { get; init; } = 9;
}
