/*
 * Checks which offers the shop makes, for how long, at what discount and with which contents,
 * without opening any popup. The constructor adds a ShopManager, fixes the publisher's clock at
 * _now and feeds the manager the built-in publisher's list of products. Tests then change
 * settings, the player's progress or _now and ask ShopOffersManager, CardBundle or
 * CoinsDoublerController for the result. Asking changes nothing: offers begin or are replaced when
 * ShopFixture.BeginSpecialOffer, a delivery or DiscardOldShopOffers runs. Amounts set by
 * FillNetConfig live in static offers, so a test that alters them has to put them back.
 */
using Grimsquad.Content;
using Grimsquad.Shop;

namespace Grimsquad.Tests.Shop;

public sealed class OfferTests : GameFixture
{
    private readonly ShopManager _shop;
    /// <summary>
    /// In seconds; the publisher's clock multiplies it by 1000. Tests add to it to let time pass.
    /// </summary>
    private long _now = 1_700_000_000;

    public OfferTests()
    {
        _shop = new SceneObject("Shop").Add<ShopManager>();
        Utils.publisherClock = () => _now * 1000;
        player.firstGameOpenTimestamp = _now;
        // Comes after the clock and the first opening are set, so the shop takes its list at a
        // known time.
        _shop.Take(
            Json.Read<FennickServer.ShopConfig>(new BuiltInPublisher().Answer("grimsquad_android/index.php/Shop/getshoplist", "{}")));
    }

    public override void Dispose()
    {
        // The clock is static, and its closure would otherwise keep giving this test's time to
        // later ones.
        Utils.publisherClock = null;
        base.Dispose();
    }

    /// <summary>The publisher may list products of a newer version of the game.</summary>
    [Theory]
    [InlineData("live_offer_1_d1", true)]
    [InlineData("live_offer_9_d1", false)]
    [InlineData("live_offer_9_d1", true, "16")]
    [InlineData("live_offer_1_d1", false, "another one")]
    public void AnUnknownPackIsNotSold(string product, bool isSold, string? instead = null)
    {
        // The setting decides which products count as known: 16 makes the unknown live_offer_9_d1
        // acceptable, while a name that fits nothing blocks even live_offer_1_d1.
        if (instead != null)
            Set("WelcomeOffer_Big", "offer_id", instead);
        // The pack on sale is the second entry of the list, so the first is only a filler.
        _shop.shopConfig!.shop_giftpacks = [new(), new() { productid = Products.Prefix + product }];
        Assert.Equal(isSold, ShopOffersManager.GetCustomShopOffer() != null);
    }

    /// <summary>
    /// A size begins exactly at its lower limit: 299 cents are too few for any offer and 300 give
    /// the smallest, while 3799 still belong to xxl and 3800 to xxxl.
    /// </summary>
    [Theory]
    [InlineData(299, null)]
    [InlineData(300, TransactionIDSuffix.spe_off_s_d1)]
    [InlineData(500, TransactionIDSuffix.spe_off_m_d1)]
    [InlineData(3799, TransactionIDSuffix.spe_off_xxl_d1)]
    [InlineData(3800, TransactionIDSuffix.spe_off_xxxl_d1)]
    public void AnOffersValueIsThatOfItsSize(int cents, TransactionIDSuffix? size) => Assert.Equal(size, ShopOffersManager.SizeOf(cents));

