using Grimsquad.Content;
using Grimsquad.Presentation;
using Grimsquad.Progression;
using static Grimsquad.State.TournamentGameMode;

namespace Grimsquad.Events;

/// <summary>The league that a mode's runs count for.</summary>
/// <param name="type">The league's id in the publisher's data.</param>
/// <param name="key">The kind of key that the league awards, as named in the publisher's data.</param>
/// <param name="scores">The score that each reward in <see cref="Leagues.Runs"/> needs.</param>
public sealed record EventLeague(LiveEventType type, string key, params int[] scores)
{
    /// <summary>The league's name in the publisher's data.</summary>
    public string name { get; } = type.ToString();
}

/// <summary>
/// A mode of the live events, with all that belongs to it. A new mode needs a class, a value at the end of
/// <see cref="TournamentGameMode"/>, an island in <see cref="EventIslands"/>, and an entry here. Differences between modes are properties.
/// </summary>
/// <param name="option">The mode's name on the command line.</param>
public sealed class EventMode(TournamentGameMode id, string option)
{
    /// <summary>The modes that have a league are the week's tournaments, in this order.</summary>
    public static readonly EventMode[] All =
    [
        new(HORDE, "horde")
        {
            mission = Play("EventHorde", static () => EventFights.Horde, "HINT_MODE_HORDE", DayTimes.Dusk), // HordeSky goes on from there
            icon = Icons.Skull, isTimed = true, hasOneTask = false,
            stageGoals = [21000, 20500, 20000, 19500, 19000],
            // The first reward goes to everybody who clears it
            league = new(LiveEventType.Groupattack, "yellowkey", int.MaxValue, 20500, 16500, 14000, 12000),
            openingId = "HORDE_START_DESCRIPTION", stageOpeningId = "LIVE_EVENT_HORDE_GOAL",
        },
        new(KILLING_FEAST, "feast")
        {
            mission = Play("EventFeast", static () => EventFights.KillingFeast, "HINT_MODE_FEAST"),
            stageMission = Play("EventFeast", static () => EventFights.KillingFeast, "HINT_CORNERS"), // giants drop no hourglasses there
            icon = Icons.Skull,
            stageGoals = [90, 95, 100, 105, 105],
            league = new(LiveEventType.GetCarter, "greenkey", 20, 50, 95, 140, 190),
            openingId = "KILLING_FEAST_START_DESCRIPTION", stageOpeningId = "LIVE_EVENT_KILLING_FEAST_GOAL",
        },
        new(CHALLENGE_RUSH, "rush")
        {
            mission = Play("EventRush", static () => EventFights.ChallengeRush, "HINT_MODE_RUSH"),
            icon = Icons.Check, hasOneTask = false,
            stageGoals = [65, 70, 75, 80, 90],
            league = new(LiveEventType.Quickattack, "purplekey", 30, 70, 110, 145, 180),
            openingId = "CHALLENGE_RUSH_START_DESCRIPTION", stageOpeningId = "LIVE_EVENT_CHALLENGE_RUSH_GOAL",
        },
        new(GATHER_PRESENTS, "presents")
        {
            mission = Play("EventPresents", static () => EventFights.GatherPresents, "HINT_MODE_GATHER"),
            icon = Icons.Present, hasCarriers = true,
            stageGoals = [14, 15, 16, 17, 18],
            openingId = "GATHER_PRESENTS_STAGE_DESCRIPTION", stageOpeningId = "LIVE_EVENT_KILLING_GIFTS_GOAL",
        },
        new(GATHER_LANTERNS, "lanterns")
        {
            mission = Play("EventLanterns", static () => EventFights.GatherLanterns, "HINT_MODE_GATHER"),
            icon = Icons.Lantern, hasCarriers = true,
            stageGoals = [14, 15, 16, 17, 18],
            openingId = "GATHER_LANTERNS_STAGE_DESCRIPTION", stageOpeningId = "LIVE_EVENT_GATHER_LANTERNS_GOAL",
        },
    ];

    public TournamentGameMode id { get; } = id;
    public string option { get; } = option;

