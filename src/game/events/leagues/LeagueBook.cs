using Grimsquad.Content;
using static Grimsquad.Services.FennickServer;

namespace Grimsquad.Events;

/// <summary>
/// What a publisher writes down about a player of the leagues, and its rules. Each week is settled once, when somebody next looks after
/// its end, whatever the clock did in between.
/// </summary>
public sealed class LeagueBook
{
    /// <summary>In weeks. A clock that has seen later weeks settled was wrong, and they don't count.</summary>
    private const int MostAhead = 8;

    /// <summary>The week that the cups belong to, and the last one that was settled.</summary>
    public int week, settled = int.MinValue;

    public int division, cups;

    /// <summary>The run that was handed in last, and its cups.</summary>
    public string run = "";
    public int runCups;

    /// <summary>The divisions in which the chests were won that still wait.</summary>
    public List<int> largeChests = [], mediumChests = [];

    /// <summary>The order by which the last chest was taken, and what it was.</summary>
    public string order = "";
    public bool wasLarge;
    public int chestDivision;

    /// <summary>The place at the end of the last week that was played, from 1, and the division then.</summary>
    public int lastPlace, lastDivision;

    /// <summary>What counts on the tournaments' own boards.</summary>
    public BestRuns ofDay = new(), ofWeek = new();

    /// <summary>What their places have brought and the player hasn't taken, and how many there have ever been.</summary>
    public List<BoardResult> results = [];
    public int resultCount;

    /// <summary>When the open week ends, in Unix seconds.</summary>
    public long end => EventCalendar.EndOf(week);

    /// <summary>
    /// Goes on to the week of a time, and settles what was played before. If the clock was set back, what was won since counts for the
    /// first week that isn't settled.
    /// </summary>
    public void TurnTo(long timestamp)
    {
        // First, since the division may change with the week.
        ofDay.TurnTo(TournamentBoard.SpanOf(isOfWeek: false, timestamp), MostAhead * 7, () => SettleBoards(ofDay, isOfWeek: false));
        ofWeek.TurnTo(TournamentBoard.SpanOf(isOfWeek: true, timestamp), MostAhead, () => SettleBoards(ofWeek, isOfWeek: true));
        int now = EventCalendar.WeekOf(timestamp);
        if (settled > now + MostAhead)
            settled = now - 1;
        int open = Math.Max(now, settled == int.MinValue ? now : settled + 1);
        if (week < open && cups > 0)
        {
            Settle();
            settled = week;
        }
        week = open;
    }

    /// <summary>Counts a run, at a reward level from 1. One that goes on after a fall takes the place of what it was.</summary>
    public void HandIn(string name, int level)
    {
        int won = level == 0 ? 0 : Leagues.Runs[level - 1].cups;
        if (name != "" && name == run)
            won = Math.Max(won, runCups);
        else
            runCups = 0;
        cups += won - runCups;
        (run, runCups) = (name, won);
    }

    /// <summary>Enters a run on the boards of its tournament.</summary>
    public void Enter(EventMode mode, int score)
    {
        if (Leagues.LevelOf(mode.id, score) == 0)
            return;
        foreach (var runs in (BestRuns[])[ofDay, ofWeek])
            runs.Enter(mode.league!.name, score, mode.isTimed);
    }

    /// <summary>The player has these results. A count that is behind his was lost, and goes on from there.</summary>
    public void Forget(int taken)
    {
        results.RemoveAll(result => result.number <= taken);
        resultCount = Math.Max(resultCount, taken);
    }

    /// <summary>Takes a chest that waits. An order that comes again finds its own.</summary>
    public bool TakeChest(bool isLarge, string name)
    {
        if (name != "" && name == order)
            return true;
        var waiting = isLarge ? largeChests : mediumChests;
        if (waiting.Count == 0)
            return false;
        (order, wasLarge, chestDivision) = (name, isLarge, waiting[0]);
        waiting.RemoveAt(0);
        return true;
    }

    /// <summary>The player's place, from 1. Whoever has no cups is last.</summary>
    public int PlaceAt(long timestamp) =>
        cups == 0 ? Leagues.Squads : 1 + new PracticeSquads(week, division).At(timestamp).Count(squad => squad.cups > cups);

    private void SettleBoards(BestRuns runs, bool isOfWeek)
    {
        long end = TournamentBoard.EndOf(isOfWeek, runs.span);
        foreach (var (type, score) in runs.scores)
        {
            if (EventCalendar.ModeOf(type) is not { id: var mode })
                continue;
            var board = new TournamentBoard(mode, isOfWeek);
            int place = board.PlaceOf(score, board.PracticeRuns(runs.span, division, end));
            string rewards = board.Rewards(division, runs.span).FirstOrDefault(reward => place >= reward.firstPlace && place <= reward.lastPlace).text ?? "";
            results.Add(new() { number = ++resultCount, leaguetype = type, ofweek = isOfWeek, endtime = end, place = place, rewards = rewards });
        }
    }

    private void Settle()
    {
        int place = PlaceAt(end);
        foreach (string chest in PlaceReward.Find(Leagues.PlaceRewards, place).text.Split(','))
        {
            if (chest.Trim() == "LARGECHEST")
                largeChests.Add(division);
            else if (chest.Trim() == "MEDIUMCHEST")
                mediumChests.Add(division);
        }
        (lastPlace, lastDivision) = (place, division);
        if (place <= Leagues.Rising)
            division = Math.Min(division + 1, Leagues.Divisions.Length - 1);
        else if (place > Leagues.Squads - Leagues.Falling)
            division = Math.Max(0, division - 1);
        cups = 0;
    }
}