    /// <summary>
    /// The sum of the payments doesn't decide the size. Six payments of 51.94 in total lead to xl,
    /// while a single one of 49.99 leads to xxxl. A player who has paid nothing gets the same offer
    /// as one who paid 4.99 twice.
    /// </summary>
    [Theory]
    [InlineData(TransactionIDSuffix.spe_off_m_d1, 410, 27)]
    [InlineData(TransactionIDSuffix.spe_off_m_d1, 410, 27, 4.99f, 4.99f)] // 498 cents in single precision
    [InlineData(TransactionIDSuffix.spe_off_xl_d1, 2250, 8, 1.99f, 9.99f, 9.99f, 9.99f, 9.99f, 9.99f)]
    [InlineData(TransactionIDSuffix.spe_off_xxl_d1, 3400, 5, 20f)]
    [InlineData(TransactionIDSuffix.spe_off_xxxl_d1, 6000, 3, 49.99f)]
    public void PlayersWhoPayMoreGetLargerOffers(TransactionIDSuffix size, int gems, int discount, params float[] prices)
    {
        // The number of purchases so far makes the order's id unique, so equal prices count as
        // separate payments.
        foreach (float price in prices)
            game.purchases.Add($"order {player.verifiedPurchasesIds.Count}", price);
        for (int day = 0; day < 5; day++)
        {
            var offer = ShopFixture.BeginSpecialOffer();
            // The contents may differ from day to day, but size, gems and discount have to stay
            // the same.
            Assert.Equal((size, gems, discount),
                (offer.product, offer.ShopItems.Sum(static item => item.GemsAmount), ShopOffersManager.GetOfferPercentageDiscount(offer)));
            _now += 3600;
            // An hour later a second call must find the running offer, not roll a new one.
            Assert.Equal(offer.ShopItems, ShopFixture.BeginSpecialOffer().ShopItems); // it lasts a day, and a restart
            _now += 86400;
        }
    }

    [Fact]
    public void ABoughtDailyPackIsReplacedByAnother()
    {
        for (int i = 0; i < 60; i++)
        {
            var bought = ShopFixture.BeginSpecialOffer();
            // The purchase is entered among the open ones before delivery, as a paid order would
            // be.
            var purchase = new Purchase { offer = bought, isPaid = true };
            player.openPurchases.Add(purchase);
            _shop.orders.Deliver([purchase]);
            // The next pack comes at once, not after a day, and must differ from the one just
            // bought. Sixty rounds make an accidental repeat likely to show up.
            Assert.NotEqual(bought.ShopItems, ShopFixture.BeginSpecialOffer().ShopItems);
            _now += 7;
        }
    }

    [Fact]
    public void TheOfferForAnAchievementComesOnce()
    {
        (game.Player.currentlyDisplayedAchievementOffer, game.Player.achievementOfferTimestamp) = ("AchievementOfferEventTop3", _now);
        var offer = ShopOffersManager.GetAchievementOffer()!;
        // Without settings the offer has these three items, in this order.
        Assert.Equal((TransactionIDSuffix.spe_off_s_d1, "GemsSmall CoinsL OfferMedium", "3DGeneratedSpecialOffer", 48),
            (offer.product, string.Join(' ', offer.ShopItems), offer.Rendered3DPrefabName,
                ShopOffersManager.GetOfferPercentageDiscount(offer)));
        // Settings replace items one by one; the third isn't mentioned and keeps its default.
        Set("AchievementOfferEventTop3", "Item1", "OfferLarge");
        Set("AchievementOfferEventTop3", "Item2", "TicketsThree");
        Assert.Equal("OfferLarge TicketsThree OfferMedium", string.Join(' ', ShopOffersManager.GetAchievementOffer()!.ShopItems));
        // Once the offer counts as seen, the next visit to the shop also clears its name from the
        // player's data.
        game.EditPlayer().seenSpecialOfferIds.AddOnce("AchievementOfferEventTop3");
        ShopFixture.BeginSpecialOffer();
        Assert.Equal((null, ""), (ShopOffersManager.GetAchievementOffer(), game.Player.currentlyDisplayedAchievementOffer));
    }

