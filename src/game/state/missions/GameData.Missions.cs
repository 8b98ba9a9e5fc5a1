using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>
/// The profile's record of missions. City map missions are stored by id, all others by their index in the campaign, from 0.
/// </summary>
public sealed partial class GameData
{
    // Failures

    /// <summary>How often in a row the player has lost this mission. A victory or another lost mission ends the count.</summary>
    public int lossesInARow => Player.lastLostMission == keyOfMission ? Player.lossesOfLastLostMission : 0;

    private string keyOfMission => $"{_sessionData.activeLevel} {_sessionData.mission?.id}";

    public void IncrementFailureCountInCurrentMission()
    {
        (Player.lossesOfLastLostMission, Player.lastLostMission) = (lossesInARow + 1, keyOfMission);
        savePlayerData(isSync: false);
    }

    public void incrementFailuresForPopupOfferCount()
    {
        if (SWRVE.GetResourceAttribute("Shop", "FailuresToPopupOffer", 3) > 0)
            Player.failuresForPopupOfferCount++;
    }

    // Completion

    /// <summary>Records a victory.</summary>
    public void levelCompleted()
    {
        _sessionData.levelReturnState = LevelEndState.STATE_SUCCESS;
        if (lossesInARow > 0)
            Player.lossesOfLastLostMission = 0;
        savePlayerData(isSync: true);
    }

    public void setLevelAsCompleted(int levelIndex)
    {
        CompletedCurrentLevelFirstTime = !isLevelCompleted(levelIndex);
        Player.highestCompletedLevelIndex = Math.Max(Player.highestCompletedLevelIndex, levelIndex);
        Grow(Player.completedObjectives, levelIndex);
        MissionCompleted?.Invoke(levelIndex + 1);
    }

    public void SetLevelAsCompleted(Mission mission)
    {
        var saved = Player.GetOrCreateMissionData(mission.id);
        CompletedCurrentLevelFirstTime = !saved.isFinished;
        saved.isFinished = true;
        saved.completedObjectives = 0;
        MissionCompleted?.Invoke(0);
    }

    public void setCompletedLevels(int count)
    {
        for (int i = 0; i < count; i++)
            setLevelAsCompleted(i);
        savePlayerData(isSync: true);
    }

    public void FinishMission(string missionId)
    {
        foreach (var chapter in getCampaign().Chapters)
        {
            if (chapter.GetAllMissions().Find(mission => mission.id == missionId) is not { } found)
                continue;
            SetLevelAsCompleted(found);
            return;
        }
        Debug.LogError($"Mission {missionId} not found!");
    }

    public void setOptionalObjectiveOnMissionAsCompleted(int missionIndex, int objectiveIndex)
    {
        Grow(Player.completedObjectives, missionIndex);
        Player.completedObjectives[missionIndex] |= Bit(objectiveIndex);
    }

    public void setOptionalObjectiveOnMissionAsCompleted(Mission mission, int objectiveIndex) =>
        Player.GetOrCreateMissionData(mission.id).completedObjectives |= Bit(objectiveIndex);

    public bool isOptionalObjectiveOnMissionCompleted(int missionIndex, int objectiveIndex) =>
        missionIndex < Player.completedObjectives.Count && (Player.completedObjectives[missionIndex] & Bit(objectiveIndex)) != 0;

    public bool isOptionalObjectiveOnMissionCompleted(Mission mission, int objectiveIndex) =>
        Player.GetMissionData(mission.id) is { } saved && (saved.completedObjectives & Bit(objectiveIndex)) != 0;

    /// <summary>Whether a mission of the city map is won.</summary>
    public bool IsMissionComplete(Mission mission) =>
        Player.GetMissionData(mission.id) is { isFinished: true } || GetSharedLevel(mission) is >= 0 and var level && isLevelCompleted(level);

    /// <summary>The campaign index, from 0, of a mission that also lies on the city map; else -1. A victory on one map counts on both.</summary>
    public int GetSharedLevel(Mission mission) => getCampaign().GetMissionIndex(mission);

    public bool isLevelCompleted(int levelIndex) => Player.highestCompletedLevelIndex >= levelIndex;

    public bool isLevelAvailable(int levelIndex) => getCampaign().GetPlayerCurrentMissionNumber() - 1 >= levelIndex;

    /// <summary>The index of the highest mission won; -1 for a new player, 0 without a profile.</summary>
    public int getHighestCompletedLevel() => Player?.highestCompletedLevelIndex ?? 0;

    /// <summary>The number of campaign missions won.</summary>
    public int missionsWon => getHighestCompletedLevel() + 1;

    public void ClearMissionProgress() => Player.ClearMissionProgress();

    public int getSessionCount() => Player.sessionCount;

    // Chapters

    public bool IsChapterComplete(Chapter chapter) => chapter.GetAllMissions().All(IsMissionComplete);

    /// <summary>The first incomplete chapter, else the last one.</summary>
    public Chapter GetCurrentChapter()
    {
        var chapters = getCampaign().Chapters;
        return chapters.Find(chapter => !IsChapterComplete(chapter)) ?? chapters[^1];
    }

    public Chapter? GetNextChapter(Chapter chapter) => getCampaign().Chapters.ElementAtOrDefault(GetChapterNumber(chapter));

    public List<Mission> GetUncompletedMissions(Chapter chapter) => chapter.GetAllMissions().FindAll(mission => !IsMissionComplete(mission));

    /// <summary>The chapter's number, from 1; 0 if it isn't in the campaign.</summary>
    public int GetChapterNumber(Chapter chapter) => getCampaign().Chapters.IndexOf(chapter) + 1;

    public int GetMissionHunterPointsReward(Mission mission) => GetMissionHunterPointsReward(mission, GetCompleteMissionCount());

    public int GetMissionHunterPointsReward(Mission mission, int difficulty) =>
        Round(mission.hunterPoints * getCampaign().EasyModeMultipliers.HunterPointsMultiplier.Evaluate(difficulty));

    /// <summary>Rounds to the nearest whole number, halves to the even one.</summary>
    private static int Round(float value) => (int)MathF.Round(value);

    private static byte Bit(int index) => (byte)(1 << index);

    private static void Grow(List<byte> list, int index)
    {
        while (list.Count <= index)
            list.Add(0);
    }
}
