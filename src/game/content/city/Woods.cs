using Grimsquad.Mapgen;

namespace Grimsquad.Content.City;

/// <summary>
/// Trees between the fields around a city, and behind them. They are planted when the player first comes near, and stay there.
/// </summary>
internal static class Woods
{
    /// <summary>Number of groves along each side of a stretch.</summary>
    private const int Groves = 3;

    private static readonly Model Floor = new(OldTown.Theme.district, 11, DrawFloor), Firs = new(OldTown.Theme.district, 11, DrawFirs);

    /// <summary>Groves that are merged into one mesh a little later.</summary>
    private static readonly Template Stretch = new("Woods", static woods =>
    {
        for (int i = 0; i < Groves * Groves; i++)
        {
            woods.AddChild("Grove", grove =>
            {
                grove.transform.localPosition = new Vector3(i % Groves, 0, i / Groves) * Outskirts.Field;
                Outskirts.AddField(grove, Floor, Firs);
            });
        }
        woods.Add<CombineChildrenPrime>(static merge => (merge.combineOnStart, merge.destroyAfterOptimized) = (true, true));
    });

    /// <param name="land">An object at the position of the first field.</param>
    public static void Plant(SceneObject land, SceneObject visitor) => land.Add<TerrainManagerNyr>(woods =>
    {
        woods.playerGameObject = visitor;
        woods.referenceTerrain = land;
        woods.PrefabDistibutor = Stretch;
        woods.TerrainSize = Groves * Outskirts.Field;
    });

    /// <summary>The forest floor. It lies just below the fields, and is visible where there are none.</summary>
    private static void DrawFloor(Draft draft)
    {
        const float Half = Outskirts.Field / 2f;
        draft.mesh.Ground(-Half, -Half, Half, Half, -0.1f, Color.Hex("566F52"));
    }

    /// <summary>An irregular clump of firs, away from the road.</summary>
    private static void DrawFirs(Draft draft)
    {
        const int Count = 11;
        var (mesh, chance) = (draft.mesh, draft.chance);
        for (int i = 0; i < Count; i++)
        {
            var way = Headings.ToDirection(i * 137.5f) * (1.6f + 1.5f * MathF.Sqrt(i) + chance.Range(0f, 1));
            float height = chance.Range(3.6f, 6);
            var leaf = Color.Mix(Palette.DarkLeaf, Palette.Leaf, chance.Range(0f, 0.6f));
            mesh.Cylinder(way.X - 8, way.Z - 9, 0, 0.3f, 0.8f, 0.25f, 5, Palette.Wood);
            mesh.Cylinder(way.X - 8, way.Z - 9, 0.7f, 1.5f, height, 0.05f, 6, leaf.Times(0.85f), leaf);
        }
    }
}
