using Grimsquad.Screens;
using Grimsquad.Setup;

namespace Grimsquad.Trials;

/// <summary>
/// The menu of a player of the rank in --rank, who has won as many missions as --mission says. With an even number, the player has all
/// stars.
/// </summary>
internal static class CampaignScene
{
    public static void Build()
    {
        if (GameData.Find() == null)
            StartScenes.AddWhatLasts();
        Recruit.Bring(Launch.rank ?? 12, Show);
    }

    private static void Show(GameData game)
    {
        int won = Launch.mission ?? 12;
        game.lessons.SkipExtras();
        Recruit.Win(game, won, hasAllStars: won % 2 == 0);
        game.purse.hunterPoints.Add(Math.Min(won, 15) * 15);
        game.EditPlayer().progressionClaimedRankNumber = Math.Max(1, game.Player.level - 3);
        game.lessons.Learn(Lesson.Ranks);
        game.LastMissionStarsObtained = Math.Min(won, 2); // shown flying into the chest
        MenuStateManager.Build();
    }
}
