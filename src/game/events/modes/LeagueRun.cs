using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Events;

/// <summary>A mission's run as its league knows it. It can be handed in again with a better score; only what is new in the answer is given then.</summary>
public sealed class LeagueRun(Tournament tournament)
{
    private readonly string _id = Guid.NewGuid().ToString("N");
    private Rewards _given;
    private int _extraCoins;
    private Action _onAnswer = static () => { };

    /// <summary>There is a league for it.</summary>
    public bool counts { get; } = !tournament.isSpecialTournament && EventMode.Of(tournament.gameMode).league != null;

    /// <summary>All that it has brought.</summary>
    public Rewards rewards => _given with { CoinsAmount = _given.CoinsAmount + _extraCoins };

    public bool canDoubleCoins => _extraCoins == 0 && _given.CoinsAmount > 0;

    /// <summary>The answer comes in a later frame, or never: then the run is kept and handed in later.</summary>
    public void HandIn(int score, Action onAnswer, Action onFailed)
    {
        _onAnswer = onAnswer; // whoever fell twice with the same score is served by the first answer
        LeagueRuns.HandIn(new UnsentRun { mode = tournament.gameMode, tournamentId = tournament.tournamentId, score = score, run = _id, given = _given }, all =>
        {
            _given = all;
            _onAnswer();
        }, onFailed);
    }

    /// <summary>Gives the coins once more, once.</summary>
    public void DoubleCoins()
    {
        if (!canDoubleCoins)
            return;
        _extraCoins = _given.CoinsAmount;
        PlayerReward.GrantAll([new PlayerRewardSC(_extraCoins)], $"{tournament.gameMode}Tournament{tournament.tournamentId}");
    }
}
