using Grimsquad.Content;
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>The menu of somebody who has played a while, for screens that are laid out but not yet at work. All that they show is a sample.</summary>
internal static class SampleMenu
{
    private const int Rank = 14;

    /// <summary>Of the rank that the seed says; who is further has won and saved more.</summary>
    public static int rank => Launch.seed ?? Rank;

    /// <summary>Brings the player, as the menu and the missions know him.</summary>
    public static void BringPlayer(Action<GameData> then) => Recruit.Bring(rank, game =>
    {
        game.skipExtraTutorial();
        game.setPlayerName("Juno Marsh");
        game.addXp(rank == Rank ? 9870 - game.getPlayerXp() : 0);
        game.addCoins(24350 * rank / Rank - game.getCoins(), "");
        game.addGems(186 * rank / Rank - game.getGems(), "");
        then(game);
    });

    /// <summary>Builds the menu, and over it the page that the count says, from 1 on.</summary>
    public static void Build(params Action[] pages)
    {
        if (GameData.Instance == null!)
            StartScenes.AddWhatLasts();
        BringPlayer(game =>
        {
            Recruit.Train(game, rank);
            Recruit.Win(game, 20, hasAllStars: false);
            game.SetClaimedCampaignChestsAmount(13);
            game.AddHunterPoints(12);
            MenuStateManager.Build();
            MenuStateManager.Instance!.CallLater(0.1f, pages[Math.Clamp(Launch.count ?? 1, 1, pages.Length) - 1]);
        });
    }
}
