/*
 * Passes the shop's offer state through to the Player profile and keeps no copy, so each read
 * shows what the profile holds now. Setters and Add methods change it only in memory, and the
 * caller saves afterwards. SaveDisplayedSpecialOffer and the two methods that switch new offers on
 * and off after a restore save by themselves. Achievement offers pass through three places that
 * must agree: the waiting list, the one on display, and the popups already seen.
 */
namespace Grimsquad.State;

/// <summary>The shop's memory: current offers, offers already seen, and claimed gifts. Callers save the profile.</summary>
public sealed partial class GameData
{
    public string SpecialOfferName { get => Player.lastSpecialOfferName; set => Player.lastSpecialOfferName = value; }
    public string SpecialOfferIdSuffix { get => Player.lastSpecialOfferIdSuffix; set => Player.lastSpecialOfferIdSuffix = value; }
    /// <summary>
    /// Setting this replaces the whole list in the profile, so a caller that only wants to add an
    /// item has to keep the old ones.
    /// </summary>
    public List<string> SpecialOfferItems { get => Player.lastSpecialOfferItems; set => Player.lastSpecialOfferItems = value; }
    public long SpecialOfferTimestamp { get => Player.specialOfferTimestamp; set => Player.specialOfferTimestamp = value; }
    public long SpecialOfferNotificationTimestamp
    {
        get => Player.specialOfferNotificationTimestamp;
        set => Player.specialOfferNotificationTimestamp = value;
    }
    public long CustomOfferTimestamp { get => Player.customOfferTimestamp; set => Player.customOfferTimestamp = value; }
    public long CustomOfferNotificationTimestamp
    {
        get => Player.customOfferNotificationTimestamp;
        set => Player.customOfferNotificationTimestamp = value;
    }
    public int DisplayedCustomOfferIndex { get => Player.displayedCustomOfferIndex; set => Player.displayedCustomOfferIndex = value; }
    public long AchievementOfferTimestamp { get => Player.achievementOfferTimestamp; set => Player.achievementOfferTimestamp = value; }
    /// <summary>
    /// RegisterAchievementForOffer adds to this list without a null check, so clear it with an
    /// empty list, not with null.
    /// </summary>
    public List<string> AchievementOffersToShow { get => Player.achievementOffersToShow; set => Player.achievementOffersToShow = value; }
    /// <summary>
    /// While a name stands here, RegisterAchievementForOffer won't queue it again.
    /// </summary>
    public string CurrentlyDisplayedAchievementOffer
    {
        get => Player.currentlyDisplayedAchievementOffer;
        set => Player.currentlyDisplayedAchievementOffer = value;
    }
    public string SavedCardsBundleOfferIdSuffix { get => Player.savedCardsBundleOfferIdSuffix; set => Player.savedCardsBundleOfferIdSuffix = value; }
    public string SavedCardsBundleOfferName { get => Player.savedCardsBundleOfferName; set => Player.savedCardsBundleOfferName = value; }
    public List<string> SavedCardsBundleOfferCards { get => Player.savedCardsBundleOfferCards; set => Player.savedCardsBundleOfferCards = value; }
    public string LastDisplayedCardsBundleOffer { get => Player.lastDisplayedCardsBundleOffer; set => Player.lastDisplayedCardsBundleOffer = value; }
    public bool SawWelcomeOfferPopup1 { get => Player.SawWelcomeOfferPopup1; set => Player.SawWelcomeOfferPopup1 = value; }
    public bool SawWelcomeOfferPopup3 { get => Player.SawWelcomeOfferPopup3; set => Player.SawWelcomeOfferPopup3 = value; }
    public bool BaseBuildingUpgradeOffer1IsAvailable
    {
        get => Player.BaseBuildingUpgradeOffer1IsAvailable;
        set => Player.BaseBuildingUpgradeOffer1IsAvailable = value;
    }
    public bool SawBaseBuildingUpgradeOffer1 { get => Player.SawBaseBuildingUpgradeOffer1; set => Player.SawBaseBuildingUpgradeOffer1 = value; }

    /// <summary>
    /// Read-only here, because the value belongs with the random number of the same offer.
    /// SaveDisplayedSpecialOffer writes both.
    /// </summary>
    public int DisplayedSpecialOffer_AveragePurchaseCostCents => Player.DisplayedSpecialOffer_AveragePurchaseCostCents;

    public long ShopTokenTimestamp { get => Player.shopTokenTimestamp; set => Player.shopTokenTimestamp = value; }
    public List<string> ShopAvailableTokens { get => Player.shopAvailableTokens; set => Player.shopAvailableTokens = value; }
    public long ShopFreeCoinsClaimTimestamp { get => Player.shopFreeCoinsClaimTimestamp; set => Player.shopFreeCoinsClaimTimestamp = value; }
    public long ShopFreeGemsClaimTimestamp { get => Player.shopFreeGemsClaimTimestamp; set => Player.shopFreeGemsClaimTimestamp = value; }
    public long ShopRewardedVideoCoinsTimestamp
    {
        get => Player.shopRewardedVideoCoinsTimestamp;
        set => Player.shopRewardedVideoCoinsTimestamp = value;
    }
    public long ShopRewardedVideoGemsTimestamp { get => Player.shopRewardedVideoGemsTimestamp; set => Player.shopRewardedVideoGemsTimestamp = value; }
    /// <summary>
    /// Stored apart from ShopFreeCoinsClaimTimestamp. Setting one leaves the other as it was, so a
    /// caller that wants both changed must set both.
    /// </summary>
    public int ShopFreeCoinsClaimedCount { get => Player.shopFreeCoinsClaimedCount; set => Player.shopFreeCoinsClaimedCount = value; }
    public int ShopFreeGemsClaimedCount { get => Player.shopFreeGemsClaimedCount; set => Player.shopFreeGemsClaimedCount = value; }

