using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Events;

/// <summary>
/// The chest that takes keys of three kinds, one from each tournament. Each one that is opened makes the next take more, until the week
/// ends.
/// </summary>
public static class KeyChest
{
    public static readonly IReadOnlyList<GameCurrency> Kinds = [GameCurrency.KEYS_A, GameCurrency.KEYS_B, GameCurrency.KEYS_C];

    /// <summary>How many chests there are said to be when a week begins, and how few at its end.</summary>
    public const int InAWeek = 10_000;
    private const int LeastLeft = 300;

    private static readonly int[] Usual = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10];

    private static GameData game => GameData.Instance;

    public static int level => game.getLiveEventChestLevel();

    public static bool isReady => keysToGo == 0;

    /// <summary>How many keys are missing, of all kinds together.</summary>
    public static int keysToGo
    {
        get
        {
            int missing = 0;
            foreach (var kind in Kinds)
                missing += Math.Max(0, Required(kind) - game.getKeys(kind));
            return missing;
        }
    }

    /// <summary>What is in it. Behind the tenth it grows.</summary>
    public static TokenCurrencyChest contents
    {
        get
        {
            var chest = Chests.KeyChest.Copy();
            chest.SetRewardsMultiplier(level - 8);
            return chest;
        }
    }

    /// <summary>How many are said to be left of the week's chests. It only follows the clock and stands for nothing, so the game ships without it.</summary>
    public static int? chestsLeft
    {
        get
        {
            if (!SWRVE.GetResourceAttribute("Features", "KeyChestsLeft", true))
                return null;
            double share = Math.Clamp((EventCalendar.EndOf(EventCalendar.week) - Utils.getSystemTimestamp()) / (double)EventCalendar.WeekLength, 0, 1);
            return (int)(float.Lerp(LeastLeft, InAWeek, (float)share) - level);
        }
    }

    /// <summary>How many keys of a kind it takes; 0 if that kind isn't asked for.</summary>
    public static int Required(GameCurrency kind) => Required(kind, level);

    public static int Required(GameCurrency kind, int level)
    {
        int[] steps = SWRVE.GetResourceAttributeArray("LiveEventKeyChest_1", $"Keys{"ABC"[kind - GameCurrency.KEYS_A]}", Usual);
        if (steps.Length == 0)
            steps = Usual;
        // Behind the last step the difference between the last two comes again and again.
        int last = steps.Length - 1, growth = last > 0 ? steps[last] - steps[last - 1] : 0;
        return Math.Max(0, steps[Math.Min(level, last)] + Math.Max(0, level - last) * growth);
    }

    /// <summary>Takes the keys for the chest, which has to be opened in the same frame. Nothing happens while some are missing.</summary>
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
        game.increaseLiveEventChestLevel();
        game.savePlayerData(isSync: true);
        return chest;
    }
}
