using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// The chests that wait for the player in the menu: those of stars and ranks, and the cards for hunter points. If he opens one of them, the
/// others open with it.
/// </summary>
public static class EarnedChests
{
    private static GameData game => GameData.Instance;

    /// <summary>Whether star chests or ranks wait, which open together with other chests.</summary>
    public static bool areWaiting =>
        game.lessons.areBasicsDone && (ChapterChestRewardUIHandler.canChestBeClaimed || RankLadder.hasUnclaimed);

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
            chests.AddRange(ClaimHunterCards());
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

    /// <summary>Claims the next goals as long as they only bring chests. Coins and gems wait for their own button.</summary>
    private static List<ChestHaul> ClaimHunterCards()
    {
        List<ChestHaul> chests = [];
        while (HunterPointsPopup.canBeClaimed && HunterPoints.Settings.GetRewards(game.Player.currentHunterGoalIndex)
            .All(static reward => reward is PlayerRewardChest or PlayerRewardCards))
            chests.AddRange(HunterPointsPopup.Claim());
        return chests;
    }
}
