using Grimsquad.Combat;
using Grimsquad.Content.City;
using Grimsquad.Content.Sounds;
using Grimsquad.Enemies;
using Grimsquad.Events;
using Grimsquad.Mapgen;
using Grimsquad.Missions;
using Grimsquad.Presentation;
using Grimsquad.Progression;
using Grimsquad.Screens;

namespace Grimsquad.Content;

/// <summary>
/// The scene of the current mission. <see cref="Build()"/> creates its objects, and the <see cref="MissionSite"/> its place as soon as they
/// wake. <see cref="MissionOrder"/> shows what follows.
/// </summary>
internal static class GameScene
{
    /// <summary>The first missions, which have no ambushes.</summary>
    private const int CalmMissions = 2;

    private static GameData game => GameData.Instance;

    public static void Build() => Build(buildGround: null);

    /// <param name="buildGround">Builds the place and returns the player's start; null uses the mission's own city or level.</param>
    public static void Build(Func<LevelController, Vector3>? buildGround)
    {
        if (!StartScenes.HasPlayer())
            return;
        Level.TakeFromEditor(game);
        if (game.run.data.mission == null) // a faulty level was given up
            game.setSessionDataForLevel(0, game.getCampaign().getDefinedMission(1), null);
        var run = game.run;
        LevelData? authored = null;
        if (buildGround == null && run.data.levelFilePath != "" && !TryReadLevel(out authored))
            return;

        _ = new SceneObject("Level", level =>
        {
            var controller = level.Add<LevelController>(added => added.run = run);
            level.Add<LevelMusic>(Music.Provide);
            level.Add<AmmoDropOnDeathHandler>();
            level.Add<MissionStars>();
            controller.sky = level.Add<Sky>();
            controller.rain = level.Add<Weather>(static rain => rain.enabled = false);
            if (!run.kind.endsByObjectives)
                ModeDisplay.Create(level.Add<LiveEventModeController>());
            AddCompany(SquadLeader.Create(controller), interval: 12);
            MissionDisplay.Create(controller);
            GameplayTutorialManager.Create(level);
            level.Add<MissionSite>(site =>
            {
                site.level = controller;
                site.authored = authored;
                site.buildGround = buildGround;
            });
            level.AddChild("Distance", ZombieVoices.AddDistant);
            level.AddChild("Murmur", ZombieVoices.AddMurmur);
            level.Add<EarlyWaves>();
            if (run.kind.endsByObjectives && run.chapter > 1)
                level.AddChild("Siege", AddSiege);
            if (run.kind.endsByObjectives && run.data.difficultyLevel >= CalmMissions)
                level.AddChild("Ambush", AddAmbush);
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

    /// <summary>Sends enemies with knives, bricks and burning bottles to players who stand still on the way.</summary>
    private static void AddSiege(SceneObject streets) => streets.Add<SiegeSpawner>(static spawner =>
    {
        (spawner.reach, spawner.patience, spawner.first) = (2, 7, 3);
        spawner.spawnerSettings = new() { MaxEnemiesCount = 5 };
        spawner.throwers =
            [new(EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE, 1), new(EnemyIds.ENEMY_ZOMBIE_ANARCHIST, 1), new(EnemyIds.ENEMY_ZOMBIE_ANARCHIST_2, 3)];
    });

    /// <summary>Attacks good players from two sides, with the special enemies that the mission's mix has.</summary>
    private static void AddAmbush(SceneObject streets) => streets.Add<AmbushSpawner>(static ambush =>
        ambush.specials = [.. game.run.mission.EasyModeWeights.Where(static entry => Bestiary.IsAmbusher(entry.EnemyId))
            .DefaultIfEmpty(new WeightedEnemy(EnemyIds.ENEMY_ZOMBIE_ANARCHIST, 1))]);

    /// <summary>Reads the mission's hand-made level. If it can't be played, shows a message and returns to the menu.</summary>
    private static bool TryReadLevel(out LevelData? level)
    {
        level = null;
        try
        {
            level = Level.LoadLevelData(game.run.data.levelFilePath);
            return true;
        }
        catch (Exception fault) when (fault is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            Debug.LogWarning($"The level {game.run.data.levelFilePath} can't be played. {fault.Message}");
            game.clearSessionData(); // players without a menu get a generated city instead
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

    /// <summary>Builds the mission's place, and puts the player there.</summary>
    [Order(MissionOrder.Site)]
    private sealed class MissionSite : Component
    {
        public LevelController level = null!;

        /// <summary>Null for a generated city.</summary>
        public LevelData? authored;

        public Func<LevelController, Vector3>? buildGround;

        private MissionRun run => level.run!;

        protected override void Awake()
        {
            Chance.Seed(run.seed); // the whole mission follows from this
            ChooseDayTime();
            var player = level.player!;
            SquadLeader.Film(player, blendTime: 0.8f);
            if (authored != null)
                BuildLevel(authored, player);
            else if (buildGround != null)
                InitPlayer(buildGround(level));
            else
                BuildCity(player);
            FillBoxes();
            sceneObject.Add<SquadCall>(call => call.mission = run.number);
            authored = null;
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false); // memory that was only needed to build the place
        }

        private void ChooseDayTime()
        {
            if (authored != null)
                run.mission.DayTimeConfig = authored.dayTimeConfig;
            var time = level.PickDayTime();
            Lights.areOn = time.AreLampsLit;
            if (time.RainType == RainType.Heavy)
                sceneObject.Add<RandomThunderbolts>();
        }

        /// <summary>Moves the player to his start and switches him on.</summary>
        private void InitPlayer(Vector3 place, Quaternion? rotation = null)
        {
            var player = level.player!;
            player.transform.position = place;
            player.transform.rotation = rotation ?? player.transform.rotation;
            player.SetActive(true);
        }

        private void BuildLevel(LevelData authored, SceneObject player)
        {
            SquadLeader.FilmArrival();
            var start = Level.LoadLevel(authored, level).start;
            SceneObject.Destroy(player.Get<PlayerEnemySpawner>()); // a level has its own enemies
            InitPlayer(start.position, start.rotation);
            if (run.mission.BringsOwnDead)
                AddCompany(player, interval: float.PositiveInfinity).SetSpawnerActive(true);
            Districts.ReleaseAllBut(Districts.OldTown);
            Outskirts.Surround(authored, player);
            Navigation.Bake(~(1 << Layers.Player));
        }

        /// <summary>
        /// Each chapter has its own district. Missions with a given seed, and events without a district of their own, get the seed's.
        /// </summary>
        private MapGeneratorPrefabs ChooseDistrict()
        {
            if (!run.kind.looksLikeChapter)
                return Districts.OfEvent(game.IsSpecialEventInProgress() ? SpecialEvent.scheme?.SwrveSchemeName : null, run.seed);
            return Launch.seed == null ? Districts.All[Districts.OfChapter(run.chapter)] : Districts.Of(run.seed);
        }

        private void BuildCity(SceneObject player)
        {
            List<MapObjective> places = [];
            foreach (var entry in run.mission.ObjectivesData)
            {
                entry.CreateObjective(level);
                places.Add(new MapObjective(entry.Objective.GetRequiredPlacesCount(), entry.Objective.CanSpawnAnywhere,
                    entry.Objective.GetObjectiveGameObjects(), entry.isOptional));
            }
            var district = ChooseDistrict();
            level.rain?.depth = district.snow;
            var map = MapGenerator.Build(MapOrder.For(run, district, places));
            InitPlayer(map.start);
            Districts.ReleaseAllBut(district);
            Outskirts.Surround(map, player);
            LiveEventModeController.Instance?.mode?.calculateSpawnerSpawnPoints(map.GetMapRect());
            SquadLeader.Land(player);
            sceneObject.Add<CityEnemySpawner>(city => city.area = map.GetMapRect());
        }

        private void FillBoxes()
        {
            CampaignDropBox.BeginMap();
            List<CampaignDropBox> boxes = [];
            Scenes.FindAll(boxes);
            for (int i = 0; i < boxes.Count; i++)
                boxes[i].Initialize(i, isCustomMap: authored != null);
        }
    }
}
