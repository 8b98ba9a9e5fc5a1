/*
 * Forwards calls to the objects that hold the values and declares no fields of its own. Profile
 * values are read from Player and written through EditPlayer(), or handled by a class such as
 * purse, cards, loadout, experience, missions or events. Figures of the mission being played come
 * from run and are separate from the profile's totals. Members that read Player directly need a
 * loaded profile, apart from the few that test for null. No method here calls savePlayerData; some
 * pass on a flag that asks for saving. Event handlers are attached to the inner object's event, so
 * that object raises it.
 */
using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>
/// Other names for what the profile, the mission's run and the small classes have. The game itself uses none of them: they are kept for
/// others who call them by these names.
/// </summary>
public sealed partial class GameData
{
    // The profile

    public static int getSaveVersion() => SAVE_VERSION;
    public long getProfileCreationTimestamp() => Player.profileCreationTimestamp;
    public long GetFirstGameOpenTimestamp() => Player.firstGameOpenTimestamp;
    /// <summary>
    /// Takes no argument: the id written to the profile is whatever GetUniqueDeviceId returns for
    /// this device.
    /// </summary>
    public void setPlayerId() => EditPlayer().playerid = Helvix.Utils.GetUniqueDeviceId();
    public void createPlayerData() => _profile.Create();
    /// <summary>
    /// The flag decides what happens when no readable save is found. With false the caller must be
    /// ready for having no profile afterwards.
    /// </summary>
    public void loadPlayerData(bool createPlayerDataIfLoadFail) => _profile.Load(createPlayerDataIfLoadFail);
    public void LoadPlayerBloodDefaultVisibility() => _profile.ResetBlood();
    public void ClearPlayerData() => _profile.Clear();

    // The publisher's copy of the profile

    public void SyncDataFromServer(Action onSuccess, Action<string> onFail, Action onError) =>
        _profile.publisher.Exchange(onSuccess, onFail, onError);
    public void ApplyPlayerData(PlayerData data) => _profile.Replace(data);
    /// <summary>
    /// Passes no callbacks, so the caller doesn't learn how the upload ended. SyncDataToServer is
    /// the form to use when the result matters.
    /// </summary>
    public void SyncSave() => _profile.publisher.Upload();
    /// <summary>
    /// Has two callbacks where SyncDataFromServer has three: there is no separate onError here for
    /// a publisher that can't be reached.
    /// </summary>
    public void SyncDataToServer(Action onSuccess, Action<string> onFail) => _profile.publisher.Upload(onSuccess, onFail);

    // Numbers that the profile keeps by id

    public static SavedLevel<T>? getPlayerLevelItem<T>(List<SavedLevel<T>>? list, T id) => list.FindItem(id);
    /// <summary>
    /// The list may be null, because ValueOf is an extension method and a null receiver is handed
    /// to it instead of failing at the call. The same holds for the other three helpers of this
    /// group.
    /// </summary>
    public static int getPlayerLevelItemValue<T>(List<SavedLevel<T>>? list, T id) => list.ValueOf(id);
    public static void addPlayerLevelItem<T>(List<SavedLevel<T>>? list, T id, int value) => list.AddItem(id, value);
    /// <summary>
    /// Takes an amount to add, while addPlayerLevelItem takes a value for the item. Both have the
    /// same parameter types, so the compiler won't notice if one is called in place of the other.
    /// </summary>
    public static void increasePlayerLevelItemValue<T>(List<SavedLevel<T>>? list, T id, int amount) => list.Increase(id, amount);

    // Coins and gems

    public event Action<int>? CoinsAmountChanged { add => purse.coins.Changed += value; remove => purse.coins.Changed -= value; }
    /// <summary>
    /// The handler is attached to purse.gems.Changed itself. It can therefore be removed through
    /// this name or directly at the purse, and the purse must exist before anyone subscribes. An
    /// event with its own accessors can't be raised from this class.
    /// </summary>
    public event Action<int>? GemsAmountChanged { add => purse.gems.Changed += value; remove => purse.gems.Changed -= value; }

    public int getCoins() => purse.coins.amount;
    public int getGems() => purse.gems.amount;
    /// <summary>
    /// A different figure from getCoins, which returns the current amount. The purse keeps amount,
    /// total and spent apart, so a caller who wants what the player can pay with needs amount.
    /// </summary>
    public int getTotalCollectedCoins() => purse.coins.total;
    public int getSpendCoins() => purse.coins.spent;
    public int getSpendGems() => purse.gems.spent;
    /// <summary>
    /// Passes the amount alone. Unlike spendSpecialEventTickets it offers no condition, so a caller
    /// who has one must test it before the call.
    /// </summary>
    public void spendCoins(int amount) => purse.coins.Spend(amount);
    public void spendGems(int amount) => purse.gems.Spend(amount);
    /// <summary>
    /// By default the currency event is requested and saving is not, so a caller who leaves out the
    /// last argument has to see to the save. The arguments are passed on by position, and the two
    /// bools can be swapped without a compiler error, so name them at the call.
    /// </summary>
    public void addCoins(int amount, string sourceWhere, bool sendCurrencyGivenEvent = true, Func<bool>? actionFuncCondition = null,
        bool saveProfileAutomatically = false) =>
        purse.coins.Add(amount, sourceWhere, sendCurrencyGivenEvent, actionFuncCondition, saveProfileAutomatically);
    /// <summary>
    /// Has the same parameters and defaults as addCoins but works on purse.gems. Keep the two
    /// signatures alike, since callers may pass their arguments by position.
    /// </summary>
    public void addGems(int amount, string sourceWhere, bool sendCurrencyGivenEvent = true, Func<bool>? actionFuncCondition = null,
        bool saveProfileAutomatically = false) =>
        purse.gems.Add(amount, sourceWhere, sendCurrencyGivenEvent, actionFuncCondition, saveProfileAutomatically);

    // Keys

    public event Action<int>? KeysAAmountChanged { add => purse.keysA.Changed += value; remove => purse.keysA.Changed -= value; }
    public event Action<int>? KeysBAmountChanged { add => purse.keysB.Changed += value; remove => purse.keysB.Changed -= value; }
    public event Action<int>? KeysCAmountChanged { add => purse.keysC.Changed += value; remove => purse.keysC.Changed -= value; }

    /// <summary>
    /// KeysOf picks the purse for the given kind, so one method serves the three kinds of keys.
    /// What happens with a currency that isn't a key is decided there.
    /// </summary>
    public int getKeys(GameCurrency keysType) => purse.KeysOf(keysType).amount;
    public int getSpendKeys(GameCurrency keyType) => purse.KeysOf(keyType).spent;

    // Tickets, trophies, hunter points and revives

