/*
 * Checks the ladder of ranks: how it is divided, what a rank gives and how rewards are claimed.
 * Reaching a rank only raises the player's level. RankLadder.ClaimNext then takes the next rank
 * after progressionClaimedRankNumber, pays its reward and moves that number up by one, so tests
 * set the level first and the claimed number after it.
 */
using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Tests.Progression;

public sealed class RankTests : GameFixture
{
    public RankTests() => game.lessons.SkipBasics();

    /// <summary>
    /// A stretch begins every 29 ranks. For rank 3000, (3000 - 1) / 29 gives index 103, and 103 *
    /// 29 + 1 = 2988 is its first rank.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 1)]
    [InlineData(29, 0, 1)]
    [InlineData(30, 1, 30)]
    [InlineData(58, 1, 30)]
    [InlineData(59, 2, 59)]
    [InlineData(3000, 103, 2988)]
    public void EachStretchOfRanksBeginsWithTheLastRankOfThePreviousOne(int rank, int index, int first) =>
        Assert.Equal((index, first), (RankLadder.MatchSector(rank).index, RankLadder.MatchSector(rank).min));

    /// <summary>
    /// Rank 1 has no reward, which shows as an empty text. Ranks 31 and 60, or 32 and 61, are 29
    /// apart and give the same.
    /// </summary>
    [Theory]
    [InlineData(1, "")]
    [InlineData(2, "COINS 300")]
    [InlineData(30, "SKILL CHARACTER_CHINESE")]
    [InlineData(31, "COINS 6000")]
    [InlineData(32, "CHEST MEDIUM_CHEST")]
    [InlineData(40, "CHEST LARGE_CHEST")]
    [InlineData(36, "COINS 6000")]
    [InlineData(37, "CHEST MEDIUM_CHEST")]
    [InlineData(35, "SKILL CHARACTER_SHOTGUN_SHERIFF")]
    [InlineData(41, "SKILL CHARACTER_BLACK_MALE")]
    [InlineData(59, "COINS 6000")]
    [InlineData(60, "COINS 6000")]
    [InlineData(61, "CHEST MEDIUM_CHEST")]
    public void EveryRankGivesSomething(int rank, string reward) => Assert.Equal(reward, RankLadder.RewardOf(rank)?.reportName ?? "");

    [Fact]
    public void ACardIsUnlockedByClaimingItsRankNotByReachingIt()
    {
        int rank = VantorSkills.Minefield.GetRequiredRankNumber();
        game.experience.SetLevel(rank);
        // One rank is left to claim. The level is already high enough, so the card is locked only
        // because of this number.
        game.EditPlayer().progressionClaimedRankNumber = rank - 1;
        Assert.True(VantorSkills.Minefield.IsLocked());
        RankLadder.ClaimNext();
        Assert.Equal((false, false, 0), (VantorSkills.Minefield.IsLocked(), RankLadder.hasUnclaimed, game.purse.coins.amount));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ARankWhoseCardThePlayerHasGivesCoins(bool isBought)
    {
        var card = VantorSkills.CharacterFlamethrower;
        game.purse.coins.Add(card.BuyCost, "");
        if (isBought)
            Assert.True(card.Buy());
        else
            game.cards.Buy(card.Id); // a gift
        // Read after the purchase, so that its price doesn't blur the 1500 coins paid in place of
        // the card.
        int coins = game.purse.coins.amount;

        game.experience.SetLevel(4);
        game.EditPlayer().progressionClaimedRankNumber = 3;
        RankLadder.ClaimNext();
        Assert.Equal((coins + 1500, 4), (game.purse.coins.amount, player.progressionClaimedRankNumber));
    }

    [Fact]
    public void TwoHundredRanksCanBeClaimed()
    {
        game.experience.SetLevel(200);
        while (RankLadder.hasUnclaimed)
            RankLadder.ClaimNext();
        // With nothing left to claim the call must change nothing, so the number stays at 200
        // instead of passing the level.
        RankLadder.ClaimNext(); // pressed once more
        Assert.Equal(200, player.progressionClaimedRankNumber);
        Assert.DoesNotContain(VantorSkills.SkillsDictionary.Values, static card => card.IsLocked());
    }
}
