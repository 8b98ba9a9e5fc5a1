using System.Collections;
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>A profile may be damaged and still readable, wherever it comes from. What can't be is set to what can.</summary>
public sealed partial class PlayerData
{
    /// <summary>More than anybody can reach in a life.</summary>
    private const int MostLevel = 1000, MostMissions = 100_000, MostHunterPoints = 1_000_000, MostKeyChests = 1000;

    /// <summary>No name or id is nearly as long.</summary>
    private const int MostLetters = 200;

    /// <summary>Removes what holds nothing from all lists, and the rest of texts that have no end.</summary>
    private void RemoveGaps()
    {
        foreach (var field in typeof(PlayerData).GetFields())
        {
            if (field.GetValue(this) is string { Length: > MostLetters } text)
                field.SetValue(this, text[..MostLetters]);
            if (field.GetValue(this) is not IList { IsFixedSize: false } list)
                continue;
            for (int i = list.Count - 1; i >= 0; i--)
            {
                if (list[i] is null or SavedLevel<string> { id: null })
                    list.RemoveAt(i);
            }
        }
    }

    private void SetToRights()
    {
        if (CharacterConfig.getSpecs(selectedCharacterId) == null)
            selectedCharacterId = CharacterIds.CHARACTER_ASSAULT_RIFLE;
        if (!Enum.IsDefined(controlsType))
            controlsType = ControlsType.CONTROLS_STICK_ATTACK_BUTTON;
        Array.Resize(ref equippedActiveSkills, NUMBER_OF_SKILL_SLOTS);
        for (int i = 0; i < NUMBER_OF_SKILL_SLOTS; i++)
        {
            if (!Enum.IsDefined(equippedActiveSkills[i]))
                equippedActiveSkills[i] = EquipmentIds.NONE;
        }
        SetTimesToRights(Utils.getSystemTimestamp());
        skills = [.. skills.DistinctBy(static card => card.id)];
        foreach (var card in skills)
            card.value = Math.Clamp(card.value, 0, Skill.All.TryGetValue(card.id, out var known) ? known.Levels - 1 : 0);
        SetProgressToRights();
        (xpRest, coins, gems) = (Math.Max(0, xpRest), Math.Max(0, coins), Math.Max(0, gems));
        (keysA, keysB, keysC) = (Math.Max(0, keysA), Math.Max(0, keysB), Math.Max(0, keysC));
        (specialEventTickets, liveEventChestLevel) = (Math.Max(0, specialEventTickets), Math.Clamp(liveEventChestLevel, 0, MostKeyChests));
        (signDay, dailyChestProgress) = (Math.Max(0, signDay), Math.Clamp(dailyChestProgress, 0, 3));
        lastSignTime = Math.Clamp(lastSignTime, 0, DateTime.MaxValue.AddYears(-1).ToFileTimeUtc());
        (MsxVolume, SfxVolume) = (Math.Clamp(MsxVolume, 0, 1), Math.Clamp(SfxVolume, 0, 1));
    }

    /// <summary>A clock that was ahead once neither locks nor offers anything for longer than usual.</summary>
    private void SetTimesToRights(long now)
    {
        long latest = now + FreeChests.GetTimeInterval(totalFreeChests = Math.Max(0, totalFreeChests));
        foreach (var chest in freeChests)
            chest.openTimestamp = Math.Min(chest.openTimestamp, latest);
        subscriptionData.claimTimestamp = Math.Min(subscriptionData.claimTimestamp, now + Utils.DAY_IN_SECONDS);
        // When something free was last taken
        (shopTokenTimestamp, shopFreeCardTimestamp) = (Math.Min(shopTokenTimestamp, now), Math.Min(shopFreeCardTimestamp, now));
        (shopFreeCoinsClaimTimestamp, specialEventFreeTicketLastAdTime) = (Math.Min(shopFreeCoinsClaimTimestamp, now), Math.Min(specialEventFreeTicketLastAdTime, now));
        cardsBundleTimestamp = Math.Min(cardsBundleTimestamp, now);
        // When an offer began that has its time
        (firstGameOpenTimestamp, specialOfferTimestamp, achievementOfferTimestamp) = (Math.Min(firstGameOpenTimestamp, now), Math.Min(specialOfferTimestamp, now), Math.Min(achievementOfferTimestamp, now));
    }

    /// <summary>Where a number of these can't be, the others tell what it was, or how much of it can't be wrong.</summary>
    private void SetProgressToRights()
    {
        if (highestCompletedLevelIndex is < 0 or >= MostMissions)
            highestCompletedLevelIndex = FindLastWithStars();
        if (level is < 1 or > MostLevel)
            level = progressionClaimedRankNumber is >= 1 and <= MostLevel ? progressionClaimedRankNumber : 1;
        progressionClaimedRankNumber = Math.Clamp(progressionClaimedRankNumber, 1, level);
        rankNotificationShownNumber = Math.Clamp(rankNotificationShownNumber, 1, level);

        if (starsCount is < 0 or > 3 * MostMissions)
            starsCount = collectedStars.Sum(static stars => BitOperations.PopCount(stars & 0b111111u));
        if (hunterPoints is < 0 or > MostHunterPoints)
            hunterPoints = 0;
        ClaimedCampaignChestsAmount = CountReached(ClaimedCampaignChestsAmount, chest => Campaign.Galaxy.getAmountOfStarsRequired(chest) <= starsCount);
        currentHunterGoalIndex = CountReached(currentHunterGoalIndex, goal => HunterPoints.Settings.GetPointsForIndex(goal) <= hunterPoints);
    }

    /// <summary>Nobody can have claimed more than he had reached. The first ones are asked, as many as were claimed.</summary>
    private static int CountReached(int claimed, Func<int, bool> isReached)
    {
        int reached = 0;
        while (reached < claimed && isReached(reached))
            reached++;
        return reached;
    }

    /// <summary>The last mission that was won, as two share a byte; -1 for none.</summary>
    private int FindLastWithStars()
    {
        int last = collectedStars.FindLastIndex(static stars => (stars & 0b111111) != 0);
        return last < 0 ? -1 : 2 * last + (collectedStars[last] >> 3 > 0 ? 1 : 0);
    }
}
