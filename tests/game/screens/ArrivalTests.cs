/*
 * Opens the menu in a given state and checks which popup, panel or reward greets the player. A
 * test first puts files, settings and delegates in place, then calls OpenMenu, since arrival is
 * the moment at which much of this is looked at. Where the state changes afterwards, the menu
 * scene is loaded again or its check is called directly. The Run and Play helpers let the game's
 * own time pass before a result is read, because popups and answers don't come in the same frame.
 */
using System.Globalization;
using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Screens;
using Grimsquad.Shop;

namespace Grimsquad.Tests.Screens;

/// <summary>Tests the messages that players get in the menu.</summary>
public sealed class ArrivalTests : MenuFixture
{
    /// <summary>
    /// Only refusals that follow closely count as a row. The first one lapses during the wait, so
    /// the second leaves the question closed, and the third, which comes at once, opens it.
    /// </summary>
    [Fact]
    public void APlayerWhoLacksCoinsTwiceInARowIsInvitedToTheShop()
    {
        OpenMenu();
        AdsManager.areOffered = static () => false;
        var question = MenuStateManager.Instance!.NotEnoughCurrencyPopUp;
        game.notEnoughCoinsForPurchase(50);
        // One second more than timeToDeactivate, so that the first refusal no longer counts.
        RunSeconds(question.timeToDeactivate + 1);
        game.notEnoughCoinsForPurchase(50);
        Assert.False(question.IsOpened());
        game.notEnoughCoinsForPurchase(50);
        PlayUntil(question.IsOpened);
        Press(Key.Enter);
        Assert.Equal((false, true), (question.IsOpened(), MenuPanelsManager.inst!.currentActivePanel is ShopPanelHandler));
    }

    /// <summary>
    /// One coin more than ForFilm is the smallest price that the film can't cover. The first Enter
    /// then opens the mission's details and the second one starts it.
    /// </summary>
    [Fact]
    public void APlayerWhoLacksMoreCoinsThanTheCityNewsBringsIsLedToTheNextMission()
    {
        OpenMenu();
        game.notEnoughCoinsForPurchase(FreeCoins.ForFilm + 1);
        RunSeconds(1);
        Press(Key.Enter);
        Assert.NotNull(Scenes.Find<PlanetDetailsPopup>());
        RunSeconds(1);
        Press(Key.Enter);
        Assert.True(SceneChange.isTransitioning || Scenes.Find<TrialPopup>() != null); // a trial may come before the mission
    }

    [Fact]
    public void APlayerWhoLacksGemsBeforePacksAreSoldIsLedToTheNextMission()
    {
        OpenMenu();
        player.hasAllUnlocks = false;
        // This assertion is also the action: the payment that fails brings up the message that
        // Enter answers.
        Assert.False(Price.Gems(30).TryPay());
        RunSeconds(1);
        Press(Key.Enter);
        Assert.NotNull(Scenes.Find<PlanetDetailsPopup>());
    }

