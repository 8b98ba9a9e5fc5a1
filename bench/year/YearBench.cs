/*
 * Lives through a simulated player's year in a temporary data folder and prints a table row for
 * each week, then totals. Run reads the player, days and seed, sets up the state that the whole
 * process shares (time zone, folders, preferences, world) and only then creates the Year. It
 * drives that Year up to seven days at a time; each row combines its newest entry with the
 * difference from the previous row's entry.
 */
using System.Diagnostics;
using System.Globalization;

namespace Grimsquad.Bench;

/// <summary>
/// Has a program play for a year, and prints its progress week by week with everything that went wrong. Takes one of three kinds of player,
/// the number of days and a seed: "year keen 90 2". With "rough" at the end, the game is killed every few seconds.
/// </summary>
internal static class YearBench
{
    private static readonly DateTime Begin = new(2027, 1, 2, 0, 0, 0, DateTimeKind.Utc);

    public static void Run(string[] arguments)
    {
        // No arguments at all means the casual player. Otherwise the first word has to be a
        // player's name, so "90 2" alone is refused.
        var habits = arguments is [] ? Habits.Casual : Habits.All.FirstOrDefault(known => known.name == arguments[0])
            ?? throw new ArgumentException($"The players are {string.Join(", ", Habits.All.Select(static known => known.name))}.");
        // Numbers count by their order among the numbers, wherever they stand: "keen rough 90 2"
        // also gives 90 days and seed 2.
        int[] numbers = [.. arguments.Where(static word => int.TryParse(word, CultureInfo.InvariantCulture, out _))
            .Select(static word => int.Parse(word, CultureInfo.InvariantCulture))];
        var (days, seed) = (numbers.Length > 0 ? numbers[0] : 365, numbers.Length > 1 ? numbers[1] : 1);
        bool isRough = arguments.Contains("rough");

        // A place with summer time
        Environment.SetEnvironmentVariable("TZ", "Europe/Berlin");
        // .NET remembers the local time zone once it is read, so without this the new TZ could go
        // unnoticed.
        TimeZoneInfo.ClearCachedData();
        string folder = Directory.CreateTempSubdirectory("grimsquad-year-").FullName;
        Folders.Use(folder);
        Preferences.Reload();
        GameScenes.Register();
        World.Reset();
        Screen.Set(1280, 720);
        var watch = Stopwatch.StartNew();
        using (var year = new Year(habits, Begin, seed, isRough ? 20 : 1) { longestLife = isRough ? 160 : 2000 })
        {
            Console.WriteLine($"{habits.name}, seed {seed}");
            Console.WriteLine(" day mission rank people gear upgrades    coins   gems  coins/week gems/week "
                + "tickets stars division pass ladders    MB");
            YearEntry? last = null;
            int printed = 0;
            // Rounds up to whole weeks: 90 days make (90 + 6) / 7 = 13 rounds, the last with 90 -
            // 84 = 6 days.
            for (int week = 0; week < (days + 6) / 7; week++)
            {
                year.Live(Math.Min(7, days - 7 * week), IsAway);
                // Comes after the 41st week, so only runs of 281 days or more get here.
                if (week == 40)
                    year.TurnClock(TimeSpan.FromDays(-2));
                var now = year.entries[^1];
                // Scales a short last week up to a full one: 600 coins between day 84 and day 90
                // are 600 / (6 / 7) = 700 a week.
                float weeks = (now.day - (last?.day ?? 0)) / 7f;
                Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                    $"{now.day,4}{now.mission,8}{now.rank,5}{now.people,7}{now.gear,5}{now.upgrades,9:0%}{now.coins,9}{now.gems,7}"
                    + $"{(now.allCoins - (last?.allCoins ?? 0)) / weeks,12:0}{(now.allGems - (last?.allGems ?? 0)) / weeks,10:0}"
                    + $"{now.tickets,8}{now.stars,6}{now.division,9}{now.pass,5}{now.ladders,8}{now.memoryMB,6}"));
                // The list of faults keeps growing, so those already printed under earlier rows
                // are skipped.
                foreach (string fault in year.faults.Skip(printed))
                    Console.WriteLine($"     {fault}");
                printed = year.faults.Count;
                last = now;
            }
            Console.WriteLine($"Cards by day: {List(year.cardDays.OrderBy(static card => card.Value))}");
            Console.WriteLine($"Screens: {List(year.screens.OrderByDescending(static screen => screen.Value))}");
            foreach (var mode in year.events.GroupBy(static run => (run.mode, run.ended)))
            {
                double score = mode.Average(static run => run.score);
                Console.WriteLine(FormattableString.Invariant(
                    $"  {mode.Key.mode}, {mode.Key.ended}: {mode.Count()} runs, score {score:0}"));
            }
            foreach (var (source, (times, amount)) in year.sources)
                Console.WriteLine($"  {source}: {times} times, {amount}");
            Console.WriteLine($"{year.faults.Count} faults in {watch.Elapsed.TotalMinutes:0.0} minutes");
        }
        World.Reset();
        Directory.Delete(folder, recursive: true);
    }

    private static string List(IEnumerable<KeyValuePair<string, int>> numbers) =>
        string.Join(", ", numbers.Select(static entry => $"{entry.Key} {entry.Value}"));

    /// <summary>Pauses for a week in spring and all of August.</summary>
    private static bool IsAway(int day) => day is > 100 and <= 107 or > 211 and <= 242;
}
