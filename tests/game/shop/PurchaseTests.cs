/*
 * Plays purchases through the real windows and compares what was paid with what the player
 * received. Most tests start with GoShopping, open an offer directly or through a button, and let
 * Pay confirm it; OpenAll then clears the chests and news that would cover the next window. Others
 * check that a refused, hasty or accidental confirmation costs nothing. Two tests reload the saved
 * preferences in a restarted program, one of them from each state of the file that was seen during
 * a purchase.
 */
using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Progression;
using Grimsquad.Screens;
using Grimsquad.Shop;

namespace Grimsquad.Tests.Shop;

public sealed class PurchaseTests : ShopFixture
{
    [Fact]
    public void GearPricedInMoneyIsSoldOnItsCard()
    {
        GoShopping();
        var gear = VantorSkills.FreezingGrenade;
        string currency = gear.BuyCurrency;
        // The gear is static content that outlives this test, so the finally block has to restore
        // its currency even when an assertion fails.
        gear.BuyCurrency = "MONEY"; // as settings do
        try
        {
            MenuStateManager.Instance!.ShowCard<EquipmentPanelHandler>(gear.Id);
            RunSeconds(1);
            Press(Key.U);
            Pay();
            Assert.False(gear.IsLocked());
            Assert.Equal(Vouchers.Most - CentsFor(ShopOffers.Gear.First(offer => offer.ShopItems[0].gear == gear.Id)), moneyLeft);
        }
        finally
        {
            gear.BuyCurrency = currency;
        }
    }

    [Fact]
    public void BuyingOtherPacksLeavesTheMixedPackAsItIs()
    {
        GoShopping(cents: 100_000);
        // The contents are kept from before the two purchases, because the offer is fetched anew
        // at the end and must not have been put together differently.
        var before = BeginSpecialOffer().ShopItems;
        Buy(ShopOffers.Rookie);
        OpenAll();
        Buy(ShopOffers.Welcome);
        Assert.Equal(before, ShopOffersManager.GetSpecialOffer()!.ShopItems);
    }

    [Fact]
    public void EveryProductArrivesOnceAndIsStillThereAfterARestart()
    {
        GoShopping(cents: 100_000);
        game.offers.Queue("AchievementOfferChapter3");
        var special = BeginSpecialOffer();
        // The offers are gathered before anything is bought, since several getters return null
        // after their offer is sold. The doubled special offer is a purchase of its own.
        ShopOffer[] offers =
        [
            ShopSubscription.GetOffer()!,
            .. ShopOffers.All.Where(static offer => ShopOffers.Prices.ContainsKey(offer.product) && offer.kind != OfferKind.Subscription),
            special, special.Double(), ShopOffersManager.GetAchievementOffer()!,
        ];
        int money = moneyLeft;
        foreach (var offer in offers)
        {
            // These amounts and the items below are taken before Buy, so that the checks measure
            // just what this one purchase adds.
            var (gems, tickets, coins, cards) =
                (player.gems, player.specialEventTickets, player.coins, player.tokens.Sum(static card => card.value));
            var items = offer.ForPlayer().ShopItems;
            Buy(offer);
            Assert.Equal((offer.product, PurchaseStep.Delivered), (offer.product, purchaser!.step));
            // The product stands on both sides so that a failure names the offer. Gems and tickets
            // must match exactly, while for coins the pack's amount is only a lower bound.
            Assert.Equal((offer.product, gems + items.Sum(static item => item.GemsAmount)), (offer.product, player.gems));
            Assert.Equal(tickets + items.Sum(static item => item.SpecialEventTicketsAmount), player.specialEventTickets);
            Assert.True(player.coins >= coins + items.Sum(static item => item.CoinsAmount));
            Assert.True(items.TrueForAll(static item => item.character == CharacterIds.CHARACTER_NONE || item.isOwned));
            // Both sides are booleans, so a pack without chests or skill cards must add no cards
            // either. OpenAll has not run yet: the cards of a chest have to be in the profile
            // before the chest is opened.
            Assert.Equal(items.Exists(static item => item.chest != "" || item.SkillCards.Count > 0),
                player.tokens.Sum(static card => card.value) > cards);
            money -= CentsFor(offer);
            Assert.Equal(money, moneyLeft);
            OpenAll();
        }
        // Two offers can share a product. Purchases are therefore counted per offer, but the
        // recorded prices per distinct product.
        int products = offers.DistinctBy(static offer => offer.product).Count();
        Assert.Equal((true, CharacterIds.CHARACTER_BLACK_MALE, offers.Length, products), (player.BattlePassVip,
            player.selectedCharacterId, player.totalNumberOfPurchasedIAPS, player.verifiedPurchasesDollarPrices.Count));
        Assert.Null(ShopOffersManager.GetRookieShopOffer());
        Assert.Null(ShopOffersManager.GetWelcomeShopOffer());
        Assert.Null(ShopOffersManager.GetAchievementOffer());
        Assert.Null(ShopSubscription.GetOffer());

        // No explicit save follows the purchases, so the restart below finds only what the game
        // itself has written.
        RunFrames(2);
        string before = Json.Write((player.gems, player.coins, player.specialEventTickets));
        // Ids and values are copied out, because player belongs to the restarted program when they
        // are compared.
        var tokens = player.tokens.ConvertAll(static card => (card.id, card.value));
        World.Reset();
        Preferences.Reload();
        StartProgram();
        ComeHome();
        RunSeconds(1);
        Assert.Equal(before, Json.Write((player.gems, player.coins, player.specialEventTickets)));
        Assert.Equal(tokens, player.tokens.ConvertAll(static card => (card.id, card.value)));
    }

