/*
 * Checks that the player's profile is written, read back and rescued when it is damaged. Several
 * tests change the player or the purse, let a frame or finalSavePlayerData store the profile, and
 * start the game again to compare what was read. The profile is a text in Preferences under
 * "profile", and Preferences keeps its files in the fixture's folder. Damage has to be in place
 * before a start, because the flags in GameSession tell how that start's loading went. Tests that
 * alter the files call World.Reset before and Preferences.Reload after it, so that the next start
 * reads the altered files.
 */
using System.Text;
using System.Text.RegularExpressions;
using Grimsquad.Combat;
using Grimsquad.Missions;
using Grimsquad.Screens;
using Grimsquad.Shop;

namespace Grimsquad.Tests.State;

public sealed class SavingTests : WholeGameFixture
{
    [Fact]
    public void WithoutANetworkTheGameStartsAndSaves()
    {
        Start();
        RunFrames(2);
        // Name and id are noted before the restart, since they must come back from the save and
        // not be made anew.
        string name = player.playerName, id = player.playerid;
        game.purse.coins.Add(70, "test");
        game.savePlayerData(false);
        // savePlayerData only asks for a save, so a frame has to end before the restart or the 70
        // coins would be lost.
        RunFrames(1);

        Restart();
        Assert.Equal((name, id, 70, 1), (player.playerName, player.playerid, player.coins, player.sessionCount));
        Assert.Equal(2, SaveManager.Played);
        Assert.InRange(player.firstGameOpenTimestamp, DateTimeOffset.UtcNow.ToUnixTimeSeconds() - 60,
            DateTimeOffset.UtcNow.ToUnixTimeSeconds());
    }

    [Fact]
    public void ASaveIsWrittenOnceAtTheEndOfTheFrame()
    {
        Start();
        // Five frames let the saves of the start itself pass. Otherwise one of them could change
        // the text that is compared below.
        RunFrames(5);
        string before = Saved();
        game.purse.gems.Add(5, "test");
        for (int i = 0; i < 10; i++)
            game.savePlayerData(true);
        // Ten requests and a changed purse have not touched the stored text yet, because writing
        // waits for the end of the frame.
        Assert.Equal(before, Saved());
        RunFrames(1);
        string after = Saved();
        Assert.NotEqual(before, after);
        // Further frames without a change must leave the text alone, so no request may be left
        // over from the ten.
        RunFrames(5);
        Assert.Equal(after, Saved());
    }

    [Fact]
    public void AChangeIsSavedByItself()
    {
        Start();
        RunFrames(5);
        string before = Saved();
        game.recordDeath(); // totals of play wait for the next save
        RunFrames(2);
        Assert.Equal(before, Saved());
        // The purse asks for a save on its own, with no call of savePlayerData. That save takes
        // the waiting death along, which is why totalDeaths is 1 below.
        game.purse.coins.Add(70, "test");
        RunFrames(1);
        var saved = ProfileText.Read(Preferences.GetString(LocalSave.Key));
        Assert.Equal((70, 1), (saved.coins, saved.totalDeaths));
    }

    [Fact]
    public void TheProfileCountsWholeSecondsOfPlay()
    {
        Start();
        RunFrames(2);
        // Saving first gives a known base, so that the seconds below are counted from here.
        game.finalSavePlayerData();
        long before = player.applicationTotalRunningTime;
        RunSeconds(2.7f);
        Assert.Equal(before + 2, game.GetApplicationRunningTime());
        // Saving at 2.7 seconds stores 2 but must not drop the other 0.7. With 0.5 more the sum is
        // 3.2, so 3 is expected below; a count begun anew at the save would still give 2.
        game.finalSavePlayerData();
        Assert.Equal(before + 2, player.applicationTotalRunningTime);
        RunSeconds(0.5f);
        Assert.Equal(before + 3, game.GetApplicationRunningTime());
    }

    [Fact]
    public void ADamagedProfileIsReportedFirst()
    {
        // The bad text must be stored before the first scene loads. The scenes are loaded here
        // without Start, so that the test can look at the loading scene in between.
        Preferences.SetString("profile", "garbage");
        GameScenes.Register();
        Scenes.Load(SceneNames.First);
        RunSeconds(3);
        // After three seconds the game still waits in the loading scene, and only the Enter key
        // below lets it go on.
        Assert.Equal(SceneNames.Loading, Scenes.active.name);
        Input.Set(Key.Enter, true);
        RunUntil(() => Scenes.active.name == SceneNames.Game);
        Assert.Equal("garbage", Preferences.GetString("profile.broken"));
    }

    [Fact]
    public void AProfileThatIsTooLargeToSaveIsReported()
    {
        Start();
        RunFrames(2);
        // One id of 1 << 24 = 16,777,216 characters makes the profile too large to be written.
        player.seenSpecialOfferIds.Add(new string('x', 1 << 24));
        Assert.Throws<ArgumentException>(game.finalSavePlayerData);
        // The exception reaches the caller, and the failure is also remembered until somebody asks
        // for it. Once the list is empty the same save succeeds and there is nothing left to
        // report.
        Assert.True(game.TakeSaveFailure());
        player.seenSpecialOfferIds.Clear();
        game.finalSavePlayerData();
        Assert.False(game.TakeSaveFailure());
    }

