/*
 * Tests goods that come from the publisher or from friends: codes, gifts, chests and invitation
 * rewards. Most tests open the menu, enter a code or take a gift, and compare the player's coins
 * and gems before and after. A LoopbackPublisher lets a test write the answers itself, so that
 * they can be late, lost or odd. World.End followed by OpenMenu plays a restart, which shows what
 * was saved. The common rule is that goods arrive once, even if an answer is lost or a panel is
 * closed.
 */
using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Screens;

namespace Grimsquad.Tests.Screens;

public sealed class GiftCodeTests : MenuFixture
{
    [Fact]
    public void ACodesGoodsAreGrantedOnceBeforeTheyAreShown()
    {
        OpenMenu(missionsWon: 7);
        int coins = player.coins, gems = player.gems;
        OpenCodes();
        // Typed with a space and in small letters, which must be accepted as FERRY24.
        Type(" ferry24");
        Press(Key.Enter, framesAfter: 10);
        // At least 1500, because the chests of the code bring coins of their own. The gems can be
        // compared exactly.
        Assert.True(player.coins >= coins + 1500);
        Assert.Equal(gems + 30, player.gems);
        Press(Key.Escape);
        Assert.NotNull(Scenes.Find<ChestOpeningPanelHandler>()); // closing early loses nothing

        // Ends the game and reads the preferences again, so the second attempt meets only what was
        // stored. A code remembered just in memory would be granted twice.
        World.End();
        Preferences.Reload();
        OpenMenu(missionsWon: 7);
        (coins, gems) = (player.coins, player.gems);
        OpenCodes();
        Type("FERRY24");
        Press(Key.Enter, framesAfter: 10);
        Assert.Equal((coins, gems), (player.coins, player.gems));
        Assert.NotNull(Find("CODE_CLEAR"));
    }

    [Fact]
    public void ACodeStaysValidIfTheGameEndsBeforeTheAnswer()
    {
        OpenMenu(missionsWon: 7);
        // No frame runs between the request and the end of the game, so the answer never arrives.
        // The code must not count as used: the next attempt gets 0, which means success.
        FennickServer.inst!.Exchange("FERRY24", static _ => { }, static () => { });
        World.End();
        Preferences.Reload();
        OpenMenu(missionsWon: 7);
        int answer = -1;
        FennickServer.inst!.Exchange("FERRY24", told => answer = told.ret, static () => { });
        RunFrames(3);
        Assert.Equal(0, answer);
    }

    /// <summary>Opens the publisher's gift. Its button appears once its picture has been requested.</summary>
    private static void OpenGift()
    {
        RunUntil(static () => Find("GIFT_HOLIDAYS") != null);
        Click("GIFT_HOLIDAYS");
    }