    public event Action<int>? SpecialEventTicketsAmountChanged
    {
        // Subscribing and unsubscribing must both forward to the same event. If only one of them
        // did, a handler could never be detached and would keep its owner alive.
        add => purse.tickets.Changed += value;
        remove => purse.tickets.Changed -= value;
    }
    public event Action<int>? EventTrophiesAmountChanged
    {
        add => purse.trophies.Changed += value;
        remove => purse.trophies.Changed -= value;
    }
    /// <summary>
    /// The event belongs to the purse itself and not to a member of it, because revives are a plain
    /// number there, without an object of their own like coins or tickets.
    /// </summary>
    public event Action<int>? RevivesAmountChanged { add => purse.RevivesChanged += value; remove => purse.RevivesChanged -= value; }

    public int getSpecialEventTickets() => purse.tickets.amount;
    public int GetEventTrophies() => purse.trophies.amount;
    public int GetHunterPoints() => purse.hunterPoints.amount;
    /// <summary>
    /// Revives that the player owns. getRevives, in spite of the similar name, returns the figure
    /// that the current mission's tally holds.
    /// </summary>
    public int getUsableRevives() => purse.revives;
    /// <summary>
    /// The optional condition is handed to the purse and not evaluated here. Without one, null is
    /// passed on.
    /// </summary>
    public void spendSpecialEventTickets(int amount, Func<bool>? actionFuncCondition = null) =>
        purse.tickets.Spend(amount, actionFuncCondition);
    /// <summary>
    /// Has no flag for saving, unlike addCoins and addGems, so a caller can't ask for the save
    /// through this call.
    /// </summary>
    public void addSpecialEventTickets(int amount, string sourceWhere, bool sendCurrencyGivenEvent = true,
        Func<bool>? actionFuncCondition = null) =>
        purse.tickets.Add(amount, sourceWhere, sendCurrencyGivenEvent, actionFuncCondition);
    public void addEventTrophies(int amount) => purse.trophies.Add(amount);
    public void AddHunterPoints(int hunterPoints, string sourceWhere = "") => purse.hunterPoints.Add(hunterPoints);
    public void AddUsableRevives(int amountToAdd) => purse.AddRevives(amountToAdd);
    public void SpendUsableRevive() => purse.SpendRevive();

    // Cards

    public event Action? TokensAdded { add => cards.Added += value; remove => cards.Added -= value; }
    public event Action? SkillUpgraded { add => cards.Upgraded += value; remove => cards.Upgraded -= value; }

    public int getTokenCount(string name) => cards.CountOf(name);
    public void addTokens(string name, int count) => cards.Add(name, count);
    public int getSkillLevel(string skillId) => cards.LevelOf(skillId);
    /// <summary>
    /// Both optional arguments go to cards.ValueOf as they are: without them it receives an offset
    /// of 0 and null for the type.
    /// </summary>
    public float getSkillValue(string skillId, int levelOffset = 0, SkillUpgradeType? upgradeType = null) =>
        cards.ValueOf(skillId, levelOffset, upgradeType);
    public void increaseSkillLevel(string skillId, int addedLevelsAmount) => cards.Upgrade(skillId, addedLevelsAmount);
    /// <summary>
    /// Returns what the profile holds without making a copy here. Treat it as read-only: adding to
    /// the list would bypass AddBoughtSkillId and with it cards.Buy.
    /// </summary>
    public List<string> GetBoughtSkillsIds() => Player.boughtSkillsIds;
    public void AddBoughtSkillId(string skillId) => cards.Buy(skillId);
    public List<string> GetBoughtBeforeUnlockSkillsIds() => Player.boughtBeforeUnlockSkillsIds;
    /// <summary>
    /// Kept apart from the ordinary purchases: the profile has one list for each, and
    /// GetBoughtBeforeUnlockSkillsIds reads this one.
    /// </summary>
    public void AddBoughtBeforeUnlockSkillId(string skillId) => cards.BuyBeforeUnlock(skillId);
    public int GetBoughtCardsCount() => Player.BoughtCardsCount;
    /// <summary>
    /// Adds to the stored count and doesn't replace it: with 5 stored, a count of 3 gives 8. A
    /// negative count would lower it. EditPlayer() runs once, so the number is read from and
    /// written to the same profile.
    /// </summary>
    public void AddBoughtCardsCount(int count) => EditPlayer().BoughtCardsCount += count;
    public void SendSkillStatusEvent() => cards.Report();

    // The character and the gear in use

    public event Action<CharacterIds>? SelectedCharacterChanged
    {
        // The loadout owns the event. Code that wrote selectedCharacterId straight into the
        // profile would bypass the loadout, and with it this notification.
        add => loadout.CharacterChanged += value;
        remove => loadout.CharacterChanged -= value;
    }

    public CharacterIds getSelectedCharacterId() => Player.selectedCharacterId;
    /// <summary>
    /// Goes through loadout.Select, although the matching getter reads the profile directly. Keep
    /// it so, since the loadout also owns the event for a changed character.
    /// </summary>
    public void setSelectedCharacterId(CharacterIds characterId) => loadout.Select(characterId);
    /// <summary>
    /// Gives the Skill object of the character, while getSelectedCharacterId gives the id from the
    /// profile.
    /// </summary>
    public Skill getSelectedCharacterSkill() => loadout.character;
    public float getSelectedCharacterSkillValue(SkillUpgradeType upgradeType) => loadout.ValueOf(upgradeType);
    /// <summary>
    /// The array of equipped gear comes from the profile. Change a place in it with setActiveSkill,
    /// so that loadout.Equip takes part.
    /// </summary>
    public EquipmentIds[] getActiveSkills() => Player.equippedActiveSkills;
    /// <summary>
    /// Returns a slot number, not a yes or no as the name suggests. Callers have to compare the
    /// number, following what loadout.SlotOf returns for gear that isn't equipped.
    /// </summary>
    public int isSkillActive(EquipmentIds id) => loadout.SlotOf(id);
    public void setActiveSkill(int index, EquipmentIds id) => loadout.Equip(index, id);

    // Experience and ranks

    public event Action? PlayerLevelChanged { add => experience.LevelChanged += value; remove => experience.LevelChanged -= value; }
    public event Action? PlayerXpChanged { add => experience.Changed += value; remove => experience.Changed -= value; }

