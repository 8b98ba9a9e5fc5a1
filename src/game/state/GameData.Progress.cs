using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>What the player has reached: missions, stars, and results in live events. The classes in "progress" do the work.</summary>
public sealed partial class GameData
{
    // Missions of the campaign by their index, from 0, and missions of the city map

    public event Action<int>? MissionCompleted { add => _missions.Won += value; remove => _missions.Won -= value; }

    public int getHighestCompletedLevel() => _missions.highest;

    /// <summary>The number of campaign missions won.</summary>
    public int missionsWon => _missions.highest + 1;

    public int GetCompleteMissionCount() => _missions.wonOnCityMaps;
    public bool isLevelCompleted(int levelIndex) => _missions.IsWon(levelIndex);
    public bool IsMissionComplete(Mission mission) => _missions.IsWon(mission);
    public bool isLevelAvailable(int levelIndex) => getCampaign().GetPlayerCurrentMissionNumber() - 1 >= levelIndex;
    public int GetSharedLevel(Mission mission) => _missions.LevelOf(mission);
    public bool setLevelAsCompleted(int levelIndex) => CompletedCurrentLevelFirstTime = _missions.Win(levelIndex);
    public bool SetLevelAsCompleted(Mission mission) => CompletedCurrentLevelFirstTime = _missions.Win(mission);
    public void setCompletedLevels(int count) => _missions.WinFirst(count);
    public void ClearMissionProgress() => EditPlayer().ClearMissionProgress();

    public void FinishMission(string missionId)
    {
        if (_missions.Find(missionId) is { } mission)
            SetLevelAsCompleted(mission);
        else
            Debug.LogError($"Mission {missionId} not found!");
    }

    public bool isOptionalObjectiveOnMissionCompleted(int missionIndex, int objectiveIndex) =>
        _missions.IsDone(missionIndex, objectiveIndex);
    public bool isOptionalObjectiveOnMissionCompleted(Mission mission, int objectiveIndex) => _missions.IsDone(mission, objectiveIndex);
    public void setOptionalObjectiveOnMissionAsCompleted(int missionIndex, int objectiveIndex) =>
        _missions.Finish(missionIndex, objectiveIndex);
    public void setOptionalObjectiveOnMissionAsCompleted(Mission mission, int objectiveIndex) => _missions.Finish(mission, objectiveIndex);

    public int GetMissionHunterPointsReward(Mission mission) => GetMissionHunterPointsReward(mission, GetCompleteMissionCount());
    public int GetMissionHunterPointsReward(Mission mission, int difficulty) =>
        (int)MathF.Round(mission.hunterPoints * getCampaign().EasyModeMultipliers.HunterPointsMultiplier.Evaluate(difficulty));

    // The end of the current mission

    /// <summary>How often in a row the player has lost this mission.</summary>
    public int lossesInARow => _missions.LossesOf(keyOfMission);

    private string keyOfMission => $"{run.data.activeLevel} {run.data.mission?.id}";

    public void IncrementFailureCountInCurrentMission() => _missions.Lose(keyOfMission);

    public void incrementFailuresForPopupOfferCount()
    {
        if (SWRVE.GetResourceAttribute("Shop", "FailuresToPopupOffer", 3) > 0)
            EditPlayer().failuresForPopupOfferCount++;
    }

    /// <summary>Records a victory.</summary>
    public void levelCompleted()
    {
        run.data.levelReturnState = LevelEndState.STATE_SUCCESS;
        _missions.ForgetLosses(keyOfMission);
        savePlayerData(isSync: true);
    }

    /// <summary>Abandons the mission and returns to the menu.</summary>
    public void exitToMenu()
    {
        run.data.levelReturnState = LevelEndState.STATE_CANCELLED;
        EditPlayer().RestoreTrial();
        SceneChange.Ask(SceneNames.Menu);
    }

    // Chapters. Their numbers count from 1; 0 stands for none.

