using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>What the player owns and has bought, and what the shop remembers. The classes in "belongings" do the work.</summary>
public sealed partial class GameData
{
    /// <summary>Everything that the player can spend.</summary>
    public Purse purse { get; }

    public CardBook cards { get; }

    // Coins and gems. The events tell the change, not the new balance.

    public event Action<int>? CoinsAmountChanged { add => purse.coins.Changed += value; remove => purse.coins.Changed -= value; }
    public event Action<int>? GemsAmountChanged { add => purse.gems.Changed += value; remove => purse.gems.Changed -= value; }

    /// <summary>The share by which enemies drop coins more often.</summary>
    public float CoinsDropRateBoost;

    public int getCoins() => purse.coins.amount;
    public int getGems() => purse.gems.amount;
    public int getTotalCollectedCoins() => purse.coins.total;
    public int getSpendCoins() => purse.coins.spent;
    public int getSpendGems() => purse.gems.spent;
    public void spendCoins(int amount) => purse.coins.Spend(amount);
    public void spendGems(int amount) => purse.gems.Spend(amount);
    public void addCoins(int amount, string sourceWhere, bool sendCurrencyGivenEvent = true, Func<bool>? actionFuncCondition = null,
        bool saveProfileAutomatically = false) =>
        purse.coins.Add(amount, sourceWhere, sendCurrencyGivenEvent, actionFuncCondition, saveProfileAutomatically);
    public void addGems(int amount, string sourceWhere, bool sendCurrencyGivenEvent = true, Func<bool>? actionFuncCondition = null,
        bool saveProfileAutomatically = false) =>
        purse.gems.Add(amount, sourceWhere, sendCurrencyGivenEvent, actionFuncCondition, saveProfileAutomatically);

    // Keys

    public event Action<int>? KeysAAmountChanged { add => purse.keysA.Changed += value; remove => purse.keysA.Changed -= value; }
    public event Action<int>? KeysBAmountChanged { add => purse.keysB.Changed += value; remove => purse.keysB.Changed -= value; }
    public event Action<int>? KeysCAmountChanged { add => purse.keysC.Changed += value; remove => purse.keysC.Changed -= value; }

    public int getKeys(GameCurrency keysType) => purse.KeysOf(keysType).amount;
    public int getSpendKeys(GameCurrency keyType) => purse.KeysOf(keyType).spent;
    public void spendKeys(GameCurrency keyType, int amount) => purse.FindKeys(keyType)?.Spend(amount);
    public void addKeys(GameCurrency keyType, int amount, string sourceWhere, bool sendCurrencyGivenEvent = true) =>
        purse.FindKeys(keyType)?.Add(amount, sourceWhere, sendCurrencyGivenEvent);

    // Tickets, trophies, hunter points and revives

    public event Action<int>? SpecialEventTicketsAmountChanged
    {
        add => purse.tickets.Changed += value;
        remove => purse.tickets.Changed -= value;
    }
    public event Action<int>? EventTrophiesAmountChanged
    {
        add => purse.trophies.Changed += value;
        remove => purse.trophies.Changed -= value;
    }
    public event Action<int>? RevivesAmountChanged { add => purse.RevivesChanged += value; remove => purse.RevivesChanged -= value; }

    public int getSpecialEventTickets() => purse.tickets.amount;
    public int GetEventTrophies() => purse.trophies.amount;
    public int GetHunterPoints() => purse.hunterPoints.amount;
    public int getUsableRevives() => purse.revives;
    public void spendSpecialEventTickets(int amount, Func<bool>? actionFuncCondition = null) =>
        purse.tickets.Spend(amount, actionFuncCondition);
    public void addSpecialEventTickets(int amount, string sourceWhere, bool sendCurrencyGivenEvent = true,
        Func<bool>? actionFuncCondition = null) =>
        purse.tickets.Add(amount, sourceWhere, sendCurrencyGivenEvent, actionFuncCondition);
    public void addEventTrophies(int amount) => purse.trophies.Add(amount);
    public void AddHunterPoints(int hunterPoints, string sourceWhere = "") => purse.hunterPoints.Add(hunterPoints);
    public void AddUsableRevives(int amountToAdd) => purse.AddRevives(amountToAdd);
    public void SpendUsableRevive() => purse.SpendRevive();

    // Purchases that lack something. The arguments are the missing amounts.

