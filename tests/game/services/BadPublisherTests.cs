/*
 * Runs the game's menu against publishers that are slow, broken, hostile or absent, and checks
 * that frames stay short, balances stay right and the game recovers. MoodyPublisher answers from a
 * process of its own and changes its behaviour by SetMood, while LoopbackPublisher answers inside
 * the test process through a replaceable function. Either one writes its address into the data
 * folder, so it is created before OpenMenu. The tests then drive frames themselves with RunFrames,
 * RunSeconds and RunUntil, and compare the player's state, the requests received and the logged
 * errors.
 */
using System.Diagnostics;
using Grimsquad.Events;
using Grimsquad.Screens;

namespace Grimsquad.Tests.Services;

/// <summary>Plays with a publisher across HTTP that answers well, badly or not at all.</summary>
public sealed class BadPublisherTests : Screens.MenuFixture
{
    [Fact]
    public void NoAnswerOfAPublisherHangsTheGameOrCostsProgress()
    {
        using var publisher = new MoodyPublisher(folder);
        OpenMenu();
        RunUntil(static () => GiftNaviBar.inst!.hasTime);
        // Adding the difference gives exact balances whatever the profile began with: from 120
        // coins this adds 380, from 700 it takes 200.
        game.purse.coins.Add(500 - player.coins, "");
        game.purse.gems.Add(50 - player.gems, "");
        foreach (string mood in (string[])["slow", "half", "page", "error", "endless", "wrong", "hostile", "silent"])
        {
            publisher.SetMood(mood);
            Scenes.Load(SceneNames.Menu);
            RunFrames(2);
            var slowest = TimeSpan.Zero;
            for (int i = 0; i < 100; i++)
            {
                // The time is taken around the frame alone, so the sleep below doesn't count
                // towards the slowest one.
                long start = Stopwatch.GetTimestamp();
                RunFrames(1);
                if (Stopwatch.GetElapsedTime(start) is var time && time > slowest)
                    slowest = time;
                Thread.Sleep(5); // slow answers come within these frames
                // Sent halfway, this request meets the current mood and still has 49 frames in
                // which its answer can do harm.
                if (i == 50)
                    FennickServer.inst!.Exchange("SOMETHING", static _ => { }, static () => { });
            }
            Assert.True(slowest < TimeSpan.FromSeconds(1), $"A frame took {slowest} while the publisher was {mood}.");
            // The mood is part of both tuples merely so that a failure names it. The hostile
            // answers offer a billion coins and a negative count of gems, which would show up here
            // if they were credited.
            Assert.Equal((mood, 500, 50, 3), (mood, player.coins, player.gems, player.highestCompletedLevelIndex));
        }

        // Logged errors are expected by now, but none may stem from an exception. This has to be
        // checked before the list is cleared.
        Assert.DoesNotContain(errors, static error => error.Contains("Exception"));
        errors.Clear(); // the publisher's faults are logged as errors
        publisher.SetMood("good");
        InternetConnectionManager.Instance!.checkConnection();
        RunUntil(static () => InternetConnectionManager.isConnected);
        Scenes.Load(SceneNames.Menu);
        RunFrames(2);
        RunUntil(static () => GiftNaviBar.inst!.hasTime);
    }

    /// <summary>Nobody answers at all.</summary>
    [Fact]
    public void PlayersCanContinueWithoutAPublisher()
    {
        // FreePort has closed its probe again, so nothing listens at this port and connections to
        // it fail.
        LoopbackPublisher.UsePort(folder, LoopbackPublisher.FreePort());
        GameScenes.Register();
        Scenes.Load(SceneNames.First);
        RunUntil(static () => Find("SYS_NO_CONNECTION_RETRY") != null);
        // Escape must not close the notice, since the player has to choose between trying again
        // and playing on.
        Press(Key.Escape);
        Assert.NotNull(Find("SYS_NO_CONNECTION_RETRY"));
        Click("SYS_NO_CONNECTION_PLAY");
        RunUntil(static () => player != null);
    }

    [Fact]
    public void TheShopOpensAsSoonAsItsPriceListArrivesAndThenStaysOpen()
    {
        const string List = "Shop/getshoplist";
        bool isSilent = true;
        // The function reads isSilent at each request, so setting the variable below changes the
        // answers from then on. "later" isn't JSON and thus gives the shop no list.
        using var publisher = new LoopbackPublisher(folder) { answer = (path, _) => isSilent && path.EndsWith(List) ? "later" : null };
        OpenMenu();
        // Three requests without any action of the player show that the game repeats the question
        // by itself.
        RunUntil(() => publisher.requests.Count(static request => request.path.EndsWith(List)) > 2);
        RunUntilAnswered();
        Assert.False(IsOpen());
        isSilent = false;
        RunUntil(IsOpen);
        // From here no usable list arrives any more, so the reloaded menu can be ready only by
        // keeping the one it has.
        isSilent = true;
        Scenes.Load(SceneNames.Menu);
        RunFrames(2);
        Assert.True(IsOpen());

        static bool IsOpen() => MenuPanelsManager.inst!.Find<ShopPanelHandler>().isReady;
    }

    [Fact]
    public void ARunThatTheLeagueRefusesIsEventuallyDropped()
    {
        const string Run = "Leaderboard/updateleaguerecord";
        using var publisher =
            new LoopbackPublisher(folder) { answer = static (path, _) => path.EndsWith(Run) ? """{"ret":1,"msg":"No."}""" : null };
        OpenMenu();
        new LeagueRun(LiveEventsController.Instance!.GetTournaments()[0]).HandIn(100, static () => { }, static () => { });
        // Six rounds leave room for more attempts than the three expected, so the count below also
        // proves that the game has stopped asking.
        for (int minute = 0; minute < 6; minute++)
        {
            RunUntilAnswered();
            RunSeconds(60);
        }
        Assert.Equal(3, publisher.requests.Count(static request => request.path.EndsWith(Run)));
        errors.Clear(); // the refusals
    }

