/*
 * Offers one flat set of getters, setters and events over state that lives elsewhere: in the
 * profile, in the current mission's run, and in helpers such as purse, cards, stars and missions.
 * No member here has a field of its own. Reads take Player or a helper, and direct writes to the
 * profile go through EditPlayer(). A mission is first chosen, then reports from play fill run and
 * its tally, and levelCompleted ends it. Only levelCompleted calls savePlayerData itself; after a
 * plain setter, saving is up to the caller.
 */
using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>Other names for what the profile, the mission's run and the small classes have.</summary>
public sealed partial class GameData
{
    // The profile

    [ExternalOnly] public static int getSaveVersion() => SAVE_VERSION;
    [ExternalOnly] public long getProfileCreationTimestamp() => Player.profileCreationTimestamp;
    [ExternalOnly] public long GetFirstGameOpenTimestamp() => Player.firstGameOpenTimestamp;
    /// <summary>
    /// The id is taken from the device and replaces whatever the profile had. The caller can't
    /// choose it.
    /// </summary>
    [ExternalOnly] public void setPlayerId() => EditPlayer().playerid = Helvix.Utils.GetUniqueDeviceId();
    [ExternalOnly] public void createPlayerData() => _profile.Create();
    [ExternalOnly] public void loadPlayerData(bool createPlayerDataIfLoadFail) => _profile.Load(createPlayerDataIfLoadFail);
    [ExternalOnly] public void LoadPlayerBloodDefaultVisibility() => _profile.ResetBlood();
    [ExternalOnly] public void ClearPlayerData() => _profile.Clear();

    // The publisher's copy of the profile

    [ExternalOnly]
    public void SyncDataFromServer(Action onSuccess, Action<string> onFail, Action onError) =>
        _profile.publisher.Exchange(onSuccess, onFail, onError);
    /// <summary>
    /// Lists fetched from the getters before this call were read from the profile as it was then,
    /// so ask for them again afterwards.
    /// </summary>
    [ExternalOnly] public void ApplyPlayerData(PlayerData data) => _profile.Replace(data);
    /// <summary>
    /// Uploads without callbacks, so the caller doesn't learn whether it worked. Use
    /// SyncDataToServer where the result matters.
    /// </summary>
    [ExternalOnly] public void SyncSave() => _profile.publisher.Upload();
    [ExternalOnly] public void SyncDataToServer(Action onSuccess, Action<string> onFail) => _profile.publisher.Upload(onSuccess, onFail);

    // Numbers that the profile keeps by id

    [ExternalOnly] public static SavedLevel<T>? getPlayerLevelItem<T>(List<SavedLevel<T>>? list, T id) => list.FindItem(id);
    /// <summary>
    /// The list may be null: ValueOf is an extension method, so the call reaches it even then, and
    /// the answer for a missing list or id is decided there.
    /// </summary>
    [ExternalOnly] public static int getPlayerLevelItemValue<T>(List<SavedLevel<T>>? list, T id) => list.ValueOf(id);
    /// <summary>
    /// Adds an entry with a starting value. To raise a number that is already kept, use
    /// increasePlayerLevelItemValue, which takes the difference and not the new value.
    /// </summary>
    [ExternalOnly] public static void addPlayerLevelItem<T>(List<SavedLevel<T>>? list, T id, int value) => list.AddItem(id, value);
    [ExternalOnly]
    public static void increasePlayerLevelItemValue<T>(List<SavedLevel<T>>? list, T id, int amount) => list.Increase(id, amount);

    // Coins and gems

    [ExternalOnly]
    public event Action<int>? CoinsAmountChanged { add => purse.coins.Changed += value; remove => purse.coins.Changed -= value; }
    /// <summary>
    /// The handler is attached to the purse's own counter. It can therefore be removed under either
    /// name, and it stays attached until someone removes it.
    /// </summary>
    [ExternalOnly]
    public event Action<int>? GemsAmountChanged { add => purse.gems.Changed += value; remove => purse.gems.Changed -= value; }

    [ExternalOnly] public int getCoins() => purse.coins.amount;
    [ExternalOnly] public int getGems() => purse.gems.amount;
    /// <summary>
    /// A different number from getCoins: that one reads the amount at hand, this one the counter's
    /// total, and getSpendCoins what was spent.
    /// </summary>
    [ExternalOnly] public int getTotalCollectedCoins() => purse.coins.total;
    [ExternalOnly] public int getSpendCoins() => purse.coins.spent;
    [ExternalOnly] public int getSpendGems() => purse.gems.spent;
    /// <summary>
    /// Returns nothing, so a caller can't tell from it whether there was enough. Compare with
    /// getCoins first, and report a lack through notEnoughCoinsForPurchase.
    /// </summary>
    [ExternalOnly] public void spendCoins(int amount) => purse.coins.Spend(amount);
    [ExternalOnly] public void spendGems(int amount) => purse.gems.Spend(amount);
    /// <summary>
    /// Saving is off unless the caller asks for it, so several gains can be entered and then saved
    /// together. The condition isn't evaluated here, only handed to the counter.
    /// </summary>
    public void addCoins(int amount, string sourceWhere, bool sendCurrencyGivenEvent = true, Func<bool>? actionFuncCondition = null,
        bool saveProfileAutomatically = false) =>
        purse.coins.Add(amount, sourceWhere, sendCurrencyGivenEvent, actionFuncCondition, saveProfileAutomatically);
    /// <summary>
    /// Works like addCoins, on the gems' counter: with the default arguments the event is sent and
    /// the profile isn't saved automatically.
    /// </summary>
    [ExternalOnly]
    public void addGems(int amount, string sourceWhere, bool sendCurrencyGivenEvent = true, Func<bool>? actionFuncCondition = null,
        bool saveProfileAutomatically = false) =>
        purse.gems.Add(amount, sourceWhere, sendCurrencyGivenEvent, actionFuncCondition, saveProfileAutomatically);

    // Keys

    [ExternalOnly]
    public event Action<int>? KeysAAmountChanged { add => purse.keysA.Changed += value; remove => purse.keysA.Changed -= value; }
    [ExternalOnly]
    public event Action<int>? KeysBAmountChanged { add => purse.keysB.Changed += value; remove => purse.keysB.Changed -= value; }
    [ExternalOnly]
    public event Action<int>? KeysCAmountChanged { add => purse.keysC.Changed += value; remove => purse.keysC.Changed -= value; }

    /// <summary>
    /// Pass one of the key currencies. The result of KeysOf is used without a null check, while
    /// spendKeys and addKeys go through FindKeys and do nothing if it finds no counter.
    /// </summary>
    [ExternalOnly] public int getKeys(GameCurrency keysType) => purse.KeysOf(keysType).amount;
    [ExternalOnly] public int getSpendKeys(GameCurrency keyType) => purse.KeysOf(keyType).spent;

    // Tickets, trophies, hunter points and revives

    [ExternalOnly]
    public event Action<int>? SpecialEventTicketsAmountChanged
    {
        add => purse.tickets.Changed += value;
        remove => purse.tickets.Changed -= value;
    }
    [ExternalOnly]
    public event Action<int>? EventTrophiesAmountChanged
    {
        add => purse.trophies.Changed += value;
        remove => purse.trophies.Changed -= value;
    }
    /// <summary>
    /// Revives are a plain number of the purse and not a counter with its own Changed event, so
    /// their event is found on the purse itself.
    /// </summary>
    [ExternalOnly]
    public event Action<int>? RevivesAmountChanged { add => purse.RevivesChanged += value; remove => purse.RevivesChanged -= value; }

    [ExternalOnly] public int getSpecialEventTickets() => purse.tickets.amount;
    [ExternalOnly] public int GetEventTrophies() => purse.trophies.amount;
    [ExternalOnly] public int GetHunterPoints() => purse.hunterPoints.amount;
    [ExternalOnly] public int getUsableRevives() => purse.revives;
    /// <summary>
    /// Like spendCoins it reports no result, but it can be given a condition, which goes on to the
    /// tickets' counter unevaluated.
    /// </summary>
    [ExternalOnly]
    public void spendSpecialEventTickets(int amount, Func<bool>? actionFuncCondition = null) =>
        purse.tickets.Spend(amount, actionFuncCondition);
    [ExternalOnly]
    public void addSpecialEventTickets(int amount, string sourceWhere, bool sendCurrencyGivenEvent = true,
        Func<bool>? actionFuncCondition = null) =>
        purse.tickets.Add(amount, sourceWhere, sendCurrencyGivenEvent, actionFuncCondition);
    [ExternalOnly] public void addEventTrophies(int amount) => purse.trophies.Add(amount);
    [ExternalOnly] public void AddHunterPoints(int hunterPoints, string sourceWhere = "") => purse.hunterPoints.Add(hunterPoints);
    [ExternalOnly] public void AddUsableRevives(int amountToAdd) => purse.AddRevives(amountToAdd);
    [ExternalOnly] public void SpendUsableRevive() => purse.SpendRevive();

