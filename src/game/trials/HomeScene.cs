using Grimsquad.Progression;
using Grimsquad.Setup;
using Grimsquad.Shop;

namespace Grimsquad.Trials;

/// <summary>The menu of an experienced player. The last three ranks are unclaimed.</summary>
internal static class HomeScene
{
    private const int Unclaimed = 3;

    /// <summary>Ranks for each level of the pass.</summary>
    private const int RanksALevel = 4;

    public static void Build()
    {
        StartScenes.AddWhatLasts();
        int rank = Launch.rank ?? 14;
        Recruit.Bring(rank, game =>
        {
            game.EditPlayer().progressionClaimedRankNumber = Math.Max(1, rank - Unclaimed);
            game.completeTutorialWithoutUltraBossAnimation();
            game.lessons.SkipExtras();
            Recruit.Win(game, rank * 3 / 2, hasAllStars: false);
            game.purse.coins.Add(rank * 250, "");
            game.purse.gems.Add(rank * 12, "");
            // The coin doubler rests at first, as it does most of the time.
            game.EditPlayer().coinsDoublerLastSectorStartTimestamp = Utils.getSystemTimestamp() - CoinsDoublerController.minutes * 60;
            Recruit.Train(game, rank);
            for (int level = 0; level <= rank / RanksALevel && BattlePassManager.GetCurrentSlotIndex() >= 0; level++)
                BattlePassManager.AddLevelValueAtIndex(level,
                    BattlePassManager.GetChallengesData()[level].TargetValue * (level < rank / RanksALevel ? 10 : 7) / 10);
            Scenes.Load(SceneNames.Menu);
        });
    }
}
