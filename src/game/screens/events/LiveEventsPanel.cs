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

    public override int missionsBefore => MenuUnlocks.Events;
    public override string nameId => "LIVE_EVENTS";
    public override Sign sign => Icons.Trophy;
    public override Calling calling => Calling.EventChests;
    public override bool hasTown => _shown is not LeaguePage;

    public override string lockedUntil =>
        game.AreEventsUnlocked() ? ""
            : string.Format(Localizer.text("PROFILE_LEVEL"), game.GetMinimumLevelForEvents());

    public EventsMap map => (EventsMap)_pages[0];

    /// <summary>Counts the chests that can be opened and the results that can be taken.</summary>
    public override int CountNews() =>
        lockedUntil != "" ? 0 : League.results.Count + League.largeChests + League.mediumChests + (KeyChest.isReady ? 1 : 0);

    /// <summary>Shows one of the sub-pages.</summary>
    public void Turn<T>() where T : EventsPage
    {
        _shown = _pages.Find(static page => page is T);
        foreach (var page in _pages)
            page.sceneObject.SetActive(page == _shown);
        MenuStateManager.Instance!.ShowTown(hasTown);
    }

    /// <summary>Shows where to get the missing tickets.</summary>
    public void AskForTickets()
    {
        Turn<SpecialEventPage>();
        ((SpecialEventPage)_shown!).ShowLack();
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
        AddPage<LeaguePage>(panel);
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
        if (game.run.data.tournament is { isSpecialTournament: true } && game.IsSpecialEventInProgress())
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

/// <summary>A page of the live events. It refreshes when the league's data changes, and every minute.</summary>
public abstract class EventsPage : Component
{
    protected const float Left = MenuPanel.Left, Right = MenuPanel.Right, Bottom = MenuPanel.Bottom;

    public LiveEventsPanel panel = null!;

    private long _minute;

    /// <summary>Progress sign that is shown while the league is loaded for the first time.</summary>
    protected WindowRow waiting { get; private set; } = null!;

    protected Text title { get; private set; } = null!;

    /// <summary>The line below the title.</summary>
    protected Text about { get; private set; } = null!;

    protected abstract void Lay(SceneObject page);

    /// <summary>Updates the page. The progress sign is already up to date.</summary>
    protected abstract void Refresh();

    protected virtual Place placeToWait => Place.TopLeft(Left, 236, 140, 18);

    /// <inheritdoc cref="MenuPanel.Sinking"/>
    protected static Place Sinking(Place place) => MenuPanel.Sinking(place);

    protected override void Awake()
    {
        title = sceneObject.AddText("", Lettering.Screen, Place.TopLeft(Left, 178));
        about = sceneObject.AddText("", Lettering.StrongBody, Place.TopLeft(Left + 2, 244), Look.Soft);
        waiting = sceneObject.AddWindows(5, 0, placeToWait, Look.Unlit);
        waiting.isWaiting = true;
        Lay(sceneObject);
    }

    protected override void OnEnable()
    {
        League.changed += ShowAll;
        ShowAll();
    }

    protected override void Update()
    {
        if (_minute == Utils.getSystemTimestamp() / 60)
            return;
        _minute = Utils.getSystemTimestamp() / 60;
        ShowAll();
    }

    protected override void OnDisable() => League.changed -= ShowAll;

    private void ShowAll()
    {
        waiting.sceneObject.SetActive(League.state == League.State.Asking && !League.isKnown);
        Refresh();
    }

    /// <summary>Adds the button back to the map, next to the line below the title.</summary>
    protected Button AddWayBack(SceneObject page) =>
        page.AddButton(Localizer.text("EVENTS_ALL"), ButtonKind.Quiet, Place.TopLeft(Left, 222, 280, 44), () => panel.Turn<EventsMap>(),
            static face => (face.icon, face.size) = (Icons.Back, 22)).WithKey(Key.Escape, PadButton.East);

    protected void PlaceAfterAbout(Button button)
    {
        var rect = (RectTransform)button.transform;
        rect.anchoredPosition = rect.anchoredPosition with { X = Left + about.preferredWidth + 24 };
    }
}
