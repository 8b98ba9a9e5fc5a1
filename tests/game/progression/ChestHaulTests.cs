/*
 * Opens chests with ChestHaul.Grant and checks what reaches the player's cards, coins and gems. A
 * test brings the fixture's profile into some state first, because the cards a player has, and
 * those already complete, decide what can be drawn. Then it compares the haul that Grant returns
 * with game.cards and game.purse, which Grant changes as well. ChanceOf and DropRatesOf tell the
 * odds without opening anything, and one test holds ChanceOf against thousands of opened chests.
 */
using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Tests.Progression;

public sealed class ChestHaulTests : GameFixture
{
    /// <summary>
    /// Unfinished lessons can dictate a chest's cards, as the last test shows, so they are skipped
    /// before draws are checked.
    /// </summary>
    public ChestHaulTests() => game.lessons.SkipBasics();

    [Fact]
    public void AChestGivesAllItsTokensAndEachCardAtLeastOne()
    {
        var haul = ChestHaul.Grant(Chest(cards: 3, tokens: 10, coins: 50));

        Assert.Equal(3, haul.cards.Select(static entry => entry.card).Distinct().Count());
        // One token on each of two cards leaves 10 - 2 = 8 as the most for the third.
        Assert.All(haul.cards, entry => Assert.InRange(entry.amount, 1, 8));
        Assert.All(haul.cards, entry => Assert.Equal(entry.amount, game.cards.CountOf(entry.card.Id)));
        Assert.Equal((10, 50, 0f), (haul.cards.Sum(static entry => entry.amount), game.purse.coins.amount, haul.refundedCoins));
    }

    [Fact]
    public void TheChestOfARepeatedMissionGivesOneOfEachCard()
    {
        var haul = ChestHaul.Grant(Chest(cards: 3, tokens: 40), mostTokens: 1);
        Assert.All(haul.cards, static entry => Assert.Equal(1, entry.amount));
    }

    [Theory]
    // chest's coins and cards, its worth, gems paid, limit: what comes back
    [InlineData(0, 10, 300, 0, 0, 300, 0)]
    [InlineData(0, 7, 300, 0, 0, 300, 0)]
    [InlineData(0, 10, 300, 0, 1, 30, 0)]
    [InlineData(0, 20, 300, 100, 0, 0, 100)]
    [InlineData(500, 20, 300, 100, 0, 500, 89)]
    [InlineData(5000, 20, 300, 100, 0, 5000, 0)]
    public void APlayerWhoHasAllCardsGetsCoins(int coins, int tokens, int worth, int gemsPaid, int limit, int coinsAfter, int gemsAfter)
    {
        // No card has room for another token after this, so whatever is drawn must be refunded.
        foreach (var card in VantorSkills.SkillsDictionary.Values)
            game.cards.Add(card.Id, card.GetAmountOfTokensNeededToMax());

        var chest = Chest(cards: 3, tokens, coins);
        // The worth is spread over the tokens: 300 for 10 tokens makes 30 coins each, which is all
        // that a limit of 1 pays. Seven tokens still return the full 300, although 300 / 7 is not
        // whole. If gems were paid, gems come back instead, and fewer of them the more coins the
        // chest itself held.
        chest.CoinsCost = worth;
        var haul = ChestHaul.Grant(chest, gemsPaid, limit);

        Assert.All(haul.cards, static entry => Assert.Equal(0, entry.amount));
        Assert.Equal((coinsAfter, gemsAfter), (game.purse.coins.amount, game.purse.gems.amount));
    }

    [Fact]
    public void SurplusTokensOfACompletedCardArePaidInCoins()
    {
        foreach (var card in VantorSkills.SkillsDictionary.Values)
            game.cards.Add(card.Id, card.GetAmountOfTokensNeededToMax() - (card == VantorSkills.Grenade ? 4 : 0));

        var chest = Chest(cards: 1, tokens: 10);
        chest.CoinsCost = 100;
        // Only the grenade has room, and it takes 4 of the 10 tokens. The other 6 are paid at 100
        // / 10 = 10 coins each, hence 60.
        Assert.Equal([(VantorSkills.Grenade, 4)], ChestHaul.Grant(chest).cards);
        Assert.Equal(60, game.purse.coins.amount);
    }

    [Fact]
    public void CardsOfACompletedRarityArePaidInCoins()
    {
        foreach (var card in VantorSkills.SkillsDictionary.Values.Where(static card => card.UpgradePrices == RarityIds.COMMON))
            game.cards.Add(card.Id, card.GetAmountOfTokensNeededToMax());

        PlayerReward.GrantAll([new PlayerRewardCards(RarityIds.COMMON, 8)], "test").ForEach(static cards => ChestHaul.Grant(cards));
        Assert.Equal(240, game.purse.coins.amount);
    }

