namespace Grimsquad.Tests.State;

public sealed class OfferTests : GameTest
{
    [Fact]
    public void PurchasesAndTheirPricesStayTogether()
    {
        game.AddVerifiedPurchase("small", 0.99f);
        game.AddVerifiedPurchase("large", 9.99f);
        game.AddVerifiedPurchase("small", 5);
        game.RemoveVerifiedPurchaseIds("small");
        Assert.Equal(["large"], game.GetVerifiedPurchasesIds());
        Assert.Equal([9.99f], game.GetVerifiedPurchasesDollarsPrices());
    }

    [Fact]
    public void AFilmWatchedBeforeAnyWasOfferedDoesNoHarm()
    {
        game.RecordRewardedVideoWatch();
        Assert.Equal(0, game.GetRewardedVideoConversionRate());
        game.RecordPotencialRewardedVideo();
        game.RecordPotencialRewardedVideo();
        Assert.Equal(0.5f, game.GetRewardedVideoConversionRate());
    }

    [Fact]
    public void AnAchievementIsOfferedOnce()
    {
        game.AddSeenOfferPopup("seen");
        game.CurrentlyDisplayedAchievementOffer = "shown";
        foreach (string name in (string[])["seen", "shown", "new", "new"])
            game.RegisterAchievementForOffer(name);
        Assert.Equal(["new"], game.AchievementOffersToShow);
    }

    [Fact]
    public void TheBackKeyRunsTheScreensAction()
    {
        Assert.False(game.executeAndroidBackButtonAction());
        game.disableAndroidBackButton();
        Assert.True(game.executeAndroidBackButtonAction());
        game.setAndroidBackButtonAction(() => game.setAndroidBackButtonAction(null));
        Assert.True(game.executeAndroidBackButtonAction());
        Assert.False(game.executeAndroidBackButtonAction());

        var (first, second) = (new SceneObject("First"), new SceneObject("Second"));
        game.popLastWindowFromStack();
        game.pushWindowOnStack(first);
        game.pushWindowOnStack(first);
        game.setRootWindowOnStack(second);
        Assert.Equal("Second", game.getCurrentScreenName());
        game.popLastWindowFromStack();
        Assert.Null(game.getCurrentScreenName());
    }
}
