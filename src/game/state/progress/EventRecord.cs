namespace Grimsquad.State;

/// <summary>Keeps the player's results in live events, and the leagues and goals reached there.</summary>
public sealed class EventRecord(ProfileStore profile)
{
    public event Action<int>? LeagueReached;
    public event Action<int>? HunterGoalChanged;

    /// <summary>A challenge made progress, a reward was claimed, or the pass was bought.</summary>
    public event Action? PassChanged;

    public int highestLeague => profile.Player.currentLeagues.Values.Append(0).Max();

    /// <summary>The player's results in a tournament; null if there are none.</summary>
    public TournamentProgress? Find(int tournament) => profile.Player.tournamentProgress.Find(kept => kept.tournamentId == tournament);

    /// <summary>The results in a tournament, for a change.</summary>
    public TournamentProgress Edit(int tournament)
    {
        var all = profile.Edit().tournamentProgress;
        if (Find(tournament) is not { } progress)
            all.Add(progress = new TournamentProgress { tournamentId = tournament, leaderboardPosition = -1 });
        return progress;
    }

    public int LeagueIn(TournamentGameMode mode) => profile.Player.currentLeagues.GetValueOrDefault(mode.ToString());

    public void SetLeague(TournamentGameMode mode, int league)
    {
        profile.Edit().currentLeagues[mode.ToString()] = league;
        LeagueReached?.Invoke(league);
    }

    public void SetHunterGoal(int goal)
    {
        profile.Edit().currentHunterGoalIndex = goal;
        HunterGoalChanged?.Invoke(goal);
    }

    public void SetPassVip(bool isVip)
    {
        profile.Edit().BattlePassVip = isVip;
        TellOfPass();
    }

    public void TellOfPass() => PassChanged?.Invoke();
}
