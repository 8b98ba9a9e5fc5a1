/*
 * Starts the whole game against a loopback publisher and checks which profile wins: the device's,
 * the publisher's or one that was replaced earlier. A test first prepares the saved preferences
 * and the publisher's answers, then starts the game, and runs frames until a request or a notice
 * shows up. Notices stands in for the popups and records their callbacks, so that a test can
 * answer as the player would. The order matters, because the start reads the preferences and the
 * server's settings.
 */
namespace Grimsquad.Tests.State;

/// <summary>Tests the profile on the device and at a publisher across a network.</summary>
public sealed class CloudTests : WholeGameFixture
{
    private sealed class Notices : IConnectionNotices
    {
        public Action? retry, goOn;
        public string? message;
        public (Action keep, Action replace)? choice;

        /// <summary>
        /// The question is only recorded. The game goes on waiting until the test calls one of the
        /// two actions.
        /// </summary>
        public void AskWhichCounts(PlayerData own, PlayerData publishers, Action keep, Action replace) => choice = (keep, replace);

        public void ShowRetryPopup(Action retry, Action? goOn) => (this.retry, this.goOn) = (retry, goOn);
        public void ShowNotifyPopup(string message) => this.message = message;
    }

    private readonly Notices _notices = new();

    public CloudTests() => ProfileSync.notices = _notices;

    public override void Dispose()
    {
        // The notices are static, so they are taken away before the game is torn down and can't
        // reach a later test.
        ProfileSync.notices = null;
        base.Dispose();
    }

    [Fact]
    public void ThePublishersCopyReplacesTheDevicesOwn()
    {
        SaveLocally(coins: 5, isUploaded: true);
        using var publisher = new LoopbackPublisher(folder) { answer = Cloud(coins: 900) };
        Start();
        Assert.Equal((900, 1), (player.coins, player.sessionCount));
        // The device's profile isn't lost when it is replaced: its text moves to a preference of
        // its own, from which it can be read again.
        Assert.Equal(5, ProfileText.Read(Preferences.GetString("profile.replaced")).coins);
        RunUntil(() => publisher.actions.Contains("Cloud/update"));
    }

    [Fact]
    public void APublishersProfileOfALaterVersionIsKeptAside()
    {
        const string Later = """{"saveDataVersion":99, "coins":900, "pets":["owl"]}""";
        using var publisher =
            new LoopbackPublisher(folder) { answer = (path, _) => path.EndsWith("Cloud/get") ? $$"""{"ret":0,"data":{{Later}}}""" : null };
        Start();
        Assert.Equal((true, 900), (game.GameSession.WasProfileOfLaterVersion, player.coins));
        RunUntil(() => publisher.actions.Contains("Cloud/update")); // which replaces the publisher's copy
        // The text is compared as a whole, because reading and writing it again would drop fields
        // that this version doesn't know, such as the pets.
        Assert.Equal(Later, Preferences.GetString("profile.publishersOfLaterVersion"));
    }

