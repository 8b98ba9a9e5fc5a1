/*
 * Answers the league requests on the device: Answer loads the kept LeagueBook, turns it to the
 * current time, passes it to the handler for the path and keeps it again. The handlers share no
 * state but that book, which they read or change in place. Refusals go back as ordinary answers,
 * so the book is kept after them too.
 */
using static Grimsquad.Services.FennickServer;

namespace Grimsquad.Events;

/// <summary>Runs the leagues of the live events in place of a publisher's server, and keeps them among the preferences.</summary>
internal sealed class LeagueTopic : PublisherTopic
{
    private const string Info = Game + "Leaderboard/getleagueinfo", Run = Game + "Leaderboard/updateleaguerecord",
        Chest = Game + "Leaderboard/getleaguechest", Board = Game + "Leaderboard/getleagueleaderboard",
        Key = "Publisher.League";

    private static GameData game => GameData.Instance;

    public override IReadOnlyList<string> paths => [Info, Run, Chest, Board];

    private static long now => Utils.deviceSeconds;

    public override string Answer(string path, string data)
    {
        var book = Json.ReadKept<LeagueBook>(Key);
        book.TurnTo(now);
        // The last arm takes whatever the first three don't, so a path added to the list above
        // needs its own arm or it is read as a leaderboard request.
        string answer = path switch
        {
            Info => Tell(book),
            Run => HandIn(book, Json.Read<GetLiveEventRewardsReq>(data)),
            Chest => Take(book, Json.Read<GetLiveEventChestReq>(data)),
            _ => Rank(book, Json.Read<GetLeaderboardReq>(data)),
        };
        Json.Keep(Key, book);
        return answer;
    }

    private static string Tell(LeagueBook book) => Json.Write(new LiveEventInfo
    {
        data = new()
        {
            curtime = now, settletime = book.end, league = book.division, lastplace = book.lastPlace, lastleague = book.lastDivision,
            leaguerewards = new() { bigbox = book.largeChests.Count, midbox = book.mediumChests.Count },
            // A player's first run is without a film.
            randadindex = book.run == "" ? "" : EventCalendar.ForFilm(now)?.league!.name ?? "",
        },
    });

    private static string HandIn(LeagueBook book, GetLiveEventRewardsReq request)
    {
        // Checked before the book is touched, so a run of an unknown mode leaves no record.
        if (EventCalendar.ModeOf(request.leaguetype) is not { } mode)
            return Refuse($"There is no {request.leaguetype} here.");
        var reward = LeagueRules.RewardOf(mode.id, request.usetime, now);
        book.HandIn(request.run, reward.explevel);
        return Json.Write(new GetLiveEventRewardsRet { data = reward });
    }

    private static string Take(LeagueBook book, GetLiveEventChestReq request) =>
        book.TakeChest(request.chesttype == "bigbox", request.order)
            ? Json.Write(new GetLiveEventChestRet { data = LeagueRules.ChestOf(book.wasLarge) })
            : Refuse("No such chest waits.");

    /// <summary>If the player's place is behind the requested rows, he takes the last one.</summary>
    private static string Rank(LeagueBook book, GetLeaderboardReq request)
    {
        // The end position is exclusive: 0 to 20 asks for 20 rows. At least one row is kept, so
        // there is a last one to give the player.
        int place = book.PlaceAt(now), rows = Math.Max(1, request.endpos - request.firstpos);
        // Squads from the player's place on move down by one to leave a gap for him. At place 3
        // the squads get 1, 2, 4, 5 and so on, and his row goes in at index 2.
        var board = new PracticeSquads(book.week, book.division).At(now)
            .Select((squad, index) => Row(squad.name, squad.cups, index + (index + 1 >= place ? 2 : 1))).ToList();
        var own = OwnRow(request.playerid, book.cups, place);
        board.Insert(place - 1, own);
        board = [.. board.Skip(request.firstpos).Take(rows)];
        // With 20 rows from the top and the player at place 25, his row replaces the twentieth but
        // still shows 25.
        if (!board.Contains(own))
            board[^1] = own;
        return Json.Write(new GetLeaderboardRet { data = new() { leaderboard = board } });
    }

    private static LeaderboardItem Row(string name, int score, int order) => new() { playername = name, score = $"{score}", order = order };

    private static LeaderboardItem OwnRow(string playerId, int score, int order)
    {
        var row = Row(game.shownName, score, order);
        row.playerid = playerId;
        return row;
    }
}
