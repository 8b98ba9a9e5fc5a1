using Grimsquad.Content;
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

namespace Grimsquad.Setup;

/// <summary>
/// The scene of the current mission. <see cref="Build(Func{LevelController, Vector3})"/> has all steps from the empty scene to the
/// beginning of play, in order.
/// </summary>
public static class GameScene
{
    private static GameData game => GameData.Instance;

    public static void Build() => Build(buildGround: null);

    /// <param name="buildGround">Builds the place and returns the player's start; null uses the mission's own city or level.</param>
    public static void Build(Func<LevelController, Vector3>? buildGround)
    {
        // What is played
        if (!StartScenes.HasPlayer())
            return;
        Level.TakeFromEditor(game);
        if (game.run.mission == null) // a faulty level was given up
            game.ChooseMission(0, game.getCampaign().getDefinedMission(1));
        var run = game.run;
        LevelData? authored = null;
        if (buildGround == null && run.levelFilePath != "" && !TryReadLevel(out authored))
            return;

        // The level, those who decide when it ends, and the player, who sleeps until he has a place
        Scenes.WakeAtOnce(); // each step uses what those before it have built
        var level = AddLevel(run);
        var mission = new SceneObject("Mission", added => added.SetActive(run.kind.endsByObjectives))
            .Add<MissionController>(added => added.level = level);
        var liveEvent = run.kind.endsByObjectives ? null : level.sceneObject.Add<LiveEventModeController>(added => added.level = level);
        var player = SquadLeader.Create(level);

        // The place with its objectives
        Chance.Seed(run.seed); // the whole mission follows from this, except for the choice of squad-mates
        if (Launch.seed is { } asked)
            Utils.setRandomSeed((uint)asked); // so that their choice repeats, too
        ChooseDayTime(level, authored);
        SquadLeader.Film(player, blendTime: 0.8f);
        MapGenerator? city = null;
        if (authored != null)
            BuildLevel(level, authored);
        else if (buildGround != null)
            player.transform.position = buildGround(level);
        else
            city = BuildCity(level);
        if (authored == null && liveEvent == null)
            AddCompany(player, interval: 12);
        FillBoxes(isCustomMap: authored != null);
        SquadLeader.Wake(level);
        level.sceneObject.Add<MissionStars>();

        // What the player sees, hears and meets there
        GuideSigns.Create(run);
        MissionDisplay.Create(level, mission);
        if (liveEvent != null)
            ModeDisplay.Create(liveEvent);
        GameplayTutorialManager.Create(level);
        AddSurroundings(level, city);

        // Play. From now on the player can walk, also while he lands. Only the film of a hand-made level holds him for two seconds.
        level.Begin();
        if (liveEvent != null)
            liveEvent.Begin();
        else
            mission.Begin();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false); // memory that was only needed to build the place
    }

    private static LevelController AddLevel(MissionRun run)
    {
        var level = new SceneObject("Level").Add<LevelController>(added => added.run = run);
        level.sky = level.sceneObject.Add<Sky>();
        level.weather = level.sceneObject.Add<Weather>(static weather => weather.enabled = false);
        return level;
    }

    private static void ChooseDayTime(LevelController level, LevelData? authored)
    {
        if (authored != null)
            level.run!.mission.DayTimeConfig = authored.dayTimeConfig;
        var time = level.PickDayTime();
        Lights.areOn = time.AreLampsLit;
        if (time.RainType == RainType.Heavy)
            level.sceneObject.Add<RandomThunderbolts>();
    }

    private static void BuildLevel(LevelController level, LevelData authored)
    {
        var player = level.player!;
        SquadLeader.FilmArrival();
        // If the level opens with a camera shot, its PlayerSpawnerEntity takes away control for two seconds.
        var start = Level.LoadLevel(authored, level).start;
        (player.transform.position, player.transform.rotation) = (start.position, start.rotation);
        if (level.run!.mission.BringsOwnDead) // other levels have all their enemies
            AddCompany(player, interval: float.PositiveInfinity);
        Districts.ReleaseAllBut(Districts.OldTown);
        Outskirts.Surround(authored, player);
        Navigation.Bake(~(1 << Layers.Player));
    }

    private static MapGenerator BuildCity(LevelController level)
    {
        var (run, player) = (level.run!, level.player!);
        List<MapObjective> places = [];
        foreach (var entry in run.mission.ObjectivesData)
        {
            entry.CreateObjective(level);
            places.Add(new MapObjective(entry.Objective.GetRequiredPlacesCount(), entry.Objective.CanSpawnAnywhere,
                entry.Objective.GetObjectiveGameObjects()));
        }
        var district = ChooseDistrict(run);
        level.weather?.depth = district.snow;
        var map = MapGenerator.Build(MapOrder.For(run, district, places));
        player.transform.position = map.start;
        Districts.ReleaseAllBut(district);
        Outskirts.Surround(map, player);
        LiveEventModeController.Instance?.mode?.calculateSpawnerSpawnPoints(map.GetMapRect());
        SquadLeader.Land(player);
        return map;
    }

    /// <summary>
    /// Each chapter has its own district. Missions with a given seed, and events without a district of their own, get the seed's.
    /// </summary>
    private static MapGeneratorPrefabs ChooseDistrict(MissionRun run)
    {
        if (!run.kind.looksLikeChapter)
            return Districts.OfEvent(game.IsSpecialEventInProgress() ? SpecialEvent.scheme?.SwrveSchemeName : null, run.seed);
        return Launch.seed == null ? Districts.All[Districts.OfChapter(run.chapter)] : Districts.Of(run.seed);
    }

    private static void FillBoxes(bool isCustomMap)
    {
        List<CampaignDropBox> boxes = [];
        Scenes.FindAll(boxes);
        for (int i = 0; i < boxes.Count; i++)
            boxes[i].Initialize(i, isCustomMap);
    }

    /// <summary>Adds the mission's sounds, and the enemies who come for the player wherever he is.</summary>
    private static void AddSurroundings(LevelController level, MapGenerator? city)
    {
        var (run, streets) = (level.run!, level.sceneObject);
        if (city != null)
            streets.Add<CityEnemySpawner>(residents => residents.area = city.GetMapRect());
        streets.Add<SquadCall>(call => call.mission = run.number);
        streets.Add<LevelMusic>(Music.Provide);
        streets.Add<AmmoDropOnDeathHandler>();
        streets.AddChild("Distance", ZombieVoices.AddDistant);
        streets.AddChild("Murmur", ZombieVoices.AddMurmur);
        if (!run.kind.endsByObjectives)
            return;
        streets.Add<EarlyWaves>();
        foreach (var kind in run.mission.EasyModeWeights)
            EnemyConfig.Reserve(kind.EnemyId, 3); // chance may draw more of a kind than its share
    }

    /// <summary>
    /// Adds a spawner that sends a few enemies after the player, wherever he is, every <paramref name="interval"/> seconds, or earlier when
    /// no others are left.
    /// </summary>
    private static void AddCompany(SceneObject player, float interval) => player.Add<PlayerEnemySpawner>(spawner =>
    {
        spawner.spawnRadius = 16;
        spawner.spawnerSettings = new() { MaxEnemiesCount = 6, EnemiesPerWaveCount = 3, WaveInterval = interval };
        spawner.SetSpawnerActive(game.missions.highest >= 0 || GameData.swrveSkipBasicTutorial); // the first lessons need peace
    });

    /// <summary>Reads the mission's hand-made level. If it can't be played, shows a message and returns to the menu.</summary>
    private static bool TryReadLevel(out LevelData? level)
    {
        level = null;
        try
        {
            level = Level.LoadLevelData(game.run.levelFilePath);
            return true;
        }
        catch (Exception fault) when (fault is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            Debug.LogWarning($"The level {game.run.levelFilePath} can't be played. {fault.Message}");
            game.ForgetMission(); // players without a menu get a generated city instead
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
}