    [Fact]
    public void TheBloodSettingComesWithThePublishersProfile()
    {
        // An answer can leave out a field that has its usual value.
        string answer = $$"""{"data":{{Json.Write(new PlayerData { saveDataVersion = 3, PlayerBloodVisible = true })}}}""";
        // This answer has no "ret", and that must count as success.
        using var publisher = new LoopbackPublisher(folder) { answer = (path, _) => path.EndsWith("Cloud/get") ? answer : null };
        Start();
        Assert.True(player.PlayerBloodVisible);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ThePlayerIsAskedBeforeAMuchPoorerProfileReplacesHis(bool takesIt)
    {
        SaveLocally(coins: 5, isUploaded: true, missions: 20);
        Preferences.SetInt("profile.isStandIn", 1); // the profile was created without a connection
        using var publisher = new LoopbackPublisher(
            folder) { answer = (path, _) => path.EndsWith("Cloud/get") ? """{"ret":0,"data":{"saveDataVersion":3}}""" : null };
        Grimsquad.Setup.LastingObjects.Create();
        RunUntil(() => _notices.choice != null);
        // Neither profile is in use while the question is open.
        Assert.Null(game.Player);
        var (keep, replace) = _notices.choice!.Value;
        (takesIt ? replace : keep)();
        RunFrames(2);
        // The index counts from zero, so 19 stands for 20 missions. The publisher's bare profile
        // leads to index 0 and thus to 1 here.
        Assert.Equal(takesIt ? 1 : 20, player.highestCompletedLevelIndex + 1);
        if (!takesIt)
        {
            RunUntil(() => publisher.actions.Contains("Cloud/update")); // otherwise the player would be asked at each start
            return;
        }

        // The best replaced profile is kept, however many poorer ones follow.
        for (int i = 1; i < 9; i++)
            game.ApplyPlayerData(new PlayerData { saveDataVersion = 3, coins = i });
        (player.language, player.GDPRPopupWasShown) = ("fr", true);
        // Eight profiles with 1 to 8 coins have been applied since, and the one with 20 missions
        // must still be the one that is found.
        game.TakeBack(game.FindBetterReplaced()!);
        // Progress comes from the profile taken back, but the language and the answered privacy
        // popup stay as they are in the current one.
        Assert.Equal((19, 5, "fr", true), (player.highestCompletedLevelIndex, player.coins, player.language, player.GDPRPopupWasShown));
        // The poorer profile that was just given up must not be offered in turn.
        Assert.Null(game.FindBetterReplaced());
    }

    [Fact]
    public void AfterDamageThePublishersProfileIsPreferredToThePreviousSave()
    {
        SaveLocally(coins: 5, isUploaded: false);
        Preferences.SetString("profile", "garbage");
        Preferences.Save();
        using var publisher = new LoopbackPublisher(folder) { answer = Cloud(coins: 900) };
        Start();
        // The publisher is asked before anything is uploaded, so a damaged device can't overwrite
        // the good copy.
        Assert.Equal((900, "Cloud/get"), (player.coins, publisher.actions.First()));
        Assert.False(game.GameSession.WasProfileRestored || game.GameSession.WasProfileUnreadable);
    }

    [Fact]
    public void APlayerWhoDoesNotWaitForThePublisherKeepsTheLocalProfile()
    {
        using var publisher = new LoopbackPublisher(folder);
        using var silence = new ManualResetEventSlim();
        publisher.answer = (path, data) =>
        {
            // Holds the answer back until the test sets the event, which leaves the game waiting
            // at its start.
            silence.Wait();
            return Cloud(coins: 900)(path, data);
        };
        Grimsquad.Setup.LastingObjects.Create();
        RunFrames(20);
        Assert.Null(game.Player);
        game.PlayWithoutServer();
        var mine = player;
        silence.Set();
        RunUntilAnswered();
        // The same object is expected, not just equal values: the late answer with 900 coins must
        // not replace a profile that is already played.
        Assert.Same(mine, player);
    }

    /// <summary>The publisher has a later state if the device's disk was full.</summary>
    [Theory]
    [InlineData(0, 5)]
    [InlineData(60, 900)]
    public void ProgressThatWasNotUploadedCountsUnlessThePublishersIsLater(int secondsLater, int coins)
    {
        SaveLocally(coins: 5, isUploaded: false);
        // The local save leaves the running time unset, so with 0 seconds the publisher's isn't
        // later and the 5 coins count, while with 60 seconds its 900 do.
        string kept = Json.Write(new PlayerData { saveDataVersion = 3, coins = 900, applicationTotalRunningTime = secondsLater });
        using var publisher = new LoopbackPublisher(folder);
        publisher.answer = (path, data) =>
        {
            // Keeps what was uploaded, so that the end of the test can see that both sides agree
            // on the winner.
            if (path.EndsWith("Cloud/update"))
                kept = data;
            return path.EndsWith("Cloud/get") ? $$"""{"ret":0,"msg":"","data":{{kept}}}""" : null;
        };
        Start();
        Assert.Equal(coins, player.coins);
        RunUntil(() => publisher.actions.Contains("Cloud/update"));
        Assert.Equal(coins, Json.Read<PlayerData>(kept).coins);
    }

    [Theory]
    [InlineData("""{"ret":3,"msg":"Busy."}""")]
    [InlineData("""{"ret":0}""")]
    [InlineData("""{"ret":0,"data":{}}""")]
    public void WithoutAProfileAtThePublisherTheLocalOneStays(string refusal)
    {
        SaveLocally(coins: 5, isUploaded: true);
        using var publisher = new LoopbackPublisher(folder) { answer = (path, _) => path.EndsWith("Cloud/get") ? refusal : null };
        Start();
        Assert.Equal(5, player.coins);
    }

    [Fact]
    public void WithoutThePublisherThePlayerChoosesWhetherToContinue()
    {
        SaveLocally(coins: 5, isUploaded: true, missions: 3);
        // Plants a replaced profile, so that there is something to find before any player is
        // loaded.
        Preferences.SetString("profile.replaced", Preferences.GetString("profile"));
        LoopbackPublisher.UsePort(folder, LoopbackPublisher.FreePort());
        Grimsquad.Setup.LastingObjects.Create();
        RunUntil(() => _notices.retry != null);
        Assert.Null(game.Player);

        Assert.NotNull(game.FindBetterReplaced()); // the settings offer it
        var (retry, goOn) = (_notices.retry!, _notices.goOn!);
        // Cleared so that the next wait ends only with a second popup, the proof that the retry
        // was made and failed too.
        _notices.retry = null;
        retry();
        RunUntil(() => _notices.retry != null);
        // This action came with the first popup and must still work after the retry.
        goOn();
        Assert.Equal(5, player.coins);
    }

    [Fact]
    public void ANewProfileAfterDamageIsNotUploaded()
    {
        Preferences.SetString("profile", "garbage");
        Preferences.Save();
        bool isBack = false;
        using var publisher = new LoopbackPublisher(folder);
        publisher.answer = (path, data) => isBack ? Cloud(coins: 900)(path, data)
            : path.EndsWith("Cloud/get") ? """{"ret":9,"msg":"Not now."}""" : null;
        Start();
        // Even a save that is asked for explicitly must not send the new, empty profile over the
        // one that the publisher couldn't deliver.
        game.savePlayerData(true);
        RunFrames(5);
        Assert.DoesNotContain("Cloud/update", publisher.actions);

        // It isn't uploaded after a start without a network, either.
        string settings = File.ReadAllText(folder.File("server.json"));
        LoopbackPublisher.UsePort(folder, LoopbackPublisher.FreePort());
        // Without notices nobody is asked whether to retry or to go on.
        ProfileSync.notices = null;
        Restart();
        File.WriteAllText(folder.File("server.json"), settings);
        isBack = true;
        Restart();
        Assert.Equal(900, player.coins);
    }

    [Fact]
    public void AFailedUploadIsShown()
    {
        using var publisher = new LoopbackPublisher(
            folder) { answer = (path, _) => path.EndsWith("Cloud/update") ? """{"ret":5,"msg":"The account is closed."}""" : null };
        Start();
        RunUntil(() => _notices.message != null);
        Assert.Equal("The account is closed.", _notices.message);
    }

    [Fact]
    public void AnOfflineBuildSendsNoRequests()
    {
        using var publisher = new LoopbackPublisher(folder);
        Start();
        ModeSetting.inst!.isOnline = false;
        RunFrames(10);
        // Requests still under way would otherwise be counted after the switch and spoil the
        // comparison.
        RunUntilAnswered(); // those of the start
        int before = publisher.requests.Count;
        string? refusal = null;
        game.savePlayerData(true);
        game.SyncDataFromServer(() => { }, reason => refusal = reason, () => { });
        RunFrames(10);
        // An empty reason differs from the initial null: the refusal was called, but it has no
        // message to show.
        Assert.Equal(("", before), (refusal, publisher.requests.Count));
    }

    /// <summary>
    /// Answers a request for the profile with one of the given coins, and returns null for other
    /// paths.
    /// </summary>
    private static Func<string, string, string?> Cloud(int coins) => (path, _) =>
        path.EndsWith("Cloud/get")
            ? $$"""{"ret":0,"msg":"","data":{{Json.Write(new PlayerData { saveDataVersion = 3, coins = coins })}}}"""
            : null;

    /// <summary>
    /// Writes a profile as an earlier run would have left it, and must be called before the start.
    /// The number of missions becomes an index from zero: 20 gives 19, and 0 gives -1, no mission
    /// completed. The mark for a missing upload is only set, never removed.
    /// </summary>
    private static void SaveLocally(int coins, bool isUploaded, int missions = 0)
    {
        Preferences.SetString("profile",
            ProfileText.Write(new PlayerData { saveDataVersion = 3, coins = coins, highestCompletedLevelIndex = missions - 1 }));
        if (!isUploaded)
            Preferences.SetInt("profile.notUploaded", 1);
        Preferences.Save();
    }
}