    /// <summary>
    /// Both ways of leaving are tried, from the running game and from the screen after a defeat,
    /// since the warning has to appear on either.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void LeavingTheGameWarnsIfProgressCannotBeSaved(bool isAfterDefeat)
    {
        if (isAfterDefeat)
        {
            StartFirstMission();
            PlayUntilLanded();
            // A hit of 10000 defeats the player at once, and the failure screen follows some
            // frames later.
            LevelController.Instance!.player!.Get<HealthHandler>()!.getHit(new Hit(10000));
            RunUntil(static () => Scenes.Find<FailureScreenHandler>() != null);
        }
        else
            Start();
        RunFrames(2);
        Assert.True(World.mayClose!());
        // A folder with the name of the file that a save writes makes the save fail. The check
        // before it shows that closing was allowed as long as saving worked.
        string block = folder.File("preferences.json.new");
        Directory.CreateDirectory(block);
        game.purse.coins.Add(70, "test");
        RunFrames(1);
        // The first attempt to close is refused and brings up the question. A second attempt is
        // let through, so nobody is locked in by a save that keeps failing.
        Assert.False(World.mayClose());
        Assert.Contains(FindAll<Text>(), static text => text.text == Localizer.text("SAVE_FAILED_TITLE"));
        Assert.True(World.mayClose());
        Press(Key.Escape); // the player stays
        RunFrames(2);
        ConnectionNotices.AskToQuit();
        Assert.True(World.mayClose()); // the question is on the screen already
        Directory.Delete(block);
        // The failed saves were provoked and have logged errors, which would otherwise make the
        // fixture fail the test.
        errors.RemoveAll(static error => error.StartsWith("The settings could not be saved"));
    }

    [Fact]
    public void ASecondGameDataRemovesItself()
    {
        Start();
        var first = game;
        // The second GameData must give way to the first, which holds the running game's state.
        // Two frames leave time for its removal.
        new SceneObject("GameData").Add<GameData>();
        RunFrames(2);
        Assert.Same(first, game);
        Assert.Single(FindAll<GameData>());
    }

    /// <summary>Profile, play money and settings are restored together.</summary>
    [Theory]
    [InlineData("zeros")]
    [InlineData("cut off")]
    [InlineData("a wrong bit in the till")]
    [InlineData("a wrong profile in a file without a checksum")]
    [InlineData("gone")]
    public void ThePreviousSaveReplacesADamagedOneCompletely(string damage)
    {
        Start();
        RunFrames(2);
        string file = folder.File("preferences.json");
        int left = Vouchers.left;
        // Save number n leaves 10 * n coins, 100 * n vouchers spent and SignDay n. The last save
        // thus holds 30, 300 and 3, the one before it 20, 200 and 2, and a mixture of both would
        // be noticed.
        for (int save = 1; save <= 3; save++)
        {
            Vouchers.Pay(Vouchers.Order("Coins", 100, isMonthly: false));
            game.purse.coins.Add(10, "test");
            SaveManager.SignDay = save;
            game.finalSavePlayerData();
        }
        byte[] whole = File.ReadAllBytes(file);
        // The place of the till's key in the file. The damage below is done 60 bytes behind its
        // start, so that everything before that point stays as it was.
        int till = whole.AsSpan().IndexOf("Publisher.PlayMoney"u8);
        World.Reset();
        File.Delete(file);
        // The last kind of damage puts an "A" before the profile's text and cuts the checksum out.
        // No checksum can give it away then, so the profile itself has to be found unreadable.
        if (damage == "zeros")
            File.WriteAllBytes(file, new byte[whole.Length]);
        else if (damage == "cut off")
            File.WriteAllBytes(file, whole[..(till + 60)]);
        else if (damage == "a wrong bit in the till")
            File.WriteAllBytes(file, [.. whole[..(till + 60)], (byte)(whole[till + 60] ^ 1), .. whole[(till + 61)..]]);
        else if (damage != "gone")
            File.WriteAllText(file,
                Regex.Replace(Encoding.UTF8.GetString(whole).Replace("\"profile\": \"", "\"profile\": \"A"), ",\\s*\"checksum.*", ""));

        Preferences.Reload();
        Start();
        // All three values must come from the second save, also where only the till or only the
        // profile was damaged.
        Assert.Equal((20, left - 200, 2), (player.coins, Vouchers.left, SaveManager.SignDay));
        Assert.Equal((true, false), (game.GameSession.WasProfileRestored, game.GameSession.WasProfileUnreadable));
        RunFrames(2);
        Restart();
        // The restored state has been saved again by now, so the next start is an ordinary one and
        // reports nothing.
        Assert.Equal((20, false), (player.coins, game.GameSession.WasProfileRestored));
    }

