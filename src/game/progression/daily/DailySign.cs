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

    /// <summary>Nobody knows which day it is before the publisher has told the time.</summary>
    public static bool CanSign() =>
        FennickServer.inst is { serverTime: > 0 } && (player.signDay == 0 || DateTime.FromFileTime(Math.Max(0, player.lastSignTime)).Date != now.Date);

    /// <summary>Seconds until the next day begins.</summary>
    public static long SecondsToNextDay() => (long)(now.Date.AddDays(1) - now).TotalSeconds;

    /// <summary>Takes the day's reward, once or more, and counts the visit. Gives the chests that have to be opened now.</summary>
    public static List<TokenCurrencyChest> Sign(int multiplier)
    {
        if (!CanSign())
            return [];
        var chests = Grant(Calendar.Days[nextDay], multiplier);
        player.lastSignTime = DateTime.SpecifyKind(now, DateTimeKind.Local).ToFileTime();
        player.dailyChestProgress = Math.Min(ChestDays, player.dailyChestProgress + 1);
        player.signDay++;
        GameData.Instance.savePlayerData(true);
        return chests;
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

    /// <summary>A chest of cards of one rarity. Each is a definition of its own.</summary>
    public static TokenCurrencyChest CardChest(CardLevel level, int count) => new("FreeChest")
    {
        IsNotShowingChest = true,
        CommonTokenFrequency = level == CardLevel.Normal ? 1 : 0,
        RareTokenFrequency = level == CardLevel.Rare ? 1 : 0,
        EpicTokenFrequency = level is CardLevel.Normal or CardLevel.Rare ? 0 : 1,
        RewardsScalling = [new ChestRewardScalling { VantorLevel = 1, DisplayedCardsAmount = Math.Min(count, 3), TotalTokenAmount = count }],
    };

    private static List<TokenCurrencyChest> Grant(DailyReward reward, int multiplier)
    {
        const string Source = "DailySign";
        var game = GameData.Instance;
        int amount = reward.count * multiplier;
        switch (reward.type)
        {
            case DailyRewardType.Coin:
                game.addCoins(amount, Source);
                break;
            case DailyRewardType.Gem:
                game.addGems(amount, Source);
                break;
            case DailyRewardType.Card:
                return [CardChest(reward.cardLevel, amount)];
            case DailyRewardType.Chest:
                return [.. Enumerable.Repeat(Chests.DailyChest, multiplier)];
            case DailyRewardType.Skill or DailyRewardType.Character when reward.card!.IsLocked():
                game.AddBoughtSkillId(reward.card.Id);
                game.AddBoughtBeforeUnlockSkillId(reward.card.Id);
                break;
            case DailyRewardType.Skill or DailyRewardType.Character:
                game.addTokens(reward.card!.Id, amount);
                break;
        }
        return [];
    }
}
