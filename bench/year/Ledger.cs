using System.Globalization;
using Grimsquad.Services;

namespace Grimsquad.Bench;

/// <summary>Records what each source gives, as reported by the game, and finds currency that came or went without a reason.</summary>
internal sealed class Ledger : IDisposable
{
    private readonly Dictionary<string, long> _given = [];

    public Ledger() => SWRVE.reported += OnReported;

    /// <summary>How often each source gave something, and how much in all.</summary>
    public SortedDictionary<string, (int times, long amount)> sources { get; } = [];

    public void Dispose() => SWRVE.reported -= OnReported;

    public long Total(string currency) => _given.GetValueOrDefault(currency);

    /// <summary>How often a source gave its most frequent currency. All sources with "Tournament" in their name count as one.</summary>
    public int CountMost(string source) => sources
        .Where(entry => entry.Key.Split(' ')[0] is var name
            && (name == source || source == "Tournament" && name.Contains(source, StringComparison.Ordinal)))
        .GroupBy(static entry => entry.Key.Split(' ')[1])
        .Select(static currency => currency.Sum(static entry => entry.Value.times))
        .DefaultIfEmpty().Max();

    /// <summary>Lists the differences between the profile and the records.</summary>
    public IEnumerable<string> FindDifferences(PlayerData player) => new (string currency, int total, int held)[]
    {
        (SWRVE.Currency.SC, player.totalCoins, player.coins), (SWRVE.Currency.HC, player.totalGems, player.gems),
        (SWRVE.Currency.KEYSA, player.totalkeysA, player.keysA), (SWRVE.Currency.KEYSB, player.totalkeysB, player.keysB),
        (SWRVE.Currency.KEYSC, player.totalkeysC, player.keysC),
        (SWRVE.Currency.SPECIAL_EVENT_TICKETS, player.totalSpecialEventTickets, player.specialEventTickets),
    }.Where(entry => entry.total != Total(entry.currency) || entry.held < 0)
        .Select(entry => $"{entry.currency}: {entry.total} came in, {Total(entry.currency)} of them with a reason; {entry.held} are left");

    /// <summary>Takes the profile's totals as the starting point.</summary>
    public void Open(PlayerData player)
    {
        (_given[SWRVE.Currency.SC], _given[SWRVE.Currency.HC]) = (player.totalCoins, player.totalGems);
        (_given[SWRVE.Currency.KEYSA], _given[SWRVE.Currency.KEYSB]) = (player.totalkeysA, player.totalkeysB);
        (_given[SWRVE.Currency.KEYSC], _given[SWRVE.Currency.SPECIAL_EVENT_TICKETS]) = (player.totalkeysC, player.totalSpecialEventTickets);
    }

    private void OnReported(string name, IReadOnlyDictionary<string, string> report)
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