    [Fact]
    public void ARarityWithoutWeightIsNeverDrawn()
    {
        // Eight cards are asked for, but only the rare weight stays above zero, so the haul is
        // shorter rather than filled up from other rarities.
        var chest = Chest(cards: 8, tokens: 8);
        (chest.CommonTokenFrequency, chest.EpicTokenFrequency, chest.GalacticTokenFrequency) = (0, 0, 0);
        // The only rare one that a beginner has.
        Assert.Equal([VantorSkills.Turret], ChestHaul.Grant(chest).cards.Select(static entry => entry.card));
    }

    /// <summary>
    /// A beginner's only rare card is the turret, and epic cards come later. So only common and rare ones share the draws.
    /// </summary>
    [Theory]
    [InlineData(1, 60 / 90f, 30 / 90f)]
    [InlineData(2, 1, 5 / 9f)]
    [InlineData(8, 1, 1)]
    public void ThePlayersOwnCardsDecideWhatAChestCanHold(int cards, float common, float rare)
    {
        // Weights of 60 and 30 give a rare card 1/3 of the first draw. With two cards the chance
        // is 1/3 + 2/3 * 1/3 = 5/9. A common card is then certain, since the single rare one can't
        // fill both places.
        var chest = Chest(cards, tokens: 8);
        Assert.Equal(common, ChestHaul.ChanceOf(chest, RarityIds.COMMON), 4);
        Assert.Equal(rare, ChestHaul.ChanceOf(chest, RarityIds.RARE), 4);
        Assert.Equal(0, ChestHaul.ChanceOf(chest, RarityIds.EPIC), 4);
    }

    /// <summary>
    /// Rounded shares must still add up to 100: three equal weights give 33, 33 and 34, and 12.5
    /// with 87.5 becomes 12 and 88. The galactic weight of 5 is left out of the sum. At rank 1 the
    /// epic weight drops out too, so 60 of 90 shows as 67.
    /// </summary>
    [Theory]
    [InlineData(14, 60, 30, 10, "60 30 10")]
    [InlineData(14, 1, 1, 1, "33 33 34")]
    [InlineData(14, 1, 7, 0, "12 88 0")]
    [InlineData(1, 60, 30, 10, "67 33 0")] // epic cards come later
    public void TheOddsOfCardsAddUpWithoutTheHighestRarity(int rank, int common, int rare, int epic, string odds)
    {
        player.progressionClaimedRankNumber = player.level = rank;
        var chest = Chest(cards: 3, tokens: 8);
        (chest.CommonTokenFrequency, chest.RareTokenFrequency, chest.EpicTokenFrequency, chest.GalacticTokenFrequency) =
            (common, rare, epic, 5);
        Assert.Equal(odds, string.Join(' ', ChestHaul.DropRatesOf(chest)!));
    }

    [Fact]
    public void ChestsHoldRareCardsAsOftenAsTheyPromise()
    {
        // The share found in 4000 chests has a standard deviation of at most 0.008, so the
        // tolerance of 0.03 leaves room for chance.
        const int Opened = 4000;
        player.progressionClaimedRankNumber = player.level = 14; // owns common, rare and epic cards
        foreach (var chest in (TokenCurrencyChest[])[Chests.SmallChest, Chests.MediumChest, Chests.LargeChest])
        {
            var promised = Enum.GetValues<RarityIds>().Select(rarity => ChestHaul.ChanceOf(chest, rarity)).ToArray();
            int[] found = new int[promised.Length];
            for (int i = 0; i < Opened; i++)
            {
                var cards = ChestHaul.Grant(chest).cards;
                // A rarity counts once per chest, because ChanceOf is the chance that a chest
                // holds it at all.
                foreach (var rarity in cards.Select(static entry => entry.card.UpgradePrices).Distinct())
                    found[(int)rarity]++;
                // The tokens are taken back, or cards would fill up and shift the odds of later
                // chests.
                foreach (var (card, amount) in cards)
                    game.cards.Add(card.Id, -amount);
            }
            for (int rarity = 0; rarity < promised.Length; rarity++)
                Assert.Equal(promised[rarity], (float)found[rarity] / Opened, 0.03f);
        }
    }

    [Fact]
    public void ABeginnersFirstChestHasTheCardsOfTheLessons()
    {
        player.tutorialDailyRewardsCompleted = false;
        Assert.Equal(VantorSkills.CharacterAssaultRifle, ChestHaul.Grant(Chest(cards: 2, tokens: 2)).cards[0].card);
        // With no health pack tokens left, the next chest leads with that card instead of the
        // rifle.
        game.cards.Add(VantorSkills.HealthPack.Id, -game.cards.CountOf(VantorSkills.HealthPack.Id));
        Assert.Equal(VantorSkills.HealthPack, ChestHaul.Grant(Chest(cards: 2, tokens: 2)).cards[0].card);
    }

    private static TokenCurrencyChest Chest(int cards, int tokens, int coins = 0) => new("Test")
    {
        CommonTokenFrequency = 60, RareTokenFrequency = 30, EpicTokenFrequency = 9, GalacticTokenFrequency = 1,
        RewardsScalling =
            [new ChestRewardScalling { VantorLevel = 1, DisplayedCardsAmount = cards, TotalTokenAmount = tokens, CoinsAmount = coins }],
    };
}