    [Fact]
    public void NoTimeRunsBeforeThePlayerCanSeeWhatItIsFor()
    {
        (player.hasAllUnlocks, player.highestCompletedLevelIndex) = (false, Unlocks.MissionsFor(Unlock.Shop) - 1);
        // An achievement offer is waiting, but with only the missions that open the shop won,
        // nothing is shown yet. The level index counts from zero and is therefore one less than
        // the number of missions won.
        player.achievementOffersToShow.Add("AchievementOfferChapter1");
        ShopOffersManager.DiscardOldShopOffers();
        Assert.Equal((null, null, false),
            (ShopOffersManager.GetAchievementOffer(), ShopOffersManager.GetSpecialOffer(), ShopOffersManager.hasNewOffer));
        _now += 3 * Utils.DAY_IN_SECONDS;
        player.highestCompletedLevelIndex = Unlocks.MissionsFor(Unlock.CoinDoubler) - 1;
        ShopOffersManager.DiscardOldShopOffers();
        // Three days have passed, yet the offers have their full day and the subscription's bonus
        // its two days left. Their time begins only with the call that finds the player far
        // enough.
        Assert.Equal((Utils.DAY_IN_SECONDS, Utils.DAY_IN_SECONDS, 2 * Utils.DAY_IN_SECONDS),
            (ShopOffersManager.GetAchievementRemainingTime(), ShopOffersManager.GetSpecialOfferRemainingTime(),
                ShopSubscription.SecondsOfBonus()));

        long doubled = CoinsDoublerController.SecondsLeft();
        _now += 60;
        Assert.Equal(doubled, CoinsDoublerController.SecondsLeft()); // nobody has told the player about it
        // From here on the doubler's time runs: the minute before it cost nothing, the minute
        // after it costs 60 seconds.
        game.unlocks.Introduce(Unlock.CoinDoubler);
        Assert.True(CoinsDoublerController.IsDoubling());
        _now += 60;
        Assert.Equal(doubled - 60, CoinsDoublerController.SecondsLeft());
    }

    /// <summary>Some offers may have begun in an earlier version of the game, and special events sell tickets from the seventh rank.</summary>
    [Theory]
    [InlineData(12, false)]
    [InlineData(13, true)]
    public void NothingIsSoldForVouchersBeforeThePlayerKnowsThem(int won, bool isSold)
    {
        // Fulfils the offers' other conditions, such as rank, tutorial, event stage and equipment,
        // so that only the number of missions won decides.
        game.completeTutorialWithoutUltraBossAnimation();
        game.experience.SetLevel(12);
        player.progressionClaimedRankNumber = 12;
        player.specialEventCurrentStage = 1;
        player.equippedActiveSkills = [EquipmentIds.GRENADE, EquipmentIds.HEALTH_PACK, EquipmentIds.TURRET];
        // Begins the offers while they are still allowed. With 12 missions won they must be hidden
        // although they are already running.
        ShopFixture.BeginSpecialOffer();
        (player.hasAllUnlocks, player.highestCompletedLevelIndex) = (false, won - 1);
        Assert.All([CardBundle.Get(), ShopOffersManager.GetLiveEventOffer(), ShopOffersManager.GetRookieShopOffer(),
            ShopOffersManager.GetWelcomeShopOffer(), ShopOffersManager.GetSpecialOffer(),
            ShopOffersManager.GetGearOffer(VantorSkills.Decoy)], offer => Assert.Equal(isSold, offer != null));
        Assert.Equal((isSold, isSold), (ShopOffersManager.hasNewOffer, ShopSubscription.isSold));
    }

    [Fact]
    public void AllOfThePublishersNamesForCardsAreUnderstood()
    {
        var pack = ShopOffers.Custom;
        var cards = new ShopItem { id = "Cards", SkillCards = ["ALL_CARDS 1"] };
        // The pack is shared by the whole program, so the extra item is taken out again below,
        // before the assertion can fail.
        pack.ShopItems.Add(cards);
        List<string> taken = [];
        foreach (string id in (string[])["coin", "rarecards", "randomcards", "leadercards"])
        {
            // Coins don't concern a card item, so it keeps ALL_CARDS 1. The other three names each
            // set their own kind of card and the count of 4.
            ShopOffersManager.FillNetConfig(
                new() { shop_giftpacks = [new(), new() { productid = pack.productId, rewards = [new() { id = id, count = 4 }] }] });
            taken.Add(cards.SkillCards[0]);
        }
        pack.ShopItems.Remove(cards);
        Assert.Equal(["ALL_CARDS 1", "GEAR_CARDS 4", "ALL_CARDS 4", "CHARACTER_CARDS 4"], taken);
    }

