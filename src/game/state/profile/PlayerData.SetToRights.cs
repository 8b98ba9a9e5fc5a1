using System.Collections;
using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>Repairs damaged profiles that can still be read: impossible values are replaced by possible ones.</summary>
public sealed partial class PlayerData
{
    /// <summary>Limits that no player reaches.</summary>
    private const int MostLevel = 1000, MostMissions = 100_000, MostHunterPoints = 1_000_000, MostKeyChests = 1000,
        MostOrders = 100;

    /// <summary>The longest name or id.</summary>
    private const int MostLetters = 200;

    /// <summary>Removes empty entries from all lists, and cuts texts that are too long.</summary>
    private void RemoveGaps()
    {
        foreach (var field in typeof(PlayerData).GetFields())
        {
            if (field.GetValue(this) is string { Length: > MostLetters } text)
                field.SetValue(this, text[..MostLetters]);
            if (field.GetValue(this) is IList { IsFixedSize: false } list)
                Json.RemoveGaps(list, static entry => entry is null or SavedLevel<string> { id: null });
        }
    }

    private void SetToRights()
    {
        if (!Skill.All.ContainsKey(selectedCharacterId.ToString()))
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
        DropSurplusOrders();
        openPurchases.ForEach(static purchase => purchase.offer.ShopItems.ForEach(static item => item.RemoveUnknown()));
        (xpRest, coins, gems) = (Math.Max(0, xpRest), Math.Max(0, coins), Math.Max(0, gems));
        (keysA, keysB, keysC) = (Math.Max(0, keysA), Math.Max(0, keysB), Math.Max(0, keysC));
        (specialEventTickets, liveEventChestLevel) = (Math.Max(0, specialEventTickets), Math.Clamp(liveEventChestLevel, 0, MostKeyChests));
        (signDay, dailyChestProgress) = (Math.Max(0, signDay), Math.Clamp(dailyChestProgress, 0, 3));
        lastSignTime = Math.Clamp(lastSignTime, 0, DateTime.MaxValue.AddYears(-1).ToFileTimeUtc());
        (MsxVolume, SfxVolume) = (Math.Clamp(MsxVolume, 0, 1), Math.Clamp(SfxVolume, 0, 1));
    }

    /// <summary>Drops the oldest orders beyond the limit. Paid ones go only once no undecided one is left.</summary>
    private void DropSurplusOrders()
    {
        int surplus = openPurchases.Count - MostOrders;
        if (surplus > 0)
            openPurchases = [.. openPurchases.Except(openPurchases.OrderBy(static order => order.isPaid).Take(surplus))];
    }

    /// <summary>Corrects times in the future, which a wrong clock may have left. They would lock or offer things for too long.</summary>
    private void SetTimesToRights(long now)
    {
        long latest = now + FreeChestData.GetTimeInterval(totalFreeChests = Math.Max(0, totalFreeChests));
        foreach (var chest in freeChests)
            chest.openTimestamp = Math.Min(chest.openTimestamp, latest);
        subscriptionData.claimTimestamp = Math.Min(subscriptionData.claimTimestamp, now + Utils.DAY_IN_SECONDS);
        // The free card of a row is taken if both times are the same.
        shopFreeCardTimestamp = Math.Min(shopFreeCardTimestamp, shopFreeCardTimestamp == shopTokenTimestamp ? now : now - 1);
        shopTokenTimestamp = Math.Min(shopTokenTimestamp, now);
        // When free things were last taken
        (shopFreeCoinsClaimTimestamp, shopFreeGemsClaimTimestamp, specialEventFreeTicketLastAdTime) =
            (Math.Min(shopFreeCoinsClaimTimestamp, now), Math.Min(shopFreeGemsClaimTimestamp, now),
                Math.Min(specialEventFreeTicketLastAdTime, now));
        (shopRewardedVideoCoinsTimestamp, cardsBundleTimestamp) =
            (Math.Min(shopRewardedVideoCoinsTimestamp, now), Math.Min(cardsBundleTimestamp, now));
        // When timed offers began
        subscriptionFirstSeenTimestamp = Math.Min(subscriptionFirstSeenTimestamp, now);
        (firstGameOpenTimestamp, specialOfferTimestamp, achievementOfferTimestamp) =
            (Math.Min(firstGameOpenTimestamp, now), Math.Min(specialOfferTimestamp, now), Math.Min(achievementOfferTimestamp, now));
    }

    /// <summary>Corrects impossible progress by means of the other values.</summary>
    private void SetProgressToRights()
    {
        if (highestCompletedLevelIndex is < 0 or >= MostMissions)
            highestCompletedLevelIndex = FindLastWithStars();
        // Older versions forgot these if the player cut the flight home short.
        tutorialFirstGameplayCompleted |= highestCompletedLevelIndex >= 0;
        tutorialAbilityUpgradeCompleted |= highestCompletedLevelIndex >= 1;
        tutorialGearUpgradeCompleted |= highestCompletedLevelIndex >= 2;
        tutorialMedkitGameplayCompleted |= highestCompletedLevelIndex >= 2;
        if (level is < 1 or > MostLevel)
            level = progressionClaimedRankNumber is >= 1 and <= MostLevel ? progressionClaimedRankNumber : 1;
        progressionClaimedRankNumber = Math.Clamp(progressionClaimedRankNumber, 1, level);
        rankNotificationShownNumber = Math.Clamp(rankNotificationShownNumber, 1, level);

        if (starsCount is < 0 or > 3 * MostMissions)
            starsCount = collectedStars.Sum(static stars => BitOperations.PopCount(stars & 0b111111u));
        if (hunterPoints is < 0 or > MostHunterPoints)
            hunterPoints = 0;
        ClaimedCampaignChestsAmount = CountReached(ClaimedCampaignChestsAmount,
            chest => GameData.Instance.getCampaign().GetStarsRequired(chest) <= starsCount);
        currentHunterGoalIndex = CountReached(currentHunterGoalIndex,
            goal => GameData.Instance.hunterPointsSettings.GetPointsForIndex(goal) <= hunterPoints);
    }

    /// <summary>Limits the number of claimed rewards to those reached.</summary>
    private static int CountReached(int claimed, Func<int, bool> isReached)
    {
        int reached = 0;
        while (reached < claimed && isReached(reached))
            reached++;
        return reached;
    }

    /// <summary>The index of the last mission with stars, two of which share a byte; -1 for none.</summary>
    private int FindLastWithStars()
    {
        int last = collectedStars.FindLastIndex(static stars => (stars & 0b111111) != 0);
        return last < 0 ? -1 : 2 * last + (collectedStars[last] >> 3 > 0 ? 1 : 0);
    }
}
