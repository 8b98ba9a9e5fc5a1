using Grimsquad.Progression;

namespace Grimsquad.Shop;

/// <summary>The free coins for players from a rank on.</summary>
public readonly record struct FreeCoinsRewardScalling(int VantorLevel, int CoinsAmount);

/// <summary>Free coins: a daily gift for everybody, and coins for a film when the player has too few.</summary>
public static class FreeCoins
{
    /// <summary>Coins for a film when the player has too few.</summary>
    public const int ForFilm = 100;

    private const int FilmsADay = 5;

    private const string DayKey = "FreeCoins.Day", FilmsKey = "FreeCoins.Films";

    private static GameData game => GameData.Instance;
    private static Assortment goods => Assortment.current;
    private static long now => Utils.getSystemTimestamp();

    public static int amount
    {
        get
        {
            var rows = ReadRows();
            int rank = game.Player.level, row = rows.Count - 1;
            while (row > 0 && rows[row].VantorLevel > rank)
                row--;
            return rows[row].CoinsAmount;
        }
    }

    public static long secondsLeft => Math.Max(0, game.Player.shopFreeCoinsClaimTimestamp + Utils.DAY_IN_SECONDS - now);

    public static bool isReady => game.Player.shopFreeCoinsClaimTimestamp + Utils.DAY_IN_SECONDS < now;

    /// <summary>Whether a player with too few coins can watch a film for some.</summary>
    public static bool hasFilmForLack =>
        AdsManager.HasFilm(AdsPos.FreeCoin)
        && (Preferences.GetInt(DayKey) != today
            || Preferences.GetInt(FilmsKey) < FilmsADay);

    private static int today => (int)(now / Utils.DAY_IN_SECONDS);

    /// <summary>Claims the daily coins. Returns false if they aren't due.</summary>
    public static bool Claim()
    {
        if (!isReady)
            return false;
        int coins = amount;
        game.EditPlayer().shopFreeCoinsClaimTimestamp = now;
        game.EditPlayer().shopFreeCoinsClaimedCount++;
        PlayerReward.GrantAll([new PlayerRewardSC(coins)], "FreeCoins");
        SWRVE.SendEvent("shop.clickFreeCoins", new SWRVE.EventBuilder().AddParam("amount", coins));
        ShopManager.Instance?.TellOfChange();
        return true;
    }

    public static void PlayFilmForLack() => AdsManager.inst.PlayAds(AdsPos.FreeCoin, static () =>
    {
        Preferences.SetInt(FilmsKey, Preferences.GetInt(DayKey) == today ? Preferences.GetInt(FilmsKey) + 1 : 1);
        Preferences.SetInt(DayKey, today);
        PlayerReward.GrantAll([new PlayerRewardSC(ForFilm)], "FreeCoin");
    });

    private static IReadOnlyList<FreeCoinsRewardScalling> ReadRows()
    {
        var usual = goods.freeCoins;
        int[] ranks = SWRVE.GetResourceAttributeArray("FreeCoins", "VantorLevel", usual.Select(static row => row.VantorLevel).ToArray()),
            coins = SWRVE.GetResourceAttributeArray("FreeCoins", "CoinsAmount", usual.Select(static row => row.CoinsAmount).ToArray());
        return ranks.Length > 0 && ranks.Length == coins.Length
            ? [.. ranks.Zip(coins, static (rank, amount) => new FreeCoinsRewardScalling(rank, amount))] : usual;
    }
}
