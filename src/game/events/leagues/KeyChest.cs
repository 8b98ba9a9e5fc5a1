using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Events;

/// <summary>
/// The chest that takes three kinds of keys, one from each tournament. Each opened chest makes the next one take more, until the week ends.
/// </summary>
public static class KeyChest
{
    public static readonly IReadOnlyList<GameCurrency> Kinds = [GameCurrency.KEYS_A, GameCurrency.KEYS_B, GameCurrency.KEYS_C];

    /// <summary>The number of chests that is shown at the start of a week, and at its end.</summary>
    public const int InAWeek = 10_000;
    private const int LeastLeft = 300;

    private static readonly int[] Usual = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10];

    private static GameData game => GameData.Instance;

    public static int level => game.Player.liveEventChestLevel;

    public static bool isReady => keysToGo == 0;

    /// <summary>The number of chests that the keys open, one after the other.</summary>
    public static int CountReady()
    {
        const int Most = 99;
        Span<int> left = [.. Kinds.Select(static kind => game.purse.KeysOf(kind).amount)];
        for (int chest = 0; chest < Most; chest++)
        {
            for (int i = 0; i < left.Length; i++)
            {
                if ((left[i] -= Required(Kinds[i], level + chest)) < 0)
                    return chest;
            }
        }
        return Most;
    }

    /// <summary>The number of missing keys of all kinds.</summary>
    public static int keysToGo
    {
        get
        {
            int missing = 0;
            foreach (var kind in Kinds)
                missing += Math.Max(0, Required(kind) - game.purse.KeysOf(kind).amount);
            return missing;
        }
    }

    /// <summary>The content of the chest, which grows after the tenth.</summary>
    public static TokenCurrencyChest contents
    {
        get
        {
            var chest = Chests.KeyChest.Copy();
            chest.SetRewardsMultiplier(level - 8);
            return chest;
        }
    }

    /// <summary>
    /// The number of chests left this week that is shown. It only follows the clock and means nothing, so it is hidden unless settings show it.
    /// </summary>
    public static int? chestsLeft
    {
        get
        {
            if (!SWRVE.GetResourceAttribute("Features", "KeyChestsLeft", false))
                return null;
            long left = EventCalendar.EndOf(EventCalendar.week) - Utils.getSystemTimestamp();
            double share = Math.Clamp(left / (double)EventCalendar.WeekLength, 0, 1);
            return (int)(float.Lerp(LeastLeft, InAWeek, (float)share) - level);
        }
    }

    /// <summary>Returns how many keys of a kind the chest takes; 0 if it doesn't take that kind.</summary>
    public static int Required(GameCurrency kind) => Required(kind, level);

    public static int Required(GameCurrency kind, int level)
    {
        int[] steps = SWRVE.GetResourceAttributeArray("LiveEventKeyChest_1", $"Keys{"ABC"[kind - GameCurrency.KEYS_A]}", Usual);
        if (steps.Length == 0)
            steps = Usual;
        // After the last step, the difference between the last two repeats.
        int last = steps.Length - 1, growth = last > 0 ? steps[last] - steps[last - 1] : 0;
        return Math.Max(0, steps[Math.Min(level, last)] + Math.Max(0, level - last) * growth);
    }

    /// <summary>
    /// Spends the keys and returns the chest, which must be opened in the same frame. Returns null while keys are missing.
    /// </summary>
    public static TokenCurrencyChest? Unlock()
    {
        if (!isReady)
            return null;
        var chest = contents;
        foreach (var kind in Kinds)
        {
            if (Required(kind) is > 0 and var keys)
                game.spendKeys(kind, keys);
        }
        game.EditPlayer().liveEventChestLevel++;
        game.savePlayerData(isSync: true);
        return chest;
    }
}
