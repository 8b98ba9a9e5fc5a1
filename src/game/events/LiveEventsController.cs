namespace Grimsquad.Events;

/// <summary>Knows which live events run now and until when, lets them turn with the week, and starts their missions. There is one for the whole run.</summary>
public sealed class LiveEventsController : Component
{
    private List<Tournament> _tournaments = [];
    private int _week = int.MinValue, _processedWeek = int.MinValue;

    public static LiveEventsController? Instance { get; private set; }

    /// <summary>A new week has begun: others run, and the key chests start anew.</summary>
    public event Action? onEventStartedAction;

    /// <summary>The tournaments that run now, in the order of their places.</summary>
    public IReadOnlyList<Tournament> GetTournaments()
    {
        if (_week != EventCalendar.week)
        {
            _tournaments = EventCalendar.TournamentsOf(_week = EventCalendar.week);
            foreach (var tournament in _tournaments)
                tournament.tournamentRequirement.UpdateTournamentRequirement(tournament.tournamentId);
        }
        return _tournaments;
    }

    /// <summary>There is always one: it is the week.</summary>
    public LiveEvent GetCurrentEvent() => new(EventCalendar.week, EventCalendar.StartOf(EventCalendar.week), EventCalendar.EndOf(EventCalendar.week));

    /// <summary>In seconds.</summary>
    public long GetRemainingTimeOfCurrentEvent() => GetCurrentEvent().endTimestamp - Utils.getSystemTimestamp();

    /// <summary>Goes to the mission of a tournament, unless the game is on the way somewhere.</summary>
    public void PlayLiveEvent(Tournament tournament)
    {
        if (SceneChange.isTransitioning)
            return;
        PushNotificationsManager.Instance?.RemindOfAbsence(LocalPushNotificationIds.NOTIFY_TWODAYS_EVENTSABSENCE, 2, "NOTIFICATION_EVENTS_1");
        PushNotificationsManager.Instance?.RemindOfAbsence(LocalPushNotificationIds.NOTIFY_THREEDAYS_EVENTSABSENCE, 3, "NOTIFICATION_EVENTS_2");
        var game = GameData.Instance;
        game.tutorialLiveEventsPart1Completed = true; // whoever finds his way here needn't be shown it
        if (!tournament.isSpecialTournament)
            game.setTournamentMapLayout(new()); // what an old profile knows of the map holds no longer
        game.savePlayerData(isSync: true);
        game.setSessionDataForLevel(0, tournament.mission!, tournament);
        game.setSessionLiveEvent(tournament);
        SceneChange.Ask(SceneNames.Game);
    }

    /// <summary>
    /// Ends what has run out: best runs after their week, and the level of the key chest. Begins the month's special event. A clock that was
    /// set back ends nothing.
    /// </summary>
    public void ProcessLiveEvents()
    {
        _processedWeek = EventCalendar.week;
        SpecialEvent.Begin();
        var game = GameData.Instance;
        long now = Utils.getSystemTimestamp(), end = GetCurrentEvent().endTimestamp;
        bool isNew = now >= game.getLiveEventEndTimestamp(), isOver = game.getTournamentEndTimestamp() is > 0 and var last && now >= last;
        if (isNew)
            game.resetLiveEventChestLevel();
        if (isOver)
            game.clearTournamentsProgress();
        if (game.getLiveEventEndTimestamp() == end && game.getTournamentEndTimestamp() == end)
            return;
        game.setLiveEventEndTimestamp(end);
        game.setTournamentEndTimestamp(end);
        game.savePlayerData(isSync: true);
        if (isNew)
            onEventStartedAction?.Invoke();
    }

    protected override void Awake()
    {
        if (!this.StaysUnless(Instance))
            return;
        Instance = this;
        League.Forget();
    }

    /// <summary>The week may turn while the game runs.</summary>
    protected override void Update()
    {
        if (GameData.Instance is { Player: not null } game && (_processedWeek != EventCalendar.week || game.getLiveEventEndTimestamp() <= 0))
            ProcessLiveEvents();
    }

    protected override void OnDestroy()
    {
        if (Instance == this)
            Instance = null;
    }
}
