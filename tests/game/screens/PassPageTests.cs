/*
 * Checks how the rewards of the challenges are counted, claimed and announced beside the ranks.
 * The constructor opens the menu and completes the first two challenges, so a test begins with two
 * rewards to claim, one of coins and one of gems. From there the tests reach the challenges
 * through the ranks and Tab, or directly, press Enter to claim, and compare the purse with the
 * number of rewards left. CompleteUntilChest extends that progress for tests that need a chest as
 * well.
 */
using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Screens;

namespace Grimsquad.Tests.Screens;

/// <summary>Tests the challenges beside the ranks.</summary>
public sealed class PassPageTests : MenuFixture
{
    private static NavigationButton button =>
        MenuNavigationBar.inst!.NavigationButtons.Find(static button => button.panel is RanksProgressionPanelHandler)!;

    private static bool isOpen => Scenes.Find<ChallengesPanelHandler>() != null;

    /// <summary>
    /// The test framework creates a new instance for each test, so this runs before every one of
    /// them. The progress is added behind the menu's back, which is why the navigation bar is told
    /// to count its news again at the end.
    /// </summary>
    public PassPageTests()
    {
        OpenMenu();
        BattlePassManager.AddLevelValueAtIndex(0, 100);
        BattlePassManager.AddLevelValueAtIndex(1, 150);
        MenuNavigationBar.inst!.UpdateNotificationsStatus();
    }

    [Fact]
    public void OnePressTakesAllCoinsAndGemsOfTheChallenges()
    {
        Assert.Equal(2, button.shownNews);
        button.Get<Button>()!.Click();
        RunFrames(3);
        Assert.False(isOpen); // the ranks come first
        int coins = game.purse.coins.amount, gems = game.purse.gems.amount;
        Press(Key.Enter);
        // One press has to grant both rewards: the coins of the first challenge and the gems of
        // the second. The news on the button drop from 2 to 0.
        Assert.Equal((coins + coinsOfFirst, gems + gemsOfSecond, 0), (game.purse.coins.amount, game.purse.gems.amount, button.shownNews));
        Assert.True(isOpen);

        Press(Key.Tab);
        Assert.False(isOpen);
        Press(Key.Tab);
        Assert.True(isOpen);
        // Panels that are still being prepared allocate memory, which would be counted in the
        // measurement below.
        PlayUntil(static () => MenuPanelsManager.inst!.areAllPrepared);
        RunSeconds(1); // the page comes to rest
        // A page at rest must not allocate anything in fifteen frames.
        Assert.Equal(0, Garbage.Of(static () => RunFrames(15)));
    }

    [Fact]
    public void EnterAlsoTakesTheRewardsWhileOneOfThemHasTheFocus()
    {
        MenuStateManager.Instance!.ShowChallenges();
        RunSeconds(1);
        Press(Key.Right);
        // Makes sure that the case is real: something has the focus, and there is something to
        // claim. Otherwise the last check could succeed without the press doing anything.
        Assert.True(Focus.isShown && BattlePassManager.CountClaimable() > 0);
        Press(Key.Enter);
        Assert.Equal(0, BattlePassManager.CountClaimable());
    }

    [Fact]
    public void TheRanksNameTheRewardsBesideTheirButtonUntilThePlayerLooksAtARank()
    {
        // Builds the expected text from the claimable rewards, before the page is opened.
        string rewards = Localizer.List(BattlePassManager.FindClaimable()
            .Select(static at => BattlePassManager.GetReward(at.idx, at.isVip).GetName()));
        MenuStateManager.Instance!.Show<RanksProgressionPanelHandler>();
        RunFrames(3);
        var page = MenuPanelsManager.inst!.currentActivePanel;
        Assert.Equal((true, true), (IsShown(rewards), page.hasMainButton));
        List<LevelProgressHandler> ranks = [];
        Scenes.FindAll(ranks);
        Assert.Equal(2, ranks.Find(static rank => rank.SelectedSplash.isSelected)?.rank); // the first that has something to tell
        ((Button)ranks[0].control).Click();
        // The click has selected the first rank. The page then tells about that rank, so the names
        // of the rewards and the main button have to be gone.
        RunFrames(3);
        Assert.Equal((false, false), (IsShown(rewards), page.hasMainButton));

        static bool IsShown(string text)
        {
            List<Text> texts = [];
            Scenes.FindAll(texts);
            return texts.Exists(shown => shown.text == text);
        }
    }

