/*
 * Builds each bridge from a pair of end tiles in the map's markers, which lie along one edge of
 * the road. The other edge is found by going three tiles across. Railings are counted from the
 * first end, while the approach and the pillars are measured from the second.
 */
namespace Grimsquad.Mapgen;

/// <summary>Adds railings, pillars and an approach on land to roads across water.</summary>
public sealed class MapGeneratorBridgesPlacer(CitySite site)
{
    private const float SupportHeight = -3.35f;
    private const int SupportDistance = 3;

    /// <summary>From one side of a bridge to the other, in tiles.</summary>
    private const int Across = 3;

    public void PlaceTiles()
    {
        var container = site.generator.AddChild("BridgesContainer");
        var ends = site.map.markers.bridges;
        // Entries 0 and 1 are one bridge, 2 and 3 the next, so the count must be even.
        for (int i = 0; i < ends.Count; i += 2)
            PlaceBridge(container, ends[i], ends[i + 1]);
    }

    private void PlaceBridge(SceneObject container, Vector2Int from, Vector2Int to)
    {
        var length = to - from;
        var along = MathUtils.NormalizeDirection(length);
        var across = MathUtils.RotateVector2Int(along, 270);
        // One axis is zero on a straight bridge, so the larger one is its length. From (4, 2) to
        // (4, 8) it is 6, and the loop below sets railings on seven tiles, both ends included.
        int tiles = Math.Max(Math.Abs(length.x), Math.Abs(length.y));
        var forward = Headings.ToRotation(MathUtils.Vector2IntToRotation(along));
        var backward = Headings.ToRotation(MathUtils.Vector2IntToRotation(-along));

        // Half of three tiles across puts the approach midway between the two railings.
        var start = CityPlan.ToWorld(to) + CityPlan.ToWorld(across) * (Across / 2f);
        site.prefabs.BridgeStartPrefab.Create(start, forward, container);
        for (int i = 0; i <= tiles; i++)
        {
            var tile = from + along * i;
            site.prefabs.BridgeEdgePrefab.Create(CityPlan.ToWorld(tile + across * Across), forward, container);
            site.prefabs.BridgeEdgePrefab.Create(CityPlan.ToWorld(tile), backward, container);
            if (i % SupportDistance == 0)
            {
                // Goes back from the second end, as start lies there. With a length of 6, pillars
                // stand 1.5, 4.5 and 7.5 tiles back from it.
                var foot = start - CityPlan.ToWorld(along) * (1.5f + i) + new Vector3(0, SupportHeight, 0);
                site.prefabs.BridgeSupportPrefab.Create(foot, forward, container);
            }
        }
    }
}