    [Fact]
    public void ARunThatMeetsAnOutageIsHandedInLater()
    {
        using var publisher = new LoopbackPublisher(folder);
        OpenMenu();
        string answer = """{"message":"Internal server error"}""";
        // The function captures the variable, not its value, so the assignment below turns the
        // outage into a payment without a new publisher.
        publisher.answer = (path, _) => path.EndsWith("updateleaguerecord") ? answer : null;
        publisher.status = 502;
        int before = player.coins;
        new LeagueRun(LiveEventsController.Instance!.GetTournaments()[0]).HandIn(100, static () => { }, static () => { });
        // The first attempt has to meet the outage before status and answer change, or the test
        // would see no second one.
        RunUntilAnswered();
        (publisher.status, answer) = (200, """{"ret":0,"data":{"otherreward":[{"id":"coin","count":5000}]}}""");
        RunSeconds(61);
        RunUntil(() => player.coins == before + 5000);
    }

    /// <summary>This happens if the newest file is damaged, and the publisher has the newest profile.</summary>
    [Fact]
    public void ARunInARestoredFilePaysOnce()
    {
        const string Unsent = "Events.UnsentRuns";
        using var publisher = new LoopbackPublisher(folder);
        publisher.answer = static (path, _) =>
            path.EndsWith("updateleaguerecord") ? """{"ret":0,"data":{"otherreward":[{"id":"coin","count":5000}]}}""" : null;
        OpenMenu();
        int before = player.coins;
        new LeagueRun(LiveEventsController.Instance!.GetTournaments()[0]).HandIn(100, static () => { }, static () => { });
        // Read before any frame runs, while the run is still noted as unsent. This is what an
        // older file would contain.
        string unsent = Preferences.GetString(Unsent);
        RunUntil(() => player.coins == before + 5000);

        // Putting the old text back after the payment makes the game hand in the same run a second
        // time.
        Preferences.SetString(Unsent, unsent);
        RunSeconds(60);
        // The text changes once the game has dealt with the restored run. Comparing coins earlier
        // would prove nothing; a second payment would make it 10000 more.
        RunUntil(() => Preferences.GetString(Unsent) != unsent);
        Assert.Equal(before + 5000, player.coins);
    }

    [Fact]
    public void AnAnswerFullOfGapsIsReadQuickly()
    {
        // The text holds 800,000 elements, of which 400,000 may remain: one of each pair is left
        // out of the list.
        string many = string.Join(',', Enumerable.Repeat("null,{}", 400_000));
        long start = Stopwatch.GetTimestamp();
        Assert.Equal(400_000, Json.Read<FennickServer.GetActivityDataRet>($$"""{"data":[{{many}}]}""").data.Count);
        // The limit is generous for one pass, but not for work that grows with the square of the
        // length, which would take some 10^11 steps here.
        Assert.InRange(Stopwatch.GetElapsedTime(start).TotalSeconds, 0, 10);
    }

    [Fact]
    public void TheGameNoticesThatTheNetworkIsLostAndRestored()
    {
        using var publisher = new MoodyPublisher(folder);
        OpenMenu();
        // This function is static and outlives the test, so the finally block puts it back even if
        // an assertion fails.
        InternetConnectionManager.isNetworkThere = static () => false;
        try
        {
            InternetConnectionManager.Instance!.checkConnection();
            RunUntil(static () => !InternetConnectionManager.isConnected);
            RunFrames(2);
            Assert.NotNull(Find("NOTICE_TRY"));
            Assert.False(IsBarShown());
            // A change that asks for an upload while there is no network; the frames after it give
            // a failure time to appear.
            game.purse.coins.Add(7, "", uploads: true);
            RunFrames(5);
        }
        finally
        {
            InternetConnectionManager.isNetworkThere = static () => true;
        }
        // The network is back before the click, so trying again can succeed and bring back the
        // bar.
        Click("NOTICE_TRY");
        RunUntil(IsBarShown);

        static bool IsBarShown() => GiftNaviBar.inst!.sceneObject.activeInHierarchy;
    }

    [Fact]
    public void ALostNetworkIsReportedOnceEvenDuringAPause()
    {
        using var publisher = new LoopbackPublisher(folder);
        OpenMenu();
        var line = InternetConnectionManager.Instance!;
        // This sets the state to disconnected at once, as the next line checks, and the game then
        // has to find its own way back.
        line.forceCheckConnection(0);
        Assert.False(InternetConnectionManager.isConnected);
        RunUntil(static () => InternetConnectionManager.isConnected);
        InternetConnectionManager.isNetworkThere = static () => false;
        try
        {
            // With a scale of 0 game time stands still, so the loss is noticed only if the check
            // doesn't depend on it.
            Time.scale = 0;
            RunUntil(static () => !InternetConnectionManager.isConnected);
        }
        finally
        {
            Time.scale = 1;
            InternetConnectionManager.isNetworkThere = static () => true;
        }

        // Two calls without a frame between them must share one notice: after a single click none
        // is left.
        CheckInternetConnection.OpenPage("https://example.org");
        CheckInternetConnection.OpenPage("https://example.org");
        Click("GO_ON");
        Assert.Null(Find("GO_ON"));
    }
}