    // Cards

    [ExternalOnly] public event Action? TokensAdded { add => cards.Added += value; remove => cards.Added -= value; }
    /// <summary>
    /// The cards raise this event, so an upgrade made directly through cards reaches these handlers
    /// too.
    /// </summary>
    [ExternalOnly] public event Action? SkillUpgraded { add => cards.Upgraded += value; remove => cards.Upgraded -= value; }

    /// <summary>
    /// The name is a card's id, the same key that the shop's rewards use when they add cards.
    /// Tokens, skills and cards are words for one thing here.
    /// </summary>
    [ExternalOnly] public int getTokenCount(string name) => cards.CountOf(name);
    /// <summary>
    /// Takes the number of cards to add, not the new total. Nothing is capped here;
    /// PlayerRewardCardsOfEach, for example, limits its count to the missing cards before it adds
    /// them.
    /// </summary>
    [ExternalOnly] public void addTokens(string name, int count) => cards.Add(name, count);
    [ExternalOnly] public int getSkillLevel(string skillId) => cards.LevelOf(skillId);
    /// <summary>
    /// Without further arguments it asks about the card with no offset to its level. A null
    /// upgradeType leaves it to the cards to choose which value is meant.
    /// </summary>
    [ExternalOnly]
    public float getSkillValue(string skillId, int levelOffset = 0, SkillUpgradeType? upgradeType = null) =>
        cards.ValueOf(skillId, levelOffset, upgradeType);
    /// <summary>
    /// Takes the number of levels to add, not the level to reach: for a card at level 3 that should
    /// get to 5, pass 2.
    /// </summary>
    [ExternalOnly] public void increaseSkillLevel(string skillId, int addedLevelsAmount) => cards.Upgrade(skillId, addedLevelsAmount);
    /// <summary>
    /// Hands out the profile's list without copying it here. Treat it as read-only and add through
    /// AddBoughtSkillId, so that the cards take part in the change.
    /// </summary>
    [ExternalOnly] public List<string> GetBoughtSkillsIds() => Player.boughtSkillsIds;
    [ExternalOnly] public void AddBoughtSkillId(string skillId) => cards.Buy(skillId);
    [ExternalOnly] public List<string> GetBoughtBeforeUnlockSkillsIds() => Player.boughtBeforeUnlockSkillsIds;
    /// <summary>
    /// Kept in a list apart from the ordinary purchases, so a card that is entered here isn't
    /// thereby in GetBoughtSkillsIds.
    /// </summary>
    [ExternalOnly] public void AddBoughtBeforeUnlockSkillId(string skillId) => cards.BuyBeforeUnlock(skillId);
    [ExternalOnly] public int GetBoughtCardsCount() => Player.BoughtCardsCount;
    /// <summary>
    /// Adds to the count and doesn't replace it: with 5 cards so far, a call with 3 makes 8.
    /// </summary>
    [ExternalOnly] public void AddBoughtCardsCount(int count) => EditPlayer().BoughtCardsCount += count;
    [ExternalOnly] public void SendSkillStatusEvent() => cards.Report();

    // The character and the gear in use

    [ExternalOnly]
    public event Action<CharacterIds>? SelectedCharacterChanged
    {
        // The loadout raises this event. A character chosen there directly is therefore announced
        // to these handlers as well.
        add => loadout.CharacterChanged += value;
        remove => loadout.CharacterChanged -= value;
    }

    [ExternalOnly] public CharacterIds getSelectedCharacterId() => Player.selectedCharacterId;
    /// <summary>
    /// Goes through the loadout, which owns the event for a changed character. Writing the id into
    /// the profile directly would pass it by.
    /// </summary>
    [ExternalOnly] public void setSelectedCharacterId(CharacterIds characterId) => loadout.Select(characterId);
    /// <summary>
    /// A character is itself a card, so the result is a Skill, and its values are read in the same
    /// way as those of other cards.
    /// </summary>
    [ExternalOnly] public Skill getSelectedCharacterSkill() => loadout.character;
    [ExternalOnly] public float getSelectedCharacterSkillValue(SkillUpgradeType upgradeType) => loadout.ValueOf(upgradeType);
    /// <summary>
    /// This is the profile's array, not copied here. Writing to its elements would bypass the
    /// loadout, so change a slot with setActiveSkill.
    /// </summary>
    [ExternalOnly] public EquipmentIds[] getActiveSkills() => Player.equippedActiveSkills;
    /// <summary>
    /// Despite its name this isn't a yes or no: the answer is the number that the loadout gives for
    /// the gear's slot.
    /// </summary>
    [ExternalOnly] public int isSkillActive(EquipmentIds id) => loadout.SlotOf(id);
    [ExternalOnly] public void setActiveSkill(int index, EquipmentIds id) => loadout.Equip(index, id);

    // Experience and ranks

    [ExternalOnly]
    public event Action? PlayerLevelChanged { add => experience.LevelChanged += value; remove => experience.LevelChanged -= value; }
    /// <summary>
    /// Experience and level have separate events. A screen that shows both a level and its progress
    /// needs to listen to both.
    /// </summary>
    [ExternalOnly] public event Action? PlayerXpChanged { add => experience.Changed += value; remove => experience.Changed -= value; }

    [ExternalOnly] public int[] _PlayerExperience => experience.steps;
    [ExternalOnly] public int getPlayerLevel() => Player.level;
    /// <summary>
    /// Only the experience left over since the last level, which is what getPlayerRestXPAfterAdd
    /// expects as its starting rest. GetExperience gives the total.
    /// </summary>
    [ExternalOnly] public int getPlayerXp() => Player.xpRest;
    [ExternalOnly] public int GetExperience() => experience.total;
    [ExternalOnly] public void addXp(int xp) => experience.Add(xp);
    /// <summary>
    /// Sets the level through the experience helper, not in the profile directly, because level,
    /// rest and total have to match each other.
    /// </summary>
    [ExternalOnly] public void setPlayerLevelDebug(int targetLevel) => experience.SetLevel(targetLevel);
    [ExternalOnly] public int GetExperienceOnLevel(int level) => experience.TotalAt(level);
    /// <summary>
    /// The -1 isn't a level. It is passed on as it is and stands for a start that the caller didn't
    /// name.
    /// </summary>
    [ExternalOnly] public int GetExperienceToLevel(int level, int fromLevel = -1) => experience.Needed(level, fromLevel);
    [ExternalOnly] public float GetCurrentRankProgress() => experience.progress;
    /// <summary>
    /// The same number as GetCurrentRankProgress, because the player's level and the rank's number
    /// are equal.
    /// </summary>
    [ExternalOnly] public float getPlayerLevelProgress() => experience.progress;
    [ExternalOnly] public int getRemainingXpToLevelUp() => experience.missing;
    [ExternalOnly] public void updateXpVariable() => experience.ReadSettings();
    [ExternalOnly]
    public int RankNotificationShownNumber
    {
        get => Player.rankNotificationShownNumber;
        set => EditPlayer().rankNotificationShownNumber = value;
    }

    /// <summary>The highest rank whose reward was claimed. It stays behind the level until the player claims.</summary>
    [ExternalOnly] public int getPlayerProgressionClaimedLevelNumber() => Player.progressionClaimedRankNumber;
    /// <summary>
    /// Moves by one rank and doesn't compare with the player's level. With rank 3 claimed and level
    /// 5 reached, two calls catch up; a third would run ahead.
    /// </summary>
    [ExternalOnly] public void increasePlayerProgressionClaimedLevelNumber() => EditPlayer().progressionClaimedRankNumber++;
    /// <summary>
    /// Sets the rank outright, even to a lower one, which would make rewards above it count as
    /// unclaimed again.
    /// </summary>
    [ExternalOnly]
    public void setPlayerProgressionClaimedLevelNumber(int progressionRankNumber) =>
        EditPlayer().progressionClaimedRankNumber = progressionRankNumber;

    // Purchases for money

