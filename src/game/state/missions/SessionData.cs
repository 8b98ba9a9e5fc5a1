using Grimsquad.Combat;
using Grimsquad.Events;
using Grimsquad.Progression;

namespace Grimsquad.State;

public enum LevelEndState { STATE_NONE, STATE_FAILED, STATE_CANCELLED, STATE_SUCCESS }

/// <summary>The mission being played: what it is, and what has happened in it. Never saved.</summary>
public sealed partial class SessionData
{
    public int activeLevel;
    public string levelFilePath = "";
    public Mission? mission;
    public Tournament? tournament;

    /// <summary>Game time at which play began; -1 before it does.</summary>
    public float startTimestamp = -1;

    public float lowestPlayerHealthPercentage = 1;
    public int mandatoryObjectivesXpAmount, optionalObjectivesXpAmount;

    /// <summary>What the fight has come to.</summary>
    public FightTally tally = new();

    public int enemySpawnCount;

    public int attackButtonUse, skillIndex0ButtomUse, skillIndex1ButtomUse, skillIndex2ButtomUse;

    /// <summary>Bit i stands for drop box i.</summary>
    public byte currentMissionBoxesObtained;

    public bool startedByCityMap;
    public int difficultyLevel;
    public bool withoutShootingFromGun = true;
    public int earnedStars;
    public LevelEndState levelReturnState;
    public CustomReward? specialEventCustomReward;
}
