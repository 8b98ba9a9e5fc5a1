/*
 * Changes the player's balances and tells the game and the analytics about it. An addition goes
 * through one of the private Add helpers, and the report and notification follow only if the
 * helper accepted it, so a refused amount leaves no trace. Spending subtracts straight from the
 * balance and notifies with a negative change. Coins, gems and tickets can delay the notification
 * of an addition until a condition holds, but the balance has already changed by then. Of the
 * currency methods, only those that add coins or gems can save the profile, and only on request.
 */
namespace Grimsquad.State;

/// <summary>
/// Balances. An addition that would overflow is dropped. Spending isn't checked: callers compare first and announce what is missing.
/// </summary>
public sealed partial class GameData
{
    /// <summary>The share by which enemies drop coins more often.</summary>
    public float CoinsDropRateBoost;

    /// <summary>
    /// Turns the index into a mission number for the reports: index 4 is sent as mission 5.
    /// </summary>
    private int topMission => Player.highestCompletedLevelIndex + 1;

    public int getCoins() => Player.coins;
    public int getGems() => Player.gems;
    public int getTotalCollectedCoins() => Player.totalCoins;
    /// <summary>
    /// Derived instead of stored: with 500 received in total and a balance of 120, 380 were spent.
    /// This works because additions raise both fields while spending lowers only the balance.
    /// </summary>
    public int getSpendCoins() => Player.totalCoins - Player.coins;
    public int getSpendGems() => Player.totalGems - Player.gems;
    public int GetEventTrophies() => Player.eventTrophies;
    public int GetHunterPoints() => Player.hunterPoints;
    /// <summary>
    /// Answers 0 while there is no profile, whereas the neighbouring getters need one.
    /// </summary>
    public int getSpecialEventTickets() => Player?.specialEventTickets ?? 0;
    public int getUsableRevives() => Player.revivesToUse;

    /// <summary>Adds coins. Listeners hear of it at once, or when the given condition becomes true.</summary>
    public void addCoins(int amount, string sourceWhere, bool sendCurrencyGivenEvent = true, Func<bool>? actionFuncCondition = null,
        bool saveProfileAutomatically = false)
    {
        // The fields are passed by reference so that the helper changes both in place. If it
        // returns false, neither has changed.
        if (!Add(ref Player.coins, ref Player.totalCoins, amount))
            return;
        Debug.LogInfo($"addCoins {amount}");
        Report(SWRVE.Currency.SC, amount, sourceWhere, sendCurrencyGivenEvent);
        // The condition holds back only the notification. The save below doesn't wait for it, so
        // the coins are kept even if the condition never comes true.
        Announce(CoinsAmountChanged, amount, actionFuncCondition);
        if (saveProfileAutomatically)
            savePlayerData(true);
    }

    /// <inheritdoc cref="addCoins"/>
    public void addGems(int amount, string sourceWhere, bool sendCurrencyGivenEvent = true, Func<bool>? actionFuncCondition = null,
        bool saveProfileAutomatically = false)
    {
        if (!Add(ref Player.gems, ref Player.totalGems, amount))
            return;
        Report(SWRVE.Currency.HC, amount, sourceWhere, sendCurrencyGivenEvent);
        Announce(GemsAmountChanged, amount, actionFuncCondition);
        if (saveProfileAutomatically)
            savePlayerData(true);
    }

    public void spendCoins(int amount)
    {
        // The total must stay untouched here, or getSpendCoins would no longer count this amount.
        Player.coins -= amount;
        CoinsAmountChanged?.Invoke(-amount);
    }

    public void spendGems(int amount)
    {
        Player.gems -= amount;
        GemsAmountChanged?.Invoke(-amount);
    }