    [ExternalOnly] public List<string> GetVerifiedPurchasesIds() => Player.verifiedPurchasesIds;
    /// <summary>
    /// The prices belong to the ids in GetVerifiedPurchasesIds. Change the two only through
    /// AddVerifiedPurchase and RemoveVerifiedPurchaseIds, which leave it to one helper to keep them
    /// together.
    /// </summary>
    [ExternalOnly] public List<float> GetVerifiedPurchasesDollarsPrices() => Player.verifiedPurchasesDollarPrices;
    [ExternalOnly] public float GetAverageDollarPurchaseCost() => purchases.averagePrice;
    /// <summary>
    /// Enters the product and its price in dollars, and nothing else. The number of purchases,
    /// their times and the sum spent are separate values, which ShopPurchaseStatistics.Record
    /// updates one after the other.
    /// </summary>
    [ExternalOnly]
    public void AddVerifiedPurchase(string purchaseId, float purchaseDollarsPrice) => purchases.Add(purchaseId, purchaseDollarsPrice);
    /// <summary>
    /// Affects more than the list: IsPayingUser looks only at whether any id is left, so removing
    /// the last one makes it false. The number of purchases isn't lowered here.
    /// </summary>
    [ExternalOnly] public void RemoveVerifiedPurchaseIds(string purchaseID) => purchases.Remove(purchaseID);
    /// <summary>
    /// Counts purchases, while the list of ids names products, so the two can differ. Any number
    /// above 0 is what IsRewardedVideoDisabledForGems takes as a sign of a payer.
    /// </summary>
    [ExternalOnly] public int getTotalNumberOfPurchasedIAPS() => Player.totalNumberOfPurchasedIAPS;
    [ExternalOnly] public void increaseTotalNumberOfPurchasedIAPS() => EditPlayer().totalNumberOfPurchasedIAPS++;
    /// <summary>
    /// A value of 0 means that no purchase has been recorded yet.
    /// </summary>
    [ExternalOnly] public long getFirstIAPTimestamp() => Player.firstIAPTimestamp;
    /// <summary>
    /// Overwrites without a check, whereas ShopPurchaseStatistics.Record writes this time only
    /// while it is 0. Setting 0 therefore lets the next recorded purchase count as the first.
    /// </summary>
    [ExternalOnly] public void setFirstIAPTimestamp(long timestamp) => EditPlayer().firstIAPTimestamp = timestamp;
    [ExternalOnly] public long getLastIAPTimestamp() => Player.lastIAPTimestamp;
    [ExternalOnly] public void setLastIAPTimestamp(long timestamp) => EditPlayer().lastIAPTimestamp = timestamp;
    [ExternalOnly] public float getTotalUSDSpent() => Player.totalUSDSpent;
    /// <summary>
    /// Expects the new sum, not the addition: after 5 dollars, a purchase for 2 is entered as 7. It
    /// goes through the purchases helper, as Record does.
    /// </summary>
    [ExternalOnly] public void setTotalUSDSpent(float totalUSDSpent) => purchases.SetSpent(totalUSDSpent);
    [ExternalOnly] public string getPayerType() => Player.payerType;
    /// <summary>
    /// The type is stored and getPayerType only reads it, so it can lag behind the purchases until
    /// it is updated.
    /// </summary>
    [ExternalOnly] public void updatePayerType() => purchases.UpdatePayerType();
    [ExternalOnly] public SubscriptionData GetClaimSubscriptionData() => Player.subscriptionData;
    [ExternalOnly] public void SetSubscriptionData(SubscriptionData data) => EditPlayer().subscriptionData = data;

    // Films for rewards

    [ExternalOnly] public int GetPotencialRewardedVideosWatches() => Player.PotencialRewardedVideosWatches;
    [ExternalOnly] public int GetRewardedVideoWatched() => Player.RewardedVideosWatched;
    /// <summary>
    /// Reads the stored rate without computing it. CalculateRewardedVideoConversionRate brings it
    /// up to date.
    /// </summary>
    [ExternalOnly] public float GetRewardedVideoConversionRate() => Player.RewardedVideoConversionRate;
    /// <summary>
    /// Notes that a film was offered, not that it was watched. Both sides are needed for the rate,
    /// so an offered film that gets watched is reported here and to RecordRewardedVideoWatch.
    /// </summary>
    [ExternalOnly] public void RecordPotencialRewardedVideo() => purchases.NoteOfferedFilm();
    [ExternalOnly] public void RecordRewardedVideoWatch() => purchases.NoteWatchedFilm();
    [ExternalOnly] public void CalculateRewardedVideoConversionRate() => purchases.UpdateFilmRate();

    // The special offer and the custom one

    [ExternalOnly] public string SpecialOfferName { get => Player.lastSpecialOfferName; set => EditPlayer().lastSpecialOfferName = value; }
    [ExternalOnly]
    public string SpecialOfferIdSuffix { get => Player.lastSpecialOfferIdSuffix; set => EditPlayer().lastSpecialOfferIdSuffix = value; }
    /// <summary>
    /// The name, the id suffix, the items and the time of the special offer are stored one by one.
    /// Whoever makes a new offer has to set them all before saving, or the profile mixes two
    /// offers.
    /// </summary>
    [ExternalOnly]
    public List<string> SpecialOfferItems { get => Player.lastSpecialOfferItems; set => EditPlayer().lastSpecialOfferItems = value; }
    [ExternalOnly]
    public long SpecialOfferTimestamp { get => Player.specialOfferTimestamp; set => EditPlayer().specialOfferTimestamp = value; }
    [ExternalOnly]
    public long SpecialOfferNotificationTimestamp
    {
        get => Player.specialOfferNotificationTimestamp;
        set => EditPlayer().specialOfferNotificationTimestamp = value;
    }
    [ExternalOnly] public int DisplayedSpecialOffer_AveragePurchaseCostCents => Player.DisplayedSpecialOffer_AveragePurchaseCostCents;
    /// <summary>
    /// Both values go to the offers in one call, since they describe the same displayed offer.
    /// </summary>
    [ExternalOnly]
    public void SaveDisplayedSpecialOffer(int averagePurchaseCostCents, int randomOffer) =>
        offers.SetSpecial(averagePurchaseCostCents, randomOffer);
    [ExternalOnly] public List<string> GetSeenSpecialOfferIds() => Player.seenSpecialOfferIds;
    /// <summary>
    /// Uses AddOnce and not Add, because an offer can be shown many times while the list only has
    /// to tell that it was seen.
    /// </summary>
    [ExternalOnly]
    public void AddSeenSpecialOfferId(string specialOfferIdSuffix) => EditPlayer().seenSpecialOfferIds.AddOnce(specialOfferIdSuffix);
    [ExternalOnly]
    public long CustomOfferTimestamp { get => Player.customOfferTimestamp; set => EditPlayer().customOfferTimestamp = value; }
    [ExternalOnly]
    public long CustomOfferNotificationTimestamp
    {
        get => Player.customOfferNotificationTimestamp;
        set => EditPlayer().customOfferNotificationTimestamp = value;
    }
    [ExternalOnly]
    public int DisplayedCustomOfferIndex { get => Player.displayedCustomOfferIndex; set => EditPlayer().displayedCustomOfferIndex = value; }
    [ExternalOnly] public bool ShouldMakeNewSpecialOfferForRestore() => Player.shouldRestoreGenerateNewSpecialOffer;
    [ExternalOnly] public bool ShouldMakeNewCustomOfferForRestore() => Player.shouldRestoreGenerateNewCustomOffer;
    /// <summary>
    /// LostPurchases makes the same request after it has entered new lost purchases. The special
    /// and the custom offer each have a flag, which is read separately.
    /// </summary>
    [ExternalOnly] public void TurnOnNewOfferForRestore() => offers.WantNew();
    /// <summary>
    /// The argument tells which of the two offers was made: true for the custom one, false for the
    /// special one. Each is reported by itself.
    /// </summary>
    [ExternalOnly] public void TurnOffNewOfferForRestore(bool fromCustomOffer) => offers.MarkMade(fromCustomOffer);

    // Offers for achievements, and bundles of cards

