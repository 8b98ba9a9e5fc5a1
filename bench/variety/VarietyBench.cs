/*
 * Lists what a range of missions offers and measures how much of it the player has just seen. Run
 * turns every mission into an Entry through Of, beginning five missions early so that the first
 * one listed already has a full past. Share and Overlap then compare each listed entry with those
 * before it. NewGame.Begin must come first, since Of reads the campaign from the running game's
 * data.
 */
using System.Globalization;
using Grimsquad.Content.City;
using Grimsquad.Mapgen;
using Grimsquad.Presentation;

namespace Grimsquad.Bench;

/// <summary>
/// Measures how soon missions repeat themselves. "variety 16-60" lists the objectives, enemies, time and place of each of these missions,
/// and counts how many share them with one of the five missions before.
/// </summary>
internal static class VarietyBench
{
    private const int Memory = 5;

    /// <summary>
    /// The numbers in dead are shares of the mission's enemy weights and add up to about 1.
    /// </summary>
    private sealed record Entry(int number, string place, string time, string[] tasks, Dictionary<EnemyIds, float> dead)
    {
        /// <summary>
        /// Joins neighbours in order: tasks A, B, C give "A, B" and "B, C", and a single task gives
        /// no pair.
        /// </summary>
        public IEnumerable<string> pairs => tasks.Zip(tasks.Skip(1), static (one, next) => $"{one}, {next}");
    }

    public static void Run(string[] args)
    {
        int[] ends = [.. (args.FirstOrDefault() ?? "16-60").Split('-')
            .Select(static number => int.Parse(number, CultureInfo.InvariantCulture))];
        NewGame.Begin(1);
        // For 16-60 this reads missions 11 to 60, 50 entries of which the last 45 are reported.
        // The campaign must therefore have the five missions before the first.
        Entry[] all = [.. Enumerable.Range(ends[0] - Memory, ends[^1] - ends[0] + 1 + Memory).Select(Of)];
        foreach (var one in all.Skip(Memory))
        {
            // Cuts as many characters as the prefix has, so ENEMY_ZOMBIE_PLAIN becomes "plain".
            var dead = one.dead.OrderByDescending(static kind => kind.Value)
                .Select(static kind => $"{kind.Key.ToString()["ENEMY_ZOMBIE_".Length..].ToLowerInvariant()} {kind.Value:0%}");
            Console.WriteLine($"{one.number,4} {one.place,-16}{one.time,-12}{string.Join(", ", one.tasks),-75}{string.Join(", ", dead)}");
        }

        int count = all.Length - Memory;
        // The share of missions for which the test holds. The slice has the five missions before,
        // oldest first, so before[^1] is the last one played.
        double Share(Func<Entry, Entry[], bool> isKnown) =>
            (double)Enumerable.Range(Memory, count).Count(index => isKnown(all[index], all[(index - Memory)..index])) / count;
        // Adds the smaller share of each enemy and averages that over the missions: 70% a and 30%
        // b against 50% a and 50% c have 0.5 in common. Going back further than Memory would leave
        // the array.
        double Overlap(int back) => Enumerable.Range(Memory, count)
            .Average(index => all[index].dead.Sum(kind => Math.Min(kind.Value, all[index - back].dead.GetValueOrDefault(kind.Key))));
        Measure.Print(new
        {
            sameFirstTask = Share(static (one, before) => before.Any(other => other.tasks[0] == one.tasks[0])),
            samePairOfTasks = Share(static (one, before) => one.pairs.Any(pair => before.Any(other => other.pairs.Contains(pair)))),
            taskKnownFromLast = Share(static (one, before) => one.tasks.Where(IsToFight).Any(before[^1].tasks.Contains)),
            sameHourAsLast = Share(static (one, before) => one.time == before[^1].time),
            sameMostFrequentDead = Share(static (one, before) => Most(one) == Most(before[^1])),
            deadInCommonWithLast = Overlap(1),
            deadInCommonWithFifth = Overlap(Memory),
            differentTasks = all.Skip(Memory).SelectMany(static one => one.tasks).Distinct().Count(),
            differentSets = all.Skip(Memory).Select(static one => string.Join(",", one.tasks)).Distinct().Count(),
        });
    }

    /// <summary>
    /// If two kinds have the same share, the first in the dictionary is taken.
    /// </summary>
    private static EnemyIds Most(Entry one) => one.dead.MaxBy(static kind => kind.Value).Key;

    /// <summary>Whether an objective is more than the flight home, with which nearly every mission ends.</summary>
    private static bool IsToFight(string task) => task is not ("LANDING_ZONE" or "LAST_FLIGHT");

    private static Entry Of(int number)
    {
        var game = GameData.Instance;
        var mission = game.getCampaign().GetMission(number);
        string place = Districts.All[Districts.OfChapter(game.getCampaign().GetMissionChapterNumber(number))].name;
        string[] tasks = [.. mission.ObjectivesData.Select(static entry => entry.ObjectiveDataAsset.MainPrefab.name)];
        var time = mission.DayTimeConfig;
        // A hand-made level replaces the place, time and tasks with its own; the enemies still
        // come from the mission's weights.
        if (game.GetHandMadeMission(number) is { } handMade)
        {
            var level = Level.LoadLevelData(handMade.levelFilename);
            (place, time) = (handMade.levelFilename, level.dayTimeConfig);
            tasks = [.. level.entities.Select(entity => level.entityPrefabFilenames[entity.entityId])
                .Where(static name => name.StartsWith("OBJECTIVE_", StringComparison.Ordinal))];
        }
        float all = mission.EasyModeWeights.Sum(static entry => entry.Weight);
        // Night goes before lit lamps, so dusk means lamps without night. Rain is part of the
        // text, so "day" and "day, rain" count as different hours.
        string hour = $"{(time.IsNight ? "night" : time.AreLampsLit ? "dusk" : "day")}{(time.RainType == RainType.None ? "" : ", rain")}";
        // Drops the prefix, which is why IsToFight compares names without it. Weights of one enemy
        // are added up first: 2 and 1 for one kind and 1 for another give 0.75 and 0.25.
        return new(number, place, hour, [.. tasks.Select(static name => name.Replace("OBJECTIVE_", ""))],
            mission.EasyModeWeights.GroupBy(static entry => entry.EnemyId)
                .ToDictionary(static kind => kind.Key, kind => kind.Sum(static entry => entry.Weight) / all));
    }
}
