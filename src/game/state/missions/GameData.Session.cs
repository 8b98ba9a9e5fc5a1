using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Enemies;
using Grimsquad.Events;
using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>Sets up the mission to play, and gives access to its data.</summary>
public sealed partial class GameData
{
    /// <summary>The number, from 1, of the mission last started from a menu; -1 before the first.</summary>
    public int LastMissionNumberPlayedThisSession = -1;

    /// <summary>Seconds from the game's start to the first visit to a special event about a character that the player lacks; -1 before.</summary>
    public float FirstLiveEventsEntryTimeInThisSession = -1;

    /// <summary>Whether the last victory was the mission's first.</summary>
    public bool CompletedCurrentLevelFirstTime { get; private set; }

    public GalaxyCampaign galaxyCampaign = Campaign.Galaxy;
    public CampaignConfig campaignConfig = Campaign.HandMade;

    public GalaxyCampaign getCampaign() => galaxyCampaign;

    /// <summary>Sets up a mission of the city map. Its difficulty follows the number of missions won.</summary>
    public void setSessionDataForLevel(Mission mission, Tournament? tournament)
    {
        Chance.Seed(Utils.getStableHash(mission.id));
        clearSessionData();
        _sessionData.levelReturnState = LevelEndState.STATE_FAILED;
        _sessionData.mission = mission.ForPlay();
        if (IsMissionComplete(mission))
            _sessionData.mission.NewCampaignDropBoxes = -1; // its boxes were already found or left behind
        int completed = GetCompleteMissionCount();
        if (IsOfCampaign(mission))
        {
            var easy = getCampaign().EasyModeMultipliers;
            SetMissionFactors(
                easy.EnemyHealthMultiplier.Evaluate(completed), easy.EliteEnemyHealthMultiplier.Evaluate(completed),
                easy.EnemyDamageMultiplier.Evaluate(completed), easy.EliteEnemyDamageMultiplier.Evaluate(completed));
        }
        else
        {
            setMultipliersForLiveEvent(tournament!);
        }
        _sessionData.difficultyLevel = completed;
        _sessionData.startedByCityMap = true;
    }

    /// <summary>Sets up a mission by its campaign index, from 0, which also sets its difficulty. Live events use 0.</summary>
    public void setSessionDataForLevel(int levelIndex, Mission mission, Tournament? tournament)
    {
        Chance.Seed(levelIndex);
        clearSessionData();
        _sessionData.activeLevel = levelIndex;
        _sessionData.levelReturnState = LevelEndState.STATE_FAILED;
        _sessionData.mission = mission.ForPlay();
        if (IsOfCampaign(mission))
        {
            static float Remote(string attribute) => SWRVE.GetResourceAttribute("Campaign", attribute, 1f);
            float RemoteCurve(string attribute)
            {
                var curve = getAnimationCurveFromSwrveString(SWRVE.GetResourceAttribute("Campaign", attribute, "[0-1][10000-1]"));
                return curve.keys.Count == 0 ? 1 : curve.Evaluate(levelIndex);
            }

            var easy = getCampaign().EasyModeMultipliers;
            SetMissionFactors(
                RemoteCurve("HealthCurve") * easy.EnemyHealthMultiplier.Evaluate(levelIndex) * Remote("EnemyHealthMultiplier"),
                easy.EliteEnemyHealthMultiplier.Evaluate(levelIndex) * Remote("EliteEnemyHealthMultiplier"),
                RemoteCurve("DamageCurve") * easy.EnemyDamageMultiplier.Evaluate(levelIndex) * Remote("EnemyDamageMultiplier"),
                easy.EliteEnemyDamageMultiplier.Evaluate(levelIndex) * Remote("EliteEnemyDamageMultiplier"));
        }
        else
        {
            setMultipliersForLiveEvent(tournament!);
        }
        _sessionData.difficultyLevel = levelIndex;
    }

    public void setCampaignSession(CampaignMissionConfig config, int missionIndex)
    {
        var replaced = GetNumberedMission(missionIndex + 1);
        var mission = new Mission
        {
            MissionType = MissionType.Campaign,
            StarsConditionsList = [.. config.starConditions],
            EasyModeWeights = config.isReturn ? replaced.EasyModeWeights : [new WeightedEnemy(EnemyIds.ENEMY_ZOMBIE_PLAIN, 1)],
            BringsOwnDead = config.isReturn,
            NewCampaignDropBoxes = config.CampaignDropBoxes,
            JoystickMoveAngle = config.JoystickMoveAngle, HintId = config.HintId,
            hunterPoints = replaced.hunterPoints,
        };
        setSessionDataForLevel(missionIndex, mission, null);
        _sessionData.levelFilePath = config.levelFilename;
    }

    public void clearSessionData()
    {
        CompletedCurrentLevelFirstTime = false;
        _sessionData.reset();
        EnemyConfig.clearPools();
        WeaponConfig.clearPools();
        PoolConfig.clearPools();
        EquipmentConfig.clearPools();
        ClearMultipliers();
    }

