namespace Grimsquad.Combat;

/// <summary>Gives out coins and gems. They count for the mission, whose results add them to the player's balance.</summary>
public static class Collectibles
{
    private static readonly (PoolIds pool, int value)[] Coins =
        [(PoolIds.POOLED_COLLECTIBLE_COIN_LARGE, 10), (PoolIds.POOLED_COLLECTIBLE_COIN_MEDIUM, 5),
            (PoolIds.POOLED_COLLECTIBLE_COIN_SMALL, 1)];

    /// <summary>Number of coins of each kind in the last draw.</summary>
    private static readonly int[] _drawn = new int[Coins.Length];

    private static GameData game => GameData.Instance;

    /// <summary>Drops coins or gems that fly to the player. Returns their value.</summary>
    /// <param name="landing">The place around which they land; null is where they come from.</param>
    public static int Drop(GameCurrency currency, int count, CoinsSources source, Vector3 place, Vector3? landing = null)
    {
        var ground = landing ?? place;
        if (currency == GameCurrency.GEMS)
        {
            for (int i = 0; i < count; i++)
                Toss(PoolIds.POOLED_COLLECTIBLE_GEM, 1, currency, source, place, ground);
            return count;
        }
        int worth = DrawCoins(count, source);
        for (int kind = 0; kind < Coins.Length; kind++)
        {
            for (int i = 0; i < _drawn[kind]; i++)
                Toss(Coins[kind].pool, Coins[kind].value, currency, source, place, ground);
        }
        return worth;
    }

    /// <summary>Counts coins or gems without showing any. Returns their value.</summary>
    public static int Give(GameCurrency currency, int count, CoinsSources source)
    {
        int worth = currency == GameCurrency.COINS ? DrawCoins(count, source) : count;
        game.recordCollectible(currency, worth, source);
        return worth;
    }

    /// <summary>Draws coins by the frequencies of the player's rank. Returns their value.</summary>
    private static int DrawCoins(int count, CoinsSources source)
    {
        var (_, small, medium, large) = game.getCoinsValueFrequencies();
        Array.Clear(_drawn);
        int drawn = 0;
        for (int i = 0; i < count; i++)
        {
            float draw = Chance.value * (small + medium + large);
            int kind = draw < small ? 2 : draw < small + medium ? 1 : 0;
            _drawn[kind]++;
            drawn += Coins[kind].value;
        }
        float change = drawn * Multiplier(source) - drawn;
        int worth = drawn + (int)change;
        if (worth < drawn)
            Array.Clear(_drawn);
        int missing = worth < drawn ? worth : worth - drawn;
        for (int kind = 0; kind < Coins.Length; kind++)
        {
            _drawn[kind] += missing / Coins[kind].value;
            missing %= Coins[kind].value;
        }
        return worth;
    }

    private static float Multiplier(CoinsSources source) => source switch
    {
        CoinsSources.SOURCE_MANDATORY_OBJECTIVE or CoinsSources.SOURCE_BONUS_OBJECTIVE =>
            SWRVE.GetResourceAttribute("Gameplay", "CoinsMultiplierForObjectives", 1f),
        CoinsSources.SOURCE_ENEMY => SWRVE.GetResourceAttribute("Gameplay", "CoinsMultiplierForEnemies", 1f),
        _ => 1,
    };

    private static void Toss(PoolIds pool, int value, GameCurrency currency, CoinsSources source, Vector3 place, Vector3 ground)
    {
        if (PoolConfig.Take(pool)?.Get<CollectibleHandler>() is { } collectible)
            collectible.Toss(place, ground, currency, value, source);
        else
            game.recordCollectible(currency, value, source);
    }
}
