/*
 * Walks through the shop's street as a player would: scrolling, moving the focus, buying, watching
 * films and claiming what is free. The constructor goes to the shop and waits until its houses are
 * built. As houses are set up depending on what is in sight, tests call Visit before they read or
 * click one, and Refresh after they have changed the player or the offers directly. SeeFilm ends a
 * film if one has started. The purse, the active houses and the count of news in the menu show the
 * results.
 */
using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Screens;
using Grimsquad.Shop;

namespace Grimsquad.Tests.Screens;

/// <summary>Tests the shop's street.</summary>
public sealed class ShopStreetTests : Shop.ShopFixture
{
    public ShopStreetTests()
    {
        GoShopping();
        MenuStateManager.Instance!.Show<ShopPanelHandler>();
        PlayUntil(static () => street.tiles.All(static house => house.isOpen == house.sceneObject.activeSelf)); // all are built
    }

    /// <summary>
    /// Looked up on each access, because the street belongs to the scene.
    /// </summary>
    private static ShopStreet street => Scenes.Find<ShopStreet>()!;

    /// <summary>
    /// Goes by the active object, which is what the player sees, and not by the house's own isOpen.
    /// </summary>
    private static bool IsOpen<T>() where T : ShopTile => street.tiles.OfType<T>().Any(static tile => tile.sceneObject.activeSelf);

    [Theory]
    [InlineData(ShopPanelHandler.ChestsPart, false)]
    [InlineData(ShopPanelHandler.CardsPart, true)]
    [InlineData(ShopPanelHandler.MoneyPart, false)]
    public void TheKeyForOtherCardsOnlyWorksWhileTheCardsAreInThePicture(int part, bool works)
    {
        // There are gems enough, so a key that does nothing is not explained by the price.
        game.purse.gems.Add(1000, "");
        street.GoToPart(part);
        RunSeconds(3);
        Press(Key.R, framesAfter: 10);
        // The button for cancelling belongs to the question that the key brings up. If it is
        // there, the key has worked.
        Assert.Equal(works, Find("CANCEL") != null);
    }

    /// <summary>
    /// Keys and gamepad buttons are of different types, so they are passed as objects. Step finds
    /// out which one it has.
    /// </summary>
    public static readonly TheoryData<object, object, object, object> Ways = new()
    {
        { Key.Right, Key.Left, Key.Up, Key.Down }, { PadButton.Right, PadButton.Left, PadButton.Up, PadButton.Down },
    };

    [Theory]
    [MemberData(nameof(Ways))]
    public void KeysAndGamepadReachEveryHouse(object right, object left, object up, object down)
    {
        HashSet<ShopTile> seen = [];
        // Only houses that are standing have to be reached.
        var all = street.tiles.Where(static tile => tile.sceneObject.activeSelf).ToHashSet();
        Climb(down);
        // Walks along the lower row. Whenever a step reaches a new house that isn't tall, there
        // may be others above it, so the walk goes up, looks left and right, climbs to the top and
        // comes down again. The count before the step tells whether the house is new, which keeps
        // the walk from repeating the detour.
        for (int step = 0; step < 50; step++)
        {
            // The houses above stand farther to the left.
            if (seen.Count is var before && Step(right) is { isTall: false } && seen.Count > before)
            {
                Step(up);
                Step(left);
                Step(right);
                Climb(up);
                Climb(down);
            }
        }
        // Compares by name, so that a failure tells which houses were missed.
        Assert.Empty(all.Except(seen).Select(static tile => tile.name));

        // Four steps reach the top or the bottom from any row. Further ones are harmless.
        void Climb(object way)
        {
            for (int i = 0; i < 4; i++)
                Step(way);
        }

        // Presses once, gives the street time to follow, and notes the house that has the focus
        // now. Returns null if the focus is on something else.
        ShopTile? Step(object way)
        {
            if (way is Key key)
                Press(key);
            else
                Press((PadButton)way);
            RunSeconds(0.4f);
            var tile = Focus.current?.sceneObject.GetInParents<ShopTile>();
            if (tile != null)
                seen.Add(tile);
            return tile;
        }
    }

