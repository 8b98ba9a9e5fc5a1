using Grimsquad.Content;
using Grimsquad.Content.City;
using Grimsquad.Devtools;
using Grimsquad.Events;
using Grimsquad.Missions;
using Grimsquad.Progression;
using Grimsquad.Screens;
using Grimsquad.Setup;

namespace Grimsquad.Bench;

/// <summary>
/// Has a program play day by day, with the real start, menus, saves and publisher, a clock of its own, and fights on paper. The game is
/// closed each evening, sometimes killed, and now and then not played for weeks. Everything that goes wrong is recorded.
/// </summary>
public sealed class Year : IDisposable
{
    private const float FightStep = 1 / 60f, MenuStep = 0.2f;
    private const int MostFrames = 400_000, RealMissionEvery = 60, FirstChapter = 5, KillEvery = 2;
    private const int StartHour = 17, ManyTickets = 20;

    /// <summary>Megabytes by which the memory in use may grow: some pictures and templates stay.</summary>
    private const double MostGrowthMB = 25;

    private readonly Habits _habits;
    private readonly int _firstMission;
    private readonly Generator _random;
    private readonly Ledger _ledger = new();
    private readonly PaperFighter _paperFighter;
    private readonly AutomaticFighter _realFighter = new();
    private readonly BadgeWatch _badges = new();
    private readonly Dictionary<string, int> _screens = [];
    private DateTime _now;
    private DayPlan _plan = null!;
    private bool _isOnPaper, _isHomeSeen;
    private int _runs, _missions, _allRuns, _allMissions, _ladders;
    private YearEntry? _lastEntry;

    private static GameData game => GameData.Instance;

    /// <param name="begin">The first day.</param>
    /// <param name="mission">Number of the next mission at the start.</param>
    public Year(Habits habits, DateTime begin, int seed = 1, int mission = 1)
    {
        (_habits, _random, _now, _firstMission) = (habits, new Generator(seed), begin.Date.AddHours(StartHour), mission);
        _paperFighter = new PaperFighter(habits, _random);
        Log.written += OnLogged;
        Utils.deviceClock = () => _now;
        Notices.areShown = Studio.isClosed = true;
        Scenes.Add(SceneNames.Game, BuildMission);
    }

    /// <summary>The most frames before the game is killed, on days when it is killed again and again. Fights are always finished.</summary>
    public int longestLife { get; init; } = 2000;

    /// <summary>Everything that went wrong, with its day.</summary>
    public List<string> faults { get; } = [];

    /// <summary>The player's progress at the end of some days.</summary>
    public List<YearEntry> entries { get; } = [];

    /// <summary>The day on which each card was won.</summary>
    public Dictionary<string, int> cardDays { get; } = [];

    public IReadOnlyDictionary<string, (int times, long amount)> sources => _ledger.sources;

    /// <summary>How often each screen was shown.</summary>
    public IReadOnlyDictionary<string, int> screens => _screens;

    public List<EventReport> events { get; } = [];

    public int day { get; private set; }

    /// <summary>Plays for some days.</summary>
    /// <param name="isAway">Tells whether the game isn't played on a day, counted from 1.</param>
    public void Live(int days, Func<int, bool>? isAway = null, int entryEvery = 7)
    {
        for (int last = day + days; day < last;)
        {
            day++;
            if (isAway?.Invoke(day) != true)
                Play();
            if (day % entryEvery == 0 || day == last)
                AddEntry(MeasureMemory());
            _now = _now.Date.AddDays(1).AddHours(StartHour);
        }
    }

    /// <summary>Megabytes held while the game is closed, without the last district, which may be a small or a large one.</summary>
    private static double MeasureMemory()
    {
        Districts.ReleaseAllBut(null);
        return GC.GetTotalMemory(forceFullCollection: true) / 1048576.0;
    }

    private void AddEntry(double memoryMB)
    {
        entries.Add(_lastEntry! with { day = day, memoryMB = Math.Round(memoryMB, 1) });
        if (memoryMB > entries[0].memoryMB + MostGrowthMB)
            Fault(FormattableString.Invariant(
                $"{memoryMB:0} MB are held while the game is closed, and at first it was {entries[0].memoryMB:0}"));
    }

    /// <summary>Changes the device's clock, as a player might.</summary>
    public void TurnClock(TimeSpan by) => _now += by;

    public void Dispose()
    {
        Log.written -= OnLogged;
        _ledger.Dispose();
        Utils.deviceClock = static () => DateTime.UtcNow;
        Notices.areShown = Studio.isClosed = false;
        GameScenes.Register();
    }

    private void Play()
    {
        StartGame();
        if (_lastEntry == null)
            PrepareNewPlayer();
        int killedAt = day % KillEvery == 0 ? _random.Range(0, longestLife) : -1;
        (_runs, _missions, _plan) = (0, 0, new DayPlan(ChooseOuting, _habits.films));
        var player = MakePlayer();
        for (int frame = 0; !World.isQuitting; frame++)
        {
            try
            {
                player.Act();
            }
            catch (InvalidOperationException stuck)
            {
                Fault(stuck.Message);
                break;
            }
            Frame(!_isOnPaper && LevelController.Instance is { gameRunning: true } ? FightStep : MenuStep);
            _isHomeSeen |= MenuNavigationBar.inst.IsAlive();
            if (killedAt >= 0 && frame >= killedAt && LevelController.Instance is not { gameRunning: true }
                && GameData.FindLoaded() != null)
            {
                Kill();
                player = MakePlayer();
                killedAt = frame + _random.Range(0, longestLife);
            }
            if (frame <= MostFrames)
                continue;
            Fault($"The day has no end in {GameData.Find()?.getCurrentScreenName() ?? Scenes.active.name}");
            break;
        }
        foreach (string screen in player.road.SelectMany(static entry => entry.screens))
            _screens[screen] = _screens.GetValueOrDefault(screen) + 1;
        foreach (var run in player.reports.Select(static report => report.@event).OfType<EventReport>())
            events.Add(run);
        EndDay();
    }

