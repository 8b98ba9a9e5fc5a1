using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>The source of collected coins.</summary>
public enum CoinsSources { SOURCE_MANDATORY_OBJECTIVE, SOURCE_BONUS_OBJECTIVE, SOURCE_ENEMY, TUTORIAL_CONTINUE, BOX }

/// <summary>
/// The current mission. Play reports here what happens, and all code reads it from <see cref="run"/>.
/// </summary>
public sealed partial class GameData
{
    public const string airStrikeVisual = "AIRSTRIKE_VISUAL";

    /// <summary>The number, from 1, of the mission last started from a menu; -1 before the first.</summary>
    public int LastMissionNumberPlayedThisSession = -1;

    /// <summary>
    /// Seconds from the game's start to the first visit to a special event about a character that the player lacks; -1 before.
    /// </summary>
    public float FirstLiveEventsEntryTimeInThisSession = -1;

    public GalaxyCampaign galaxyCampaign = null!;

    /// <summary>The missions with hand-made levels.</summary>
    public CampaignConfig campaignConfig = null!;

    /// <summary>The mission that was chosen last. After its end it keeps its results until the next one is chosen.</summary>
    public MissionRun run { get; private set; }

    /// <summary>Whether the last victory was the mission's first.</summary>
    public bool CompletedCurrentLevelFirstTime { get; private set; }

    public GalaxyCampaign getCampaign() => galaxyCampaign;

    // What is played. These are other names for values of the run, as are those below "What has happened".

    /// <summary>The rules for the current mission.</summary>
    public MissionKind MissionKind => run.kind;

    public Mission? GetCurrentMission() => run.data.mission;
    public int getSessionLevel() => run.data.activeLevel;
    public string getSessionLevelFilePath() => run.data.levelFilePath;
    public int getSessionLevelSeed() => run.seed;
    public int GetSessionDifficulty() => run.data.difficultyLevel;
    public bool IsSessionStartedByCityMap() => run.data.startedByCityMap;
    public int getCurrentChapterNumber() => run.chapter;

    /// <summary>The current tournament; null in the campaign.</summary>
    public Tournament? getSessionTournament() => run.data.tournament;
    public void setSessionLiveEvent(Tournament? tournament) => run.data.tournament = tournament;
    public bool isLiveEventSession() => run.data.tournament != null;

    // Reports from play

    public event Action<int>? CoinCollectibleRecorded;
    public event Action<int>? GemCollectibleRecorded;
    public event Action<int>? TicketCollectibleRecorded;
    public event Action<int>? CardCollectibleRecorded;
    public event Action? PlayerRevived;

    public void sessionStarted() => run.BeginPlay();

    /// <summary>Counts a kill in the mission and in the profile.</summary>
    /// <param name="weapon">The weapon of the fatal hit. Gear has none.</param>
    /// <param name="source">The card or the weapon that the kill is counted for.</param>
    public void recordKill(EnemyIds id, SceneObject enemy, WeaponIds weapon = WeaponIds.NOT_SET, string source = "")
    {
        if (id == EnemyIds.ENEMY_NONE || source == airStrikeVisual)
            return;
        run.data.tally.NoteKill(weapon, source, run.GetKillExperience(id, isGiant: enemy.Get<IGiant>() != null));
        Player.totalKills++;
        increasePlayerLevelItemValue(Player.killCounts, id, 1);
    }

    /// <summary>Counts a collected item. The results add it to the balance.</summary>
    public void recordCollectible(GameCurrency currency, int amount, CoinsSources coinSource)
    {
        run.Collect(currency, amount, coinSource);
        var recorded = currency switch
        {
            GameCurrency.COINS => CoinCollectibleRecorded,
            GameCurrency.GEMS => GemCollectibleRecorded,
            GameCurrency.EVENT_TICKETS => TicketCollectibleRecorded,
            GameCurrency.CARDS => CardCollectibleRecorded,
            _ => null,
        };
        recorded?.Invoke(amount);
    }

    /// <inheritdoc cref="MissionRun.CompleteObjective"/>
    public bool recordObjectiveComplete(int exp, int optionalObjectiveIndex) => run.CompleteObjective(exp, optionalObjectiveIndex);

    public void recordItemUsed(int skillIndex)
    {
        Player.usedItems++;
        if (skillIndex >= 0 && skillIndex < run.data.gearUses.Length)
            run.data.gearUses[skillIndex]++;
    }

    /// <summary>Counts a revival, whether paid or free.</summary>
    public void recordRevive()
    {
        run.data.tally.revives++;
        PlayerRevived?.Invoke();
    }

