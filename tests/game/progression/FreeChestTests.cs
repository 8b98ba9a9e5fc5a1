/*
 * Checks the waiting times of the two free chests and how a damaged or outdated list in the
 * profile is mended when FreeChests reads it.
 */
using Grimsquad.Progression;
using Grimsquad.Screens;

namespace Grimsquad.Tests.Progression;

public sealed class FreeChestTests : GameFixture
{
    [Fact]
    public void EachChestTakesLongerUntilFourHours()
    {
        Assert.True(FreeChests.IsReady(0) && FreeChests.IsReady(1));
        // The wait grows with each chest taken and stays at 240 minutes. The two seconds below
        // allow for time passing during the test.
        foreach (int minutes in (int[])[5, 15, 30, 60, 240, 240])
        {
            FreeChests.Take(1);
            Assert.InRange(FreeChests.all[1].GetRemainingTime(), minutes * 60 - 2, minutes * 60);
        }
        Assert.True(FreeChests.IsReady(0));
        // Chest 0 is ready, yet the answer is the wait of chest 1, so ready chests are passed
        // over.
        Assert.InRange(game.GetClosestFreeChestInSeconds(), 240 * 60 - 2, 240 * 60);
    }

    [Fact]
    public void AProfileWithoutFreeChestsGetsNewOnes()
    {
        player.freeChests.RemoveAt(0);
        Assert.Equal(2, FreeChests.all.Count);
        Assert.Equal(2, player.totalFreeChests);
    }

    [Fact]
    public void AChestOpenedOnAnotherDeviceIsReplaced()
    {
        player.freeChests[1].isOpened = true;
        // The replacement has to wait, so only one chest counts as available.
        Assert.Equal((true, false, 1), (FreeChests.IsReady(0), FreeChests.IsReady(1), player.totalFreeChests));
    }
}
