using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>The source of collected coins.</summary>
public enum CoinsSources { SOURCE_MANDATORY_OBJECTIVE, SOURCE_BONUS_OBJECTIVE, SOURCE_ENEMY, TUTORIAL_CONTINUE, BOX }

/// <summary>
/// Events of the current mission, and the profile's record of missions. City map missions are stored by id, all others by their index in the
/// campaign, from 0.
/// </summary>
public sealed partial class GameData
{
    public const string airStrikeVisual = "AIRSTRIKE_VISUAL";

    /// <summary>The player's share of health at the end of the mission.</summary>
    public float finalPlayerHealthPercentage { get; private set; }

    // Reports from play

    /// <summary>Starts the mission's clock and counters.</summary>
    public void sessionStarted()
    {
        _sessionData.startTimestamp = Time.now;
        _sessionData.clearCounts();
    }

    public void recordKill(EnemyIds id, SceneObject enemy, Hit hit)
    {
        if (id == EnemyIds.ENEMY_NONE || hit.credit == airStrikeVisual)
            return;
        if (_sessionData.tournament != null || enemy.Get<EliteEnemyHandler>() == null)
            _sessionData.tally.experience += Round(KillExperienceFactor() * (EnemyConfig.getSpecs(id)?.xp ?? 0));
        _sessionData.tally.NoteKill(hit);
        Player.totalKills++;
        increasePlayerLevelItemValue(Player.killCounts, id, 1);
    }

    /// <summary>Counts a collected item. The screens after the mission add it to the balance.</summary>
    public void recordCollectible(GameCurrency currency, int amount, CoinsSources coinSource)
    {
        switch (currency)
        {
            case GameCurrency.COINS:
                _sessionData.tally.AddCoins(amount, coinSource);
                CoinCollectibleRecorded?.Invoke(amount);
                break;
            case GameCurrency.GEMS:
                _sessionData.tally.gems += amount;
                GemCollectibleRecorded?.Invoke(amount);
                break;
            case GameCurrency.EVENT_TICKETS:
                _sessionData.tally.tickets += amount;
                TicketCollectibleRecorded?.Invoke(amount);
                break;
            case GameCurrency.CARDS:
                _sessionData.tally.AddCards(amount);
                CardCollectibleRecorded?.Invoke(amount);
                break;
        }
    }

    /// <summary>Counts an objective's experience, unless an earlier run already brought it. Index -1 stands for a mandatory objective.</summary>
    public bool recordObjectiveComplete(int exp, int optionalObjectiveIndex)
    {
        bool isOptional = optionalObjectiveIndex >= 0;
        bool isDone;
        if (_sessionData.startedByCityMap)
        {
            var mission = _sessionData.mission!;
            isDone = isOptional ? isOptionalObjectiveOnMissionCompleted(mission, optionalObjectiveIndex) : IsMissionComplete(mission);
        }
        else
        {
            isDone = isLevelCompleted(_sessionData.activeLevel);
            if (isOptional && isDone)
                isDone = isOptionalObjectiveOnMissionCompleted(_sessionData.activeLevel, optionalObjectiveIndex);
            else
                isOptional = false; // in the first run all experience counts as the mission's own
        }
        if (isDone)
            return false;
        if (isOptional)
            _sessionData.optionalObjectivesXpAmount += exp;
        else
            _sessionData.mandatoryObjectivesXpAmount += exp;
        return true;
    }

    public void increaseEarnedStars() => _sessionData.earnedStars++;
    public int getEarnedStars() => _sessionData.earnedStars;
    public int getRevives() => _sessionData.tally.revives;

    public void recordItemUsed(int skillIndex)
    {
        Player.usedItems++;
        switch (skillIndex)
        {
            case 0: _sessionData.skillIndex0ButtomUse++; break;
            case 1: _sessionData.skillIndex1ButtomUse++; break;
            case 2: _sessionData.skillIndex2ButtomUse++; break;
        }
    }

    public int getItemUsed(int skillIndex) => skillIndex switch
    {
        0 => _sessionData.skillIndex0ButtomUse,
        1 => _sessionData.skillIndex1ButtomUse,
        2 => _sessionData.skillIndex2ButtomUse,
        _ => 0,
    };

    public void recordShootFromGun() => _sessionData.withoutShootingFromGun = false;
    public bool isWithoutShootingFromGun() => _sessionData.withoutShootingFromGun;

    public void recordDeath() => Player.totalDeaths++;
    public int getTotalDeaths() => Player.totalDeaths;
    public int getTotalKillCount() => Player.totalKills;

    /// <summary>Counts a started mission.</summary>
    public void setTotalMissionNo() => Player.totalMissionNo++;
    public int getTotalMissionNo() => Player.totalMissionNo;

    public void setLowestHealthPercentage(float share) => _sessionData.lowestPlayerHealthPercentage = share;
    public float getLowestHealthPercentage() => _sessionData.lowestPlayerHealthPercentage;
    public void SetPlayerHealthAtTheEndOfMission(float share) => finalPlayerHealthPercentage = share;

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

    /// <summary>The number, from 1, of the current mission's chapter.</summary>
    public int getCurrentChapterNumber() => _sessionData.startedByCityMap
        ? getCampaign().GetMissionChapterNumber(_sessionData.mission!)
        : getCampaign().GetMissionChapterNumber(_sessionData.activeLevel + 1);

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

    private float KillExperienceFactor()
    {
        var campaign = getCampaign();
        return _sessionData.tournament is { } tournament
            ? campaign.LiveEventLeagueExpMultiplier.Evaluate(getTournamentLeagueIndex(tournament.gameMode))
                * SWRVE.GetResourceAttribute("Campaign", "LiveEventsEnemyXpMultiplier", 1f)
            : campaign.EasyModeMultipliers.EnemyExpMultiplier.Evaluate(_sessionData.difficultyLevel)
                * SWRVE.GetResourceAttribute("Campaign", "EnemyXpMultiplier", 1f);
    }

    /// <summary>Rounds to the nearest whole number, halves to the even one.</summary>
    private static int Round(float value) => (int)MathF.Round(value);

    private static byte Bit(int index) => (byte)(1 << index);

    private static void Grow(List<byte> list, int index)
    {
        while (list.Count <= index)
            list.Add(0);
    }
}
