using System.Globalization;

namespace Grimsquad.Progression;

/// <summary>
/// The month's special event: a chain of stages, numbered from 1, that cost tickets and are won by reaching a goal. The calendar defines
/// them, unless settings do, with lists that have an entry for each stage.
/// </summary>
public static partial class SpecialEvent
{
    /// <summary>The number of other events whose progress is kept.</summary>
    private const int MostKept = 12;

    private static GameData game => GameData.Instance;

    /// <summary>The calendar, which the content sets.</summary>
    public static SpecialYear year { private get; set; } = null!;

    /// <summary>The calendar's event for this month.</summary>
    public static SpecialMonth month => year.months[localNow.Month - 1];

    /// <summary>The first of the month on the device's clock, unless settings have a date.</summary>
    public static long start =>
        Utils.getTimestampFromDatetime(followsCalendar ? firstOfMonth : ReadDate("StartTimestamp", "2019-12-12-0-0-0"));

    /// <summary>The start of the month's last day, unless settings have a date.</summary>
    public static long end => Utils.getTimestampFromDatetime(
        followsCalendar ? firstOfMonth.AddMonths(1).AddDays(-1) : ReadDate("EndTimestamp", "2019-12-31-23-59-59"));

    /// <summary>The current time on the clock of <see cref="start"/> and <see cref="end"/>.</summary>
    public static long now => Utils.getTimestampFromDatetime(localNow);

    public static bool isInTime => now is var time && time >= start && time <= end;

    public static int stagesCount => ListOf("Stages").Length;

    public static int stage => game.Player.specialEventCurrentStage;

    /// <summary>The configured look; null if there is no such look.</summary>
    public static SpecialLiveEventScheme? scheme => game.specialLiveEventSchemes.Find(static known =>
        known.SwrveSchemeName == SWRVE.GetPlatformSpecificResourceAttribute("SpecialEvent", "PanelScheme", month.scheme));

    /// <summary>The character that the current event is about, while the player lacks him.</summary>
    public static CharacterIds? leader =>
        game.IsSpecialEventInProgress() && scheme is { leader: not CharacterIds.CHARACTER_NONE and var who }
            && Skill.All[who.ToString()].IsLocked() ? who : null;

    public static bool areStagesAvailable =>
        Enumerable.Range(1, stagesCount).Select(ModeNumberOf).Concat(SWRVE.GetResourceAttributeArray<int>("SpecialEvent", "Stages", []))
            .All(static mode => game.SpecialLiveEventStagesLookupHelper.GetSpecialEventStage(mode) != null);

    public static bool areRewardsAvailable => mainRewards.Concat(alternativeRewards)
        .Where(static reward => reward.rewardType == RewardType.REWARD_SKILL)
        .All(static reward => Skill.All.ContainsKey(reward.rewardName["SKILL_".Length..]));

    public static List<CustomReward> mainRewards => [.. CustomReward.ConvertToCustomRewards(SettingOf("Rewards"))];
    public static List<CustomReward> alternativeRewards => [.. CustomReward.ConvertToCustomRewards(SettingOf("AlternativeRewards"))];

    /// <summary>The rewards of this round. They change after the first one.</summary>
    public static List<CustomReward> rewards => game.Player.currentEventDoneAlreadyOnce ? alternativeRewards : mainRewards;

    /// <summary>The reward of the current stage.</summary>
    public static CustomReward reward => rewards.ElementAtOrDefault(stage - 1) ?? new CustomReward();

    public static int ModeNumberOf(int stage) => NumberOf("Stages", stage, 0);

    public static SpecialEventStage? StageOf(int stage) =>
        game.SpecialLiveEventStagesLookupHelper.GetSpecialEventStage(ModeNumberOf(stage));

    /// <summary>Returns the score that a stage requires.</summary>
    public static int GoalOf(int stage) =>
        NumberOf("StagesGoals", stage, year.goalOf((TournamentGameMode)(ModeNumberOf(stage) + 1), stage));

