using Grimsquad.Events;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>The first rank that was reached waits to be claimed.</summary>
public sealed class TutorialRankAchieved : MenuTutorial
{
    public static bool isDue => !game.HasLearnt(Lesson.Ranks) && RankLadder.hasUnclaimed;

    protected override IEnumerable<TutorialStep> Steps()
    {
        if (MenuPanelsManager.inst!.currentActivePanel is not RanksProgressionPanelHandler)
            yield return new(SectionButton<RanksProgressionPanelHandler>, isBrief ? "TUTORIAL_RANKS_STEP_1" : "");
        yield break;
    }

    protected override void Finish() => Learn();

    protected override void Learn() => game.Learn(Lesson.Ranks);
}

/// <summary>The first chest: what lay in it is the player's now.</summary>
public sealed class TutorialChestOpening : MenuTutorial
{
    public static bool isDue => !game.HasLearnt(Lesson.Chest);

    protected override bool beginsAtOnce => true;
    protected override Action back => ChestOpeningPanelHandler.Instance.Back;

    protected override IEnumerable<TutorialStep> Steps()
    {
        SWRVE.SendEvent("tutorial.chestLottery");
        SWRVE.SendUserAttributes(false);
        yield return new(static () => ChestOpeningPanelHandler.Instance.continueButton, More("LESSON_CHEST"), subject: static () => ChestOpeningPanelHandler.Instance.items, isBare: false);
    }

    protected override void Finish() => Learn();

    protected override void Learn() => game.Learn(Lesson.Chest);
}

/// <summary>A chest that costs nothing but a moment. What the player has earned comes first: it waits for the mission after the first ranks.</summary>
public sealed class TutorialDailyReward : MenuTutorial
{
    private const int MissionsBefore = 4;

    /// <summary>Until the hand has found the chest in the street.</summary>
    private const float Search = 1;

    /// <summary>Whoever is to read something sees first how the chest stands there, and then its cards.</summary>
    private static float settled => 0.6f;

    /// <summary>The shop goes back to its first house.</summary>
    private const float WayBack = 1;

    public static bool isDue => !game.HasLearnt(Lesson.FreeChest) && game.missionsWon >= MissionsBefore
        && game.GetTotalFreeChests() == 0 && game.IsFreeChestAvailable() && AdsManager.inst.IsAlive() && AdsManager.inst.IsAdsReady(AdsPos.FreeChest);

    protected override Action back => static () =>
    {
        GameScreen below = ChestOpeningPanelHandler.Instance.isOpen ? ChestOpeningPanelHandler.Instance : menu;
        below.Back();
    };

    protected override IEnumerable<TutorialStep> Steps()
    {
        yield return new(SectionButton<ShopPanelHandler>, "CLAIM_YOUR_REWARD", () => SetPortraitSide(ETutorialHintPortraitSide.HINT_PORTRAIT_SIDE_RIGHT));
        if (game.GetTotalFreeChests() > 0)
            yield break; // he knows how it is done
        yield return new(static () => Panel<ShopPanelHandler>().freeChestButton, More("LESSON_FREE_CHEST"), static () => Panel<ShopPanelHandler>().ShowFreeChest(), handRests: 0);
        yield return new(static () => ChestOpeningPanelHandler.Instance.chestButton, More("LESSON_OPEN_CHEST"), pause: settled, isBare: false);
        yield return new(static () => ChestOpeningPanelHandler.Instance.continueButton, More("LESSON_CHEST"), pause: settled, subject: static () => ChestOpeningPanelHandler.Instance.items, begin: static () =>
        {
            SWRVE.SendEvent("tutorial.openRewardChest");
            SWRVE.SendUserAttributes(false);
        });
        game.Learn(Lesson.Chest);
    }

    protected override void Finish()
    {
        Learn();
        if (!game.isTutorialCompleted())
        {
            game.completeTutorial();
            MenuStateManager.WatchConnection();
        }
        game.savePlayerData(isSync: true);
        Panel<ShopPanelHandler>().ShowBeginning(WayBack);
        CardShop.FreshReroll(); // there is more to see in the shop than the chest
        ShopManager.Instance?.TellOfChange();
        SWRVE.SendEvent("tutorial.finish");
        SWRVE.SendUserAttributes(false);
    }

    protected override void Learn() => game.Learn(Lesson.FreeChest);
}
