using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>
/// Screens around the game, with sample data. The count says which one: 1 profile, 2 friends, 3 help, 4 advert,
/// 9 console.
/// </summary>
internal static class ServicesScene
{
    public static void Build()
    {
        if (Launch.count == 9)
        {
            ConsoleSample.Build();
            return;
        }
        SampleMenu.Build(
            Show<ProfilePopup>,
            Show<FriendsPopup>,
            Show<HelpScreen>,
            AdvertBoard.Show);
    }

    private static void Show<T>() where T : GameScreen, new()
    {
        GameScreen.Open<T>(order: 30);
    }
}
