using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>How far the player is in the special event, and what it is about now. <see cref="SpecialEvent"/> has the rules.</summary>
public sealed partial class GameData
{
    public List<SpecialLiveEventScheme> specialLiveEventSchemes = [.. SpecialEvents.Schemes];
    public SpecialLiveEventStagesLookupHelper SpecialLiveEventStagesLookupHelper = new() { SpecialEventStagesLookupTable = SpecialEvents.Stages };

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

    public int GetSpecialEventStagesCount() => SpecialEvent.stagesCount;
    public int GetCurrentStageGoal() => SpecialEvent.GoalOf(GetSpecialEventCurrentStage());
    public int GetCurrentStageEnterCost() => SpecialEvent.CostOf(GetSpecialEventCurrentStage());
    public List<CustomReward> GetSpecialEventMainRewards() => SpecialEvent.mainRewards;
    public List<CustomReward> GetSpecialEventAlternativeRewards() => SpecialEvent.alternativeRewards;
    public bool isSpecialEventInTimeScope() => SpecialEvent.isInTime && GetSpecialEventCurrentStage() is var stage && stage >= 1 && stage <= SpecialEvent.stagesCount;
    public bool isSpecialEventSwrvePanelSchemeAvailable() => SpecialEvent.scheme != null;
    public bool areAllSpecialEventSwrveStagesAvailable() => SpecialEvent.areStagesAvailable;
    public bool areAllSpecialEventSwrveRewardsAvailable() => SpecialEvent.areRewardsAvailable;

    /// <summary>It is time for the event, and all that it shows and gives is there.</summary>
    public bool IsSpecialEventInProgress() =>
        isSpecialEventInTimeScope() && isSpecialEventSwrvePanelSchemeAvailable() && areAllSpecialEventSwrveStagesAvailable() && areAllSpecialEventSwrveRewardsAvailable();

    /// <summary>One runs, and the shop has tickets for it. Settings can have it wait until the player may enter.</summary>
    public bool SellsEventTickets() =>
        IsSpecialEventInProgress() && isTutorialCompleted();
}
