using System.Globalization;
using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Events;

/// <summary>
/// The month's special event: a chain of stages that cost tickets, each won by reaching its goal. The calendar says what they are, unless
/// settings do: lists with an entry for each stage. Stages count from 1.
/// </summary>
public static class SpecialEvent
{
    /// <summary>A clock can be set back to before an event that it has seen begin. If it was further ahead, it was wrong.</summary>
    private const int MostAhead = 62 * Utils.DAY_IN_SECONDS;

    private static GameData game => GameData.Instance;

    /// <summary>What the calendar has for this month.</summary>
    public static SpecialMonth month => SpecialEvents.Of(localNow.Month);

    /// <summary>On the device's clock: the first of the month, unless the event has dates of its own.</summary>
    public static long start => Utils.getTimestampFromDatetime(followsCalendar ? firstOfMonth : ReadDate("StartTimestamp", "2019-12-12-0-0-0"));

    /// <summary>The first moment of the month's last day, unless the event has dates of its own.</summary>
    public static long end => Utils.getTimestampFromDatetime(followsCalendar ? firstOfMonth.AddMonths(1).AddDays(-1) : ReadDate("EndTimestamp", "2019-12-31-23-59-59"));

    /// <summary>Now, as <see cref="start"/> and <see cref="end"/> count.</summary>
    public static long now => Utils.getTimestampFromDatetime(localNow);

    public static bool isInTime => now is var time && time >= start && time <= end;

    public static int stagesCount => ListOf("Stages").Length;

    public static int stage => game.GetSpecialEventCurrentStage();

    /// <summary>The look that is set; none if there is no such look.</summary>
    public static SpecialLiveEventScheme? scheme => game.specialLiveEventSchemes.Find(static known => known.SwrveSchemeName == SettingOf("PanelScheme"));

    /// <summary>The look of its island on the map of events. Where no look is set, that is another one than for all else.</summary>
    public static SpecialLiveEventScheme? islandScheme
    {
        get
        {
            string name = SettingOf("PanelScheme");
            return game.specialLiveEventSchemes.Find(known => known.SwrveSchemeName.Equals(name, StringComparison.OrdinalIgnoreCase));
        }
    }

    /// <summary>Whom the event that runs is about, as long as the player lacks him.</summary>
    public static CharacterIds? leader =>
        game.IsSpecialEventInProgress() && scheme is { leader: not CharacterIds.CHARACTER_NONE and var who } && Skill.All[who.ToString()].IsLocked() ? who : null;

    public static bool areStagesAvailable =>
        Enumerable.Range(1, stagesCount).Select(ModeNumberOf).Concat(SWRVE.GetResourceAttributeArray<int>("SpecialEvent", "Stages", []))
            .All(static mode => game.SpecialLiveEventStagesLookupHelper.GetSpecialEventStage(mode) != null);

    public static bool areRewardsAvailable => mainRewards.Concat(alternativeRewards)
        .Where(static reward => reward.rewardType == RewardType.REWARD_SKILL)
        .All(static reward => Skill.All.ContainsKey(reward.rewardName["SKILL_".Length..]));

    public static List<CustomReward> mainRewards => [.. CustomReward.ConvertToCustomRewards(SettingOf("Rewards"))];
    public static List<CustomReward> alternativeRewards => [.. CustomReward.ConvertToCustomRewards(SettingOf("AlternativeRewards"))];

    /// <summary>The second time round, the rewards are others.</summary>
    public static List<CustomReward> rewards => game.SpecialEventDoneAlreadyOnce() ? alternativeRewards : mainRewards;

    public static int ModeNumberOf(int stage) => NumberOf("Stages", stage, 0);

    public static SpecialEventStage? StageOf(int stage) => game.SpecialLiveEventStagesLookupHelper.GetSpecialEventStage(ModeNumberOf(stage));

    /// <summary>The score that a stage asks for.</summary>
    public static int GoalOf(int stage) => NumberOf("StagesGoals", stage, SpecialEvents.GoalOf((TournamentGameMode)(ModeNumberOf(stage) + 1), stage));

    /// <summary>In tickets; 1 if it isn't set.</summary>
    public static int CostOf(int stage) => NumberOf("EnterCost", stage, 1);

    /// <summary>How many seconds a stage lasts that isn't timed itself. Where settings say 0 or nothing, it is what is usual.</summary>
    public static float SecondsOf(int stage, float usual = 120) =>
        EntryOf("ObjectiveTimes", stage) is { } text && float.TryParse(text, CultureInfo.InvariantCulture, out float seconds) && seconds > 0.001f ? seconds : usual;

    /// <summary>How much stronger than usual the infected are at the stage being played.</summary>
    public static float FactorOf(string attribute) =>
        EntryOf(attribute, stage) is { } text && float.TryParse(text, CultureInfo.InvariantCulture, out float factor) ? factor : 1;

