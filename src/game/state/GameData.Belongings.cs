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
}
