using Grimsquad.Content.City;
using Grimsquad.Events;
using Grimsquad.Missions;

namespace Grimsquad.Bench;

/// <summary>
/// A mission without a city: a floor, objectives that only need to be completed, and the supply boxes in a row. Programs that play
/// for months have no time for more.
/// </summary>
internal static class BareGround
{
    private const float HalfSize = 45, BoxesFrom = 12, BoxesApart = 5;

    /// <summary>Returns the player's start.</summary>
    public static Vector3 Build(LevelController level)
    {
        var mission = level.run!.mission;
        _ = new SceneObject("Floor", static floor =>
        {
            floor.tag = "Floor";
            floor.layer = Layers.TerrainPlane;
            floor.Add<BoxCollider>(static box => (box.center, box.size) =
                (new Vector3(0, -5, 0), new Vector3(2 * HalfSize, 10, 2 * HalfSize)));
        });
        foreach (var entry in mission.ObjectivesData)
            entry.CreateObjective(level);
        for (int i = 0; i < mission.CampaignDropBoxes; i++)
            Districts.OldTown.CampaignDropBox.Create(new Vector3(BoxesFrom + i * BoxesApart, 0, 0));
        Navigation.Bake(~(1 << Layers.Player));
        LiveEventModeController.Instance?.mode?.calculateSpawnerSpawnPoints(new Rect(-HalfSize, -HalfSize, 2 * HalfSize, 2 * HalfSize));
        return Vector3.Zero;
    }
}
