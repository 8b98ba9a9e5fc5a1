using Grimsquad.Missions;
using Grimsquad.Presentation;
using Grimsquad.Progression;
using static Grimsquad.State.TournamentGameMode;

namespace Grimsquad.Content;

/// <summary>The league that a mode's runs count in.</summary>
/// <param name="type">By which the publisher knows it.</param>
/// <param name="key">The kind of key that it gives, as a publisher says it.</param>
/// <param name="scores">From which the rewards of <see cref="Leagues.Runs"/> are given, each in its place.</param>
public sealed record EventLeague(LiveEventType type, string key, params int[] scores)
{
    /// <summary>As it stands in what the publisher says and hears.</summary>
    public string name { get; } = type.ToString();
}

/// <summary>
/// A mode of the live events, with all that goes for it. A new one is its class, a value at the end of <see cref="TournamentGameMode"/>, and an entry
/// here; a new question that modes answer differently is a property.
/// </summary>
/// <param name="option">Its name for whoever starts the game with it.</param>
public sealed class EventMode(TournamentGameMode id, string option)
{
    /// <summary>Those with a league are the week's tournaments, in this order.</summary>
    public static readonly EventMode[] All =
    [
        new(HORDE, "horde")
        {
            mission = Play("EventHorde", static () => EventFights.Horde, "HINT_MODE_HORDE"),
            island = EventIslands.BuildHorde, sign = Icons.Skull, isTimed = true, hasOneTask = false,
            stageGoals = [22000, 21500, 21000, 20500, 20000],
            league = new(LiveEventType.Groupattack, "yellowkey", int.MaxValue, 19000, 15500, 12500, 9000), // the slowest counts as long as it is cleared
            openingId = "HORDE_START_DESCRIPTION", stageOpeningId = "LIVE_EVENT_HORDE_GOAL",
        },
        new(KILLING_FEAST, "feast")
        {
            mission = Play("EventFeast", static () => EventFights.KillingFeast, "HINT_MODE_FEAST"),
            stageMission = Play("EventFeast", static () => EventFights.KillingFeast, "HINT_CORNERS"), // giants leave no hourglass there
            island = EventIslands.BuildFeast, sign = Icons.Skull,
            stageGoals = [90, 95, 100, 105, 105],
            league = new(LiveEventType.GetCarter, "greenkey", 20, 60, 120, 180, 250),
            openingId = "KILLING_FEAST_START_DESCRIPTION", stageOpeningId = "LIVE_EVENT_KILLING_FEAST_GOAL",
        },
        new(CHALLENGE_RUSH, "rush")
        {
            mission = Play("EventRush", static () => EventFights.ChallengeRush, "HINT_MODE_RUSH"),
            island = EventIslands.BuildRush, sign = Icons.Check, hasOneTask = false,
            stageGoals = [80, 85, 90, 100, 110],
            league = new(LiveEventType.Quickattack, "purplekey", 25, 80, 140, 195, 240),
            openingId = "CHALLENGE_RUSH_START_DESCRIPTION", stageOpeningId = "LIVE_EVENT_CHALLENGE_RUSH_GOAL",
        },
        new(GATHER_PRESENTS, "presents")
        {
            mission = Play("EventPresents", static () => EventFights.GatherPresents, "HINT_MODE_GATHER"),
            island = EventIslands.BuildPresents, sign = Icons.Present, hasCarriers = true,
            stageGoals = [12, 13, 14, 15, 16],
            openingId = "GATHER_PRESENTS_STAGE_DESCRIPTION", stageOpeningId = "LIVE_EVENT_KILLING_GIFTS_GOAL",
        },
        new(GATHER_LANTERNS, "lanterns")
        {
            mission = Play("EventLanterns", static () => EventFights.GatherLanterns, "HINT_MODE_GATHER"),
            island = EventIslands.BuildLanterns, sign = Icons.Lantern, hasCarriers = true,
            stageGoals = [12, 13, 14, 15, 16],
            openingId = "GATHER_LANTERNS_STAGE_DESCRIPTION", stageOpeningId = "LIVE_EVENT_GATHER_LANTERNS_GOAL",
        },
    ];

    public TournamentGameMode id { get; } = id;
    public string option { get; } = option;

    /// <summary>Made when it is first played.</summary>
    public required Lazy<Mission> mission { get; init; }

    /// <summary>Played as a stage of the special event, if that is to begin with another hint.</summary>
    public Lazy<Mission>? stageMission { get; init; }

    /// <summary>What one plays for, as a small scene.</summary>
    public required Action<Diorama> island { get; init; }

    /// <summary>Of what counts.</summary>
    public required Sign sign { get; init; }

    /// <summary>The score is the time that it takes, in hundredths of a second: less is better, 0 is none, and whoever falls has none. Otherwise as much counts as one gets done in a given time.</summary>
    public bool isTimed { get; init; }

    /// <summary>One thing is to be done. Otherwise the mode has a list of its own.</summary>
    public bool hasOneTask { get; init; } = true;

    /// <summary>Some of the dead carry what is to be brought. They are pointed at.</summary>
    public bool hasCarriers { get; init; }

    /// <summary>The score that a stage of the special event asks for, by its place.</summary>
    public required int[] stageGoals { get; init; }

    /// <summary>None if it is only played as a stage.</summary>
    public EventLeague? league { get; init; }

    // Its texts, by their ids. An opening says before it begins what is to be done.

    public required string openingId { get; init; }
    public required string stageOpeningId { get; init; }
    public string nameId => $"{id}";
    public string scoreId => $"SCORE_{id}";

    /// <summary>What stands behind a score: "3 lanterns" would be both.</summary>
    public string scoredId => $"SCORED_{id}";
    public string wonId => $"WON_{id}";
    public string lostId => $"LOST_{id}";
    public string missedGoalId => $"LOST_OF_{id}";
    public string stageId => $"SPECIAL_STAGE_{id}";
    public string stageGoalId => $"STAGE_GOAL_{id}";

    /// <summary>On the list of what is to be done, if that is one thing.</summary>
    public string taskId => $"MODE_TASK_{id}";
    public string taskGoalId => $"MODE_GOAL_{id}";

    /// <summary>What its tournament is about, and what counts there.</summary>
    public string tournamentId => $"{id}_DESCRIPTION";
    public string tournamentScoreId => $"EVENT_SCORE_{id}";

    public static EventMode Of(TournamentGameMode tournamentGameMode) =>
        Array.Find(All, mode => mode.id == tournamentGameMode) ?? throw new ArgumentOutOfRangeException(nameof(tournamentGameMode), $"There is no mode {tournamentGameMode} of live events.");

    internal void Check(ContentFaults faults)
    {
        List<string> texts = [nameId, scoreId, scoredId, wonId, lostId, missedGoalId, stageId, stageGoalId, openingId, stageOpeningId, mission.Value.HintId];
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

    /// <summary>Its hour follows from the seed of its city.</summary>
    private static Lazy<Mission> Play(string id, Func<ObjectiveDataAsset> mode, string hint) => new(() =>
        new() { id = id, MissionType = MissionType.LiveEvent, ObjectivesData = [new ObjectiveData(mode())], RandomDayTime = true, DayTimeConfigsToChooseFrom = [.. DayTimes.All], HintId = hint });
}
