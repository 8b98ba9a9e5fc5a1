using System.Globalization;

namespace Grimsquad.Progression;

/// <summary>Two chests that cost nothing but patience. The more were opened, the longer the next one takes, up to a limit.</summary>
public static class FreeChests
{
    public const int Count = 2;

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
            return kept;
        }
    }

    public static bool IsReady(int slot) => all[slot].GetRemainingTime() <= 0;

    /// <summary>Puts the next chest in the place of one that is opened. What it holds still has to be granted before the frame ends.</summary>
    public static void Take(int slot)
    {
        chests[slot] = Create();
        GameData.Instance.savePlayerData(isSync: true);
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