    /// <summary>
    /// Hands out the list without copying it. AddSeenOfferPopup adds to the same list, and
    /// RegisterAchievementForOffer searches it.
    /// </summary>
    public List<string> GetSeenOfferPopups() => Player.seenOfferPopups;
    public List<string> GetSeenSpecialOfferIds() => Player.seenSpecialOfferIds;
    /// <summary>
    /// Gives 0 while there is no Player, so it can be asked before a profile is present. The setter
    /// below needs a Player.
    /// </summary>
    public int GetMenuEntrancesCounterOffer1() => Player?.MenuEntrancesCounterOffer1 ?? 0;
    public void SetMenuEntrancesCounterOffer1(int count) => Player.MenuEntrancesCounterOffer1 = count;
    public int GetMenuEntrancesCounterOffer2() => Player.MenuEntrancesCounterOffer2;
    public void SetMenuEntrancesCounterOffer2(int count) => Player.MenuEntrancesCounterOffer2 = count;
    public int GetCoinsDoublerDoublingExtraTime() => Player.coinsDoublerDoublingExtraTime;
    public void SetCoinsDoublerDoublingExtraTime(int seconds) => Player.coinsDoublerDoublingExtraTime = seconds;
    public long GetCoinsDoublerLastSectorStartTimestamp() => Player.coinsDoublerLastSectorStartTimestamp;
    public void SetCoinsDoublerLastSectorStartTimestamp(long timestamp) => Player.coinsDoublerLastSectorStartTimestamp = timestamp;
    /// <summary>
    /// Stays true from TurnOnNewOfferForRestore until TurnOffNewOfferForRestore(false) clears it.
    /// </summary>
    public bool ShouldMakeNewSpecialOfferForRestore() => Player.shouldRestoreGenerateNewSpecialOffer;
    /// <summary>
    /// Cleared by TurnOffNewOfferForRestore(true), independently of the flag for the special offer.
    /// </summary>
    public bool ShouldMakeNewCustomOfferForRestore() => Player.shouldRestoreGenerateNewCustomOffer;

    /// <summary>
    /// A name added here also keeps RegisterAchievementForOffer from queueing that achievement
    /// later. This doesn't save.
    /// </summary>
    public void AddSeenOfferPopup(string offerPopupIdSuffix) => Player.seenOfferPopups.AddOnce(offerPopupIdSuffix);
    public void AddSeenSpecialOfferId(string specialOfferIdSuffix) => Player.seenSpecialOfferIds.AddOnce(specialOfferIdSuffix);

    /// <summary>Queues the offer for an achievement, unless the player has already had it.</summary>
    public void RegisterAchievementForOffer(string achievementName)
    {
        // Both checks are needed, because an offer on display may not be in the seen list yet. If
        // AchievementOfferChapter3 has been seen and nothing is on display, registering it changes
        // nothing, while AchievementOfferChapter6 is queued. This doesn't save.
        if (!Player.seenOfferPopups.Contains(achievementName) && Player.currentlyDisplayedAchievementOffer != achievementName)
            Player.achievementOffersToShow.AddOnce(achievementName);
    }

    /// <summary>
    /// Stores the two values together and saves once after both are set, so that a save made here
    /// can't pair a new average with an old random number.
    /// </summary>
    public void SaveDisplayedSpecialOffer(int averagePurchaseCostCents, int randomOffer)
    {
        Player.DisplayedSpecialOffer_AveragePurchaseCostCents = averagePurchaseCostCents;
        Player.DisplaySpecialOffer_RandomOffer = randomOffer;
        savePlayerData(true);
    }

    /// <summary>Makes the shop create new offers after purchases were restored.</summary>
    public void TurnOnNewOfferForRestore()
    {
        // There is a flag for each kind of offer because the two are created separately, and each
        // is cleared when its own offer has been made.
        Player.shouldRestoreGenerateNewSpecialOffer = Player.shouldRestoreGenerateNewCustomOffer = true;
        savePlayerData(true);
    }

    /// <summary>
    /// Clears one flag and leaves the other pending. After TurnOnNewOfferForRestore, a call with
    /// true leaves the custom flag false and the special flag true, so a second call with false is
    /// needed to finish.
    /// </summary>
    public void TurnOffNewOfferForRestore(bool fromCustomOffer)
    {
        if (fromCustomOffer)
            Player.shouldRestoreGenerateNewCustomOffer = false;
        else
            Player.shouldRestoreGenerateNewSpecialOffer = false;
        savePlayerData(true);
    }
}