    [Fact]
    public void AmountsThatThePublisherNoLongerSetsReturnToTheirDefaults()
    {
        static FennickServer.ShopUnit Of(string id, int count) => new() { id = id, count = count };
        // Writes each item as gems+coins/cost: 0+1200/30 is 1200 coins for 30 gems. The rookie
        // offer's items come first, then two gem packs and three coin packs.
        static string Read() => string.Join(' ', ShopOffers.Rookie.ShopItems.Concat(ShopItems.GemPacks.Take(2))
            .Concat(ShopItems.CoinPacks.Take(3)).Select(static item => $"{item.GemsAmount}+{item.CoinsAmount}/{item.GemsCost}"));

        string own = Read();
        // Rewards are matched by kind, not by place: the coins come first here, but the gems still
        // go to the rookie offer's first item. The second coin pack names no cost and so keeps its
        // default of 1200 for 30, while the first is free anyway and takes its 150. The product's
        // name plays no part.
        ShopOffersManager.FillNetConfig(new()
        {
            firstrechargebag = [new() { productid = "whatever", rewards = [Of("coin", 9), Of("gem", 500)] }],
            shop_gems = [new(), new() { price = "6元", rewards = [Of("diamond", 70)] }, new(), new(), new(), new()],
            shop_coins = [new() { rewards = [Of("coin", 150)] }, new() { rewards = [Of("coin", 7)] },
                new() { rewards = [Of("coin", 5000)], cost = [Of("gem", 50)] }],
        });
        Assert.Equal("500+0/0 0+9/0 0+0/0 2+0/0 70+0/0 0+150/0 0+1200/30 0+5000/50", Read()); // nothing is sold without a price
        // An empty list brings the defaults back, which also cleans up for other tests.
        ShopOffersManager.FillNetConfig(new());
        Assert.Equal(own, Read());
    }

    [Fact]
    public void TheWelcomePacksTimeRestartsAtFixedIntervals()
    {
        Set("SpecialOffer", "SpecialOfferDurationSeconds", 1000);
        (game.Player.specialOfferTimestamp, player.highestCompletedLevelIndex) = (_now - 2500, 3);
        Assert.NotNull(ShopOffersManager.GetWelcomeShopOffer());
        ShopFixture.BeginSpecialOffer();
        // Of the 2500 seconds two whole periods of 1000 are over and the third has run for 500. So
        // 500 remain, and the timestamp moves to the start of that third period, not to the
        // present.
        Assert.Equal((500, _now - 500), (ShopOffersManager.GetWelcomeRemainingTime(), game.Player.specialOfferTimestamp));
        Assert.Contains("welcome_offer_rick_d1", game.Player.seenSpecialOfferIds);
    }

