using Grimsquad.Combat;
using Grimsquad.Events;
using Grimsquad.Progression;

namespace Grimsquad.State;

public enum LevelEndState { STATE_NONE, STATE_FAILED, STATE_CANCELLED, STATE_SUCCESS }

/// <summary>The current mission and its events. It is never saved.</summary>
public sealed partial class SessionData
{
    public int activeLevel;
    public string levelFilePath = "";
    public Mission? mission;
    public Tournament? tournament;

    /// <summary>The game time at which play began; -1 before.</summary>
    public float startTimestamp = -1;

    public float lowestPlayerHealthPercentage = 1;
    public int mandatoryObjectivesXpAmount, optionalObjectivesXpAmount;

    /// <summary>The results of the fight.</summary>
    public FightTally tally = new();

    public int enemySpawnCount;

    public int attackButtonUse, skillIndex0ButtomUse, skillIndex1ButtomUse, skillIndex2ButtomUse;

    /// <summary>Bit i stands for supply box i.</summary>
    public byte currentMissionBoxesObtained;

    public bool startedByCityMap;
    public int difficultyLevel;
    public bool withoutShootingFromGun = true;
    public int earnedStars;
    public LevelEndState levelReturnState;
    public CustomReward? specialEventCustomReward;
}
