/*
 * Checks which row of RewardsScalling a chest uses and how a multiplier changes that row's
 * amounts. getScallingIndex picks the last row whose threshold has been reached: VantorLevel
 * against the rank in the menu, PlanetNumber against the mission in a running game.
 */
using Grimsquad.Progression;

namespace Grimsquad.Tests.Progression;

public sealed class ChestTests : GameFixture
{
    private readonly TokenCurrencyChest chest = new("Test")
    {
        RewardsScalling =
        [
            new() { VantorLevel = 1, PlanetNumber = 1, DisplayedCardsAmount = 2, CoinsAmount = 75, TotalTokenAmount = 5 },
            new() { VantorLevel = 5, PlanetNumber = 10, DisplayedCardsAmount = 3, CoinsAmount = 100, TotalTokenAmount = 9 },
            new() { VantorLevel = 10, PlanetNumber = 20, DisplayedCardsAmount = 4, CoinsAmount = 200, TotalTokenAmount = 20 },
        ],
    };

    [Theory]
    [InlineData(4, 0)]
    [InlineData(5, 1)]
    [InlineData(7, 1)]
    [InlineData(30, 2)]
    public void InTheMenuAChestsContentsDependOnTheRank(int rank, int row)
    {
        game.experience.SetLevel(rank);
        Assert.Equal(row, chest.getScallingIndex());
    }

    [Fact]
    public void InAMissionAChestsContentsDependOnTheMissionsNumber()
    {
        // Rank 30 alone would pick row 2, so a result of 1 shows that the mission decided.
        game.experience.SetLevel(30);
        game.ChooseMission(9, new Mission());
        Scenes.Add(SceneNames.Game, () => { });
        Scenes.Load(SceneNames.Game);
        RunFrames(1);

        Assert.Equal(1, chest.getScallingIndex());
        // A first row without a planet number sends the choice back to the rank, which gives row
        // 2.
        chest.RewardsScalling[0].PlanetNumber = 0;
        Assert.Equal(2, chest.getScallingIndex());
    }

    [Fact]
    public void AMultiplierRaisesCoinsAndCards()
    {
        // A multiplier below 1 leaves the amounts alone. With 1.5, 112.5 coins and 7.5 tokens are
        // cut to 112 and 7, and the number of cards shown stays.
        chest.SetRewardsMultiplier(0.5f);
        Assert.Equal(75, chest.CoinsAmount);
        chest.SetRewardsMultiplier(1.5f);
        Assert.Equal((112, 7, 2), (chest.CoinsAmount, chest.TotalTokenAmount, chest.DisplayedCardsAmount));
    }
}
