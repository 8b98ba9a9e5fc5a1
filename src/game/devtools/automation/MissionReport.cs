using Grimsquad.Combat;
using Grimsquad.Events;
using Grimsquad.Missions;

namespace Grimsquad.Devtools;

/// <summary>Figures about the mission that is being played.</summary>
/// <param name="mission">Number of the mission, from 1.</param>
/// <param name="result">won, lost or unfinished.</param>
/// <param name="lowestHealth">The player's lowest health, as a share of full health.</param>
/// <param name="hash">Hash of the final state. Equal runs have equal hashes.</param>
public sealed record MissionReport(int mission, string result, float seconds,
    int kills, int objectivesDone, float lowestHealth, string hash)
{
    /// <summary>Number of star conditions that were met.</summary>
    public int stars { get; init; }

    /// <summary>Number of times that the player began to shoot.</summary>
    public int attacks { get; init; }

    /// <summary>Set for live events only.</summary>
    public EventReport? @event { get; init; }

    /// <summary>Null if no mission is being played.</summary>
    public static MissionReport? Take()
    {
        if (GameData.FindLoaded() is not { } game || game.run.mission is not { } mission
            || LevelController.Instance is not { } level)
            return null;
        if (LiveEventModeController.Instance is { mode: { } played } live)
            return new MissionReport(0, live.summary == null ? "unfinished" : live.summary.isWon ? "won" : "lost",
                MathF.Round(game.run.seconds, 2), game.run.tally.kills,
                played.IsObjectiveCompleted ? 1 : 0, LowestHealth(game), Hash(game)) { @event = EventReport.Of(played, live.summary) };
        var summary = level.summary;
        return new MissionReport(
            game.run.number,
            summary == null ? "unfinished" : summary.isWon ? "won" : "lost",
            MathF.Round(summary?.seconds ?? game.run.seconds, 2),
            game.run.tally.kills,
            mission.ObjectivesData.Count(static entry => entry.Objective is { IsObjectiveCompleted: true }),
            LowestHealth(game),
            Hash(game)) { stars = game.run.earnedStars, attacks = game.run.attackButtonUse };
    }

    private static float LowestHealth(GameData game) => MathF.Round(game.run.lowestPlayerHealthPercentage, 2);

    private static string Hash(GameData game)
    {
        var (a, b, c, d) = Chance.state;
        ulong hash = 14695981039346656037;
        Add(a, b, c, d, (uint)game.run.tally.kills, (uint)game.experience.total,
            BitConverter.SingleToUInt32Bits(game.run.seconds));
        if (Fight.leader is { } player)
        {
            var place = player.transform.position;
            Add(BitConverter.SingleToUInt32Bits(place.X), BitConverter.SingleToUInt32Bits(place.Z),
                BitConverter.SingleToUInt32Bits(game.run.finalPlayerHealthPercentage));
        }
        return hash.ToString("x16");

        void Add(params ReadOnlySpan<uint> values)
        {
            foreach (uint value in values)
                hash = (hash ^ value) * 1099511628211;
        }
    }
}

/// <summary>Figures about a live event.</summary>
/// <param name="seconds">Seconds that have passed on the event's own clock.</param>
/// <param name="ended">cleared, time, down or unfinished.</param>
public sealed record EventReport(string mode, int score, float seconds, string ended)
{
    internal static EventReport Of(LiveEventMode mode, EventSummary? summary) => new(
        mode.tournament.gameMode.ToString(),
        mode.GetScore(),
        MathF.Round(mode.secondsPlayed, 2),
        summary == null ? "unfinished" : summary.hasFallen ? "down" : mode is HordeLiveEvent ? "cleared" : "time");
}