    public int[] _PlayerExperience => experience.steps;
    public int getPlayerLevel() => Player.level;
    /// <summary>
    /// Returns xpRest from the profile, which is a different figure from GetExperience, the total
    /// that the experience object reports. Don't use one where the other is meant.
    /// </summary>
    public int getPlayerXp() => Player.xpRest;
    public int GetExperience() => experience.total;
    public void addXp(int xp) => experience.Add(xp);
    /// <summary>
    /// Takes the level to arrive at, not a number of levels to add, and leaves the work to
    /// experience.SetLevel.
    /// </summary>
    public void setPlayerLevelDebug(int targetLevel) => experience.SetLevel(targetLevel);
    public int GetExperienceOnLevel(int level) => experience.TotalAt(level);
    /// <summary>
    /// A caller who leaves out fromLevel passes -1, which is no level. experience.Needed decides
    /// which starting point that stands for.
    /// </summary>
    public int GetExperienceToLevel(int level, int fromLevel = -1) => experience.Needed(level, fromLevel);
    /// <summary>
    /// Returns the same value as getPlayerLevelProgress. Both names read experience.progress, so a
    /// change there shows in both.
    /// </summary>
    public float GetCurrentRankProgress() => experience.progress;
    public float getPlayerLevelProgress() => experience.progress;
    public int getRemainingXpToLevelUp() => experience.missing;
    /// <summary>
    /// Makes the experience object read its settings again. It returns nothing; the results are
    /// seen through the other members of this group.
    /// </summary>
    public void updateXpVariable() => experience.ReadSettings();
    public int RankNotificationShownNumber
    {
        get => Player.rankNotificationShownNumber;
        set => EditPlayer().rankNotificationShownNumber = value;
    }

    /// <summary>The highest rank whose reward was claimed. It stays behind the level until the player claims.</summary>
    public int getPlayerProgressionClaimedLevelNumber() => Player.progressionClaimedRankNumber;
    /// <summary>
    /// Moves on by a single rank: at level 7 with rank 4 claimed, the number becomes 5 and two
    /// ranks are left. It isn't compared with the level here, so the caller has to know that a rank
    /// is waiting.
    /// </summary>
    public void increasePlayerProgressionClaimedLevelNumber() => EditPlayer().progressionClaimedRankNumber++;
    /// <summary>
    /// Sets the number outright, so it can also go down, which would make ranks claimable again
    /// wherever this number is compared with the level.
    /// </summary>
    public void setPlayerProgressionClaimedLevelNumber(int progressionRankNumber) =>
        EditPlayer().progressionClaimedRankNumber = progressionRankNumber;

    // Purchases for money

    public List<string> GetVerifiedPurchasesIds() => Player.verifiedPurchasesIds;
    public List<float> GetVerifiedPurchasesDollarsPrices() => Player.verifiedPurchasesDollarPrices;
    public float GetAverageDollarPurchaseCost() => purchases.averagePrice;
    /// <summary>
    /// The id and the price travel together in one call, although the profile exposes them as two
    /// lists. Adding to one of the lists directly would leave the other without its counterpart.
    /// </summary>
    public void AddVerifiedPurchase(string purchaseId, float purchaseDollarsPrice) => purchases.Add(purchaseId, purchaseDollarsPrice);
    /// <summary>
    /// Takes the id alone. Finding what belongs to it is left to purchases.Remove.
    /// </summary>
    public void RemoveVerifiedPurchaseIds(string purchaseID) => purchases.Remove(purchaseID);
    public int getTotalNumberOfPurchasedIAPS() => Player.totalNumberOfPurchasedIAPS;
    /// <summary>
    /// Touches this one counter. The lists of verified purchases, the timestamps and the sum spent
    /// have their own methods, so recording a purchase takes several calls.
    /// </summary>
    public void increaseTotalNumberOfPurchasedIAPS() => EditPlayer().totalNumberOfPurchasedIAPS++;
    public long getFirstIAPTimestamp() => Player.firstIAPTimestamp;
    /// <summary>
    /// Overwrites whatever is stored. For the value to remain that of the first purchase, the
    /// caller must call this for the first one and not again.
    /// </summary>
    public void setFirstIAPTimestamp(long timestamp) => EditPlayer().firstIAPTimestamp = timestamp;
    public long getLastIAPTimestamp() => Player.lastIAPTimestamp;
    public void setLastIAPTimestamp(long timestamp) => EditPlayer().lastIAPTimestamp = timestamp;
    public float getTotalUSDSpent() => Player.totalUSDSpent;
    /// <summary>
    /// Sets the whole sum and doesn't add to it: after 10 dollars, a purchase of 5 must be passed
    /// as 15. It goes through purchases and not straight to the profile like the timestamps above.
    /// </summary>
    public void setTotalUSDSpent(float totalUSDSpent) => purchases.SetSpent(totalUSDSpent);
    /// <summary>
    /// Returns the stored type without working it out. Call updatePayerType first if the purchases
    /// have changed since.
    /// </summary>
    public string getPayerType() => Player.payerType;
    public void updatePayerType() => purchases.UpdatePayerType();
    public SubscriptionData GetClaimSubscriptionData() => Player.subscriptionData;
    /// <summary>
    /// Replaces the whole object, so the new one must carry over whatever should survive from the
    /// old.
    /// </summary>
    public void SetSubscriptionData(SubscriptionData data) => EditPlayer().subscriptionData = data;

    // Films for rewards

    public int GetPotencialRewardedVideosWatches() => Player.PotencialRewardedVideosWatches;
    public int GetRewardedVideoWatched() => Player.RewardedVideosWatched;
    /// <summary>
    /// The rate is a stored number and isn't calculated on reading.
    /// CalculateRewardedVideoConversionRate is the call that brings it up to date.
    /// </summary>
    public float GetRewardedVideoConversionRate() => Player.RewardedVideoConversionRate;
    public void RecordPotencialRewardedVideo() => purchases.NoteOfferedFilm();
    public void RecordRewardedVideoWatch() => purchases.NoteWatchedFilm();
    public void CalculateRewardedVideoConversionRate() => purchases.UpdateFilmRate();

    // The special offer and the custom one

