using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Screens;

namespace Grimsquad.Content;

/// <summary>What objectives are put together from.</summary>
internal static class ObjectiveKit
{
    private const int LineDashes = 28;

    /// <summary>The missions' pools are sized by it.</summary>
    private const int MostAtOnce = 60;

    /// <summary>An objective of its own kind, which ends in the usual way.</summary>
    public static ObjectiveDataAsset Make<T>(string name, int experience, Action<T> configure, Action<SceneObject, T>? addMore = null) where T : Objective, new()
    {
        T Build(SceneObject target)
        {
            var objective = target.Add<T>();
            (objective.objectiveGeneralData.ObjectiveName, objective.objectiveGeneralData.BaseObjectiveExp) = (name, experience);
            objective.objectiveCompletedCallback.Bind(objective.StandardEndObjectiveCallback);
            configure(objective);
            return objective;
        }

        return new(new Template(name, target =>
        {
            var objective = Build(target);
            addMore?.Invoke(target, objective);
        }), describe: () =>
        {
            string description = "";
            SceneObject.Destroy(new SceneObject(name, target =>
            {
                target.SetActive(false); // it only tells its name
                description = Build(target).LocalizedObjectiveName;
            }));
            return description;
        });
    }

    /// <summary>Draws the area's ring, and hangs its name and progress over the near side of it.</summary>
    public static void MarkArea(SceneObject target, AreaObjective area)
    {
        area.lineRenderer = target.Add<GroundRing>(ring => ring.dashes = LineDashes);
        area.ingameTextHandler = target.Add<IngameTextHandler>();
        float radius = area.areaSpecificData.AreaRadius;
        area.objectiveProgressParent = LevelController.Instance!.unitDisplays!.AddRect("Area", Place.Center(0, 0, 240, 24), widget =>
        {
            widget.Add<Follower>(follower => (follower.target, follower.offset) = (target.transform, new Vector3(-radius, 0, -radius) * 0.7f));
            var banner = widget.AddPlate("Name", Place.Center(0, -30, 200, 44));
            (area.ingameTextHandler.textBase, area.ingameTextHandler.targetText) = (banner, banner.AddText("", Lettering.StrongSmall, Place.Center(0, 0)));
            area.objectiveProgressFill = widget.AddBar(0, Look.Lamp, Place.Center(0, 6, 200, 14), Look.Plate);
        });
    }

    /// <summary>Guards its place, and brings a wave after the player in every so many seconds once he has begun.</summary>
    public static void Guard(SceneObject target, Objective objective, int wave, int waves, float interval) =>
        target.Add<ObjectiveEnemySpawner>(spawner =>
        {
            (spawner.objective, spawner.waves) = (objective, waves);
            spawner.spawnerSettings = new() { MaxEnemiesCount = MostAtOnce, EnemiesPerWaveCount = wave, WaveInterval = interval };
        });

    /// <summary>Hunts the player from when it can be done until it is, wherever he is.</summary>
    public static void Hunt(SceneObject target, Objective objective, int wave, int waves, float interval) =>
        target.Add<ObjectivePlayerEnemySpawner>(spawner =>
        {
            (spawner.objective, spawner.waves, spawner.respawnRadius) = (objective, waves, 15);
            spawner.spawnerSettings = new() { MaxEnemiesCount = MostAtOnce, EnemiesPerWaveCount = wave, WaveInterval = interval };
        });
}