    [Fact]
    public void ARevivedRunKeepsTheExperienceOfASubscriptionThatEnds()
    {
        GoShopping();
        Buy(ShopSubscription.GetOffer()!);
        LeagueRun run = new(LiveEventsController.Instance!.GetTournaments()[0]);
        int before = game.experience.total, first = run.PayExperience(100);
        // Ends the subscription in the middle of the run. PayExperience takes the run's total so
        // far and returns the total paid: if 100 had brought 150 with the bonus, 101 now brings
        // 151. The earlier bonus stays, the new point gets none, and only the difference reaches
        // the player.
        shop.subscription!.until = 0;
        Assert.Equal((true, first + 1), (first > 101, run.PayExperience(101)));
        Assert.Equal(before + first + 1, game.experience.total);
    }

    [Fact]
    public void EveryPriceButtonSellsTheGoodsBesideIt()
    {
        GoShopping(cents: 100_000);
        game.offers.Queue("AchievementOfferChapter3");
        MenuStateManager.Instance!.Show<ShopPanelHandler>();
        RunSeconds(1);
        HashSet<TransactionIDSuffix> sold = [];
        var street = Scenes.Find<ShopStreet>()!;
        // Works on a copy of the list, since purchases can change the street during the loop.
        foreach (var house in street.tiles.ToList())
        {
            if (!house.IsAlive() || !house.sceneObject.activeSelf)
                continue; // its pack was sold at another house
            street.GoTo(house, atOnce: true);
            RunFrames(3);
            // Add returns false for a product that was already sold, so each product is bought at
            // the first house that shows it.
            if (house.sceneObject.GetInChildren<OfferButton>() is not { } price || !sold.Add(price.offer.product))
                continue;
            PayAt(price.Get<Button>()!, price.offer);
            RunSeconds(1);
        }
        // Other products may be sold too; these are the ones that the street must have offered.
        Assert.Empty(ShopOffers.GemPacks.Select(static pack => pack.product).Append(ShopOffers.Rookie.product)
            .Append(ShopOffers.Subscription.product).Except(sold));

        BuyBattlePassPopupHandler.Show(static () => { }, static () => { });
        RunFrames(3);
        PayAt(MainButton(), ShopOffers.BattlePass);
        Assert.True(player.BattlePassVip);

        // Looks for the main button inside the pass popup, as the scene may hold main buttons of
        // other screens.
        static Button MainButton()
        {
            List<ButtonFace> faces = [];
            Scenes.FindAll(faces);
            return faces.Find(static face => face.kind == ButtonKind.Main
                && face.sceneObject.GetInParents<BuyBattlePassPopupHandler>() != null)!.Get<Button>()!;
        }

        // Takes gems and money before the click. A button that is wired to another offer would
        // give the wrong gems or charge the wrong price.
        static void PayAt(Button price, ShopOffer offer)
        {
            int gems = player.gems, money = moneyLeft;
            int brought = offer.ForPlayer().ShopItems.Sum(static item => item.GemsAmount);
            price.Click();
            Pay();
            Assert.Equal((offer.product, gems + brought, money - CentsFor(offer)), (offer.product, player.gems, moneyLeft));
            OpenAll();
        }
    }

