using System.Runtime.CompilerServices;

namespace Grimsquad.State;

/// <summary>Keeps everything that the player can spend.</summary>
/// <param name="host">Runs the routines of the balances.</param>
public sealed class Purse(ProfileStore profile, Component host)
{
    public readonly Balance coins = new(profile, host, static player => ref player.coins, static player => ref player.totalCoins)
        { reportedAs = SWRVE.Currency.SC, loggedAs = "addCoins" };

    public readonly Balance gems = new(profile, host, static player => ref player.gems, static player => ref player.totalGems)
        { reportedAs = SWRVE.Currency.HC };

    public readonly Balance keysA = new(profile, host, static player => ref player.keysA, static player => ref player.totalkeysA)
        { reportedAs = SWRVE.Currency.KEYSA };

    public readonly Balance keysB = new(profile, host, static player => ref player.keysB, static player => ref player.totalkeysB)
        { reportedAs = SWRVE.Currency.KEYSB };

    public readonly Balance keysC = new(profile, host, static player => ref player.keysC, static player => ref player.totalkeysC)
        { reportedAs = SWRVE.Currency.KEYSC };

    /// <summary>Tickets for the special event.</summary>
    public readonly Balance tickets =
        new(profile, host, static player => ref player.specialEventTickets, static player => ref player.totalSpecialEventTickets)
            { reportedAs = SWRVE.Currency.SPECIAL_EVENT_TICKETS };

    public readonly Balance trophies = new(profile, host, static player => ref player.eventTrophies);
    public readonly Balance hunterPoints = new(profile, host, static player => ref player.hunterPoints);

    /// <summary>The argument is the change.</summary>
    public event Action<int>? RevivesChanged;

    /// <summary>The balance of a currency, such as coins or a kind of keys.</summary>
    public Balance Of(GameCurrency currency) => currency switch
    {
        GameCurrency.COINS => coins,
        GameCurrency.GEMS => gems,
        GameCurrency.EVENT_TICKETS => tickets,
        _ => KeysOf(currency),
    };

    /// <summary>The keys of a kind; null for other currencies.</summary>
    public Balance? FindKeys(GameCurrency kind) => kind switch
    {
        GameCurrency.KEYS_A => keysA,
        GameCurrency.KEYS_B => keysB,
        GameCurrency.KEYS_C => keysC,
        _ => null,
    };

    /// <param name="name">The caller's own name of the kind, for the error.</param>
    public Balance KeysOf(GameCurrency kind, [CallerArgumentExpression(nameof(kind))] string name = "") =>
        FindKeys(kind) ?? throw new ArgumentOutOfRangeException(name, "Only Key Types Allowed");

    public int revives => profile.Player.revivesToUse;

    /// <summary>Adds revives, up to the largest number that a player can have.</summary>
    public void AddRevives(int added)
    {
        int before = profile.Player.revivesToUse;
        if (added > 0 && before > int.MaxValue - added)
            return;
        int most = SWRVE.GetResourceAttribute("Subscription", "MaxRevives", 5);
        int revives = profile.Edit().revivesToUse = Math.Clamp(before + added, 0, most);
        RevivesChanged?.Invoke(added);
        SWRVE.SendEvent("revives.given", new SWRVE.EventBuilder().AddParam("amount", added).AddParam("current", revives));
    }

    public void SpendRevive()
    {
        int left = profile.Edit().revivesToUse = Math.Max(profile.Player.revivesToUse - 1, 0);
        SWRVE.SendEvent("revives.use", new SWRVE.EventBuilder().AddParam("current", left));
        RevivesChanged?.Invoke(-1);
    }
}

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
