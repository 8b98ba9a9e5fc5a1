using System.Text.Json.Serialization;
using Grimsquad.Content;

namespace Grimsquad.Events;

/// <summary>
/// A publisher's record of a player in the leagues, with their rules. Each week is settled once, when the record is next used after its
/// end, even if the clock was changed.
/// </summary>
public sealed class LeagueBook
{
    /// <summary>In weeks. If the last settled week is further ahead than this, the clock was wrong then, and it doesn't count.</summary>
    private const int MostAhead = 8;

    /// <summary>The week of the current cups, and the last one that was settled.</summary>
    public int week, settled = int.MinValue;

    /// <summary>The latest week to which the cups have belonged, if the clock was set back since then; 0 otherwise.</summary>
    public int latest;

    public int division, cups;

    /// <summary>The last run that was submitted, and its cups.</summary>
    public string run = "";
    public int runCups;

    /// <summary>The divisions in which the waiting chests were won.</summary>
    public List<int> largeChests = [], mediumChests = [];

    /// <summary>The request for the last chest that was taken, and the kind of the chest.</summary>
    public string order = "";
    public bool wasLarge;

    /// <summary>The place at the end of the last week that the player took part in, from 1, and his division then.</summary>
    public int lastPlace, lastDivision;

    /// <summary>
    /// What earlier versions kept for the boards of tournaments: rewards that the player hasn't taken, and his runs on boards that weren't
    /// settled yet. Each reward and each tournament with a run becomes a chest, and nothing of it is kept.
    /// </summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public List<OldResult>? results;

    /// <inheritdoc cref="results"/>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public OldRuns? ofWeek;

    public sealed class OldResult
    {
        public int number;
        public string rewards = "";
    }

    public sealed class OldRuns
    {
        public Dictionary<string, int> scores = [];
    }

    /// <summary>The end of the current week in Unix seconds.</summary>
    public long end => EventCalendar.EndOf(week);

    /// <summary>
    /// Moves on to the week of a time, and settles the week before. If the clock was set back, new cups count for the first week that isn't
    /// settled. If it was only slow for a while, all cups still belong to the week that they came from.
    /// </summary>
    public void TurnTo(long timestamp)
    {
        PayOldBoards();
        int now = EventCalendar.WeekOf(timestamp);
        if (settled > now + MostAhead)
            settled = now - 1;
        int open = Math.Max(now, settled == int.MinValue ? now : settled + 1);
        // A step back by one week without cups rather means that the clock was fast before.
        if (open < week && (cups > 0 || open < week - 1))
            latest = Math.Max(latest, week);
        else if (open > week)
        {
            if (cups > 0 && open != latest)
            {
                if (latest > week && latest < open)
                    week = latest;
                Settle();
                settled = week;
            }
            latest = 0;
        }
        week = open;
    }

    /// <summary>Counts a run by its reward level, from 1. A run that goes on after a revive replaces its earlier result.</summary>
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

    /// <summary>Takes a waiting chest. A repeated request gets the same chest again.</summary>
    public bool TakeChest(bool isLarge, string name)
    {
        if (name != "" && name == order)
            return true;
        var waiting = isLarge ? largeChests : mediumChests;
        if (waiting.Count == 0)
            return false;
        (order, wasLarge) = (name, isLarge);
        waiting.RemoveAt(0);
        return true;
    }

    /// <summary>Returns the player's place, from 1. Players without cups are last.</summary>
    public int PlaceAt(long timestamp) =>
        cups == 0 ? Leagues.Squads : 1 + new PracticeSquads(week, division).At(timestamp).Count(squad => squad.cups > cups);

    private void PayOldBoards()
    {
        int taken = GameData.FindLoaded()?.Player.takenBoardResults ?? 0;
        int rewards = (results?.Count(result => result.number > taken && result.rewards != "") ?? 0) + (ofWeek?.scores.Count ?? 0);
        mediumChests.AddRange(Enumerable.Repeat(division, rewards));
        (results, ofWeek) = (null, null);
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