    [Fact]
    public void TheNextMissionStaysBehindItsButtonWhenTheLessonAboutRanksIsSkipped()
    {
        OpenMenu();
        game.experience.SetLevel(VantorSkills.CharacterFlamethrower.GetRequiredRankNumber());
        // The menu is loaded anew so that the lesson begins with the rank that was just set.
        // Escape may only be pressed once the lesson has lit something.
        Scenes.Load(SceneNames.Menu);
        PlayUntil(static () => Scenes.Find<TutorialManager>()?.lit != null);
        Press(Key.Escape);
        Press(Key.Enter);
        Assert.Equal((true, null), (Scenes.Find<PlanetDetailsPopup>() != null, Scenes.Find<RankUpPanelHandler>()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ALostCampaignMissionIsFollowedByAdvice(bool isEvent)
    {
        OpenMenu();
        RunSeconds(1);
        game.run.tournament = isEvent ? new Tournament() : null;
        // The flag stands in for a mission that was really lost. The tournament is set before the
        // check runs, as it alone tells an event from the campaign here.
        game.GameSession.ReturnedToMenuAfterFailure = true;
        MenuStateManager.Instance!.checkForTutorialsAndPopups();
        RunSeconds(1);
        // Advice comes only without a tournament, but the flag is cleared in both cases, so a loss
        // isn't answered twice.
        Assert.Equal((!isEvent, false), (Scenes.Find<TextBoxHandler>() != null, game.GameSession.ReturnedToMenuAfterFailure));
    }

    /// <summary>The key of the city works beside the advice, which each of these keys closes.</summary>
    [Theory]
    [InlineData(Key.Escape)]
    [InlineData(Key.E)]
    [InlineData(Key.Digit2)]
    [InlineData(Key.C)]
    public void AdviceIsInNobodysWay(Key key)
    {
        OpenMenu();
        var map = panels.Find<CampaignPanel>();
        map.ShowAdvice();
        RunSeconds(1);
        Assert.NotNull(Scenes.Find<TextBoxHandler>());
        // No PopupHandler may follow either: Escape has to end with the advice and not go on to
        // the question about quitting.
        Press(key);
        Assert.Equal((null, null, key == Key.C),
            (Scenes.Find<TextBoxHandler>(), Scenes.Find<PopupHandler>(), Scenes.Find<CityMapPanel>() != null));
        Press(Key.Digit1);
        Assert.Null(Scenes.Find<TextBoxHandler>());
    }

    /// <summary>The menu tells of a new version, but never in the midst of the first lessons.</summary>
    [Fact]
    public void TheUpdateButtonOpensThePageAndQuitsTheGame()
    {
        File.WriteAllText(folder.File("server.json"), """{ "gamePage": "https://example.com/game" }""");
        Set("TOLK", "CurrentGameVersionAndroid", "999.0.0");
        var opened = new List<string>();
        // Records the page in place of opening a browser. The answer true reports success, after
        // which the game quits.
        Outside.open = page =>
        {
            opened.Add(page.ToString());
            return Task.FromResult(true);
        };
        OpenMenu();
        Click("UPDATE_GET");
        RunUntil(static () => World.isQuitting);
        Assert.Equal(["https://example.com/game"], opened);
        Outside.open = static _ => Task.FromResult(false);
    }

    [Fact]
    public void FriendsWhoCameBeforeInvitationsWereSwitchedOffAreRewardedOnArrival()
    {
        OpenMenu();
        game.EditPlayer().totalSuccessfullyInvitedFriends = 2;
        // Noted before the menu is loaded again, because the reward is paid on arrival. Two
        // friends bring 20 gems, so each is worth 10.
        int gems = player.gems;
        Scenes.Load(SceneNames.Menu);
        RunUntil(() => player.totalSuccessfullyInvitedFriends == 0);
        Assert.Equal((gems + 20, 2), (player.gems, player.inviteRewardsCollected));
        Assert.NotNull(Scenes.Find<ChestOpeningPanelHandler>());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OnlyAPublisherWhoWantsInvitationsRewardsThem(bool wantsThem)
    {
        if (wantsThem)
            Set("Features", "InviteFriend", true);
        OpenMenu();
        game.EditPlayer().totalSuccessfullyInvitedFriends = 1;
        MenuStateManager.Instance!.Show<ShopPanelHandler>();
        RunFrames(10);
        Assert.Equal(wantsThem, Scenes.Find<InviteFriendTile>() != null);
        // Without the tile there is no button to take the reward with, so this case ends here.
        if (!wantsThem)
            return;
        Click("TAKE");
        Assert.Equal((0, 1), (player.totalSuccessfullyInvitedFriends, player.inviteRewardsCollected));
    }

    [Fact]
    public void FreeChestsFollowThePublisher()
    {
        using var publisher = new LoopbackPublisher(folder);
        int seconds = 7200;
        // The lambda reads the variable seconds at each request, so setting it to 0 later changes
        // the answer without a new delegate. Other requests get null.
        publisher.answer = (_, data) => data.Contains("shop_chests")
            ? Json.Write(new FennickServer.RefreshShopTimeRet { data = seconds.ToString(CultureInfo.InvariantCulture) })
            : null;
        OpenMenu();
        RunUntil(static () => !FreeChests.IsReady(0) && !FreeChests.IsReady(1));
        // Time goes on between the answer and this line, so up to 100 of the 7200 seconds may have
        // passed.
        Assert.InRange(FreeChests.all.Min(static chest => chest.GetRemainingTime()), 7100, 7200);
        seconds = 0;
        bool hasAnswered = false;
        FreeChests.Ask(() => hasAnswered = true);
        RunUntil(() => hasAnswered);
        // An answer of 0 seconds makes exactly one chest ready, not all of them.
        Assert.Single(FreeChests.all, static chest => chest.GetRemainingTime() <= 0);

        publisher.answer = static (_, data) => data.Contains("shop_chests") ? """{"ret":1,"msg":"Not today"}""" : null;
        bool isRefused = false;
        FreeChests.Ask(static () => Assert.Fail("He has refused."), () => isRefused = true);
        RunUntil(() => isRefused);
        // A refusal calls the second callback and logs one error that ends with the publisher's
        // message. It is expected, so it is cleared from the list afterwards.
        Assert.EndsWith("Not today", Assert.Single(errors));
        errors.Clear();
    }
}