    /// <summary>The number of missions won on the city maps of all chapters.</summary>
    public int GetCompleteMissionCount()
    {
        int count = 0;
        foreach (var chapter in getCampaign().Chapters)
            count += chapter.GetAllMissions().Count(IsMissionComplete);
        return count;
    }

    /// <summary>The map's seed. Special events use a new one each time. A program started with a seed has its own maps.</summary>
    public int getSessionLevelSeed()
    {
        if (Launch.seed is { } seed)
            return seed + _sessionData.activeLevel;
        if (_sessionData.mission is not { MissionType: MissionType.LiveEvent })
            return _sessionData.startedByCityMap ? Utils.getStableHash(_sessionData.mission!.id) : _sessionData.activeLevel;
        var tournament = _sessionData.tournament!;
        return tournament.isSpecialTournament
            ? (int)Utils.getSystemTimestamp()
            : unchecked(tournament.tournamentId + (int)tournament.startTimestamp);
    }

    /// <summary>The mission's title: its event's name, its number, or its block on the city map.</summary>
    public string getSessionMissionName() => _sessionData.tournament is { } played ? Localizer.text(EventMode.Of(played.gameMode).nameId)
        : _sessionData.startedByCityMap && getCampaign().GetTile(_sessionData.mission!)?.tileType is { } block
        ? Localizer.text(block.nameId) : string.Format(Localizer.text("MISSION_NUMBER"), _sessionData.activeLevel + 1);

    /// <summary>The rules for the current mission.</summary>
    public MissionKind MissionKind =>
        isLiveEventSession() ? MissionKind.LiveEvent : IsSessionStartedByCityMap() ? MissionKind.CityMap : MissionKind.Campaign;

    public Mission? GetCurrentMission() => _sessionData.mission;
    public int getSessionLevel() => _sessionData.activeLevel;
    public string getSessionLevelFilePath() => _sessionData.levelFilePath;
    public int GetSessionDifficulty() => _sessionData.difficultyLevel;
    public bool IsSessionStartedByCityMap() => _sessionData.startedByCityMap;

    /// <summary>Seconds since play began.</summary>
    public float getSessionLength() => Time.now - _sessionData.startTimestamp;

    public int getSessionKillCount() => _sessionData.tally.kills;
    public int getSessionEnemiesKilledByMeleeWeapon() => _sessionData.tally.killsByBlade;
    public int getSessionEnemiesKilledByShootingWeapon() => _sessionData.tally.killsByGun;
    public int getSessionEnemiesKilledByGear() => _sessionData.tally.killsByGear;
    public SmartDictionary<string, int> getSessionEnemyKillCountBySourceStringId() => _sessionData.tally.killsBySource;
    public SmartDictionary<string, int> getSessionEnemyKillCountByGearBySourceStringId() => _sessionData.tally.gearKillsBySource;

    /// <summary>Restarts the counts after the results so far were added to the profile.</summary>
    public void CountAnew() => _sessionData.clearCounts();

    public void IncreaseEnemySpawnCount() => _sessionData.enemySpawnCount++;
    public void DecreaseEnemySpawnCount() => _sessionData.enemySpawnCount--;
    public int GetSessionEnemySpawnCount() => _sessionData.enemySpawnCount;

    public int getSessionGemCount() => _sessionData.tally.gems;
    public int getSessionEnemyCoins() => _sessionData.tally.CoinsOf(CoinsSources.SOURCE_ENEMY);
    public int getSessionMandatoryObjectivesCoins() => _sessionData.tally.CoinsOf(CoinsSources.SOURCE_MANDATORY_OBJECTIVE);
    public int getSessionOptionalObjectivesCoins() => _sessionData.tally.CoinsOf(CoinsSources.SOURCE_BONUS_OBJECTIVE);
    public int getSessionPlayTutorialCoins() => _sessionData.tally.CoinsOf(CoinsSources.TUTORIAL_CONTINUE);
    public int getSessionBoxCoins() => _sessionData.tally.CoinsOf(CoinsSources.BOX);
    public int getSessionBoxTickets() => _sessionData.tally.tickets;
    public int getSessionBoxCards() => _sessionData.tally.cards;
    public IReadOnlyDictionary<Skill, int> getSessionBoxCardsByKind() => _sessionData.tally.cardsByKind;
    public Skill? getSessionCardsSkill() => _sessionData.tally.cardKind;
    public void setSessionCardsSkill(Skill card) => _sessionData.tally.cardKind = card;

    public int getSessionWeaponClipEmptiedCount() => _sessionData.tally.emptiedClips;
    public void increaseSessionWeaponClipEmptiedCount() => _sessionData.tally.emptiedClips++;
    public int getSessionPlayerGotHitCount() => _sessionData.tally.hitsTaken;
    public void increaseSessionPlayerGotHitCount() => _sessionData.tally.hitsTaken++;

    private static bool IsOfCampaign(Mission mission) => mission.MissionType switch
    {
        MissionType.Campaign => true,
        MissionType.LiveEvent => false,
        _ => throw new ArgumentOutOfRangeException(nameof(mission), mission.MissionType, "A mission belongs to the campaign or to a live event."),
    };
}