    /// <summary>Somebody has bought the Lantern pass, and hasn't taken anything for a whole series.</summary>
    [Fact]
    public void TheRanksHaveRoomForTheNamesOfAllRewards()
    {
        // Makes the longest list there can be in this series: the pass adds its own rewards, and
        // 100,000 points complete each challenge.
        BattlePassManager.Begin(1);
        player.BattlePassVip = true;
        for (int i = 0; i < BattlePassManager.GetChallengesData().Count; i++)
            BattlePassManager.AddLevelValueAtIndex(i, 100_000);
        MenuStateManager.Instance!.Show<RanksProgressionPanelHandler>();
        RunFrames(3);
        List<Text> texts = [];
        MenuPanelsManager.inst!.currentActivePanel.sceneObject.GetAllInChildren(texts);
        // The longest text on the page is taken for the list of names. The next line confirms that
        // it is one, as it contains an amount of coins followed by another reward.
        var names = texts.MaxBy(static text => text.text.Length)!;
        Assert.Contains(" coins, ", names.text);
        // Compares the height that the text needs at its present width with the height of its box,
        // so a line too many makes the test fail.
        Assert.InRange(names.PreferredHeight(names.rectTransform.size.X), 0, names.rectTransform.size.Y);
    }

    [Fact]
    public void TheArrowKeysBeginAtTheFramedRewardAndTakeTheFrameAlong()
    {
        MenuStateManager.Instance!.ShowChallenges();
        Press(Key.Enter);
        RunSeconds(1);
        // Enter has claimed the rewards, and one tile is framed afterwards. The arrow keys have to
        // start there.
        var start = Assert.Single(Framed());
        Press(Key.Right);
        Press(Key.Right);
        var reached = Assert.Single(Framed());
        // After two steps to the right the focus is in the same row, the free one or that of the
        // pass, and farther right.
        Assert.True(reached.control.isFocused && reached.isVip == start.isVip);
        Assert.True(reached.rectTransform.screenRect.x > start.rectTransform.screenRect.x);

        // Collects tiles that have the frame or the focus. If the frame stayed behind while the
        // focus moved on, there would be two of them, and Assert.Single would fail.
        static List<PassTile> Framed()
        {
            List<PassTile> tiles = [];
            Scenes.FindAll(tiles);
            return tiles.FindAll(static tile => tile.frame.isSelected || tile.control.isFocused);
        }
    }

    [Fact]
    public void TheMapNamesTheBestRewardOfTheChallengesAndLeadsThere()
    {
        int chest = CompleteUntilChest();
        // With all ranks claimed, the map has no rank to announce in place of the challenges.
        game.EditPlayer().progressionClaimedRankNumber = player.level;
        RunFrames(3);
        string offer = string.Format(Localizer.text("NAME_AND_VALUE"), Localizer.text("PASS_DONE"),
            BattlePassManager.GetReward(chest, isVip: false).GetName());
        List<ButtonFace> faces = [];
        Scenes.FindAll(faces);
        Assert.Contains(faces, face => face.label.text == offer);
        Press(Key.R);
        RunFrames(3);
        Assert.True(isOpen);
    }

    [Fact]
    public void AnEarnedCardLeadsToItsRank()
    {
        int rank = VantorSkills.Decoy.GetRequiredRankNumber();
        // Leaves two ranks to claim. If the card needs rank 5, the level is 6 and the claimed rank
        // 4. The page must then show rank 5, the card's own, and not the last one claimed.
        game.experience.SetLevel(rank + 1);
        game.EditPlayer().progressionClaimedRankNumber = rank - 1;
        MenuStateManager.Instance!.ShowCard<EquipmentPanelHandler>(VantorSkills.Decoy.Id);
        RunFrames(3);
        Press(Key.U);
        // Closes the celebrations, however many there are. The limit keeps a celebration that
        // doesn't close from blocking the test.
        for (int press = 0; press < 20 && Scenes.Find<RankUpPanelHandler>() != null; press++)
            Press(Key.Enter);
        List<LevelProgressHandler> ranks = [];
        Scenes.FindAll(ranks);
        Assert.Equal((false, false, rank),
            (VantorSkills.Decoy.IsLocked(), isOpen, ranks.Find(static shown => shown.SelectedSplash.isSelected)?.rank));
    }

