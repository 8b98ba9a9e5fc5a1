using Grimsquad.Mapgen;

namespace Grimsquad.Content.City;

/// <summary>Places a sign beside a road of one tile: on the right if there is pavement, otherwise on the left, otherwise nowhere.</summary>
internal sealed class Roadside : Component
{
    private const float Distance = 3.1f;

    public Model sign = null!;

    protected override void Awake()
    {
        var map = sceneObject.GetInParents<MapGenerator>()?.map;
        foreach (int side in (ReadOnlySpan<int>)[1, -1])
        {
            var place = transform.position + transform.right * side * Distance;
            var tile = CityPlan.ToTile(place);
            if (map != null && (MathUtils.IsOutOfBounds(tile, map.mapData) || map.mapData[tile.x, tile.y] != TileCodes.Sidewalk))
                continue;
            sceneObject.AddChild("Sign", post =>
            {
                post.transform.localPosition = new Vector3(side * Distance, 0, 0);
                sign.AddTo(post);
            });
            return;
        }
    }
}