    [ExternalOnly]
    public long AchievementOfferTimestamp
    {
        get => Player.achievementOfferTimestamp;
        set => EditPlayer().achievementOfferTimestamp = value;
    }
    /// <summary>
    /// Setting this replaces the whole queue. To add a single achievement, use
    /// RegisterAchievementForOffer.
    /// </summary>
    [ExternalOnly]
    public List<string> AchievementOffersToShow
    {
        get => Player.achievementOffersToShow;
        set => EditPlayer().achievementOffersToShow = value;
    }
    [ExternalOnly]
    public string CurrentlyDisplayedAchievementOffer
    {
        get => Player.currentlyDisplayedAchievementOffer;
        set => EditPlayer().currentlyDisplayedAchievementOffer = value;
    }
    [ExternalOnly] public void RegisterAchievementForOffer(string achievementName) => offers.Queue(achievementName);
    [ExternalOnly]
    public string SavedCardsBundleOfferName
    {
        get => Player.savedCardsBundleOfferName;
        set => EditPlayer().savedCardsBundleOfferName = value;
    }
    [ExternalOnly]
    public string SavedCardsBundleOfferIdSuffix
    {
        get => Player.savedCardsBundleOfferIdSuffix;
        set => EditPlayer().savedCardsBundleOfferIdSuffix = value;
    }
    /// <summary>
    /// Belongs with the saved bundle's name and id suffix above, which are separate values. Replace
    /// the three together.
    /// </summary>
    [ExternalOnly]
    public List<string> SavedCardsBundleOfferCards
    {
        get => Player.savedCardsBundleOfferCards;
        set => EditPlayer().savedCardsBundleOfferCards = value;
    }
    [ExternalOnly]
    public string LastDisplayedCardsBundleOffer
    {
        get => Player.lastDisplayedCardsBundleOffer;
        set => EditPlayer().lastDisplayedCardsBundleOffer = value;
    }

    // Popups with offers

    [ExternalOnly] public List<string> GetSeenOfferPopups() => Player.seenOfferPopups;
    [ExternalOnly] public void AddSeenOfferPopup(string offerPopupIdSuffix) => EditPlayer().seenOfferPopups.AddOnce(offerPopupIdSuffix);
    /// <summary>
    /// Answers 0 while there is no profile, so it can be asked before one is loaded. The counter
    /// for the second offer has no such guard and needs a profile.
    /// </summary>
    [ExternalOnly] public int GetMenuEntrancesCounterOffer1() => Player?.MenuEntrancesCounterOffer1 ?? 0;
    /// <summary>
    /// Takes the new count, so counting one more entrance means reading the counter, adding 1 and
    /// passing the sum.
    /// </summary>
    [ExternalOnly] public void SetMenuEntrancesCounterOffer1(int count) => EditPlayer().MenuEntrancesCounterOffer1 = count;
    [ExternalOnly] public int GetMenuEntrancesCounterOffer2() => Player.MenuEntrancesCounterOffer2;
    [ExternalOnly] public void SetMenuEntrancesCounterOffer2(int count) => EditPlayer().MenuEntrancesCounterOffer2 = count;
    [ExternalOnly]
    public bool SawWelcomeOfferPopup1 { get => Player.SawWelcomeOfferPopup1; set => EditPlayer().SawWelcomeOfferPopup1 = value; }
    [ExternalOnly]
    public bool SawWelcomeOfferPopup3 { get => Player.SawWelcomeOfferPopup3; set => EditPlayer().SawWelcomeOfferPopup3 = value; }
    [ExternalOnly]
    public bool SawBaseBuildingUpgradeOffer1
    {
        get => Player.SawBaseBuildingUpgradeOffer1;
        set => EditPlayer().SawBaseBuildingUpgradeOffer1 = value;
    }
    [ExternalOnly]
    public bool BaseBuildingUpgradeOffer1IsAvailable
    {
        get => Player.BaseBuildingUpgradeOffer1IsAvailable;
        set => EditPlayer().BaseBuildingUpgradeOffer1IsAvailable = value;
    }

    // The row of cards, free things and the doubler of coins

    [ExternalOnly] public long ShopTokenTimestamp { get => Player.shopTokenTimestamp; set => EditPlayer().shopTokenTimestamp = value; }
    /// <summary>
    /// The cards on sale and ShopTokenTimestamp are stored apart, so a new row of cards needs both
    /// to be set.
    /// </summary>
    [ExternalOnly]
    public List<string> ShopAvailableTokens { get => Player.shopAvailableTokens; set => EditPlayer().shopAvailableTokens = value; }
    [ExternalOnly]
    public long ShopFreeCoinsClaimTimestamp
    {
        get => Player.shopFreeCoinsClaimTimestamp;
        set => EditPlayer().shopFreeCoinsClaimTimestamp = value;
    }
    [ExternalOnly]
    public long ShopFreeGemsClaimTimestamp
    {
        get => Player.shopFreeGemsClaimTimestamp;
        set => EditPlayer().shopFreeGemsClaimTimestamp = value;
    }
    /// <summary>
    /// The count and the time of the last claim are independent values: setting one leaves the
    /// other as it was. The same holds for the free gems.
    /// </summary>
    [ExternalOnly]
    public int ShopFreeCoinsClaimedCount { get => Player.shopFreeCoinsClaimedCount; set => EditPlayer().shopFreeCoinsClaimedCount = value; }
    [ExternalOnly]
    public int ShopFreeGemsClaimedCount { get => Player.shopFreeGemsClaimedCount; set => EditPlayer().shopFreeGemsClaimedCount = value; }
    [ExternalOnly]
    public long ShopRewardedVideoCoinsTimestamp
    {
        get => Player.shopRewardedVideoCoinsTimestamp;
        set => EditPlayer().shopRewardedVideoCoinsTimestamp = value;
    }
    [ExternalOnly]
    public long ShopRewardedVideoGemsTimestamp
    {
        get => Player.shopRewardedVideoGemsTimestamp;
        set => EditPlayer().shopRewardedVideoGemsTimestamp = value;
    }
    [ExternalOnly] public int GetCoinsDoublerDoublingExtraTime() => Player.coinsDoublerDoublingExtraTime;
    /// <summary>
    /// In seconds, and it replaces the stored time instead of adding to it. PlayerRewardDoubler
    /// counts in minutes and converts first: 10 minutes become 600.
    /// </summary>
    [ExternalOnly] public void SetCoinsDoublerDoublingExtraTime(int seconds) => EditPlayer().coinsDoublerDoublingExtraTime = seconds;
    [ExternalOnly] public long GetCoinsDoublerLastSectorStartTimestamp() => Player.coinsDoublerLastSectorStartTimestamp;
    [ExternalOnly]
    public void SetCoinsDoublerLastSectorStartTimestamp(long timestamp) => EditPlayer().coinsDoublerLastSectorStartTimestamp = timestamp;

    // Free chests

    [ExternalOnly] public List<FreeChestData> GetFreeChests() => Player.freeChests;
    /// <summary>
    /// A number of its own and not the length of the list from GetFreeChests, so adding a chest to
    /// the list doesn't raise it.
    /// </summary>
    [ExternalOnly] public int GetTotalFreeChests() => Player.totalFreeChests;
    [ExternalOnly] public void IncreaseTotalFreeChests() => EditPlayer().totalFreeChests++;

    // Missions of the campaign by their index, from 0, and missions of the city map

    [ExternalOnly] public event Action<int>? MissionCompleted { add => missions.Won += value; remove => missions.Won -= value; }

    [ExternalOnly] public int getHighestCompletedLevel() => missions.highest;

    /// <summary>
    /// Counts only the victories on city maps, despite the general name. For the campaign, ask
    /// getHighestCompletedLevel or isLevelCompleted.
    /// </summary>
    [ExternalOnly] public int GetCompleteMissionCount() => missions.wonOnCityMaps;
    /// <summary>
    /// An index means a mission of the campaign and starts at 0. The form below takes the mission
    /// itself.
    /// </summary>
    [ExternalOnly] public bool isLevelCompleted(int levelIndex) => missions.IsWon(levelIndex);
    [ExternalOnly] public bool IsMissionComplete(Mission mission) => missions.IsWon(mission);
    /// <summary>
    /// Takes a count and not an index. As indices start at 0, a count of 3 stands for the missions
    /// 0, 1 and 2.
    /// </summary>
    [ExternalOnly] public void setCompletedLevels(int count) => missions.WinFirst(count);
    [ExternalOnly] public void ClearMissionProgress() => EditPlayer().ClearMissionProgress();

    /// <summary>
    /// Both numbers are passed on unchecked. Like the victories, optional objectives can be asked
    /// about by the mission's index or by the mission itself.
    /// </summary>
    [ExternalOnly]
    public bool isOptionalObjectiveOnMissionCompleted(int missionIndex, int objectiveIndex) =>
        missions.IsDone(missionIndex, objectiveIndex);
    [ExternalOnly]
    public bool isOptionalObjectiveOnMissionCompleted(Mission mission, int objectiveIndex) => missions.IsDone(mission, objectiveIndex);
    [ExternalOnly]
    public void setOptionalObjectiveOnMissionAsCompleted(int missionIndex, int objectiveIndex) =>
        missions.Finish(missionIndex, objectiveIndex);
    [ExternalOnly]
    public void setOptionalObjectiveOnMissionAsCompleted(Mission mission, int objectiveIndex) => missions.Finish(mission, objectiveIndex);

    // Chapters. Their numbers count from 1; 0 stands for none.

