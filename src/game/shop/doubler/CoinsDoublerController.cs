namespace Grimsquad.Shop;

/// <summary>
/// The coin doubler. Missions pay more coins for a while, then it pauses. Bought minutes extend the active time; a full pause follows.
/// </summary>
public static class CoinsDoublerController
{
    private static GameData game => GameData.Instance;
    private static long now => Utils.getSystemTimestamp();

    // In seconds.
    private static int doublingTime => Math.Max(1, SWRVE.GetResourceAttribute("CoinsDoubler", "DoublingTime", 600));
    private static int waitingTime => Math.Max(0, SWRVE.GetResourceAttribute("CoinsDoubler", "WaitingTime", 85800));

    /// <summary>Whether the first active time waits until the menu has introduced the doubler.</summary>
    public static bool isAboutToBegin =>
        IsFeatureEnabled() && game.unlocks.IsNew(Unlock.CoinDoubler) && game.Player.coinsDoublerLastSectorStartTimestamp == 0;

    /// <summary>The start of the current active time, or of the last one during a pause.</summary>
    private static long start
    {
        get => isAboutToBegin ? now : game.Player.coinsDoublerLastSectorStartTimestamp;
        set => game.EditPlayer().coinsDoublerLastSectorStartTimestamp = value;
    }

    private static long end => start + doublingTime + game.Player.coinsDoublerDoublingExtraTime;

    public static bool IsFeatureEnabled() =>
        SWRVE.GetResourceAttribute("CoinsDoubler", "Enabled", true) && game.unlocks.Has(Unlock.CoinDoubler);

    /// <summary>The minutes of a normal active time.</summary>
    public static int minutes => (doublingTime + 59) / 60;

    public static int GetMultiplier() => SWRVE.GetResourceAttribute("CoinsDoubler", "DoublingMultiplier", 2);

    public static bool IsDoubling()
    {
        if (!IsFeatureEnabled())
            return false;
        GoOn();
        return now < end;
    }

    /// <summary>Seconds until the active time or the pause ends.</summary>
    public static long SecondsLeft() => IsDoubling() ? end - now : Math.Max(0, end + waitingTime - now);

    /// <summary>Seconds until the next active time starts.</summary>
    public static long SecondsUntilNext() => IsDoubling() ? end + waitingTime - now : SecondsLeft();

    /// <summary>Extends the active time, or starts one of that length.</summary>
    public static bool AddDoublingExtraTime(int seconds)
    {
        if (!IsFeatureEnabled())
            return false;
        if (!IsDoubling())
            Begin(now - doublingTime);
        game.EditPlayer().coinsDoublerDoublingExtraTime += seconds;
        return true;
    }

    /// <summary>Starts a new active time at once.</summary>
    public static void ResetNowCmd()
    {
        Begin(now);
        game.savePlayerData(true);
    }

    /// <summary>Moves on to the current cycle. The next one starts when the pause ends, as the countdown says.</summary>
    private static void GoOn()
    {
        if (start == 0 || start > now)
        {
            start = now; // a corrected clock costs no bought minutes
            game.savePlayerData(true);
            return;
        }
        long next = end + waitingTime;
        if (now < next)
            return;
        Begin(now - (now - next) % (doublingTime + waitingTime));
        game.savePlayerData(true);
    }

    private static void Begin(long time)
    {
        start = time;
        game.EditPlayer().coinsDoublerDoublingExtraTime = 0;
    }
}