    /// <summary>Screens outside the shop, such as a card's details, ask for offers, too.</summary>
    [Fact]
    public void OnlyTheShopAndPurchasesChangeOffers()
    {
        // Brings the player far enough for many kinds of offers, so that the questions below have
        // something to find.
        game.experience.SetLevel(30);
        game.EditPlayer().progressionClaimedRankNumber = 30;
        player.equippedActiveSkills = [EquipmentIds.GRENADE, EquipmentIds.HEALTH_PACK, EquipmentIds.TURRET];
        player.highestCompletedLevelIndex = 9;
        _shop.shopConfig!.shop_giftpacks = [new(), new() { productid = ShopOffers.Custom.productId }];
        // The section for achievements ends in an s, but the name of its duration doesn't.
        foreach (string kind in (string[])["Special", "Custom", "Achievement"])
            Set($"{kind}Offer{(kind == "Achievement" ? "s" : "")}", $"{kind}OfferDurationSeconds", 1000);
        game.Player.achievementOffersToShow.AddRange(["AchievementOfferChapter3", "AchievementOfferEventTop3"]);
        // More than a day passes between visits, so offers of 1000 seconds are over and there is
        // something to replace.
        for (int visit = 0; visit < 3; visit++, _now += 86401)
        {
            // Comparing the player's whole data as JSON also catches changes in fields that no one
            // thought of here.
            string before = Json.Write(player);
            _ = (ShopOffersManager.GetSpecialOffer(), ShopOffersManager.GetCustomShopOffer(), ShopOffersManager.GetAchievementOffer(),
                CardBundle.Get(), ShopOffersManager.GetCharacterOffer(CharacterIds.CHARACTER_SHOTGUN_SHERIFF),
                ShopOffersManager.GetWelcomeRemainingTime(), ShopOffersManager.GetCustomRemainingTime(), ShopOffersManager.hasNewOffer);
            Assert.Equal(before, Json.Write(player));
            // The counterpart: a visit to the shop must change the data, or the comparison above
            // would prove little.
            ShopFixture.BeginSpecialOffer();
            Assert.NotEqual(before, Json.Write(player));
        }
    }

    [Fact]
    public void DailyPacksChangeEvenIfNobodyOpensTheShop()
    {
        ShopFixture.BeginSpecialOffer();
        // Two and a half days back: two whole days are skipped and half of the third, 43,200
        // seconds, remains.
        game.EditPlayer().specialOfferTimestamp -= Utils.DAY_IN_SECONDS * 5 / 2;
        ShopFixture.BeginSpecialOffer();
        Assert.InRange(ShopOffersManager.GetSpecialOfferRemainingTime(), Utils.DAY_IN_SECONDS / 2 - 5, Utils.DAY_IN_SECONDS / 2);
    }

    [Fact]
    public void OwnedCharactersAreNotOffered()
    {
        player.highestCompletedLevelIndex = 2;
        Assert.Null(ShopOffersManager.GetWelcomeShopOffer()); // this character is too strong for the first missions
        player.highestCompletedLevelIndex = 3;
        Assert.Equal((50, 38), (ShopOffersManager.GetOfferPercentageDiscount(ShopOffersManager.GetWelcomeShopOffer()!),
            ShopOffersManager.GetOfferPercentageDiscount(ShopOffers.Custom)));
        // While the welcome offer is on sale it takes precedence over the character's ordinary
        // product, which returns once the setting below is emptied.
        Assert.Equal(ShopOffers.Welcome.product, ShopOffersManager.GetCharacterOffer(CharacterIds.CHARACTER_SHOTGUN_SHERIFF)?.product);
        Set("WelcomeOffer", "offer_id", "");
        Assert.Null(ShopOffersManager.GetWelcomeShopOffer()); // an empty name sells nothing
        Assert.Equal(TransactionIDSuffix.character_rick,
            ShopOffersManager.GetCharacterOffer(CharacterIds.CHARACTER_SHOTGUN_SHERIFF)?.product);
        game.cards.Buy(VantorSkills.CharacterShotgunSheriff.Id);
        game.cards.Buy(VantorSkills.CharacterMachineGun.Id);
        Assert.Null(ShopOffersManager.GetWelcomeShopOffer());
        // An owned character has no offer of its own either.
        Assert.Null(ShopOffersManager.GetCharacterOffer(CharacterIds.CHARACTER_SHOTGUN_SHERIFF));
        // FindOffer still knows packs that aren't on sale now. The middle item holds no chest,
        // hence the empty name.
        Assert.Equal(["LargeChest", "", "LargeChest"],
            ShopOffersManager.FindOffer("com.fennick.kelvane.welcome_offer_big_1_d1")!.ShopItems.Select(static item => item.chest));
    }

