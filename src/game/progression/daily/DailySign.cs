using Grimsquad.Content;

namespace Grimsquad.Progression;

/// <summary>The daily visits: one counts on each day of the publisher's clock. Every third fills a chest.</summary>
public static class DailySign
{
    /// <summary>Visits that fill the chest.</summary>
    public const int ChestDays = 3;

    private static readonly TimeSpan Zone = TimeSpan.FromHours(8);

    private static PlayerData player => GameData.Instance.Player;

    /// <summary>The place of the day that comes next in the calendar.</summary>
    public static int nextDay => player.signDay % Calendar.Days.Length;

    private static DateTime now => DateTime.UnixEpoch.AddMilliseconds(FennickServer.inst!.serverTime) + Zone;

    /// <summary>Kept in universal time: whoever travels neither loses a day nor has one twice.</summary>
    private static DateTime last => DateTime.FromFileTimeUtc(player.lastSignTime) + Zone;

    /// <summary>Nobody knows which day it is before the publisher has told the time.</summary>
    public static bool CanSign() =>
        FennickServer.inst is { serverTime: > 0 } && (player.signDay == 0 || last.Date != now.Date);

    /// <summary>Seconds until the next day begins.</summary>
    public static long SecondsToNextDay() => (long)(now.Date.AddDays(1) - now).TotalSeconds;

    /// <summary>Takes the day's reward, once or more, and counts the visit. Gives the chests that have to be opened now.</summary>
    public static List<TokenCurrencyChest> Sign(int multiplier)
    {
        if (!CanSign())
            return [];
        var day = Calendar.Days[nextDay];
        player.lastSignTime = (now - Zone).ToFileTimeUtc();
        player.dailyChestProgress = Math.Min(ChestDays, player.dailyChestProgress + 1);
        player.signDay++;
        return PlayerReward.GrantAll([day.ToReward(multiplier)], "DailySign");
    }

    /// <summary>What waits there: the day's reward, and the chest once it is full.</summary>
    public static int CountNews() => (CanSign() ? 1 : 0) + (player.dailyChestProgress >= ChestDays ? 1 : 0);

    /// <summary>Empties the chest that the visits have filled.</summary>
    public static List<TokenCurrencyChest> TakeChest()
    {
        if (player.dailyChestProgress < ChestDays)
            return [];
        player.dailyChestProgress = 0;
        GameData.Instance.savePlayerData(true);
        return [Chests.DailyChest];
    }
}