    public string SpecialOfferName { get => Player.lastSpecialOfferName; set => EditPlayer().lastSpecialOfferName = value; }
    public string SpecialOfferIdSuffix { get => Player.lastSpecialOfferIdSuffix; set => EditPlayer().lastSpecialOfferIdSuffix = value; }
    /// <summary>
    /// Assign a whole list to change the items. A call such as SpecialOfferItems.Add runs the
    /// getter alone, so the change would not pass through EditPlayer().
    /// </summary>
    public List<string> SpecialOfferItems { get => Player.lastSpecialOfferItems; set => EditPlayer().lastSpecialOfferItems = value; }
    public long SpecialOfferTimestamp { get => Player.specialOfferTimestamp; set => EditPlayer().specialOfferTimestamp = value; }
    public long SpecialOfferNotificationTimestamp
    {
        get => Player.specialOfferNotificationTimestamp;
        set => EditPlayer().specialOfferNotificationTimestamp = value;
    }
    public int DisplayedSpecialOffer_AveragePurchaseCostCents => Player.DisplayedSpecialOffer_AveragePurchaseCostCents;
    /// <summary>
    /// Expects whole cents, whereas GetAverageDollarPurchaseCost speaks of dollars in a float. An
    /// average of 2.50 dollars has to arrive here as 250.
    /// </summary>
    public void SaveDisplayedSpecialOffer(int averagePurchaseCostCents, int randomOffer) =>
        offers.SetSpecial(averagePurchaseCostCents, randomOffer);
    public List<string> GetSeenSpecialOfferIds() => Player.seenSpecialOfferIds;
    /// <summary>
    /// Uses AddOnce, so it relies on that helper to deal with an id that is already in the list.
    /// </summary>
    public void AddSeenSpecialOfferId(string specialOfferIdSuffix) => EditPlayer().seenSpecialOfferIds.AddOnce(specialOfferIdSuffix);
    public long CustomOfferTimestamp { get => Player.customOfferTimestamp; set => EditPlayer().customOfferTimestamp = value; }
    public long CustomOfferNotificationTimestamp
    {
        get => Player.customOfferNotificationTimestamp;
        set => EditPlayer().customOfferNotificationTimestamp = value;
    }
    public int DisplayedCustomOfferIndex { get => Player.displayedCustomOfferIndex; set => EditPlayer().displayedCustomOfferIndex = value; }
    /// <summary>
    /// The special and the custom offer have separate flags, so one can still be waiting for a new
    /// offer after the other has been made.
    /// </summary>
    public bool ShouldMakeNewSpecialOfferForRestore() => Player.shouldRestoreGenerateNewSpecialOffer;
    public bool ShouldMakeNewCustomOfferForRestore() => Player.shouldRestoreGenerateNewCustomOffer;
    /// <summary>
    /// Names no offer, unlike TurnOffNewOfferForRestore, which is told which of the two was made.
    /// The request is made for offers as a whole and settled one by one.
    /// </summary>
    public void TurnOnNewOfferForRestore() => offers.WantNew();
    public void TurnOffNewOfferForRestore(bool fromCustomOffer) => offers.MarkMade(fromCustomOffer);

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
    /// <summary>
    /// Hands the name to offers.Queue and doesn't touch CurrentlyDisplayedAchievementOffer here.
    /// Assigning AchievementOffersToShow instead replaces the whole list.
    /// </summary>
    public void RegisterAchievementForOffer(string achievementName) => offers.Queue(achievementName);
    /// <summary>
    /// The bundle is spread over three fields: this name, the id suffix and the cards. They are set
    /// one at a time, so a caller who changes the bundle must set the three together or they will
    /// describe different bundles.
    /// </summary>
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
    /// <summary>
    /// Can be called before a profile is loaded and then answers 0. That can't be told apart from a
    /// stored count of 0.
    /// </summary>
    public int GetMenuEntrancesCounterOffer1() => Player?.MenuEntrancesCounterOffer1 ?? 0;
    public void SetMenuEntrancesCounterOffer1(int count) => EditPlayer().MenuEntrancesCounterOffer1 = count;
    /// <summary>
    /// Needs a loaded profile, unlike the counter for the first offer, which answers 0 without one.
    /// </summary>
    public int GetMenuEntrancesCounterOffer2() => Player.MenuEntrancesCounterOffer2;
    /// <summary>
    /// Stores the count as given. To count one more visit the caller reads the number, adds 1 and
    /// passes the result.
    /// </summary>
    public void SetMenuEntrancesCounterOffer2(int count) => EditPlayer().MenuEntrancesCounterOffer2 = count;
    public bool SawWelcomeOfferPopup1 { get => Player.SawWelcomeOfferPopup1; set => EditPlayer().SawWelcomeOfferPopup1 = value; }
    public bool SawWelcomeOfferPopup3 { get => Player.SawWelcomeOfferPopup3; set => EditPlayer().SawWelcomeOfferPopup3 = value; }
    public bool SawBaseBuildingUpgradeOffer1
    {
        get => Player.SawBaseBuildingUpgradeOffer1;
        set => EditPlayer().SawBaseBuildingUpgradeOffer1 = value;
    }
    /// <summary>
    /// Whether the offer can be had is stored apart from whether it was seen, so setting
    /// SawBaseBuildingUpgradeOffer1 doesn't end the availability.
    /// </summary>
    public bool BaseBuildingUpgradeOffer1IsAvailable
    {
        get => Player.BaseBuildingUpgradeOffer1IsAvailable;
        set => EditPlayer().BaseBuildingUpgradeOffer1IsAvailable = value;
    }

    // The row of cards, free things and the doubler of coins

    public long ShopTokenTimestamp { get => Player.shopTokenTimestamp; set => EditPlayer().shopTokenTimestamp = value; }
    public List<string> ShopAvailableTokens { get => Player.shopAvailableTokens; set => EditPlayer().shopAvailableTokens = value; }
    /// <summary>
    /// Holds the time of the claim only. The number of claims is in ShopFreeCoinsClaimedCount, and
    /// setting one leaves the other as it was, so a claim has to update both.
    /// </summary>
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
    /// <summary>
    /// Replaces the extra time, in seconds, and doesn't add to it. To extend 60 by 30, pass 90.
    /// </summary>
    public void SetCoinsDoublerDoublingExtraTime(int seconds) => EditPlayer().coinsDoublerDoublingExtraTime = seconds;
    public long GetCoinsDoublerLastSectorStartTimestamp() => Player.coinsDoublerLastSectorStartTimestamp;
    public void SetCoinsDoublerLastSectorStartTimestamp(long timestamp) => EditPlayer().coinsDoublerLastSectorStartTimestamp = timestamp;

    // Free chests

    public List<FreeChestData> GetFreeChests() => Player.freeChests;
    public int GetTotalFreeChests() => Player.totalFreeChests;
    /// <summary>
    /// A counter of its own, not the length of the list from GetFreeChests. Adding a chest to that
    /// list doesn't change it.
    /// </summary>
    public void IncreaseTotalFreeChests() => EditPlayer().totalFreeChests++;

    // Missions of the campaign by their index, from 0, and missions of the city map

    public event Action<int>? MissionCompleted { add => missions.Won += value; remove => missions.Won -= value; }

    public int getHighestCompletedLevel() => missions.highest;

    /// <summary>
    /// Counts the missions won on city maps, which is narrower than the name says. For the campaign
    /// use getHighestCompletedLevel.
    /// </summary>
    public int GetCompleteMissionCount() => missions.wonOnCityMaps;
    public bool isLevelCompleted(int levelIndex) => missions.IsWon(levelIndex);
    /// <summary>
    /// For callers that hold a Mission object. isLevelCompleted asks the same by the index in the
    /// campaign.
    /// </summary>
    public bool IsMissionComplete(Mission mission) => missions.IsWon(mission);
    /// <summary>
    /// Takes a count, while isLevelCompleted takes an index from 0. The first 3 missions are those
    /// with the indices 0, 1 and 2.
    /// </summary>
    public void setCompletedLevels(int count) => missions.WinFirst(count);
    /// <summary>
    /// The profile clears this itself; the call doesn't pass through the missions object as the
    /// neighbouring ones do.
    /// </summary>
    public void ClearMissionProgress() => EditPlayer().ClearMissionProgress();

