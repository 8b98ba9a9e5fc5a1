/*
 * Runs one of several tests on campaign levels, picked by the first argument, and prints the
 * object that it returns. Most tests go through Begin, which starts a new game and skips to a
 * level; PlayOnce then lets an Autoplayer play it and calls back after a frame, which is how
 * openings and arrows are measured. The tests for broken files and loading times instead choose a
 * level directly and load the game scene. Levels are indexed from zero here, while missions count
 * from one.
 */
using System.Diagnostics;
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Devtools;
using Grimsquad.Mapgen;
using Grimsquad.Missions;
using Grimsquad.Progression;

namespace Grimsquad.Bench;

/// <summary>
/// Tests the hand-made levels. "play N" has a program play each with N seeds, "damage N" plays N broken files, "corners" lists places where
/// a crowd can trap the player, and "enter" compares their loading time with that of generated cities. "snags N" has the player run against
/// things in missions 2 to 8, from N places each, and counts what stops him. "openings N" counts how often scenery makes way for the view.
/// "arrows N" measures how much the arrow to the first objective turns while a player follows it.
/// </summary>
internal static class LevelBench
{
    /// <summary>
    /// Ten minutes of game time at 60 frames a second, after which an unfinished attempt is given
    /// up.
    /// </summary>
    private const int MostFrames = 36000;

    private static CampaignMissionConfig[] levels => Campaign.HandMade.zones[0].missions;

    public static void Run(string[] args)
    {
        // The second argument is the number of seeds, files or places, and the third the first
        // seed. "corners" and "enter" use neither.
        int count = args.Length > 1 ? int.Parse(args[1]) : 10, first = args.Length > 2 ? int.Parse(args[2]) : 1;
        // Range takes a start and a count: openings cover missions 1 to 5, arrows 2 to 12 and
        // snags 2 to 8. "enter" has no case of its own, so another word or no argument also leads
        // to it.
        Measure.Print(args.FirstOrDefault() switch
        {
            "play" => levels.Select((level, index) => Play(level.levelFilename, index, count, first)).ToArray(),
            "damage" => Damage(count, first),
            "corners" => levels.Select(static (level, index) => FindCorners(level.levelFilename, index)).ToArray(),
            "openings" => Enumerable.Range(1, 5).Select(mission => CountOpenings(mission, count, first)).ToArray(),
            "arrows" => Enumerable.Range(2, 11).Select(mission => FollowArrow(mission, count, first)).ToArray(),
            "snags" => Enumerable.Range(2, 7).Select(mission => FindSnags(mission, count, first)).ToArray(),
            _ => Enter(),
        });
    }

    /// <summary>
    /// An attempt that ran out of frames has filed no report, so one is taken of the mission as it
    /// stands. It then appears in notWon with its seed: the third of the attempts from seed 5 is
    /// listed as 7.
    /// </summary>
    private static object Play(string name, int index, int count, int first)
    {
        List<MissionReport> reports = [];
        for (int seed = first; seed < first + count; seed++)
            reports.Add(PlayOnce(index, seed).reports.FirstOrDefault() ?? MissionReport.Take()!);
        return new
        {
            level = name, played = reports.Count, won = reports.Count(static report => report.result == "won"),
            notWon = reports.Select((report, i) => $"{first + i} {report.result}").Where(static line => !line.EndsWith("won")).ToArray(),
            seconds = reports.Average(static report => report.seconds), kills = reports.Average(static report => report.kills),
        };
    }

    /// <summary>Has a program play a level.</summary>
    /// <param name="look">Runs after each frame, with its number.</param>
    private static Autoplayer PlayOnce(int index, int seed, Action<int>? look = null)
    {
        // Ends with the first report or after MostFrames. The callback also sees the frame in
        // which the report came.
        Begin(index, seed);
        var player = new Autoplayer();
        for (int frame = 0; frame < MostFrames && player.reports.Count == 0; frame++)
        {
            player.Act();
            World.Frame(1 / 60f);
            look?.Invoke(frame);
        }
        return player;
    }

