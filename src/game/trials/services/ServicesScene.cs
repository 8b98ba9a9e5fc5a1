using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>
/// Screens around the game, with sample data. The count says which one: 1 challenges, 2 their pass, 3 gift codes, 4 news, 5 profile,
/// 6 friends, 7 help, 8 advert, 9 console.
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
            ShowChallenges,
            static () =>
            {
                ShowChallenges();
                GameScreen.Open<PassPopup>(order: 30);
            },
            Show<CodeStates>,
            static () => PublisherBar.Show(isOpen: true),
            Show<ProfilePopup>,
            Show<FriendsPopup>,
            Show<HelpScreen>,
            static () =>
            {
                PublisherBar.Show(isOpen: false);
                AdvertBoard.Show();
            });
    }

    private static void ShowChallenges()
    {
        PublisherBar.Show(isOpen: false);
        SampleMenu.ShowInPlaceOf<RanksProgressionPanelHandler>(ChallengePage.Build);
    }

    private static void Show<T>() where T : GameScreen, new()
    {
        PublisherBar.Show(isOpen: false);
        GameScreen.Open<T>(order: 30);
    }
}