    public bool isOptionalObjectiveOnMissionCompleted(int missionIndex, int objectiveIndex) =>
        missions.IsDone(missionIndex, objectiveIndex);
    public bool isOptionalObjectiveOnMissionCompleted(Mission mission, int objectiveIndex) => missions.IsDone(mission, objectiveIndex);
    public void setOptionalObjectiveOnMissionAsCompleted(int missionIndex, int objectiveIndex) =>
        missions.Finish(missionIndex, objectiveIndex);
    public void setOptionalObjectiveOnMissionAsCompleted(Mission mission, int objectiveIndex) => missions.Finish(mission, objectiveIndex);

    // Chapters. Their numbers count from 1; 0 stands for none.

    public bool IsChapterComplete(Chapter chapter) => missions.IsWon(chapter);
    public Chapter GetCurrentChapter() => missions.currentChapter;
    /// <summary>
    /// A chapter's number counts from 1 and list indices from 0, so the number of a chapter is the
    /// index of the one after it: chapter 2 sits at index 1, and index 2 holds chapter 3. The last
    /// chapter's number lies past the end and gives null. A number of 0, for no chapter, gives the
    /// first one.
    /// </summary>
    public Chapter? GetNextChapter(Chapter chapter) => getCampaign().Chapters.ElementAtOrDefault(GetChapterNumber(chapter));
    /// <summary>
    /// FindAll builds a new list in the chapter's order, so the caller may change it freely. It is
    /// empty once the chapter's missions are won, and it doesn't follow later wins.
    /// </summary>
    public List<Mission> GetUncompletedMissions(Chapter chapter) =>
        chapter.GetAllMissions().FindAll(mission => !missions.IsWon(mission));
    public int GetClaimedCampaignChestsAmount() => Player.ClaimedCampaignChestsAmount;
    /// <summary>
    /// Stores the number as given. After another chest the caller must pass the new total and not
    /// 1.
    /// </summary>
    public void SetClaimedCampaignChestsAmount(int amount) => EditPlayer().ClaimedCampaignChestsAmount = amount;

    // Stars

    public event Action<int>? MissionStarsAmountChanged { add => stars.Changed += value; remove => stars.Changed -= value; }

    /// <summary>
    /// Not the same figure as sumAllObtainedStars: one reads stars.count, the other stars.sum.
    /// Check which one is meant before exchanging them.
    /// </summary>
    public int getStarsCount() => stars.count;
    public int sumAllObtainedStars() => stars.sum;
    public int getNumberOfMissionsWithThreeStars() => stars.missionsWithAll;
    public int getHighestNumberOfChapterWithAllMisionsHavingThreeStars() => stars.chaptersWithAll;
    public bool isMissionStarObtained(int missionIndex, int starIndex) => stars.Has(missionIndex, starIndex);
    public void setMissionStar(int missionIndex, int starIndex) => stars.Win(missionIndex, starIndex);

    // Supply boxes

    public void fillBoxListIfNeccessary(int missionIndex, out bool shouldSaveData) => shouldSaveData = stars.AddBoxes(missionIndex);
    public int getBoxesObtainedCount(int missionIndex) => stars.CountBoxes(missionIndex);
    /// <summary>
    /// Takes a flag for saving, which a plain question wouldn't need. Don't treat this as a read
    /// without effects, such as isMissionStarObtained, and choose the flag on purpose.
    /// </summary>
    public bool isBoxObtained(int missionIndex, int boxIndex, bool saveProfileAutomatically) =>
        stars.HasBox(missionIndex, boxIndex, saveProfileAutomatically);
    public void setBoxObtained(int missionIndex, int boxIndex) => stars.OpenBox(missionIndex, boxIndex);

    // Tournaments. Numbers of a tournament are -1 before the first result.

    public int getTournamentLeaderboardPosition(int tournamentId) => events.Find(tournamentId)?.leaderboardPosition ?? -1;
    /// <summary>
    /// Writing goes through events.Edit, whose result is used without a null test, so it must
    /// supply a record even for a tournament without results. Reading goes through events.Find,
    /// which may give null and then leads to -1.
    /// </summary>
    public void setTournamentProgress(int tournamentId, int progress) => events.Edit(tournamentId).progress = progress;
    public void setTournamentHighScore(int tournamentId, int highscore) => events.Edit(tournamentId).highscore = highscore;
    public void setTournamentLeaderboardPosition(int tournamentId, int leaderboardPosition) =>
        events.Edit(tournamentId).leaderboardPosition = leaderboardPosition;
    /// <summary>
    /// Empties the collection in place and doesn't replace it, so whoever holds the same collection
    /// sees it empty too.
    /// </summary>
    public void clearTournamentsProgress() => EditPlayer().tournamentProgress.Clear();

    public TournamentMapLayout getTournamentMapLayout() => Player.tournamentMapLayout;
    public void setTournamentMapLayout(TournamentMapLayout layout) => EditPlayer().tournamentMapLayout = layout;
    public long getTournamentEndTimestamp() => Player.tournamentEndTimestamp;
    public void setTournamentEndTimestamp(long timestamp) => EditPlayer().tournamentEndTimestamp = timestamp;
    public long getLiveEventEndTimestamp() => Player.liveEventEndTimestamp;
    /// <summary>
    /// The live event has its own end time. Setting the tournament's end time doesn't move it, nor
    /// the time of the notification below.
    /// </summary>
    public void setLiveEventEndTimestamp(long timestamp) => EditPlayer().liveEventEndTimestamp = timestamp;
    public long getLiveEventNotificationTimestamp() => Player.liveEventNotificationTimestamp;
    public void setLiveEventNotificationTimestamp(long timestamp) => EditPlayer().liveEventNotificationTimestamp = timestamp;

    // Leagues, their chest, and goals of hunter points

    public event Action<int>? TournamentLeagueReached { add => events.LeagueReached += value; remove => events.LeagueReached -= value; }
    public event Action<int>? onHunterPointsGoalChanged
    {
        // Forwards to events, which also handles SetCurrentHunterGoalIndex. A direct write to
        // currentHunterGoalIndex would go past the object that owns this event.
        add => events.HunterGoalChanged += value;
        remove => events.HunterGoalChanged -= value;
    }

    public int getTournamentLeagueIndex(TournamentGameMode gameMode) => events.LeagueIn(gameMode);
    /// <summary>
    /// Asks for no game mode, unlike getTournamentLeagueIndex, which answers for one mode.
    /// </summary>
    public int getHighestTournamentLeagueIndex() => events.highestLeague;
    public void setTournamentLeagueIndex(TournamentGameMode gameMode, int leagueIndex) => events.SetLeague(gameMode, leagueIndex);
    public int getLiveEventChestLevel() => Player.liveEventChestLevel;
    public void increaseLiveEventChestLevel() => EditPlayer().liveEventChestLevel++;
    /// <summary>
    /// Starts the count again at 0, so after a reset two calls of increaseLiveEventChestLevel give
    /// level 2.
    /// </summary>
    public void resetLiveEventChestLevel() => EditPlayer().liveEventChestLevel = 0;

