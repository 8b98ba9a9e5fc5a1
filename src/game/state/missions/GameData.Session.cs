using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Enemies;
using Grimsquad.Events;
using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>Setting up the mission to play, and what can be read of it.</summary>
public sealed partial class GameData
{
    /// <summary>The number, from 1, of the mission that the menus last started; -1 before the first.</summary>
    public int LastMissionNumberPlayedThisSession = -1;

    /// <summary>When the player first came to a special event that is about somebody he lacks, in seconds since the game began; -1 if he hasn't.</summary>
    public float FirstLiveEventsEntryTimeInThisSession = -1;

    /// <summary>The last completion was the first one of its mission.</summary>
    public bool CompletedCurrentLevelFirstTime { get; private set; }

    public GalaxyCampaign galaxyCampaign = Campaign.Galaxy;
    public CampaignConfig campaignConfig = Campaign.HandMade;

    public GalaxyCampaign getCampaign() => galaxyCampaign;

    /// <summary>Sets up a mission of the city map. It is as hard as the number of missions completed says.</summary>
    public void setSessionDataForLevel(Mission mission, Tournament? tournament)
    {
        Chance.Seed(Utils.getStableHash(mission.id));
        clearSessionData();
        _sessionData.levelReturnState = LevelEndState.STATE_FAILED;
        _sessionData.mission = mission.ForPlay();
        if (IsMissionComplete(mission))
            _sessionData.mission.NewCampaignDropBoxes = -1; // its boxes were found, or left behind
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

    /// <summary>Sets up a mission by its place in the campaign, from 0; it is as hard as that place says. Live events play at 0.</summary>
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

    /// <summary>Sets up a hand-made mission.</summary>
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

    /// <summary>The missions done on the city maps of all chapters.</summary>
    public int GetCompleteMissionCount()
    {
        int count = 0;
        foreach (var chapter in getCampaign().Chapters)
            count += chapter.GetAllMissions().Count(IsMissionComplete);
        return count;
    }

    /// <summary>
    /// The seed of the map to play on. Special events never play on the same one twice; a program that was started with a seed
    /// has cities of its own.
    /// </summary>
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

    /// <summary>What the mission being played is called: as its event, by its number, or as the block of the city map.</summary>
    public string getSessionMissionName() => _sessionData.tournament is { } played ? Localizer.text(EventMode.Of(played.gameMode).nameId)
        : _sessionData.startedByCityMap && getCampaign().GetTile(_sessionData.mission!)?.tileType is { } block
        ? Localizer.text(block.nameId) : string.Format(Localizer.text("MISSION_NUMBER"), _sessionData.activeLevel + 1);

    /// <summary>What goes for the mission being played.</summary>
    public MissionKind MissionKind => isLiveEventSession() ? MissionKind.LiveEvent : IsSessionStartedByCityMap() ? MissionKind.CityMap : MissionKind.Campaign;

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

    /// <summary>What the mission has brought so far was entered into the profile; only what is still to come counts from now on.</summary>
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
