namespace Grimsquad.State;

public sealed partial class SessionData
{
    /// <summary>Makes it ready for another mission. The mission itself, its replay mark, and two lasting counts stay.</summary>
    public void reset()
    {
        failureCountInCurrentMission = 0;
        optionsPanelVisited = false;
        levelReturnState = LevelEndState.STATE_NONE;
        activeLevel = 0;
        levelFilePath = "";
        levelDecoPercentage = -1;
        startTimestamp = -1;
        clearCounts();
        mapSize = new Vector2(20, 30);
        shouldSkipAfterAnimation = false;
        skillIndex0ButtomUse = skillIndex1ButtomUse = skillIndex2ButtomUse = 0;
        lowestPlayerHealthPercentage = 1;
        tournament = null;
        withoutShootingFromGun = true;
        goblinStatus = "empty";
        withoutRobotDeath = true;
        startedByCityMap = false;
        difficultyLevel = 0;
        specialEventCustomReward = null;
    }

    /// <summary>Begins all counts anew; who holds the old maps of kills keeps what they say.</summary>
    public void clearCounts()
    {
        mandatoryObjectivesXpAmount = mandatoryObjectivesCoinsAmount = optionalObjectivesXpAmount = optionalObjectivesCoinsAmount = 0;
        enemySpawnCount = enemyKillCount = enemiesKilledByMeleeWeapon = enemiesKilledByShootingWeapon = enemiesKilledByGear = 0;
        enemyKillCountBySourceStringId = new();
        enemyKillCountByGearBySourceStringId = new();
        enemyXpAmount = enemyCoinsAmount = 0;
        boxCoinsAmount = boxTicketsAmount = boxCardsAmount = 0;
        cardsSkill = null;
        boxCards = [];
        collectedGemCount = collectedCoinCount = playTutorialCoinsCount = 0;
        failureCountInCurrentMission = weaponClipEmptiedCount = playerGotHitCount = 0;
        currentMissionBoxesObtained = 0;
        revives = earnedStars = 0;
        artifactCollected = false;
    }
}
