using Grimsquad.Screens;
using Grimsquad.Setup;

namespace Grimsquad.Trials;

/// <summary>
/// The menu of a player whose rank is the seed, and whose number of missions won is the count. With an even
/// count, the player has all stars.
/// </summary>
internal static class CampaignScene
{
    public static void Build()
    {
        if (GameData.Find() == null)
            StartScenes.AddWhatLasts();
        Recruit.Bring(Launch.seed ?? 12, Show);
    }

    private static void Show(GameData game)
    {
        int won = Launch.count ?? 12;
        game.lessons.SkipExtras();
        Recruit.Win(game, won, hasAllStars: won % 2 == 0);
        game.EditPlayer().celebratedChapters = 0; // shows the celebration if a chapter was just won
        game.purse.hunterPoints.Add(Math.Min(won, 15) * 15);
        game.EditPlayer().progressionClaimedRankNumber = Math.Max(1, game.Player.level - 3);
        game.lessons.Learn(Lesson.Ranks);
        game.LastMissionStarsObtained = Math.Min(won, 2); // shown flying into the chest
        MenuStateManager.Build();
    }
}
