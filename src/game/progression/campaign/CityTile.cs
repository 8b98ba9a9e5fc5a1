namespace Grimsquad.Progression;

/// <summary>What hangs over a block of the city map.</summary>
public enum MapEffect { FLAME, SMOKE }

/// <summary>What stands on a block of the city map.</summary>
/// <param name="house">A house of the chapter's district, by its name. Its text id follows from it.</param>
public sealed record CityTileTypeDefinition(string house, params MapEffect[] destroyedEffects)
{
    public string nameId { get; } = $"HOUSE_{house.ToUpperInvariant().Replace(' ', '_')}";
}

/// <summary>A block of a chapter's city map. One without a mission counts as won back.</summary>
public sealed class CityTile
{
    public Vector2Int position;
    public Mission? mission;
    public CityTileTypeDefinition? tileType;
}
