/*
 * Defines three menu lessons on top of MenuTutorial: claiming a rank reward, opening a chest, and
 * visiting the shop for a free chest. A static isDue reads the player's progress to tell whether a
 * lesson applies, Steps yields what to point at, and Learn records the lesson so that isDue turns
 * false. Steps are iterators, so code between two yields runs only when the next step is
 * requested.
 */
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Leads to the ranks when the first reward there can be claimed.</summary>
public sealed class TutorialRankAchieved : MenuTutorial
{
    /// <summary>
    /// The claimed rank number must be exactly 1: at 2 the lesson is no longer due, even with a
    /// reward waiting.
    /// </summary>
    public static bool isDue => game.lessons.areBasicsDone && !game.lessons.HasLearnt(Lesson.Ranks)
        && game.Player.progressionClaimedRankNumber == 1 && RankLadder.hasUnclaimed;

    protected override IEnumerable<TutorialStep> Steps()
    {
        var way = GoTo<RanksProgressionPanelHandler>("TUTORIAL_RANKS_STEP_1");
        // The copy keeps the original step's own condition and also ends once no reward is left to
        // claim.
        yield return way with { isDone = () => way.wasDone || !RankLadder.hasUnclaimed };
    }

    protected override void Learn() => game.lessons.Learn(Lesson.Ranks);
}

/// <summary>Explains the first chest.</summary>
public sealed class TutorialChestOpening : MenuTutorial
{
    public static bool isDue => !game.lessons.HasLearnt(Lesson.Chest);

    protected override bool beginsAtOnce => true;

    protected override IEnumerable<TutorialStep> Steps()
    {
        SWRVE.SendEvent("tutorial.chestLottery");
        SWRVE.SendUserAttributes(false);
        yield return new(static () => ChestOpeningPanelHandler.Instance.continueButton, "LESSON_CHEST",
            subject: static () => ChestOpeningPanelHandler.Instance.items);
    }

    protected override void Learn() => game.lessons.Learn(Lesson.Chest);
}

/// <summary>Leads to the shop and its first free chest.</summary>
public sealed class TutorialDailyReward : MenuTutorial
{
    /// <summary>The chest, and then its cards, are seen before a text explains them.</summary>
    private const float LookSeconds = 0.6f;

    /// <summary>The shop scrolls back to its first house.</summary>
    private const float ScrollSeconds = 1;

    public static bool isDue => isNew && game.unlocks.Has(Unlock.Shop) && FreeChest.IsFree(0);

    /// <summary>
    /// One free chest already opened is enough to rule the lesson out, even if it was never
    /// recorded as learnt.
    /// </summary>
    private static bool isNew => !game.lessons.HasLearnt(Lesson.FreeChest) && game.Player.totalFreeChests == 0;

    protected override IEnumerable<TutorialStep> Steps()
    {
        yield return GoTo<ShopPanelHandler>("CLAIM_YOUR_REWARD",
            () => SetPortraitSide(ETutorialHintPortraitSide.HINT_PORTRAIT_SIDE_RIGHT));
        // Stopping here also skips the Learn call at the end, so Lesson.Chest stays as it was.
        if (game.Player.totalFreeChests > 0)
            yield break; // the player has opened one before
        yield return new(static () => Panel<ShopPanelHandler>().freeChestButton, "LESSON_FREE_CHEST",
            static () => Panel<ShopPanelHandler>().ShowFreeChest());
        // While there is no panel instance the pattern is simply false, so the step goes on
        // waiting.
        yield return new(static () => ChestOpeningPanelHandler.Instance.chestButton, "LESSON_OPEN_CHEST", pause: LookSeconds,
            isDone: static () => ChestOpeningPanelHandler.Instance is { isOpen: true, wasTapped: true });
        // The text is chosen when this step is requested. If Lesson.Chest is already learnt it is
        // empty, which hides the robot while the button is still pointed at.
        yield return new(static () => ChestOpeningPanelHandler.Instance.continueButton,
            TutorialChestOpening.isDue ? "LESSON_CHEST" : "", pause: LookSeconds,
            subject: static () => ChestOpeningPanelHandler.Instance.items, begin: static () =>
        {
            SWRVE.SendEvent("tutorial.openRewardChest");
            SWRVE.SendUserAttributes(false);
        });
        // Reached only when the sequence is advanced past the last step. It keeps
        // TutorialChestOpening from explaining the same panel again.
        game.lessons.Learn(Lesson.Chest);
    }

    protected override void Finish()
    {
        game.savePlayerData(isSync: true);
        Panel<ShopPanelHandler>().ShowBeginning(ScrollSeconds);
        CardShop.FreshReroll(); // show new cards beside the chest
        // Comes after the reroll, so that whoever reacts finds the new cards. Without a
        // ShopManager the notice is skipped.
        ShopManager.Instance?.TellOfChange();
        SWRVE.SendEvent("tutorial.finish");
        SWRVE.SendUserAttributes(false);
    }

    protected override void Learn() => game.lessons.Learn(Lesson.FreeChest);
}