    [Fact]
    public void ARewardWhoseAnswerWasLostIsGrantedOnceAtTheNextRequest()
    {
        using var publisher = new LoopbackPublisher(folder);
        bool isLost = true;
        int claims = 0;
        string claimedBy = "";
        // Plays a publisher that does its work but whose answers get lost while isLost is set. It
        // remembers the order number of the first claim and accepts later claims only under that
        // number, so the game must repeat the old order instead of making a new one.
        publisher.answer = (path, data) =>
        {
            if (path.EndsWith("getactivitydata")) // once claimed, it isn't listed any more
                return claims > 0
                    ? """{"ret":0,"data":[]}"""
                    : """{"ret":0,"data":[{"activityid":7,"status":1,"description":"GIFT_HOLIDAYS","rewards":[{"category":1,"count":70}]}]}""";
            if (path.EndsWith("getactivityreward"))
            {
                string order = Json.Read<FennickServer.GetActivityRewardReq>(data).order;
                if (claims++ == 0)
                    claimedBy = order;
                return isLost ? "lost" : order == claimedBy ? """{"ret":0}""" : """{"ret":1}""";
            }
            if (!path.EndsWith("usecdkey"))
                return null;
            // Worked out before isLost is looked at: the code is used up at the publisher even
            // when the game hears nothing of it.
            string answer = publisher.AnswerBetweenFrames(path, data);
            return isLost ? "lost" : answer;
        };
        OpenMenu(missionsWon: 7);
        int coins = player.coins, failed = 0;
        OpenGift();
        Click("TAKE");
        FennickServer.inst!.Exchange("FERRY24", static _ => { }, () => failed++);
        // Both requests must have failed before the restart, or the second half would test
        // nothing.
        RunUntil(() => claims > 0 && failed > 0);

        World.End();
        isLost = false;
        OpenMenu(missionsWon: 7);
        OpenGift();
        Click("TAKE");
        // The gift is no longer listed after the first claim, so the game must have kept it itself
        // to show it again.
        RunUntil(() => player.coins == coins + 70);
        List<int> answers = [];
        for (int i = 0; i < 2; i++)
        {
            FennickServer.inst!.Exchange("FERRY24", told => answers.Add(told.ret), static () => { });
            RunUntil(() => answers.Count > i);
        }
        // The first exchange repeats the lost one and succeeds with 0, and the second is refused
        // with 1 because the code is used. With the gift granted, nothing is due any more.
        Assert.Equal([0, 1], answers);
        Assert.Null(FennickServer.dueGift);
    }

    [Fact]
    public void LateChestsOpenAfterOthersAndNeverDuringAMission()
    {
        OpenMenu(missionsWon: 7);
        ChestOpeningPanelHandler.Open([Chests.SmallChest]);
        RunFrames(3);
        int coins = player.coins;
        ChestOpeningPanelHandler.OpenLate([Chests.LargeChest]);
        // The coins arrive at once although another chest is still on show. The late chest only
        // waits for its turn to be displayed.
        Assert.True(player.coins > coins);
        Assert.Equal([Chests.SmallChest, Chests.LargeChest], ChestOpeningPanelHandler.Instance.ChestsConfigs);

        var filled = ChestHaul.Fill([Chests.SmallChest]);
        coins = player.coins;
        // Fill has already granted these contents, so opening them must leave the coins as they
        // are and just add the third chest to the list.
        ChestOpeningPanelHandler.Open([.. filled]); // the contents were already granted
        Assert.Equal((coins, 3), (player.coins, ChestOpeningPanelHandler.Instance.ChestsConfigs.Count));

        Scenes.Load(TransitionManager.SCENE_NAME); // no menu, as in a mission
        RunFrames(3);
        coins = player.coins;
        ChestOpeningPanelHandler.OpenLate([Chests.LargeChest]);
        // Without a menu the chest is granted all the same, but no panel may appear.
        Assert.True(player.coins > coins);
        Assert.Null(Scenes.Find<ChestOpeningPanelHandler>());
    }

    [Fact]
    public void GiftsArriveEvenIfTheirPanelWasClosed()
    {
        using var publisher = new LoopbackPublisher(folder);
        var isOpen = new ManualResetEventSlim();
        string sent = "";
        publisher.answer = (path, data) =>
        {
            if (!path.EndsWith("usecdkey"))
                return null;
            sent = data;
            // Holds the answer back until the test has closed the panel, for five seconds at most,
            // so that a failed test can't hang here.
            isOpen.Wait(5000);
            // Among the usual goods are a negative count and an unknown product, which must not
            // keep the rest from arriving.
            return """{"ret":0,"productid":[{"productid":"coin","count":"70"},{"productid":"coin","count":"-5"},{"productid":"moon","count":"1"},{"productid":"midbox","count":"30"}]}""";
        };
        OpenMenu(missionsWon: 7);
        int coins = player.coins;
        OpenCodes();
        Type("xyz");
        Press(Key.Enter);
        Press(Key.Escape);
        isOpen.Set();
        RunUntil(() => player.coins != coins);
        Assert.Contains("\"cdkey\":\"xyz\"", sent); // as it was typed, and however short
        // At least 70, since the 30 chests bring further coins.
        Assert.True(player.coins >= coins + 70);
        Assert.Equal(30, ChestOpeningPanelHandler.Instance.ChestsConfigs.Count);
    }