    [ExternalOnly] public bool IsChapterComplete(Chapter chapter) => missions.IsWon(chapter);
    [ExternalOnly] public Chapter GetCurrentChapter() => missions.currentChapter;
    /// <summary>
    /// Chapter numbers count from 1 but list positions from 0, so a chapter's number is already the
    /// position of the next one: chapter 1 leads to position 1, the second chapter. After the last
    /// chapter the position is past the end and the result is null. A chapter with number 0, which
    /// stands for none, leads to the first.
    /// </summary>
    [ExternalOnly] public Chapter? GetNextChapter(Chapter chapter) => getCampaign().Chapters.ElementAtOrDefault(GetChapterNumber(chapter));
    /// <summary>
    /// Builds a new list in the chapter's own order, so the caller may change it. It is empty once
    /// all its missions are won.
    /// </summary>
    [ExternalOnly]
    public List<Mission> GetUncompletedMissions(Chapter chapter) =>
        chapter.GetAllMissions().FindAll(mission => !missions.IsWon(mission));
    [ExternalOnly] public int GetClaimedCampaignChestsAmount() => Player.ClaimedCampaignChestsAmount;
    /// <summary>
    /// Sets the amount outright. To count another claimed chest, read the amount first and pass one
    /// more.
    /// </summary>
    [ExternalOnly] public void SetClaimedCampaignChestsAmount(int amount) => EditPlayer().ClaimedCampaignChestsAmount = amount;

    // Stars

    [ExternalOnly] public event Action<int>? MissionStarsAmountChanged { add => stars.Changed += value; remove => stars.Changed -= value; }

    [ExternalOnly] public int getStarsCount() => stars.count;
    public int sumAllObtainedStars() => stars.sum;
    [ExternalOnly] public int getNumberOfMissionsWithThreeStars() => stars.missionsWithAll;
    [ExternalOnly] public int getHighestNumberOfChapterWithAllMisionsHavingThreeStars() => stars.chaptersWithAll;
    [ExternalOnly] public bool isMissionStarObtained(int missionIndex, int starIndex) => stars.Has(missionIndex, starIndex);
    /// <summary>
    /// Goes through the stars helper, which owns the event for a changed number of stars. The
    /// mission is given by its index in the campaign.
    /// </summary>
    [ExternalOnly] public void setMissionStar(int missionIndex, int starIndex) => stars.Win(missionIndex, starIndex);

    // Supply boxes

    [ExternalOnly]
    public void fillBoxListIfNeccessary(int missionIndex, out bool shouldSaveData) => shouldSaveData = stars.AddBoxes(missionIndex);
    [ExternalOnly] public int getBoxesObtainedCount(int missionIndex) => stars.CountBoxes(missionIndex);
    /// <summary>
    /// Not a pure question: the last argument lets the stars save the profile on the way. Pass
    /// false if the caller saves by itself.
    /// </summary>
    [ExternalOnly]
    public bool isBoxObtained(int missionIndex, int boxIndex, bool saveProfileAutomatically) =>
        stars.HasBox(missionIndex, boxIndex, saveProfileAutomatically);
    [ExternalOnly] public void setBoxObtained(int missionIndex, int boxIndex) => stars.OpenBox(missionIndex, boxIndex);

    // Tournaments. Numbers of a tournament are -1 before the first result.

    [ExternalOnly] public int getTournamentLeaderboardPosition(int tournamentId) => events.Find(tournamentId)?.leaderboardPosition ?? -1;
    /// <summary>
    /// Uses Edit where the getter uses Find: Find may return null, which the getter turns into -1,
    /// but a setter needs an entry to write to.
    /// </summary>
    [ExternalOnly] public void setTournamentProgress(int tournamentId, int progress) => events.Edit(tournamentId).progress = progress;
    /// <summary>
    /// Doesn't compare with the score so far. If 900 is stored, passing 700 replaces it, so the
    /// caller has to check that the new score is higher.
    /// </summary>
    [ExternalOnly] public void setTournamentHighScore(int tournamentId, int highscore) => events.Edit(tournamentId).highscore = highscore;
    [ExternalOnly]
    public void setTournamentLeaderboardPosition(int tournamentId, int leaderboardPosition) =>
        events.Edit(tournamentId).leaderboardPosition = leaderboardPosition;
    /// <summary>
    /// Empties the list for all tournaments, not only for the current one. The map's layout and the
    /// end times are stored elsewhere in the profile and stay.
    /// </summary>
    [ExternalOnly] public void clearTournamentsProgress() => EditPlayer().tournamentProgress.Clear();

    [ExternalOnly] public TournamentMapLayout getTournamentMapLayout() => Player.tournamentMapLayout;
    [ExternalOnly] public void setTournamentMapLayout(TournamentMapLayout layout) => EditPlayer().tournamentMapLayout = layout;
    [ExternalOnly] public long getTournamentEndTimestamp() => Player.tournamentEndTimestamp;
    [ExternalOnly] public void setTournamentEndTimestamp(long timestamp) => EditPlayer().tournamentEndTimestamp = timestamp;
    [ExternalOnly] public long getLiveEventEndTimestamp() => Player.liveEventEndTimestamp;
    [ExternalOnly] public void setLiveEventEndTimestamp(long timestamp) => EditPlayer().liveEventEndTimestamp = timestamp;
    [ExternalOnly] public long getLiveEventNotificationTimestamp() => Player.liveEventNotificationTimestamp;
    /// <summary>
    /// The times of the event's end and of its notification are separate. Moving the end doesn't
    /// move the notification, so set both.
    /// </summary>
    [ExternalOnly] public void setLiveEventNotificationTimestamp(long timestamp) => EditPlayer().liveEventNotificationTimestamp = timestamp;

    // Leagues, their chest, and goals of hunter points

    [ExternalOnly]
    public event Action<int>? TournamentLeagueReached { add => events.LeagueReached += value; remove => events.LeagueReached -= value; }
    [ExternalOnly]
    public event Action<int>? onHunterPointsGoalChanged
    {
        add => events.HunterGoalChanged += value;
        remove => events.HunterGoalChanged -= value;
    }

    /// <summary>
    /// Each game mode has a league of its own. Use getHighestTournamentLeagueIndex where the mode
    /// doesn't matter.
    /// </summary>
    [ExternalOnly] public int getTournamentLeagueIndex(TournamentGameMode gameMode) => events.LeagueIn(gameMode);
    [ExternalOnly] public int getHighestTournamentLeagueIndex() => events.highestLeague;
    /// <summary>
    /// Goes through the events helper, because it also has the event for a reached league.
    /// </summary>
    [ExternalOnly]
    public void setTournamentLeagueIndex(TournamentGameMode gameMode, int leagueIndex) => events.SetLeague(gameMode, leagueIndex);
    [ExternalOnly] public int getLiveEventChestLevel() => Player.liveEventChestLevel;
    [ExternalOnly] public void increaseLiveEventChestLevel() => EditPlayer().liveEventChestLevel++;
    /// <summary>
    /// Starts the chest again at level 0. Between resets, increaseLiveEventChestLevel raises the
    /// level by one per call, with no upper limit here.
    /// </summary>
    [ExternalOnly] public void resetLiveEventChestLevel() => EditPlayer().liveEventChestLevel = 0;

    [ExternalOnly] public int GetCurrentHunterGoalIndex() => Player.currentHunterGoalIndex;
    /// <summary>
    /// Reads come straight from the profile, but the change goes through the events helper, which
    /// owns HunterGoalChanged. Writing to the profile directly would leave listeners with the old
    /// goal.
    /// </summary>
    [ExternalOnly] public void SetCurrentHunterGoalIndex(int value) => events.SetHunterGoal(value);

    // The battle pass

    [ExternalOnly]
    public event Action? BattlePassDataRefreshed { add => events.PassChanged += value; remove => events.PassChanged -= value; }

    [ExternalOnly] public Dictionary<int, SavedBattlePassData> GetBattlePassData() => Player.BattlePassData;
    /// <summary>
    /// Removes the saved data only. The index and the bought pass are separate values and stay, so
    /// a complete new start has to set those as well.
    /// </summary>
    [ExternalOnly] public void ClearBattlePassData() => EditPlayer().BattlePassData.Clear();
    [ExternalOnly] public int GetBattlePassDataIndex() => Player.BattlePassDataIndex;
    [ExternalOnly] public void SetBattlePassDataIndex(int index) => EditPlayer().BattlePassDataIndex = index;
    [ExternalOnly] public bool GetBattlePassVip() => Player.BattlePassVip;
    /// <summary>
    /// The same call that PlayerRewardBattlePass makes when the pass is delivered, so a bought pass
    /// and one set here take the same path.
    /// </summary>
    [ExternalOnly] public void SetBattlePassVip(bool isVip) => events.SetPassVip(isVip);

