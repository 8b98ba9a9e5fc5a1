/*
 * Tests that RewardProgressBar gives each reward a slot of fixed width, counts the rewards that
 * the progress has passed and adds up their coins.
 */
using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Screens;

namespace Grimsquad.Tests.Missions;

public sealed class RewardProgressBarTests : GameFixture
{
    [Fact]
    public void RewardsAreGainedWhenTheProgressPassesThem()
    {
        RewardProgressBar bar = null!;
        Canvas.Create("Display", canvas => bar = RewardProgressBar.Create(canvas, Place.Center(0, 0, 996, 48)));
        var fill = bar.sceneObject.GetInChildren<Bar>()!;
        bar.setProgress(0.25f);
        Assert.Equal((0.25f, 0), (fill.value, bar.getNumberOfGainedRewards()));

        bar.addReward(RewardType.REWARD_COINS, 50);
        bar.addReward(RewardType.REWARD_CHEST, 1, Chests.SmallChest);
        bar.addReward(RewardType.REWARD_COINS, 70);
        bar.setProgress(0.7f);
        // Of 996 units the three slots take 396, which leaves 600 for progress. At 0.7 two slots
        // are passed: (420 + 264) / 996 is about 0.687.
        Assert.Equal((0.7f * 600 + 2 * 132) / 996, fill.value, 4); // three slots of 132 stand on it
        Assert.Equal((2, 50, 0), (bar.getNumberOfGainedRewards(), bar.getCoinsReward(0), bar.getCoinsReward(1)));
        Assert.Equal((Chests.SmallChest, null), (bar.getChestReward(1), bar.getChestReward(2)));

        bar.setProgress(1.5f);
        // The progress keeps its 1.5 while the fill stops at 1. All rewards are gained now, so the
        // coins add up to 50 + 70 = 120.
        Assert.Equal((1.5f, 1, 120), (bar.getProgress(), fill.value, bar.getCoinsReward(0)));
        bar.clearRewards();
        Assert.Equal((0, 0, 0), (bar.getProgress(), fill.value, bar.getNumberOfGainedRewards()));
    }
}