    [Fact]
    public void EachAchievementsPackHasItsOwnName()
    {
        // Both packs are queued, but the street shows one at a time. The second appears when the
        // first counts as seen.
        game.offers.Queue("AchievementOfferChapter3");
        game.offers.Queue("AchievementOfferEventTop3");
        List<Text> texts = [];
        foreach (string name in (string[])["OFFER_CHAPTER", "OFFER_LEAGUE"])
        {
            street.Refresh();
            // Single also makes sure that the two packs don't stand side by side.
            var house = street.tiles.OfType<ShopAchievementOfferTileHandler>().Single();
            Visit(house);
            house.sceneObject.GetAllInChildren(texts);
            Assert.Contains(Localizer.text(name), texts.Select(static text => text.text));
            game.EditPlayer().seenSpecialOfferIds.AddOnce(game.Player.currentlyDisplayedAchievementOffer); // as a purchase does
        }
    }

    [Fact]
    public void APackCanEndWhileItsHouseIsOutOfSight()
    {
        game.offers.Queue("AchievementOfferChapter3");
        street.Refresh();
        Visit(street.tiles.OfType<ShopAchievementOfferTileHandler>().Single());
        // Jumps away, so that the pack ends while its house is not in view.
        street.GoToPart(ShopPanelHandler.ChestsPart, atOnce: true);
        RunSeconds(1);
        game.EditPlayer().seenSpecialOfferIds.AddOnce(game.Player.currentlyDisplayedAchievementOffer); // as a purchase does
        street.GoToPart(ShopPanelHandler.OffersPart, atOnce: true);
        street.Refresh();
        Assert.False(IsOpen<ShopAchievementOfferTileHandler>());
    }

    [Fact]
    public void ANewPackIsMarkedUntilItWasVisibleForThreeSeconds()
    {
        var pack = street.tiles.OfType<ShopCustomOfferTileHandler>().Single();
        // The count of the menu is noted as well, as it has to go down by one together with the
        // mark.
        int news = MenuPanelsManager.inst!.Find<ShopPanelHandler>().CountNews();
        // Refreshing the street must not count as seeing the pack, however often it happens.
        for (int i = 0; i < 5; i++)
            street.Refresh();
        RunSeconds(1);
        Assert.True(pack.hasNews);
        street.GoToPart(ShopPanelHandler.ChestsPart, atOnce: true);
        // Four seconds would be enough if time out of sight counted.
        RunSeconds(4);
        Assert.True(pack.hasNews); // the pack is out of sight
        street.GoToPart(ShopPanelHandler.OffersPart, atOnce: true);
        RunSeconds(4);
        Assert.Equal((false, news - 1), (pack.hasNews, MenuPanelsManager.inst.Find<ShopPanelHandler>().CountNews()));
    }

    [Fact]
    public void AShortLastPartDoesNotShowTheEndOfTheOneBefore()
    {
        (player.hasAllUnlocks, player.highestCompletedLevelIndex) = (false, 6); // packs aren't sold yet
        street.Refresh();
        // Makes sure of the case: with the offers gone, the street is shorter.
        Assert.False(street.HasPart(ShopPanelHandler.OffersPart));
        street.GoToPart(ShopPanelHandler.MoneyPart, atOnce: true);
        RunFrames(3);
        var first = street.tiles.OfType<ShopRewardedVideoTileHandler>().First();
        // Compares distances from the left edge of the view. The first house of the money part
        // must stand where the street's first house stands at its beginning, give or take 1.
        Assert.Equal(ShopStreet.LeftOf(street.tiles.First()), ShopStreet.LeftOf(first) - street.position, 1f);
    }