    private Autoplayer MakePlayer() =>
        new(_habits.missions + _habits.events - _missions - _runs,
            spends: _habits.spendsMoney) { fighter = new FighterSwitch(this), plan = _plan };

    /// <summary>Runs a frame. The clock follows game time, which runs fast in fights on paper.</summary>
    private void Frame(float seconds)
    {
        World.Frame(seconds);
        _now = _now.AddSeconds(Math.Max(Time.delta, Time.realDelta));
    }

    private void StartGame()
    {
        Scenes.Load(SceneNames.First);
        for (int i = 0; i < 1000 && GameData.FindLoaded() == null; i++)
            Frame(MenuStep);
    }

    private void PrepareNewPlayer()
    {
        var player = game.EditPlayer();
        player.GDPRAnalyticsAndSupportConsent = true;
        if (_firstMission > 1)
            PaperCampaign.ComeTo(_firstMission);
        game.finalSavePlayerData();
        _ledger.sources.Clear();
        _ledger.Open(player);
    }

    /// <summary>Ends the game as closing the window does.</summary>
    private static void CloseGame()
    {
        World.End();
        Preferences.Save();
        Preferences.Reload();
    }

    /// <summary>Ends the game between two frames without saving, and checks that nothing is lost.</summary>
    private void Kill()
    {
        var before = Wealth.Of(game.Player);
        string where = game.getCurrentScreenName() ?? Scenes.active.name;
        World.Reset();
        Preferences.Reload();
        StartGame();
        var after = Wealth.Of(game.Player);
        if (after != before)
            Fault($"Killed in {where}: {before} became {after}");
    }

    private void EndDay()
    {
        if (!_isHomeSeen)
            Fault("The menu was never reached");
        _isHomeSeen = false;
        foreach (string name in _badges.EndDay())
            Fault($"{name} has called for days, and nobody can satisfy it");
        var player = game.Player;
        foreach (string difference in _ledger.FindDifferences(player))
            Fault(difference);
        CheckSources();
        _ledger.Open(player);
        foreach (var card in VantorSkills.SkillsDictionary.Values)
        {
            if (!card.IsLocked())
                cardDays.TryAdd(card.Id, day);
        }
        var before = Wealth.Of(player);
        CloseGame();
        StartGame();
        if (Wealth.Of(game.Player) is var after && after != before)
            Fault($"Closed and opened, {before} became {after}");
        if (Math.Max(0, BattlePassManager.GetCurrentSlotIndex()) < _lastEntry?.pass)
            _ladders++;
        _lastEntry = YearEntry.Take(game.Player, _ladders);
        if (PushNotificationsManager.isWanted && !hasReminder)
            Fault("Nothing would remind him of the game");
        CloseGame();
    }

    /// <summary>Checks that nothing was granted more often than it can be.</summary>
    private void CheckSources()
    {
        foreach (var (source, most) in new[] { ("Gameplay", _allMissions), ("CHEST_MISSION", _allMissions), ("Tournament", _allRuns),
            ("DailySign", day), ("PlayerLevelUp", game.Player.level) })
        {
            if (_ledger.CountMost(source) is var times && times > most)
                Fault($"{source} gave {times} times, where {most} times is all that can be");
        }
    }

    private static bool hasReminder =>
        PushNotificationsManager.Instance!.reminders.Any(static reminder => reminder.ScheduledTime > Utils.getSystemTimestamp());

    private Outing ChooseOuting()
    {
        _badges.Look();
        if (_runs >= _habits.events || !game.AreEventsUnlocked())
            return Outing.NextMission;
        bool isStageDue = SpecialEvent.ToTournament() != null && SpecialEventPage.price.canBePaid
            && (day % 2 == 0 && _runs == 0 || _runs * 2 < _habits.events && game.purse.tickets.amount > ManyTickets);
        return isStageDue ? Outing.SpecialEvent : Outing.Tournament;
    }

    private void BuildMission()
    {
        var run = GameData.FindLoaded()?.run;
        bool isEvent = run?.kind == RunKind.LiveEvent;
        if (isEvent)
            (_runs, _allRuns) = (_runs + 1, _allRuns + 1);
        else
            (_missions, _allMissions) = (_missions + 1, _allMissions + 1);
        _isOnPaper = isEvent || run != null && run.activeLevel >= FirstChapter && run.levelFilePath == ""
            && game.Player.totalMissionNo % RealMissionEvery != 0;
        if (_isOnPaper)
            GameScene.Build(BareGround.Build);
        else
            GameScene.Build();
    }

    private void OnLogged(LogLevel level, string text)
    {
        if (level == LogLevel.Error)
            Fault(text);
    }

    private void Fault(string text) => faults.Add($"day {day}, {_now:yyyy-MM-dd}: {text}");

    /// <summary>Plays some missions in the whole game, and the others on paper.</summary>
    private sealed class FighterSwitch(Year year) : IFighter
    {
        private IFighter? _last;

        public void Act(SceneObject player) => (_last = year._isOnPaper ? year._paperFighter : year._realFighter).Act(player);

        public void Rest() => _last?.Rest();
    }
}