    public void addSpecialEventTickets(int amount, string sourceWhere, bool sendCurrencyGivenEvent = true, Func<bool>? actionFuncCondition = null)
    {
        // The null check has to come first, because taking a reference to a field of a missing
        // Player would throw.
        if (Player == null || !Add(ref Player.specialEventTickets, ref Player.totalSpecialEventTickets, amount))
            return;
        Report(SWRVE.Currency.SPECIAL_EVENT_TICKETS, amount, sourceWhere, sendCurrencyGivenEvent);
        Announce(SpecialEventTicketsAmountChanged, amount, actionFuncCondition);
    }

    public void spendSpecialEventTickets(int amount, Func<bool>? actionFuncCondition = null)
    {
        Player.specialEventTickets -= amount;
        Announce(SpecialEventTicketsAmountChanged, -amount, actionFuncCondition);
    }

    /// <summary>Adds keys of one of the three kinds. Other currencies are ignored.</summary>
    public void addKeys(GameCurrency keyType, int amount, string sourceWhere, bool sendCurrencyGivenEvent = true)
    {
        bool isAdded = keyType switch
        {
            GameCurrency.KEYS_A => Add(ref Player.keysA, ref Player.totalkeysA, amount),
            GameCurrency.KEYS_B => Add(ref Player.keysB, ref Player.totalkeysB, amount),
            GameCurrency.KEYS_C => Add(ref Player.keysC, ref Player.totalkeysC, amount),
            _ => false,
        };
        if (!isAdded)
            return;
        // Other currencies have already returned above, so the default case can only be KEYS_C.
        string name = keyType switch
        {
            GameCurrency.KEYS_A => SWRVE.Currency.KEYSA, GameCurrency.KEYS_B => SWRVE.Currency.KEYSB, _ => SWRVE.Currency.KEYSC,
        };
        Report(name, amount, sourceWhere, sendCurrencyGivenEvent);
        AnnounceKeys(keyType, amount);
    }

    /// <inheritdoc cref="addKeys"/>
    public void spendKeys(GameCurrency keyType, int amount)
    {
        switch (keyType)
        {
            case GameCurrency.KEYS_A: Player.keysA -= amount; break;
            case GameCurrency.KEYS_B: Player.keysB -= amount; break;
            case GameCurrency.KEYS_C: Player.keysC -= amount; break;
        }
        // For a currency that isn't a key, neither this switch nor the one in AnnounceKeys has a
        // match, so nothing changes and nobody is notified.
        AnnounceKeys(keyType, -amount);
    }

    /// <summary>
    /// Unlike addKeys and spendKeys, which ignore other currencies, reading one throws.
    /// </summary>
    public int getKeys(GameCurrency keysType) => keysType switch
    {
        GameCurrency.KEYS_A => Player.keysA,
        GameCurrency.KEYS_B => Player.keysB,
        GameCurrency.KEYS_C => Player.keysC,
        _ => throw new ArgumentOutOfRangeException(nameof(keysType), "Only Key Types Allowed"),
    };

    public int getSpendKeys(GameCurrency keyType) => keyType switch
    {
        GameCurrency.KEYS_A => Player.totalkeysA - Player.keysA,
        GameCurrency.KEYS_B => Player.totalkeysB - Player.keysB,
        GameCurrency.KEYS_C => Player.totalkeysC - Player.keysC,
        _ => throw new ArgumentOutOfRangeException(nameof(keyType), "Only Key Types Allowed"),
    };

    public void addEventTrophies(int amount)
    {
        if (Add(ref Player.eventTrophies, amount))
            EventTrophiesAmountChanged?.Invoke(amount);
    }

    public void AddHunterPoints(int hunterPoints, string sourceWhere = "") => Add(ref Player.hunterPoints, hunterPoints);

    public void AddUsableRevives(int amountToAdd)
    {
        if (!Add(ref Player.revivesToUse, amountToAdd))
            return;
        // With a limit of 5, holding 4 and adding 3 gives 5, while listeners receive the requested
        // 3. The limit must not be negative, or Math.Clamp throws.
        Player.revivesToUse = Math.Clamp(Player.revivesToUse, 0, SWRVE.GetResourceAttribute("Subscription", "MaxRevives", 5));
        RevivesAmountChanged?.Invoke(amountToAdd);
        SWRVE.SendEvent("revives.given", new SWRVE.EventBuilder().AddParam("amount", amountToAdd).AddParam("current", Player.revivesToUse));
    }

