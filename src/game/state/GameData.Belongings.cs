using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>What the player owns. The classes in "belongings" do the work.</summary>
public sealed partial class GameData
{
    // Coins and gems. The events tell the change, not the new balance.

    public event Action<int>? CoinsAmountChanged { add => _purse.coins.Changed += value; remove => _purse.coins.Changed -= value; }
    public event Action<int>? GemsAmountChanged { add => _purse.gems.Changed += value; remove => _purse.gems.Changed -= value; }

    /// <summary>The share by which enemies drop coins more often.</summary>
    public float CoinsDropRateBoost;

    public int getCoins() => _purse.coins.amount;
    public int getGems() => _purse.gems.amount;
    public int getTotalCollectedCoins() => _purse.coins.total;
    public int getSpendCoins() => _purse.coins.spent;
    public int getSpendGems() => _purse.gems.spent;
    public void spendCoins(int amount) => _purse.coins.Spend(amount);
    public void spendGems(int amount) => _purse.gems.Spend(amount);
    public void addCoins(int amount, string sourceWhere, bool sendCurrencyGivenEvent = true, Func<bool>? actionFuncCondition = null,
        bool saveProfileAutomatically = false) =>
        _purse.coins.Add(amount, sourceWhere, sendCurrencyGivenEvent, actionFuncCondition, saveProfileAutomatically);
    public void addGems(int amount, string sourceWhere, bool sendCurrencyGivenEvent = true, Func<bool>? actionFuncCondition = null,
        bool saveProfileAutomatically = false) =>
        _purse.gems.Add(amount, sourceWhere, sendCurrencyGivenEvent, actionFuncCondition, saveProfileAutomatically);

    // Keys

    public event Action<int>? KeysAAmountChanged { add => _purse.keysA.Changed += value; remove => _purse.keysA.Changed -= value; }
    public event Action<int>? KeysBAmountChanged { add => _purse.keysB.Changed += value; remove => _purse.keysB.Changed -= value; }
    public event Action<int>? KeysCAmountChanged { add => _purse.keysC.Changed += value; remove => _purse.keysC.Changed -= value; }

    public int getKeys(GameCurrency keysType) => _purse.KeysOf(keysType).amount;
    public int getSpendKeys(GameCurrency keyType) => _purse.KeysOf(keyType).spent;
    public void spendKeys(GameCurrency keyType, int amount) => _purse.FindKeys(keyType)?.Spend(amount);
    public void addKeys(GameCurrency keyType, int amount, string sourceWhere, bool sendCurrencyGivenEvent = true) =>
        _purse.FindKeys(keyType)?.Add(amount, sourceWhere, sendCurrencyGivenEvent);

    // Tickets, trophies, hunter points and revives

    public event Action<int>? SpecialEventTicketsAmountChanged { add => _purse.tickets.Changed += value; remove => _purse.tickets.Changed -= value; }
    public event Action<int>? EventTrophiesAmountChanged { add => _purse.trophies.Changed += value; remove => _purse.trophies.Changed -= value; }
    public event Action<int>? RevivesAmountChanged { add => _purse.RevivesChanged += value; remove => _purse.RevivesChanged -= value; }

    public int getSpecialEventTickets() => _purse.tickets.amount;
    public int GetEventTrophies() => _purse.trophies.amount;
    public int GetHunterPoints() => _purse.hunterPoints.amount;
    public int getUsableRevives() => Player.revivesToUse;
    public void spendSpecialEventTickets(int amount, Func<bool>? actionFuncCondition = null) => _purse.tickets.Spend(amount, actionFuncCondition);
    public void addSpecialEventTickets(int amount, string sourceWhere, bool sendCurrencyGivenEvent = true, Func<bool>? actionFuncCondition = null) =>
        _purse.tickets.Add(amount, sourceWhere, sendCurrencyGivenEvent, actionFuncCondition);
    public void addEventTrophies(int amount) => _purse.trophies.Add(amount);
    public void AddHunterPoints(int hunterPoints, string sourceWhere = "") => _purse.hunterPoints.Add(hunterPoints);
    public void AddUsableRevives(int amountToAdd) => _purse.AddRevives(amountToAdd);
    public void SpendUsableRevive() => _purse.SpendRevive();

    // Purchases that lack something. The arguments are the missing amounts.

