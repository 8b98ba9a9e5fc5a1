using Grimsquad.Content;
using Grimsquad.Progression;
using static Grimsquad.Progression.EBattlePassChallengeTypes;
using static Grimsquad.Services.FennickServer;

namespace Grimsquad.Events;

/// <summary>
/// Counts the player's results in tournaments and leagues for the battle pass. The first place on a day's board wins the day's tournament.
/// </summary>
public static class LeagueChallenges
{
    private static GameData game => GameData.Instance;

    /// <summary>Counts board results in their order. The caller saves them in the same frame.</summary>
    public static void Count(IEnumerable<BoardResult> results)
    {
        foreach (var day in results.Where(static result => !result.ofweek).GroupBy(static result => result.endtime))
            CountDay(day.Key, [.. day.Where(static result => result.place == 1)
                .Select(static result => EventCalendar.ModeOf(result.leaguetype)).OfType<EventMode>()]);
        if (BattlePassManager.IsEnabled())
            game.events.TellOfPass();
    }

    /// <summary>Counts the leagues that the player has reached.</summary>
    public static void CountLeagues()
    {
        if (!BattlePassManager.IsEnabled())
            return;
        bool isCounted = false;
        for (int league = Leagues.Divisions.Length - 1; league > 0; league--)
        {
            int tournaments = EventCalendar.Modes.Count(mode => game.events.LeagueIn(mode) >= league);
            BattlePassChallengeParameters[] reached = [BattlePassChallengeParameters.League(Leagues.Divisions[league].nameId)];
            if (tournaments == 0)
                continue;
            isCounted |= BattlePassManager.AddLevelValue(BPC_REACH_LEAGUE_LEVEL_IN_EVENT, tournaments, reached, setInsteadOfAdd: true);
            if (tournaments == EventCalendar.Modes.Length)
                isCounted |= BattlePassManager.AddLevelValue(BPC_REACH_LEAGUE_LEVEL_IN_ALL_EVENTS, 1, reached, setInsteadOfAdd: true);
        }
        if (isCounted)
            BattlePassManager.SaveToProfile();
    }

    private static void CountDay(long end, List<EventMode> won)
    {
        // The days in a row are counted even while the battle pass doesn't ask for them.
        var player = game.EditPlayer();
        bool goesOn = player.consequentDailyEventWinLastDateCheck == end - Utils.DAY_IN_SECONDS;
        int days = won.Count == 0 ? 0 : goesOn ? player.consequentDailyEventWinCount + 1 : 1;
        (player.consequentDailyEventWinCount, player.consequentDailyEventWinLastDateCheck) = (days, end);
        if (!BattlePassManager.IsEnabled())
            return;
        foreach (var mode in won)
            BattlePassManager.AddLevelValue(BPC_WIN_X_DAILY_TOURNAMENTS_IN_EVENTS, 1, [BattlePassChallengeParameters.Mode($"{mode.id}")]);
        if (won.Count == EventCalendar.Modes.Length)
            BattlePassManager.AddLevelValue(BPC_BE_FIRST_IN_3_DAILY_EVENTS_DURING_SAME_DAY, 1, []);
        BattlePassManager.AddLevelValue(BPC_WIN_DAILY_EVENT_X_DAYS_IN_A_ROW, days, [], setInsteadOfAdd: true);
    }
}