    public void SpendUsableRevive()
    {
        // The floor keeps the count at 0 when none are left.
        Player.revivesToUse = Math.Max(Player.revivesToUse - 1, 0);
        SWRVE.SendEvent("revives.use", new SWRVE.EventBuilder().AddParam("current", Player.revivesToUse));
        RevivesAmountChanged?.Invoke(-1);
    }

    /// <summary>Counts a revival in the mission, whether paid or free.</summary>
    public void recordRevive()
    {
        // Only the session's tally changes here; the stock of revives is lowered separately by
        // SpendUsableRevive.
        _sessionData.tally.revives++;
        PlayerRevived?.Invoke();
    }

    public void notEnoughCoinsForPurchase(int lackOfCoins) => NotEnoughCoins?.Invoke(lackOfCoins);
    public void notEnoughGemsForPurchase(int lackOfGems) => NotEnoughGems?.Invoke(lackOfGems);
    public void NotEnoughKeysForUse(int lackOfKeysA, int lackOfKeysB, int lackOfKeysC) =>
        NotEnoughKeys?.Invoke(lackOfKeysA, lackOfKeysB, lackOfKeysC);
    public void NotEnoughCurrencyPopupClosedWithAccept() => NotEnoughCurrencyPopupClosedWithAcceptAction?.Invoke();
    public void NotEnoughCurrencyPopupClosedWithCancel() => NotEnoughCurrencyPopupClosedWithCancelAction?.Invoke();

    private static bool Add(ref int balance, int amount)
    {
        // Comparing with the remaining room avoids computing a sum that could wrap: at a balance
        // of 2147483600, adding 100 is refused because only 47 still fit. Negative amounts skip
        // the test, since subtracting them from int.MaxValue would itself overflow.
        if (amount > 0 && balance > int.MaxValue - amount)
            return false;
        balance += amount;
        return true;
    }

    private static bool Add(ref int balance, ref int total, int amount)
    {
        if (!Add(ref balance, amount))
            return false;
        // Negative amounts lower the balance but not the total. The total is capped rather than
        // refused, and the sum is made as a long so that it can't wrap before the cap applies.
        if (amount > 0)
            total = (int)Math.Min((long)total + amount, int.MaxValue);
        return true;
    }

    private void Report(string currency, int amount, string sourceWhere, bool isWanted)
    {
        if (isWanted && amount > 0)
            SWRVE.SendCurrencyGiven(currency, amount, sourceWhere, topMission);
    }

    private void AnnounceKeys(GameCurrency keyType, int change)
    {
        switch (keyType)
        {
            case GameCurrency.KEYS_A: KeysAAmountChanged?.Invoke(change); break;
            case GameCurrency.KEYS_B: KeysBAmountChanged?.Invoke(change); break;
            case GameCurrency.KEYS_C: KeysCAmountChanged?.Invoke(change); break;
        }
    }

    /// <summary>Notifies the current listeners once the condition is true.</summary>
    private void Announce(Action<int>? listeners, int change, Func<bool>? condition)
    {
        // The delegate passed in is a snapshot: whoever subscribes during the wait isn't told, and
        // whoever unsubscribes is still called.
        if (listeners == null)
            return;
        if (condition == null)
            listeners(change);
        else
            StartRoutine(AnnounceOnce(condition, listeners, change));
    }

    private static IEnumerator<Wait?> AnnounceOnce(Func<bool> condition, Action<int> listeners, int change)
    {
        // The condition is tested before the first wait, so one that already holds causes no
        // further delay.
        while (!condition())
            yield return null;
        listeners(change);
    }
}
