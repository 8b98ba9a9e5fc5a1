namespace Grimsquad.State;

/// <summary>Stars and supply boxes, by the mission's index in the campaign.</summary>
public sealed partial class GameData
{
    /// <summary>Two missions share a byte, with three bits each. The top two bits stay free.</summary>
    private const int StarBits = 0b111111;

    /// <summary>The stars that the last mission won.</summary>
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

    /// <summary>The number of chapters from the first on that have all their stars.</summary>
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

    /// <summary>Adds a mission's boxes to the profile if they are missing, and reports whether that changed it.</summary>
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

    /// <summary>Whether the player has ever opened a supply box.</summary>
    public bool hasFoundBoxes => getSessionBoxesObtainedCount() > 0 || Player.collectedBoxes.Exists(static boxes => boxes != 0);

    public int getBoxesObtainedCount(int level) =>
        level < Player.collectedBoxes.Count ? BitOperations.PopCount(Player.collectedBoxes[level]) : 0;

    // Boxes opened in this mission or earlier

    public bool isSessionBoxObtained(int boxIndex) => (_sessionData.currentMissionBoxesObtained & Bit(boxIndex)) != 0;
    public void setSessionBoxObtained(int boxIndex) => _sessionData.currentMissionBoxesObtained |= Bit(boxIndex);
    public int getSessionBoxesObtainedCount() => BitOperations.PopCount(_sessionData.currentMissionBoxesObtained);

    private bool HasThreeStars(int missionIndex) =>
        isMissionStarObtained(missionIndex, 0) && isMissionStarObtained(missionIndex, 1) && isMissionStarObtained(missionIndex, 2);

    private static byte StarBit(int missionIndex, int starIndex) => Bit(missionIndex % 2 == 0 ? starIndex : starIndex + 3);
}