    [Fact]
    public void ThePassClosesItsOfferAndGivesAllEarnedRewards()
    {
        GoShopping();
        for (int level = 0; level < 3; level++)
            BattlePassManager.AddLevelValueAtIndex(level, 1000);
        MenuStateManager.Instance!.Show<RanksProgressionPanelHandler>();
        RunFrames(3);
        Press(Key.Tab);
        Click("PASS_LOOK");
        Press(Key.B);
        Pay();
        RunFrames(2);
        Assert.Null(Scenes.Find<BuyBattlePassPopupHandler>());
        // Three levels were filled, and with the pass each has two rewards to claim.
        Assert.Equal(6, BattlePassManager.CountClaimable());
        Press(Key.Enter);
        PlayUntil(static () =>
        {
            // Enter is down for one frame in 13, because each reward screen needs a new press and
            // not a held key. The release after the loop keeps it from staying down if the loop
            // ends on such a frame.
            Input.Set(Key.Enter, Time.frame % 13 == 0);
            return BattlePassManager.CountClaimable() == 0;
        });
        Input.Set(Key.Enter, false);
    }

    [Fact]
    public void AnUnaffordablePurchaseIsRefusedAndCostsNothing()
    {
        // One cent short is the closest case that must still be refused.
        int tooFew = CentsFor(ShopOffers.GemPacks[1]) - 1;
        GoShopping(tooFew);
        PaymentSheet.Open(ShopOffers.GemPacks[1]);
        // Pay can't be used here: it waits for the window to ask, and this purchase is refused
        // without asking.
        RunFrames(3);
        Assert.Equal((PurchaseStep.Refused, Vouchers.TooLittle, tooFew, 0),
            (purchaser!.step, purchaser.reason, moneyLeft, player.gems));
        Assert.Empty(player.openPurchases);
        Press(Key.Escape);
        Assert.Null(Scenes.Find<PaymentSheet>());
    }

    /// <summary>
    /// The money decides the way: without any, the player is sent to a mission, and with enough he
    /// is sent to the shop.
    /// </summary>
    [Theory]
    [InlineData(0, typeof(CampaignPanel), true)]
    [InlineData(Vouchers.Most, typeof(ShopPanelHandler), false)]
    public void APlayerWithoutGemsIsLedToWhereHeCanGetSome(int cents, Type page, bool isMission)
    {
        GoShopping(cents);
        player.highestCompletedLevelIndex = 10;
        ComeHome();
        RunFrames(10);
        game.notEnoughGemsForPurchase(5);
        RunSeconds(1);
        if (isMission)
            Press(Key.Enter); // first a popup says that missions have gems
        Assert.IsType(page, MenuPanelsManager.inst!.currentActivePanel);
        Assert.Equal(isMission, Scenes.Find<PlanetDetailsPopup>() != null);
    }

    /// <summary>With and without a visible focus, which Enter would press.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void PressingEnterRepeatedlyBuysNothing(bool hasFocus)
    {
        GoShopping();
        foreach (var open in (Action[])[static () => OfferPopup.Show(ShopOffers.Welcome),
            static () => BuyBattlePassPopupHandler.Show(static () => { }, static () => { }),
            static () => SubscriptionPopup.Show(), static () => DoubledOfferPopup.Show(ShopOffers.Welcome),
            static () => PaymentSheet.Open(ShopOffers.GemPacks[1])])
        {
            // Loading the menu again removes the window of the previous round.
            ComeHome();
            RunSeconds(1);
            if (hasFocus)
                Press(Key.Right);
            // Makes sure that the case is what it claims to be before Enter is tried.
            Assert.Equal(hasFocus, Focus.isShown);
            open();
            RunFrames(5);
            bool wasSheet = Scenes.Find<PaymentSheet>() != null;
            for (int press = 0; press < 4; press++)
            {
                Press(Key.Enter, framesAfter: 10);
                // Enter must not lead from an offer to the payment window. Where the payment
                // window was opened directly, the balance at the end is what counts.
                Assert.True(wasSheet || Scenes.Find<PaymentSheet>() == null);
            }
        }
        Assert.Equal((Vouchers.Most, 0), (moneyLeft, player.openPurchases.Count));
    }