    /// <summary>Returns the price in tickets; 1 if none is set.</summary>
    public static int CostOf(int stage) => NumberOf("EnterCost", stage, 1);

    /// <summary>
    /// Returns the time limit in seconds of a stage that isn't timed itself. If settings have 0 or nothing, it is the usual one.
    /// </summary>
    public static float SecondsOf(int stage, float usual = 120) =>
        EntryOf("ObjectiveTimes", stage) is { } text
            && float.TryParse(text, CultureInfo.InvariantCulture, out float seconds) && seconds > 0.001f
            ? seconds : usual;

    /// <summary>Returns the factor for the strength of enemies in the current stage.</summary>
    public static float FactorOf(string attribute, float otherwise = 1) =>
        EntryOf(attribute, stage) is { } text && float.TryParse(text, CultureInfo.InvariantCulture, out float factor) ? factor : otherwise;

    /// <summary>
    /// Starts the current event once, at its first stage and with some tickets. An event that is over is reset, but its progress is kept: it
    /// comes back with its event if the clock was wrong, or if the player has travelled west.
    /// </summary>
    public static void Begin()
    {
        bool isOver = now > end && (stage > 1 || game.Player.currentEventDoneAlreadyOnce);
        bool isOther = isInTime && end != game.Player.lastSpecialEventEndTimestamp;
        var kept = isInTime ? game.Player.otherSpecialEvents.Find(static other => other.end == end) : null;
        if (!isOver && !isOther && kept == null)
            return;
        KeepProgress();
        var player = game.EditPlayer();
        var progress = kept ?? new() { stage = 1 };
        (player.specialEventCurrentStage, player.currentSpecialEventScore, player.currentEventDoneAlreadyOnce) =
            (progress.stage, progress.score, progress.isDone);
        player.otherSpecialEvents.Remove(progress);
        if (isOther)
        {
            player.lastSpecialEventEndTimestamp = end;
            int most = SWRVE.GetPlatformSpecificResourceAttribute("SpecialEvent", "InitialTokens", 10);
            int missing = most - Math.Max(game.purse.tickets.amount, progress.tickets);
            if (missing > 0)
                game.purse.tickets.Add(missing, "InitialTokens");
            player.lastSpecialEventTickets = progress.tickets + Math.Max(0, missing);
        }
        game.savePlayerData(isSync: true);
    }

    /// <summary>Completes the stage and opens the next one. After the last one the chain starts again with other rewards.</summary>
    public static void Win()
    {
        bool isLast = stage >= stagesCount;
        var player = game.EditPlayer();
        (player.specialEventCurrentStage, player.currentSpecialEventScore) = (isLast ? 1 : stage + 1, 0);
        player.currentEventDoneAlreadyOnce |= isLast;
    }

    /// <summary>Returns the open stage as a tournament; null while no event runs.</summary>
    public static Tournament? ToTournament() => !game.IsSpecialEventInProgress() ? null : new()
    {
        startTimestamp = start,
        endTimestamp = end,
        isSpecialTournament = true,
        gameMode = StageOf(stage)!.mode,
        mission = StageOf(stage)!.Mission,
    };

    extension(GameData game)
    {
        public int GetSpecialEventStagesCount() => stagesCount;
        public int GetCurrentStageGoal() => GoalOf(stage);
        public int GetCurrentStageEnterCost() => CostOf(stage);
        public List<CustomReward> GetSpecialEventMainRewards() => mainRewards;
        public List<CustomReward> GetSpecialEventAlternativeRewards() => alternativeRewards;
        public bool isSpecialEventInTimeScope() => isInTime && stage >= 1 && stage <= stagesCount;
        public bool isSpecialEventSwrvePanelSchemeAvailable() => scheme != null;
        public bool areAllSpecialEventSwrveStagesAvailable() => areStagesAvailable;
        public bool areAllSpecialEventSwrveRewardsAvailable() => areRewardsAvailable;

