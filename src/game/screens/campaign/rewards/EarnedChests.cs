using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// The chests of stars and ranks that wait for the player in the menu. If he opens one of them, the others open with it. Hunter points have
/// a button of their own.
/// </summary>
public static class EarnedChests
{
    private static GameData game => GameData.Instance;

    /// <summary>
    /// Opens chests together with all that wait. Reached ranks are celebrated before. The action runs at the end, or at once if there are
    /// no chests to open.
    /// </summary>
    public static void OpenWith(List<ChestHaul> chests, Action? whenDone = null)
    {
        if (chests.Count > 0 && game.lessons.areBasicsDone) // until then, lessons lead from one to the next
        {
            game.LastMissionStarsObtained = 0; // those that still fly into the star chest count
            chests.AddRange(ChapterChestRewardUIHandler.Claim());
            Scenes.Find<ChapterChestRewardUIHandler>()?.UpdateReward();
            MenuNavigationBar.inst?.UpdateNotificationsStatus();
            if (RankLadder.hasUnclaimed)
            {
                RankUpPanelHandler.Show(whenDone, chests);
                return;
            }
        }
        ChestOpeningPanelHandler.Open(chests, whenDone);
    }
}