    [Fact]
    public void ADoubleClickOnAPriceBuysNothing()
    {
        GoShopping();
        PaymentSheet.Open(ShopOffers.GemPacks[1]);
        RunUntil(static () => purchaser!.step == PurchaseStep.Asking);
        // Pay waits 0.6 seconds before this key, but here it comes as soon as the window asks,
        // like the second half of a double click, and must be ignored.
        Input.Set(Key.P, true);
        RunFrames(1);
        Input.Set(Key.P, false);
        RunFrames(3);
        Assert.Equal(PurchaseStep.Asking, purchaser!.step);
        Press(Key.Escape);
        PlayUntil(static () => Scenes.Find<PaymentSheet>() == null);
        Assert.Equal((Vouchers.Most, 0), (moneyLeft, player.gems));
    }

    /// <summary>Checks every file that the game writes during a purchase, because it can be killed after each.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AKilledGameLosesNeitherMoneyNorGoods(bool isBundle)
    {
        GoShopping();
        // Gives the player the level and the three equipped skills with which CardBundle.Get is
        // expected to return a bundle, and saves them so that each later state of the file has
        // them.
        if (isBundle)
        {
            game.experience.SetLevel(18);
            game.EditPlayer().progressionClaimedRankNumber = 18;
            player.equippedActiveSkills = [EquipmentIds.GRENADE, EquipmentIds.HEALTH_PACK, EquipmentIds.TURRET];
            game.finalSavePlayerData();
        }
        ShopOffersManager.DiscardOldShopOffers();
        var offer = isBundle ? CardBundle.Get()! : ShopOffersManager.GetRookieShopOffer()!;
        RunFrames(2);
        string file = folder.File("preferences.json");
        List<string> left = [];
        PaymentSheet.Open(offer);
        // Runs at least 60 frames, so that the window has time to appear, then until nothing is
        // open, and 3000 at most. P is down from frame 41 to 59 to pay, and Enter in every 13th
        // frame from 78 on to open what was bought.
        for (int frame = 0; frame < 3000 && (frame < 60 || isBusy); frame++)
        {
            Input.Set(Key.P, frame is > 40 and < 60);
            Input.Set(Key.Enter, frame % 13 == 0 && frame > 70);
            RunFrames(1);
            // Keeps each different content of the file once, in the order of its appearance.
            if (File.ReadAllText(file) is var text && !left.Contains(text))
                left.Add(text);
        }
        RunFrames(2);
        // The undisturbed purchase gives the amounts that each killed game has to reach if it was
        // paid.
        var (gems, cards) = (player.gems, player.tokens.Sum(static card => card.value));
        Assert.Equal((offer.ShopItems.Sum(static item => item.GemsAmount), true), (gems, cards > 0));
        int moneyKept = Vouchers.Most - CentsFor(offer);
        Assert.InRange(left.Count, 3, 100);

        int paid = 0;
        foreach (string text in left)
        {
            World.Reset();
            // The old state is written after the reset and before Reload, which reads it as a new
            // start of the game would.
            File.WriteAllText(file, text);
            Preferences.Reload();
            StartProgram();
            ComeHome();
            RunSeconds(1.5f);
            OpenAll();
            bool isPaid = moneyLeft < Vouchers.Most;
            paid += isPaid ? 1 : 0;
            // Only two outcomes are allowed: paid once with all goods, or not paid with none.
            // Money gone without goods, goods for nothing and a second delivery all fail.
            Assert.Equal(isPaid ? (moneyKept, gems, cards, 1) : (Vouchers.Most, 0, 0, 0),
                (moneyLeft, player.gems, player.tokens.Sum(static card => card.value), player.totalNumberOfPurchasedIAPS));
            Assert.Empty(player.openPurchases);
        }
        // At least two states must come out as paid and at least one as unpaid; otherwise the
        // files would not cover both sides of the payment.
        Assert.InRange(paid, 2, left.Count - 1);
    }
}
