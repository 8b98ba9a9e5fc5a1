namespace Grimsquad.State;

/// <summary>Stars and drop boxes, by the mission's place in the campaign.</summary>
public sealed partial class GameData
{
    /// <summary>Two missions share a byte: three bits each, and two that stay free.</summary>
    private const int StarBits = 0b111111;

    /// <summary>How many stars the last mission won.</summary>
    public int LastMissionStarsObtained;

    public void setMissionStar(int missionIndex, int starIndex)
    {
        Grow(Player.collectedStars, missionIndex / 2);
        if (!isMissionStarObtained(missionIndex, starIndex))
        {
            Player.collectedStars[missionIndex / 2] |= StarBit(missionIndex, starIndex);
            Player.starsCount++;
        }
        MissionStarsAmountChanged?.Invoke(Player.starsCount);
    }

    public bool isMissionStarObtained(int missionIndex, int starIndex) =>
        missionIndex / 2 < Player.collectedStars.Count
        && (Player.collectedStars[missionIndex / 2] & StarBit(missionIndex, starIndex)) != 0;

    public int getStarsCount() => Player.starsCount;

    public int sumAllObtainedStars() => Player.collectedStars.Sum(stars => BitOperations.PopCount((uint)(stars & StarBits)));

    public int getNumberOfMissionsWithThreeStars() =>
        Enumerable.Range(0, Player.highestCompletedLevelIndex + 1).Count(HasThreeStars);

    /// <summary>How far, from the first on, the chapters have all their stars.</summary>
    public int getHighestNumberOfChapterWithAllMisionsHavingThreeStars()
    {
        var campaign = getCampaign();
        int result = 0;
        for (int i = 0; i <= Player.highestCompletedLevelIndex && HasThreeStars(i); i++)
        {
            int chapter = campaign.GetMissionChapterNumber(i + 1);
            if (campaign.GetChapterFirstPlanetNumber(chapter + 1) == i + 2)
                result = chapter;
        }
        return result;
    }

    /// <summary>Makes room for a mission's boxes; tells whether that changed the profile.</summary>
    public void fillBoxListIfNeccessary(int level, out bool shouldSaveData)
    {
        shouldSaveData = Player.collectedBoxes.Count <= level;
        Grow(Player.collectedBoxes, level);
    }

    public bool isBoxObtained(int level, int boxIndex, bool saveProfileAutomatically)
    {
        fillBoxListIfNeccessary(level, out bool shouldSaveData);
        if (shouldSaveData && saveProfileAutomatically)
            savePlayerData(isSync: true);
        return (Player.collectedBoxes[level] & Bit(boxIndex)) != 0;
    }

    public void setBoxObtained(int level, int boxIndex)
    {
        fillBoxListIfNeccessary(level, out _);
        Player.collectedBoxes[level] |= Bit(boxIndex);
    }

    /// <summary>The player has opened a supply box, ever.</summary>
    public bool hasFoundBoxes => getSessionBoxesObtainedCount() > 0 || Player.collectedBoxes.Exists(static boxes => boxes != 0);

    public int getBoxesObtainedCount(int level) =>
        level < Player.collectedBoxes.Count ? BitOperations.PopCount(Player.collectedBoxes[level]) : 0;

    // The boxes opened in this mission, or before it

    public bool isSessionBoxObtained(int boxIndex) => (_sessionData.currentMissionBoxesObtained & Bit(boxIndex)) != 0;
    public void setSessionBoxObtained(int boxIndex) => _sessionData.currentMissionBoxesObtained |= Bit(boxIndex);
    public int getSessionBoxesObtainedCount() => BitOperations.PopCount(_sessionData.currentMissionBoxesObtained);

    private bool HasThreeStars(int missionIndex) =>
        isMissionStarObtained(missionIndex, 0) && isMissionStarObtained(missionIndex, 1) && isMissionStarObtained(missionIndex, 2);

    private static byte StarBit(int missionIndex, int starIndex) => Bit(missionIndex % 2 == 0 ? starIndex : starIndex + 3);
}