    public int GetCurrentHunterGoalIndex() => Player.currentHunterGoalIndex;
    public void SetCurrentHunterGoalIndex(int value) => events.SetHunterGoal(value);

    // The battle pass

    public event Action? BattlePassDataRefreshed { add => events.PassChanged += value; remove => events.PassChanged -= value; }

    public Dictionary<int, SavedBattlePassData> GetBattlePassData() => Player.BattlePassData;
    /// <summary>
    /// Empties the dictionary and nothing else. The index and the VIP mark are separate fields and
    /// stay until their own setters are called.
    /// </summary>
    public void ClearBattlePassData() => EditPlayer().BattlePassData.Clear();
    public int GetBattlePassDataIndex() => Player.BattlePassDataIndex;
    public void SetBattlePassDataIndex(int index) => EditPlayer().BattlePassDataIndex = index;
    public bool GetBattlePassVip() => Player.BattlePassVip;
    /// <summary>
    /// Goes through events, which also owns BattlePassDataRefreshed, while the index above is
    /// written straight to the profile.
    /// </summary>
    public void SetBattlePassVip(bool isVip) => events.SetPassVip(isVip);

    // Winning streaks

    public int GetConsequentThreeStarsMissionsCount() => Player.consequentThreeStarsMissionsCount;
    public void IncreaseConsequentThreeStarsMissionsCount() => EditPlayer().consequentThreeStarsMissionsCount++;
    public int GetConsequentDailyEventWinCount() => Player.consequentDailyEventWinCount;
    public long GetConsequentDailyEventWinLastDateCheck() => Player.consequentDailyEventWinLastDateCheck;
    /// <summary>
    /// Ends the streak by setting it to 0. The streak of daily events is a separate number with its
    /// own reset.
    /// </summary>
    public void ResetConsequentThreeStarsMissionsCount() => EditPlayer().consequentThreeStarsMissionsCount = 0;
    public void ResetConsequentDailyEventWinCount() => EditPlayer().consequentDailyEventWinCount = 0;
    /// <summary>
    /// An assignment has a value in C#, so this returns the timestamp that was just passed in, not
    /// the previous one. A caller who needs the old date must read it first.
    /// </summary>
    public long SetConsequentDailyEventWinLastDateCheck(long valueToSet) => EditPlayer().consequentDailyEventWinLastDateCheck = valueToSet;

    // The special event

    public int GetSpecialEventCurrentStage() => Player.specialEventCurrentStage;
    public bool SpecialEventDoneAlreadyOnce() => Player.currentEventDoneAlreadyOnce;
    public int GetSpecialEventCurrentHighscore() => Player.currentSpecialEventScore;
    public void SetSpecialEventCurrentHighscore(int score) => EditPlayer().currentSpecialEventScore = score;
    public long getSpecialEventFreeTicketLastAdTime() => Player.specialEventFreeTicketLastAdTime;
    /// <summary>
    /// If EditPlayer() gives null, the assignment is skipped without an error, so the call is
    /// harmless but the stage is not kept.
    /// </summary>
    public void SetSpecialEventCurrentStage(int stage) => EditPlayer()?.specialEventCurrentStage = stage;
    public void SetSpecialEventDoneAlreadyOnce(bool isDone) => EditPlayer()?.currentEventDoneAlreadyOnce = isDone;
    /// <summary>
    /// Reads the clock once, stores the time and returns that same value. The caller should use the
    /// result and not read the clock again, since a second reading could differ.
    /// </summary>
    public long noteSpecialEventFreeTicketLastAdTime() => EditPlayer().specialEventFreeTicketLastAdTime = Utils.getSystemTimestamp();
    /// <summary>
    /// Without a profile the answer is 0, the same as for a stored 0, so callers can't tell the two
    /// apart.
    /// </summary>
    public long GetLastSpecialEventEndTimestamp() => Player?.lastSpecialEventEndTimestamp ?? 0;
    public void SetLastSpecialEventEndTimestamp(long timestamp) => EditPlayer()?.lastSpecialEventEndTimestamp = timestamp;

    // Name and language

    public string getPlayerName() => Player.playerName;

    // Choices

    public ControlsType getControlsType() => Player.controlsType;

    public bool GetPlayerBloodVisible() => Player.PlayerBloodVisible;
    public void SetPlayerBloodVisible(bool isVisible) => EditPlayer().PlayerBloodVisible = isVisible;
    public bool allowedNotifications { get => Player.allowedNotifications; set => EditPlayer().allowedNotifications = value; }
    public bool iosLocalPushNotificationsPopupApproved
    {
        get => Player.iosLocalPushNotificationsPopupApproved;
        set => EditPlayer().iosLocalPushNotificationsPopupApproved = value;
    }
    public bool swrvePopupsDisabled { get => Player.swrvePopupsDisabled; set => EditPlayer().swrvePopupsDisabled = value; }
    public bool SawRateUsPopup { get => Player.SawRateUsPopup; set => EditPlayer().SawRateUsPopup = value; }

    // Consent

    public bool GetGDPRPopupWasShown() => Player.GDPRPopupWasShown;
    /// <summary>
    /// Records that the popup was shown and says nothing about the answer. The two consents have
    /// setters of their own, and both must be called to store a choice.
    /// </summary>
    public void SetGetGDPRPopupWasShown(bool isShown) => EditPlayer().GDPRPopupWasShown = isShown;
    public bool GetGDPRPersonalizedAds() => Player.GDPRPersonalizedAdsConsent;
    public void SetGDPRPersonalizedAds(bool isGiven) => EditPlayer().GDPRPersonalizedAdsConsent = isGiven;
    public bool GetGDPRAnalyticsAndSupport() => Player.GDPRAnalyticsAndSupportConsent;
    public void SetGDPRAnalyticsAndSupport(bool isGiven) => EditPlayer().GDPRAnalyticsAndSupportConsent = isGiven;

    // Visits

    public int getSessionCount() => Player.sessionCount;
    public long getLastSeenInMenuTimestamp() => Player.lastSeenInMenuTimestamp;
    /// <summary>
    /// The time comes from the caller, unlike noteSpecialEventFreeTicketLastAdTime, which reads the
    /// clock itself.
    /// </summary>
    public void setLastSeenInMenuTimestamp(long timestamp) => EditPlayer().lastSeenInMenuTimestamp = timestamp;

    // Friends

    public int getSuccessfulInvitesCount() => Player.totalSuccessfullyInvitedFriends;
    /// <summary>
    /// Subtracts from the stored number in spite of its name, which speaks of a total: 5 invited
    /// friends less 3 spent leaves 2. There is no lower limit here, so the caller must first check
    /// that enough are left.
    /// </summary>
    public void spendSuccessfulInvites(int invites) => EditPlayer().totalSuccessfullyInvitedFriends -= invites;
    public int getInviteRewardsCollected() => Player.inviteRewardsCollected;
    /// <summary>
    /// Counts collected rewards separately, so spending invites doesn't change it.
    /// </summary>
    public void incrementInviteRewardsCollected() => EditPlayer().inviteRewardsCollected++;
    /// <summary>
    /// Can only set the mark; there is no parameter to take it back.
    /// </summary>
    public void setUserInvitedEnterRewardClaimed() => EditPlayer().userInvitedEnterRewardClaimed = true;

