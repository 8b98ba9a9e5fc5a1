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
        startTimestamp = -1;
        clearCounts();
        skillIndex0ButtomUse = skillIndex1ButtomUse = skillIndex2ButtomUse = 0;
        lowestPlayerHealthPercentage = 1;
        tournament = null;
        withoutShootingFromGun = true;
        startedByCityMap = false;
        difficultyLevel = 0;
        specialEventCustomReward = null;
    }

    /// <summary>Begins all counts anew; who holds the old ones keeps what they say.</summary>
    public void clearCounts()
    {
        tally = new();
        mandatoryObjectivesXpAmount = optionalObjectivesXpAmount = enemySpawnCount = collectedCoinCount = failureCountInCurrentMission = 0;
        currentMissionBoxesObtained = 0;
        earnedStars = 0;
    }
}
