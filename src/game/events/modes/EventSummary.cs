using Grimsquad.Missions;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Events;

/// <summary>The results of a live event's mission. The league's rewards are added when it answers.</summary>
public sealed class EventSummary : RunSummary
{
    private readonly GameData _game;
    private readonly Tournament _tournament;
    private readonly LeagueRun _run;
    private bool _isGivenUp;

    /// <param name="isWon">Whether the run counts for its league, or the stage is won.</param>
    private EventSummary(GameData game, LiveEventMode mode, LeagueRun run, bool isWon, bool hasFallen)
        : base(game, isWon)
    {
        (_game, this.mode, this.hasFallen, _tournament, _run) = (game, mode, hasFallen, mode.tournament, run);
        (rank, rankExperience) = run.rankBefore;
        score = mode.GetScore();
    }

    public LiveEventMode mode { get; }

    /// <summary>True if the player's death ended the run.</summary>
    public bool hasFallen { get; }

    /// <summary>
    /// True if experience and kills were counted. A lost run of a tournament counts only for the battle pass, once it is given up.
    /// </summary>
    public bool isEntered => isWon || _tournament.isSpecialTournament;

    /// <summary>Grants the game's own rewards for the run in one save, and submits it to its league.</summary>
    public static EventSummary Settle(LiveEventMode mode, LeagueRun run, bool isWon, bool hasFallen)
    {
        var summary = new EventSummary(GameData.Instance, mode, run, isWon, hasFallen);
        summary.Enter();
        return summary;
    }

    /// <summary>Gives a lost run up. Further calls do nothing.</summary>
    public void GiveUp()
    {
        if (_isGivenUp)
            return;
        _isGivenUp = true;
        if (!isEntered)
            BattlePassManager.MissionResultsScreenDataProcessing(success: false);
    }

    public int score { get; }

    /// <summary>The best score before this run; 0 if there was none.</summary>
    public int previousBest => _run.previousBest;
    public bool isNewBest { get; private set; }

    /// <summary>The reward of a stage that was won.</summary>
    public PlayerReward? stageReward { get; private set; }

    /// <summary>Null until the league has answered. Includes the rewards from before a revive.</summary>
    public Rewards? rewards { get; private set; }

    /// <summary>True if the league can't be reached. The run is kept and submitted later.</summary>
    public bool isLeagueOut { get; private set; }

    /// <summary>True if a league counts the run.</summary>
    public bool hasLeague => isWon && _run.counts;

    /// <summary>Submits the run, or tries again.</summary>
    public void AskLeague()
    {
        isLeagueOut = false;
        _run.HandIn(score, () =>
        {
            rewards = _run.rewards;
            Debug.LogInfo($"gotRewards {_run.rewards.xpLevel}");
            League.Ask();
        }, () => isLeagueOut = true);
    }

    public bool canDoubleCoins => rewards != null && _run.canDoubleCoins;

    /// <summary>Grants the coins a second time, once in a run.</summary>
    public void DoubleCoins()
    {
        _run.DoubleCoins();
        rewards = _run.rewards;
    }

    private void Enter()
    {
        if (_tournament.isSpecialTournament)
            EnterStage();
        else if (hasLeague)
            EnterRun();
        if (isEntered)
        {
            experience = _run.PayExperience(_game.run.experience);
            BattlePassManager.MissionResultsScreenDataProcessing(isWon);
        }
        _game.savePlayerData(isSync: true);
        if (hasLeague)
            AskLeague();
        if (!_tournament.isSpecialTournament)
            AnalyzeManager.inst?.OnCompleteTournament($"{_tournament.gameMode}_{_tournament.tournamentId}");
    }

    private void EnterRun()
    {
        isNewBest = LiveEventModeController.IsScoreBetter(_tournament.gameMode, score, previousBest);
        if (isNewBest)
            _game.events.Edit(_tournament.tournamentId).highscore = score;
        _game.events.Edit(_tournament.tournamentId).progress = 1;
    }

    private void EnterStage()
    {
        isNewBest = score > 0 && !(mode.kind.isTimed && hasFallen)
            && LiveEventModeController.IsScoreBetterOrEqual(_tournament.gameMode, score, previousBest);
        if (isWon)
            WinStage();
        else if (isNewBest)
            _game.EditPlayer().currentSpecialEventScore = score;
    }

    private void WinStage()
    {
        SpecialEvent.Win();
        var prize = mode.stageReward!;
        stageReward = prize.ToReward()?.given;
        if (stageReward is PlayerRewardSC coins)
            stageReward = new PlayerRewardSC(ShopSubscription.Boost(coins.SCAmount));
        if (prize.rewardType == RewardType.REWARD_SKILL)
            _game.run.specialEventCustomReward = prize;
        if (stageReward != null)
            // no screen opens them here.
            PlayerReward.GrantAll([stageReward], "SpecialEventReward").ForEach(static chest => ChestHaul.Grant(chest));
    }
}