        /// <summary>Whether the special event runs and all its content is available.</summary>
        public bool IsSpecialEventInProgress() =>
            game.isSpecialEventInTimeScope() && game.isSpecialEventSwrvePanelSchemeAvailable()
            && game.areAllSpecialEventSwrveStagesAvailable() && game.areAllSpecialEventSwrveRewardsAvailable();

        /// <summary>Whether the shop sells event tickets: during special events, to players who can enter them and know the menu.</summary>
        public bool SellsEventTickets() => game.IsSpecialEventInProgress() && game.AreEventsUnlocked() && game.lessons.areBasicsDone;
    }

    extension(RunKind kind)
    {
        /// <summary>Whether snow falls in the mission, because the settings or the special event ask for it.</summary>
        public bool isSnowing => kind.isSeasonal
            && (SWRVE.GetResourceAttribute("Features", "LiveEventSnowParticles", false) || scheme is { SwrveSchemeName: "Christmas" });
    }

    private static void KeepProgress()
    {
        var player = game.EditPlayer();
        long last = player.lastSpecialEventEndTimestamp;
        if (last == 0 || player.otherSpecialEvents.Exists(other => other.end == last))
            return;
        player.otherSpecialEvents.Add(new()
        {
            end = last, stage = stage, score = player.currentSpecialEventScore, isDone = player.currentEventDoneAlreadyOnce,
            tickets = player.lastSpecialEventTickets,
        });
        if (player.otherSpecialEvents.Count > MostKept)
            player.otherSpecialEvents.RemoveAt(0);
    }

    private static bool followsCalendar => SWRVE.GetPlatformSpecificResourceAttribute("SpecialEvent", "LocalTimestamps", true);

    private static DateTime localNow => Utils.usesLocalTime ? Utils.deviceClock().ToLocalTime() : Utils.getServerToLocalDateTime();

    private static DateTime firstOfMonth => localNow.Date.AddDays(1 - localNow.Day);

    private static string SettingOf(string attribute) =>
        SWRVE.GetPlatformSpecificResourceAttribute("SpecialEvent", attribute, FromCalendar(attribute));

    private static string FromCalendar(string attribute) => attribute switch
    {
        "Stages" => string.Join(", ", month.stages.Select(static mode => (int)mode - 1)),
        "StagesGoals" => string.Join(", ", month.stages.Select(static (mode, i) => year.goalOf(mode, i + 1))),
        "EnterCost" => year.costs,
        "ObjectiveTimes" => year.seconds,
        "Rewards" => year.rewards + (month.prize.IsLocked() ? "SKILL_" + month.prize.Id : year.inPlaceOfCard),
        "AlternativeRewards" => year.alternativeRewards,
        _ => year.factors,
    };

    private static string[] ListOf(string attribute) => SettingOf(attribute).Split(',', StringSplitOptions.TrimEntries);

    private static string? EntryOf(string attribute, int stage) => ListOf(attribute).ElementAtOrDefault(stage - 1);

    private static int NumberOf(string attribute, int stage, int otherwise) =>
        int.TryParse(EntryOf(attribute, stage), CultureInfo.InvariantCulture, out int number) ? number : otherwise;

    /// <summary>Reads a date: year, month, day, hour, minute and second, joined by "-".</summary>
    private static DateTime ReadDate(string attribute, string otherwise)
    {
        string text = SWRVE.GetPlatformSpecificResourceAttribute("SpecialEvent", attribute, otherwise);
        return DateTime.TryParseExact(text, "yyyy-M-d-H-m-s", CultureInfo.InvariantCulture, DateTimeStyles.None, out var date) ? date
            : DateTime.ParseExact(otherwise, "yyyy-M-d-H-m-s", CultureInfo.InvariantCulture);
    }
}
