namespace Grimsquad.State;

public sealed partial class SessionData
{
    /// <summary>Makes it ready for another mission. The mission itself and the count of attacks stay.</summary>
    public void reset()
    {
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
        mandatoryObjectivesXpAmount = optionalObjectivesXpAmount = enemySpawnCount = 0;
        currentMissionBoxesObtained = 0;
        earnedStars = 0;
    }
}