    [Theory]
    [InlineData(6, false)]
    [InlineData(7, true)]
    public void SpecialOffersContainTicketsOnlyForPlayersWhoCanUseThem(int rank, bool areSold)
    {
        game.EditPlayer().specialEventCurrentStage = 1;
        game.experience.SetLevel(rank);
        Assert.Null(ShopOffersManager.GetLiveEventOffer()); // the first lessons come before it
        game.completeTutorialWithoutUltraBossAnimation();
        Assert.Equal(areSold, ShopOffersManager.GetLiveEventOffer() != null);
        bool hasTickets = false;
        // Tickets turn up in packs only now and then, so forty days are searched. At rank 6 not
        // one of them may contain any.
        for (int day = 0; day < 40; day++, _now += 86400)
            hasTickets |= ShopFixture.BeginSpecialOffer().ShopItems.Exists(static item => item.SpecialEventTicketsAmount > 0);
        Assert.Equal(areSold, hasTickets);
    }

    [Theory]
    [InlineData(0, "_1")]
    [InlineData(1, "")]
    [InlineData(2, "_2")]
    public void TheWelcomePacksNameFollowsItsQualityIfASettingSaysSo(int quality, string ending)
    {
        QualityManager.SetQualitySettings(quality);
        Set("WelcomeOffer", "QualityVariants", false);
        Assert.Equal("com.fennick.kelvane.welcome_offer_rick_d1", ShopOffers.Welcome.productId);
        // Quality 1 has no ending even with the setting on; 0 and 2 add _1 and _2.
        Set("WelcomeOffer", "QualityVariants", true);
        Assert.Equal($"com.fennick.kelvane.welcome_offer_rick_d1{ending}", ShopOffers.Welcome.productId);
        // A name with an ending must lead back to the same product, or a purchase under that name
        // couldn't be assigned.
        Assert.Equal(ShopOffers.Welcome.product, ShopOffersManager.FindOffer(ShopOffers.Welcome.productId)?.product);
    }

    [Fact]
    public void ABundleOfGearCardsIsSoldForADayWhileAllAreUseful()
    {
        game.experience.SetLevel(30);
        game.EditPlayer().progressionClaimedRankNumber = 30;
        player.equippedActiveSkills = [EquipmentIds.GRENADE, EquipmentIds.HEALTH_PACK, EquipmentIds.TURRET];
        ShopFixture.BeginSpecialOffer();
        var bundle = CardBundle.Get()!;
        // One item for each equipped skill, with five cards apiece.
        Assert.Equal(["GRENADE 5", "HEALTH_PACK 5", "TURRET 5"], bundle.ShopItems.SelectMany(static item => item.SkillCards));
        Assert.Equal((TransactionIDSuffix.spe_off_s_d1, true), (bundle.product, bundle.isOfCards));
        // A missing discount counts as 0 and fails the range.
        Assert.InRange(ShopOffersManager.GetOfferPercentageDiscount(bundle) ?? 0, 10, 13);
        // Asking again on the same day must give the same bundle; JSON compares the contents and
        // not the objects.
        Assert.Equal(Json.Write(bundle), Json.Write(CardBundle.Get()));

        _now += 86401;
        ShopFixture.BeginSpecialOffer();
        Assert.Null(CardBundle.Get());
        // The bundle pauses after its day and is back two days later.
        _now += 2 * 86400;
        ShopFixture.BeginSpecialOffer();
        Assert.NotNull(CardBundle.Get());
        // Levels count from zero, so this is the highest one. A single card that is of no more use
        // withdraws the whole bundle, even during its day.
        game.cards.Upgrade("TURRET", VantorSkills.Turret.Levels - 1);
        Assert.Null(CardBundle.Get());
    }

    /// <summary>Otherwise players who paid and lost their profile would get nothing.</summary>
    [Fact]
    public void ThePublisherCanDeliverEveryProduct() => Assert.All(ShopOffers.Prices.Keys,
        static product => Assert.NotEmpty(ShopOffersManager.FindOffer(product.ToProductId())!.ShopItems));

