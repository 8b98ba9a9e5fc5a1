/*
 * Drives the developer console as a user would, by running lines and reading the answers in its
 * log. Most tests call StartFight first, because many commands need a running mission with a
 * player. Some then check the answer, others the state of the game or that play can go on.
 * Commands also change settings that outlive a test, which Dispose puts back.
 */
using Grimsquad.Combat;
using Grimsquad.Devtools;
using Grimsquad.Missions;

namespace Grimsquad.Tests.Devtools;

/// <summary>Runs every command in the middle of a fight, with good, missing and silly arguments.</summary>
public sealed class CommandTests : WholeGameFixture
{
    /// <summary>
    /// Covers empty input, signs, words, numbers at and beyond the limits of int, fractions, two
    /// and three values, markup and the name of a real object.
    /// </summary>
    private static readonly string[] Silly = ["", " ", "1", "-1", "on",
        "abc", "999999999999", "2147483647", "-2147483648", "1.5", "NaN", "A 5", "3 2", "0 0 0", "%$§ <b>", "Player"];

    /// <summary>
    /// Taken from the command book, so a new command is tested without an entry here.
    /// </summary>
    public static TheoryData<string> Names => [.. CommandBook.all.Select(static command => command.name)];

    /// <summary>
    /// Each access wakes the console, so reading the property and dropping the result is a step of
    /// its own in some tests.
    /// </summary>
    private static KxConsole console => KxConsole.WakeUp();

    /// <summary>
    /// Holds the answer to a command only until something else is logged, so read it before running
    /// frames.
    /// </summary>
    private static string lastAnswer => console.log.messages[^1].text;

    /// <summary>Resets global state for the other tests.</summary>
    public override void Dispose()
    {
        // The settings are reset through the console, so this has to happen before the base class
        // cleans up.
        foreach (string line in (string[])["setMeshMerging 1", "setPortionMerge false", "setShadows 1", "setFPS 0", "setHighQualityCmd"])
            console.Run(line);
        Utils.usesLocalTime = false;
        base.Dispose();
    }