    /// <summary>
    /// The menu counts its news without the street, so the two counts could drift apart. They are
    /// compared after each change that can add or remove news: claimed coins, a watched film, a
    /// changed setting and a higher level.
    /// </summary>
    [Fact]
    public void TheMenuCountsAsManyNewsAsTheStreet()
    {
        CompareCounts();
        FreeCoins.Claim();
        CompareCounts();
        shop.gemFilms.Play();
        SeeFilm();
        CompareCounts();
        Set("FreeChests", "WatchAd1", false);
        CompareCounts();
        game.experience.SetLevel(23);
        CompareCounts();

        // The houses get a second to open or close after the refresh, since the count takes the
        // open ones.
        static void CompareCounts()
        {
            street.Refresh();
            RunSeconds(1);
            Assert.Equal(street.tiles.Count(static tile => tile.isOpen && tile.hasNews),
                MenuPanelsManager.inst!.Find<ShopPanelHandler>().CountNews());
        }
    }

    [Fact]
    public void HousesShowThePublishersLatestChanges()
    {
        player.highestCompletedLevelIndex = 3; // the welcome pack is sold
        game.experience.SetLevel(23);
        street.Refresh();
        var list = shop.shopConfig!;
        var coins = list.shop_giftpacks[0].rewards.First(static reward => reward.id == "coin");
        // The usual amount is kept, because the list is changed in place.
        int usual = coins.count;
        (coins.count, list.shop_chests[1].description) = (4321, "Crate");
        // Hands the changed list over like a newly received one. The houses are visited
        // afterwards, so that they are built from it.
        shop.Take(list);
        Visit(street.tiles.OfType<ShopSpecialOfferTileHandler>().Single());
        Visit(street.tiles.OfType<ShopSpecialChestTileHandler>().First());
        List<Text> texts = [];
        // The texts are collected before the list is put back. Inactive ones are included, as the
        // visits have scrolled some houses out of sight.
        street.sceneObject.GetAllInChildren(texts, includeInactive: true);
        (coins.count, list.shop_chests[1].description) = (usual, "SMALL_CHEST");
        // Restored before the checks, so that a failing one doesn't leave the changed values
        // behind for other tests.
        shop.Take(list);
        // Looks for the last three digits, which are the same in 4321 and 4,321.
        Assert.Contains(texts, static text => text.text.Contains("321"));
        Assert.Contains(texts, static text => text.text == "Crate");
    }

    [Fact]
    public void SwitchingToAnotherPartOfTheStreetMovesTheFocus()
    {
        // Gives a house the focus first, as there would be nothing to move otherwise.
        Press(Key.Down);
        for (int part = 0; part < 3; part++)
        {
            Press(Key.E);
            RunSeconds(1.5f);
            Assert.Equal(part + 1, Scenes.Find<ShopPanelHandler>()!.sceneObject.GetInChildren<Tabs>()!.selected);
            // The focused house has to be in the picture, with its center at least 100 from the
            // left edge.
            Assert.InRange(Focus.current!.rectTransform.screenRect.center.X, 100, Screen.width);
        }
    }

    [Fact]
    public void TheTabFollowsTheFocus()
    {
        var tabs = Scenes.Find<ShopPanelHandler>()!.sceneObject.GetInChildren<Tabs>()!;
        // Starts in the second part with the focus on one of its houses. Two steps to the left
        // then cross into the chests, and the selected tab has to go from 1 to 0.
        Press(Key.E);
        RunSeconds(1.5f);
        Press(Key.Down);
        Assert.Equal(1, tabs.selected);
        for (int step = 0; step < 2; step++)
        {
            Press(Key.Left);
            RunSeconds(1);
        }
        Assert.IsAssignableFrom<ChestTile>(Focus.current!.sceneObject.GetInParents<ShopTile>());
        Assert.Equal(0, tabs.selected);
    }