    // The game's page

    public string GetStoreGameURL() => FennickServer.inst?.settings.gamePage ?? "";

    // Accounts with other services, and rewards promised there

    public string GetPlayerFaceBookID() => Player.playerFaceBookID;
    public bool isFacebookTicketsClaimed() => Player.facebookTicketsClaimed;
    public void setFacebookTicketsClaimed(bool isClaimed) => EditPlayer().facebookTicketsClaimed = isClaimed;
    public int GetLastValidTOLKAccountID() => Player.lastTOLKValidAccountId;
    public bool GetDoNotAutomaticallyAuthGooglePlay() => Player.DoNotAutomaticallyAuthGooglePlay;
    public void SetDoNotAutomaticallyAuthGooglePlay(bool isSet) => EditPlayer().DoNotAutomaticallyAuthGooglePlay = isSet;

    public List<string> GetClaimedAppsFlyerRewards() => Player.appsFlyerClaimedRewards;
    /// <summary>
    /// Plain Add keeps duplicates, so the same hash passed twice is stored twice. Check
    /// GetClaimedAppsFlyerRewards before giving a reward and adding its hash.
    /// </summary>
    public void AddClaimedAppsFlyerReward(string rewardHash) => EditPlayer().appsFlyerClaimedRewards.Add(rewardHash);
    public bool getPreregistrationRewardPending() => Player.pendingRewardForPreregistration;
    public void setPreregistartionRewardPending(bool isPending) => EditPlayer().pendingRewardForPreregistration = isPending;

    // Lessons

    public bool isTutorialCompleted() => lessons.areBasicsDone;
    public void skipBasicTutorial() => lessons.SkipBasics();
    /// <summary>
    /// Has no bearing on isTutorialCompleted, which asks for the basics alone.
    /// </summary>
    public void skipExtraTutorial() => lessons.SkipExtras();

    /// <summary>
    /// The flags of single lessons are read and written in the profile directly. They don't go
    /// through the lessons object, which answers for the basics and extras as groups.
    /// </summary>
    public bool tutorialFirstGameplayCompleted
    {
        get => Player.tutorialFirstGameplayCompleted;
        set => EditPlayer().tutorialFirstGameplayCompleted = value;
    }
    public bool tutorialMedkitGameplayCompleted
    {
        get => Player.tutorialMedkitGameplayCompleted;
        set => EditPlayer().tutorialMedkitGameplayCompleted = value;
    }
    public bool tutorialAbilityUpgradeCompleted
    {
        get => Player.tutorialAbilityUpgradeCompleted;
        set => EditPlayer().tutorialAbilityUpgradeCompleted = value;
    }
    public bool tutorialGearUpgradeCompleted
    {
        get => Player.tutorialGearUpgradeCompleted;
        set => EditPlayer().tutorialGearUpgradeCompleted = value;
    }
    public bool tutorialDailyRewardsCompleted
    {
        get => Player.tutorialDailyRewardsCompleted;
        set => EditPlayer().tutorialDailyRewardsCompleted = value;
    }
    public bool tutorialLiveEventsPart1Completed
    {
        get => Player.tutorialLiveEventsPart1Completed;
        set => EditPlayer().tutorialLiveEventsPart1Completed = value;
    }
    public bool tutorialLiveEventsPart2Completed
    {
        get => Player.tutorialLiveEventsPart2Completed;
        set => EditPlayer().tutorialLiveEventsPart2Completed = value;
    }
    /// <summary>
    /// A flag of its own: setting the marks for part 1 and part 2 doesn't set this one here, so the
    /// caller has to do it.
    /// </summary>
    public bool tutorialLiveEventsCompleted
    {
        get => Player.tutorialLiveEventsCompleted;
        set => EditPlayer().tutorialLiveEventsCompleted = value;
    }
    public bool tutorialMinefieldEquipCompleted
    {
        get => Player.tutorialMinefieldEquipCompleted;
        set => EditPlayer().tutorialMinefieldEquipCompleted = value;
    }

    // Sound

    public float GetSfxVolume() => Player.SfxVolume;
    public float GetMsxVolume() => Player.MsxVolume;
    public bool isSoundEnabled() => Player.soundEnabled;
    public bool isMusicEnabled() => Player.musicEnabled;

    // Open windows, and what Escape does

    public void pushWindowOnStack(SceneObject window) => AndroidBackButtonManager.Instance?.Open(window);
    /// <summary>
    /// Does nothing if there is no manager, so windows can be closed where the back button isn't
    /// handled. Keep calls paired with pushWindowOnStack, since this closes the top entry without
    /// being told which window is meant.
    /// </summary>
    public void popLastWindowFromStack() => AndroidBackButtonManager.Instance?.CloseTop();
    /// <summary>
    /// Null is allowed and leaves no action. Without a manager the assignment is skipped, and the
    /// action is not remembered for later.
    /// </summary>
    public void setAndroidBackButtonAction(Action? action) => AndroidBackButtonManager.Instance?.action = action;
    public void disableAndroidBackButton() => AndroidBackButtonManager.Instance?.Disable();
    /// <summary>
    /// Null can mean that no action is set or that there is no manager.
    /// </summary>
    public Action? getAndroidBackButton() => AndroidBackButtonManager.Instance?.action;
    /// <summary>
    /// False without a manager; otherwise the answer is what Run returns.
    /// </summary>
    public bool executeAndroidBackButtonAction() => AndroidBackButtonManager.Instance is { } keys && keys.Run();

    // What is played

    public Mission? GetCurrentMission() => run.data.mission;
    public int getSessionLevel() => run.data.activeLevel;
    public string getSessionLevelFilePath() => run.data.levelFilePath;
    /// <summary>
    /// The seed comes from run itself, while most of its neighbours read run.data.
    /// </summary>
    public int getSessionLevelSeed() => run.seed;
    public int GetSessionDifficulty() => run.data.difficultyLevel;
    public bool IsSessionStartedByCityMap() => run.data.startedByCityMap;
    public int getCurrentChapterNumber() => run.chapter;

    /// <summary>The current tournament; null in the campaign.</summary>
    public Tournament? getSessionTournament() => run.data.tournament;
    /// <summary>
    /// Passing null turns the session back into one without a live event, because
    /// isLiveEventSession tests this same field.
    /// </summary>
    public void setSessionLiveEvent(Tournament? tournament) => run.data.tournament = tournament;
    /// <summary>
    /// Worked out from the tournament and not stored, so it can't disagree with
    /// getSessionTournament.
    /// </summary>
    public bool isLiveEventSession() => run.data.tournament != null;

