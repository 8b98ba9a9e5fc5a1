using Grimsquad.Progression;

namespace Grimsquad.State;

public enum LevelEndState { STATE_NONE, STATE_FAILED, STATE_CANCELLED, STATE_SUCCESS }

/// <summary>The fields of a <see cref="MissionRun"/>. They are never saved.</summary>
public abstract class SessionData
{
    // What is played

    /// <summary>
    /// The mission's index in the campaign, from 0. It is also 0 in live events and on the city map, where <see cref="MissionRun.number"/>
    /// tells how far the player is.
    /// </summary>
    public int activeLevel;

    /// <summary>The hand-made level; empty for a generated city.</summary>
    public string levelFilePath => mission?.levelFile ?? "";

    /// <summary>The mission, with objectives of its own for this run. Null until one is chosen, and in scenes without missions.</summary>
    public Mission mission = null!;

    /// <summary>Null in the campaign.</summary>
    public Tournament? tournament;
    public CustomReward? specialEventCustomReward;
    public bool startedByCityMap;

    /// <summary>The number of missions won before, which the difficulty follows.</summary>
    public int difficultyLevel;

    // What has happened

    /// <summary>The game time at which play began; -1 before.</summary>
    public float startTimestamp = -1;

    /// <summary>The results of the fight.</summary>
    public FightTally tally = new();

    /// <summary>The progress of the battle pass before the run was counted; null until then.</summary>
    public Dictionary<int, SavedBattlePassData>? passBefore;

    public int mandatoryObjectivesXpAmount, optionalObjectivesXpAmount;
    public int earnedStars;

    /// <summary>Bit i stands for supply box i.</summary>
    public byte currentMissionBoxesObtained;

    public int boxesFound => BitOperations.PopCount(currentMissionBoxesObtained);
    public bool HasBox(int index) => (currentMissionBoxesObtained & 1 << index) != 0;

    public int enemySpawnCount;
    public float lowestPlayerHealthPercentage = 1, finalPlayerHealthPercentage;
    public bool withoutShootingFromGun = true;
    public int attackButtonUse;

    /// <summary>How often the gear in each slot was used.</summary>
    public readonly int[] gearUses = new int[3];

    /// <summary>How the mission has ended. From its choice on it counts as lost, until it is won or left.</summary>
    public LevelEndState levelReturnState;

    /// <summary>Starts new counters when play begins.</summary>
    public void clearCounts()
    {
        tally = new();
        passBefore = null;
        mandatoryObjectivesXpAmount = optionalObjectivesXpAmount = enemySpawnCount = 0;
        currentMissionBoxesObtained = 0;
        earnedStars = 0;
    }
}
