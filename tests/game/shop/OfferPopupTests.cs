/*
 * Plays through the shop's popups in a running menu and checks the purse, the player's data and
 * the open scenes afterwards. A test calls GoShopping first, shows a popup and then answers it
 * with a key or a click. Buy presses the purchase key and hands over to PayAndLook, which pays and
 * presses Enter through whatever follows until the game has been idle for ten frames. Popups need
 * time to open, hence the short waits before keys are pressed.
 */
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Screens;
using Grimsquad.Shop;

namespace Grimsquad.Tests.Shop;

/// <summary>Tests the shop's popups with keys alone.</summary>
public sealed class OfferPopupTests : ShopFixture
{
    [Fact]
    public void ABoughtSpecialOfferIsOfferedOnceMoreAtDoubleSize()
    {
        GoShopping();
        int gems = game.purse.gems.amount, bought = ShopItems.OfferGems[2].GemsAmount;
        OfferPopup.Show(BeginSpecialOffer() with { ShopItems = [ShopItems.OfferCoins[0],
            ShopItems.OfferGems[2], ShopItems.OfferChests[1]] });
        Buy();
        // The second offer appears by itself after the first is paid and has replaced it.
        RunUntil(static () => Scenes.Find<DoubledOfferPopup>() != null);
        Assert.Null(Scenes.Find<OfferPopup>());
        Assert.Equal(gems + bought, game.purse.gems.amount);
        Buy();
        // The first purchase gave the gems once and the doubled offer gives them twice, which
        // makes three times in all.
        PlayUntil(() => game.purse.gems.amount == gems + 3 * bought);
        Assert.Null(Scenes.Find<DoubledOfferPopup>());
    }

    [Theory]
    [InlineData(false, "27% cheaper as a pack")]
    [InlineData(true, "27% SALE")]
    public void AnOffersBadgeComesFromTheSettings(bool hasPromoBadges, string praise)
    {
        GoShopping();
        Set("Features", "ShopPromoBadges", hasPromoBadges);
        OfferPopup.Show(BeginSpecialOffer() with { product = TransactionIDSuffix.spe_off_m_d1, ShopItems =
        [
            ShopItems.OfferCoins[0], ShopItems.OfferGems[1], ShopItems.OfferChests[0]
        ] });
        List<Text> texts = [];
        Scenes.Find<OfferPopup>()!.sceneObject.GetAllInChildren(texts);
        // Texts with a percent sign or beginning with Best are joined, so a second badge beside
        // the expected one would fail the test, too.
        Assert.Equal(praise,
            string.Join(", ", texts.Select(static text => text.text).Where(static text => text.Contains('%') || text.StartsWith("Best"))));
    }

    [Fact]
    public void TheSubscriptionPaysOnceADayAndCanBeCancelled()
    {
        GoShopping();
        SubscriptionPopup.Show();
        Buy();
        RunUntil(static () => ShopSubscription.isRunning);
        Assert.Equal(3, game.purse.revives);
        // Read after the purchase, so that only the daily payment is measured below.
        int coins = game.purse.coins.amount;
        for (int i = 0; i < 2; i++)
        {
            SubscriptionPopup.Show();
            RunSeconds(0.5f);
            // Enter takes the day's coins at the first opening. The second opening must not pay
            // again, which the sum below proves.
            Press(Key.Enter, 10); // the second time there is nothing to take
        }
        Assert.False(ShopSubscription.Claim());
        Assert.Equal(coins + ShopOffers.Subscription.OptionalShopItems.Sum(static item => item.CoinsAmount), game.purse.coins.amount);

        // Enter neither begins nor confirms it, also when the arrow keys are in use.
        Press(Key.Down);
        Press(Key.Enter, 10);
        Assert.Null(Scenes.Find<PopupHandler>());
        SubscriptionPopup.Show();
        Buttons("SUBSCRIPTION_CANCEL")[0].onClick.Invoke();
        // In the confirmation Enter means no: it closes, one cancel button remains and the
        // subscription still renews.
        Press(Key.Enter, 10);
        Assert.True(Buttons("SUBSCRIPTION_CANCEL").Count == 1 && ShopSubscription.state is { renews: true });

        Buttons("SUBSCRIPTION_CANCEL")[0].onClick.Invoke();
        RunSeconds(0.5f);
        // While the confirmation is open two buttons bear this label, and the last one found is
        // the one that confirms.
        Buttons("SUBSCRIPTION_CANCEL")[^1].onClick.Invoke();
        RunUntil(static () => ShopSubscription.state is { renews: false });
        // Cancelling stops the renewal only; the time already paid for goes on.
        Assert.True(ShopSubscription.isRunning);
        PlayUntil(static () => Buttons("SUBSCRIPTION_CANCEL").Count == 0);
        Press(Key.Escape, 10);
        Assert.Null(Scenes.Find<SubscriptionPopup>());
    }

