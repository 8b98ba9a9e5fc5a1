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

    public Balance KeysOf(GameCurrency kind) =>
        FindKeys(kind) ?? throw new ArgumentOutOfRangeException(nameof(kind), "Only Key Types Allowed");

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
