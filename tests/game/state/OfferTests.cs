/*
 * Tests the records behind shop offers (purchases, rewarded films, queued achievement offers) and
 * the back key's handling of screens. The records are changed through game.purchases and
 * game.offers and then read from the player's profile.
 */
namespace Grimsquad.Tests.State;

public sealed class OfferTests : GameFixture
{
    [Fact]
    public void TheAveragePriceAlsoCountsWhatHasExpired()
    {
        game.purchases.Add("small", 1);
        game.purchases.Add("large", 9);
        game.purchases.Add("small", 5);
        game.purchases.Remove("small");
        Assert.Equal(["large"], player.verifiedPurchasesIds);
        // The second "small" adds no price. The average could not show this, as (1 + 9) / 2 and (1
        // + 9 + 5) / 3 are both 5.
        Assert.Equal([1, 9], player.verifiedPurchasesDollarPrices);
        Assert.Equal(5, game.purchases.averagePrice);
        game.purchases.Remove("large");
        Assert.Equal(0, game.purchases.averagePrice);
    }

    [Fact]
    public void AFilmWatchedBeforeAnyWasOfferedDoesNoHarm()
    {
        game.purchases.NoteWatchedFilm();
        // Nothing was offered yet, so the rate must not come from a division by zero. The early
        // film still counts later: 1 watched / 2 offered.
        Assert.Equal(0, player.RewardedVideoConversionRate);
        game.purchases.NoteOfferedFilm();
        game.purchases.NoteOfferedFilm();
        Assert.Equal(0.5f, player.RewardedVideoConversionRate);
    }

    [Fact]
    public void AnAchievementIsOfferedOnce()
    {
        game.EditPlayer().seenOfferPopups.AddOnce("seen");
        game.EditPlayer().currentlyDisplayedAchievementOffer = "shown";
        foreach (string name in (string[])["seen", "shown", "new", "new"])
            game.offers.Queue(name);
        Assert.Equal(["new"], player.achievementOffersToShow);
    }

    [Fact]
    public void TheBackKeyRunsTheScreensAction()
    {
        var keys = AndroidBackButtonManager.Instance!;
        Assert.False(keys.Run());
        keys.Disable();
        // A disabled key reports the press as handled although no action is set.
        Assert.True(keys.Run());
        keys.action = () => keys.action = null;
        Assert.True(keys.Run());
        Assert.False(keys.Run());

        var (first, second) = (new SceneObject("First"), new SceneObject("Second"));
        keys.CloseTop();
        keys.Open(first);
        keys.Open(first);
        keys.SetRoot(second);
        Assert.Equal("Second", keys.screenName);
        // One call empties the stack, so SetRoot has left nothing of the first screen beneath the
        // second.
        keys.CloseTop();
        Assert.Null(keys.screenName);
    }
}