    public event Action<int>? NotEnoughCoins;
    public event Action<int>? NotEnoughGems;
    public event Action<int, int, int>? NotEnoughKeys;
    public event Action? NotEnoughCurrencyPopupClosedWithAcceptAction;
    public event Action? NotEnoughCurrencyPopupClosedWithCancelAction;

    public void notEnoughCoinsForPurchase(int lackOfCoins) => NotEnoughCoins?.Invoke(lackOfCoins);
    public void notEnoughGemsForPurchase(int lackOfGems) => NotEnoughGems?.Invoke(lackOfGems);
    public void NotEnoughKeysForUse(int lackOfKeysA, int lackOfKeysB, int lackOfKeysC) =>
        NotEnoughKeys?.Invoke(lackOfKeysA, lackOfKeysB, lackOfKeysC);
    public void NotEnoughCurrencyPopupClosedWithAccept() => NotEnoughCurrencyPopupClosedWithAcceptAction?.Invoke();
    public void NotEnoughCurrencyPopupClosedWithCancel() => NotEnoughCurrencyPopupClosedWithCancelAction?.Invoke();

    // Cards

    public event Action? TokensAdded { add => cards.Added += value; remove => cards.Added -= value; }
    public event Action? SkillUpgraded { add => cards.Upgraded += value; remove => cards.Upgraded -= value; }

    public int getTokenCount(string name) => cards.CountOf(name);
    public void addTokens(string name, int count) => cards.Add(name, count);
    public int getSkillLevel(string skillId) => cards.LevelOf(skillId);
    public float getSkillValue(string skillId, int levelOffset = 0, SkillUpgradeType? upgradeType = null) =>
        cards.ValueOf(skillId, levelOffset, upgradeType);
    public void increaseSkillLevel(string skillId, int addedLevelsAmount) => cards.Upgrade(skillId, addedLevelsAmount);
    public List<string> GetBoughtSkillsIds() => Player.boughtSkillsIds;
    public void AddBoughtSkillId(string skillId) => cards.Buy(skillId);
    public List<string> GetBoughtBeforeUnlockSkillsIds() => Player.boughtBeforeUnlockSkillsIds;
    public void AddBoughtBeforeUnlockSkillId(string skillId) => cards.BuyBeforeUnlock(skillId);
    public int GetBoughtCardsCount() => Player.BoughtCardsCount;
    public void AddBoughtCardsCount(int count) => EditPlayer().BoughtCardsCount += count;
    public void SendSkillStatusEvent() => cards.Report();

    // The character and the gear in use

    public event Action<CharacterIds>? SelectedCharacterChanged
    {
        add => _loadout.CharacterChanged += value;
        remove => _loadout.CharacterChanged -= value;
    }

    /// <summary>The share of extra health in missions, on top of the card's value.</summary>
    public float playerHPBoost;

    public CharacterIds getSelectedCharacterId() => Player.selectedCharacterId;
    public void setSelectedCharacterId(CharacterIds characterId) => _loadout.Select(characterId);
    public Skill getSelectedCharacterSkill() => _loadout.character;
    public float getSelectedCharacterSkillValue(SkillUpgradeType upgradeType) => _loadout.ValueOf(upgradeType);
    public EquipmentIds[] getActiveSkills() => Player.equippedActiveSkills;
    public int isSkillActive(EquipmentIds id) => _loadout.SlotOf(id);
    public void setActiveSkill(int index, EquipmentIds id) => _loadout.Equip(index, id);

    // Experience and ranks. The player's level equals the rank's number.

    public event Action? PlayerLevelChanged { add => _experience.LevelChanged += value; remove => _experience.LevelChanged -= value; }
    public event Action? PlayerXpChanged { add => _experience.Changed += value; remove => _experience.Changed -= value; }

    /// <summary>The share of extra experience from missions.</summary>
    public float playerXPBoost;

