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
            yield return new(SectionButton<RanksProgressionPanelHandler>, "TUTORIAL_RANKS_STEP_1");
        if (RanksProgressionPanelHandler.waitsToBeAsked)
            yield return new(static () => Panel<RanksProgressionPanelHandler>().claimButton, "TUTORIAL_RANKS_STEP_2");
    }

    protected override void Finish() => Learn();

    protected override void Learn() => game.Learn(Lesson.Ranks);
}

/// <summary>The first chest: what lay in it is the player's now.</summary>
public sealed class TutorialChestOpening : MenuTutorial
{
    public static bool isDue => !game.HasLearnt(Lesson.Chest);

    protected override bool beginsAtOnce => true;

    protected override IEnumerable<TutorialStep> Steps()
    {
        SWRVE.SendEvent("tutorial.chestLottery");
        SWRVE.SendUserAttributes(false);
        yield return new(static () => ChestOpeningPanelHandler.Instance.continueButton, "LESSON_CHEST", subject: static () => ChestOpeningPanelHandler.Instance.items);
    }

    protected override void Finish() => Learn();

    protected override void Learn() => game.Learn(Lesson.Chest);
}

/// <summary>A chest that costs nothing but a moment. What the player has earned comes first: it waits for the mission after the first ranks.</summary>
public sealed class TutorialDailyReward : MenuTutorial
{
    private const int MissionsBefore = 4;

    /// <summary>Until the chest stands there, and until its cards lie there.</summary>
    private const float Settled = 0.6f;

    public static bool isDue => !game.HasLearnt(Lesson.FreeChest) && game.missionsWon >= MissionsBefore
        && game.IsFreeChestAvailable() && AdsManager.inst.IsAlive() && AdsManager.inst.IsAdsReady(AdsPos.FreeChest);

    protected override IEnumerable<TutorialStep> Steps()
    {
        yield return new(SectionButton<ShopPanelHandler>, "CLAIM_YOUR_REWARD", () => SetPortraitSide(ETutorialHintPortraitSide.HINT_PORTRAIT_SIDE_RIGHT));
        yield return new(static () => Panel<ShopPanelHandler>().freeChestButton, "LESSON_FREE_CHEST", static () => Panel<ShopPanelHandler>().ShowFreeChest());
        yield return new(static () => ChestOpeningPanelHandler.Instance.chestButton, "LESSON_OPEN_CHEST", pause: Settled);
        if (TutorialChestOpening.isDue)
        {
            yield return new(static () => ChestOpeningPanelHandler.Instance.continueButton, "LESSON_CHEST", pause: Settled, subject: static () => ChestOpeningPanelHandler.Instance.items);
            game.Learn(Lesson.Chest);
        }
        SWRVE.SendEvent("tutorial.openRewardChest");
        SWRVE.SendUserAttributes(false);
    }

    protected override void Finish()
    {
        Learn();
        CardRow.Renew(); // there is more to see in the shop than the chest
        ShopManager.Instance?.TellOfChange();
        SWRVE.SendEvent("tutorial.finish");
        SWRVE.SendUserAttributes(false);
    }

    protected override void Learn() => game.Learn(Lesson.FreeChest);
}
