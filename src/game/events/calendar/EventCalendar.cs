using Grimsquad.Progression;

namespace Grimsquad.Events;

/// <summary>
/// The schedule of all events. It follows from the game clock alone, in universal time, so it is the same for all players and needs no
/// network. Weeks begin on Monday and count from the first Monday of 1970.
/// </summary>
public static class EventCalendar
{
    public const int WeekLength = 7 * Utils.DAY_IN_SECONDS;

    private const long FirstMonday = 4 * Utils.DAY_IN_SECONDS;

    /// <summary>The number of districts. A tournament moves on to the next one each week.</summary>
    private const int Districts = 4;

    /// <summary>The modes with a league. Each has a tournament in every week.</summary>
    public static readonly TournamentGameMode[] Modes =
        [.. EventMode.All.Where(static mode => mode.league != null).Select(static mode => mode.id)];

    /// <summary>
    /// Returns a mode's number among the tournaments, from 1. It is the tournament's id and decides which kind of key it gives.
    /// </summary>
    public static int NumberOf(TournamentGameMode mode) => Array.IndexOf(Modes, mode) + 1;

    public static int week => WeekOf(Utils.getSystemTimestamp());

    public static int WeekOf(long timestamp) => (int)Math.Floor((timestamp - FirstMonday) / (double)WeekLength);

    /// <summary>Returns the week's Monday, 0:00.</summary>
    public static long StartOf(int week) => FirstMonday + (long)week * WeekLength;

    public static long EndOf(int week) => StartOf(week + 1);

    /// <summary>Returns the mode of a league by the publisher's name; null if there is no such league.</summary>
    public static EventMode? ModeOf(string? league) => Array.Find(EventMode.All, mode => mode.league != null && mode.league.name == league);

    /// <summary>
    /// Returns the tournament that can only be entered by watching a film: none except on Wednesdays, and another one each week.
    /// </summary>
    public static EventMode? ForFilm(long timestamp)
    {
        int week = WeekOf(timestamp);
        return (timestamp - StartOf(week)) / Utils.DAY_IN_SECONDS == 2
            ? EventMode.Of(Modes[(week % Modes.Length + Modes.Length) % Modes.Length]) : null;
    }

    /// <summary>Returns true for the mode of the weekday, and on Sundays for all.</summary>
    public static bool GivesDoubleKeys(TournamentGameMode mode) => GivesDoubleKeys(mode, Utils.getSystemTimestamp());

    public static bool GivesDoubleKeys(TournamentGameMode mode, long timestamp)
    {
        int day = (int)((timestamp - StartOf(WeekOf(timestamp))) / Utils.DAY_IN_SECONDS);
        return Modes.Contains(mode) && (day == 6 || Modes[day % Modes.Length] == mode);
    }

    /// <summary>
    /// Returns the three tournaments of a week. Their cities grow from id and start, so the start lies some seconds before Monday, which
    /// differ from week to week.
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
