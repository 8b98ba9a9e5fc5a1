using Grimsquad.Content;

namespace Grimsquad.Trials;

/// <summary>The menu of somebody who has played a while: the seed says up to which rank. Of that, the last three ranks are unclaimed.</summary>
internal static class HomeScene
{
    private const int Unclaimed = 3;

    public static void Build()
    {
        StartScenes.AddWhatLasts();
        int rank = Launch.seed ?? 14;
        Recruit.Bring(rank, game =>
        {
            game.setPlayerProgressionClaimedLevelNumber(Math.Max(1, rank - Unclaimed));
            game.completeTutorialWithoutUltraBossAnimation();
            game.skipExtraTutorial();
            game.setCompletedLevels(rank * 3 / 2);
            game.addCoins(rank * 600, "");
            game.addGems(rank * 12, "");
            Recruit.Train(game, rank);
            Scenes.Load(SceneNames.Menu);
        });
    }
}
