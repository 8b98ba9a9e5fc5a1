namespace Grimsquad.Devtools;

/// <summary>Where one goes from the menu to play.</summary>
public enum Outing { NextMission, Tournament, SpecialEvent }

/// <summary>What somebody means to do on a day; he also spends what he has earned on more than upgrades.</summary>
/// <param name="next">Where to play, each time he sets out.</param>
/// <param name="films">How many he sits through.</param>
public sealed class DayPlan(Func<Outing> next, int films)
{
    private const int OutingsBetweenErrands = 3;

    private int _films = films, _visits;

    /// <summary>The tournament for the next run, by its place: another one each time, and each day another one first.</summary>
    public int tournament => (int)((Utils.getSystemTimestamp() / Utils.DAY_IN_SECONDS + _visits) % 3);

    public Outing Next() => next();

    /// <summary>Nobody looks through the whole menu each time he comes home.</summary>
    public bool HasErrands() => _visits++ % OutingsBetweenErrands == 0;

    /// <summary>False when he has seen enough.</summary>
    public bool TakeFilm() => _films-- > 0;
}