    public void setSessionBoxObtained(int boxIndex) => run.data.currentMissionBoxesObtained |= (byte)(1 << boxIndex);
    public void countAttackButtonUse() => run.data.attackButtonUse++;
    public void SetSpecialEventCustomReward(CustomReward? reward) => run.data.specialEventCustomReward = reward;
    public void recordDeath() => Player.totalDeaths++;
    public void recordShootFromGun() => run.data.withoutShootingFromGun = false;
    public void increaseEarnedStars() => run.data.earnedStars++;
    public void setLowestHealthPercentage(float share) => run.data.lowestPlayerHealthPercentage = share;
    public void SetPlayerHealthAtTheEndOfMission(float share) => run.data.finalPlayerHealthPercentage = share;
    public void IncreaseEnemySpawnCount() => run.data.enemySpawnCount++;
    public void DecreaseEnemySpawnCount() => run.data.enemySpawnCount--;
    public void increaseSessionWeaponClipEmptiedCount() => run.data.tally.emptiedClips++;
    public void increaseSessionPlayerGotHitCount() => run.data.tally.hitsTaken++;
    public void setSessionCardsSkill(Skill card) => run.data.tally.cardKind = card;

    // What has happened

    public float getSessionLength() => run.seconds;
    public int getItemUsed(int skillIndex) => run.data.gearUses.ElementAtOrDefault(skillIndex);
    public bool isWithoutShootingFromGun() => run.data.withoutShootingFromGun;
    public int getEarnedStars() => run.data.earnedStars;
    public float getLowestHealthPercentage() => run.data.lowestPlayerHealthPercentage;
    public float finalPlayerHealthPercentage => run.data.finalPlayerHealthPercentage;
    public int GetSessionEnemySpawnCount() => run.data.enemySpawnCount;
    public int getRevives() => run.data.tally.revives;
    public int getSessionWeaponClipEmptiedCount() => run.data.tally.emptiedClips;
    public int getSessionPlayerGotHitCount() => run.data.tally.hitsTaken;

    public int getSessionKillCount() => run.data.tally.kills;
    public int getSessionEnemiesKilledByMeleeWeapon() => run.data.tally.killsByBlade;
    public int getSessionEnemiesKilledByShootingWeapon() => run.data.tally.killsByGun;
    public int getSessionEnemiesKilledByGear() => run.data.tally.killsByGear;
    public SmartDictionary<string, int> getSessionEnemyKillCountBySourceStringId() => run.data.tally.killsBySource;
    public SmartDictionary<string, int> getSessionEnemyKillCountByGearBySourceStringId() => run.data.tally.gearKillsBySource;

    public int getSessionGemCount() => run.data.tally.gems;
    public int getSessionEnemyCoins() => run.data.tally.CoinsOf(CoinsSources.SOURCE_ENEMY);
    public int getSessionMandatoryObjectivesCoins() => run.data.tally.CoinsOf(CoinsSources.SOURCE_MANDATORY_OBJECTIVE);
    public int getSessionOptionalObjectivesCoins() => run.data.tally.CoinsOf(CoinsSources.SOURCE_BONUS_OBJECTIVE);
    public int getSessionPlayTutorialCoins() => run.data.tally.CoinsOf(CoinsSources.TUTORIAL_CONTINUE);
    public int getSessionBoxCoins() => run.data.tally.CoinsOf(CoinsSources.BOX);
    public int getSessionBoxTickets() => run.data.tally.tickets;
    public int getSessionBoxCards() => run.data.tally.cards;
    public Skill? getSessionCardsSkill() => run.data.tally.cardKind;

    public int getSessionEnemyXp() => run.data.tally.experience;
    public int getSessionMandatoryObjectivesXp() => run.data.mandatoryObjectivesXpAmount;
    public int getSessionOptionalObjectivesXp() => run.data.optionalObjectivesXpAmount;

    public bool isSessionBoxObtained(int boxIndex) => run.data.HasBox(boxIndex);
    public int getSessionBoxesObtainedCount() => run.data.boxesFound;
    public int getAttackButtonUse() => run.data.attackButtonUse;
    public CustomReward? GetSpecialEventCustomReward() => run.data.specialEventCustomReward;

    // How hard it is

    public float getHealthDifficultyMultiplier() => run.difficulty[MultiplierType.EnemyHealth];
    public float getDamageDifficultyMultiplier() => run.difficulty[MultiplierType.EnemyDamage];
    public float getEliteHealthDifficultyMultiplier() => run.difficulty[MultiplierType.EliteEnemyHealth];
    public float getEliteDamageDifficultyMultiplier() => run.difficulty[MultiplierType.EliteEnemyDamage];

    public void addOrChangeDifficultyMultiplier(MultiplierType multiplierType, object source, float multiplier, float duration) =>
        run.difficulty.Set(multiplierType, source, multiplier, duration);

    public void ClearAllMultipliersBesidesFirstOne() => run.difficulty.KeepOnlyMission();
    public void setMultipliersForLiveEvent(Tournament tournament) => run.difficulty.SetMission(tournament);
    public static Curve getAnimationCurveFromSwrveString(string swrveString) => DifficultyFactors.ReadCurve(swrveString);

    // The profile's totals

    public int getTotalDeaths() => Player.totalDeaths;
    public int getTotalKillCount() => Player.totalKills;

    /// <summary>Counts a started mission.</summary>
    public void setTotalMissionNo() => Player.totalMissionNo++;
    public int getTotalMissionNo() => Player.totalMissionNo;
}