    /// <summary>Starts a new game and plays up to the beginning of a level.</summary>
    private static void Begin(int index, int seed)
    {
        NewGame.Begin(seed);
        var game = GameData.Instance;
        for (int done = 0; done < index; done++)
            game.setLevelAsCompleted(done);
        // The controller of the first level may still be running when the next mission is asked
        // for, so the wait below insists on another one. For index 0 no other level is started,
        // and the one that the new game began is right.
        var before = LevelController.Instance;
        if (index > 0)
            game.startMission(index + 1);
        NewGame.RunUntil(() => LevelController.Instance is { gameRunning: true } level && (level != before || index == 0));
    }

    /// <summary>Begins a level whose pieces keep their names. Merging would take them away.</summary>
    private static void BeginUnmerged(int index)
    {
        // Has to be off before the level is loaded, as the names are needed from its pieces.
        MeshCombine.MergingEnabled = false;
        Begin(index, seed: 1);
    }

    private static object FindCorners(string name, int index)
    {
        BeginUnmerged(index);
        // The height is dropped because Corners adds its own.
        var traps = Corners.Find(Fight.leader!.transform.position with { Y = 0 });
        return new
        {
            level = name,
            traps = traps.Select(static trap => $"{trap.place.X:0.0} {trap.place.Z:0.0}: {trap.ways}, {trap.between}").ToArray(),
        };
    }

    private static object FindSnags(int mission, int tries, int seed)
    {
        BeginUnmerged(mission - 1);
        var (runs, caught) = Snags.Find(tries, seed);
        // Places that don't suit are skipped, so there can be fewer runs than tries. With no runs
        // the share is 0 instead of a division by zero.
        return new { mission, runs, caughtShare = (float)caught.Values.Sum() / Math.Max(1, runs), caught };
    }

    /// <summary>Plays a mission, and returns how often something opened or closed in a minute.</summary>
    private static object CountOpenings(int mission, int count, int first)
    {
        int houses = 0, canopies = 0, frames = 0;
        // The two sets swap roles in each frame: the last frame's set becomes before, and the
        // older one is emptied and filled again.
        HashSet<MeshRenderer> open = [], before = [];
        for (int seed = first; seed < first + count; seed++)
        {
            int bare = 0;
            PlayOnce(mission - 1, seed, _ =>
            {
                frames++;
                (open, before) = (before, open);
                open.Clear();
                foreach (var solid in MeshRenderer.shown)
                {
                    if (solid is { isStatic: true, alpha: < 1 })
                        open.Add(solid);
                }
                // Counts changes in both directions. With A and B open now, and B and C in the
                // frame before, A has opened and C has closed, which adds 2.
                houses += open.Count(solid => !before.Contains(solid)) + before.Count(solid => !open.Contains(solid));
                if (Openings.shown.IsEmpty)
                    return;
                // Only the number is compared, so going from 2 canopies to 5 adds 3.
                int now = Openings.shown[0].canopies.Count;
                canopies += Math.Abs(now - bare);
                bare = now;
            });
        }
        // 3600 frames are a minute at 60 frames a second.
        float minutes = frames / 3600f;
        return new { mission, minutes, houses = houses / minutes, canopies = canopies / minutes };
    }

    /// <summary>Plays a mission, and returns how many degrees the first arrow turns in a minute.</summary>
    private static object FollowArrow(int mission, int count, int first)
    {
        // A look every quarter of a second, 240 in a minute.
        const int LookFrames = 15, LooksPerMinute = 3600 / LookFrames;
        float turned = 0;
        int looks = 0;
        for (int seed = first; seed < first + count; seed++)
        {
            float? before = null;
            PlayOnce(mission - 1, seed, frame =>
            {
                if (frame % LookFrames != 0)
                    return;
                float? heading = Scenes.Find<IndicatePosition>()?.heading;
                // A turn needs a heading in two looks in a row. If the arrow was gone in one of
                // them, the pair adds neither degrees nor time.
                if (heading is { } now && before is { } last)
                    (looks, turned) = (looks + 1, turned + MathF.Abs(Headings.Between(last, now)));
                before = heading;
            });
        }
        // 90 degrees over 480 looks are 2 minutes and 45 degrees a minute.
        return new { mission, minutes = (float)looks / LooksPerMinute, degrees = turned * LooksPerMinute / Math.Max(1, looks) };
    }

