using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Events;

/// <summary>A run as its league knows it. It can be submitted again with a better score, and then only the difference is granted.</summary>
public sealed class LeagueRun(Tournament tournament)
{
    private readonly string _id = Guid.NewGuid().ToString("N");
    private Rewards _given;
    private int _extraCoins, _experienceEarned, _experiencePaid;
    private Action _onAnswer = static () => { };

    /// <summary>True if there is a league for it.</summary>
    public bool counts { get; } = !tournament.isSpecialTournament && EventMode.Of(tournament.gameMode).league != null;

    /// <summary>The player's best score before the run, also after a revive; 0 if there was none.</summary>
    public int previousBest { get; } = tournament.isSpecialTournament ? GameData.Instance.Player.currentSpecialEventScore
        : Math.Max(0, GameData.Instance.getTournamentHighScore(tournament.tournamentId));

    /// <summary>The player's rank and its experience before the run, also after a revive.</summary>
    public (int rank, int experience) rankBefore { get; } = (GameData.Instance.Player.level, GameData.Instance.Player.xpRest);

    /// <summary>All rewards of the run.</summary>
    public Rewards rewards => _given with { CoinsAmount = _given.CoinsAmount + _extraCoins };

    public bool canDoubleCoins => _extraCoins == 0 && _given.CoinsAmount > 0;

    /// <summary>Submits the run. The answer comes in a later frame, or never: then the run is kept and submitted later.</summary>
    public void HandIn(int score, Action onAnswer, Action onFailed)
    {
        _onAnswer = onAnswer; // if the player died twice with the same score, the first answer serves both
        var run = new UnsentRun { mode = tournament.gameMode, tournamentId = tournament.tournamentId,
            score = score, run = _id, given = _given };
        LeagueRuns.HandIn(run, all =>
        {
            _given = all;
            _onAnswer();
        }, onFailed);
    }

    /// <summary>Grants the run's experience with the subscription's boost. After a revive, only what has come since then is added.</summary>
    /// <returns>All that was granted for the run.</returns>
    public int PayExperience(int earned)
    {
        int more = ShopSubscription.Boost(earned - _experienceEarned);
        GameData.Instance.experience.Add(more);
        _experienceEarned = earned;
        return _experiencePaid += more;
    }

    /// <summary>Grants the coins a second time, once.</summary>
    public void DoubleCoins()
    {
        if (!canDoubleCoins)
            return;
        _extraCoins = _given.CoinsAmount;
        PlayerReward.GrantAll([new PlayerRewardSC(_extraCoins)], $"{tournament.gameMode}Tournament{tournament.tournamentId}");
    }
}
