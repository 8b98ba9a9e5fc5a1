namespace Grimsquad.Progression;

/// <summary>A price in a currency of the game.</summary>
public readonly record struct Price(GameCurrency currency, int amount)
{
    private static GameData game => GameData.Instance;

    public static Price Coins(int amount) => new(GameCurrency.COINS, amount);

    public static Price Gems(int amount) => new(GameCurrency.GEMS, amount);

    public int missing => Math.Max(0, amount - balance.amount);

    public bool canBePaid => missing == 0;

    private Balance balance => game.purse.Of(currency);

    /// <summary>
    /// Pays the price and requests a save; callers grant the goods in the same frame. If the player has too little, it announces the
    /// missing amount and returns false.
    /// </summary>
    public bool TryPay()
    {
        if (!canBePaid)
        {
            TellWhatIsMissing();
            return false;
        }
        balance.Spend(amount);
        game.savePlayerData(isSync: true);
        return true;
    }

    private void TellWhatIsMissing()
    {
        switch (currency)
        {
            case GameCurrency.COINS: game.notEnoughCoinsForPurchase(missing); break;
            case GameCurrency.GEMS: game.notEnoughGemsForPurchase(missing); break;
            case GameCurrency.KEYS_A: game.NotEnoughKeysForUse(missing, 0, 0); break;
            case GameCurrency.KEYS_B: game.NotEnoughKeysForUse(0, missing, 0); break;
            case GameCurrency.KEYS_C: game.NotEnoughKeysForUse(0, 0, missing); break;
        }
    }
}
