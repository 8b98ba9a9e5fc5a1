using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using System.Text.Json;
using Grimsquad.Devtools;
using Grimsquad.Services;

namespace Grimsquad.Bench;

/// <summary>
/// How programs of several talents do in the missions: "talents careless,beginner,able 3-30 1-8" plays those missions, each with seeds 1 to 8
/// and with the cards that most have by then. A file of overrides may follow, to try other settings, and then how many to play at once.
/// </summary>
internal static class TalentBench
{
    private const int MostFrames = 20000;

    private sealed record Play(Talent talent, int mission, int seed);

    private sealed record Outcome(Play play, string result, int stars, float lowestHealth, float seconds, Dictionary<string, float> hurtBy, bool[] each);

    public static void Run(string[] args)
    {
        if (args is ["child", ..])
        {
            PlayAll(args.ElementAtOrDefault(1) ?? "");
            return;
        }
        Talent[] talents = [.. (args.ElementAtOrDefault(0) ?? "careless,beginner,able").Split(',').Select(static name => Enum.Parse<Talent>(name, ignoreCase: true))];
        int[] missions = Numbers(args.ElementAtOrDefault(1) ?? "3-30"), seeds = Numbers(args.ElementAtOrDefault(2) ?? "1-8");
        string overrides = args.ElementAtOrDefault(3) ?? "";
        int atOnce = int.Parse(args.ElementAtOrDefault(4) ?? "4", CultureInfo.InvariantCulture);

        ConcurrentQueue<Play> left = new(from mission in missions from seed in seeds from talent in talents select new Play(talent, mission, seed));
        ConcurrentBag<Outcome> outcomes = [];
        Thread[] hands = [.. Enumerable.Range(0, atOnce).Select(_ => new Thread(() => Feed(left, outcomes, overrides)))];
        foreach (var hand in hands)
            hand.Start();
        foreach (var hand in hands)
            hand.Join();

        Console.WriteLine("talent   mission  won    3 stars      each  lowest health  seconds  hurt by");
        foreach (var talent in talents)
        {
            foreach (int mission in missions)
                Tell(talent, $"{mission}", outcomes, mission, mission);
            foreach (var (from, to) in ((int, int)[])[(1, 4), (5, 5), (6, 10), (11, 15), (16, 30), (6, 30)])
                Tell(talent, $"{from}-{to}", outcomes, from, to);
        }
    }

    /// <summary>A game at a time in a process of its own: each has one world.</summary>
    private static void Feed(ConcurrentQueue<Play> left, ConcurrentBag<Outcome> outcomes, string overrides)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!, ["talents", "child", overrides]) { RedirectStandardInput = true, RedirectStandardOutput = true };
        using var child = Process.Start(start)!;
        while (left.TryDequeue(out var play))
        {
            child.StandardInput.WriteLine(JsonSerializer.Serialize(play));
            string? line;
            do
                line = child.StandardOutput.ReadLine();
            while (line?.StartsWith("{\"play\"", StringComparison.Ordinal) == false); // the game may have something to say as well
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

    private static void Tell(Talent talent, string name, IEnumerable<Outcome> outcomes, int from, int to)
    {
        Outcome[] told = [.. outcomes.Where(one => one.play.talent == talent && one.play.mission >= from && one.play.mission <= to)];
        if (told.Length == 0)
            return;
        int won = told.Count(static one => one.result == "won"), shining = told.Count(static one => one is { result: "won", stars: 3 });
        string each = string.Join(" ", Enumerable.Range(0, 3).Select(star => told.Count(one => one.each[star])));
        var hurtBy = told.SelectMany(static one => one.hurtBy).GroupBy(static hurt => hurt.Key, static hurt => hurt.Value)
            .Select(hurt => (hurt.Key, share: hurt.Sum() / told.Length)).OrderByDescending(static hurt => hurt.share).Take(5);
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{talent,-9}{name,7}{won,5}/{told.Length,-4}{shining,5}{each,14}{Middle(told, static one => one.lowestHealth),15:0%}{Middle(told, static one => one.seconds),9:0}  {string.Join(", ", hurtBy.Select(static hurt => string.Create(CultureInfo.InvariantCulture, $"{hurt.Key} {hurt.share:0}")))}"));
    }

    private static double Middle(Outcome[] told, Func<Outcome, float> figure) => Statistics.Median([.. told.Select(one => (double)figure(one))]);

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
        return new Outcome(play, report?.result ?? "not begun", road?.stars ?? 0, report?.lowestHealth ?? 1, report?.seconds ?? 0, road?.hurtBy ?? [],
            [.. Enumerable.Range(0, 3).Select(star => GameData.Instance.isMissionStarObtained(play.mission - 1, star))]);
    }
}