    public event Action<int>? NotEnoughCoins;
    public event Action<int>? NotEnoughGems;
    public event Action<int, int, int>? NotEnoughKeys;
    public event Action? NotEnoughCurrencyPopupClosedWithAcceptAction;
    public event Action? NotEnoughCurrencyPopupClosedWithCancelAction;

    public void notEnoughCoinsForPurchase(int lackOfCoins) => NotEnoughCoins?.Invoke(lackOfCoins);
    public void notEnoughGemsForPurchase(int lackOfGems) => NotEnoughGems?.Invoke(lackOfGems);
    public void NotEnoughKeysForUse(int lackOfKeysA, int lackOfKeysB, int lackOfKeysC) => NotEnoughKeys?.Invoke(lackOfKeysA, lackOfKeysB, lackOfKeysC);
    public void NotEnoughCurrencyPopupClosedWithAccept() => NotEnoughCurrencyPopupClosedWithAcceptAction?.Invoke();
    public void NotEnoughCurrencyPopupClosedWithCancel() => NotEnoughCurrencyPopupClosedWithCancelAction?.Invoke();

    // Cards

    public event Action? TokensAdded { add => _cards.Added += value; remove => _cards.Added -= value; }
    public event Action? SkillUpgraded { add => _cards.Upgraded += value; remove => _cards.Upgraded -= value; }

    public int getTokenCount(string name) => _cards.CountOf(name);
    public void addTokens(string name, int count) => _cards.Add(name, count);
    public int getSkillLevel(string skillId) => _cards.LevelOf(skillId);
    public float getSkillValue(string skillId, int levelOffset = 0, SkillUpgradeType? upgradeType = null) =>
        _cards.ValueOf(skillId, levelOffset, upgradeType);
    public void increaseSkillLevel(string skillId, int addedLevelsAmount) => _cards.Upgrade(skillId, addedLevelsAmount);
    public List<string> GetBoughtSkillsIds() => Player.boughtSkillsIds;
    public void AddBoughtSkillId(string skillId) => _cards.Buy(skillId);
    public List<string> GetBoughtBeforeUnlockSkillsIds() => Player.boughtBeforeUnlockSkillsIds;
    public void AddBoughtBeforeUnlockSkillId(string skillId) => _cards.BuyBeforeUnlock(skillId);
    public int GetBoughtCardsCount() => Player.BoughtCardsCount;
    public void AddBoughtCardsCount(int count) => EditPlayer().BoughtCardsCount += count;
    public void SendSkillStatusEvent() => _cards.Report();

    // The character and the gear in use

    public event Action<CharacterIds>? SelectedCharacterChanged { add => _loadout.CharacterChanged += value; remove => _loadout.CharacterChanged -= value; }

    /// <summary>The share of extra health in missions, on top of the card's value.</summary>
    public float playerHPBoost;

    public CharacterIds getSelectedCharacterId() => Player.selectedCharacterId;
    public void setSelectedCharacterId(CharacterIds characterId) => _loadout.Select(characterId);
    public Skill getSelectedCharacterSkill() => _loadout.character.CharacterSkill;
    public float getSelectedCharacterSkillValue(SkillUpgradeType upgradeType) => _loadout.ValueOf(upgradeType);
    public WeaponSpecs getActiveWeapon() => _loadout.gun;
    public WeaponSpecs getActiveMeleeWeapon() => _loadout.blade;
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
    public CoinsValueAtPlayerLevel getCoinsValueFrequencies() => CoinDrops.At(Player.level);
    public int RankNotificationShownNumber { get => Player.rankNotificationShownNumber; set => EditPlayer().rankNotificationShownNumber = value; }

    /// <summary>The highest rank whose reward was claimed. It stays behind the level until the player claims.</summary>
    public int getPlayerProgressionClaimedLevelNumber() => Player.progressionClaimedRankNumber;
    public void increasePlayerProgressionClaimedLevelNumber() => EditPlayer().progressionClaimedRankNumber++;
    public void setPlayerProgressionClaimedLevelNumber(int progressionRankNumber) => EditPlayer().progressionClaimedRankNumber = progressionRankNumber;

    /// <summary>The level that unlocks live events.</summary>
    public int GetMinimumLevelForEvents() => SWRVE.GetResourceAttribute("Player", "minimumPlayerLevelForEvents", 7);
    public bool AreEventsUnlocked() => Player.level >= GetMinimumLevelForEvents();
}
