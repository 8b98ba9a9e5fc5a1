using System.Globalization;
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Events;

/// <summary>Runs the mission of a live event from its start to its end, and knows how scores are compared and written.</summary>
[Order(-950)]
public sealed class LiveEventModeController : Component
{
    /// <summary>Time to look about before it is said what is to be done.</summary>
    private const float LookingSeconds = 2.5f;

    private const float BellSeconds = 1;

    /// <summary>In seconds: nobody stands about for longer before the dead come from just beyond the picture.</summary>
    private const float LongestPeace = 2;

    private static LiveEventModeController? _instance;

    private LiveEventMode? _mode;
    private float _nextBell, _foughtAt;
    private int _revives;
    private LeagueRun? _run;

    public static LiveEventModeController? Instance => _instance.IsAlive() ? _instance : null;

    /// <summary>Says for a moment what happens.</summary>
    public CenterInfo? centerInfo;

    /// <summary>Shows how it went.</summary>
    public Action<EventSummary>? ended;

    /// <summary>How it went, once it is over.</summary>
    public EventSummary? summary { get; private set; }

    /// <summary>What the run had brought when the player got up is his, however it goes on.</summary>
    public bool wasEntered { get; private set; }

    /// <summary>None before the city is built.</summary>
    public LiveEventMode? mode => _mode ??= GameData.Instance.GetCurrentMission()?.ObjectivesData.FirstOrDefault()?.Objective as LiveEventMode;

    public int GetScore() => mode!.GetScore();

    /// <summary>For a film or gems, unless somebody got up before. Revives that the player has kept can always be used; settings may have them not count.</summary>
    public bool CanRevive() => _revives < 1;

    /// <summary>Says something for a moment. What stands behind the first line is smaller.</summary>
    public void ShowCenterText(string text) => centerInfo?.ShowText(text);

    /// <summary>The run is over, unless he gets up again.</summary>
    public void PlayerDied()
    {
        GameData.Instance.recordDeath();
        var tournament = mode!.tournament;
        bool counts = !mode.kind.isTimed && (tournament.isSpecialTournament
            ? IsScoreBetterOrEqual(tournament.gameMode, GetScore(), mode.currentSpecialEventGoal) : GetScore() >= 1);
        End(counts, hasFallen: true);
    }

    /// <summary>Gives the player who fell another try.</summary>
    /// <param name="isOfferedOnce">It was paid for by a film or gems.</param>
    public void revivePlayer(bool isOfferedOnce)
    {
        _revives += 1;
        if (summary is { isEntered: true })
        {
            wasEntered = true;
            GameData.Instance.CountAnew();
        }
        summary = null;
        LevelController.Instance!.RevivePlayer();
        mode!.toggleEnemySpawners(true);
    }

    public static bool IsScoreBetter(TournamentGameMode tournamentGameMode, int leftSideScore, int rightSideScore) => tournamentGameMode != TournamentGameMode.NONE
        && (EventMode.Of(tournamentGameMode).isTimed ? rightSideScore < 1 || leftSideScore < rightSideScore : leftSideScore > rightSideScore);

    public static bool IsScoreBetterOrEqual(TournamentGameMode tournamentGameMode, int leftSideScore, int rightSideScore) =>
        IsScoreBetter(tournamentGameMode, leftSideScore, rightSideScore) || tournamentGameMode != TournamentGameMode.NONE && leftSideScore == rightSideScore;

    /// <summary>A number, or the time of a mode that is timed.</summary>
    public static string GetProgressRepresentation(TournamentGameMode tournamentGameMode, int score, bool showFraction) => tournamentGameMode == TournamentGameMode.NONE ? "0"
        : EventMode.Of(tournamentGameMode).isTimed ? WriteTime(score, showFraction) : score.ToString(CultureInfo.InvariantCulture);

    /// <summary>Hundredths of a second as "02:08", or "02:08.50".</summary>
    public static string WriteTime(int score, bool showFraction = false)
    {
        var (hours, minutes, seconds, fraction) = (score / 360000, score % 360000 / 6000, score % 6000 / 100, score % 100);
        string time = hours > 0 ? $"{hours}:{minutes:00}:{seconds:00}" : $"{minutes:00}:{seconds:00}";
        return showFraction ? $"{time}.{fraction:00}" : time;
    }

    protected override void Awake() => _instance = this;

    protected override void Start()
    {
        var level = LevelController.Instance!;
        level.player!.Get<EnemySpawner>()?.enabled = false;
        level.playerDied = PlayerDied;
        GameData.Instance.setLowestHealthPercentage(1);
        GameData.Instance.addOrChangeDifficultyMultiplier(MultiplierType.EnemyDamage, this, mode!.damageByRank.Evaluate(GameData.Instance.getPlayerLevel()), 0);
        mode!.ObjectiveCompletedEvent += Complete;
        mode.ObjectiveFailedEvent += () => End(isWon: false, hasFallen: false);
        StartRoutine(Begin());
        SWRVE.SendEvent("liveEvent.start", new SWRVE.EventBuilder().AddParam("name", $"{mode.tournament.gameMode}").AddParam("playerLevel", GameData.Instance.getPlayerLevel()));
    }

    /// <summary>Where nobody escapes, whoever has nobody to chase hears where the player is. Nobody is to wait for the last one behind some house.</summary>
    protected override void Update()
    {
        if (Time.now < _nextBell || LevelController.Instance is not { gameRunning: true, player: { } player })
            return;
        _nextBell = Time.now + BellSeconds;
        if (!GameData.Instance.MissionKind.nobodyEscapes)
            return;
        SpawnerUtils.LeadAllTo(player);
        if (mode is not { IsObjectiveActive: true } || SpawnerUtils.IsAnybodyInPicture(player))
            _foughtAt = Time.now;
        else if (Time.now >= _foughtAt + LongestPeace)
            SpawnerUtils.FetchAllTo(player);
    }

    private IEnumerator<Wait?> Begin()
    {
        yield return Wait.Seconds(LookingSeconds);
        AudioManager.Instance?.playSound(SoundIds.SOUND_RESULTS_PANEL_SHOW);
        ShowCenterText(mode!.description);
        yield return Wait.Seconds(CenterInfo.Seconds);
        mode.IsObjectiveActive = true;
    }

    private void Complete() => End(hasFallen: false, isWon: !mode!.tournament.isSpecialTournament
        || IsScoreBetterOrEqual(mode.tournament.gameMode, GetScore(), mode.currentSpecialEventGoal));

    private void End(bool isWon, bool hasFallen)
    {
        if (summary != null)
            return;
        var level = LevelController.Instance!;
        level.gameRunning = false;
        mode!.toggleEnemySpawners(false);
        if (!hasFallen)
            level.player!.Get<PlayerController>()!.disablePlayer(isTutorial: false);
        if (!hasFallen || mode.tournament.isSpecialTournament)
            level.player!.Get<AttackTarget>()?.defaultPriority = -1;
        summary = EventSummary.Settle(mode, _run ??= new LeagueRun(mode.tournament), isWon, hasFallen);
        if (isWon)
            level.RestDisplays(); // they go when the victory comes
        else
            level.HideDisplays();
        ended?.Invoke(summary);
    }
}
