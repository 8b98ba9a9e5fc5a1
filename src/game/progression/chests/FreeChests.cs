using System.Globalization;

namespace Grimsquad.Progression;

/// <summary>Two free chests. Waiting times grow with the number of opened chests, up to a limit.</summary>
public static class FreeChests
{
    public const int Count = PlayerData.NUMBER_OF_FREE_CHESTS;

    /// <summary>The publisher's number for both chests.</summary>
    private const int PublishersSlot = 1;

    private const int LongestWait = Utils.DAY_IN_SECONDS;

    private static GameData game => GameData.Instance;

    /// <summary>The chests' states. A new player's first chests are ready at once.</summary>
    public static IReadOnlyList<FreeChestData> all => chests;

    private static List<FreeChestData> chests
    {
        get
        {
            var kept = game.Player.freeChests;
            if (kept.Count < Count)
            {
                kept = game.EditPlayer().freeChests = [Create(), Create()];
                game.savePlayerData(isSync: true);
            }
            for (int i = 0; i < Count; i++)
            {
                if (kept[i].isOpened)
                    Replace(kept, i);
            }
            return kept;
        }
    }

    /// <summary>Asks the publisher when the next chest is ready. Without an answer nothing changes.</summary>
    /// <param name="onRefused">Runs instead of <paramref name="onAnswered"/> if the publisher refuses or sends no time.</param>
    public static void Ask(Action onAnswered, Action? onRefused = null) => AskPublisher(wasTaken: false, onAnswered, onRefused);

    public static bool IsReady(int slot) => all[slot].GetRemainingTime() <= 0;

    /// <summary>Replaces an opened chest by the next one. Callers grant its contents in the same frame.</summary>
    public static void Take(int slot)
    {
        Replace(chests, slot);
        AskPublisher(wasTaken: true, static () => { }, null);
    }

    private static void Replace(List<FreeChestData> kept, int slot)
    {
        kept[slot] = Create();
        game.savePlayerData(isSync: true);
    }

    /// <summary>Applies the publisher's time to the next chest. No other chest is ready earlier.</summary>
    private static void Follow(long seconds)
    {
        long now = Utils.getSystemTimestamp();
        var next = chests.MinBy(static chest => chest.openTimestamp)!;
        if (Math.Max(0, next.GetRemainingTime()) == seconds)
            return;
        next.openTimestamp = now + seconds;
        foreach (var chest in game.EditPlayer().freeChests)
            chest.openTimestamp = Math.Max(chest.openTimestamp, next.openTimestamp);
    }

    private static void AskPublisher(bool wasTaken, Action onAnswered, Action? onRefused)
    {
        if (FennickServer.inst is not { } publisher)
        {
            onAnswered();
            return;
        }
        publisher.RefreshShopTime(DailyRewardType.Chest, PublishersSlot, wasTaken, answer =>
        {
            if (answer.ret != 0 && onRefused != null)
            {
                Debug.LogError($"The publisher refuses a free chest: {answer.msg}");
                onRefused();
            }
            else if (long.TryParse(answer.data, NumberStyles.None, CultureInfo.InvariantCulture, out long seconds))
            {
                Follow(Math.Min(seconds, LongestWait));
                onAnswered();
            }
            else
            {
                Debug.LogWarning($"The publisher doesn't say when a free chest is ready: {answer.msg}");
                (onRefused ?? onAnswered)();
            }
        }, onAnswered);
    }

    private static FreeChestData Create()
    {
        int wait = FreeChestData.GetTimeInterval(game.Player.totalFreeChests);
        var chest = new FreeChestData { openTimestamp = Utils.getSystemTimestamp() + wait };
        game.EditPlayer().totalFreeChests++;
        return chest;
    }
}
