namespace Grimsquad.State;

/// <summary>
/// How much the player has of a currency. An addition that would overflow is dropped. Spending isn't checked: callers compare first and
/// announce what is missing.
/// </summary>
/// <param name="host">Runs the routines that wait to announce a change.</param>
/// <param name="balance">The balance in the profile.</param>
/// <param name="received">The total ever received, for currencies that count it.</param>
public sealed class Balance(ProfileStore profile, Component host, Balance.Field balance, Balance.Field? received = null)
{
    public delegate ref int Field(PlayerData player);

    /// <summary>The argument is the change, not the new balance.</summary>
    public event Action<int>? Changed;

    /// <summary>The currency's name in reports of income; null if there are none.</summary>
    public string? reportedAs { private get; init; }

    /// <summary>What the log says before an added amount, if it is logged.</summary>
    public string? loggedAs { private get; init; }

    public int amount => profile.Player == null ? 0 : balance(profile.Player);
    public int total => received!(profile.Player);
    public int spent => total - amount;

    /// <summary>Adds an amount. Listeners hear of it at once, or when the given condition becomes true.</summary>
    /// <param name="uploads">Whether the publisher receives the profile at the end of the frame.</param>
    public void Add(int added, string source = "", bool isReported = true, Func<bool>? tellsWhen = null, bool uploads = false)
    {
        if (profile.Player == null || added > 0 && amount > int.MaxValue - added)
            return;
        if (loggedAs != null)
            Debug.LogInfo($"{loggedAs} {added}");
        var player = profile.Edit();
        balance(player) += added;
        if (added > 0 && received != null)
            received(player) = (int)Math.Min((long)total + added, int.MaxValue);
        if (added > 0 && isReported && reportedAs != null)
            SWRVE.SendCurrencyGiven(reportedAs, added, source, player.highestCompletedLevelIndex + 1);
        Announce(added, tellsWhen);
        if (uploads)
            profile.Save(isSync: true);
    }

    public void Spend(int spent, Func<bool>? tellsWhen = null)
    {
        balance(profile.Edit()) -= spent;
        Announce(-spent, tellsWhen);
    }

    /// <summary>Notifies the current listeners once the condition is true.</summary>
    private void Announce(int change, Func<bool>? condition)
    {
        if (Changed is not { } listeners)
            return;
        if (condition == null)
            listeners(change);
        else
            host.StartRoutine(AnnounceOnce(condition, listeners, change));
    }

    private static IEnumerator<Wait?> AnnounceOnce(Func<bool> condition, Action<int> listeners, int change)
    {
        while (!condition())
            yield return null;
        listeners(change);
    }
}
