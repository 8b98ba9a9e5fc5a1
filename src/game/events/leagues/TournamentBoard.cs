using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Events;

/// <summary>The board of one tournament for a day or a whole week. Each squad is on it with its best run.</summary>
public readonly record struct TournamentBoard(TournamentGameMode mode, bool isOfWeek)
{
    /// <summary>A slow and the slowest time for a horde, in hundredths of a second.</summary>
    private const int Slow = 24000, Slowest = 32000;

    /// <summary>Practice squads score less on Sundays, so that every player can be first in all three tournaments once a week.</summary>
    private const float OnSundays = 0.6f;

    public int places => isOfWeek ? Leagues.WeekPlaces : Leagues.DayPlaces;

    /// <summary>The number of rows on each side of a player who isn't among the first.</summary>
    public int around => isOfWeek ? 10 : 0;

    /// <summary>The publisher's name for it.</summary>
    public string name => isOfWeek ? "week" : "day";

    /// <summary>Returns the number of the day or week of a time.</summary>
    public static int SpanOf(bool isOfWeek, long timestamp) =>
        isOfWeek ? EventCalendar.WeekOf(timestamp) : (int)(timestamp / Utils.DAY_IN_SECONDS);

    public static long EndOf(bool isOfWeek, int span) => isOfWeek ? EventCalendar.EndOf(span) : (span + 1L) * Utils.DAY_IN_SECONDS;

    /// <summary>Returns the rewards in a division. Those of a day belong to the tournament, those of a week to its event.</summary>
    public IEnumerable<PlaceReward> Rewards(int division, int span)
    {
        string table = isOfWeek ? PlaceReward.TableOf($"LiveEvent{span}", division, Leagues.WeekRewards)
            : PlaceReward.TableOf($"Tournament{EventCalendar.NumberOf(mode)}", division, Leagues.DayRewards);
        return PlaceReward.All(table).Select(reward =>
            reward with { text = string.Join(',', reward.text.Split(',').Select(part => InDivision(part, division))) });
    }

    /// <summary>Returns the place of a score among others, from 1.</summary>
    public int PlaceOf(int score, IEnumerable<(string name, int score)> others)
    {
        bool isTimed = EventMode.Of(mode).isTimed;
        return 1 + others.Count(other => isTimed ? other.score < score : other.score > score);
    }

    /// <summary>
    /// Returns the practice squads that have played by a time, the best first. Their scores follow from the
    /// calendar and the division alone.
    /// </summary>
    public List<(string name, int score)> PracticeRuns(int span, int division, long timestamp)
    {
        var luck = new Generator(((span * 8 + (int)mode) * 2 + (isOfWeek ? 1 : 0)) * Leagues.Divisions.Length + division);
        List<string> names = [.. Leagues.SquadNames()];
        List<(string name, int score)> runs = [];
        long end = EndOf(isOfWeek, span);
        double passed = 1 - (end - timestamp) / (double)(isOfWeek ? EventCalendar.WeekLength : Utils.DAY_IN_SECONDS);
        float best = Leagues.Of(division).bestRun * (isOfWeek ? 1 : luck.Range(0.75f, 1.05f));
        if (!isOfWeek && end == EventCalendar.EndOf(EventCalendar.WeekOf(end - 1)))
            best *= OnSundays;
        for (int i = 0; i < places - 1; i++)
        {
            int drawn = luck.Range(0, names.Count);
            int score = ScoreAt(best * (1 - 0.8f * i / (places - 1)) * luck.Range(0.9f, 1));
            if (luck.Range(-0.3f, 0.9f) < passed && score > 0)
                runs.Add((names[drawn], score));
            names.RemoveAt(drawn);
        }
        bool isTimed = EventMode.Of(mode).isTimed;
        return [.. runs.OrderBy(run => isTimed ? run.score : -run.score)];
    }

    /// <summary>Returns a score between those of two reward levels.</summary>
    private int ScoreAt(float level)
    {
        var kind = EventMode.Of(mode);
        int[] scores = [kind.isTimed ? Slowest : 0, .. kind.league!.scores];
        if (kind.isTimed)
            scores[1] = Slow;
        int from = Math.Min((int)level, scores.Length - 2);
        return (int)float.Lerp(scores[from], scores[from + 1], level - from);
    }

    private static string InDivision(string reward, int division) =>
        new CustomReward(reward) is { rewardType: RewardType.REWARD_COINS } coins
            ? $"{LeagueRules.CoinsIn(coins.amount, division)} COINS" : reward.Trim();
}
