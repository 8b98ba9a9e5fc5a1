/*
 * Follows level data from raw bytes to a playable scene: the bundled level must survive reading
 * and writing, malformed bytes must be refused, and faulty, odd or edited levels must lead to a
 * defined state of the run. The tests that enter the game scene choose the level first, then
 * register and load the scenes, and look at the result after a few frames. Smaller records, such
 * as spawner settings, are checked by writing, reading and writing them again.
 */
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Enemies;
using Grimsquad.Mapgen;
using Grimsquad.Missions;
using Grimsquad.Screens;

namespace Grimsquad.Tests.Mapgen;

public sealed class LevelTests : GameFixture
{
    private static LevelData Read(byte[] bytes)
    {
        // The size is given beside the array, because a ByteBuffer may hold a longer array than it
        // has content.
        var file = new ByteBuffer { buffer = bytes, size = bytes.Length };
        return LevelData.Read(file);
    }

    /// <summary>
    /// The spread makes a new array at each use, so a test can change its bytes without touching
    /// the loaded resource or another test's copy.
    /// </summary>
    private static byte[] MarketDay => [.. Resources.Load<byte[]>("MarketDay")!];

    [Fact]
    public void ALevelSurvivesItsFile()
    {
        var level = Level.LoadLevelData("MarketDay");
        var file = level.Write();
        // The array is cut at size before the comparison, as spare room behind the content isn't
        // part of the file.
        Assert.Equal(MarketDay, file.buffer[..file.size]);
        Assert.Equal(Atmosphere.Day, level.dayTimeConfig.Air);
        // The level holds 3 boxes, and an empty name counts as 0 instead of throwing.
        Assert.Equal((3, 0), (Level.GetCampaignDropBoxesCount("MarketDay"), Level.GetCampaignDropBoxesCount("")));
    }

    [Fact]
    public void ALevelTellsItsTasksInTheirOrder() =>
        Assert.Equal(["Pack medicine in the circle", "Kill the giant", "Stay in the landing zone"],
            Level.FindObjectives("MarketDay").Select(static task => task.Describe()));

    [Fact]
    public void FilesThatAreNoLevelsAreRefused()
    {
        // Two separate copies, each with one changed byte near the start: index 2 in the first and
        // index 3 in the second. So each of the two bytes has to be checked by itself.
        byte[] other = MarketDay, old = MarketDay;
        (other[2], old[3]) = ((byte)'L', 2);
        foreach (byte[] bytes in (byte[][])[[], [1, 2, 3], other, old])
            Assert.Throws<InvalidDataException>(() => Read(bytes));
        // Here the start of the file is in order and its last byte is missing, so reading gets
        // under way and fails with another exception than a file that is no level.
        Assert.Throws<EndOfStreamException>(() => Read(MarketDay[..^1]));
    }

    [Fact]
    public void AFaultyLevelShowsANoticeInsteadOfHalfAMap()
    {
        string file = folder.File("faulty");
        // The last 30 bytes are cut off, so the fault shows up after reading has begun.
        File.WriteAllBytes(file, MarketDay[..^30]);
        game.ChooseLevel(new() { levelFilename = file }, 0);
        GameScenes.Register();
        Scenes.Load(SceneNames.Game);
        RunFrames(5);
        Assert.True(Scenes.Find<PopupHandler>() is { isOpen: true });
        // A popup alone wouldn't do: a controller left behind would mean that a part of the level
        // had been started.
        Assert.Null(LevelController.Instance);
        Assert.Equal("", game.run.levelFilePath); // players without a menu get a city instead
    }

    [Fact]
    public void AnUnusualButValidLevelCanBePlayed()
    {
        var level = Level.LoadLevelData("MarketDay");
        // From here the level is made odd in ways that must not stop it: a far origin, an object
        // scaled to nothing, a second player spawner and two more prefab names.
        level.mapOriginX = -30000;
        level.objects[0] = level.objects[0] with { scale = Vector3.Zero };
        // An entity's entityId is an index into entityPrefabFilenames. Further names therefore go
        // to the end of the list, where they leave the earlier indices as they were.
        level.entities = [.. level.entities,
            level.entities.First(entity => level.entityPrefabFilenames[entity.entityId] == Level.PlayerSpawner) with { positionX = 50 }];
        (level.tilePrefabFilenames, level.entityPrefabFilenames) =
            ([.. level.tilePrefabFilenames, ""], [.. level.entityPrefabFilenames, "Nobody"]);
        string file = folder.File("large");
        level.Write().SaveBuffer(file);
        game.ChooseLevel(new() { levelFilename = file }, 0);
        GameScenes.Register();
        Scenes.Load(SceneNames.Game);
        RunFrames(5);
        var player = Fight.leader!;
        Assert.True(player.activeInHierarchy);
        // The range ends below the 50 that the added spawner was given.
        Assert.InRange(player.transform.position.X, 0, 40);
    }

