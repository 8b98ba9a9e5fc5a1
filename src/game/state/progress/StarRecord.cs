using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>Keeps the stars and the opened supply boxes of each mission, by its index in the campaign.</summary>
public sealed class StarRecord(ProfileStore profile, Func<GalaxyCampaign> campaign)
{
    /// <summary>Two missions share a byte, with three bits each. The top two bits stay free.</summary>
    private const int StarBits = 0b111111;

    /// <summary>A star was won, perhaps again. The argument is the player's total.</summary>
    public event Action<int>? Changed;

    public int count => profile.Player.starsCount;

    /// <summary>The stars counted anew.</summary>
    public int sum => profile.Player.collectedStars.Sum(static stars => BitOperations.PopCount((uint)(stars & StarBits)));

    public int missionsWithAll => Enumerable.Range(0, profile.Player.highestCompletedLevelIndex + 1).Count(HasAll);

    /// <summary>The number of chapters from the first on that have all their stars.</summary>
    public int chaptersWithAll
    {
        get
        {
            int result = 0;
            for (int i = 0; i <= profile.Player.highestCompletedLevelIndex && HasAll(i); i++)
            {
                int chapter = campaign().GetMissionChapterNumber(i + 1);
                if (campaign().GetChapterFirstPlanetNumber(chapter + 1) == i + 2)
                    result = chapter;
            }
            return result;
        }
    }

    public void Win(int mission, int star)
    {
        var player = profile.Edit();
        player.collectedStars.GrowTo(mission / 2);
        if (!Has(mission, star))
        {
            player.collectedStars[mission / 2] |= Bit(mission, star);
            player.starsCount++;
        }
        Changed?.Invoke(player.starsCount);
    }

    public bool Has(int mission, int star) =>
        profile.Player.collectedStars is var stars && mission / 2 < stars.Count && (stars[mission / 2] & Bit(mission, star)) != 0;

    /// <summary>Adds a mission's boxes to the profile. Returns false if they are there already.</summary>
    public bool AddBoxes(int mission) => profile.EditForNextSave().collectedBoxes.GrowTo(mission);

    /// <param name="uploadsNew">Whether the profile is saved and uploaded if the mission's boxes are new to it.</param>
    public bool HasBox(int mission, int box, bool uploadsNew)
    {
        if (AddBoxes(mission) && uploadsNew)
            profile.Save(isSync: true);
        return (profile.Player.collectedBoxes[mission] & 1 << box) != 0;
    }

    public void OpenBox(int mission, int box)
    {
        AddBoxes(mission);
        profile.Edit().collectedBoxes[mission] |= (byte)(1 << box);
    }

    public int CountBoxes(int mission) =>
        profile.Player.collectedBoxes is var boxes && mission < boxes.Count ? BitOperations.PopCount(boxes[mission]) : 0;

    private bool HasAll(int mission) => Has(mission, 0) && Has(mission, 1) && Has(mission, 2);

    private static byte Bit(int mission, int star) => (byte)(1 << (mission % 2 == 0 ? star : star + 3));
}
