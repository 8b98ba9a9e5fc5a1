using System.Globalization;
using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Bench;

/// <summary>Opens a thousand chests of each kind for a player of a rank, such as "chests 14", and prints which cards they hold.</summary>
internal static class ChestBench
{
    private const int Tries = 1000;

    public static void Run(string[] args)
    {
        int rank = int.Parse(args.FirstOrDefault() ?? "14", CultureInfo.InvariantCulture);
        NewGame.Begin(1);
        var game = GameData.Instance;
        game.completeTutorialWithoutUltraBossAnimation();
        game.EditPlayer().progressionClaimedRankNumber = rank;
        game.experience.SetLevel(rank);
        foreach (var chest in Chests.All)
            Console.WriteLine($"{chest.name,-14}{string.Join("; ", Describe(Open(chest)))}");
    }

    /// <summary>Opens the chests. Their cards are taken away again, so that all are opened by the same player.</summary>
    private static List<ChestHaul> Open(TokenCurrencyChest chest) => [.. Enumerable.Range(0, Tries).Select(_ =>
    {
        var haul = ChestHaul.Grant(chest);
        foreach (var (card, amount) in haul.cards)
            GameData.Instance.cards.Add(card.Id, -amount);
        return haul;
    })];

    private static IEnumerable<string> Describe(List<ChestHaul> hauls)
    {
        float all = hauls.Sum(static haul => haul.cards.Sum(static drawn => drawn.amount));
        foreach (var rarity in Enum.GetValues<RarityIds>())
        {
            var found = hauls.ConvertAll(haul =>
                haul.cards.Where(drawn => drawn.card.UpgradePrices == rarity).Sum(static drawn => drawn.amount));
            if (found.Sum() > 0)
                yield return $"{found.Sum() / all:0%} {rarity}, in {found.Count(static amount => amount > 0) / (float)Tries:0.0%}";
        }
        int plain = hauls.Count(static haul => haul.cards.All(static drawn => drawn.card.UpgradePrices == RarityIds.COMMON));
        yield return $"only common cards in {plain / (float)Tries:0.0%}";
    }
}
