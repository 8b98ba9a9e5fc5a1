/*
 * Plays many games with automatic players and prints tables of how they went. Run puts the plays
 * in a queue and starts threads, each of which feeds a child process of this same program through
 * RunGames. The child runs PlayAll, which reads plays as JSON lines from its input and writes an
 * outcome line for each. PlayOne plays the game frame by frame, while GiantClock and WorstSecond
 * watch it. When all threads have ended, Run sorts the outcomes and prints them by mission or by
 * event.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using System.Text.Json;
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Devtools;
using Grimsquad.Enemies;
using Grimsquad.Events;
using Grimsquad.Services;

namespace Grimsquad.Bench;

/// <summary>
/// Compares programs of several talents in missions. "talents careless,beginner,able 3-30 1-8" plays missions 3 to 30, each with seeds
/// 1 to 8 and with the cards that most players have by then. A file of overrides may follow, to try other settings, and then the
/// number of games to play at once. "talents still,able horde,rush@60 1-8" plays live events: as a player who has come to mission 12, or to
/// the one named.
/// </summary>
internal static class TalentBench
{
    /// <summary>
    /// At 60 frames a second, 20000 frames are about 333 seconds of play; a game that hasn't ended
    /// by then is cut off.
    /// </summary>
    private const int MostFrames = 20000, MissionsBeforeEvents = 12;

    /// <summary>Frames of a mission for the program that never moves: it can't win, so a minute shows enough.</summary>
    private const int FramesOfStill = 4000;

    /// <summary>The first seconds of a mission, which should already be dangerous.</summary>
    private const float EarlySeconds = 30;

    /// <param name="live">The live event that is played, if it isn't the mission itself.</param>
    private sealed record Play(Talent talent, int mission, int seed, TournamentGameMode? live = null);

    /// <param name="giants">Seconds from the first wound of each giant to its death.</param>
    /// <param name="firstHurt">Seconds until the player is hurt for the first time.</param>
    /// <param name="earlyHealth">The lowest health in the first <see cref="EarlySeconds"/>.</param>
    /// <param name="empty">Seconds of a live event in which no enemy was in the picture.</param>
    /// <param name="worstHit">The largest share of his full health that one hit by an ordinary enemy has cost the player.</param>
    /// <param name="worstSecond">The same for all such hits within one second.</param>
    /// <param name="worstBy">Who hit him in that second.</param>
    private sealed record Outcome(Play play, string result, int stars, float lowestHealth, float seconds,
        Dictionary<string, float> hurtBy, bool[] each, int score, int kills, float[] giants, float firstHurt, float earlyHealth,
        float empty, float worstHit, float worstSecond, string worstBy);

    public static void Run(string[] args)
    {
        // RunGames starts the program with this word, so it must be checked before the arguments
        // are read as talents.
        if (args is ["child", ..])
        {
            PlayAll(args.ElementAtOrDefault(1) ?? "");
            return;
        }
        Talent[] talents = [.. (args.ElementAtOrDefault(0) ?? "careless,beginner,able").Split(',')
            .Select(static name => Enum.Parse<Talent>(name, ignoreCase: true))];
        string wanted = args.ElementAtOrDefault(1) ?? "3-30";
        (int mission, TournamentGameMode? live)[] events = ReadEvents(wanted);
        // Numbers can't parse the names of events, so it sees the second argument only if
        // ReadEvents found none. That is decided by the first character: a digit means missions.
        int[] missions = events.Length > 0 ? [] : Numbers(wanted), seeds = Numbers(args.ElementAtOrDefault(2) ?? "1-8");
        string overrides = args.ElementAtOrDefault(3) ?? "";
        int atOnce = int.Parse(args.ElementAtOrDefault(4) ?? "4", CultureInfo.InvariantCulture);

        // Every combination is queued before a thread starts, so an empty queue means that the
        // work is done. The defaults give 28 missions * 8 seeds * 3 talents = 672 plays.
        ConcurrentQueue<Play> left = new(
            from play in missions.Select(static mission => (mission, live: (TournamentGameMode?)null)).Concat(events)
            from seed in seeds from talent in talents select new Play(talent, play.mission, seed, play.live));
        ConcurrentBag<Outcome> played = [];
        // A thread for each child, because it blocks while it waits for the child's answer.
        Thread[] threads = [.. Enumerable.Range(0, atOnce).Select(_ => new Thread(() => RunGames(left, played, overrides)))];
        foreach (var thread in threads)
            thread.Start();
        foreach (var thread in threads)
            thread.Join();

        // The talent isn't part of the sort key, as the tables pick out one talent at a time.
        Outcome[] outcomes = [.. played.OrderBy(static one => (one.play.mission, one.play.seed))]; // they end in any order
        if (events.Length > 0)
        {
            PrintEvents(talents, events, outcomes);
            return;
        }
        Console.WriteLine("talent   mission  won    3 stars      each  lowest health  in 30 s  first hurt  seconds  "
            + "worst hit, second  hurt by");
        foreach (var talent in talents)
        {
            foreach (int mission in missions)
                PrintLine(talent, $"{mission}", outcomes, mission, mission);
            foreach (var (from, to) in ((int, int)[])[(1, 4), (5, 5), (6, 10), (11, 15), (16, 30), (31, 40), (6, 30)])
                PrintLine(talent, $"{from}-{to}", outcomes, from, to);
        }
    }

    /// <summary>Plays one game after the other in a process of its own, as each process has only one world.</summary>
    private static void RunGames(ConcurrentQueue<Play> left, ConcurrentBag<Outcome> outcomes, string overrides)
    {
        // The overrides travel as an argument and are read by the child; an empty string means
        // none.
        var start = new ProcessStartInfo(Environment.ProcessPath!, ["talents", "child", overrides])
            { RedirectStandardInput = true, RedirectStandardOutput = true };
        using var child = Process.Start(start)!;
        // The threads share the queue, so a child with short games simply takes more of them.
        while (left.TryDequeue(out var play))
        {
            child.StandardInput.WriteLine(JsonSerializer.Serialize(play));
            string? line;
            // The game writes to the same output, so an answer is known by its start. This relies
            // on play being the first parameter of Outcome, which puts it first in the JSON. A
            // null line makes the comparison false and ends the loop too.
            do
                line = child.StandardOutput.ReadLine();
            while (line?.StartsWith("{\"play\"", StringComparison.Ordinal) == false); // skips the game's own output
            // The child's output has ended. The play in hand gets no outcome and this thread
            // stops, while the others go on with the queue.
            if (line == null)
            {
                Console.Error.WriteLine($"{play} ended the game.");
                return;
            }
            outcomes.Add(JsonSerializer.Deserialize<Outcome>(line)!);
        }
        // The closed input makes ReadLine return null in the child, which leaves its loop, deletes
        // its folder and exits. Waiting before closing would never end.
        child.StandardInput.Close();
        child.WaitForExit();
    }

    /// <summary>
    /// Prints medians over the games of one talent in a range of missions, both ends included, and
    /// nothing if there are none.
    /// </summary>
    private static void PrintLine(Talent talent, string name, IEnumerable<Outcome> outcomes, int from, int to)
    {
        Outcome[] chosen = [.. outcomes.Where(one => one.play.talent == talent && one.play.mission >= from && one.play.mission <= to)];
        if (chosen.Length == 0)
            return;
        int won = chosen.Count(static one => one.result == "won"), shining = chosen.Count(static one => one is { result: "won", stars: 3 });
        // Counts, star by star, the games after which the player had it, so "8 5 2" means that the
        // third was reached in two games.
        string each = string.Join(" ", Enumerable.Range(0, 3).Select(star => chosen.Count(one => one.each[star])));
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{talent,-9}{name,7}{won,5}/{chosen.Length,-4}{shining,5}{each,14}"
            + $"{Middle(chosen, static one => one.lowestHealth),15:0%}{Middle(chosen, static one => one.earlyHealth),9:0%}"
            + $"{Middle(chosen, static one => one.firstHurt),12:0}{Middle(chosen, static one => one.seconds),9:0}"
            + $"{ListWorst(chosen)}  {ListHurt(chosen)}"));
    }

    private static void PrintEvents(Talent[] talents, (int mission, TournamentGameMode? live)[] events, IEnumerable<Outcome> outcomes)
    {
        Console.WriteLine("talent   event              fell  kills  score: least  middle  most  seconds  empty  lowest health: each  "
            + "giant's seconds  worst hit, second  hurt by");
        foreach (var (mission, live) in events)
        {
            foreach (var talent in talents)
            {
                Outcome[] chosen =
                    [.. outcomes.Where(one => one.play.talent == talent && (one.play.mission, one.play.live) == (mission, live))];
                if (chosen.Length > 0)
                    PrintEvent($"{talent,-9}{live,-15}@{mission,-3}", chosen);
            }
        }
    }

    private static void PrintEvent(string name, Outcome[] chosen)
    {
        // A game also counts as fallen if it was won but health had touched zero on the way.
        int fell = chosen.Count(static one => one.result != "won" || one.lowestHealth <= 0);
        // Lists the lowest health of every game in whole percent, worst first, so that a single
        // bad game stays visible beside the medians.
        string health = string.Join(' ', chosen.Select(static one => one.lowestHealth).Order().Select(static one => $"{one * 100:0}"));
        // The giants' seconds are averaged over the fights of all these games together.
        // DefaultIfEmpty gives 0 where no giant died, as Average throws on an empty sequence.
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name}{fell,3}/{chosen.Length,-4}"
            + $"{Middle(chosen, static one => one.kills),5:0}{chosen.Min(static one => one.score),13}"
            + $"{Middle(chosen, static one => one.score),8:0}{chosen.Max(static one => one.score),6}"
            + $"{Middle(chosen, static one => one.seconds),9:0}{Middle(chosen, static one => one.empty),7:0}  {health}  "
            + $"{chosen.SelectMany(static one => one.giants).DefaultIfEmpty().Average():0}{ListWorst(chosen)}  {ListHurt(chosen)}"));
    }

    /// <summary>
    /// The worst hit and the worst second are maxima over all games and may come from different
    /// ones; the names belong to the second. The callers never pass an empty array, for which MaxBy
    /// would return null.
    /// </summary>
    private static string ListWorst(Outcome[] chosen)
    {
        var worst = chosen.MaxBy(static one => one.worstSecond)!;
        return string.Create(CultureInfo.InvariantCulture,
            $"{chosen.Max(static one => one.worstHit),9:0%}{worst.worstSecond,9:0%} ({worst.worstBy})");
    }

    /// <summary>
    /// Divides by all the games, including those in which that enemy did no harm: 40 in one game of
    /// four is shown as 10. Only the five largest are listed.
    /// </summary>
    private static string ListHurt(Outcome[] chosen) => string.Join(", ", chosen.SelectMany(static one => one.hurtBy)
        .GroupBy(static hurt => hurt.Key, static hurt => hurt.Value)
        .Select(hurt => (hurt.Key, share: hurt.Sum() / chosen.Length)).OrderByDescending(static hurt => hurt.share).Take(5)
        .Select(static hurt => string.Create(CultureInfo.InvariantCulture, $"{hurt.Key} {hurt.share:0}")));

    /// <summary>
    /// With an even number of games this is the upper of the two middle values: of 8 games, the
    /// fifth smallest.
    /// </summary>
    private static double Middle(Outcome[] chosen, Func<Outcome, float> figure) =>
        Statistics.Median([.. chosen.Select(one => (double)figure(one))]);

    /// <summary>Reads a list such as "horde,rush@60". Returns nothing if it names no events.</summary>
    private static (int mission, TournamentGameMode? live)[] ReadEvents(string list) => char.IsDigit(list[0]) ? [] :
    [
        .. from one in list.Split(',') let parts = one.Split('@')
        select (parts.Length > 1 ? int.Parse(parts[1], CultureInfo.InvariantCulture) : MissionsBeforeEvents,
            (TournamentGameMode?)Array.Find(EventMode.All, mode => mode.option == parts[0])!.id),
    ];

    /// <summary>
    /// Reads "1-3,7" as 1, 2, 3, 7. A single number is both the first and the last of its ends, so
    /// its range has one element.
    /// </summary>
    private static int[] Numbers(string list) => [.. list.Split(',').SelectMany(static part =>
    {
        int[] ends = [.. part.Split('-').Select(static number => int.Parse(number, CultureInfo.InvariantCulture))];
        return Enumerable.Range(ends[0], ends[^1] - ends[0] + 1);
    })];

    /// <summary>
    /// The child's side of RunGames: one line in, one line out, until the input closes. The
    /// overrides are read once and hold for all its games.
    /// </summary>
    private static void PlayAll(string overrides)
    {
        string folder = Directory.CreateTempSubdirectory("grimsquad-talents-").FullName;
        GameScenes.Register();
        if (overrides != "")
            Overrides.Read(File.ReadAllText(overrides));
        while (Console.ReadLine() is { } line)
        {
            // The data folder is made anew for a game and deleted after it, so files saved in one
            // game can't reach the next.
            string data = Directory.CreateDirectory(Path.Combine(folder, "data")).FullName;
            Folders.Use(data);
            Console.WriteLine(JsonSerializer.Serialize(PlayOne(JsonSerializer.Deserialize<Play>(line)!)));
            Directory.Delete(data, recursive: true);
        }
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Plays until the player's road has an entry or the frames run out, and gathers figures that
    /// the game's own report doesn't have.
    /// </summary>
    private static Outcome PlayOne(Play play)
    {
        NewGame.BeginMission(play.seed, play.mission, play.live);
        var player = new Autoplayer(talent: play.talent);
        GiantClock giants = new();
        WorstSecond worst = new();
        float firstHurt = 0, earlyHealth = 1, empty = 0;
        // The short limit holds for missions alone; in a live event the still talent gets the full
        // number of frames.
        int most = play is { talent: Talent.Still, live: null } ? FramesOfStill : MostFrames;
        for (int frame = 0; frame < most && player.road.Count == 0; frame++)
        {
            player.Act();
            World.Frame(1 / 60f);
            giants.Look();
            worst.Look();
            // Frames outside a running fight don't count for the figures below, though both
            // watchers have already looked.
            if (Fight.Instance is not { gameRunning: true })
                continue;
            var (seconds, lowest) = (GameData.Instance.run.seconds, GameData.Instance.run.lowestPlayerHealthPercentage);
            // Moves along while health is still full and stops at the first wound. A player who is
            // never hurt gets the length of the whole fight.
            if (lowest >= 1)
                firstHurt = seconds;
            // Keeps the value of the last frame before the limit, so later wounds don't change it.
            if (seconds < EarlySeconds)
                earlyHealth = lowest;
            // Adds up time only while the event's goal is active and not yet reached, so the quiet
            // before and after isn't counted as empty.
            if (LiveEventModeController.Instance is { mode: { IsObjectiveActive: true, IsObjectiveCompleted: false } }
                && !Stragglers.IsAnybodyInPicture(Fight.leader!))
                empty += Time.delta;
        }
        // A game that was cut off has made no report, so one is taken now; its road is empty,
        // which gives no stars and no list of who hurt the player.
        var (report, road) = (player.reports.FirstOrDefault() ?? MissionReport.Take(), player.road.FirstOrDefault());
        return new Outcome(play, report?.result ?? "not begun", road?.stars ?? 0,
            report?.lowestHealth ?? 1, report?.seconds ?? 0, road?.hurtBy ?? [],
            [.. Enumerable.Range(0, 3).Select(star => GameData.Instance.stars.Has(play.mission - 1, star))],
            report?.@event?.score ?? 0, report?.kills ?? 0, [.. giants.fights],
            firstHurt, earlyHealth, empty, worst.hit, worst.lost, worst.by);
    }

    /// <summary>Finds the second in which ordinary enemies cost the player most.</summary>
    private sealed class WorstSecond
    {
        /// <summary>
        /// The hits of the last second, with the time, the share of health and the name of who
        /// struck.
        /// </summary>
        private readonly List<(float at, float lost, string by)> _latest = [];
        private SceneObject? _player;

        public float hit { get; private set; }
        public float lost { get; private set; }
        public string by { get; private set; } = "";

        public void Look()
        {
            // Subscribes once when a leader appears. Without the comparison, Note would be added
            // again every frame and one hit would be counted many times.
            if (Fight.leader is not { } player || player == _player)
                return;
            _player = player;
            player.Get<HealthHandler>()!.wasHit += Note;
        }

        private void Note(in HitReport report)
        {
            // Hits that cost nothing and those by giants are left out; a hit without a source
            // still counts.
            if (report.lost <= 0 || report.hit.from?.Get<HealthHandler>() is { isGiant: true })
                return;
            float share = report.lostShare;
            // Just under a second, so of hits at 60 frames a second one that came 59 frames ago
            // (0.983 s) stays and one 60 frames ago drops out.
            _latest.RemoveAll(static one => one.at < Time.now - 0.99f);
            _latest.Add((Time.now, share, Foe.Of(report.hit).name));
            hit = MathF.Max(hit, share);
            float sum = _latest.Sum(static one => one.lost);
            // The names are replaced together with the sum, so they describe the worst second and
            // not the latest one.
            if (sum > lost)
                (lost, by) = (sum, string.Join(", ", _latest.CountBy(static one => one.by).Select(static one => $"{one.Value} {one.Key}")));
        }
    }

    /// <summary>Measures how long each giant lives from its first wound.</summary>
    private sealed class GiantClock
    {
        /// <summary>
        /// The time of the first wound, by health handler. An entry stays until the fight is over,
        /// even if the giant has left Fury.all by then.
        /// </summary>
        private readonly Dictionary<HealthHandler, float> _wounded = [];

        public List<float> fights { get; } = [];

        public void Look()
        {
            foreach (var giant in Fury.all)
            {
                // TryAdd keeps the first time, though this runs every frame for a giant that is
                // already wounded.
                if (giant.health.hasTakenDamage())
                    _wounded.TryAdd(giant.health, Time.now);
            }
            foreach (var (health, since) in _wounded)
            {
                // A fight ends when the giant is dead or its handler no longer counts as a
                // giant's. Giants still alive at the end of the game add nothing.
                if (health.isGiant && !health.isDead())
                    continue;
                fights.Add(Time.now - since);
                // Removing entries inside the loop is allowed, as Remove doesn't invalidate a
                // Dictionary's enumerator in modern .NET.
                _wounded.Remove(health);
            }
        }
    }
}
