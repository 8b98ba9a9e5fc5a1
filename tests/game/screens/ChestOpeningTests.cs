/*
 * Tests the screen that opens chests: when their contents reach the purse and the cards, how
 * several chests follow each other, and how clicks and Enter shorten the show. The constructor
 * prepares one shared panel, which tests fill either through ChestsConfigs and Open() or through
 * the static Open with a list. Contents are granted on opening, while OnContinueClicked moves to
 * the next chest or closes the panel after the last. Frames must run between these steps for the
 * panel to catch up.
 */
using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Screens;

namespace Grimsquad.Tests.Screens;

public sealed class ChestOpeningTests : GameFixture
{
    private readonly ChestOpeningPanelHandler opening;

    public ChestOpeningTests()
    {
        game.lessons.SkipBasics();
        opening = ChestOpeningPanelHandler.Instance;
        // Names the scene that is already active, so closing the panel leads to no other scene
        // during a test.
        opening.SceneToLoad = Scenes.active.name;
    }

    [Fact]
    public void ChestsOpenOneAfterTheOtherAndAreGrantedBefore()
    {
        int rounds = 0;
        opening.ActionAfterAllChestsOpened = () => rounds++;
        TokenCurrencyChest[] chests = [Chests.SmallChest, Chests.LargeChest, Chests.MediumChest];
        opening.ChestsConfigs = [.. chests];
        opening.Open();
        // The purse must hold this sum from the first chest on, because Open grants the whole list
        // at once. The panel's own total, in contrast, covers just the chest on show.
        int coins = chests.Sum(static chest => chest.CoinsAmount);
        foreach (var chest in chests)
        {
            // The last value stays 0 in each pass: the final action may run only after the last
            // chest was continued, which makes rounds 1 below.
            Assert.Equal((coins, chest, chest.CoinsAmount, 0),
                (game.purse.coins.amount, opening.getCurrentChestConfig(), opening.getTotalCoinsAmount(), rounds));
            opening.OnContinueClicked();
            RunFrames(2);
        }
        Assert.Equal((1, coins, false), (rounds, game.purse.coins.amount, opening.isOpen));
    }

    [Fact]
    public void TwoPurchasesInOneFrameGiveTwoChests()
    {
        int cards = 2 * Chests.SmallChest.TotalTokenAmount;
        // The second call comes before any frame has run. It must join the queue instead of
        // replacing the first chest, or a paid chest would be lost.
        ChestOpeningPanelHandler.Open([Chests.SmallChest], gemsPaid: 80);
        ChestOpeningPanelHandler.Open([Chests.SmallChest], gemsPaid: 80);
        for (int i = 0; i < 2; i++)
        {
            Assert.True(opening.isOpen);
            opening.OnContinueClicked();
            RunFrames(2);
        }
        Assert.Equal((2 * Chests.SmallChest.CoinsAmount, cards, false),
            (game.purse.coins.amount, player.tokens.Sum(static card => card.value), opening.isOpen));
    }

