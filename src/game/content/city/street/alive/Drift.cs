/*
 * Decides in Awake, once per piece of litter, whether its model is added and where. A piece on a
 * road tile close to a pavement is moved to the gutter and shown. Elsewhere in a city it gets its
 * model in a share of 0.07 of cases, and otherwise stays empty. Without a MapGenerator above it,
 * it is shown where it is.
 */
using Grimsquad.Mapgen;

namespace Grimsquad.Content.City;

/// <summary>Moves litter to the kerbs, as wind and rain do. Little stays in the open.</summary>
internal sealed class Drift : Component
{
    private const float Gutter = 0.45f, GutterReach = 1.3f, StaysShare = 0.07f;

    public Model model = null!;

    protected override void Awake()
    {
        bool stays = Chance.value < StaysShare;
        // MoveToGutter comes before stays, so a piece that may stay is still moved when a gutter
        // is near.
        if (sceneObject.GetInParents<MapGenerator>() is not { } city || MoveToGutter(city.map) || stays)
            model.AddTo(sceneObject, castsShadow: false);
    }

    /// <summary>Moves the litter to the gutter, if one is near.</summary>
    private bool MoveToGutter(CityPlan map)
    {
        var place = transform.position;
        var tile = CityPlan.ToTile(place);
        if (MathUtils.IsOutOfBounds(tile, map.mapData) || map.mapData[tile.x, tile.y] != TileCodes.Road)
            return false;
        foreach (var side in Vector2Int.Sides)
        {
            var beside = tile + side;
            if (MathUtils.IsOutOfBounds(beside, map.mapData) || map.mapData[beside.x, beside.y] != TileCodes.Sidewalk)
                continue;
            var way = CityPlan.ToWorld(side) / CityPlan.CellSize;
            // Distance from the piece to the tile's edge on this side. At 1 m it moves 0.55 m
            // outwards, at 0.2 m it moves 0.25 m back, and both end 0.45 m from the kerb.
            float distance = CityPlan.CellSize / 2 - Vector3.Dot(place - CityPlan.ToWorld(tile), way);
            if (distance > GutterReach)
                continue;
            transform.position = place + way * (distance - Gutter);
            return true;
        }
        return false;
    }
}
