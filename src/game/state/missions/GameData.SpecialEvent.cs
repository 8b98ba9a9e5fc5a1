using System.Globalization;
using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>
/// The special event: a chain of stages that runs for a month. Its settings are lists with an entry for each stage; the stage
/// counts from 1, and 0 is none.
/// </summary>
public sealed partial class GameData
{
    private const string Hundreds = "100 COINS, 100 COINS, 100 COINS, 100 COINS, 100 COINS";

    public List<SpecialLiveEventScheme> specialLiveEventSchemes = [];
    public SpecialLiveEventStagesLookupHelper SpecialLiveEventStagesLookupHelper = new();

    /// <summary>For developers: timed things follow the device's own clock.</summary>
    public bool getLocalTime { get => Utils.usesLocalTime; set => Utils.usesLocalTime = value; }

    public int GetSpecialEventCurrentStage() => Player.specialEventCurrentStage;
    public bool SpecialEventDoneAlreadyOnce() => Player.currentEventDoneAlreadyOnce;
    public int GetSpecialEventCurrentHighscore() => Player.currentSpecialEventScore;
    public void SetSpecialEventCurrentHighscore(int score) => Player.currentSpecialEventScore = score;
    public long getSpecialEventFreeTicketLastAdTime() => Player.specialEventFreeTicketLastAdTime;
    public long noteSpecialEventFreeTicketLastAdTime() => Player.specialEventFreeTicketLastAdTime = Utils.getSystemTimestamp();
    public long GetLastSpecialEventEndTimestamp() => Player?.lastSpecialEventEndTimestamp ?? 0;
    public CustomReward? GetSpecialEventCustomReward() => _sessionData.specialEventCustomReward;
    public void SetSpecialEventCustomReward(CustomReward? reward) => _sessionData.specialEventCustomReward = reward;

    public void SetSpecialEventCurrentStage(int stage)
    {
        if (Player != null)
            Player.specialEventCurrentStage = stage;
    }

    public void SetSpecialEventDoneAlreadyOnce(bool isDone)
    {
        if (Player != null)
            Player.currentEventDoneAlreadyOnce = isDone;
    }

    public void SetLastSpecialEventEndTimestamp(long timestamp)
    {
        if (Player != null)
            Player.lastSpecialEventEndTimestamp = timestamp;
    }

    public int GetSpecialEventStagesCount() => stageModes.Length;
    public int GetSpecialEventCurrentStageModeNumber() => int.Parse(EntryOfStage(stageModes), CultureInfo.InvariantCulture);
    public SpecialEventStage? GetCurrentSpecialEventStage() => SpecialLiveEventStagesLookupHelper.GetSpecialEventStage(GetSpecialEventCurrentStageModeNumber());
    public int GetCurrentStageGoal() => int.Parse(EntryOfStage(ListOf("StagesGoals", "10, 100, 100, 20, 10")), CultureInfo.InvariantCulture);

    /// <summary>The tickets that the stage costs; 1 if its price isn't set.</summary>
    public int GetCurrentStageEnterCost()
    {
        var costs = ListOf("EnterCost", "1, 1, 1, 1, 1");
        int index = Player.specialEventCurrentStage - 1;
        return index >= 0 && index < costs.Length && int.TryParse(costs[index], CultureInfo.InvariantCulture, out int cost) ? cost : 1;
    }

    public List<CustomReward> GetSpecialEventMainRewards() => [.. CustomReward.ConvertToCustomRewards(SettingOf("Rewards", Hundreds))];
    public List<CustomReward> GetSpecialEventAlternativeRewards() => [.. CustomReward.ConvertToCustomRewards(SettingOf("AlternativeRewards", Hundreds))];

    /// <summary>The second time round, the rewards are others.</summary>
    public List<CustomReward> GetSpecialEventCurrentRewards() =>
        Player.currentEventDoneAlreadyOnce ? GetSpecialEventAlternativeRewards() : GetSpecialEventMainRewards();

    /// <summary>On the device's clock: the first of the month, unless the event has dates of its own.</summary>
    public long GetSpecialEventStartTimestamp() => Utils.getTimestampFromDatetime(
        followsCalendar ? FirstOfMonth() : ReadDate(SettingOf("StartTimestamp", "2019-12-12-0-0-0")));

    /// <summary>The first moment of the month's last day, unless the event has dates of its own.</summary>
    public long GetSpecialEventEndTimestamp() => Utils.getTimestampFromDatetime(
        followsCalendar ? FirstOfMonth().AddMonths(1).AddDays(-1) : ReadDate(SettingOf("EndTimestamp", "2019-12-31-23-59-59")));

    public bool isSpecialEventInTimeScope()
    {
        int stage = Player.specialEventCurrentStage;
        long now = Utils.getTimestampFromDatetime(LocalNow());
        return stage >= 1 && stage <= GetSpecialEventStagesCount() && now >= GetSpecialEventStartTimestamp() && now <= GetSpecialEventEndTimestamp();
    }

    /// <summary>It is time for the event, and all that it shows and gives is there.</summary>
    public bool IsSpecialEventInProgress() =>
        isSpecialEventInTimeScope() && isSpecialEventSwrvePanelSchemeAvailable() && areAllSpecialEventSwrveStagesAvailable() && areAllSpecialEventSwrveRewardsAvailable();

    public bool isSpecialEventSwrvePanelSchemeAvailable()
    {
        string wanted = SettingOf("PanelScheme", "Default");
        return specialLiveEventSchemes.Exists(scheme => scheme.SwrveSchemeName == wanted);
    }

    public bool areAllSpecialEventSwrveStagesAvailable() =>
        SWRVE.GetResourceAttributeArray<int>("SpecialEvent", "Stages", []).All(mode => SpecialLiveEventStagesLookupHelper.GetSpecialEventStage(mode) != null);

    public bool areAllSpecialEventSwrveRewardsAvailable() =>
        GetSpecialEventMainRewards().Concat(GetSpecialEventAlternativeRewards())
            .Where(reward => reward.rewardType == RewardType.REWARD_SKILL)
            .All(reward => VantorSkills.SkillsDictionary.ContainsKey(reward.rewardName["SKILL_".Length..]));

    private static string[] stageModes => ListOf("Stages", "3, 0, 1, 2, 3");

    private static bool followsCalendar => SWRVE.GetPlatformSpecificResourceAttribute("SpecialEvent", "LocalTimestamps", true);

    private static string SettingOf(string attribute, string otherwise) => SWRVE.GetPlatformSpecificResourceAttribute("SpecialEvent", attribute, otherwise);

    private static string[] ListOf(string attribute, string otherwise) => SettingOf(attribute, otherwise).Split(',', StringSplitOptions.TrimEntries);

    private string EntryOfStage(string[] entries) => entries[Math.Clamp(Player.specialEventCurrentStage - 1, 0, entries.Length - 1)];

    private DateTime LocalNow() => getLocalTime ? Utils.deviceClock().ToLocalTime() : Utils.getServerToLocalDateTime();

    private DateTime FirstOfMonth()
    {
        var today = LocalNow();
        return new DateTime(today.Year, today.Month, 1);
    }

    /// <summary>Year, month, day, hour, minute and second, joined by "-".</summary>
    private static DateTime ReadDate(string text)
    {
        int[] parts = Array.ConvertAll(text.Split('-'), part => int.Parse(part, CultureInfo.InvariantCulture));
        return new DateTime(parts[0], parts[1], parts[2], parts[3], parts[4], parts[5]);
    }
}