    [Fact]
    public void TheCrossOfAnOfferAppearsAfterThreeSeconds()
    {
        GoShopping();
        for (int opening = 0; opening < 2; opening++)
        {
            OfferPopup.Show(BeginSpecialOffer());
            var cross = Scenes.Find<OfferPopup>()!.sceneObject.GetInChildren<Popup>()!.close.sceneObject;
            // Checks at 2.9 and 3.1 seconds enclose the three seconds. The second opening shows
            // that the delay begins anew.
            RunSeconds(2.9f);
            Assert.False(cross.activeSelf);
            RunSeconds(0.2f);
            Assert.True(cross.activeSelf);
            Press(Key.Escape);
        }
    }

    [Fact]
    public void AnEndedSubscriptionNoLongerCountsAsAPurchase()
    {
        GoShopping();
        player.subscriptionData.isOpened = false;
        game.purchases.Add(ShopOffers.Subscription.product.ToString(), 3.99f);
        ComeHome();
        // The recorded payment of 3.99 remains, but with the subscription closed it no longer
        // makes a paying user.
        RunUntil(static () => !game.IsPayingUser());

        Set("Subscription_Monthly", "isEnabled", false);
        SubscriptionPopup.Show();
        Assert.Null(Scenes.Find<SubscriptionPopup>());
    }

    [Fact]
    public void TheWatchmansCardSellsTheSubscriptionAndMakesHimTheLeader()
    {
        GoShopping();
        // Zero shows that the shop hasn't presented the subscription yet; its bonus must be paid
        // all the same.
        Assert.Equal(0, player.subscriptionFirstSeenTimestamp);
        int gems = game.purse.gems.amount;
        MenuStateManager.Instance!.ShowCard<CharactersPanelHandler>(VantorSkills.CharacterBlackMale.Id);
        ((CharactersPanelHandler)MenuPanelsManager.inst!.currentActivePanel).upgradeButton.Click();
        Buy();
        Assert.Equal(gems + ShopItems.SubscriptionBonus.GemsAmount, game.purse.gems.amount); // also before a visit to the shop
        Assert.Equal(VantorSkills.CharacterBlackMale, game.loadout.character);
        Assert.False(VantorSkills.CharacterBlackMale.IsLocked());
        RunSeconds(1);
        Assert.Null(Scenes.Find<ContentUnlockedPanelHandler>()); // the character is welcomed only once
    }

    [Theory]
    [InlineData(Key.Enter, false)]
    [InlineData(Key.Escape, false)]
    [InlineData(Key.T, true)]
    public void TheMissionStartsWithTheCharacterOnTrialOrWithout(Key answer, bool isAccepted)
    {
        GoShopping();
        bool hasStarted = false;
        var usual = game.loadout.character;
        // The usual leader is made stronger, so that a trial character without any upgrades of its
        // own would be noticed below.
        game.cards.Upgrade(usual.Id, 6);
        TrialPopup.Show(CharacterIds.CHARACTER_SHOTGUN_SHERIFF, () => hasStarted = true);
        RunSeconds(0.5f);
        Press(answer, 10);
        // Accepting plays a film first, so the mission may start late. Fifteen seconds are the
        // limit, and the loop ends as soon as the callback has run.
        for (int second = 0; second < 15 && !hasStarted; second++)
        {
            RunSeconds(1);
            Press(Key.Enter, 5); // the film is over
        }
        Assert.Equal((true, isAccepted), (hasStarted, player.selectedCharacterId == CharacterIds.CHARACTER_SHOTGUN_SHERIFF));
        // Whoever leads the mission must be at least as strong as the usual leader at level 6.
        Assert.True(game.loadout.character.GetStrength(game.cards.LevelOf(game.loadout.character.Id)) >= usual.GetStrength(6));
        Assert.Null(Scenes.Find<TrialPopup>());
    }

