using Grimsquad.Content;
using Grimsquad.Progression;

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
            int i = 0;
            foreach (var card in VantorSkills.SkillsDictionary.Values)
            {
                int level = card.IsLocked() ? 0 : Math.Max(0, Math.Min(card.Levels - 1, rank / 2 - i++ % 4 - (int)card.UpgradePrices));
                game.increaseSkillLevel(card.Id, level - game.getSkillLevel(card.Id));
                game.addTokens(card.Id, card.IsLocked() ? 0 : RarityConfig.getSpecs(card.UpgradePrices)!.getRequiredTokensAtLevel(level) * (i % 3 + 1) / 2);
            }
            Scenes.Load(SceneNames.Menu);
        });
    }
}