    /// <summary>
    /// The order matters: the set with one key of each kind, the set with three of each, then the
    /// single keys.
    /// </summary>
    [Fact]
    public void KeysAreSoldSinglyOrAsASet() =>
        Assert.Equal(["KEYS_A 1,KEYS_B 1,KEYS_C 1", "KEYS_A 3,KEYS_B 3,KEYS_C 3", "KEYS_A 1", "KEYS_B 1", "KEYS_C 1"],
            ShopItems.KeyPacks.Select(static pack => string.Join(',', pack.ToRewards().Select(static reward => reward.reportName))));

    [Fact]
    public void DoublingAnOfferDoesNotChangeTheOriginal()
    {
        var before = Count(ShopOffers.Rookie);
        // Double has to return a new offer, because Rookie is shared and would otherwise stay
        // doubled for later buyers.
        Assert.Equal((2 * before.gems, 2 * before.coins, 2 * before.chests), Count(ShopOffers.Rookie.Double()));
        Assert.Equal(before, Count(ShopOffers.Rookie));

        // Chests are counted as items with a chest's name, so doubling has to add items instead of
        // raising an amount.
        static (int gems, int coins, int chests) Count(ShopOffer offer) => (offer.ShopItems.Sum(static item => item.GemsAmount),
            offer.ShopItems.Sum(static item => item.CoinsAmount), offer.ShopItems.Count(static item => item.chest != ""));
    }

    [Fact]
    public void ValidPricesAndAmountsOfThePublisherApply()
    {
        var list = _shop.shopConfig!;
        list.shop_gems[1].price = "2.50元";
        (list.shop_gems[2].price, list.shop_gems[2].rewards) = ("$3", [new() { id = "gem", count = 9 }]);
        // The first reward is the one that is sold.
        list.shop_gems[1].rewards = [new() { id = "diamonds", count = 70 }, new() { id = "gem", count = 5 }];
        // The publisher's products are recognised by their place in the list.
        (list.firstrechargebag[0].price, list.firstrechargebag[0].productid) = ("6元", "com.fennick.kelvane.his_own");
        // The price ends at the slash: the shop shows 30元 without the period and reckons with 30.
        list.feedback_characters[0].price = "30元/每月";
        _shop.Take(list);
        // The price of $3 isn't understood, so medium_hc falls back to its own price of 5, shown
        // in vouchers. A product without a price gives null.
        Assert.Equal((2.5f, 5f, 30f, null),
            (_shop.GetPrice(TransactionIDSuffix.small_hc_1), _shop.GetPrice(TransactionIDSuffix.medium_hc),
                _shop.GetPrice(TransactionIDSuffix.subscription_vip_m), _shop.GetPrice(TransactionIDSuffix.cheap_ofer)));
        Assert.Equal(("2.50元", "5 vouchers", "30元", null),
            (_shop.GetPriceText(TransactionIDSuffix.small_hc_1), _shop.GetPriceText(TransactionIDSuffix.medium_hc),
                _shop.GetPriceText(TransactionIDSuffix.subscription_vip_m), _shop.GetPriceText(TransactionIDSuffix.cheap_ofer)));
        // An entry with an unusable price loses its amount as well: the second pack keeps its 410
        // gems instead of taking 9. Entry 1 of the list belongs to pack 0, because entry 0 stands
        // for the gems from films.
        Assert.Equal((70, 410, 6f), (GemsIn(0), GemsIn(1), _shop.GetPrice(ShopOffers.Rookie.product)));
        // Five entries instead of six turn off the gem packs' settings altogether, so both amount
        // and price return to the defaults.
        list.shop_gems.RemoveAt(5); // too short a list sets neither amounts nor prices
        _shop.Take(list);
        Assert.Equal((160, 2f), (GemsIn(0), _shop.GetPrice(TransactionIDSuffix.small_hc_1)));
        // The amounts are in static offers and would otherwise carry over into other tests.
        ShopOffersManager.FillNetConfig(new());

        static int GemsIn(int pack) => ShopOffers.GemPacks[pack].ShopItems[0].GemsAmount;
    }

