namespace Grimsquad.Progression;

/// <summary>What hangs over a block of the city map.</summary>
public enum MapEffect { FLAME, SMOKE }

/// <summary>What stands on a block of the city map.</summary>
/// <param name="house">A house of the chapter's district, by its name. Its text id follows from it.</param>
public sealed record CityTileTypeDefinition(string house, params MapEffect[] destroyedEffects)
{
    public string nameId { get; } = $"HOUSE_{house.ToUpperInvariant().Replace(' ', '_')}";
}

/// <summary>Something that lies in the streets around a block, or stands there.</summary>
/// <param name="thing">By its name in the city's store.</param>
/// <param name="flipWhenOnSide">It lies along its street, also in the one to the right.</param>
public sealed record RoadDecorationDefinition(string thing, bool flipWhenOnSide = true);

/// <summary>A block of a chapter's city map. One without a mission counts as won back.</summary>
public sealed class CityTile
{
    public Vector2Int position;
    public Mission? mission;
    public CityTileTypeDefinition? tileType;

    /// <summary>Along the street to the left down to the crossing in front, which is the fourth, and up the one to the right.</summary>
    public RoadDecorationDefinition?[] decorations = new RoadDecorationDefinition?[7];
}
