namespace Grimsquad.Shop;

/// <summary>
/// For some time, missions pay more coins. A time of doubling and one of waiting take turns on the game clock; more of the first can be
/// bought, and comes off the next wait.
/// </summary>
public static class CoinsDoublerController
{
    private static GameData game => GameData.Instance;
    private static long now => Utils.getSystemTimestamp();

    // In seconds
    private static int doublingTime => Math.Max(1, SWRVE.GetResourceAttribute("CoinsDoubler", "DoublingTime", 1800));
    private static int waitingTime => Math.Max(0, SWRVE.GetResourceAttribute("CoinsDoubler", "WaitingTime", 1800));

    /// <summary>When the present time of doubling began; the last one, while it rests.</summary>
    private static long start
    {
        get => game.GetCoinsDoublerLastSectorStartTimestamp();
        set => game.SetCoinsDoublerLastSectorStartTimestamp(value);
    }

    private static long end => start + doublingTime + game.GetCoinsDoublerDoublingExtraTime();

    public static bool IsFeatureEnabled() => SWRVE.GetResourceAttribute("CoinsDoubler", "Enabled", false);

    /// <summary>How long it lasts each day.</summary>
    public static int minutes => (doublingTime + 59) / 60;

    public static int GetMultiplier() => SWRVE.GetResourceAttribute("CoinsDoubler", "DoublingMultiplier", 2);

    public static bool IsDoubling()
    {
        if (!IsFeatureEnabled())
            return false;
        GoOn();
        return now < end;
    }

    /// <summary>Until the doubling or the waiting ends.</summary>
    public static long SecondsLeft() => IsDoubling() ? end - now : Math.Max(0, end + waitingTime - now);

    /// <summary>Until coins begin to count double again.</summary>
    public static long SecondsUntilNext() => IsDoubling() ? end + waitingTime - now : SecondsLeft();

    /// <summary>Makes the time of doubling longer, or begins one of just that length. Whoever calls it asks for a save.</summary>
    public static bool AddDoublingExtraTime(int seconds)
    {
        if (!IsFeatureEnabled())
            return false;
        if (!IsDoubling())
            Begin(now - doublingTime);
        game.SetCoinsDoublerDoublingExtraTime(game.GetCoinsDoublerDoublingExtraTime() + seconds);
        return true;
    }

    /// <summary>Begins a new time of doubling at once.</summary>
    public static void ResetNowCmd()
    {
        Begin(now);
        game.savePlayerData(true);
    }

    /// <summary>Finds the turn that now belongs to. Each begins as long after the one before as if nothing had been bought, less what was.</summary>
    private static void GoOn()
    {
        if (start == 0 || start > now)
        {
            start = now; // a clock that was set right takes nothing that was bought
            game.savePlayerData(true);
            return;
        }
        if (now < end + waitingTime)
            return;
        long first = start - game.GetCoinsDoublerDoublingExtraTime(), turn = doublingTime + waitingTime;
        long turns = (now - start + end - start + waitingTime) / turn - 1;
        Begin(first + turns * turn);
        game.savePlayerData(true);
    }

    private static void Begin(long time)
    {
        start = time;
        game.SetCoinsDoublerDoublingExtraTime(0);
    }
}
