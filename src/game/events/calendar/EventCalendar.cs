using Grimsquad.Content;

namespace Grimsquad.Events;

/// <summary>
/// What is on when. All of it follows from the game clock alone, in universal time, so it is the same for everybody and needs no
/// network. Weeks begin on Monday and count from the first one after 1970 began.
/// </summary>
public static class EventCalendar
{
    public const int WeekLength = 7 * Utils.DAY_IN_SECONDS;

    private const long FirstMonday = 4 * Utils.DAY_IN_SECONDS;

    /// <summary>As many as there are districts: a tournament moves on to the next one each week.</summary>
    private const int Districts = 4;

    /// <summary>The modes that have a league: each is a tournament of every week.</summary>
    public static readonly TournamentGameMode[] Modes = [.. EventMode.All.Where(static mode => mode.league != null).Select(static mode => mode.id)];

    /// <summary>A mode's place among the tournaments, from 1. It is their id, and says which kind of key they give.</summary>
    public static int NumberOf(TournamentGameMode mode) => Array.IndexOf(Modes, mode) + 1;

    public static int week => WeekOf(Utils.getSystemTimestamp());

    public static int WeekOf(long timestamp) => (int)Math.Floor((timestamp - FirstMonday) / (double)WeekLength);

    /// <summary>Its Monday, 0:00.</summary>
    public static long StartOf(int week) => FirstMonday + (long)week * WeekLength;

    public static long EndOf(int week) => StartOf(week + 1);

    /// <summary>The mode of a league, as the publisher calls it; none if there is no such league.</summary>
    public static EventMode? ModeOf(string? league) => Array.Find(EventMode.All, mode => mode.league != null && mode.league.name == league);

    /// <summary>On Wednesdays one of the tournaments is entered for a film, another one each week.</summary>
    public static EventMode? ForFilm(long timestamp)
    {
        int week = WeekOf(timestamp);
        return (timestamp - StartOf(week)) / Utils.DAY_IN_SECONDS == 2 ? EventMode.Of(Modes[(week % Modes.Length + Modes.Length) % Modes.Length]) : null;
    }

    /// <summary>Each weekday one mode gives double keys, and on Sundays all do.</summary>
    public static bool GivesDoubleKeys(TournamentGameMode mode) => GivesDoubleKeys(mode, Utils.getSystemTimestamp());

    public static bool GivesDoubleKeys(TournamentGameMode mode, long timestamp)
    {
        int day = (int)((timestamp - StartOf(WeekOf(timestamp))) / Utils.DAY_IN_SECONDS);
        return Modes.Contains(mode) && (day == 6 || Modes[day % Modes.Length] == mode);
    }

    /// <summary>
    /// The three tournaments of a week. Their cities grow from id and start, so the start lies some seconds before the Monday, others
    /// each week.
    /// </summary>
    public static List<Tournament> TournamentsOf(int week) => [.. Modes.Select(mode => new Tournament
    {
        tournamentId = NumberOf(mode),
        tileOrderValue = NumberOf(mode),
        eventId = week,
        gameMode = mode,
        startTimestamp = StartOf(week) - (Districts - 1) + (week % Districts + Districts) % Districts,
        endTimestamp = EndOf(week),
        tournamentRequirement = new() { PlayerLevelRequirement = true },
        mission = EventMode.Of(mode).mission.Value,
    })];
}
