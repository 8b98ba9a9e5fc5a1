using System.Globalization;

namespace Grimsquad.Progression;

/// <summary>Two chests that cost nothing but patience. The more were opened, the longer the next one takes, up to a limit.</summary>
public static class FreeChests
{
    public const int Count = PlayerData.NUMBER_OF_FREE_CHESTS;

    /// <summary>By which the publisher knows them, both together.</summary>
    private const int PublishersSlot = 1;

    private const int LongestWait = Utils.DAY_IN_SECONDS;

    private const string DefaultMinutes = "5,15,30,60,240";

    /// <summary>Where each stands; the first of a new player are ready at once.</summary>
    public static IReadOnlyList<FreeChestData> all => chests;

    private static List<FreeChestData> chests
    {
        get
        {
            var kept = GameData.Instance.GetFreeChests();
            if (kept.Count < Count)
            {
                kept.Clear();
                kept.AddRange([Create(), Create()]);
                GameData.Instance.savePlayerData(isSync: true);
            }
            Refresh(kept);
            return kept;
        }
    }

    /// <summary>Asks the publisher when the next one is ready. He alone decides; if he is silent, it stays as it was.</summary>
    /// <param name="onRefused">Runs in place of the other when he refuses, or names no time. Without it a refusal with a time tells the time, too.</param>
    public static void Ask(Action onAnswered, Action? onRefused = null) => AskPublisher(wasTaken: false, onAnswered, onRefused);

    public static bool IsReady(int slot) => all[slot].GetRemainingTime() <= 0;

    /// <summary>Puts the next chest in the place of one that is opened. What it holds still has to be granted before the frame ends.</summary>
    public static void Take(int slot)
    {
        chests[slot].isOpened = true;
        Refresh(chests);
        AskPublisher(wasTaken: true, static () => { }, null);
    }

    /// <summary>Another one comes in the place of each that was opened.</summary>
    private static void Refresh(List<FreeChestData> kept)
    {
        for (int i = 0; i < Count; i++)
        {
            if (!kept[i].isOpened)
                continue;
            kept[i] = Create();
            GameData.Instance.savePlayerData(isSync: true);
        }
    }

    /// <summary>The next chest takes over the publisher's time, and no other is ready before it.</summary>
    private static void Follow(long seconds)
    {
        long now = Utils.getSystemTimestamp();
        var next = chests.MinBy(static chest => chest.openTimestamp)!;
        if (Math.Max(0, next.GetRemainingTime()) == seconds)
            return;
        next.openTimestamp = now + seconds;
        chests.ForEach(chest => chest.openTimestamp = Math.Max(chest.openTimestamp, next.openTimestamp));
        GameData.Instance.savePlayerData(isSync: false);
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
            if (answer.ret != 0 && onRefused != null || !long.TryParse(answer.data, NumberStyles.None, CultureInfo.InvariantCulture, out long seconds))
            {
                Debug.LogTrouble($"The publisher doesn't say when a free chest is ready: {answer.msg}");
                (onRefused ?? onAnswered)();
                return;
            }
            Follow(Math.Min(seconds, LongestWait));
            onAnswered();
        }, onAnswered);
    }

    /// <summary>How long the next chest takes when so many were there before, in seconds.</summary>
    public static int GetTimeInterval(int before)
    {
        int[] minutes = [.. SWRVE.GetResourceAttribute("FreeChests", "SpawnTimes", DefaultMinutes).Split(',').Select(Parse).Where(static parsed => parsed >= 0)];
        if (minutes.Length == 0)
            minutes = [.. DefaultMinutes.Split(',').Select(Parse)];
        return minutes[Math.Min(before, minutes.Length - 1)] * 60;

        static int Parse(string text) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int parsed) ? parsed : -1;
    }

    private static FreeChestData Create()
    {
        var game = GameData.Instance;
        var chest = new FreeChestData { openTimestamp = Utils.getSystemTimestamp() + GetTimeInterval(game.GetTotalFreeChests()) };
        game.IncreaseTotalFreeChests();
        return chest;
    }
}
