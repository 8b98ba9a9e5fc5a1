using Grimsquad.Screens;
using Grimsquad.Setup;
using Grimsquad.Shop;

namespace Grimsquad.Trials;

/// <summary>The menu of an experienced player with sample data, for trying single screens.</summary>
internal static class SampleMenu
{
    private const int Rank = 14;

    /// <summary>The player's rank. Wealth and progress grow with it.</summary>
    public static int rank => Launch.rank ?? Rank;

    /// <summary>Whether parts of the game are still closed to the player.</summary>
    public static bool isNew => rank < Rank;

    /// <summary>Creates the player for menu and missions.</summary>
    public static void BringPlayer(Action<GameData> then) => Recruit.Bring(rank, game =>
    {
        game.lessons.SkipExtras();
        game.setPlayerName("Juno Marsh");
        game.experience.Add(rank == Rank ? 9870 - game.Player.xpRest : 0);
        game.purse.coins.Add(24350 * rank / Rank - game.purse.coins.amount, "");
        game.purse.gems.Add(186 * rank / Rank - game.purse.gems.amount, "");
        then(game);
    });

    /// <summary>Begins the offers of the day, as a visit to the shop does, and returns the special one.</summary>
    public static ShopOffer BeginSpecialOffer()
    {
        ShopOffersManager.DiscardOldShopOffers();
        return ShopOffersManager.GetSpecialOffer() ?? throw new InvalidOperationException("No packs are sold yet.");
    }

    /// <summary>Builds the menu, and opens one of the pages. --page has its number.</summary>
    public static void Build(params Action[] pages)
    {
        if (GameData.Find() == null)
            StartScenes.AddWhatLasts();
        BringPlayer(game =>
        {
            Recruit.Train(game, rank);
            Recruit.Win(game, 20, hasAllStars: false);
            game.purse.hunterPoints.Add(12);
            MenuStateManager.Build();
            MenuStateManager.Instance!.CallLater(0.1f, pages[Math.Clamp(Launch.page ?? 1, 1, pages.Length) - 1]);
        });
    }
}
