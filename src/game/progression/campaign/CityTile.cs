namespace Grimsquad.Progression;

/// <summary>Effects above a block of the city map.</summary>
public enum MapEffect { FLAME, SMOKE }

/// <summary>The building on a block of the city map.</summary>
/// <param name="house">The name of a house in the chapter's district. Its text id is derived from it.</param>
public sealed record CityTileTypeDefinition(string house, params MapEffect[] destroyedEffects)
{
    public string nameId { get; } = $"HOUSE_{house.ToUpperInvariant().Replace(' ', '_')}";
}

/// <summary>A decoration in the streets around a block.</summary>
/// <param name="thing">Its name in the city's models.</param>
/// <param name="flipWhenOnSide">Whether it is turned along the street on the right side.</param>
public sealed record RoadDecorationDefinition(string thing, bool flipWhenOnSide = true);

/// <summary>A block of a chapter's city map. A block without a mission counts as won.</summary>
public sealed class CityTile
{
    public Vector2Int position;
    public Mission? mission;
    public CityTileTypeDefinition? tileType;

    /// <summary>
    /// The places of decorations: along the left street to the front crossing, which is the fourth, then along the right street.
    /// </summary>
    public RoadDecorationDefinition?[] decorations = new RoadDecorationDefinition?[7];
}
