using Grimsquad.Enemies;
using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>What a coin comes from.</summary>
public enum CoinsSources { SOURCE_MANDATORY_OBJECTIVE, SOURCE_BONUS_OBJECTIVE, SOURCE_ENEMY, TUTORIAL_CONTINUE, BOX }

/// <summary>
/// What happens in a mission, and what the profile remembers of it. Missions of the city map are kept by their id,
/// all others by their place in the campaign, from 0.
/// </summary>
public sealed partial class GameData
{
    public const string airStrikeVisual = "AIRSTRIKE_VISUAL";

    /// <summary>The player's share of health at the end of the mission.</summary>
    public float finalPlayerHealthPercentage { get; private set; }

    // Reports from play

    /// <summary>Play begins: the clock and all counts start.</summary>
    public void sessionStarted()
    {
        _sessionData.startTimestamp = Time.now;
        _sessionData.clearCounts();
    }

    public void recordKill(EnemyIds id, SceneObject enemy, WeaponIds fatalHitWeaponId, string killSourceStringId)
    {
        if (id == EnemyIds.ENEMY_NONE || killSourceStringId == airStrikeVisual)
            return;
        if (_sessionData.tournament != null || enemy.Get<EliteEnemyHandler>() == null)
            _sessionData.tally.experience += Round(KillExperienceFactor() * (EnemyConfig.getSpecs(id)?.xp ?? 0));
        _sessionData.tally.NoteKill(fatalHitWeaponId, killSourceStringId);
        Player.totalKills++;
        increasePlayerLevelItemValue(Player.killCounts, id, 1);
    }

    /// <summary>Counts what was picked up. The screens after the mission add it to the balances.</summary>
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

    /// <summary>Counts an objective's experience, unless the objective was done in an earlier run. Index -1 is a mandatory one.</summary>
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
                isOptional = false; // on the first run all experience counts as the mission's own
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

    /// <summary>A mission is started.</summary>
    public void setTotalMissionNo() => Player.totalMissionNo++;
    public int getTotalMissionNo() => Player.totalMissionNo;

    public void setLowestHealthPercentage(float share) => _sessionData.lowestPlayerHealthPercentage = share;
    public float getLowestHealthPercentage() => _sessionData.lowestPlayerHealthPercentage;
    public void SetPlayerHealthAtTheEndOfMission(float share) => finalPlayerHealthPercentage = share;

    // Failures

    /// <summary>How often this mission was lost, if none other was lost since, and it wasn't won.</summary>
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

    /// <summary>The mission was won.</summary>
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

    /// <summary>Whether a mission of the city map is done.</summary>
    public bool IsMissionComplete(Mission mission) => Player.GetMissionData(mission.id) is { isFinished: true } || GetSharedLevel(mission) is >= 0 and var level && isLevelCompleted(level);

    /// <summary>
    /// The place on the way, from 0, of a mission that lies on the city map, too; else -1. By default each map has a progress of its own, and by the setting
    /// <c>CityMap.SharesMissions</c> it is one mission, won on either.
    /// </summary>
    public int GetSharedLevel(Mission mission) => getCampaign().GetMissionIndex(mission);

    public bool isLevelCompleted(int levelIndex) => Player.highestCompletedLevelIndex >= levelIndex;

    public bool isLevelAvailable(int levelIndex) => getCampaign().GetPlayerCurrentMissionNumber() - 1 >= levelIndex;

    /// <summary>-1 for a new player, 0 while there is no profile.</summary>
    public int getHighestCompletedLevel() => Player?.highestCompletedLevelIndex ?? 0;

    /// <summary>How many missions of the way are won.</summary>
    public int missionsWon => getHighestCompletedLevel() + 1;

    public void ClearMissionProgress() => Player.ClearMissionProgress();

    public int getSessionCount() => Player.sessionCount;

    // Chapters

    /// <summary>The chapter of the mission being played, from 1.</summary>
    public int getCurrentChapterNumber() => _sessionData.startedByCityMap
        ? getCampaign().GetMissionChapterNumber(_sessionData.mission!)
        : getCampaign().GetMissionChapterNumber(_sessionData.activeLevel + 1);

    public bool IsChapterComplete(Chapter chapter) => chapter.GetAllMissions().All(IsMissionComplete);

    /// <summary>The first chapter that isn't complete, else the last.</summary>
    public Chapter GetCurrentChapter()
    {
        var chapters = getCampaign().Chapters;
        return chapters.Find(chapter => !IsChapterComplete(chapter)) ?? chapters[^1];
    }

    public Chapter? GetNextChapter(Chapter chapter) => getCampaign().Chapters.ElementAtOrDefault(GetChapterNumber(chapter));

    public List<Mission> GetUncompletedMissions(Chapter chapter) => chapter.GetAllMissions().FindAll(mission => !IsMissionComplete(mission));

    /// <summary>From 1; 0 for a chapter that isn't of the campaign.</summary>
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

    /// <summary>To the nearest whole number, halves to the even one.</summary>
    private static int Round(float value) => (int)MathF.Round(value);

    private static byte Bit(int index) => (byte)(1 << index);

    private static void Grow(List<byte> list, int index)
    {
        while (list.Count <= index)
            list.Add(0);
    }
}