    /// <summary>
    /// What is left is the named number, at most five, less those seen: with ten named and four
    /// seen, one is left, though the total still reads 10. Zero counts as five.
    /// </summary>
    [Theory]
    [InlineData(5, 2, 3, 5)]
    [InlineData(0, 2, 3, 5)] // the publisher doesn't say how many
    [InlineData(10, 4, 1, 10)]
    [InlineData(3, 3, 0, 3)]
    public void ADayHasFiveFilmsForGemsAtMost(int named, int seen, int left, int total)
    {
        (_shop.shopConfig!.shop_gems[0].totaladcount, _shop.shopConfig.shop_gems[0].curadcount) = (named, seen);
        Assert.Equal((left, total, left > 0), (_shop.gemFilms.left, _shop.gemFilms.total, _shop.gemFilms.isReady));
    }

    /// <summary>
    /// The amounts belong to steps of rank, and both lists must be equally long. By default rank 11
    /// is on the second step and gets 2. With steps from 3 to 7, rank 1 lies below the first and
    /// still gets its amount of 1. Two amounts don't fit five steps, so the defaults apply.
    /// </summary>
    [Theory]
    [InlineData("{}", 6, 100)]
    [InlineData("""{ "FreeCoins": { "CoinsAmount": [1, 2, 3, 4, 5] } }""", 11, 2)]
    [InlineData("""{ "FreeCoins": { "CoinsAmount": [1, 2, 3, 4, 5], "VantorLevel": [3, 4, 5, 6, 7] } }""", 1, 1)]
    [InlineData("""{ "FreeCoins": { "CoinsAmount": [1, 2] } }""", 12, 200)] // that fits no ranks
    public void FreeCoinsGrowWithTheRank(string settings, int rank, int coins)
    {
        Set(settings);
        game.experience.SetLevel(rank);
        Assert.Equal(coins, FreeCoins.amount);
    }

    /// <summary>
    /// Doubling lasts 600 seconds plus the bought ones: begun at 1000 with 900 bought, it ends at
    /// 2500. The next one begins a day after the start, put off by the bought time: 1000 + 900 +
    /// 86,400 = 88,300. Whole days that nobody saw are skipped, so 100 seconds into a later round
    /// 500 are left.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, true, 600)] // the first time begins at once
    [InlineData(1000, 0, 1599, true, 1)]
    [InlineData(1000, 0, 1600, false, 85800)]
    [InlineData(1000, 900, 2499, true, 1)]
    [InlineData(1000, 900, 88299, false, 1)]
    [InlineData(1000, 900, 88300, true, 600)] // exactly when the countdown ends
    [InlineData(1000, 900, 88400 + 3 * 86400, true, 500)] // nobody looked for three days
    [InlineData(5000, 900, 4000, true, 1500)] // the clock was ahead: what was bought stays
    public void CoinsDoubleForSomeMinutesOfEachDay(long start, int bought, long after, bool isDoubling, long left)
    {
        // Switched off by the setting, doubling doesn't run, whatever the timestamps say.
        Set("CoinsDoubler", "Enabled", false);
        Assert.False(CoinsDoublerController.IsDoubling());
        Set("CoinsDoubler", "Enabled", true);
        (player.coinsDoublerLastSectorStartTimestamp, player.coinsDoublerDoublingExtraTime) = (start, bought);
        // Zero stands for the usual present time of these tests.
        _now = after == 0 ? _now : after;
        Assert.Equal((isDoubling, left), (CoinsDoublerController.IsDoubling(), CoinsDoublerController.SecondsLeft()));
        CoinsDoublerController.AddDoublingExtraTime(300);
        // Bought time extends a running period, but outside one it starts a period of just 300
        // seconds, without the daily 600.
        Assert.Equal((true, isDoubling ? left + 300 : 300), (CoinsDoublerController.IsDoubling(), CoinsDoublerController.SecondsLeft()));
    }
}