    /// <summary>The sticks and the camera must agree on which way is ahead.</summary>
    [Theory]
    [InlineData(-45, -12.5f, -12.5f)]
    [InlineData(-90, -18.5f, -0.5f)]
    public void TheCameraAndTheSticksAgreeOnDirections(float angle, float x, float z)
    {
        game.ChooseLevel(new() { levelFilename = "MarketDay", JoystickMoveAngle = angle }, 0);
        // Film is called directly with a bare object, so the rig gets its offset from the chosen
        // level's angle without a game scene being loaded.
        SquadLeader.Film(new SceneObject("Player"));
        var rig = Scenes.Find<CameraRig>()!;
        Assert.Equal((x, z), (rig.followOffset.X, rig.followOffset.Z));
    }

    [Fact]
    public void SpawnersKeepTheirSettings()
    {
        var settings = new CustomMapSpawnerData
        {
            CustomWaves = [new([new(EnemyIds.ENEMY_ZOMBIE_RUNNER, 3, EnemyMode.Elite)], 4, true)],
            LocalWeightedEnemies = [new(EnemyIds.ENEMY_ZOMBIE_PUNK, 2, true)],
            SpawningOffset = new(1, -2), ActivationMode = SpawnerActivation.ObjectiveStarted,
            ObjectiveIndex = 2, WavesSettings = new(3, -1, 5),
        };
        // The written forms are compared, as collections inside the settings would usually compare
        // by reference and differ after reading.
        Assert.Equal(settings.Write(), CustomMapSpawnerData.Read(settings.Write()).Write());
        // A step of 1e-20 isn't zero, so a check against zero alone would let it pass.
        Assert.Throws<InvalidDataException>(() => CustomMapSpawnerData.Read((settings with { AngleStep = 1e-20f }).Write()));
        var hunt = new KillEliteEnemySpecificData(EnemyIds.ENEMY_ZOMBIE_RUNNER, new PackEnemy(EnemyIds.ENEMY_ZOMBIE_PUNK, 3));
        Assert.Equal(hunt.Write(), KillEliteEnemySpecificData.Read(hunt.Write()).Write());
        Assert.Throws<InvalidDataException>(() => KillEliteEnemySpecificData.Read((hunt with { EliteId = EnemyIds.ENEMY_NONE }).Write()));
        // Comparisons with NaN are false, so a size check that merely asks whether the value is
        // too small would miss it.
        Assert.Throws<InvalidDataException>(() => FloorColliderEntity.Read(FloorColliderEntity.Write(float.NaN, 1)));
    }

    [Fact]
    public void AnEditedLevelIsPlayedOnce()
    {
        File.WriteAllBytes(folder.File("working_level"), MarketDay);
        game.ChooseLevel(new() { levelFilename = "TheBell" }, 0);
        Level.Edit();
        Scenes.Add("Workshop", static () => { });
        Scenes.Load("Workshop");
        RunFrames(2);
        // The first call after Level.Edit puts the working level in place of the chosen one and
        // uses up that request. The second call below finds none, so TheBell stays.
        Level.TakeFromEditor(game);
        Assert.Equal(Level.workingLevel, game.run.levelFilePath);
        RunFrames(1);
        game.ChooseLevel(new() { levelFilename = "TheBell" }, 0);
        Level.TakeFromEditor(game);
        Assert.Equal("TheBell", game.run.levelFilePath);
    }

    [Fact]
    public void ObjectivesAreDoneInOrderAndEnemiesWait()
    {
        game.ChooseLevel(game.campaignConfig.GetMissionConfig(0)!, 0);
        Scenes.Add(SceneNames.Game, () => { });
        GameScenes.Register();
        _ = new SceneObject("LevelInfo", info => info.Add<LevelInfo>());
        Scenes.Load(SceneNames.Game);
        RunFrames(5);
        var mission = game.run.mission;
        Assert.Equal(["OBJECTIVE_MEDICINE", "OBJECTIVE_GIANT", "OBJECTIVE_LANDING_ZONE"],
            mission.ObjectivesData.Select(entry => entry.Objective.ObjectiveName));
        // Each pair holds two indices into ObjectivesData, and the second waits for the first.
        // Together they make a chain: medicine, giant, landing zone.
        Assert.Equal([new(0, 1), new(1, 2)], mission.ObjectivesDependencies);
        // After five frames the number must be exactly 10: the enemies of later objectives haven't
        // been spawned yet.
        Assert.Equal(10, SpawnerUtils.EnemiesSpawnedCount);
        Assert.InRange(Fight.leader!.transform.position.Z, 500, 505);
        Assert.Equal(0, Scenes.Find<Level>()!.MoveGround(-1)); // the ground is merged, so that none of it can move
    }
}
