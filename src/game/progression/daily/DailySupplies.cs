namespace Grimsquad.Progression;

/// <summary>Daily visits. The publisher's clock determines the day. Every third visit fills a chest.</summary>
public static class DailySupplies
{
    /// <summary>The number of visits that fill the chest.</summary>
    public const int ChestDays = 3;

    private static readonly TimeSpan Zone = TimeSpan.FromHours(8);

    private static GameData game => GameData.Instance;

    private static PlayerData player => game.Player;

    /// <summary>The rewards for the visits, which start again after the last one. The content sets them.</summary>
    public static IReadOnlyList<DailyReward> calendar { get; set; } = [];

    /// <summary>The calendar index of the next visit.</summary>
    public static int nextDay => player.signDay % calendar.Count;

    private static DateTime now => DateTime.UnixEpoch.AddMilliseconds(FennickServer.inst!.serverTime) + Zone;

    /// <summary>The last visit. It is stored in universal time, so that travelling doesn't change the days.</summary>
    private static DateTime last => DateTime.FromFileTimeUtc(player.lastSignTime) + Zone;

    /// <summary>Whether today's reward is due. It needs the publisher's time.</summary>
    public static bool CanTake() =>
        FennickServer.inst is { serverTime: > 0 } && (player.signDay == 0 || last.Date != now.Date);

    /// <summary>When the next day begins, on the player's clock.</summary>
    public static DateTime nextDayBegins => (now.Date.AddDays(1) - Zone).ToLocalTime();

    /// <summary>Claims the day's reward, possibly multiplied, and counts the visit. Returns the chests to open.</summary>
    public static List<TokenCurrencyChest> Take(int multiplier)
    {
        if (!CanTake())
            return [];
        var day = calendar[nextDay];
        var player = game.EditPlayer();
        player.lastSignTime = (now - Zone).ToFileTimeUtc();
        player.dailyChestProgress = Math.Min(ChestDays, player.dailyChestProgress + 1);
        player.signDay++;
        return PlayerReward.GrantAll([day.ToReward(multiplier)], "DailySign");
    }

    /// <summary>The number of waiting rewards: today's and the full chest.</summary>
    public static int CountNews() => (CanTake() ? 1 : 0) + (player.dailyChestProgress >= ChestDays ? 1 : 0);

    /// <summary>Empties the full chest.</summary>
    public static List<TokenCurrencyChest> TakeChest()
    {
        if (player.dailyChestProgress < ChestDays)
            return [];
        game.EditPlayer().dailyChestProgress = 0;
        game.savePlayerData(true);
        return [ChestsConfig.Load(DailyReward.Chest)!];
    }
}