    // Winning streaks

    [ExternalOnly] public int GetConsequentThreeStarsMissionsCount() => Player.consequentThreeStarsMissionsCount;
    [ExternalOnly] public void IncreaseConsequentThreeStarsMissionsCount() => EditPlayer().consequentThreeStarsMissionsCount++;
    [ExternalOnly] public int GetConsequentDailyEventWinCount() => Player.consequentDailyEventWinCount;
    [ExternalOnly] public long GetConsequentDailyEventWinLastDateCheck() => Player.consequentDailyEventWinLastDateCheck;
    /// <summary>
    /// The two streaks are independent: a lost run of missions with three stars leaves the daily
    /// events' wins alone.
    /// </summary>
    [ExternalOnly] public void ResetConsequentThreeStarsMissionsCount() => EditPlayer().consequentThreeStarsMissionsCount = 0;
    /// <summary>
    /// Leaves the date of the last check as it is. That one is changed only by its own setter.
    /// </summary>
    [ExternalOnly] public void ResetConsequentDailyEventWinCount() => EditPlayer().consequentDailyEventWinCount = 0;
    /// <summary>
    /// Returns the value that was just passed in, not the previous date. Read the old one before
    /// the call if it is needed.
    /// </summary>
    [ExternalOnly]
    public long SetConsequentDailyEventWinLastDateCheck(long valueToSet) => EditPlayer().consequentDailyEventWinLastDateCheck = valueToSet;

    // The special event

    [ExternalOnly] public int GetSpecialEventCurrentStage() => Player.specialEventCurrentStage;
    [ExternalOnly] public bool SpecialEventDoneAlreadyOnce() => Player.currentEventDoneAlreadyOnce;
    [ExternalOnly] public int GetSpecialEventCurrentHighscore() => Player.currentSpecialEventScore;
    [ExternalOnly] public void SetSpecialEventCurrentHighscore(int score) => EditPlayer().currentSpecialEventScore = score;
    [ExternalOnly] public long getSpecialEventFreeTicketLastAdTime() => Player.specialEventFreeTicketLastAdTime;
    /// <summary>
    /// Does nothing if there is no profile to edit, so a stage set that early is lost without an
    /// error.
    /// </summary>
    [ExternalOnly] public void SetSpecialEventCurrentStage(int stage) => EditPlayer()?.specialEventCurrentStage = stage;
    [ExternalOnly] public void SetSpecialEventDoneAlreadyOnce(bool isDone) => EditPlayer()?.currentEventDoneAlreadyOnce = isDone;
    /// <summary>
    /// Stores the present time and returns it, so the caller can use exactly the moment that the
    /// profile has instead of asking the clock again.
    /// </summary>
    [ExternalOnly]
    public long noteSpecialEventFreeTicketLastAdTime() => EditPlayer().specialEventFreeTicketLastAdTime = Utils.getSystemTimestamp();
    /// <summary>
    /// Answers 0 while there is no profile. A profile in which no end was stored can give the same
    /// number, so 0 doesn't tell the two apart.
    /// </summary>
    [ExternalOnly] public long GetLastSpecialEventEndTimestamp() => Player?.lastSpecialEventEndTimestamp ?? 0;
    [ExternalOnly] public void SetLastSpecialEventEndTimestamp(long timestamp) => EditPlayer()?.lastSpecialEventEndTimestamp = timestamp;

    // Name and language

    [ExternalOnly] public string getPlayerName() => Player.playerName;

    // Choices

    [ExternalOnly] public ControlsType getControlsType() => Player.controlsType;

    [ExternalOnly] public bool GetPlayerBloodVisible() => Player.PlayerBloodVisible;
    /// <summary>
    /// Stores the player's choice. LoadPlayerBloodDefaultVisibility is the way back to the default.
    /// </summary>
    [ExternalOnly] public void SetPlayerBloodVisible(bool isVisible) => EditPlayer().PlayerBloodVisible = isVisible;
    [ExternalOnly]
    public bool allowedNotifications { get => Player.allowedNotifications; set => EditPlayer().allowedNotifications = value; }
    [ExternalOnly]
    public bool iosLocalPushNotificationsPopupApproved
    {
        get => Player.iosLocalPushNotificationsPopupApproved;
        set => EditPlayer().iosLocalPushNotificationsPopupApproved = value;
    }
    [ExternalOnly] public bool swrvePopupsDisabled { get => Player.swrvePopupsDisabled; set => EditPlayer().swrvePopupsDisabled = value; }
    [ExternalOnly] public bool SawRateUsPopup { get => Player.SawRateUsPopup; set => EditPlayer().SawRateUsPopup = value; }

    // Consent

    [ExternalOnly] public bool GetGDPRPopupWasShown() => Player.GDPRPopupWasShown;
    /// <summary>
    /// Records that the question was asked, not how it was answered. The answers are the two
    /// consents below, and each has to be stored by itself.
    /// </summary>
    [ExternalOnly] public void SetGetGDPRPopupWasShown(bool isShown) => EditPlayer().GDPRPopupWasShown = isShown;
    [ExternalOnly] public bool GetGDPRPersonalizedAds() => Player.GDPRPersonalizedAdsConsent;
    /// <summary>
    /// Only stores the answer. Nothing here passes it on to a service for advertisements, so the
    /// caller has to do that.
    /// </summary>
    [ExternalOnly] public void SetGDPRPersonalizedAds(bool isGiven) => EditPlayer().GDPRPersonalizedAdsConsent = isGiven;
    [ExternalOnly] public bool GetGDPRAnalyticsAndSupport() => Player.GDPRAnalyticsAndSupportConsent;
    [ExternalOnly] public void SetGDPRAnalyticsAndSupport(bool isGiven) => EditPlayer().GDPRAnalyticsAndSupportConsent = isGiven;

    // Visits

    [ExternalOnly] public int getSessionCount() => Player.sessionCount;
    [ExternalOnly] public long getLastSeenInMenuTimestamp() => Player.lastSeenInMenuTimestamp;
    [ExternalOnly] public void setLastSeenInMenuTimestamp(long timestamp) => EditPlayer().lastSeenInMenuTimestamp = timestamp;

    // Friends

    [ExternalOnly] public int getSuccessfulInvitesCount() => Player.totalSuccessfullyInvitedFriends;
    /// <summary>
    /// Subtracts without a check: spending 3 of 2 invites leaves -1. Compare with
    /// getSuccessfulInvitesCount first.
    /// </summary>
    [ExternalOnly] public void spendSuccessfulInvites(int invites) => EditPlayer().totalSuccessfullyInvitedFriends -= invites;
    [ExternalOnly] public int getInviteRewardsCollected() => Player.inviteRewardsCollected;
    [ExternalOnly] public void incrementInviteRewardsCollected() => EditPlayer().inviteRewardsCollected++;
    /// <summary>
    /// Works in one direction only. Once it is set, shouldPlayerSeeInviteFriendReminder answers
    /// false whatever the settings say.
    /// </summary>
    [ExternalOnly] public void setPlayerSeenInviteFriendReminder() => EditPlayer().inviteFriendReminderSeen = true;

    // The game's page

    [ExternalOnly] public string GetStoreGameURL() => FennickServer.inst?.settings.gamePage ?? "";

    // Accounts with other services, and rewards promised there

    [ExternalOnly] public string GetPlayerFaceBookID() => Player.playerFaceBookID;
    /// <summary>
    /// Remembers that the reward was claimed, so that it can be given once. Setting it doesn't hand
    /// out any tickets.
    /// </summary>
    [ExternalOnly] public bool isFacebookTicketsClaimed() => Player.facebookTicketsClaimed;
    [ExternalOnly] public void setFacebookTicketsClaimed(bool isClaimed) => EditPlayer().facebookTicketsClaimed = isClaimed;
    [ExternalOnly] public int GetLastValidTOLKAccountID() => Player.lastTOLKValidAccountId;
    [ExternalOnly] public bool GetDoNotAutomaticallyAuthGooglePlay() => Player.DoNotAutomaticallyAuthGooglePlay;
    [ExternalOnly] public void SetDoNotAutomaticallyAuthGooglePlay(bool isSet) => EditPlayer().DoNotAutomaticallyAuthGooglePlay = isSet;