    public int[] _PlayerExperience => _experience.steps;
    public int getPlayerLevel() => Player.level;
    public int getPlayerXp() => Player.xpRest;
    public int GetExperience() => _experience.total;
    public void addXp(int xp) => _experience.Add(xp);
    public void setPlayerLevelDebug(int targetLevel) => _experience.SetLevel(targetLevel);
    public int GetExperienceOnLevel(int level) => _experience.TotalAt(level);
    public int GetExperienceToLevel(int level, int fromLevel = -1) => _experience.Needed(level, fromLevel);
    public float GetCurrentRankProgress() => _experience.progress;
    public float getPlayerLevelProgress() => _experience.progress;
    public int getRemainingXpToLevelUp() => _experience.missing;
    public int getPlayerLevelAfterAdd(int xp, int startLevel, int prevXPRest) => _experience.Climb(startLevel, (long)xp + prevXPRest).level;
    public int getPlayerRestXPAfterAdd(int xp, int startLevel, int prevXPRest) => _experience.Climb(startLevel, (long)xp + prevXPRest).rest;
    public float getPlayerLevelProgressAfterAdd(int xp, int startLevel, int startRestXp) =>
        _experience.ProgressAfter(startLevel, (long)xp + startRestXp);
    public void updateXpVariable() => _experience.ReadSettings();

    public VantorLevels getVantorLevels() => _ranks.defined;
    public VantorLevels getVantorLevelsInfinite() => _ranks.repeated;
    public VantorLevels getVantorLevelsInfiniteOverride() => _ranks.replacing;
    public CoinsValueAtPlayerLevel[] coinsValueAtPlayerLevels = [];

    public CoinsValueAtPlayerLevel getCoinsValueFrequencies() => CoinsValueAtPlayerLevel.Find(coinsValueAtPlayerLevels, Player.level);
    public int RankNotificationShownNumber
    {
        get => Player.rankNotificationShownNumber;
        set => EditPlayer().rankNotificationShownNumber = value;
    }

    /// <summary>The highest rank whose reward was claimed. It stays behind the level until the player claims.</summary>
    public int getPlayerProgressionClaimedLevelNumber() => Player.progressionClaimedRankNumber;
    public void increasePlayerProgressionClaimedLevelNumber() => EditPlayer().progressionClaimedRankNumber++;
    public void setPlayerProgressionClaimedLevelNumber(int progressionRankNumber) =>
        EditPlayer().progressionClaimedRankNumber = progressionRankNumber;

    /// <summary>The level that unlocks live events.</summary>
    public int GetMinimumLevelForEvents() => SWRVE.GetResourceAttribute("Player", "minimumPlayerLevelForEvents", 7);
    public bool AreEventsUnlocked() => Player.level >= GetMinimumLevelForEvents();

    // Purchases for money

    public List<string> GetVerifiedPurchasesIds() => Player.verifiedPurchasesIds;
    public List<float> GetVerifiedPurchasesDollarsPrices() => Player.verifiedPurchasesDollarPrices;
    public bool IsPayingUser() => Player.verifiedPurchasesIds.Count > 0;
    public float GetAverageDollarPurchaseCost() => _purchases.averagePrice;
    public void AddVerifiedPurchase(string purchaseId, float purchaseDollarsPrice) => _purchases.Add(purchaseId, purchaseDollarsPrice);
    public void RemoveVerifiedPurchaseIds(string purchaseID) => _purchases.Remove(purchaseID);
    public int getTotalNumberOfPurchasedIAPS() => Player.totalNumberOfPurchasedIAPS;
    public void increaseTotalNumberOfPurchasedIAPS() => EditPlayer().totalNumberOfPurchasedIAPS++;
    public long getFirstIAPTimestamp() => Player.firstIAPTimestamp;
    public void setFirstIAPTimestamp(long timestamp) => EditPlayer().firstIAPTimestamp = timestamp;
    public long getLastIAPTimestamp() => Player.lastIAPTimestamp;
    public void setLastIAPTimestamp(long timestamp) => EditPlayer().lastIAPTimestamp = timestamp;
    public float getTotalUSDSpent() => Player.totalUSDSpent;
    public void setTotalUSDSpent(float totalUSDSpent) => _purchases.SetSpent(totalUSDSpent);
    public string getPayerType() => Player.payerType;
    public void updatePayerType() => _purchases.UpdatePayerType();
    public SubscriptionData GetClaimSubscriptionData() => Player.subscriptionData;
    public void SetSubscriptionData(SubscriptionData data) => EditPlayer().subscriptionData = data;

    // Films for rewards

    public int GetPotencialRewardedVideosWatches() => Player.PotencialRewardedVideosWatches;
    public int GetRewardedVideoWatched() => Player.RewardedVideosWatched;
    public float GetRewardedVideoConversionRate() => Player.RewardedVideoConversionRate;
    public void RecordPotencialRewardedVideo() => _purchases.NoteOfferedFilm();
    public void RecordRewardedVideoWatch() => _purchases.NoteWatchedFilm();
    public void CalculateRewardedVideoConversionRate() => _purchases.UpdateFilmRate();