    [Fact]
    public void AnUnreadableProfileIsKeptAside()
    {
        Preferences.SetString("profile", "garbage");
        Start();
        RunFrames(3);
        Assert.True(game.GameSession.WasProfileUnreadable);
        Assert.Equal("garbage", Preferences.GetString("profile.broken"));

        // The report is made only once, but the text that was set aside stays available after
        // another start.
        Restart();
        Assert.Equal((false, "garbage"), (game.GameSession.WasProfileUnreadable, Preferences.GetString("profile.broken")));
    }

    [Fact]
    public void AProfileOfALaterVersionIsKeptAside()
    {
        // The numbers 999 and 99 stand for values that this version does not know. Such an item
        // must yield no rewards instead of stopping the game.
        var unknown = new ShopItem { character = (CharacterIds)999, KeysType = (CurrencyKeyDropdown)99, KeysAmount = 5 };
        var purchase = new Purchase { isPaid = true, offer = new() { ShopItems = [unknown] } };
        string later = ProfileText.Write(new PlayerData { saveDataVersion = 99, coins = 5, openPurchases = [purchase] });
        Preferences.SetString("profile", later);
        Start();
        // What can be understood is still used, here the 5 coins, while the untouched text is kept
        // under a key of its own.
        Assert.Equal((true, 5), (game.GameSession.WasProfileOfLaterVersion, player.coins));
        Assert.Empty(player.openPurchases[0].offer.ShopItems[0].ToRewards());
        RunFrames(2);
        Restart();
        Assert.Equal((false, later), (game.GameSession.WasProfileOfLaterVersion, Preferences.GetString("profile.ofLaterVersion")));
    }

    [Fact]
    public void FilesWithoutAProfileAreKeptAndReported()
    {
        Start();
        Assert.False(game.GameSession.WasProfileUnreadable); // a new player has lost nothing
        // Two saves are needed so that the previous file exists beside the current one.
        for (int save = 0; save < 2; save++)
        {
            game.purse.coins.Add(10, "test");
            game.finalSavePlayerData();
        }
        World.Reset();
        // The profile's line and the checksum are cut out of both files. Neither file can then
        // serve as a replacement for the other.
        foreach (string file in (string[])["preferences.json", "preferences.previous.json"])
            File.WriteAllText(folder.File(file),
                Regex.Replace(File.ReadAllText(folder.File(file)), "\"profile\": .*|,\\s*\"checksum.*", ""));
        Preferences.Reload();
        Start();
        // The coins are 0 as for a new player, but files were there, so this counts as a loss and
        // both are kept under names with "broken-1".
        Assert.Equal((0, true), (player.coins, game.GameSession.WasProfileUnreadable));
        Assert.Equal(2, Directory.GetFiles(folder.path, "preferences*broken-1.json").Length);
        RunFrames(2);
        Restart();
        Assert.False(game.GameSession.WasProfileUnreadable);
    }

    [Fact]
    public void AnImportedSaveMustBeComplete()
    {
        Start();
        game.purse.coins.Add(5, "test");
        game.finalSavePlayerData();
        string rich = game.getPlayerDataAsBase64();
        game.resetPlayerProgress();
        Assert.Equal(0, player.coins);

        // Without its last 40 characters the text must be refused as a whole, leaving the emptied
        // profile as it is.
        game.setPlayerDataFromBase64(rich[..^40]);
        Assert.Equal(0, player.coins);
        game.setPlayerDataFromBase64(rich);
        // The import is stored at once, without a frame in between, and the stored text is exactly
        // the imported one.
        Assert.Equal((5, rich), (player.coins, Saved()));
    }

    [Fact]
    public void ClearingTheProfileKeepsThePlayersId()
    {
        Start();
        string id = player.playerid;
        game.SetPlayerLanguage("de");
        game.purse.coins.Add(5, "test");
        game.ClearPlayerData();
        RunFrames(1);
        // Coins and language fall back to those of a new player, and only the id is carried over.
        Assert.Equal((0, "en", id), (player.coins, game.GetPlayerLanguage(), player.playerid));
    }

    [Fact]
    public void ThePlayerCanReadTheSavedProfile()
    {
        using var output = new StringWriter();
        using var problems = new StringWriter();
        // Nothing has been saved before the first start, so the report fails and names the folder
        // in which it looked.
        Assert.False(ProfileReport.Write(output, problems));
        Assert.Contains(folder.path, problems.ToString());

        Start();
        RunFrames(1);
        Assert.True(ProfileReport.Write(output, problems));
        Assert.Equal(player.playerName, Json.Read<PlayerData>(output.ToString()).playerName);
    }

    /// <summary>
    /// Reads the stored text and not the player in memory, so a comparison shows whether a save has
    /// really happened.
    /// </summary>
    private static string Saved() => Preferences.GetString("profile");

    private static List<T> FindAll<T>() where T : class
    {
        List<T> found = [];
        Scenes.FindAll(found);
        return found;
    }
}
