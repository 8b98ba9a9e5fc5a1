using Grimsquad.Missions;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Events;

/// <summary>
/// How a live event's mission went, and what it brought. What the league gives comes when its answer is there; the screens only show it all.
/// </summary>
public sealed class EventSummary
{
    private readonly Tournament _tournament;
    private readonly LeagueRun _run;
    private bool _isGivenUp;

    private EventSummary(GameData game, LiveEventMode mode, LeagueRun run, bool isWon, bool hasFallen)
    {
        (this.mode, this.isWon, this.hasFallen, _tournament, _run) = (mode, isWon, hasFallen, mode.tournament, run);
        score = mode.GetScore();
        (rank, rankExperience) = (game.getPlayerLevel(), game.getPlayerXp());
    }

    public LiveEventMode mode { get; }

    /// <summary>It counts for its league, or its stage is done.</summary>
    public bool isWon { get; }

    /// <summary>The player's death ended it.</summary>
    public bool hasFallen { get; }

    /// <summary>Experience and kills were counted. A tournament's run that is lost counts for nothing but the pass, and only once it is given up.</summary>
    public bool isEntered => isWon || _tournament.isSpecialTournament;

    /// <summary>Enters what the game itself gives for the run into the profile, in one save, and hands it in to its league.</summary>
    public static EventSummary Settle(LiveEventMode mode, LeagueRun run, bool isWon, bool hasFallen)
    {
        var game = GameData.Instance;
        var summary = new EventSummary(game, mode, run, isWon, hasFallen);
        summary.Enter(game);
        return summary;
    }

    /// <summary>A lost run is given up, once.</summary>
    public void GiveUp()
    {
        if (_isGivenUp)
            return;
        _isGivenUp = true;
        if (!isEntered)
            BattlePassManager.MissionResultsScreenDataProcessing(success: false);
    }

    public int score { get; }

    /// <summary>The best score before; 0 if there was none.</summary>
    public int previousBest { get; private set; }
    public bool isNewBest { get; private set; }

    public int experience { get; private set; }

    /// <summary>Before the experience was added, with what the player had towards the next one.</summary>
    public int rank { get; }
    public int rankExperience { get; }

    /// <summary>What the stage gave, if that is what was won.</summary>
    public PlayerReward? stageReward { get; private set; }

    /// <summary>None while the league hasn't answered; then all that this run has brought, also before the player got up again.</summary>
    public Rewards? rewards { get; private set; }

    /// <summary>The league can't be reached. The run is kept, and handed in later.</summary>
    public bool isLeagueOut { get; private set; }

    /// <summary>There is a league that knows such runs.</summary>
    public bool hasLeague => isWon && _run.counts;

    /// <summary>Hands the run in, or tries that again.</summary>
    public void AskLeague()
    {
        isLeagueOut = false;
        _run.HandIn(score, () =>
        {
            rewards = _run.rewards;
            Debug.LogRoutine($"gotRewards {_run.rewards.xpLevel}");
            League.Ask();
        }, () =>
        {
            isLeagueOut = true;
        });
    }

    public bool canDoubleCoins => rewards != null && _run.canDoubleCoins;

    /// <summary>Gives the coins once more, once in a run.</summary>
    public void DoubleCoins()
    {
        _run.DoubleCoins();
        rewards = _run.rewards;
    }

    /// <summary>The night watch gives a share on top.</summary>
    private static int Boost(int amount) => ShopSubscription.isRunning ? amount + (int)(ShopSubscription.XpCoinPercentageBoost * amount) : amount;

    private void Enter(GameData game)
    {
        if (_tournament.isSpecialTournament)
            EnterStage(game);
        else if (hasLeague)
            EnterRun(game);
        if (isEntered)
        {
            game.addXp(experience = Boost(MissionSummary.GetTotalXp()));
            BattlePassManager.MissionResultsScreenDataProcessing(isWon);
        }
        game.savePlayerData(isSync: true);
        if (hasLeague)
            AskLeague();
        if (!_tournament.isSpecialTournament)
            AnalyzeManager.inst?.OnCompleteTournament($"{_tournament.gameMode}_{_tournament.tournamentId}");
    }

    private void EnterRun(GameData game)
    {
        previousBest = Math.Max(0, game.getTournamentHighScore(_tournament.tournamentId));
        isNewBest = LiveEventModeController.IsScoreBetter(_tournament.gameMode, score, previousBest);
        if (isNewBest)
            game.setTournamentHighScore(_tournament.tournamentId, score);
        game.setTournamentProgress(_tournament.tournamentId, 1);
    }

    private void EnterStage(GameData game)
    {
        previousBest = game.GetSpecialEventCurrentHighscore();
        isNewBest = !(mode.kind.isTimed && hasFallen) && LiveEventModeController.IsScoreBetterOrEqual(_tournament.gameMode, score, previousBest);
        if (isWon)
            WinStage(game);
        else if (isNewBest)
            game.SetSpecialEventCurrentHighscore(score);
    }

    private void WinStage(GameData game)
    {
        var prize = SpecialEvent.Win();
        stageReward = prize.ToReward()?.given;
        if (stageReward is PlayerRewardSC coins)
            stageReward = new PlayerRewardSC(Boost(coins.SCAmount));
        if (prize.rewardType == RewardType.REWARD_SKILL)
            game.SetSpecialEventCustomReward(prize);
        if (stageReward != null)
            PlayerReward.GrantAll([stageReward], "SpecialEventReward").ForEach(static chest => ChestHaul.Grant(chest)); // nobody opens one here
    }
}