    /// <summary>Whether paying players can only pay gems where others may watch a video instead.</summary>
    public bool IsRewardedVideoDisabledForGems(int currentGemsCostSetting) =>
        currentGemsCostSetting != 0 && Player.totalNumberOfPurchasedIAPS > 0
        && SWRVE.GetPlatformSpecificResourceAttribute("AdsRewardedVideos", "GemsAlwaysForPayers", false);

    // The special offer and the custom one

    public string SpecialOfferName { get => Player.lastSpecialOfferName; set => EditPlayer().lastSpecialOfferName = value; }
    public string SpecialOfferIdSuffix { get => Player.lastSpecialOfferIdSuffix; set => EditPlayer().lastSpecialOfferIdSuffix = value; }
    public List<string> SpecialOfferItems { get => Player.lastSpecialOfferItems; set => EditPlayer().lastSpecialOfferItems = value; }
    public long SpecialOfferTimestamp { get => Player.specialOfferTimestamp; set => EditPlayer().specialOfferTimestamp = value; }
    public long SpecialOfferNotificationTimestamp
    {
        get => Player.specialOfferNotificationTimestamp;
        set => EditPlayer().specialOfferNotificationTimestamp = value;
    }
    public int DisplayedSpecialOffer_AveragePurchaseCostCents => Player.DisplayedSpecialOffer_AveragePurchaseCostCents;
    public void SaveDisplayedSpecialOffer(int averagePurchaseCostCents, int randomOffer) =>
        _offers.SetSpecial(averagePurchaseCostCents, randomOffer);
    public List<string> GetSeenSpecialOfferIds() => Player.seenSpecialOfferIds;
    public void AddSeenSpecialOfferId(string specialOfferIdSuffix) => EditPlayer().seenSpecialOfferIds.AddOnce(specialOfferIdSuffix);
    public long CustomOfferTimestamp { get => Player.customOfferTimestamp; set => EditPlayer().customOfferTimestamp = value; }
    public long CustomOfferNotificationTimestamp
    {
        get => Player.customOfferNotificationTimestamp;
        set => EditPlayer().customOfferNotificationTimestamp = value;
    }
    public int DisplayedCustomOfferIndex { get => Player.displayedCustomOfferIndex; set => EditPlayer().displayedCustomOfferIndex = value; }
    public bool ShouldMakeNewSpecialOfferForRestore() => Player.shouldRestoreGenerateNewSpecialOffer;
    public bool ShouldMakeNewCustomOfferForRestore() => Player.shouldRestoreGenerateNewCustomOffer;
    public void TurnOnNewOfferForRestore() => _offers.WantNew();
    public void TurnOffNewOfferForRestore(bool fromCustomOffer) => _offers.MarkMade(fromCustomOffer);

    // Offers for achievements, and bundles of cards

    public long AchievementOfferTimestamp
    {
        get => Player.achievementOfferTimestamp;
        set => EditPlayer().achievementOfferTimestamp = value;
    }
    public List<string> AchievementOffersToShow
    {
        get => Player.achievementOffersToShow;
        set => EditPlayer().achievementOffersToShow = value;
    }
    public string CurrentlyDisplayedAchievementOffer
    {
        get => Player.currentlyDisplayedAchievementOffer;
        set => EditPlayer().currentlyDisplayedAchievementOffer = value;
    }
    public void RegisterAchievementForOffer(string achievementName) => _offers.Queue(achievementName);
    public string SavedCardsBundleOfferName
    {
        get => Player.savedCardsBundleOfferName;
        set => EditPlayer().savedCardsBundleOfferName = value;
    }
    public string SavedCardsBundleOfferIdSuffix
    {
        get => Player.savedCardsBundleOfferIdSuffix;
        set => EditPlayer().savedCardsBundleOfferIdSuffix = value;
    }
    public List<string> SavedCardsBundleOfferCards
    {
        get => Player.savedCardsBundleOfferCards;
        set => EditPlayer().savedCardsBundleOfferCards = value;
    }
    public string LastDisplayedCardsBundleOffer
    {
        get => Player.lastDisplayedCardsBundleOffer;
        set => EditPlayer().lastDisplayedCardsBundleOffer = value;
    }

