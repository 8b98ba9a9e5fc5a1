namespace Grimsquad.Progression;

/// <summary>The contents of a filled chest. They are drawn and granted when this is created; screens only show them.</summary>
public sealed class ChestHaul
{
    /// <summary>The coins in a chest that replace a refunded gem.</summary>
    private const float CoinsPerGem = 45.45f;

    /// <summary>Chests that a screen still has to show. Displays of the balances wait for those of the current scene.</summary>
    private static readonly List<ChestHaul> Unseen = [];

    private readonly List<(Skill card, int amount)> _cards = [];
    private readonly Scene _scene = Scenes.active;

    private static GameData game => GameData.Instance;

    private ChestHaul(TokenCurrencyChest chest, int gemsPaid, int mostTokens) =>
        (this.chest, this.gemsPaid, this.mostTokens) = (chest, gemsPaid, mostTokens);

    public TokenCurrencyChest chest { get; }

    /// <summary>The chest's price in gems. With it, gems are refunded instead of coins.</summary>
    public int gemsPaid { get; }

    /// <summary>The highest number of each card; 0 sets no limit, a negative number means one of each.</summary>
    public int mostTokens { get; }

    /// <summary>The number of cards in such a chest, if the player can use them all.</summary>
    public int usualCards => mostTokens == 0 ? chest.TotalTokenAmount
        : Math.Min(chest.TotalTokenAmount, chest.DisplayedCardsAmount * Math.Max(1, mostTokens));

    /// <summary>The drawn cards in order, with their numbers.</summary>
    public IReadOnlyList<(Skill card, int amount)> cards => _cards;

    /// <summary>Coins, without refunds.</summary>
    public int coins { get; private set; }

    /// <summary>Gems that came with the chest. It holds none itself.</summary>
    public int gems { get; private set; }

    /// <summary>Coins that replace cards which the player can't use. They are rounded up.</summary>
    public float refundedCoins { get; private set; }

    /// <summary>Gems that replace cards which the player can't use. They are rounded up.</summary>
    public float refundedGems { get; private set; }

    /// <summary>
    /// Grants the contents of chests that a screen shows later, and requests a save. So nothing is lost if the player leaves before.
    /// </summary>
    /// <param name="gemsPaid">Gems paid for each chest. With them, cards that the player can't use are refunded in gems.</param>
    /// <param name="mostTokens">The most tokens of one card in each chest, or 0 for no limit.</param>
    public static List<ChestHaul> Fill(List<TokenCurrencyChest> chests, int gemsPaid = 0, int mostTokens = 0)
    {
        if (chests.Count == 0)
            return [];
        game.savePlayerData(isSync: true);
        Unseen.RemoveAll(static haul => haul._scene != Scenes.active);
        return chests.ConvertAll(chest =>
        {
            var haul = new ChestHaul(chest, gemsPaid, mostTokens);
            Unseen.Add(haul);
            haul.GrantContents(whenToTell: static () => !Unseen.Exists(static haul => haul._scene == Scenes.active));
            return haul;
        });
    }

    /// <summary>Grants the contents of a chest that no screen shows.</summary>
    public static ChestHaul Grant(TokenCurrencyChest chest, int gemsPaid = 0, int mostTokens = 0)
    {
        var haul = new ChestHaul(chest, gemsPaid, mostTokens);
        haul.GrantContents(whenToTell: null);
        return haul;
    }

    /// <summary>Returns the number of different cards in a chest, for this player.</summary>
    public static int KindsIn(TokenCurrencyChest chest) => Math.Min(chest.DisplayedCardsAmount, FindPool(chest).Count);

    /// <summary>
    /// Returns how likely each card of a chest is common, rare or epic, in whole per cent. Rarities of which this player can't find any have
    /// 0, and those above epic don't count. It is null if he needs no cards.
    /// </summary>
    public static int[]? DropRatesOf(TokenCurrencyChest chest)
    {
        var cards = FindUsable();
        float[] weights = [.. Weights(chest).Take((int)RarityIds.EPIC + 1)
            .Select((weight, rarity) => cards.Exists(card => (int)card.UpgradePrices == rarity) ? weight : 0)];
        float sum = weights.Sum();
        if (sum <= 0)
            return null;
        int common = (int)MathF.Round(weights[0] * 100 / sum), rare = (int)MathF.Round(weights[1] * 100 / sum);
        return [common, rare, 100 - common - rare];
    }

    /// <summary>Returns the chance from 0 to 1 that a chest holds at least one card of a rarity, for this player.</summary>
    public static float ChanceOf(TokenCurrencyChest chest, RarityIds rarity)
    {
        int[] left = new int[Enum.GetValues<RarityIds>().Length];
        foreach (var card in FindUsable())
            left[(int)card.UpgradePrices]++;
        return 1 - ChanceToMiss(left, Weights(chest), (int)rarity, chest.DisplayedCardsAmount);
    }