    public bool IsChapterComplete(Chapter chapter) => _missions.IsWon(chapter);
    public Chapter GetCurrentChapter() => _missions.currentChapter;
    public int GetChapterNumber(Chapter chapter) => getCampaign().Chapters.IndexOf(chapter) + 1;
    public Chapter? GetNextChapter(Chapter chapter) => getCampaign().Chapters.ElementAtOrDefault(GetChapterNumber(chapter));
    public List<Mission> GetUncompletedMissions(Chapter chapter) =>
        chapter.GetAllMissions().FindAll(mission => !IsMissionComplete(mission));
    public int GetClaimedCampaignChestsAmount() => Player.ClaimedCampaignChestsAmount;
    public void SetClaimedCampaignChestsAmount(int amount) => EditPlayer().ClaimedCampaignChestsAmount = amount;

    // Stars

    public event Action<int>? MissionStarsAmountChanged { add => _stars.Changed += value; remove => _stars.Changed -= value; }

    /// <summary>The stars that the last mission won.</summary>
    public int LastMissionStarsObtained;

    public int getStarsCount() => _stars.count;
    public int sumAllObtainedStars() => _stars.sum;
    public int getNumberOfMissionsWithThreeStars() => _stars.missionsWithAll;
    public int getHighestNumberOfChapterWithAllMisionsHavingThreeStars() => _stars.chaptersWithAll;
    public bool isMissionStarObtained(int missionIndex, int starIndex) => _stars.Has(missionIndex, starIndex);
    public void setMissionStar(int missionIndex, int starIndex) => _stars.Win(missionIndex, starIndex);

    // Supply boxes

    /// <summary>Whether the player has ever opened a supply box.</summary>
    public bool hasFoundBoxes => getSessionBoxesObtainedCount() > 0 || Player.collectedBoxes.Exists(static boxes => boxes != 0);

    public void fillBoxListIfNeccessary(int level, out bool shouldSaveData) => shouldSaveData = _stars.AddBoxes(level);
    public int getBoxesObtainedCount(int level) => _stars.CountBoxes(level);
    public bool isBoxObtained(int level, int boxIndex, bool saveProfileAutomatically) =>
        _stars.HasBox(level, boxIndex, saveProfileAutomatically);
    public void setBoxObtained(int level, int boxIndex) => _stars.OpenBox(level, boxIndex);

    // Tournaments. Numbers of a tournament are -1 before the first result.

    public int getTournamentProgress(int tournamentId) => _events.Find(tournamentId)?.progress ?? -1;
    public int getTournamentHighScore(int tournamentId) => _events.Find(tournamentId)?.highscore ?? -1;
    public int getTournamentLeaderboardPosition(int tournamentId) => _events.Find(tournamentId)?.leaderboardPosition ?? -1;
    public void setTournamentProgress(int tournamentId, int progress) => _events.Edit(tournamentId).progress = progress;
    public void setTournamentHighScore(int tournamentId, int highscore) => _events.Edit(tournamentId).highscore = highscore;
    public void setTournamentLeaderboardPosition(int tournamentId, int leaderboardPosition) =>
        _events.Edit(tournamentId).leaderboardPosition = leaderboardPosition;
    public void clearTournamentsProgress() => EditPlayer().tournamentProgress.Clear();

    public TournamentMapLayout getTournamentMapLayout() => Player.tournamentMapLayout;
    public void setTournamentMapLayout(TournamentMapLayout layout) => EditPlayer().tournamentMapLayout = layout;
    public long getTournamentEndTimestamp() => Player.tournamentEndTimestamp;
    public void setTournamentEndTimestamp(long timestamp) => EditPlayer().tournamentEndTimestamp = timestamp;
    public long getLiveEventEndTimestamp() => Player.liveEventEndTimestamp;
    public void setLiveEventEndTimestamp(long timestamp) => EditPlayer().liveEventEndTimestamp = timestamp;
    public long getLiveEventNotificationTimestamp() => Player.liveEventNotificationTimestamp;
    public void setLiveEventNotificationTimestamp(long timestamp) => EditPlayer().liveEventNotificationTimestamp = timestamp;

    // Leagues, their chest, and goals of hunter points

    public event Action<int>? TournamentLeagueReached { add => _events.LeagueReached += value; remove => _events.LeagueReached -= value; }
    public event Action<int>? onHunterPointsGoalChanged
    {
        add => _events.HunterGoalChanged += value;
        remove => _events.HunterGoalChanged -= value;
    }