    // Popups with offers

    public List<string> GetSeenOfferPopups() => Player.seenOfferPopups;
    public void AddSeenOfferPopup(string offerPopupIdSuffix) => EditPlayer().seenOfferPopups.AddOnce(offerPopupIdSuffix);
    public int GetMenuEntrancesCounterOffer1() => Player?.MenuEntrancesCounterOffer1 ?? 0;
    public void SetMenuEntrancesCounterOffer1(int count) => EditPlayer().MenuEntrancesCounterOffer1 = count;
    public int GetMenuEntrancesCounterOffer2() => Player.MenuEntrancesCounterOffer2;
    public void SetMenuEntrancesCounterOffer2(int count) => EditPlayer().MenuEntrancesCounterOffer2 = count;
    public bool SawWelcomeOfferPopup1 { get => Player.SawWelcomeOfferPopup1; set => EditPlayer().SawWelcomeOfferPopup1 = value; }
    public bool SawWelcomeOfferPopup3 { get => Player.SawWelcomeOfferPopup3; set => EditPlayer().SawWelcomeOfferPopup3 = value; }
    public bool SawBaseBuildingUpgradeOffer1
    {
        get => Player.SawBaseBuildingUpgradeOffer1;
        set => EditPlayer().SawBaseBuildingUpgradeOffer1 = value;
    }
    public bool BaseBuildingUpgradeOffer1IsAvailable
    {
        get => Player.BaseBuildingUpgradeOffer1IsAvailable;
        set => EditPlayer().BaseBuildingUpgradeOffer1IsAvailable = value;
    }

    // The row of cards, free things and the doubler of coins

    public long ShopTokenTimestamp { get => Player.shopTokenTimestamp; set => EditPlayer().shopTokenTimestamp = value; }
    public List<string> ShopAvailableTokens { get => Player.shopAvailableTokens; set => EditPlayer().shopAvailableTokens = value; }
    public long ShopFreeCoinsClaimTimestamp
    {
        get => Player.shopFreeCoinsClaimTimestamp;
        set => EditPlayer().shopFreeCoinsClaimTimestamp = value;
    }
    public long ShopFreeGemsClaimTimestamp
    {
        get => Player.shopFreeGemsClaimTimestamp;
        set => EditPlayer().shopFreeGemsClaimTimestamp = value;
    }
    public int ShopFreeCoinsClaimedCount { get => Player.shopFreeCoinsClaimedCount; set => EditPlayer().shopFreeCoinsClaimedCount = value; }
    public int ShopFreeGemsClaimedCount { get => Player.shopFreeGemsClaimedCount; set => EditPlayer().shopFreeGemsClaimedCount = value; }
    public long ShopRewardedVideoCoinsTimestamp
    {
        get => Player.shopRewardedVideoCoinsTimestamp;
        set => EditPlayer().shopRewardedVideoCoinsTimestamp = value;
    }
    public long ShopRewardedVideoGemsTimestamp
    {
        get => Player.shopRewardedVideoGemsTimestamp;
        set => EditPlayer().shopRewardedVideoGemsTimestamp = value;
    }
    public int GetCoinsDoublerDoublingExtraTime() => Player.coinsDoublerDoublingExtraTime;
    public void SetCoinsDoublerDoublingExtraTime(int seconds) => EditPlayer().coinsDoublerDoublingExtraTime = seconds;
    public long GetCoinsDoublerLastSectorStartTimestamp() => Player.coinsDoublerLastSectorStartTimestamp;
    public void SetCoinsDoublerLastSectorStartTimestamp(long timestamp) => EditPlayer().coinsDoublerLastSectorStartTimestamp = timestamp;

    // Free chests

    public List<FreeChestData> GetFreeChests() => Player.freeChests;
    public int GetTotalFreeChests() => Player.totalFreeChests;
    public void IncreaseTotalFreeChests() => EditPlayer().totalFreeChests++;
    public bool IsFreeChestAvailable() => Player.freeChests.Exists(static chest => !chest.isOpened && chest.GetRemainingTime() <= 0);

    /// <summary>Seconds until the next free chest opens; 0 if none is on its way.</summary>
    public long GetClosestFreeChestInSeconds() =>
        Player.freeChests.Where(static chest => !chest.isOpened).Select(static chest => chest.GetRemainingTime())
            .Where(static seconds => seconds > 0).DefaultIfEmpty().Min();
}