    private static object Damage(int count, int seed)
    {
        NewGame.Begin(seed);
        // One generator decides all the damage, so the same seed and count give the same files
        // again.
        var chance = new Generator(seed);
        string file = Path.Combine(NewGame.Folder, $"broken-{seed}");
        int refused = 0, played = 0;
        double slowest = 0;
        for (int i = 0; i < count; i++)
        {
            // Works on a new array, so the damage doesn't reach the loaded one, which serves again
            // when the levels repeat.
            byte[] bytes = [.. Resources.Load<byte[]>(levels[i % levels.Length].levelFilename)!];
            // Overwrites one to four bytes at random places; a byte may by chance get the value
            // that it had.
            for (int hits = chance.Range(1, 5); hits > 0; hits--)
                bytes[chance.Range(0, bytes.Length)] = (byte)chance.Range(0, 256);
            // One file in four is also cut off at a random length, which may be zero.
            if (chance.Range(0, 4) == 0)
                bytes = bytes[..chance.Range(0, bytes.Length)];
            File.WriteAllBytes(file, bytes);
            long start = Stopwatch.GetTimestamp();
            var before = LevelController.Instance;
            GameData.Instance.ChooseLevel(new CampaignMissionConfig { levelFilename = file }, i % levels.Length);
            Scenes.Load(SceneNames.Game);
            for (int frame = 0; frame < 4; frame++)
                World.Frame(1 / 60f);
            slowest = Math.Max(slowest, Stopwatch.GetElapsedTime(start).TotalSeconds);
            // No controller means that the file was refused. A new one that runs and has an
            // objective counts as played. Whatever lies between is half loaded, and its file is
            // kept under its own name, since the next round overwrites the shared one.
            var level = LevelController.Instance;
            if (level == null)
                refused++;
            else if (level != before && level.gameRunning && MissionController.Instance!.GetCurrentObjective() != null)
                played++;
            else
                File.Copy(file, $"{file}-{i}-half", overwrite: true);
        }
        return new { files = count, refused, played, half = count - refused - played, slowestSeconds = slowest };
    }

    private static object Enter()
    {
        NewGame.Begin(1);
        Launch.seed = null; // generated missions then lie in their chapter's district, as for players
        List<(double wait, double work)> authored = [], generated = [];
        // Both kinds take turns, so that warming up and other changes during the process affect
        // them alike.
        for (int i = 0; i < 15; i++)
        {
            var game = GameData.Instance;
            game.ChooseLevel(levels[i % levels.Length], i % levels.Length);
            authored.Add(TimeEntry());
            game.ChooseMission(i % levels.Length, game.getCampaign().getDefinedMission(i % levels.Length + 1));
            generated.Add(TimeEntry());
        }
        return new { authored = Medians(authored), generated = Medians(generated) };

        static object Medians(List<(double wait, double work)> times) => new
        {
            msMedian = Statistics.Median([.. times.Select(static time => time.wait)]),
            processorMsMedian = Statistics.Median([.. times.Select(static time => time.work)]),
        };
    }

    /// <summary>
    /// Returns the time that passed and the processor time of the whole process. The second can be
    /// the greater if several threads work at once. The first three frames are included, so work
    /// put off until then counts too.
    /// </summary>
    private static (double wait, double work) TimeEntry()
    {
        long start = Stopwatch.GetTimestamp();
        var work = Environment.CpuUsage.TotalTime;
        Scenes.Load(SceneNames.Game);
        for (int frame = 0; frame < 3; frame++)
            World.Frame(1 / 60f);
        return (Stopwatch.GetElapsedTime(start).TotalMilliseconds, (Environment.CpuUsage.TotalTime - work).TotalMilliseconds);
    }
}