    [Fact]
    public void TheCountersShowTheCoinsWhenTheScreenIsClosed()
    {
        int heard = 0;
        // Sums what listeners of the purse are told, which differs from what it holds: the coins
        // are there at once, but the change is announced only when the screen closes, so that the
        // counters move where the player sees them.
        game.purse.coins.Changed += amount => heard += amount;
        opening.ChestsConfigs = [Chests.SmallChest];
        opening.Open();
        RunFrames(3);
        Assert.Equal((Chests.SmallChest.CoinsAmount, 0), (game.purse.coins.amount, heard));
        opening.OnContinueClicked();
        RunFrames(2);
        Assert.Equal(Chests.SmallChest.CoinsAmount, heard);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AHandShowsNewPlayersTheContinueButton(bool isNew)
    {
        // Completed daily rewards mark a player who is no longer new, hence the negation. The
        // chest lesson is learned in both cases, so it can't be what decides about the hand.
        player.tutorialDailyRewardsCompleted = !isNew;
        game.lessons.Learn(Lesson.Chest);
        ChestOpeningPanelHandler.Open([Chests.SmallChest]);
        opening.TapToOpenClicked();
        PlayUntil(() => opening.continueButton.sceneObject.activeInHierarchy);
        RunSeconds(5); // a player who hesitates
        Assert.Equal(isNew, Scenes.Find<TutorialHandHandler>() != null);
    }

    [Fact]
    public void OnePressOfEnterContinuesAfterTheCardsWereSkipped()
    {
        game.lessons.Learn(Lesson.Chest);
        ChestOpeningPanelHandler.Open([Chests.SmallChest]);
        RunSeconds(1);
        PressEnter(); // skips the cards
        Assert.True(opening.continueButton.sceneObject.activeInHierarchy);
        PressEnter();
        Assert.False(opening.isOpen);

        static void PressEnter()
        {
            // Held for two frames and then released, with a pause, so that the next call counts as
            // a new press and not as a key still held down.
            Input.Set(Key.Enter, true);
            RunFrames(2);
            Input.Set(Key.Enter, false);
            RunSeconds(0.2f);
        }
    }

    [Fact]
    public void AnotherChestIsGrantedOnlyAfterTheFilm()
    {
        // Replaced by the film's own closing action once show is called. The test thereby decides
        // when the film ends and can look at the purse before that.
        Action endFilm = static () => { };
        new SceneObject("Films").Add<AdsManager>(
            films => films.player = films.sceneObject.Add<TangleAdsPlayer>(player => player.show = (onClosed, _) => endFilm = onClosed));
        // With no tokens missing on any card, the coins of a chest can be foretold: 120 + 300 =
        // 420 for the first one.
        foreach (var card in Skill.All.Values)
            game.cards.Add(card.Id, card.GetAmountOfMissingTokens());
        ChestOpeningPanelHandler.Open([Chests.SmallChest]);
        const int Held = 120, Refund = 300;
        Assert.Equal(Held + Refund, game.purse.coins.amount);
        AdsManager.inst.player.defaultType = AdsType.Interstitial; // none is ready
        // This click must change nothing, as no film of this type is ready. The next one starts a
        // film, yet the purse stays at 420 until endFilm runs.
        opening.AnotherChestClicked();
        Assert.Equal(Held + Refund, game.purse.coins.amount);
        AdsManager.inst.player.defaultType = AdsType.RewardedVideo;
        opening.AnotherChestClicked();
        Assert.Equal(Held + Refund, game.purse.coins.amount);
        endFilm();
        // The second chest adds 720 coins to the 420, which makes 2 * 120 + 3 * 300 = 1140. The
        // film is also counted as watched, once.
        Assert.Equal((2 * Held + 3 * Refund, true, 1), (game.purse.coins.amount, opening.isOpen, player.RewardedVideosWatched));
    }

    [Fact]
    public void AnotherChestHasTheLimitsOfTheFirstAndNotOfThoseInTheQueue()
    {
        int limited = Chests.SmallChest.DisplayedCardsAmount, full = Chests.SmallChest.TotalTokenAmount;
        game.purse.gems.Add(1, "Test");
        // With at most one token for each card, the chest holds as many tokens as it displays
        // cards, fewer than its usual total.
        var first = ChestHaul.Fill([Chests.SmallChest], mostTokens: 1);
        Assert.Equal(limited, first[0].usualCards); // the offer's button counts these
        ChestOpeningPanelHandler.Open(first);
        ChestOpeningPanelHandler.Open([Chests.SmallChest]);
        opening.AnotherChestClickedByGems();
        Assert.True(limited < full);
        // Three chests were granted: the limited one, its repetition with the same limit, and the
        // full one from the queue. The list still counts two, so the repetition doesn't lengthen
        // it.
        Assert.Equal((2, 2 * limited + full), (opening.ChestsConfigs.Count, player.tokens.Sum(static card => card.value)));
    }

    [Fact]
    public void TwoClicksSkipTheWholeOpening()
    {
        opening.ChestsConfigs = [Chests.SmallChest];
        opening.Open();
        RunFrames(1);
        // The tap starts the opening, and the two skips after it must lead to the end, where the
        // continue button can be used.
        opening.TapToOpenClicked();
        opening.SkipAnimationClicked();
        opening.SkipAnimationClicked();
        Assert.Contains(ButtonsOn(opening.sceneObject),
            static button => button.sceneObject.name == Localizer.text("CONTINUE") && button.isUsable);
    }

    [Fact]
    public void TheNextChestOpensByItselfWithoutRemainsOfTheLastOne()
    {
        ChestOpeningPanelHandler.Open([Chests.SmallChest]);
        ChestOpeningPanelHandler.Open([Chests.MediumChest]);
        RunFrames(1);
        opening.SkipAnimationClicked();
        opening.SkipAnimationClicked();
        RunFrames(17); // its sparks come with the next frame
        Assert.NotEqual(0, opening.items.transform.childCount);
        opening.OnContinueClicked();
        Assert.True(opening.isOpen);
        // Looks twice, 0.2 seconds apart, because remains could also appear a little later, from
        // effects of the last chest that were still under way.
        for (int i = 0; i < 2; i++)
        {
            RunSeconds(0.2f);
            Assert.Equal(0, opening.items.transform.childCount);
        }
        PlayUntil(() => opening.items.transform.childCount > 0); // the press that went on has also opened it
    }

    private static IEnumerable<Button> ButtonsOn(SceneObject root)
    {
        List<Button> found = [];
        Scenes.FindAll(found);
        // A button outside any chest panel has no such parent, gives null and drops out, so
        // buttons of other screens can't satisfy a test.
        return found.Where(button => button.transform.sceneObject.GetInParents<ChestOpeningPanelHandler>()?.sceneObject == root);
    }
}
