/*
 * Starts its own assembly as a child process again and again on one data folder, and judges a run
 * by what the next child finds in the profile. The child plays a horde and reports over its
 * standard output: what it has, when the last wave is reached, and when the run is counted. The
 * parent starts its clock at the last wave and kills the child after a random part of the time
 * that a whole run took. The first two runs are left alone, to create the profile and to learn
 * that time and the usual reward.
 */
using System.Diagnostics;
using System.Globalization;
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Missions;

namespace Grimsquad.Bench;

/// <summary>
/// Kills the game many times, each time at a random moment between a horde's last wave and the menu, and counts how often a run's rewards
/// arrived exactly once. Each process continues with the profile that the one before it left, and first prints what that contains.
/// </summary>
internal static class KillBench
{
    private const string Has = "has ", Over = "over", Counted = "counted";
    private const float Step = 1 / 30f, SettleSeconds = 10;
    private const int Whole = 2, PressEvery = 20;

    public static void Run(string[] args)
    {
        if (args is ["play", var folder])
        {
            Play(folder);
            return;
        }
        // The loop makes one run more than it judges, because the result of a run shows only at
        // the start of the next.
        int kills = args.Length > 0 ? int.Parse(args[0], CultureInfo.InvariantCulture) : 200, once = 0, tooEarly = 0;
        string data = Directory.CreateTempSubdirectory("grimsquad-bench-").FullName;
        List<string> wrong = [];
        int[] before = [], worth = [];
        var (way, wasCounted) = (TimeSpan.Zero, false);
        for (int run = 0; run <= Whole + kills; run++)
        {
            // If a whole run took 8 s from the last wave, a draw of 0.25 kills this one 2 s after
            // it.
            var killAfter = run < Whole ? TimeSpan.MaxValue : way * Random.Shared.NextDouble();
            var (now, took, isCounted) = Start(data, killAfter);
            // This is what the run before this one earned. The first run prints no amounts, and
            // Zip stops at the shorter list, so the gains of runs 0 and 1 are empty and run 2 is
            // the first to show a reward.
            int[] gain = [.. now.Zip(before, static (after, earlier) => after - earlier)];
            if (run < Whole)
                way = took;
            else if (run == Whole)
                worth = gain; // this run wasn't killed
            else if (gain.SequenceEqual(worth))
                once++;
            else if (!wasCounted && Array.TrueForAll(gain, static amount => amount == 0))
                tooEarly++; // killed before the last enemy fell
            else
                wrong.Add($"{string.Join(' ', gain)} in run {run}");
            (before, wasCounted) = (now, isCounted);
        }
        Directory.Delete(data, recursive: true);
        Measure.Print(new { kills, overSeconds = way.TotalSeconds, worth, once, killedBeforeTheEnd = tooEarly, wrong });
    }

    /// <summary>
    /// Runs the game once. Returns what it had at its start, the time from the last wave to the menu, and whether the run was counted.
    /// </summary>
    private static (int[] has, TimeSpan took, bool isCounted) Start(string data, TimeSpan killAfter)
    {
        using var game = Process.Start(new ProcessStartInfo("dotnet",
            ["exec", typeof(KillBench).Assembly.Location, "kills", "play", data]) { RedirectStandardOutput = true })!;
        int[] has = [];
        // Blocks until the last wave or the end of the output, so the clock below doesn't include
        // loading or the earlier waves.
        while (game.StandardOutput.ReadLine() is { } line && line != Over)
            has = line.StartsWith(Has) ? Array.ConvertAll(line[Has.Length..].Split(' '), int.Parse) : has;
        var clock = Stopwatch.StartNew();
        if (killAfter != TimeSpan.MaxValue)
        {
            Thread.Sleep(killAfter);
            game.Kill();
        }
        // Reads what the child wrote before it ended, killed or not. Reading to the end before
        // waiting also keeps a child from blocking on a full pipe.
        bool isCounted = game.StandardOutput.ReadToEnd().Contains(Counted);
        game.WaitForExit();
        return (has, clock.Elapsed, isCounted);
    }

    private static void Play(string folder)
    {
        Log.level = LogLevel.Error;
        // Asked before the game can put its own files there. An empty folder means the first run,
        // which goes straight into a horde and prints no amounts.
        bool isFirst = Directory.GetFileSystemEntries(folder).Length == 0;
        Folders.Use(folder);
        Tables.Register();
        GameScenes.Register();
        Launch.liveEvent = isFirst ? TournamentGameMode.HORDE : null;
        Scenes.Load(SceneNames.First);
        if (!isFirst)
        {
            RunUntil(static () => Scenes.active.name == SceneNames.Menu);
            float arrived = Time.now;
            // The amounts are printed after ten more seconds of game time in the menu, so what is
            // credited in that time still counts for the run before.
            RunUntil(() => Time.now > arrived + SettleSeconds);
            var (game, player) = (GameData.Instance, GameData.Instance.Player);
            Console.WriteLine($"{Has}{player.coins} {player.gems} {player.eventTrophies} {player.keysA} {game.experience.total}");
            EventStart.Play(TournamentGameMode.HORDE);
        }
        RunUntil(static () => LiveEventModeController.Instance?.mode is { IsObjectiveActive: true });
        KillHorde((HordeLiveEvent)LiveEventModeController.Instance!.mode!);
        Console.WriteLine(Counted);
        // Enter is down in one frame of twenty and up in the others, which makes separate presses
        // that lead through the screens to the menu. The pause gives a frame some real time, over
        // which the kills can spread.
        for (int frame = 0; Scenes.active.name != SceneNames.Menu; frame++)
        {
            Input.Set(Key.Enter, frame % PressEvery == 0);
            World.Frame(Step);
            Thread.Sleep(1);
        }
    }

    /// <summary>Kills all enemies until the run is in the profile.</summary>
    private static void KillHorde(HordeLiveEvent horde)
    {
        List<ObjectInfo> infected = [];
        bool isLast = false;
        var player = Fight.leader!;
        player.Get<HealthHandler>()!.SetGodMode(true, "bench");
        while (LiveEventModeController.Instance!.summary == null)
        {
            // Waves count from zero: of ten, the last is 9. isLast is updated only after this
            // test, so the line is printed once, in the first frame of that wave.
            if (!isLast && horde.GetCurrentWave() == horde.GetWavesCount() - 1)
                Console.WriteLine(Over);
            isLast = horde.GetCurrentWave() >= horde.GetWavesCount() - 1;
            // The copy keeps the loop independent of the list, which may change while enemies die.
            foreach (var one in LevelInfo.Instance!.getAliveObjectsInArea(Vector3.Zero, 1000, HealthType.TYPE_HOSTILE, infected).ToArray())
                one.healthHandler!.getHit(new Hit(100000) { from = player });
            World.Frame(Step);
        }
    }

    /// <summary>
    /// Tests the condition before a frame, so none runs if it holds already.
    /// </summary>
    private static void RunUntil(Func<bool> condition)
    {
        while (!condition())
        {
            World.Frame(Step);
            Thread.Sleep(1);
        }
    }
}
