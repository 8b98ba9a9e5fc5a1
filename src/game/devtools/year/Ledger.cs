using System.Globalization;

namespace Grimsquad.Devtools;

/// <summary>Books what every source gave, as the game reports it, and finds what came or went without a reason.</summary>
internal sealed class Ledger : IDisposable
{
    private readonly Dictionary<string, long> _given = [];

    public Ledger() => SWRVE.reported += Book;

    /// <summary>What each source has given: how often, and how much.</summary>
    public SortedDictionary<string, (int times, long amount)> sources { get; } = [];

    public void Dispose() => SWRVE.reported -= Book;

    public long Total(string currency) => _given.GetValueOrDefault(currency);

    /// <summary>How often a source gave the currency that it gave most often. All whose names hold the same word are one.</summary>
    public int CountMost(string source) => sources.Where(entry => entry.Key.Split(' ')[0] is var name && (name == source || source == "Tournament" && name.Contains(source, StringComparison.Ordinal)))
        .GroupBy(static entry => entry.Key.Split(' ')[1]).Select(static currency => currency.Sum(static entry => entry.Value.times)).DefaultIfEmpty().Max();

    /// <summary>Names what the profile holds beside what was booked.</summary>
    public IEnumerable<string> FindDifferences(PlayerData player) => new (string currency, int total, int held)[]
    {
        (SWRVE.Currency.SC, player.totalCoins, player.coins), (SWRVE.Currency.HC, player.totalGems, player.gems), (SWRVE.Currency.KEYSA, player.totalkeysA, player.keysA),
        (SWRVE.Currency.KEYSB, player.totalkeysB, player.keysB), (SWRVE.Currency.KEYSC, player.totalkeysC, player.keysC),
        (SWRVE.Currency.SPECIAL_EVENT_TICKETS, player.totalSpecialEventTickets, player.specialEventTickets),
    }.Where(entry => entry.total != Total(entry.currency) || entry.held < 0)
        .Select(entry => $"{entry.currency}: {entry.total} came in, {Total(entry.currency)} of them with a reason; {entry.held} are left");

    /// <summary>Takes the profile's word for what came before.</summary>
    public void Open(PlayerData player) => (_given[SWRVE.Currency.SC], _given[SWRVE.Currency.HC], _given[SWRVE.Currency.KEYSA], _given[SWRVE.Currency.KEYSB], _given[SWRVE.Currency.KEYSC],
        _given[SWRVE.Currency.SPECIAL_EVENT_TICKETS]) = (player.totalCoins, player.totalGems, player.totalkeysA, player.totalkeysB, player.totalkeysC, player.totalSpecialEventTickets);

    private void Book(string name, IReadOnlyDictionary<string, string> report)
    {
        if (name != "economy.currencyGiven")
            return;
        string currency = report["currency"], source = $"{report["source"]} {currency}";
        long amount = (long)double.Parse(report["amount"], CultureInfo.InvariantCulture);
        _given[currency] = Total(currency) + amount;
        var (times, before) = sources.GetValueOrDefault(source);
        sources[source] = (times + 1, before + amount);
    }
}
