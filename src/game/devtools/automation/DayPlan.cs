namespace Grimsquad.Devtools;

/// <summary>The ways to play that the menu offers.</summary>
public enum Outing { NextMission, Tournament, SpecialEvent }

/// <summary>A player's plan for a day. With a plan, earnings are also spent on things other than upgrades.</summary>
/// <param name="next">Chooses where to play, before each outing.</param>
/// <param name="films">Number of films to watch.</param>
public sealed class DayPlan(Func<Outing> next, int films)
{
    private const int OutingsBetweenErrands = 3;

    private int _films = films, _visits;

    /// <summary>Index of the tournament for the next run. It changes with each run, and each day begins with another one.</summary>
    public int tournament => (int)((Utils.getSystemTimestamp() / Utils.DAY_IN_SECONDS + _visits) % 3);

    public Outing Next() => next();

    /// <summary>Whether to look through the whole menu, which is done on every third visit.</summary>
    public bool HasErrands() => _visits++ % OutingsBetweenErrands == 0;

    /// <summary>False when enough films have been watched.</summary>
    public bool TakeFilm() => _films-- > 0;
}
