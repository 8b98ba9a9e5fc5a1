using Grimsquad.Progression;

namespace Grimsquad.Events;

/// <summary>
/// Knows the current live events, changes them each week and starts their missions. One instance exists for the whole run.
/// </summary>
public sealed class LiveEventsController : Component
{
    private List<Tournament> _tournaments = [];
    private int _week = int.MinValue, _processedWeek = int.MinValue;

    private static GameData game => GameData.Instance;

    public static LiveEventsController? Instance { get; private set; }

    /// <summary>Raised when a new week has begun and the key chests start anew.</summary>
    public event Action? onEventStartedAction;

    /// <summary>Returns the current tournaments, in the order of their tiles.</summary>
    public IReadOnlyList<Tournament> GetTournaments()
    {
        if (_week != EventCalendar.week)
        {
            _tournaments = EventCalendar.TournamentsOf(_week = EventCalendar.week);
            foreach (var tournament in _tournaments.Where(static tournament => TournamentRequirement.IsSet(tournament.tournamentId)))
                tournament.tournamentRequirement.UpdateTournamentRequirement(tournament.tournamentId);
        }
        return _tournaments;
    }

    /// <summary>Returns the current week, which is always a live event.</summary>
    public LiveEvent GetCurrentEvent() =>
        new(EventCalendar.week, EventCalendar.StartOf(EventCalendar.week), EventCalendar.EndOf(EventCalendar.week));

    /// <summary>In seconds.</summary>
    public long GetRemainingTimeOfCurrentEvent() => GetCurrentEvent().endTimestamp - Utils.getSystemTimestamp();

    /// <summary>Starts the mission of a tournament, unless the scene is already changing.</summary>
    public void PlayLiveEvent(Tournament tournament)
    {
        if (SceneChange.isTransitioning)
            return;
        PushNotificationsManager.Instance?.RemindOfAbsence(LocalPushNotificationIds.NOTIFY_TWODAYS_EVENTSABSENCE,
            2, "NOTIFICATION_EVENTS_1");
        PushNotificationsManager.Instance?.RemindOfAbsence(LocalPushNotificationIds.NOTIFY_THREEDAYS_EVENTSABSENCE,
            3, "NOTIFICATION_EVENTS_2");
        game.EditPlayer().tutorialLiveEventsPart1Completed = true; // players who find their way here don't need the tutorial
        if (!tournament.isSpecialTournament)
            game.EditPlayer().tournamentMapLayout = new(); // an old profile's map layout may be outdated
        game.savePlayerData(isSync: true);
        game.ChooseMission(0, tournament.mission!, tournament);
        SceneChange.Ask(SceneNames.Game);
    }

    /// <summary>
    /// Ends what has expired: last week's best runs and the level of the key chest. Starts the month's special event.
    /// Setting the clock back ends nothing.
    /// </summary>
    public void ProcessLiveEvents()
    {
        _processedWeek = EventCalendar.week;
        SpecialEvent.Begin();
        long now = Utils.getSystemTimestamp(), end = GetCurrentEvent().endTimestamp;
        bool isNew = now >= game.Player.liveEventEndTimestamp;
        bool isOver = game.Player.tournamentEndTimestamp is > 0 and var last && now >= last;
        if (isNew)
            game.EditPlayer().liveEventChestLevel = 0;
        if (isOver)
            game.EditPlayer().tournamentProgress.Clear();
        if (game.Player.liveEventEndTimestamp == end && game.Player.tournamentEndTimestamp == end)
            return;
        game.EditPlayer().liveEventEndTimestamp = end;
        game.EditPlayer().tournamentEndTimestamp = end;
        game.savePlayerData(isSync: true);
        if (isNew)
            onEventStartedAction?.Invoke();
    }

    protected override void Awake()
    {
        if (!this.StaysUnless(Instance))
        {
            Instance!.ProcessLiveEvents();
            return;
        }
        Instance = this;
        League.Forget();
    }

    /// <summary>
    /// A new week may begin while the game runs. It waits for the end of a special event's stage, which is won as it was started.
    /// </summary>
    protected override void Update()
    {
        if (GameData.FindLoaded() is { } game
            && (Scenes.active.name == SceneNames.Menu || game.run.tournament is not { isSpecialTournament: true })
            && (_processedWeek != EventCalendar.week || game.Player.liveEventEndTimestamp <= 0))
            ProcessLiveEvents();
    }

    protected override void OnDestroy()
    {
        if (Instance == this)
            Instance = null;
    }
}