    [Fact]
    public void TheHousesCannotBeClickedForAMomentAfterOneHasClosed()
    {
        Visit(street.tiles.OfType<ShopRookieOfferTileHandler>().Single());
        var cover = street.transform.Find("Cover")!.sceneObject;
        RunFrames(1);
        // The cover must be off before the house closes, or the wait below would succeed at once.
        Assert.False(cover.activeSelf);
        game.EditPlayer().verifiedPurchasesIds.Add(ShopOffers.Rookie.product.ToString()); // as a purchase does
        street.Refresh();
        // The cover lies over the houses while they move together, so that a click isn't caught by
        // the wrong one. It has to appear within a second and be gone 1.1 seconds later.
        PlayUntil(() => cover.activeSelf, seconds: 1);
        RunSeconds(1.1f);
        Assert.False(cover.activeSelf);
    }

    [Fact]
    public void FreeGoodsAreGrantedOnce()
    {
        var button = MenuNavigationBar.inst!.NavigationButtons.Find(static button => button.panel is ShopPanelHandler)!;
        player.highestCompletedLevelIndex = 4; // opens the shop
        MenuNavigationBar.inst.UpdateNotificationsStatus();
        int coins = game.purse.coins.amount, news = button.shownNews, free = FreeCoins.amount;
        Assert.True(FreeCoins.Claim());
        // The second claim is refused, and the coins below are granted once.
        Assert.False(FreeCoins.Claim());
        RunFrames(3);
        Assert.Equal((coins + free, news), (game.purse.coins.amount, button.shownNews)); // those for a film are news now
        // This house shows when the next free coins are due, so its text is compared with the
        // seconds that are left.
        var waiting = street.tiles.OfType<ShopOfferwallTileHandler>().Single();
        Visit(waiting);
        Assert.Equal(Utils.timeInSecondsToHMS(FreeCoins.secondsLeft, skipZeroHour: false),
            waiting.sceneObject.GetInChildren<ButtonFace>()!.label.text);

        int gems = game.purse.gems.amount, films = shop.gemFilms.left;
        // Tries two films more than are left. Those must neither start nor pay, so the gems rise
        // by films times the amount of the smallest pack.
        for (int film = 0; film < films + 2; film++)
        {
            shop.gemFilms.Play();
            SeeFilm();
        }
        Assert.Equal((gems + films * ShopItems.GemPacks[0].GemsAmount, false, news - 1),
            (game.purse.gems.amount, shop.gemFilms.isReady, button.shownNews));
        var house = street.tiles.OfType<ShopRewardedVideoTileHandler>().First(static tile => tile.IsFreeGems);
        Visit(house);
        Assert.Equal($"0/{films}", house.sceneObject.GetInChildren<ButtonFace>()!.label.text); // no countdown, although there is a time
        Assert.True(shop.gemFilms.secondsLeft > 0);
        Preferences.SetInt("Publisher.Taken.shop_gems", 1); // the next day
        shop.gemFilms.Ask();
        RunFrames(5);
        Assert.Equal(films, shop.gemFilms.left);
        // The film for coins is tried twice as well, but pays once.
        shop.coinFilms.Play();
        SeeFilm();
        shop.coinFilms.Play();
        SeeFilm();
        Assert.Equal(coins + free + coinsForFilm, game.purse.coins.amount);
    }

    [Fact]
    public void CoinsForAFilmAreOfferedAfterTheDaysFreeCoins()
    {
        shop.coinFilms.Play();
        SeeFilm();
        // The film came too early: no coins were paid, the free ones are still waiting, and only
        // one house offers a film.
        Assert.Equal((0, true, 1), (game.purse.coins.amount, FreeCoins.isReady, CountFilmTiles()));
        int free = FreeCoins.amount;
        FreeCoins.Claim();
        RunFrames(3);
        shop.coinFilms.Play();
        SeeFilm();
        // The same call pays now, and a second house has opened.
        Assert.Equal((free + coinsForFilm, 2), (game.purse.coins.amount, CountFilmTiles()));

        static int CountFilmTiles() =>
            street.tiles.OfType<ShopRewardedVideoTileHandler>().Count(static tile => tile.sceneObject.activeSelf);
    }

