/*
 * Each test starts from the whole menu, which the constructor opens, changes the player's state
 * (lessons, cards, rank or a setting of the shop) and reads what the menu then reports. The
 * answers come from the navigation buttons' news counts, the panels' own counts, the texts on
 * cards and toasts, and the panel that is open. A button's count is stored, so it has to be
 * refreshed after a change, by a direct call or by running frames. A panel's count is worked out
 * when asked and needs neither.
 */
using Grimsquad.Content;
using Grimsquad.Screens;
using Grimsquad.Shop;

namespace Grimsquad.Tests.Screens;

/// <summary>Tests what the menu's buttons and cards say about what the player can do.</summary>
public sealed class MenuMarkTests : MenuFixture
{
    public MenuMarkTests() => OpenWholeMenu();

    [Fact]
    public void APanelShowsNoMarkBeforeItsLesson()
    {
        // Buttons are found by the type of their panel, so the order of the bar doesn't matter.
        // The count must be above zero first, or the zero after the lesson is reopened would prove
        // nothing.
        var shop = MenuNavigationBar.inst!.NavigationButtons.Find(static button => button.panel is ShopPanelHandler)!;
        Assert.True(shop.shownNews > 0); // the day's coins, for one
        game.EditPlayer().tutorialDailyRewardsCompleted = false;
        MenuNavigationBar.inst.UpdateNotificationsStatus();
        Assert.Equal(0, shop.shownNews);

        // Cards that can be upgraded are marked earlier.
        var gear = MenuNavigationBar.inst.NavigationButtons.Find(static button => button.panel is EquipmentPanelHandler)!;
        // Adds exactly the tokens that the grenade lacks, so the card can just be upgraded. Its
        // mark must appear although the lesson is open, unlike the shop's.
        game.EditPlayer().tutorialGearUpgradeCompleted = false;
        game.cards.Add(VantorSkills.Grenade.Id, VantorSkills.Grenade.GetAmountOfMissingTokens());
        RunFrames(2);
        Assert.True(gear.shownNews > 0);
    }

    [Fact]
    public void AFreeChestIsAGiftIfItNeedsNoFilm()
    {
        var shop = panels.Find<ShopPanelHandler>();
        // The counts before the change serve as the baseline, so other offers in the shop don't
        // matter.
        int gifts = shop.CountGifts(), news = shop.CountNews();
        Set("FreeChests", "WatchAd1", false);
        Assert.Equal((gifts + 1, news), (shop.CountGifts(), shop.CountNews())); // it was already counted while it needed a film
    }

    /// <summary>Locked cards count as well. The subscription's character counts only if the subscription is available or runs.</summary>
    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 2)]
    public void TheMenuCountsTheCardsThatAreReady(bool hasNightWatch, int count)
    {
        Set("Subscription_Monthly", "isEnabled", hasNightWatch);
        // Without other tokens, only the two cards given below can be ready, which makes the
        // expected 1 or 2 exact.
        player.tokens.Clear();
        game.cards.Add(VantorSkills.CharacterBlackMale.Id, 500);
        game.cards.Add(VantorSkills.CharacterSanta.Id, 500);
        Assert.Equal(count, panels.Find<CharactersPanelHandler>().CountNews());
    }

    [Fact]
    public void ThePlateWithoutANameShowsTheChosenLeader()
    {
        game.cards.Buy(VantorSkills.CharacterMachineGun.Id);
        MenuStateManager.Instance!.ShowCard<CharactersPanelHandler>(VantorSkills.CharacterMachineGun.Id);
        RunSeconds(0.5f); // keys of new buttons rest at first
        Press(Key.L);
        Assert.Same(VantorSkills.CharacterMachineGun, game.loadout.character);
        Assert.True(game.isUnnamed);
        List<Text> texts = [];
        Scenes.Find<TopBarHandler>()!.sceneObject.GetAllInChildren(texts, includeInactive: true);
        Assert.Contains(game.loadout.character.GetName(), texts.Select(static text => text.text)); // stands for the player's name
    }

    [Fact]
    public void TheKeyThatMakesALeaderDoesNotLeadToTheShopForHisCards()
    {
        var leader = game.loadout.character;
        // Adding the negative count leaves the leader with no cards at all.
        game.cards.Add(leader.Id, -game.cards.CountOf(leader.Id));
        // The shop must be selling the leader's cards for K to lead there. The limit keeps an
        // unlucky series of rows from looping forever.
        for (int row = 0; row < 200 && !CardRow.sellsLeader; row++)
            CardRow.Renew();
        Press(Key.Digit2);
        Press(Key.L);
        Assert.IsType<CharactersPanelHandler>(panels.currentActivePanel);
        Press(Key.K);
        Assert.IsType<ShopPanelHandler>(panels.currentActivePanel);
    }

    [Fact]
    public void AWayToALockedPageNamesItsRank()
    {
        game.experience.SetLevel(1);
        var before = panels.currentActivePanel;
        MenuStateManager.Instance!.Show<LiveEventsPanel>();
        RunFrames(2);
        Assert.Equal(before, panels.currentActivePanel);
        Assert.Equal($"Live events: From rank {game.GetMinimumLevelForEvents()}",
            Scenes.Find<Toast>()!.sceneObject.transform[1].sceneObject.Get<Text>()!.text);
    }

    [Fact]
    public void ALockedCardNamesItsRankUntilThatIsReached()
    {
        var card = VantorSkills.FreezingGrenade;
        // Returns to the main panel after reading, so that the next call opens the card's page
        // anew at the new rank.
        string Condition()
        {
            MenuStateManager.Instance!.ShowCard<EquipmentPanelHandler>(card.Id);
            RunFrames(2);
            string condition = panels.Find<EquipmentPanelHandler>().GetSkillButton(card)!.Get<SkillCardHandler>()!.face.content.condition;
            MenuStateManager.Instance.Show(MenuStateManager.Instance.mainPanel);
            RunFrames(2);
            return condition;
        }

        game.experience.SetLevel(card.GetRequiredRankNumber() - 1);
        Assert.Equal($"Rank {card.GetRequiredRankNumber()}", Condition());
        // Reaching the rank doesn't unlock the card: it stays locked until the rank is claimed,
        // and only its text changes.
        game.experience.SetLevel(card.GetRequiredRankNumber());
        Assert.True(card.IsLocked());
        Assert.Equal("Claim rank", Condition());
    }
}
