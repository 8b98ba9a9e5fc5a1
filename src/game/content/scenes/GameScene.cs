using Grimsquad.Content.City;
using Grimsquad.Enemies;
using Grimsquad.Mapgen;
using Grimsquad.Missions;
using Grimsquad.Presentation;
using Grimsquad.Screens;

namespace Grimsquad.Content;

/// <summary>The mission that is set up: its city, its objectives, and the player, who lands in it.</summary>
internal static class GameScene
{
    public static void Build()
    {
        if (!StartScenes.HasPlayer())
            return;
        SpawnerUtils.Forget();
        var game = GameData.Instance;
        if (game.GetCurrentMission() == null)
            game.setSessionDataForLevel(0, game.getCampaign().getDefinedMission(1), null);

        _ = new SceneObject("Level", level =>
        {
            var controller = level.Add<LevelController>();
            level.Add<LevelMusic>();
            controller.sky = level.Add<Sky>();
            controller.rain = level.Add<Weather>(static rain => rain.enabled = false);
            SquadLeader.Create(controller).Add<PlayerEnemySpawner>(static spawner =>
            {
                spawner.spawnRadius = 16;
                spawner.spawnerSettings = new() { MaxEnemiesCount = 6, EnemiesPerWaveCount = 3, WaveInterval = 12 };
            });
            MissionDisplay.Create(controller);
            level.Add<MissionSite>();
        });
    }

    /// <summary>Builds what differs from mission to mission, before anybody else wakes.</summary>
    [Order(-900)]
    private sealed class MissionSite : Component
    {
        protected override void Awake()
        {
            var game = GameData.Instance;
            var level = LevelController.Instance!;
            var time = level.PickDayTime();
            Lights.areOn = time.AreLampsLit;
            if (time.RainType == RainType.Heavy)
                sceneObject.Add<RandomThunderbolts>();

            List<MapObjective> places = [];
            foreach (var entry in game.GetCurrentMission()!.ObjectivesData)
            {
                entry.CreateObjective();
                places.Add(new MapObjective(entry.Objective.GetRequiredPlacesCount(), entry.Objective.CanSpawnAnywhere, entry.Objective.GetObjectiveGameObjects()));
            }
            int seed = game.getSessionLevelSeed();
            // Each chapter has its district. Who asks for a seed, or plays an event, gets that of the seed.
            var district = Launch.seed != null || game.isLiveEventSession() ? Districts.Of(seed) : Districts.All[Districts.OfChapter(game.getCurrentChapterNumber())];
            var map = MapGenerator.Build(MapOrder.ForSession(game, district, level.player!, places));
            Districts.Release();
            foreach (var box in map.campaignDropBoxes)
                box.SetActive(false); // nobody can open them yet

            SquadLeader.Film(level.player!, blendTime: 0.8f);
            SquadLeader.Land(level.player!);
            sceneObject.Add<CityEnemySpawner>(city => city.area = map.GetMapRect());
        }
    }
}