    [Fact]
    public void TheFreeCardCostsAFilmInsteadOfCoinsAlsoIfItsRowEndsMeanwhile()
    {
        game.purse.coins.Add(10_000, "");
        Visit(street.tiles.OfType<ShopDoor>().First());
        List<CardPlace> places = [];
        Scenes.FindAll(places);
        // The place whose card is free. First throws if the row has none.
        int free = Enumerable.Range(0, CardRow.Places).First(CardRow.IsFree);
        var card = CardRow.GetCard(free)!;
        int coins = game.purse.coins.amount, before = game.cards.CountOf(card.Id);
        // Tells one row from the next, so that the end of the test can show that the row was
        // replaced.
        long row = player.shopTokenTimestamp;
        var button = places[free].sceneObject.GetInChildren<DisableableButton>()!;
        button.Click();
        var clock = Utils.publisherClock;
        // The clock is in milliseconds: the present second plus the 86,400 of a day, times 1000.
        // It is set after the click on the card, so the row ends while the film is running.
        long now = 1000 * (Utils.getSystemTimestamp() + 86_400);
        Utils.publisherClock = () => now;
        try
        {
            SeeFilm();
            // The card is the one noted before the film, so the player gets what was promised,
            // although the row has ended.
            Assert.True(game.cards.CountOf(card.Id) > before);
            for (int click = 0; click < 5; click++) // the button has a price now, which the player didn't want to pay
            {
                button.Click();
                RunSeconds(0.3f);
            }
            Assert.Equal(coins, game.purse.coins.amount);
            Assert.NotEqual(row, player.shopTokenTimestamp);
        }
        finally
        {
            // The clock is static, so other tests would run a day ahead if it weren't put back,
            // even after a failure.
            Utils.publisherClock = clock;
        }
    }

    [Fact]
    public void PlayersWhoKeepClickingDontPayForAnotherCard()
    {
        game.purse.coins.Add(100_000, "");
        player.progressionClaimedRankNumber = 30; // there are more cards than places
        Visit(street.tiles.OfType<ShopDoor>().First());
        var shop = Scenes.Find<CardShop>()!.sceneObject;
        // The shop is off while the row changes, so it builds its places from the new row when it
        // comes back.
        shop.SetActive(false);
        CardRow.Renew();
        shop.SetActive(true); // it shows the new row
        int place = Enumerable.Range(0, CardRow.Places).First(static place => !CardRow.IsFree(place));
        List<CardPlace> places = [];
        Scenes.FindAll(places);
        var button = places[place].sceneObject.GetInChildren<DisableableButton>()!;
        var wanted = CardRow.GetCard(place);
        // Buys until another card takes the place. The number of clicks depends on how many the
        // first card can be bought, and more than 50 count as a failure.
        for (int click = 0; CardRow.GetCard(place) == wanted; click++)
        {
            Assert.InRange(click, 0, 50);
            button.Click();
            RunSeconds(1);
        }
        int coins = game.purse.coins.amount;
        // Twelve clicks, 0.3 seconds apart, last 3.6 seconds. None of them may buy, although a
        // single second without clicks is enough below. The lock therefore has to last as long as
        // the clicking does.
        for (int click = 0; click < 12; click++)
        {
            button.Click();
            RunSeconds(0.3f);
        }
        Assert.Equal(coins, game.purse.coins.amount);
        RunSeconds(1);
        button.Click();
        // After the pause the same click pays, so the button was held back for a while and not
        // switched off.
        Assert.InRange(game.purse.coins.amount, 0, coins - 1);
    }

    /// <summary>The street may be built before the menu introduces the city news, and only then films are offered.</summary>
    [Fact]
    public void AFreeChestShowsWhetherItTakesAFilm()
    {
        var chest = street.tiles.OfType<FreeChest>().First();
        foreach (bool hasNews in new[] { false, true })
        {
            // Replaces the question whether films are offered. The same chest is refreshed for
            // both answers, as in a street that was built too early.
            AdsManager.areOffered = () => hasNews;
            chest.Refresh();
            Assert.Equal(hasNews, chest.button!.Get<ButtonFace>()!.icon != null);
        }
    }