    [Fact]
    public void ThePlayerReturnsToTheSettingsAlsoAfterTheChestsOfACode()
    {
        OpenMenu(missionsWon: 7);
        OpenCodes();
        Press(Key.Escape);
        Assert.Equal((null, true), (Scenes.Find<ExchangePanel>(), Scenes.Find<SettingsScreenHandler>() != null));

        Scenes.Find(Localizer.text("CODE_TITLE"))!.Get<Button>()!.Click();
        RunFrames(2);
        Type("FERRY24");
        Press(Key.Enter, framesAfter: 10);
        Press(Key.Escape);
        // Settings and chests are open together here. The chests must lie on top, so that closing
        // them leads back to the settings.
        Assert.True(Scenes.Find<ChestOpeningPanelHandler>()!.Get<Canvas>()!.order
            > Scenes.Find<SettingsScreenHandler>()!.Get<Canvas>()!.order);
    }

    [Fact]
    public void AClickBesideTheFieldForACodeLosesNothingOfIt()
    {
        OpenMenu(missionsWon: 7);
        OpenCodes();
        Type("ferry");
        Input.MovePointer(Scenes.Find<Popup>()!.title.rectTransform.screenRect.center);
        // Presses and releases the button over the title, beside the field. The field must keep
        // both its text and the input.
        foreach (bool isDown in new[] { true, false })
        {
            Input.Set(PointerButton.Left, isDown);
            RunFrames(2);
        }
        // One stroke of a key arrives both as a character and as a key. The character belongs in
        // the field once, and the key, which changes pages in the menu, must not act while the
        // player types.
        Input.Type('2');
        Press(Key.Digit2, 10);
        Assert.Equal("ferry2", Scenes.Find<InputField>()!.text);

        Press(Key.Tab); // leaves the field
        Press(Key.Digit2, 10);
        // Outside the field the digit is no longer typed. The field must still be there, so the
        // key doesn't change the page behind the popup either.
        Assert.Equal((false, "ferry2"), (Interface.isTyping, Scenes.Find<InputField>()?.text));
    }

    [Fact]
    public void AGiftWithoutItsPictureIsOnlyShownIfItWasClaimed()
    {
        using var publisher = new LoopbackPublisher(folder);
        publisher.answer = static (path, _) => path.EndsWith("getactivitydata")
            ? """{"ret":0,"data":[{"activityid":7,"status":1,"description":"GIFT_HOLIDAYS","img":"http://127.0.0.1:9/lost.png","rewards":[{"category":1,"count":70}]}]}"""
            : path.EndsWith("getactivityreward") ? "lost" : null;
        OpenMenu(missionsWon: 7);
        RunUntil(() => publisher.requests.Any(static request => request.path.EndsWith("getactivitydata")));
        // Waits until the requests are answered, so that the missing button below isn't merely one
        // that is still to come.
        RunUntilAnswered();
        Assert.Null(Find("GIFT_HOLIDAYS"));

        bool isLost = false;
        // Claims the gift directly, as it has no button. The answer is lost, so the gift is still
        // owed, and after the restart it must be shown even without its picture.
        FennickServer.inst!.GetActivityReward(new() { activityid = 7, description = "GIFT_HOLIDAYS", img = "http://127.0.0.1:9/lost.png" },
            static _ => { }, () => isLost = true);
        RunUntil(() => isLost);
        World.End();
        OpenMenu(missionsWon: 7);
        RunUntil(static () => Find("GIFT_HOLIDAYS") != null);
    }