    [ExternalOnly] public List<string> GetClaimedAppsFlyerRewards() => Player.appsFlyerClaimedRewards;
    /// <summary>
    /// Adds the hash even if it is already in the list. Check GetClaimedAppsFlyerRewards before
    /// giving the reward, since nothing here refuses a second claim.
    /// </summary>
    [ExternalOnly] public void AddClaimedAppsFlyerReward(string rewardHash) => EditPlayer().appsFlyerClaimedRewards.Add(rewardHash);
    [ExternalOnly] public bool getPreregistrationRewardPending() => Player.pendingRewardForPreregistration;
    /// <summary>
    /// LostPurchases sets the same mark when the publisher reports the preregistration reward. The
    /// mark only says that the reward is due, so clear it when the reward is given.
    /// </summary>
    [ExternalOnly] public void setPreregistartionRewardPending(bool isPending) => EditPlayer().pendingRewardForPreregistration = isPending;

    // Lessons

    [ExternalOnly] public bool isTutorialCompleted() => lessons.areBasicsDone;
    /// <summary>
    /// Covers only the basic lessons, which isTutorialCompleted asks about. The extra ones are
    /// skipped separately.
    /// </summary>
    [ExternalOnly] public void skipBasicTutorial() => lessons.SkipBasics();
    [ExternalOnly] public void skipExtraTutorial() => lessons.SkipExtras();

    /// <summary>
    /// This and the following marks are plain values of the profile. They can also be set back to
    /// false, and setting one doesn't change another.
    /// </summary>
    [ExternalOnly]
    public bool tutorialFirstGameplayCompleted
    {
        get => Player.tutorialFirstGameplayCompleted;
        set => EditPlayer().tutorialFirstGameplayCompleted = value;
    }
    [ExternalOnly]
    public bool tutorialMedkitGameplayCompleted
    {
        get => Player.tutorialMedkitGameplayCompleted;
        set => EditPlayer().tutorialMedkitGameplayCompleted = value;
    }
    [ExternalOnly]
    public bool tutorialAbilityUpgradeCompleted
    {
        get => Player.tutorialAbilityUpgradeCompleted;
        set => EditPlayer().tutorialAbilityUpgradeCompleted = value;
    }
    [ExternalOnly]
    public bool tutorialGearUpgradeCompleted
    {
        get => Player.tutorialGearUpgradeCompleted;
        set => EditPlayer().tutorialGearUpgradeCompleted = value;
    }
    [ExternalOnly]
    public bool tutorialDailyRewardsCompleted
    {
        get => Player.tutorialDailyRewardsCompleted;
        set => EditPlayer().tutorialDailyRewardsCompleted = value;
    }
    [ExternalOnly]
    public bool tutorialLiveEventsPart1Completed
    {
        get => Player.tutorialLiveEventsPart1Completed;
        set => EditPlayer().tutorialLiveEventsPart1Completed = value;
    }
    [ExternalOnly]
    public bool tutorialLiveEventsPart2Completed
    {
        get => Player.tutorialLiveEventsPart2Completed;
        set => EditPlayer().tutorialLiveEventsPart2Completed = value;
    }
    /// <summary>
    /// Stored apart from the marks of the two parts. Finishing both parts doesn't set this one by
    /// itself.
    /// </summary>
    [ExternalOnly]
    public bool tutorialLiveEventsCompleted
    {
        get => Player.tutorialLiveEventsCompleted;
        set => EditPlayer().tutorialLiveEventsCompleted = value;
    }
    [ExternalOnly]
    public bool tutorialMinefieldEquipCompleted
    {
        get => Player.tutorialMinefieldEquipCompleted;
        set => EditPlayer().tutorialMinefieldEquipCompleted = value;
    }

    // Sound

    [ExternalOnly] public float GetSfxVolume() => Player.SfxVolume;
    [ExternalOnly] public float GetMsxVolume() => Player.MsxVolume;
    /// <summary>
    /// The switch and the volume are separate values: with the sound off, GetSfxVolume still
    /// returns the stored volume. Code that plays sounds has to respect both.
    /// </summary>
    [ExternalOnly] public bool isSoundEnabled() => Player.soundEnabled;
    [ExternalOnly] public bool isMusicEnabled() => Player.musicEnabled;

    // Open windows, and what Escape does

    [ExternalOnly] public void pushWindowOnStack(SceneObject window) => AndroidBackButtonManager.Instance?.Open(window);
    /// <summary>
    /// Takes no window, so whatever is on top gets closed. Windows therefore have to be popped in
    /// the reverse order of pushing. Without a manager nothing happens.
    /// </summary>
    [ExternalOnly] public void popLastWindowFromStack() => AndroidBackButtonManager.Instance?.CloseTop();
    /// <summary>
    /// Without a manager the action is dropped and not kept for later, so set it once the manager
    /// exists.
    /// </summary>
    [ExternalOnly] public void setAndroidBackButtonAction(Action? action) => AndroidBackButtonManager.Instance?.action = action;
    [ExternalOnly] public void disableAndroidBackButton() => AndroidBackButtonManager.Instance?.Disable();
    /// <summary>
    /// A null has two meanings: there is no manager, or the manager has no action.
    /// </summary>
    [ExternalOnly] public Action? getAndroidBackButton() => AndroidBackButtonManager.Instance?.action;
    /// <summary>
    /// Returns false if there is no manager; otherwise the manager's own answer decides.
    /// </summary>
    [ExternalOnly] public bool executeAndroidBackButtonAction() => AndroidBackButtonManager.Instance is { } keys && keys.Run();

    // What is played

    [ExternalOnly] public Mission? GetCurrentMission() => run.mission;
    /// <summary>
    /// This and its neighbours describe the mission that is chosen now. Read them before
    /// clearSessionData if they are needed after the mission.
    /// </summary>
    [ExternalOnly] public int getSessionLevel() => run.activeLevel;
    [ExternalOnly] public string getSessionLevelFilePath() => run.levelFilePath;
    [ExternalOnly] public int getSessionLevelSeed() => run.seed;
    [ExternalOnly] public int GetSessionDifficulty() => run.difficultyLevel;
    [ExternalOnly] public bool IsSessionStartedByCityMap() => run.startedByCityMap;
    [ExternalOnly] public int getCurrentChapterNumber() => run.chapter;

    /// <summary>The current tournament; null in the campaign.</summary>
    [ExternalOnly] public Tournament? getSessionTournament() => run.tournament;
    /// <summary>
    /// Changes only the tournament and leaves the mission and the level alone. Passing null turns
    /// the run into one of the campaign, and isLiveEventSession then answers false.
    /// </summary>
    [ExternalOnly] public void setSessionLiveEvent(Tournament? tournament) => run.tournament = tournament;
    [ExternalOnly] public bool isLiveEventSession() => run.tournament != null;

    /// <summary>
    /// Without a level's index, the mission counts as one of the city map. The form below takes the
    /// index as well and goes through ChooseMission.
    /// </summary>
    [ExternalOnly] public void setSessionDataForLevel(Mission mission, Tournament? tournament) => ChooseOnCityMap(mission, tournament);

    [ExternalOnly]
    public void setSessionDataForLevel(int levelIndex, Mission mission, Tournament? tournament) =>
        ChooseMission(levelIndex, mission, tournament);

    /// <summary>
    /// Starts from a mission's settings and its index in the campaign, and takes no tournament,
    /// unlike the two forms above.
    /// </summary>
    [ExternalOnly] public void setCampaignSession(CampaignMissionConfig config, int missionIndex) => ChooseLevel(config, missionIndex);
    [ExternalOnly] public void clearSessionData() => ForgetMission();

    /// <summary>Counts a started mission in the profile.</summary>
    [ExternalOnly] public void setTotalMissionNo() => EditPlayer().totalMissionNo++;

    /// <summary>
    /// Losses are kept under the run's key, so a mission must have been chosen before. The losses
    /// of other missions aren't named in the call.
    /// </summary>
    [ExternalOnly] public void ResetFailureCountInCurrentMission() => missions.ForgetLosses(run.lossesKey);

    // Victories

    /// <inheritdoc cref="MissionRun.isFirstVictory"/>
    [ExternalOnly] public bool CompletedCurrentLevelFirstTime => run.isFirstVictory;

    /// <summary>Records a victory in a mission of the campaign. Returns whether it was the first.</summary>
    [ExternalOnly] public bool setLevelAsCompleted(int levelIndex) => run.isFirstVictory = missions.Win(levelIndex);

    /// <summary>Records a victory in a mission of the city map. Returns whether it was the first.</summary>
    [ExternalOnly] public bool SetLevelAsCompleted(Mission mission) => run.isFirstVictory = missions.Win(mission);