    [Fact]
    public void AChestIsGrantedWhenThePlayerClosesItsCelebration()
    {
        CompleteUntilChest();
        OpenChallenges();
        Press(Key.Enter);
        RunSeconds(0.5f);
        Press(Key.Escape); // the first press only completes the animation
        RunSeconds(0.5f);
        // The other rewards were granted by Enter, but the chest still counts as claimable while
        // its celebration is open.
        Assert.Equal(1, BattlePassManager.CountClaimable());
        Press(Key.Escape);
        Assert.Equal((0, null), (BattlePassManager.CountClaimable(), Scenes.Find<ChallengeRewardClaimPanelHandler>()));
    }

    [Fact]
    public void WithoutThePassThePlayerIsWarnedBeforeEarnedRewardsExpire()
    {
        int count = BattlePassManager.GetChallengesData().Count;
        // Completes all challenges and claims every free reward but the first, so exactly one is
        // left, and it consists of coins.
        for (int i = 0; i < count; i++)
            BattlePassManager.AddLevelValueAtIndex(i, 10_000);
        for (int i = 1; i < count; i++)
            BattlePassManager.ClaimReward(i, isVip: false);
        OpenChallenges();
        int coins = game.purse.coins.amount;
        Press(Key.Enter);
        Press(Key.Enter); // stays
        // Neither press has granted or lost anything: the first one brought the warning, and the
        // second chose to stay.
        Assert.Equal((coins, 1), (game.purse.coins.amount, BattlePassManager.CountClaimable()));
        game.events.SetPassVip(true);
        // The pass adds one reward for each challenge to the free one that is left. With 10
        // challenges that makes 11.
        Assert.Equal(count + 1, BattlePassManager.CountClaimable());

        game.events.SetPassVip(false);
        Press(Key.Enter);
        Click("PASS_NEXT");
        // Going on to the next series still grants the coins that were left, and the progress
        // starts again at the first slot.
        Assert.Equal((coins + coinsOfFirst, 0), (game.purse.coins.amount, BattlePassManager.GetCurrentSlotIndex()));
    }

    /// <summary>Completes the levels up to the first one with a chest, and returns its index.</summary>
    private static int CompleteUntilChest()
    {
        int chest = Enumerable.Range(0, BattlePassManager.GetChallengesData().Count)
            .First(static idx => BattlePassManager.GetReward(idx, isVip: false) is PlayerRewardChest);
        // The level with the chest is included, and so are those before it, whose rewards become
        // claimable too.
        for (int idx = 0; idx <= chest; idx++)
            BattlePassManager.AddLevelValueAtIndex(idx, 10_000);
        BattlePassManager.SaveToProfile();
        return chest;
    }

    /// <summary>
    /// The casts throw if the first two rewards are of other kinds, so the tests depend on coins
    /// coming first and gems second.
    /// </summary>
    private static int coinsOfFirst => ((PlayerRewardSC)BattlePassManager.GetReward(0, isVip: false)).SCAmount;
    private static int gemsOfSecond => ((PlayerRewardHC)BattlePassManager.GetReward(1, isVip: false)).HCAmount;

    /// <summary>
    /// Takes the way of a player, through the ranks and then Tab. ShowChallenges would skip the
    /// ranks.
    /// </summary>
    private static void OpenChallenges()
    {
        MenuStateManager.Instance!.Show<RanksProgressionPanelHandler>();
        RunFrames(3);
        Assert.False(isOpen); // the ranks come first
        Press(Key.Tab);
    }
}