    /// <summary>Created when the mode is first played.</summary>
    public required Lazy<Mission> mission { get; init; }

    /// <summary>The mission for a stage of the special event; null if it is the same one.</summary>
    public Lazy<Mission>? stageMission { get; init; }

    /// <summary>Icon of what the score counts.</summary>
    public required IconSet icon { get; init; }

    /// <summary>
    /// Whether the score is the time taken, in hundredths of a second: less is better, and 0 means not finished. In other modes, the score
    /// counts what is done within a given time.
    /// </summary>
    public bool isTimed { get; init; }

    /// <summary>Whether the mode has a single task. Others show a list of their own.</summary>
    public bool hasOneTask { get; init; } = true;

    /// <summary>Whether some enemies carry the items to collect. Arrows point at them.</summary>
    public bool hasCarriers { get; init; }

    /// <summary>Goals of the special event's five stages, in order.</summary>
    public required int[] stageGoals { get; init; }

    /// <summary>Null if the mode is only played as a stage of the special event.</summary>
    public EventLeague? league { get; init; }

    // Text ids. The opening texts explain the task before the mode starts.

    public required string openingId { get; init; }
    public required string stageOpeningId { get; init; }
    public string nameId => $"{id}";
    public string scoreId => $"SCORE_{id}";

    /// <summary>The unit after a score, as in "3 lanterns".</summary>
    public string scoredId => $"SCORED_{id}";
    public string wonId => $"WON_{id}";
    public string lostId => $"LOST_{id}";
    public string missedGoalId => $"LOST_OF_{id}";
    public string stageId => $"SPECIAL_STAGE_{id}";
    public string stageGoalId => $"STAGE_GOAL_{id}";

    /// <summary>The single task in the list of objectives.</summary>
    public string taskId => $"MODE_TASK_{id}";
    public string taskGoalId => $"MODE_GOAL_{id}";

    /// <summary>What the tournament is about, and what its score counts.</summary>
    public string tournamentId => $"{id}_DESCRIPTION";
    public string tournamentScoreId => $"EVENT_SCORE_{id}";

    /// <summary>The reward level of a score, from 1; 0 for no reward.</summary>
    public static int LevelOf(TournamentGameMode mode, int score) =>
        score < 1 || Of(mode) is not { league: { } league } played ? 0
            : league.scores.Count(asked => played.isTimed ? score <= asked : score >= asked);

    /// <summary>The lowest score for a reward level.</summary>
    public static int ScoreOf(TournamentGameMode mode, int level) => Of(mode).league!.scores[level - 1];

    public static EventMode Of(TournamentGameMode tournamentGameMode) =>
        Array.Find(All, mode => mode.id == tournamentGameMode) ?? throw new ArgumentOutOfRangeException(nameof(tournamentGameMode),
            $"There is no mode {tournamentGameMode} of live events.");

    internal void Check(ContentFaults faults)
    {
        List<string> texts =
            [nameId, scoreId, scoredId, wonId, lostId, missedGoalId, stageId, stageGoalId, openingId, stageOpeningId, mission.Value.HintId];
        if (hasOneTask)
            texts.AddRange([taskId, taskGoalId]);
        if (league != null)
        {
            texts.AddRange([tournamentId, tournamentScoreId]);
            if (league.scores.Length != Leagues.Runs.Length)
                faults.Add($"The mode {id} has {league.scores.Length} scores for {Leagues.Runs.Length} rewards.");
        }
        texts.ForEach(faults.CheckText);
    }

    /// <param name="time">The time of day at the start. Without one, it follows from the seed of the mission's city.</param>
    private static Lazy<Mission> Play(string id, Func<ObjectiveDataAsset> mode, string hint, DayTimeConfig? time = null) => new(() =>
        new() { id = id, MissionType = MissionType.LiveEvent, ObjectivesData = [new ObjectiveData(mode())], RandomDayTime = true,
            DayTimeConfigsToChooseFrom = time == null ? [.. DayTimes.All] : [time], HintId = hint });
}
