using System.Globalization;
using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Events;

/// <summary>
/// Decides when the mission of a live event ends and whether it counts, as the MissionController does for other missions. Also compares and
/// formats scores.
/// </summary>
[Order(-20)] // runs before the enemies, whom it leads to the player
public sealed class LiveEventModeController : Component
{
    /// <summary>Seconds to look around before the task is shown.</summary>
    private const float LookingSeconds = 2.5f;

    private const float BellSeconds = 1;

    /// <summary>Seconds without an enemy in the picture after which enemies are brought to its edge.</summary>
    private const float LongestPeace = 2;

    /// <summary>The factor on the enemies' damage.</summary>
    private static readonly Curve DamageByMissionsWon = new((5, 0.5f), (50, 1.4f), (250, 2.2f));

    private static LiveEventModeController? instance;

    private LiveEventMode? _mode;
    private float _nextBell, _foughtAt;
    private bool _hasUsedLimitedRevive;
    private LeagueRun? _leagueRun;

    private static GameData game => GameData.Instance;
    private MissionRun run => level.run!;

    public static LiveEventModeController? Instance => instance.IsAlive() ? instance : null;

    public LevelController level = null!;

    /// <summary>Shows short messages.</summary>
    public CenterInfo? centerInfo;

    /// <summary>Shows the results.</summary>
    public Action<EventSummary>? showResults;

    /// <summary>The results, once the run is over.</summary>
    public EventSummary? summary => level.results as EventSummary;

    /// <summary>True if the player has revived after rewards were granted. They stay his, whatever follows.</summary>
    public bool wasEntered { get; private set; }

    /// <summary>None before the city is built.</summary>
    public LiveEventMode? mode => _mode ??= run.mission?.ObjectivesData.FirstOrDefault()?.Objective as LiveEventMode;

    public int GetScore() => mode!.GetScore();

    /// <summary>
    /// Returns true if a film or gems can revive the player, which happens only once. Revives from the inventory can always be used.
    /// </summary>
    public bool CanRevive() => !_hasUsedLimitedRevive;

    /// <summary>Shows a short message. Everything after the first line is smaller, and the pictures of enemies stand below.</summary>
    public void ShowCenterText(string text, params IReadOnlyList<Enemy> enemies) => centerInfo?.ShowText(text, enemies);

    /// <summary>Ends the run, unless the player revives.</summary>
    public void PlayerDied()
    {
        game.recordDeath();
        var tournament = mode!.tournament;
        bool counts = !mode.kind.isTimed && (tournament.isSpecialTournament
            ? IsScoreBetterOrEqual(tournament.gameMode, GetScore(), mode.currentSpecialEventGoal) : GetScore() >= 1);
        End(counts, hasFallen: true);
    }

    /// <summary>Revives the player and resumes the run.</summary>
    /// <param name="isLimited">True for a film or gems, false for a revive from the inventory.</param>
    public void revivePlayer(bool isLimited)
    {
        _hasUsedLimitedRevive |= isLimited;
        wasEntered |= summary is { isEntered: true };
        level.RevivePlayer();
        mode!.toggleEnemySpawners(true);
    }

    public static bool IsScoreBetter(TournamentGameMode tournamentGameMode, int leftSideScore, int rightSideScore) =>
        tournamentGameMode != TournamentGameMode.NONE
        && (EventMode.Of(tournamentGameMode).isTimed ? rightSideScore < 1 || leftSideScore < rightSideScore
            : leftSideScore > rightSideScore);

    public static bool IsScoreBetterOrEqual(TournamentGameMode tournamentGameMode, int leftSideScore, int rightSideScore) =>
        IsScoreBetter(tournamentGameMode, leftSideScore, rightSideScore)
        || tournamentGameMode != TournamentGameMode.NONE && leftSideScore == rightSideScore;

    /// <summary>Formats a score as a number, or as a time if the mode is timed.</summary>
    public static string GetProgressRepresentation(TournamentGameMode tournamentGameMode, int score, bool showFraction) =>
        tournamentGameMode == TournamentGameMode.NONE ? "0"
        : EventMode.Of(tournamentGameMode).isTimed ? WriteTime(score, showFraction) : score.ToString(CultureInfo.InvariantCulture);

    /// <summary>Formats hundredths of a second as "02:08" or "02:08.50", with the language's decimal mark.</summary>
    public static string WriteTime(int score, bool showFraction = false)
    {
        var (hours, minutes, seconds, fraction) = (score / 360000, score % 360000 / 6000, score % 6000 / 100, score % 100);
        string time = hours > 0 ? $"{hours}:{minutes:00}:{seconds:00}" : $"{minutes:00}:{seconds:00}";
        return showFraction ? $"{time}{NumberFormat.decimalMark}{fraction:00}" : time;
    }

    protected override void Awake() => instance = this;

    /// <summary>Announces the task. The run begins when the player has read it.</summary>
    public void Begin()
    {
        level.playerDied += PlayerDied;
        run.lowestPlayerHealthPercentage = 1;
        run.difficulty.Set(MultiplierType.EnemyDamage, this, DamageByMissionsWon.Evaluate(game.missionsWon));
        mode!.ObjectiveCompletedEvent += Complete;
        mode.ObjectiveFailedEvent += () => End(isWon: false, hasFallen: false);
        StartRoutine(Announce());
        SWRVE.SendEvent("liveEvent.start",
            new SWRVE.EventBuilder().AddParam("name", $"{mode.tournament.gameMode}")
                .AddParam("playerLevel", game.Player.level));
    }

    /// <summary>
    /// In modes from which nobody escapes, sends idle enemies after the player, and brings enemies near when none is in the picture.
    /// </summary>
    protected override void Update()
    {
        if (Time.now < _nextBell || level is not { gameRunning: true, player: { } player })
            return;
        _nextBell = Time.now + BellSeconds;
        if (!run.kind.isAllFight)
            return;
        Stragglers.LeadAllTo(player);
        if (mode is not { IsObjectiveActive: true } || Stragglers.IsAnybodyInPicture(player))
            _foughtAt = Time.now;
        else if (Time.now >= _foughtAt + LongestPeace)
            Stragglers.FetchAllTo(player);
    }

    private IEnumerator<Wait?> Announce()
    {
        yield return Wait.Seconds(LookingSeconds);
        AudioManager.Instance?.playSound(SoundIds.SOUND_RESULTS_PANEL_SHOW);
        ShowCenterText(mode!.description);
        yield return Wait.Seconds(CenterInfo.Seconds);
        Chance.Seed(run.fightSeed);
        mode.Open();
    }

    private void Complete() => End(hasFallen: false, isWon: !mode!.tournament.isSpecialTournament
        || IsScoreBetterOrEqual(mode.tournament.gameMode, GetScore(), mode.currentSpecialEventGoal));

    private void End(bool isWon, bool hasFallen)
    {
        if (summary != null)
            return;
        level.StopPlay();
        mode!.toggleEnemySpawners(false);
        var settled = EventSummary.Settle(mode, _leagueRun ??= new LeagueRun(mode.tournament), isWon, hasFallen);
        level.results = settled;
        if (isWon)
            level.DisableDisplays(); // they disappear when the victory is shown
        else
            level.HideDisplays();
        showResults?.Invoke(settled);
    }
}
