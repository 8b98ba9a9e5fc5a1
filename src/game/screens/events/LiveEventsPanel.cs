using Grimsquad.Events;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>The live events' menu page, with sub-pages for the map, the special event and the league.</summary>
public sealed class LiveEventsPanel : MenuPanel
{
    private readonly List<EventsPage> _pages = [];
    private EventsPage? _shown;
    private bool _comesBack;

    private static GameData game => GameData.Instance;

    public override bool isReady => game.AreEventsUnlocked();

    public override string nameId => "LIVE_EVENTS";
    public override IconSet icon => Icons.Trophy;
    public override Calling calling => Calling.EventChests;
    public override bool hasTown => _shown is not BestPlayersLeaderboard;
    public override bool hasMainButton => true;

    public override string lockedUntil =>
        game.AreEventsUnlocked() ? ""
            : string.Format(Localizer.text("PROFILE_LEVEL"), game.GetMinimumLevelForEvents());

    /// <summary>Whether it shows the special event, to which tickets admit.</summary>
    public bool takesTickets => _shown is SpecialEventPage;

    public EventsMap map => (EventsMap)_pages[0];

    /// <summary>Counts the chests that can be opened.</summary>
    public override int CountNews() =>
        lockedUntil != "" ? 0 : League.largeChests + League.mediumChests + KeyChest.CountReady();

    /// <summary>Shows one of the sub-pages.</summary>
    public void Turn<T>() where T : EventsPage
    {
        _shown = _pages.Find(static page => page is T);
        foreach (var page in _pages)
            page.sceneObject.SetActive(page == _shown);
        MenuStateManager.Instance!.ShowTown(hasTown);
    }

    /// <summary>Returns from a sub-page to the map.</summary>
    public override bool Back()
    {
        if (_shown is EventsMap)
            return false;
        Turn<EventsMap>();
        return true;
    }

    public override void ComeBack() => _comesBack = true;

    protected override void Lay(SceneObject panel)
    {
        AddPage<EventsMap>(panel);
        AddPage<SpecialEventPage>(panel);
        AddPage<BestPlayersLeaderboard>(panel);
        // Builds the islands together with the panel, before it is first opened.
        map.sceneObject.SetActive(true);
        map.sceneObject.SetActive(false);
    }

    protected override void OnEnable()
    {
        if (LiveEventsController.Instance is { } events)
        {
            events.ProcessLiveEvents();
            events.onEventStartedAction += League.Ask;
        }
        League.Ask();
        if (game.Player.tutorialLiveEventsPart1Completed)
            game.EditPlayer().tutorialLiveEventsCompleted = true; // the lesson after the first run has its own flag
        if (game.FirstLiveEventsEntryTimeInThisSession < 0 && game.Player.sessionCount > 0 && SpecialEvent.leader != null)
            game.FirstLiveEventsEntryTimeInThisSession = Time.realNow;
        if (_comesBack)
        {
            _comesBack = false;
            return;
        }
        // A player who returns from a stage sees the next one.
        if (game.run.tournament is { isSpecialTournament: true } && game.IsSpecialEventInProgress())
            Turn<SpecialEventPage>();
        else
            Turn<EventsMap>();
    }

    protected override void OnDisable() => LiveEventsController.Instance?.onEventStartedAction -= League.Ask;

    private void AddPage<T>(SceneObject panel) where T : EventsPage, new() => panel.AddRect(typeof(T).Name, Place.Fill(), page =>
    {
        page.SetActive(false);
        _pages.Add(page.Add<T>(added => added.panel = this));
    });
}
