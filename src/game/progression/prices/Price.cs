namespace Grimsquad.Progression;

/// <summary>A price in a currency of the game.</summary>
public readonly record struct Price(GameCurrency currency, int amount)
{
    public static Price Coins(int amount) => new(GameCurrency.COINS, amount);

    public static Price Gems(int amount) => new(GameCurrency.GEMS, amount);

    public int missing => Math.Max(0, amount - balance);

    public bool canBePaid => missing == 0;

    private int balance => currency switch
    {
        GameCurrency.COINS => GameData.Instance.getCoins(),
        GameCurrency.GEMS => GameData.Instance.getGems(),
        GameCurrency.EVENT_TICKETS => GameData.Instance.getSpecialEventTickets(),
        _ => GameData.Instance.getKeys(currency),
    };

    /// <summary>
    /// Pays the price and requests a save; callers grant the goods in the same frame. If the player has too little, it announces the
    /// missing amount and returns false.
    /// </summary>
    public bool TryPay()
    {
        var game = GameData.Instance;
        if (!canBePaid)
        {
            TellWhatIsMissing(game);
            return false;
        }
        switch (currency)
        {
            case GameCurrency.COINS: game.spendCoins(amount); break;
            case GameCurrency.GEMS: game.spendGems(amount); break;
            case GameCurrency.EVENT_TICKETS: game.spendSpecialEventTickets(amount); break;
            default: game.spendKeys(currency, amount); break;
        }
        game.savePlayerData(isSync: true);
        return true;
    }

    private void TellWhatIsMissing(GameData game)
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
