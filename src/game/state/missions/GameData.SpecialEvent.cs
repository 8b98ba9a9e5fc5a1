/*
 * Joins the profile's progress in the special event with the event's rules. Stage, score and
 * timestamps live in the profile, the custom reward in the mission's session data, while goals,
 * costs, rewards and the time window come from the event's own class. The checks for time, scheme,
 * stages and rewards feed one combined check, on which the sale of tickets depends. The setters
 * change values in memory without calling savePlayerData.
 */
using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>The player's progress in the special event, and its current stage. <see cref="SpecialEvent"/> has the rules.</summary>
public sealed partial class GameData
{
    /// <summary>
    /// The spread builds a new list, so adding or removing entries here leaves the shared one as it
    /// was.
    /// </summary>
    public List<SpecialLiveEventScheme> specialLiveEventSchemes = [.. SpecialEvents.Schemes];
    public SpecialLiveEventStagesLookupHelper SpecialLiveEventStagesLookupHelper = new() { SpecialEventStagesLookupTable = SpecialEvents.Stages };

    /// <summary>A switch for developers: timed features follow the device's clock.</summary>
    public bool getLocalTime { get => Utils.usesLocalTime; set => Utils.usesLocalTime = value; }

    public int GetSpecialEventCurrentStage() => Player.specialEventCurrentStage;
    public bool SpecialEventDoneAlreadyOnce() => Player.currentEventDoneAlreadyOnce;
    public int GetSpecialEventCurrentHighscore() => Player.currentSpecialEventScore;
    public void SetSpecialEventCurrentHighscore(int score) => Player.currentSpecialEventScore = score;
    public long getSpecialEventFreeTicketLastAdTime() => Player.specialEventFreeTicketLastAdTime;
    /// <summary>
    /// Stores the current time and returns the same value, so the caller needn't read the clock
    /// again.
    /// </summary>
    public long noteSpecialEventFreeTicketLastAdTime() => Player.specialEventFreeTicketLastAdTime = Utils.getSystemTimestamp();
    public long GetLastSpecialEventEndTimestamp() => Player?.lastSpecialEventEndTimestamp ?? 0;
    public CustomReward? GetSpecialEventCustomReward() => _sessionData.specialEventCustomReward;
    public void SetSpecialEventCustomReward(CustomReward? reward) => _sessionData.specialEventCustomReward = reward;

    /// <summary>
    /// Without a profile the call does nothing. The stage isn't checked against the range here;
    /// isSpecialEventInTimeScope does that when it is read.
    /// </summary>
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
    /// <summary>
    /// Needs a loaded profile, since the stage is read from it without a null check.
    /// </summary>
    public int GetCurrentStageGoal() => SpecialEvent.GoalOf(GetSpecialEventCurrentStage());
    public int GetCurrentStageEnterCost() => SpecialEvent.CostOf(GetSpecialEventCurrentStage());
    public List<CustomReward> GetSpecialEventMainRewards() => SpecialEvent.mainRewards;
    public List<CustomReward> GetSpecialEventAlternativeRewards() => SpecialEvent.alternativeRewards;
    /// <summary>
    /// Stages count from 1: with three stages, 1 to 3 pass, while 0 and 4 fail even within the
    /// event's time. The time is tested first, so outside it the profile isn't read.
    /// </summary>
    public bool isSpecialEventInTimeScope() =>
        SpecialEvent.isInTime && GetSpecialEventCurrentStage() is var stage && stage >= 1 && stage <= SpecialEvent.stagesCount;
    public bool isSpecialEventSwrvePanelSchemeAvailable() => SpecialEvent.scheme != null;
    public bool areAllSpecialEventSwrveStagesAvailable() => SpecialEvent.areStagesAvailable;
    public bool areAllSpecialEventSwrveRewardsAvailable() => SpecialEvent.areRewardsAvailable;

    /// <summary>Whether the special event runs and all its content is available.</summary>
    public bool IsSpecialEventInProgress() =>
        isSpecialEventInTimeScope() && isSpecialEventSwrvePanelSchemeAvailable() && areAllSpecialEventSwrveStagesAvailable()
        && areAllSpecialEventSwrveRewardsAvailable();

    /// <summary>Whether the shop sells event tickets.</summary>
    public bool SellsEventTickets() =>
        IsSpecialEventInProgress() && isTutorialCompleted();
}