    [Fact]
    public void PlayOffersATrialNowAndThenAndTheSameKeyStartsTheMission()
    {
        GoShopping();
        // A trial isn't offered at each attempt, so up to twenty are made. Without an offer Enter
        // leads into the mission, which is why later visits begin with ComeHome.
        for (int visit = 0; visit < 20 && Scenes.Find<TrialPopup>() == null; visit++)
        {
            if (visit > 0)
                ComeHome();
            PlanetDetailsPopup.Show(game.getCampaign().GetMission(1), 1);
            RunSeconds(1.5f);
            Press(Key.Enter, 5);
        }
        Assert.NotNull(Scenes.Find<TrialPopup>());
        // While the offer is open the mission must not have begun to load behind it.
        Assert.Equal((SceneNames.Menu, false), (Scenes.active.name, SceneChange.isTransitioning));
        Press(Key.Enter);
        RunUntil(static () => Scenes.active.name == SceneNames.Game);
    }

    [Fact]
    public void BuyingACharacterOnTrialClosesTheOfferAndStartsNoMission()
    {
        GoShopping();
        game.experience.SetLevel(23);
        bool hasStarted = false;
        TrialPopup.Show(CharacterIds.CHARACTER_SHOTGUN_SHERIFF, () => hasStarted = true);
        RunSeconds(0.5f);
        // A click on the offer's button takes the place of the purchase key, so PayAndLook is
        // called directly instead of Buy.
        Scenes.Find<TrialPopup>()!.sceneObject.GetInChildren<OfferButton>()!.Get<Button>()!.Click();
        PayAndLook();
        Assert.False(VantorSkills.CharacterShotgunSheriff.IsLocked());
        Assert.Null(Scenes.Find<TrialPopup>());
        // The callback belongs to the answers to the trial; a purchase closes the popup without
        // calling it.
        Assert.False(hasStarted);
    }

    [Fact]
    public void ACharactersOfferTellsTheDamageOfAllPelletsInASecond()
    {
        GoShopping();
        OfferPopup.Show(ShopOffers.Leaders.First(static offer => offer.ShopItems[0].character == CharacterIds.CHARACTER_SHOTGUN_SHERIFF));
        RunFrames(2);
        List<Text> texts = [];
        Scenes.Find<OfferPopup>()!.sceneObject.GetAllInChildren(texts);
        // The damage is rounded before it is multiplied for display: 12.4 with a multiplier of 10
        // would read 120, not 124.
        float damage = MathF.Round(VantorSkills.CharacterShotgunSheriff.GetDamagePerSecond(0));
        Assert.Contains(texts, text => text.text == $"{damage * SkillUpgradeType.WeaponDamage.DisplayedValueMultiplier}");
    }

    [Fact]
    public void OwnedCharactersAreNotOfferedOnTrial()
    {
        GoShopping();
        foreach (string card in Enum.GetNames<CharacterIds>())
            game.cards.Buy(card);
        // Repeated because a single call might find nobody by chance.
        for (int press = 0; press < 20; press++)
            Assert.Equal(CharacterIds.CHARACTER_NONE, CharacterTrial.FindVolunteer());
    }

    /// <summary>
    /// Finds buttons by their translated label, in the order in which the scenes list them. Buttons
    /// without a ButtonFace compare as null and drop out.
    /// </summary>
    private static List<Button> Buttons(string textId)
    {
        List<Button> all = [];
        Scenes.FindAll(all);
        return all.FindAll(button => button.Get<ButtonFace>()?.label.text == Localizer.text(textId));
    }

    /// <summary>Buys what the open popup offers, and looks at it.</summary>
    private static void Buy()
    {
        RunSeconds(0.5f);
        Press(Key.B, 10);
        PayAndLook();
    }

    private static void PayAndLook()
    {
        Pay();
        // Counts idle frames in a row and starts again from zero whenever the game is busy, so a
        // short pause between two rewards doesn't end the loop. The 3000 frames keep a stuck popup
        // from hanging the test.
        for (int frame = 0, calm = 0; frame < 3000 && calm < 10; frame++)
        {
            // Holds Enter for one frame in thirteen, because the key has to be released before it
            // can count as pressed again.
            Input.Set(Key.Enter, isBusy && frame % 13 == 0);
            RunFrames(1);
            calm = isBusy ? 0 : calm + 1;
        }
        // The loop can end while the key is down, and the next press would then go unnoticed.
        Input.Set(Key.Enter, false);
    }
}