    /// <summary>
    /// Lets a mission be won by its id alone. It is recorded as one of the city map, even if
    /// another mission is being played.
    /// </summary>
    [ExternalOnly]
    public void FinishMission(string missionId)
    {
        // Recording the victory also overwrites the run's mark for a first victory. If the id is
        // unknown, only the error is logged, and the mark keeps its earlier value.
        if (missions.Find(missionId) is { } mission)
            SetLevelAsCompleted(mission);
        else
            Debug.LogError($"Mission {missionId} not found!");
    }

    /// <summary>Ends the current mission as a success.</summary>
    [ExternalOnly]
    public void levelCompleted()
    {
        // Has to come before the save. In the other order, what the end of the run changes in the
        // profile would be missing from the saved and synchronised data.
        run.EndAsSuccess();
        savePlayerData(isSync: true);
    }

    // Reports from play

    [ExternalOnly] public void sessionStarted() => run.BeginPlay();

    /// <inheritdoc cref="MissionRun.CompleteObjective"/>
    [ExternalOnly]
    public bool recordObjectiveComplete(int exp, int optionalObjectiveIndex) => run.CompleteObjective(exp, optionalObjectiveIndex);

    [ExternalOnly] public void countAttackButtonUse() => run.attackButtonUse++;
    [ExternalOnly] public void SetSpecialEventCustomReward(CustomReward? reward) => run.specialEventCustomReward = reward;
    [ExternalOnly] public void increaseEarnedStars() => run.earnedStars++;
    /// <summary>
    /// Stores the share as it is given, without comparing: after 0.4, a call with 0.7 would replace
    /// it. The caller keeps track of the lowest value.
    /// </summary>
    [ExternalOnly] public void setLowestHealthPercentage(float share) => run.lowestPlayerHealthPercentage = share;
    [ExternalOnly] public void SetPlayerHealthAtTheEndOfMission(float share) => run.finalPlayerHealthPercentage = share;
    [ExternalOnly] public void IncreaseEnemySpawnCount() => run.enemySpawnCount++;
    /// <summary>
    /// Together with the method above this makes a balance and not a total: three increases and one
    /// decrease give 2. There is no lower limit.
    /// </summary>
    [ExternalOnly] public void DecreaseEnemySpawnCount() => run.enemySpawnCount--;
    [ExternalOnly] public void increaseSessionWeaponClipEmptiedCount() => run.tally.emptiedClips++;
    [ExternalOnly] public void increaseSessionPlayerGotHitCount() => run.tally.hitsTaken++;
    /// <summary>
    /// Notes only which card it was. How many were found is a separate number, read with
    /// getSessionBoxCards.
    /// </summary>
    [ExternalOnly] public void setSessionCardsSkill(Skill card) => run.tally.cardKind = card;

    // What has happened

    [ExternalOnly] public float getSessionLength() => run.seconds;
    /// <summary>
    /// A slot outside the list, even a negative one, gives 0 and no error, the same as gear that
    /// wasn't used.
    /// </summary>
    [ExternalOnly] public int getItemUsed(int skillIndex) => run.gearUses.ElementAtOrDefault(skillIndex);
    [ExternalOnly] public bool isWithoutShootingFromGun() => run.withoutShootingFromGun;
    [ExternalOnly] public int getEarnedStars() => run.earnedStars;
    [ExternalOnly] public float getLowestHealthPercentage() => run.lowestPlayerHealthPercentage;
    [ExternalOnly] public float finalPlayerHealthPercentage => run.finalPlayerHealthPercentage;
    [ExternalOnly] public int GetSessionEnemySpawnCount() => run.enemySpawnCount;
    [ExternalOnly] public int getRevives() => run.tally.revives;
    /// <summary>
    /// The tally belongs to the run and so covers one mission, unlike the totals in the profile.
    /// </summary>
    [ExternalOnly] public int getSessionWeaponClipEmptiedCount() => run.tally.emptiedClips;
    [ExternalOnly] public int getSessionPlayerGotHitCount() => run.tally.hitsTaken;

    /// <summary>
    /// All kills of the run. The numbers for blade, gun and gear are counters of their own, so
    /// don't add them to this one.
    /// </summary>
    [ExternalOnly] public int getSessionKillCount() => run.tally.kills;
    [ExternalOnly] public int getSessionEnemiesKilledByMeleeWeapon() => run.tally.killsByBlade;
    [ExternalOnly] public int getSessionEnemiesKilledByShootingWeapon() => run.tally.killsByGun;
    [ExternalOnly] public int getSessionEnemiesKilledByGear() => run.tally.killsByGear;
    /// <summary>
    /// This is the tally's own dictionary and not a copy made here. It can change while the mission
    /// goes on, so don't keep it as a result or write to it.
    /// </summary>
    [ExternalOnly] public SmartDictionary<string, int> getSessionEnemyKillCountBySourceStringId() => run.tally.killsBySource;
    [ExternalOnly] public SmartDictionary<string, int> getSessionEnemyKillCountByGearBySourceStringId() => run.tally.gearKillsBySource;

    [ExternalOnly] public int getSessionGemCount() => run.tally.gems;
    /// <summary>
    /// Coins are kept by their source, and each of these getters asks for one source only. For
    /// coins from several sources, add up the getters.
    /// </summary>
    [ExternalOnly] public int getSessionEnemyCoins() => run.tally.CoinsOf(CoinsSources.SOURCE_ENEMY);
    [ExternalOnly] public int getSessionMandatoryObjectivesCoins() => run.tally.CoinsOf(CoinsSources.SOURCE_MANDATORY_OBJECTIVE);
    [ExternalOnly] public int getSessionOptionalObjectivesCoins() => run.tally.CoinsOf(CoinsSources.SOURCE_BONUS_OBJECTIVE);
    [ExternalOnly] public int getSessionPlayTutorialCoins() => run.tally.CoinsOf(CoinsSources.TUTORIAL_CONTINUE);
    [ExternalOnly] public int getSessionBoxCoins() => run.tally.CoinsOf(CoinsSources.BOX);
    /// <summary>
    /// Unlike coins, tickets have a single number in the tally without a source, so this returns
    /// all tickets that were counted there.
    /// </summary>
    [ExternalOnly] public int getSessionBoxTickets() => run.tally.tickets;
    [ExternalOnly] public int getSessionBoxCards() => run.tally.cards;
    /// <summary>
    /// Null as long as no kind of card has been set in this run.
    /// </summary>
    [ExternalOnly] public Skill? getSessionCardsSkill() => run.tally.cardKind;

    [ExternalOnly] public int getSessionEnemyXp() => run.tally.experience;
    /// <summary>
    /// Experience from objectives is kept by the run itself and that from enemies by the tally, so
    /// the whole gain is the sum of three getters.
    /// </summary>
    [ExternalOnly] public int getSessionMandatoryObjectivesXp() => run.mandatoryObjectivesXpAmount;
    [ExternalOnly] public int getSessionOptionalObjectivesXp() => run.optionalObjectivesXpAmount;

    /// <summary>
    /// Asks about this run only. For what the profile has stored about a mission's boxes, use
    /// isBoxObtained.
    /// </summary>
    [ExternalOnly] public bool isSessionBoxObtained(int boxIndex) => run.HasBox(boxIndex);
    [ExternalOnly] public int getSessionBoxesObtainedCount() => run.boxesFound;
    [ExternalOnly] public int getAttackButtonUse() => run.attackButtonUse;
    [ExternalOnly] public CustomReward? GetSpecialEventCustomReward() => run.specialEventCustomReward;

    // How hard it is

    [ExternalOnly]
    public void addOrChangeDifficultyMultiplier(MultiplierType multiplierType, object source, float multiplier, float duration) =>
        run.difficulty.Set(multiplierType, source, multiplier, duration);

    /// <summary>
    /// Drops passing multipliers, such as those added with a source and a duration, and keeps the
    /// mission's own, which setMultipliersForLiveEvent sets.
    /// </summary>
    [ExternalOnly] public void ClearAllMultipliersBesidesFirstOne() => run.difficulty.KeepOnlyMission();
    [ExternalOnly] public void setMultipliersForLiveEvent(Tournament tournament) => run.difficulty.SetMission(tournament);
    /// <summary>
    /// Static, because it only turns the text of a setting into a curve and needs neither a profile
    /// nor a run.
    /// </summary>
    [ExternalOnly] public static Curve getAnimationCurveFromSwrveString(string swrveString) => DifficultyFactors.ReadCurve(swrveString);

    // The profile's totals

    [ExternalOnly] public int getTotalDeaths() => Player.totalDeaths;
    /// <summary>
    /// Counts over all missions, whereas getSessionKillCount starts from the current run.
    /// </summary>
    [ExternalOnly] public int getTotalKillCount() => Player.totalKills;
    [ExternalOnly] public int getTotalMissionNo() => Player.totalMissionNo;
}
