using Grimsquad.Content;
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>The menu of a player of the rank that the seed says, who has won as many missions as the count says. An even count has all their stars.</summary>
internal static class CampaignScene
{
    public static void Build()
    {
        if (GameData.Instance == null!)
            StartScenes.AddWhatLasts();
        Recruit.Bring(Launch.seed ?? 12, Show);
    }

    private static void Show(GameData game)
    {
        int won = Launch.count ?? 12;
        game.skipExtraTutorial();
        Recruit.Win(game, won, hasAllStars: won % 2 == 0);
        game.Player.celebratedChapters = 0; // at the end of a chapter, that is what one came for
        game.AddHunterPoints(Math.Min(won, 15) * 15);
        game.setPlayerProgressionClaimedLevelNumber(Math.Max(1, game.getPlayerLevel() - 3));
        game.Learn(Lesson.Ranks);
        game.LastMissionStarsObtained = Math.Min(won, 2); // fly into the chest
        MenuStateManager.Build();
    }
}