    /// <summary>Begins the event that runs now, once: at its first stage, and with tickets for a start. What is over goes back to its first stage.</summary>
    public static void Begin()
    {
        if (now > end && (stage > 1 || game.SpecialEventDoneAlreadyOnce()))
        {
            game.SetSpecialEventCurrentStage(1);
            game.SetSpecialEventDoneAlreadyOnce(false);
            game.savePlayerData(isSync: true);
        }
        if (!isInTime)
            return;
        long known = game.GetLastSpecialEventEndTimestamp();
        if (now <= known && known <= end + MostAhead)
            return;
        game.SetSpecialEventCurrentStage(1);
        game.SetSpecialEventCurrentHighscore(0);
        game.SetSpecialEventDoneAlreadyOnce(false);
        game.SetLastSpecialEventEndTimestamp(end);
        int missing = SWRVE.GetPlatformSpecificResourceAttribute("SpecialEvent", "InitialTokens", 10) - game.getSpecialEventTickets();
        if (missing > 0)
            game.addSpecialEventTickets(missing, "InitialTokens");
        game.savePlayerData(isSync: true);
    }

    /// <summary>The stage is won: the next one is open. Behind the last, the chain begins anew with other rewards.</summary>
    /// <returns>What the stage gives. The caller grants it, in the same frame.</returns>
    public static CustomReward Win()
    {
        var reward = rewards.ElementAtOrDefault(stage - 1) ?? new CustomReward();
        bool isLast = stage >= stagesCount;
        game.SetSpecialEventCurrentStage(isLast ? 1 : stage + 1);
        game.SetSpecialEventCurrentHighscore(0);
        if (isLast)
            game.SetSpecialEventDoneAlreadyOnce(true);
        return reward;
    }

    /// <summary>The stage that is open, as a tournament to be played; none while no event runs.</summary>
    public static Tournament? ToTournament() => !game.IsSpecialEventInProgress() ? null : new()
    {
        startTimestamp = start,
        endTimestamp = end,
        isSpecialTournament = true,
        gameMode = StageOf(stage)!.mode,
        mission = StageOf(stage)!.Mission,
    };

    private static bool followsCalendar => SWRVE.GetPlatformSpecificResourceAttribute("SpecialEvent", "LocalTimestamps", true);

    private static DateTime localNow => Utils.usesLocalTime ? Utils.deviceClock().ToLocalTime() : Utils.getServerToLocalDateTime();

    private static DateTime firstOfMonth => localNow.Date.AddDays(1 - localNow.Day);

    private static string SettingOf(string attribute) => SWRVE.GetPlatformSpecificResourceAttribute("SpecialEvent", attribute, FromCalendar(attribute));

    /// <summary>What every event is without a calendar.</summary>
    private static string DefaultOf(string attribute) => attribute switch
    {
        "Stages" => "3, 0, 1, 2, 3",
        "StagesGoals" => "10, 100, 100, 20, 10",
        "EnterCost" => "1, 1, 1, 1, 1",
        "ObjectiveTimes" => "0.0, 0.0, 0.0, 0.0, 0.0",
        "PanelScheme" => "Default",
        "Rewards" or "AlternativeRewards" => "100 COINS, 100 COINS, 100 COINS, 100 COINS, 100 COINS",
        _ => "1.0, 1.0, 1.0, 1.0, 1.0",
    };

    private static string FromCalendar(string attribute) => attribute switch
    {
        "Stages" => string.Join(", ", month.stages.Select(static mode => (int)mode - 1)),
        "StagesGoals" => string.Join(", ", month.stages.Select(static (mode, i) => SpecialEvents.GoalOf(mode, i + 1))),
        "EnterCost" => SpecialEvents.Costs,
        "ObjectiveTimes" => SpecialEvents.Seconds,
        "PanelScheme" => month.scheme,
        "Rewards" => SpecialEvents.Rewards + (month.prize.IsLocked() ? "SKILL_" + month.prize.Id : SpecialEvents.InPlaceOfCard),
        "AlternativeRewards" => SpecialEvents.AlternativeRewards,
        _ => SpecialEvents.Factors,
    };

    private static string[] ListOf(string attribute) => SettingOf(attribute).Split(',', StringSplitOptions.TrimEntries);

    private static string? EntryOf(string attribute, int stage) => ListOf(attribute).ElementAtOrDefault(stage - 1);

    private static int NumberOf(string attribute, int stage, int otherwise) =>
        int.TryParse(EntryOf(attribute, stage), CultureInfo.InvariantCulture, out int number) ? number : otherwise;

    /// <summary>Year, month, day, hour, minute and second, joined by "-".</summary>
    private static DateTime ReadDate(string attribute, string otherwise)
    {
        string text = SWRVE.GetPlatformSpecificResourceAttribute("SpecialEvent", attribute, otherwise);
        return DateTime.TryParseExact(text, "yyyy-M-d-H-m-s", CultureInfo.InvariantCulture, DateTimeStyles.None, out var date) ? date
            : DateTime.ParseExact(otherwise, "yyyy-M-d-H-m-s", CultureInfo.InvariantCulture);
    }
}