    /// <summary>Starts a mission without a city, which is quick.</summary>
    private static void StartFight(string scene = "Plain")
    {
        Start();
        GameScenes.Register();
        Scenes.Load(scene);
        RunFrames(3);
        // The level controller may appear before the fight runs. Commands that act on the player
        // need both the running game and an active player.
        RunUntil(static () => LevelController.Instance is { gameRunning: true, player.activeInHierarchy: true });
        _ = console;
        RunFrames(2);
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void NoArgumentBreaksTheGame(string command)
    {
        StartFight();
        foreach (string args in Silly)
        {
            console.Run($"{command} {args}");
            // Looks through the whole log, so a failure logged in the two frames after the
            // previous line is found too.
            Assert.All(console.log.messages, static line => Assert.DoesNotContain(" failed: ", line.text));
            RunFrames(2);
        }
        // A command may have stopped or slowed time. At normal speed, one more second brings out
        // effects that come late.
        Time.scale = 1;
        RunFrames(60);
    }

    [Fact]
    public void MissionsWonOnPaperLeaveNoLessonOpen()
    {
        Start();
        game.missions.WinFirst(2);
        console.Run("unlockLevelsCmd 6");
        // Six missions come on top of the two already won.
        Assert.Equal((8, true), (game.missionsWon, game.lessons.areBasicsDone));
    }

    [Fact]
    public void AMissionCanStillBeWonAfterEveryOtherCommand()
    {
        // These are kept out of the loop below. Several leave the mission, end it or kill the
        // player, after which there would be nothing left to win. Names are compared by case, so
        // they have to be spelt as in the command book.
        string[] ending =
        [
            "loadScene", "startMission", "loadLevelCmd", "resetProfileCmd", "resetProgress", "unlockLevelsCmd", "UnlockMost", "setLangCmd",
            "restoreProfile", "killPlayerCmd", "debugEndGameCmd",
            "completeMission", "completeObjective", "showRewardVideo", "showInterstitialVideo", "nativePopup1", "nativePopup2",
            "delayedNativePopup1", "delayedNativePopup2",
        ];
        GameScenes.Register();
        _ = console;
        Scenes.Load(SceneNames.First); // leads a new player into the first mission
        RunUntil(static () => LevelController.Instance is { gameRunning: true, player.activeInHierarchy: true });
        foreach (var command in CommandBook.all.Where(command => !ending.Contains(command.name)))
        {
            // No argument, a plain number, an object with a switch, and two numbers reach the
            // different kinds of commands. "Player off" can switch off the player himself.
            foreach (string args in (string[])["", "1", "Player off", "2 2"])
                Run($"{command.name} {args}");
        }
        // The loop may have left the player, the camera or the animations switched off. They have
        // to be back before the mission can go on.
        foreach (string line in (string[])["enableObjectsByName Player", "turnOnAnimationsCmd", "turnOnCameraCmd", "setTimeScaleInf",
            "godModeCmd 1", "ToggleUI"])
            console.Run(line);
        RunSeconds(5);
        LevelController.Instance!.togglePause!(); // commands go through a pause
        RunFrames(2);
        Scenes.Find<DebugCanvasHandler>()!.completeMissions();
        Assert.Equal("The mission is won", lastAnswer);
        // The answer comes at once, but the summary only after some more play.
        PlayUntil(static () => LevelController.Instance!.summary != null);
        Assert.True(LevelController.Instance!.summary!.isWon);

        static void Run(string line)
        {
            console.Run(line);
            Assert.DoesNotContain(" failed: ", lastAnswer);
            RunFrames(1);
        }
    }

    /// <summary>
    /// The rows show how lenient commands are. Names ignore case, and so does the letter of a key.
    /// Some commands read "abc" as 0 or keep a usable value, while addTickets refuses "x" with an
    /// explanation. For god mode, no argument, "on" and +2 all mean on and -1 means off, but -1
    /// switches the numbers over the player on.
    /// </summary>
    [Theory]
    [InlineData("addGemsCmd 500", "You have 500 gems")]
    [InlineData("ADDGEMSCMD 500", "You have 500 gems")]
    [InlineData("addGemsCmd abc", "You have 0 gems")]
    [InlineData("addKeysCmd b 5", "You have 5 keys B")]
    [InlineData("addKeysCmd b", "This takes a letter and a number, such as B 5.")]
    [InlineData("addKeysCmd D 5", "There are keys A, B and C, but no D.")]
    [InlineData("addTickets x", "This takes a whole number, not \"x\".")]
    [InlineData("setSelectedCharacter -4", "AssaultRifle")]
    [InlineData("godModeCmd", "God mode is on")]
    [InlineData("godModeCmd on", "God mode is on")]
    [InlineData("godModeCmd +2", "God mode is on")]
    [InlineData("godModeCmd -1", "God mode is off")]
    [InlineData("showPlayerDamageCmd -1", "Numbers over you are on")]
    [InlineData("setTimeScale 0.5", "Time runs at 0.5")]
    [InlineData("camFovCmd abc", "The camera sees 35°")]
    [InlineData("setDamageCmd abc", "Your weapon does 0 damage")]
    [InlineData("registerAchievementOfferIndex 13", "Offers wait for nothing")]
    [InlineData("memrem addGemsCmd", "\"addGemsCmd\" is not saved.")]
    [InlineData("adgemsCmd 5", "There is no adgemsCmd. addGemsCmd?")]
    public void ACommandAnswersWithTheNewState(string line, string answer)
    {
        StartFight();
        console.Run(line);
        // This command is judged by the character it selects, not by its answer. A negative number
        // still has to end in a valid choice.
        if (line.StartsWith("setSelectedCharacter", StringComparison.Ordinal))
            Assert.Equal(CharacterIds.CHARACTER_ASSAULT_RIFLE, player.selectedCharacterId);
        else
            Assert.Equal(answer, lastAnswer);
    }

    [Fact]
    public void StarsAreLitMissionByMission()
    {
        StartFight();
        // Missions hold three stars and are filled in order: four stars are all of mission 0 and
        // the first of mission 1.
        console.Run("addStarsCmd 4");
        Assert.True(Has(0, 0));
        Assert.True(Has(0, 1));
        Assert.True(Has(0, 2));
        Assert.True(Has(1, 0));
        Assert.False(Has(1, 1));
        // The first number is the stars, the second the mission counted from 1. Five is capped at
        // three, so the mission with index 1 is filled up and the count is 3 + 3 = 6.
        console.Run("setStarsOnMissionCmd 5 2");
        Assert.Equal((6, true, false), (game.stars.count, Has(1, 2), Has(2, 0)));

        static bool Has(int mission, int star) => game.stars.Has(mission, star);
    }

    [Fact]
    public void GodModeProtectsFromASpawnedHorde()
    {
        Launch.count = 0;
        StartFight("Yard");
        // The value is static, so it is put back as soon as the scene has started.
        Launch.count = null;
        console.Run("godModeCmd 1");
        console.Run("spawnZombies 4");
        Assert.Equal("0 are on their way", lastAnswer);
        console.Run("spawnZombies 12");
        Assert.Equal("12 are on their way", lastAnswer);
        var health = Fight.leader!.Get<HealthHandler>()!;
        float before = health.getHealth();
        // Eight seconds give the horde time to reach the player and strike.
        RunSeconds(8);
        Assert.Equal(before, health.getHealth());
        console.Run("killPlayerCmd");
        Assert.Equal("You can't be hurt now", lastAnswer);
        // Without protection the same command has to kill. This shows that god mode was what kept
        // the player alive.
        console.Run("godModeCmd 0");
        RunFrames(2);
        console.Run("killPlayerCmd");
        Assert.True(health.isDead());
    }

    [Fact]
    public void TheReloadCheatSkipsReloading()
    {
        StartFight();
        console.Run("reloadCmd 1");
        var magazine = Fight.leader!.Get<AmmoHandler>()!;
        PlayUntilLanded();
        Input.Set(PointerButton.Left, true);
        for (int i = 0; i < 600; i++)
        {
            RunFrames(1);
            Assert.False(magazine.IsReloading);
            // The count of shots in a row may not climb as it would while a magazine empties.
            Assert.InRange(magazine.GetConsequentShotNumber(), 0, 1);
        }
        // Proves that shots were fired, as the loop would also pass with a silent gun.
        Assert.False(game.run.withoutShootingFromGun);
    }

    [Fact]
    public void TheProfileFromBeforeTheConsoleCanBeRestored()
    {
        StartFight();
        // These coins don't come from the console, so they belong to the profile that is restored.
        // Two commands follow, and the copy has to date from before the first: one made before the
        // second would hold 1070 coins.
        game.purse.coins.Add(70, "");
        console.Run("addCoinsCmd 1000");
        console.Run("UnlockMost");
        RunFrames(2);
        console.Run("restoreProfile");
        Assert.Equal((70, 0), (game.purse.coins.amount, game.purse.gems.amount));
        // Restoring uses up the saved profile, so a second attempt has nothing to bring back.
        console.Run("restoreProfile");
        Assert.Equal("The console has changed nothing in this profile.", lastAnswer);
    }

    /// <summary>
    /// Words such as "horde" or "slow" don't occur in the command's name, so the search has to know
    /// more than names. "adtok" stands for shortened typing.
    /// </summary>
    [Theory]
    [InlineData("gems", "addGemsCmd")]
    [InlineData("give gems", "addGemsCmd")]
    [InlineData("horde", "spawnZombies")]
    [InlineData("slow", "setTimeScale")]
    [InlineData("invincible", "godModeCmd")]
    [InlineData("adtok", "addTokensCmd")]
    [InlineData("god", "godModeCmd")]
    [InlineData("memadd", "addRedisConsoleCommand")]
    public void AWordFindsTheMatchingCommand(string typed, string meant)
    {
        List<Command> found = [];
        CommandFinder.Find(typed, found);
        // Only the first result counts, so this tests the ranking: other matches may follow it.
        Assert.Equal(meant, found[0].name);
    }
}