    /// <summary>
    /// Concerns the mission that keyOfMission names at the time of the call, so call it before
    /// another mission is chosen.
    /// </summary>
    public void ResetFailureCountInCurrentMission() => missions.ForgetLosses(keyOfMission);

    // Reports from play

    public void sessionStarted() => run.BeginPlay();

    /// <inheritdoc cref="MissionRun.CompleteObjective"/>
    public bool recordObjectiveComplete(int exp, int optionalObjectiveIndex) => run.CompleteObjective(exp, optionalObjectiveIndex);

    public void countAttackButtonUse() => run.data.attackButtonUse++;
    public void SetSpecialEventCustomReward(CustomReward? reward) => run.data.specialEventCustomReward = reward;
    public void increaseEarnedStars() => run.data.earnedStars++;
    /// <summary>
    /// Stores the share as given and doesn't compare it with the last one. After 0.4, passing 0.7
    /// would raise the value, so the caller must pass the lowest share itself.
    /// </summary>
    public void setLowestHealthPercentage(float share) => run.data.lowestPlayerHealthPercentage = share;
    public void SetPlayerHealthAtTheEndOfMission(float share) => run.data.finalPlayerHealthPercentage = share;
    public void IncreaseEnemySpawnCount() => run.data.enemySpawnCount++;
    /// <summary>
    /// Makes the figure a balance and not a total: after 3 increases and 1 decrease,
    /// GetSessionEnemySpawnCount returns 2.
    /// </summary>
    public void DecreaseEnemySpawnCount() => run.data.enemySpawnCount--;
    public void increaseSessionWeaponClipEmptiedCount() => run.data.tally.emptiedClips++;
    public void increaseSessionPlayerGotHitCount() => run.data.tally.hitsTaken++;
    public void setSessionCardsSkill(Skill card) => run.data.tally.cardKind = card;

    // What has happened

    public float getSessionLength() => run.seconds;
    /// <summary>
    /// An index outside the collection gives 0 and no exception: with uses of 2, 0 and 1, index 2
    /// gives 1, and index 3 or -1 gives 0. So 0 doesn't prove that the slot exists.
    /// </summary>
    public int getItemUsed(int skillIndex) => run.data.gearUses.ElementAtOrDefault(skillIndex);
    public bool isWithoutShootingFromGun() => run.data.withoutShootingFromGun;
    public int getEarnedStars() => run.data.earnedStars;
    public float getLowestHealthPercentage() => run.data.lowestPlayerHealthPercentage;
    public float finalPlayerHealthPercentage => run.data.finalPlayerHealthPercentage;
    public int GetSessionEnemySpawnCount() => run.data.enemySpawnCount;
    /// <summary>
    /// Belongs to the current mission. The revives that the player still owns are in
    /// getUsableRevives.
    /// </summary>
    public int getRevives() => run.data.tally.revives;
    public int getSessionWeaponClipEmptiedCount() => run.data.tally.emptiedClips;
    public int getSessionPlayerGotHitCount() => run.data.tally.hitsTaken;

    public int getSessionKillCount() => run.data.tally.kills;
    public int getSessionEnemiesKilledByMeleeWeapon() => run.data.tally.killsByBlade;
    public int getSessionEnemiesKilledByShootingWeapon() => run.data.tally.killsByGun;
    public int getSessionEnemiesKilledByGear() => run.data.tally.killsByGear;
    /// <summary>
    /// Returns the tally's dictionary without copying it here, so treat it as read-only: a change
    /// by the caller could alter the mission's figures.
    /// </summary>
    public SmartDictionary<string, int> getSessionEnemyKillCountBySourceStringId() => run.data.tally.killsBySource;
    public SmartDictionary<string, int> getSessionEnemyKillCountByGearBySourceStringId() => run.data.tally.gearKillsBySource;

    public int getSessionGemCount() => run.data.tally.gems;
    /// <summary>
    /// The tally keeps coins by source, and this and the next four methods pick one source each.
    /// None of them gives the sum, so a caller who wants several sources must add them up.
    /// </summary>
    public int getSessionEnemyCoins() => run.data.tally.CoinsOf(CoinsSources.SOURCE_ENEMY);
    public int getSessionMandatoryObjectivesCoins() => run.data.tally.CoinsOf(CoinsSources.SOURCE_MANDATORY_OBJECTIVE);
    public int getSessionOptionalObjectivesCoins() => run.data.tally.CoinsOf(CoinsSources.SOURCE_BONUS_OBJECTIVE);
    public int getSessionPlayTutorialCoins() => run.data.tally.CoinsOf(CoinsSources.TUTORIAL_CONTINUE);
    public int getSessionBoxCoins() => run.data.tally.CoinsOf(CoinsSources.BOX);
    public int getSessionBoxTickets() => run.data.tally.tickets;
    public int getSessionBoxCards() => run.data.tally.cards;
    public Skill? getSessionCardsSkill() => run.data.tally.cardKind;

    /// <summary>
    /// Experience from enemies is in the tally, while that from objectives is in two fields of
    /// run.data. The three must be added for the whole mission.
    /// </summary>
    public int getSessionEnemyXp() => run.data.tally.experience;
    public int getSessionMandatoryObjectivesXp() => run.data.mandatoryObjectivesXpAmount;
    public int getSessionOptionalObjectivesXp() => run.data.optionalObjectivesXpAmount;

    public bool isSessionBoxObtained(int boxIndex) => run.data.HasBox(boxIndex);
    public int getSessionBoxesObtainedCount() => run.data.boxesFound;
    public int getAttackButtonUse() => run.data.attackButtonUse;
    public CustomReward? GetSpecialEventCustomReward() => run.data.specialEventCustomReward;

    // How hard it is

    public void addOrChangeDifficultyMultiplier(MultiplierType multiplierType, object source, float multiplier, float duration) =>
        run.difficulty.Set(multiplierType, source, multiplier, duration);

    public void ClearAllMultipliersBesidesFirstOne() => run.difficulty.KeepOnlyMission();
    /// <summary>
    /// Derives the mission's factors from the tournament, so it needs one and is no way to clear
    /// them.
    /// </summary>
    public void setMultipliersForLiveEvent(Tournament tournament) => run.difficulty.SetMission(tournament);
    /// <summary>
    /// Static, since it depends on the string alone: a curve can be read without a profile or a
    /// running mission.
    /// </summary>
    public static Curve getAnimationCurveFromSwrveString(string swrveString) => DifficultyFactors.ReadCurve(swrveString);

    // The profile's totals

    public int getTotalDeaths() => Player.totalDeaths;
    /// <summary>
    /// Adds up over the life of the profile, while getSessionKillCount covers the current mission.
    /// </summary>
    public int getTotalKillCount() => Player.totalKills;
    public int getTotalMissionNo() => Player.totalMissionNo;
}