    [Fact]
    public void AGiftTakesNothing()
    {
        using var publisher = new LoopbackPublisher(folder);
        // The rewards hold a negative count and an unknown kind beside the 70 coins. Exactly 70
        // must arrive, with nothing taken away.
        publisher.answer = static (path, _) => path.EndsWith("getactivitydata")
            ? """{"ret":0,"data":[{"activityid":7,"status":1,"description":"GIFT_HOLIDAYS","rewards":[{"category":1,"count":-50},{"category":1,"count":70},{"category":5,"type":99,"count":1}]}]}"""
            : path.EndsWith("getactivityreward") ? """{"ret":0}""" : null;
        OpenMenu(missionsWon: 7);
        int coins = player.coins;
        OpenGift();
        Click("TAKE");
        RunUntil(() => player.coins != coins);
        Assert.Equal(coins + 70, player.coins);
        Assert.Null(Find("GIFT_HOLIDAYS"));
    }

    [Fact]
    public void EachInvitedFriendGivesTheNextRewardAndTheLastOneRepeats()
    {
        // The rewards are set before the menu opens. The second list gives the substitute for each
        // step, for a player who already has what the first one offers.
        Set("Features", "InviteFriend", true);
        Set("Features", "InviteFriendRewards", "10 GEMS,SKILL_DECOY");
        Set("Features", "InviteFriendAlternativeRewards", "5 GEMS,100 COINS");
        OpenMenu(missionsWon: 7);
        int gems = player.gems, coins = player.coins;
        InviteLadder.Claim(); // no friend was invited yet
        game.EditPlayer().totalSuccessfullyInvitedFriends += 3;
        // Three friends pay for three of the four claims: 10 gems, then the decoy, then the last
        // step again. The decoy is owned by then, so its substitute of 100 coins is paid. The
        // fourth claim finds no friend left.
        for (int i = 0; i < 4; i++)
            InviteLadder.Claim();
        Assert.Equal((gems + 10, coins + 100, 0, 3),
            (player.gems, player.coins, player.totalSuccessfullyInvitedFriends, player.inviteRewardsCollected));
        Assert.Contains("DECOY", player.boughtSkillsIds);
    }

    [Fact]
    public void TheGiftOfTheHolidaysIsGivenOnceAYear()
    {
        const string Gifts = "grimsquad_android/index.php/Activity/";
        // One publisher serves both years, so the gift of 2026 must not block that of 2027.
        var publisher = new BuiltInPublisher();
        for (int year = 2026; year < 2028; year++)
        {
            var eve = new DateTime(year, 12, 24, 12, 0, 0, DateTimeKind.Utc);
            Utils.deviceClock = () => eve;
            Assert.Equal(year, Assert.Single(Offered()).activityid);
            // The same order may ask again and gets 0 both times, while another order in the same
            // year is refused with 1.
            Assert.Equal((0, 0, 1), (Take(year, "a"), Take(year, "a"), Take(year, "b"))); // the first answer may have got lost
            Assert.Empty(Offered());
        }

        List<FennickServer.Activity> Offered() =>
            Json.Read<FennickServer.GetActivityDataRet>(publisher.Answer(Gifts + "getactivitydata", "{}")).data;

        // The year is part of the order, so "a" is a new order in the second year. Of the answer
        // only ret is read.
        int Take(int year, string order) => Json.Read<FennickServer.GetActivityDataRet>(publisher.Answer(Gifts + "getactivityreward",
            Json.Write(new FennickServer.GetActivityRewardReq { activityid = year, order = $"{year}{order}" }))).ret;
    }

    private static void OpenCodes()
    {
        // Codes can be entered only once the exchange is enabled, which takes some frames after
        // the menu has opened.
        RunUntil(static () => FennickServer.inst!.isExchangeEnable);
        SettingsScreenHandler.Reopen();
        Scenes.Find(Localizer.text("CODE_TITLE"))!.Get<Button>()!.Click();
        RunFrames(2);
    }
}