    [Fact]
    public void PayingPlayersCanBuyTheSecondFreeChestForGems()
    {
        Set("AdsRewardedVideos_Android", "GemsAlwaysForPayers", true);
        // For a player who has bought nothing the second chest stays free, even with the setting
        // on. The purchase below changes that.
        Assert.True(FreeChest.IsFree(1));
        player.totalNumberOfPurchasedIAPS = 1;
        player.gems = 25;
        Assert.False(FreeChest.IsFree(1));
        var chest = street.tiles.OfType<FreeChest>().Last();
        Visit(chest);
        chest.Refresh();
        chest.button!.Click();
        RunFrames(3);
        Press(Key.Enter);
        // Of 25 gems 15 are left. The chest that was paid for doesn't use up the free one, which
        // is still ready.
        Assert.Equal((15, true, true), (game.purse.gems.amount, Scenes.Find<ChestOpeningPanelHandler>() != null, FreeChests.IsReady(1)));
    }

    [Fact]
    public void TheDetailsOfAChestRepeatWhatItsHousePromises()
    {
        // Changes what the large chest can hold, so that both places have a line about galactic
        // cards to show.
        game.cards.Buy(VantorSkills.CharacterShotgunSheriff.Id); // galactic
        var house = street.tiles.OfType<ShopSpecialChestTileHandler>().Last();
        house.Refresh();
        Visit(house);
        ChestContentPopupHandler.Show(Chests.LargeChest, showBuyButton: true);
        RunFrames(3);
        // Takes the texts that the house and the details have in common. Exactly one of them may
        // be about galactic cards, so a different wording in one place fails.
        Assert.Single(TextsOf(house.sceneObject).Intersect(TextsOf(Scenes.Find<ChestContentPopupHandler>()!.sceneObject)),
            static text => text.StartsWith("Galactic", StringComparison.Ordinal));

        static IEnumerable<string> TextsOf(SceneObject parent)
        {
            List<Text> texts = [];
            parent.GetAllInChildren(texts);
            return texts.Select(static text => text.text);
        }
    }

    [Fact]
    public void APlayerWithoutEnoughGemsComesToThoseInTheShopAtOnce()
    {
        // Starts at the map, so that the way to the shop is part of the test.
        MenuStateManager.Instance!.Show<CampaignPanel>();
        game.purse.gems.Spend(game.purse.gems.amount);
        ChestContentPopupHandler.Show(Chests.LargeChest, showBuyButton: true);
        RunFrames(3);
        Press(Key.Enter);
        RunSeconds(1);
        var gems = street.tiles.OfType<ShopRewardedVideoTileHandler>().First();
        Assert.Null(Scenes.Find<ChestContentPopupHandler>());
        // The house has to be completely in view. Its distance from the left edge lies between 0
        // and the width of the view less its own.
        Assert.InRange(ShopStreet.LeftOf(gems) - street.position, 0, street.viewWidth - gems.width);
    }

    [Fact]
    public void BuyingCoinsForGemsNeedsAConfirmation()
    {
        game.purse.gems.Add(100, "");
        int gems = game.purse.gems.amount, coins = game.purse.coins.amount;
        MenuStateManager.Instance!.OpenShop(GameCurrency.COINS);
        PlayUntil(static () => street.IsInSight(street.tiles.OfType<ShopCoinsForGemsTileHandler>().First()));
        var pack = ShopItems.CoinPacks[1];
        // Escape must leave the purse as it was, and Enter must trade once. Both are compared with
        // the amounts from the beginning, which works because the first answer changes nothing.
        foreach (var (answer, spent, gained) in new[] { (Key.Escape, 0, 0), (Key.Enter, pack.GemsCost, pack.CoinsAmount) })
        {
            street.tiles.OfType<ShopCoinsForGemsTileHandler>().First().sceneObject.GetInChildren<DisableableButton>()!.Click();
            RunFrames(3);
            Press(answer);
            Assert.Equal((gems - spent, coins + gained), (game.purse.gems.amount, game.purse.coins.amount));
        }
        // Without any gems the whole price is lacking, which is the amount that the event has to
        // report.
        game.purse.gems.Spend(game.purse.gems.amount);
        int lacking = 0;
        game.NotEnoughGems += lack => lacking = lack;
        street.tiles.OfType<ShopCoinsForGemsTileHandler>().First().sceneObject.GetInChildren<DisableableButton>()!.Click();
        RunFrames(3);
        Assert.Equal(0, lacking); // this comes after the answer
        Press(Key.Enter);
        // The coins are still those after the one purchase, so the failed one has granted nothing.
        Assert.Equal((pack.GemsCost, 0, coins + pack.CoinsAmount), (lacking, game.purse.gems.amount, game.purse.coins.amount));
    }