    public int getTournamentLeagueIndex(TournamentGameMode gameMode) => _events.LeagueIn(gameMode);
    public int getHighestTournamentLeagueIndex() => _events.highestLeague;
    public void setTournamentLeagueIndex(TournamentGameMode gameMode, int leagueIndex) => _events.SetLeague(gameMode, leagueIndex);
    public int getLiveEventChestLevel() => Player.liveEventChestLevel;
    public void increaseLiveEventChestLevel() => EditPlayer().liveEventChestLevel++;
    public void resetLiveEventChestLevel() => EditPlayer().liveEventChestLevel = 0;
    public HunterPointsSettings hunterPointsSettings = null!;

    public int GetCurrentHunterGoalIndex() => Player.currentHunterGoalIndex;
    public void SetCurrentHunterGoalIndex(int value) => _events.SetHunterGoal(value);

    // The battle pass

    public event Action? BattlePassDataRefreshed { add => _events.PassChanged += value; remove => _events.PassChanged -= value; }

    public Dictionary<int, SavedBattlePassData> GetBattlePassData() => Player.BattlePassData;
    public void SetBattlePassData(int idx, SavedBattlePassData battlePassDataToSave) =>
        EditPlayer().BattlePassData[idx] = battlePassDataToSave;
    public void ClearBattlePassData() => EditPlayer().BattlePassData.Clear();
    public int GetBattlePassDataIndex() => Player.BattlePassDataIndex;
    public void SetBattlePassDataIndex(int index) => EditPlayer().BattlePassDataIndex = index;
    public bool GetBattlePassVip() => Player.BattlePassVip;
    public void SetBattlePassVip(bool isVip) => _events.SetPassVip(isVip);
    public void TellOfBattlePass() => _events.TellOfPass();

    // Winning streaks

    public int GetConsequentThreeStarsMissionsCount() => Player.consequentThreeStarsMissionsCount;
    public void IncreaseConsequentThreeStarsMissionsCount() => EditPlayer().consequentThreeStarsMissionsCount++;
    public void ResetConsequentThreeStarsMissionsCount() => EditPlayer().consequentThreeStarsMissionsCount = 0;
    public int GetConsequentDailyEventWinCount() => Player.consequentDailyEventWinCount;
    public void SetConsequentDailyEventWinCount(int count) => EditPlayer().consequentDailyEventWinCount = count;
    public long GetConsequentDailyEventWinLastDateCheck() => Player.consequentDailyEventWinLastDateCheck;
    public long SetConsequentDailyEventWinLastDateCheck(long valueToSet) => EditPlayer().consequentDailyEventWinLastDateCheck = valueToSet;

    // The special event. SpecialEvent has its rules, and further operations of this class.

    public List<SpecialLiveEventScheme> specialLiveEventSchemes = [];
    public SpecialLiveEventStagesLookupHelper SpecialLiveEventStagesLookupHelper = new();

    public int GetSpecialEventCurrentStage() => Player.specialEventCurrentStage;
    public void SetSpecialEventCurrentStage(int stage) => EditPlayer()?.specialEventCurrentStage = stage;
    public bool SpecialEventDoneAlreadyOnce() => Player.currentEventDoneAlreadyOnce;
    public void SetSpecialEventDoneAlreadyOnce(bool isDone) => EditPlayer()?.currentEventDoneAlreadyOnce = isDone;
    public int GetSpecialEventCurrentHighscore() => Player.currentSpecialEventScore;
    public void SetSpecialEventCurrentHighscore(int score) => EditPlayer().currentSpecialEventScore = score;
    public long getSpecialEventFreeTicketLastAdTime() => Player.specialEventFreeTicketLastAdTime;
    public long noteSpecialEventFreeTicketLastAdTime() => EditPlayer().specialEventFreeTicketLastAdTime = Utils.getSystemTimestamp();
    public long GetLastSpecialEventEndTimestamp() => Player?.lastSpecialEventEndTimestamp ?? 0;
    public void SetLastSpecialEventEndTimestamp(long timestamp) => EditPlayer()?.lastSpecialEventEndTimestamp = timestamp;
}
