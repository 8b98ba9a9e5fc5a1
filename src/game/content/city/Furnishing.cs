using Grimsquad.Mapgen;

namespace Grimsquad.Content.City;

/// <summary>Puts one of its things on a tile of pavement, unless the map keeps that tile free for the player or an objective.</summary>
internal sealed class Furnishing : Component
{
    public WeightedFrequencyPrefabsContainer things = null!;

    protected override void Awake()
    {
        // Drawn in any case, so that a mission's places change nothing elsewhere.
        var thing = things.GetRandomPrefab();
        var tile = transform.position / CityMap.CellSize;
        if (sceneObject.GetInParents<MapGenerator>()?.map.blockedTiles[(int)MathF.Round(tile.X), (int)MathF.Round(tile.Z)] != true)
            thing?.Create(parent: sceneObject);
    }
}
