using Grimsquad.Content;

namespace Grimsquad.Progression;

/// <summary>What one chest gave. The cards are drawn and everything is granted when it is made; screens only show it.</summary>
public sealed class ChestHaul
{
    /// <summary>How many coins in a chest make up for a gem of a refund.</summary>
    private const float CoinsPerGem = 45.45f;

    private readonly List<(Skill card, int amount)> _cards = [];

    private ChestHaul(TokenCurrencyChest chest) => this.chest = chest;

    public TokenCurrencyChest chest { get; }

    /// <summary>The cards in the order of their drawing, and how many there are of each.</summary>
    public IReadOnlyList<(Skill card, int amount)> cards => _cards;

    /// <summary>Without what is refunded.</summary>
    public int coins { get; private set; }

    /// <summary>For cards that the player can't use any more. They are granted rounded up.</summary>
    public float refundedCoins { get; private set; }

    /// <inheritdoc cref="refundedCoins"/>
    public float refundedGems { get; private set; }

    /// <param name="gemsPaid">What the chest was bought for, if for gems; then gems are refunded as well.</param>
    /// <param name="mostTokens">The most that there may be of a card; 0 sets no limit, and below it there is one of each.</param>
    /// <param name="whenToTell">The balances change at once; those who show them hear of it when this holds.</param>
    public static ChestHaul Grant(TokenCurrencyChest chest, int gemsPaid = 0, int mostTokens = 0, Func<bool>? whenToTell = null)
    {
        var haul = new ChestHaul(chest);
        haul.Spread(Draw(chest), gemsPaid, mostTokens);
        haul.coins = chest.CoinsAmount;
        GameData.Instance.addCoins(haul.coins, chest.ChestName, actionFuncCondition: whenToTell, saveProfileAutomatically: true);
        haul.GrantRefunds(whenToTell);
        return haul;
    }

    public void GrantRefunds(Func<bool>? whenToTell = null)
    {
        const string Source = "ChestRefund";
        if (refundedCoins > 0)
            GameData.Instance.addCoins((int)MathF.Ceiling(refundedCoins), Source, actionFuncCondition: whenToTell, saveProfileAutomatically: true);
        if (refundedGems > 0)
            GameData.Instance.addGems((int)MathF.Ceiling(refundedGems), Source, actionFuncCondition: whenToTell, saveProfileAutomatically: true);
    }

    /// <summary>Different cards that the player can use; when he has them all, any that are unlocked.</summary>
    private static List<Skill> Draw(TokenCurrencyChest chest)
    {
        float[] weights = Weights(chest);
        var pool = Skill.All.Values.Where(static card => !card.IsLocked() && !card.AreAllTokensFound() && !card.IsMaxLevel()).ToList();
        if (pool.Count == 0)
            pool = Skill.All.Values.Where(static card => !card.IsLocked()).ToList();

        List<Skill> drawn = [];
        if (FirstLesson() is { } lesson)
        {
            drawn.Add(lesson);
            pool.Remove(lesson);
        }
        while (drawn.Count < chest.DisplayedCardsAmount)
        {
            float[] left = [.. weights.Select((weight, rarity) => pool.Exists(card => (int)card.UpgradePrices == rarity) ? weight : 0)];
            if (!left.Any(static weight => weight > 0))
                break;
            var rarity = (RarityIds)Utils.PickRandomIndex(left);
            var card = Chance.Pick(pool.FindAll(card => card.UpgradePrices == rarity));
            drawn.Add(card);
            pool.Remove(card);
        }
        return drawn;
    }

    /// <summary>The card that a beginner is to find next.</summary>
    private static Skill? FirstLesson()
    {
        var game = GameData.Instance;
        if (game.isTutorialCompleted())
            return null;
        return Array.Find([VantorSkills.CharacterAssaultRifle, VantorSkills.HealthPack], card => game.getTokenCount(card.Id) == 0 && game.getSkillLevel(card.Id) == 0);
    }

    private void Spread(List<Skill> drawn, int gemsPaid, int mostTokens)
    {
        int total = chest.TotalTokenAmount;
        int[] amounts = [.. drawn.Select(static card => card.AreAllTokensFound() ? 0 : 1)];
        for (int i = 0; i < drawn.Count; i++)
        {
            if (amounts[i] > 0)
                GameData.Instance.addTokens(drawn[i].Id, 1);
        }

        float[] rarities = Weights(chest);
        float[] shares = [.. drawn.Select(card =>
        {
            int alike = drawn.Count(other => other.UpgradePrices == card.UpgradePrices && !other.AreAllTokensFound());
            return alike == 0 ? 0 : rarities[(int)card.UpgradePrices] / alike;
        })];
        int unusable = 0;
        for (int left = total - amounts.Sum(); left > 0; left--)
        {
            int i = Utils.PickRandomIndex(shares);
            if (drawn.Count == 0 || drawn[i].AreAllTokensFound())
            {
                unusable++;
            }
            else if (mostTokens == 0 || amounts[i] < mostTokens)
            {
                amounts[i]++;
                GameData.Instance.addTokens(drawn[i].Id, 1);
            }
        }
        for (int i = 0; i < drawn.Count; i++)
            _cards.Add((drawn[i], amounts[i]));
        if (unusable > 0)
            Refund(mostTokens == 0 ? unusable : Math.Max(0, mostTokens), total, gemsPaid);
    }

    private void Refund(int tokens, int total, int gemsPaid)
    {
        if (gemsPaid < 1)
        {
            refundedCoins = (float)chest.CoinsCost * tokens / total;
            return;
        }
        refundedGems = (float)gemsPaid * tokens / total;
        if (chest.CoinsAmount >= 1)
            refundedGems = MathF.Floor(refundedGems / gemsPaid * Math.Max(0, gemsPaid - (int)(chest.CoinsAmount / CoinsPerGem)));
    }

    private static float[] Weights(TokenCurrencyChest chest) => [chest.CommonTokenFrequency, chest.RareTokenFrequency, chest.EpicTokenFrequency, chest.GalacticTokenFrequency];
}
