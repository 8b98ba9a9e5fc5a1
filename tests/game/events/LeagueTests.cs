using Grimsquad.Events;
using static Grimsquad.Services.FennickServer;

namespace Grimsquad.Tests.Events;

public sealed class LeagueTests : GameTest
{
    private static readonly long Monday = EventCalendar.StartOf(2972);

    private readonly BuiltInPublisher publisher = new();

    public LeagueTests() => GoTo(Monday + 12 * 3600);

    [Fact]
    public void AWeekOfRunsGivesChestsAndPromotion()
    {
        var first = Play("Groupattack", 12500, "a");
        Assert.Equal((4, 23, 4), (first.explevel, first.cups, first.keys[0].count)); // on Mondays hordes give double keys
        Play("Groupattack", 9000, "a"); // the same run, continued after a revival
        for (int i = 0; i < 7; i++)
            Play("Quickattack", 250, $"b{i}");
        Assert.Equal(0, Play("GetCarter", 19, "c").explevel);

        GoTo(Monday + 7 * 24 * 3600 - 1);
        var board = Ask<GetLeaderboardRet>("getleagueleaderboard", new GetLeaderboardReq { playerid = "me", endpos = 10 }).data.leaderboard;
        Assert.Equal(Enumerable.Range(1, 10), board.Select(static row => row.order));
        Assert.Equal((1, "248"), (board[0].order, board[0].score));
        Assert.Equal("me", board[0].playerid);

        GoTo(Monday + 7 * 24 * 3600);
        var info = Ask<LiveEventInfo>("getleagueinfo", new SyncDataReq()).data;
        Assert.Equal((1, 1, 0, 1, 1), (info.league, info.lastplace, info.lastleague, info.leaguerewards.bigbox, info.leaguerewards.midbox));
        Assert.Equal(7 * 24 * 3600, info.settletime - info.curtime);

        var chest = Ask<GetLiveEventChestRet>("getleaguechest", new GetLiveEventChestReq { chesttype = "bigbox" });
        Assert.Equal((0, "50-35-15", 2000), (chest.ret, chest.data.drop_rate, chest.data.extdrop[0].count));
        Assert.NotEqual(0, Ask<GetLiveEventChestRet>("getleaguechest", new GetLiveEventChestReq { chesttype = "bigbox" }).ret);
        Assert.Equal(90, Play("GetCarter", 20, "d").otherreward[0].count);
    }

    [Fact]
    public void APlayerBelowTenthPlaceIsShownInTheLastRow()
    {
        GoTo(Monday + 6 * 24 * 3600);
        Play("GetCarter", 60, "a");
        var board = Ask<GetLeaderboardRet>("getleagueleaderboard", new GetLeaderboardReq { playerid = "me", endpos = 10 }).data.leaderboard;
        Assert.Equal([.. Enumerable.Range(1, 9), 19], board.Select(static row => row.order));
        Assert.Equal("me", board[^1].playerid);
        Assert.Equal(10, board.Select(static row => row.playername).Distinct().Count());
    }

    [Theory]
    [InlineData("[1,1]=A;[2,3]=B", 3, "B", 2, 3)]
    [InlineData("[1,1]=A;[2,3]=B", 4, "", 0, 0)]
    [InlineData(" [ 1 , 2 ] = A ; nonsense ; [9,5]= C, D", 3, "C, D", 3, 5)]
    public void PlacesHaveTheirRewards(string table, int place, string text, int first, int last) =>
        Assert.Equal(new PlaceReward(text, first, last), PlaceReward.Find(table, place));

    private static void GoTo(long now) => Utils.deviceClock = () => DateTimeOffset.FromUnixTimeSeconds(now).UtcDateTime;

    private LiveEventRewards Play(string type, int score, string run) =>
        Ask<GetLiveEventRewardsRet>("updateleaguerecord",
            new GetLiveEventRewardsReq { leaguetype = type, usetime = score, run = run }).data;

    private T Ask<T>(string what, object request) =>
        Json.Read<T>(publisher.Answer($"{FennickServer.game}/index.php/Leaderboard/{what}", Json.Write(request)));
}
