namespace Grimsquad.State;

public sealed partial class SessionData
{
    /// <summary>Resets the data for the next mission. The mission itself and the number of attacks stay.</summary>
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

    /// <summary>Starts new counters. The old objects keep their values for screens that still show them.</summary>
    public void clearCounts()
    {
        tally = new();
        mandatoryObjectivesXpAmount = optionalObjectivesXpAmount = enemySpawnCount = 0;
        currentMissionBoxesObtained = 0;
        earnedStars = 0;
    }
}
