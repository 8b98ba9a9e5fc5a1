using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using System.Text.Json;
using Grimsquad.Devtools;
using Grimsquad.Services;

namespace Grimsquad.Bench;

/// <summary>
/// Compares programs of several talents in missions. "talents careless,beginner,able 3-30 1-8" plays missions 3 to 30, each with seeds
/// 1 to 8 and with the cards that most players have by then. A file of overrides may follow, to try other settings, and then the
/// number of games to play at once.
/// </summary>
internal static class TalentBench
{
    private const int MostFrames = 20000;

    private sealed record Play(Talent talent, int mission, int seed);

    private sealed record Outcome(Play play, string result, int stars, float lowestHealth, float seconds,
        Dictionary<string, float> hurtBy, bool[] each);

    public static void Run(string[] args)
    {
        if (args is ["child", ..])
        {
            PlayAll(args.ElementAtOrDefault(1) ?? "");
            return;
        }
        Talent[] talents = [.. (args.ElementAtOrDefault(0) ?? "careless,beginner,able").Split(',')
            .Select(static name => Enum.Parse<Talent>(name, ignoreCase: true))];
        int[] missions = Numbers(args.ElementAtOrDefault(1) ?? "3-30"), seeds = Numbers(args.ElementAtOrDefault(2) ?? "1-8");
        string overrides = args.ElementAtOrDefault(3) ?? "";
        int atOnce = int.Parse(args.ElementAtOrDefault(4) ?? "4", CultureInfo.InvariantCulture);

        ConcurrentQueue<Play> left =
            new(from mission in missions from seed in seeds from talent in talents select new Play(talent, mission, seed));
        ConcurrentBag<Outcome> outcomes = [];
        Thread[] threads = [.. Enumerable.Range(0, atOnce).Select(_ => new Thread(() => RunGames(left, outcomes, overrides)))];
        foreach (var thread in threads)
            thread.Start();
        foreach (var thread in threads)
            thread.Join();

        Console.WriteLine("talent   mission  won    3 stars      each  lowest health  seconds  hurt by");
        foreach (var talent in talents)
        {
            foreach (int mission in missions)
                PrintLine(talent, $"{mission}", outcomes, mission, mission);
            foreach (var (from, to) in ((int, int)[])[(1, 4), (5, 5), (6, 10), (11, 15), (16, 30), (6, 30)])
                PrintLine(talent, $"{from}-{to}", outcomes, from, to);
        }
    }

    /// <summary>Plays one game after the other in a process of its own, as each process has only one world.</summary>
    private static void RunGames(ConcurrentQueue<Play> left, ConcurrentBag<Outcome> outcomes, string overrides)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!, ["talents", "child", overrides])
            { RedirectStandardInput = true, RedirectStandardOutput = true };
        using var child = Process.Start(start)!;
        while (left.TryDequeue(out var play))
        {
            child.StandardInput.WriteLine(JsonSerializer.Serialize(play));
            string? line;
            do
                line = child.StandardOutput.ReadLine();
            while (line?.StartsWith("{\"play\"", StringComparison.Ordinal) == false); // skips the game's own output
            if (line == null)
            {
                Console.Error.WriteLine($"{play} ended the game.");
                return;
            }
            outcomes.Add(JsonSerializer.Deserialize<Outcome>(line)!);
        }
        child.StandardInput.Close();
        child.WaitForExit();
    }

    private static void PrintLine(Talent talent, string name, IEnumerable<Outcome> outcomes, int from, int to)
    {
        Outcome[] chosen = [.. outcomes.Where(one => one.play.talent == talent && one.play.mission >= from && one.play.mission <= to)];
        if (chosen.Length == 0)
            return;
        int won = chosen.Count(static one => one.result == "won"), shining = chosen.Count(static one => one is { result: "won", stars: 3 });
        string each = string.Join(" ", Enumerable.Range(0, 3).Select(star => chosen.Count(one => one.each[star])));
        var hurtBy = chosen.SelectMany(static one => one.hurtBy).GroupBy(static hurt => hurt.Key, static hurt => hurt.Value)
            .Select(hurt => (hurt.Key, share: hurt.Sum() / chosen.Length)).OrderByDescending(static hurt => hurt.share).Take(5)
            .Select(static hurt => string.Create(CultureInfo.InvariantCulture, $"{hurt.Key} {hurt.share:0}"));
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{talent,-9}{name,7}{won,5}/{chosen.Length,-4}{shining,5}{each,14}"
            + $"{Middle(chosen, static one => one.lowestHealth),15:0%}{Middle(chosen, static one => one.seconds),9:0}  {string.Join(", ", hurtBy)}"));
    }

    private static double Middle(Outcome[] chosen, Func<Outcome, float> figure) =>
        Statistics.Median([.. chosen.Select(one => (double)figure(one))]);

    private static int[] Numbers(string list) => [.. list.Split(',').SelectMany(static part =>
    {
        int[] ends = [.. part.Split('-').Select(static number => int.Parse(number, CultureInfo.InvariantCulture))];
        return Enumerable.Range(ends[0], ends[^1] - ends[0] + 1);
    })];

    private static void PlayAll(string overrides)
    {
        string folder = Directory.CreateTempSubdirectory("grimsquad-talents-").FullName;
        GameScenes.Register();
        Overrides.LoadShipped();
        while (Console.ReadLine() is { } line)
        {
            string data = Directory.CreateDirectory(Path.Combine(folder, "data")).FullName;
            if (overrides != "")
                File.Copy(overrides, Path.Combine(data, "overrides.json"));
            Folders.Use(data);
            Console.WriteLine(JsonSerializer.Serialize(PlayOne(JsonSerializer.Deserialize<Play>(line)!)));
            Directory.Delete(data, recursive: true);
        }
        Directory.Delete(folder, recursive: true);
    }

    private static Outcome PlayOne(Play play)
    {
        World.Reset();
        Preferences.Reload();
        Screen.Set(1280, 720);
        (Launch.seed, Launch.count) = (play.seed, play.mission);
        Chance.Seed(play.seed);
        Chance.Sparkle.Seed(play.seed);
        Scenes.Load("Mission");
        var player = new Autoplayer(talent: play.talent);
        for (int frame = 0; frame < MostFrames && player.road.Count == 0; frame++)
        {
            player.Act();
            World.Frame(1 / 60f);
        }
        var (report, road) = (player.reports.FirstOrDefault() ?? MissionReport.Take(), player.road.FirstOrDefault());
        return new Outcome(play, report?.result ?? "not begun", road?.stars ?? 0,
            report?.lowestHealth ?? 1, report?.seconds ?? 0, road?.hurtBy ?? [],
            [.. Enumerable.Range(0, 3).Select(star => GameData.Instance.isMissionStarObtained(play.mission - 1, star))]);
    }
}
