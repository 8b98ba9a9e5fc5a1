/*
 * Holds one ready mission for each mode that can be played. The table is filled once, by Play,
 * when the class is first used; Modes lists its keys and Of looks a mission up.
 */
using Grimsquad.Missions;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Content;

/// <summary>The mission that is played for each mode of the live events.</summary>
public static class EventMissions
{
    private static readonly Dictionary<TournamentGameMode, Mission> Missions = new()
    {
        [TournamentGameMode.HORDE] = Play("EventHorde", EventModes.Horde, DayTimes.Night, "HINT_MODE_HORDE"),
        [TournamentGameMode.KILLING_FEAST] = Play("EventFeast", EventModes.KillingFeast, DayTimes.Dusk, "HINT_MODE_FEAST"),
        [TournamentGameMode.CHALLENGE_RUSH] = Play("EventRush", EventModes.ChallengeRush, DayTimes.Day, "HINT_MODE_RUSH"),
        [TournamentGameMode.GATHER_PRESENTS] = Play("EventPresents", EventModes.GatherPresents, DayTimes.Dusk, "HINT_MODE_GATHER"),
        [TournamentGameMode.GATHER_LANTERNS] = Play("EventLanterns", EventModes.GatherLanterns, DayTimes.Night, "HINT_MODE_GATHER"),
    };

    /// <summary>The modes that can be played.</summary>
    public static IEnumerable<TournamentGameMode> Modes => Missions.Keys;

    /// <summary>
    /// Gives the same shared instance at each call, and throws for a mode that is not in the table.
    /// </summary>
    public static Mission Of(TournamentGameMode mode) => Missions[mode];

    /// <summary>
    /// Wraps the mode as the mission's single objective; the entries differ in id, mode, hour and
    /// hint alone.
    /// </summary>
    private static Mission Play(string id, ObjectiveDataAsset mode, DayTimeConfig time, string hint) =>
        new() { id = id, MissionType = MissionType.LiveEvent, ObjectivesData = [new ObjectiveData(mode)], DayTimeConfig = time, HintId = hint };
}
