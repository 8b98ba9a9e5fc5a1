/*
 * Keeps one mission of type LiveEvent for each listed tournament mode, differing in id and light,
 * and hands it out by mode.
 */
using Grimsquad.Progression;

namespace Grimsquad.Content;

/// <summary>The mission that is played for each mode of the live events.</summary>
public static class EventMissions
{
    /// <summary>
    /// The missions are created once and shared, so a change to a returned mission is still there
    /// at the next call.
    /// </summary>
    private static readonly Dictionary<TournamentGameMode, Mission> Missions = new()
    {
        [TournamentGameMode.HORDE] = new() { id = "EventHorde", MissionType = MissionType.LiveEvent, DayTimeConfig = DayTimes.Night },
        [TournamentGameMode.KILLING_FEAST] = new() { id = "EventFeast", MissionType = MissionType.LiveEvent, DayTimeConfig = DayTimes.Dusk },
        [TournamentGameMode.CHALLENGE_RUSH] = new() { id = "EventRush", MissionType = MissionType.LiveEvent, DayTimeConfig = DayTimes.Day },
        [TournamentGameMode.GATHER_PRESENTS] = new() { id = "EventPresents", MissionType = MissionType.LiveEvent, DayTimeConfig = DayTimes.Dusk },
        [TournamentGameMode.GATHER_LANTERNS] = new() { id = "EventLanterns", MissionType = MissionType.LiveEvent, DayTimeConfig = DayTimes.Night },
    };

    /// <summary>
    /// Throws KeyNotFoundException for a mode without an entry, so a new mode needs its mission
    /// above first.
    /// </summary>
    public static Mission Of(TournamentGameMode mode) => Missions[mode];
}
