using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>
/// The screens of the live events with sample texts and numbers. The count says which: 1 all events, 2 a tournament, 3 the special event,
/// 4 a league, 5 the chests, 6 to 9 the displays of the modes, 10 and 11 how a mission ended.
/// </summary>
internal static class EventsScene
{
    private const int FirstFight = 6, Won = 10, Lost = 11;

    public static void Build()
    {
        int page = Launch.count ?? 1;
        if (page >= FirstFight)
            SampleMenu.BringPlayer(_ => Fight(page));
        else
            SampleMenu.Build(Show<EventsPage>, ShowTournament, Show<SpecialEventPage>, Show<LeaguePage>, static () => GameScreen.Open<EventChestsScreen>(order: 30));
    }

    private static void Fight(int page)
    {
        if (page == Won)
            EventFight.Enter(TournamentGameMode.CHALLENGE_RUSH, static () => GameScreen.Open<EventWonScreen>(GameScreen.FirstOrder), isOver: true);
        else if (page == Lost)
            EventFight.Enter(TournamentGameMode.CHALLENGE_RUSH, static () => GameScreen.Open<EventLostScreen>(GameScreen.FirstOrder));
        else
            EventFight.Enter(TournamentGameMode.HORDE + page - FirstFight);
    }

    private static void ShowTournament()
    {
        Show<EventsPage>();
        GameScreen.Open<TournamentPopup>(order: 30);
    }

    private static void Show<T>() where T : MenuPanel, new()
    {
        MenuStateManager.Instance!.Add<T>();
        StandBeforeRanks();
        MenuNavigationBar.inst!.UpdateNotificationsStatus();
        MenuStateManager.Instance.Show<T>();
    }

    /// <summary>The last button of the bar and that of the ranks take each other's places.</summary>
    private static void StandBeforeRanks()
    {
        var buttons = MenuNavigationBar.inst!.NavigationButtons.FindAll(static button => button.panel != null);
        var (ranks, events) = ((RectTransform)buttons[^2].transform, (RectTransform)buttons[^1].transform);
        (ranks.anchoredPosition, events.anchoredPosition) = (events.anchoredPosition, ranks.anchoredPosition);
        var (ranksKey, eventsKey) = (ranks.sceneObject.Get<Shortcut>()!, events.sceneObject.Get<Shortcut>()!);
        (ranksKey.key, eventsKey.key) = (eventsKey.key, ranksKey.key);
    }
}