    [Fact]
    public void KeysAreSoldOnceTheLiveEventsAreOpen()
    {
        Assert.False(IsOpen<ShopKeysForGemsTileHandler>());
        // The level at which the events open is enough for the house, once the street is
        // refreshed.
        player.level = game.GetMinimumLevelForEvents();
        street.Refresh();
        game.purse.gems.Add(25, "");
        var keys = street.tiles.OfType<ShopKeysForGemsTileHandler>().First();
        Visit(keys);
        keys.sceneObject.GetInChildren<DisableableButton>()!.Click();
        RunFrames(5);
        // One purchase brings a key of each of the three kinds.
        Assert.Equal((1, 1, 1), (game.purse.keysA.amount, game.purse.keysB.amount, game.purse.keysC.amount));
    }

    [Fact]
    public void AOneTimePackDisappearsWhenItIsBought()
    {
        // The house has to stand there at first, or its absence after the purchase would mean
        // nothing.
        Assert.True(IsOpen<ShopRookieOfferTileHandler>());
        Buy(ShopOffersManager.GetRookieShopOffer()!);
        OpenAll();
        Assert.False(IsOpen<ShopRookieOfferTileHandler>());
    }

    /// <summary>The last clicks meet an arrow that is just vanishing.</summary>
    [Fact]
    public void ClicksOnTheArrowLeadToTheStreetsEnd()
    {
        List<DisableableButton> arrows = [];
        Scenes.Find<NotificationCounter>()!.sceneObject.GetAllInChildren(arrows, includeInactive: true);
        street.GoToBeginning(0);
        RunSeconds(1);
        // At the beginning of the street only the second arrow, which leads onward, is visible.
        Assert.Equal([false, true], arrows.Select(static arrow => arrow.sceneObject.activeSelf));
        // Clicks until the arrow is gone. The limit of 50 ends the loop if the street doesn't
        // move.
        for (int click = 0; click < 50 && arrows[1].sceneObject.activeSelf; click++)
        {
            arrows[1].Click();
            RunSeconds(0.3f);
        }
        Assert.Equal([true, false], arrows.Select(static arrow => arrow.sceneObject.activeSelf));
    }

    /// <summary>Scrolls to a house, and waits until it is built.</summary>
    private static void Visit(ShopTile house)
    {
        street.GoTo(house, atOnce: true);
        // A house may be in view before it is active, so both are awaited.
        PlayUntil(() => street.IsInSight(house) && house.sceneObject.activeInHierarchy);
        RunFrames(2);
    }

    /// <summary>
    /// A film pays as much as the smallest pack of coins, so the tests follow the price list.
    /// </summary>
    private static int coinsForFilm => ShopItems.CoinPacks[0].CoinsAmount;

    /// <summary>
    /// Waits for the film to open and watches it to the end. If none has started, nothing happens,
    /// so tests may also use this after a film that should be refused.
    /// </summary>
    private static void SeeFilm()
    {
        RunFrames(5);
        if (Scenes.Find<FilmScreen>() != null)
            WatchFilm();
    }
}
