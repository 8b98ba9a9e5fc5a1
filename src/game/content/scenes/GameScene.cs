using Grimsquad.Combat;
using Grimsquad.Content.City;
using Grimsquad.Content.Sounds;
using Grimsquad.Enemies;
using Grimsquad.Events;
using Grimsquad.Mapgen;
using Grimsquad.Missions;
using Grimsquad.Presentation;
using Grimsquad.Screens;

namespace Grimsquad.Content;

/// <summary>The scene of the current mission: its city or level, its objectives, and the player.</summary>
internal static class GameScene
{
    public static void Build() => Build(buildGround: null);

    /// <param name="buildGround">Builds the place and brings the player in; null uses the mission's own city or level.</param>
    public static void Build(Action<SceneObject>? buildGround)
    {
        if (!StartScenes.HasPlayer())
            return;
        var game = GameData.Instance;
        Level.TakeFromEditor(game);
        if (game.GetCurrentMission() == null)
            game.setSessionDataForLevel(0, game.getCampaign().getDefinedMission(1), null);
        LevelData? authored = null;
        if (buildGround == null && game.getSessionLevelFilePath() != "" && !TryReadLevel(game, out authored))
            return;

        _ = new SceneObject("Level", level =>
        {
            var controller = level.Add<LevelController>();
            level.Add<LevelMusic>(Music.Provide);
            level.Add<AmmoDropOnDeathHandler>();
            level.Add<MissionStars>();
            controller.sky = level.Add<Sky>();
            controller.rain = level.Add<Weather>(static rain => rain.enabled = false);
            if (!game.MissionKind.endsByObjectives)
                ModeDisplay.Create(level.Add<LiveEventModeController>());
            AddCompany(SquadLeader.Create(controller), interval: 12);
            MissionDisplay.Create(controller);
            GameplayTutorialManager.Create(level);
            level.Add<MissionSite>(site => (site.authored, site.buildGround) = (authored, buildGround));
            level.AddChild("Distance", ZombieVoices.AddDistant);
            level.AddChild("Murmur", ZombieVoices.AddMurmur);
            level.Add<Lull>();
            level.AddChild("Unrest", static streets => streets.Add<Unrest>(unrest => unrest.howl = ZombieVoices.Howl(streets)));
        });
    }

    /// <summary>
    /// Adds a spawner that sends a few enemies after the player, wherever he is, every <paramref name="interval"/> seconds, or earlier when
    /// no others are left.
    /// </summary>
    private static PlayerEnemySpawner AddCompany(SceneObject player, float interval) => player.Add<PlayerEnemySpawner>(spawner =>
    {
        spawner.spawnRadius = 16;
        spawner.spawnerSettings = new() { MaxEnemiesCount = 6, EnemiesPerWaveCount = 3, WaveInterval = interval };
    });

    /// <summary>Reads the mission's hand-made level. If it can't be played, shows a message and returns to the menu.</summary>
    private static bool TryReadLevel(GameData game, out LevelData? level)
    {
        level = null;
        try
        {
            level = Level.LoadLevelData(game.getSessionLevelFilePath());
            return true;
        }
        catch (Exception fault) when (fault is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            Debug.LogWarning($"The level {game.getSessionLevelFilePath()} can't be played. {fault.Message}");
            game.clearSessionData(); // without a menu, the game goes on with a generated city
            _ = new SceneObject("Faulty level", static notice => notice.Add<FaultNotice>());
            return false;
        }
    }

    /// <summary>Shows the message about a level that can't be played.</summary>
    private sealed class FaultNotice : Component
    {
        protected override void Start() => MessagePopup.Show(Localizer.text("LEVEL_FAULTY_TITLE"), Localizer.text("LEVEL_FAULTY_MESSAGE"),
            (Localizer.text("CONTINUE"), static () => TransitionManager.Instance?.transitionTo(SceneNames.Menu)));
    }

    /// <summary>Builds the mission's place before other objects wake.</summary>
    [Order(-900)]
    private sealed class MissionSite : Component
    {
        /// <summary>Null for a generated city.</summary>
        public LevelData? authored;

        public Action<SceneObject>? buildGround;

        protected override void Awake()
        {
            var level = LevelController.Instance!;
            if (authored != null)
                GameData.Instance.GetCurrentMission()!.DayTimeConfig = authored.dayTimeConfig;
            var time = level.PickDayTime();
            Lights.areOn = time.AreLampsLit;
            if (time.RainType == RainType.Heavy)
                sceneObject.Add<RandomThunderbolts>();
            SquadLeader.Film(level.player!, blendTime: 0.8f);
            if (authored != null)
                BuildLevel(authored);
            else if (buildGround != null)
                buildGround(level.player!);
            else
                BuildCity(level.player!);
            sceneObject.Add<SquadCall>(static call => call.mission = GameData.Instance.getSessionLevel() + 1);

            CampaignDropBox.cardAlreadyChosen = false;
            List<CampaignDropBox> boxes = [];
            Scenes.FindAll(boxes);
            for (int i = 0; i < boxes.Count; i++)
                boxes[i].Initialize(i, isCustomMap: authored != null);
            authored = null;
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false); // memory that was only needed to build the place
        }

        private static void BuildLevel(LevelData authored)
        {
            SquadLeader.FilmArrival();
            Chance.Seed(GameData.Instance.getSessionLevelSeed());
            Level.LoadLevel(authored);
            if (GameData.Instance.GetCurrentMission() is { BringsOwnDead: true })
                AddCompany(LevelController.Instance!.player!, interval: float.PositiveInfinity).SetSpawnerActive(true);
            Districts.ReleaseAllBut(Districts.OldTown);
            Outskirts.Surround(authored, LevelController.Instance!.player!);
            Navigation.Bake(~(1 << Layers.Player));
        }

        private void BuildCity(SceneObject player)
        {
            var game = GameData.Instance;
            int seed = game.getSessionLevelSeed();
            Chance.Seed(seed); // also seeds the objectives' random choices
            List<MapObjective> places = [];
            foreach (var entry in game.GetCurrentMission()!.ObjectivesData)
            {
                entry.CreateObjective();
                places.Add(new MapObjective(entry.Objective.GetRequiredPlacesCount(), entry.Objective.CanSpawnAnywhere,
                    entry.Objective.GetObjectiveGameObjects(), entry.isOptional));
            }
            // Each chapter has its own district. Missions with a given seed, and events without a district of their own, get the seed's.
            var district = !game.MissionKind.looksLikeChapter
                ? Districts.OfEvent(game.IsSpecialEventInProgress() ? SpecialEvent.scheme?.SwrveSchemeName : null, seed)
                : Launch.seed == null ? Districts.All[Districts.OfChapter(game.getCurrentChapterNumber())] : Districts.Of(seed);
            var map = MapGenerator.Build(MapOrder.ForSession(game, district, player, places));
            Districts.ReleaseAllBut(district);
            Outskirts.Surround(map, player);
            LiveEventModeController.Instance?.mode?.calculateSpawnerSpawnPoints(map.GetMapRect());
            SquadLeader.Land(player);
            sceneObject.Add<CityEnemySpawner>(city => city.area = map.GetMapRect());
        }
    }
}