    /// <summary>Says what <see cref="ChanceOf"/> finds, such as "Epic: in 85% of chests". Only what is certain has 100 %.</summary>
    public static string TellChance(RarityIds rarity, float chance) =>
        string.Format(Localizer.text("CHEST_ODDS"), RarityConfig.getSpecs(rarity)!.getRarityString(),
            string.Format(Localizer.text("PERCENT"), chance > 0.9999f ? 100 : Math.Clamp((int)MathF.Round(chance * 100), 1, 99)));

    /// <param name="left">The number of cards of each rarity that can still be drawn.</param>
    private static float ChanceToMiss(int[] left, float[] weights, int missed, int draws)
    {
        float all = 0, chance = 0;
        for (int rarity = 0; rarity < left.Length; rarity++)
            all += left[rarity] > 0 ? weights[rarity] : 0;
        if (draws == 0 || all <= 0)
            return 1;
        for (int rarity = 0; rarity < left.Length; rarity++)
        {
            if (rarity == missed || left[rarity] == 0 || weights[rarity] <= 0)
                continue;
            left[rarity]--;
            chance += weights[rarity] / all * ChanceToMiss(left, weights, missed, draws - 1);
            left[rarity]++;
        }
        return chance;
    }

    /// <summary>Shows coins and gems of the same reward among the contents. They were granted before.</summary>
    public void ShowWith(IEnumerable<PlayerReward> rewards)
    {
        foreach (var reward in rewards)
        {
            coins += (reward as PlayerRewardSC)?.SCAmount ?? 0;
            gems += (reward as PlayerRewardHC)?.HCAmount ?? 0;
        }
    }

    /// <summary>Tells that the player has seen the contents, or won't.</summary>
    public void MarkSeen() => Unseen.Remove(this);

    /// <summary>Grants the refunds, also once more for an extra chest.</summary>
    public void GrantRefunds() => GrantRefunds(whenToTell: null);

    /// <param name="whenToTell">Displays of the balances are updated when this becomes true; null updates them at once.</param>
    private void GrantContents(Func<bool>? whenToTell)
    {
        Spread(Draw(chest));
        coins = chest.CoinsAmount;
        game.purse.coins.Add(coins, chest.ChestName, tellsWhen: whenToTell, uploads: true);
        GrantRefunds(whenToTell);
    }

    private void GrantRefunds(Func<bool>? whenToTell)
    {
        const string Source = "ChestRefund";
        if (refundedCoins > 0)
            game.purse.coins.Add((int)MathF.Ceiling(refundedCoins), Source, tellsWhen: whenToTell, uploads: true);
        if (refundedGems > 0)
            game.purse.gems.Add((int)MathF.Ceiling(refundedGems), Source, tellsWhen: whenToTell, uploads: true);
    }

    /// <summary>Finds the cards of which the player still needs some.</summary>
    private static List<Skill> FindUsable() =>
        [.. Skill.All.Values.Where(static card => !card.IsLocked() && !card.AreAllTokensFound() && !card.IsMaxLevel())];

    /// <summary>Finds the cards that the player can use, or any unlocked ones if there are none, of the rarities in a chest.</summary>
    private static List<Skill> FindPool(TokenCurrencyChest chest)
    {
        float[] weights = Weights(chest);
        var pool = FindUsable();
        if (pool.Count == 0)
            pool = [.. Skill.All.Values.Where(static card => !card.IsLocked())];
        return pool.FindAll(card => weights[(int)card.UpgradePrices] > 0);
    }

    private static List<Skill> Draw(TokenCurrencyChest chest)
    {
        float[] weights = Weights(chest);
        var pool = FindPool(chest);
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

    /// <summary>The card that the tutorial needs next.</summary>
    private static Skill? FirstLesson()
    {
        if (game.lessons.areBasicsDone)
            return null;
        return Array.Find([Skill.All[nameof(CharacterIds.CHARACTER_ASSAULT_RIFLE)], Skill.All[nameof(EquipmentIds.HEALTH_PACK)]],
            card => game.cards.CountOf(card.Id) == 0 && game.cards.LevelOf(card.Id) == 0);
    }

    private void Spread(List<Skill> drawn)
    {
        int total = chest.TotalTokenAmount;
        int[] amounts = [.. drawn.Select(static card => card.AreAllTokensFound() ? 0 : 1)];
        for (int i = 0; i < drawn.Count; i++)
        {
            if (amounts[i] > 0)
                game.cards.Add(drawn[i].Id, 1);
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
                game.cards.Add(drawn[i].Id, 1);
            }
        }
        for (int i = 0; i < drawn.Count; i++)
            _cards.Add((drawn[i], amounts[i]));
        if (unusable > 0)
            Refund(mostTokens == 0 ? unusable : Math.Max(0, mostTokens), total);
    }

    private void Refund(int tokens, int total)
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

    private static float[] Weights(TokenCurrencyChest chest) =>
        [chest.CommonTokenFrequency, chest.RareTokenFrequency, chest.EpicTokenFrequency, chest.GalacticTokenFrequency];
}
