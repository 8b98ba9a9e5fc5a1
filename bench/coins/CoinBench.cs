using System.Diagnostics;
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Missions;
using Grimsquad.Setup;

namespace Grimsquad.Bench;

/// <summary>
/// Measures the coins and gems of 300 enemies killed in ten seconds, and checks that each is counted. The limit is
/// 0.5 ms a frame, without garbage.
/// </summary>
internal static class CoinBench
{
    private const int Dead = 300, Seconds = 10, FramesPerSecond = 60;

    public static void Run(string[] args)
    {
        string folder = Directory.CreateTempSubdirectory("grimsquad-bench-").FullName;
        Folders.Use(folder);
        Log.level = LogLevel.Error;
        Layers.Register();
        Tables.Register();
        LastingObjects.Create();
        while (GameData.Instance.Player == null)
            World.Frame(1f / FramesPerSecond);
        _ = new SceneObject("Level",
            static level => level.Add<LevelController>(
                static running => (running.gameRunning, running.player) = (true, new SceneObject("Player"))));

        Fall(out _, out _); // lets the pools grow to their final size
        long before = GC.GetAllocatedBytesForCurrentThread();
        var times = Fall(out int dropped, out int counted);
        long bytes = GC.GetAllocatedBytesForCurrentThread() - before;
        Array.Sort(times);
        Measure.Print(new
        {
            frames = times.Length, frameMsMedian = times[times.Length / 2], frameMsP90 = times[times.Length * 9 / 10],
            frameMsP99 = times[times.Length * 99 / 100],
            allocatedBytesPerFrame = (float)(bytes - 8 * times.Length - 24) / times.Length, dropped, counted,
        });
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Drops the coins of one enemy about every second frame, and leaves time for the last ones to be collected.</summary>
    private static double[] Fall(out int dropped, out int counted)
    {
        var game = GameData.Instance;
        int before = Count(game.run.tally), fallen = 0;
        dropped = 0;
        var times = new double[(Seconds + 3) * FramesPerSecond];
        for (int frame = 0; frame < times.Length; frame++)
        {
            long start = Stopwatch.GetTimestamp();
            for (; fallen < Math.Min(Dead, frame * Dead / (Seconds * FramesPerSecond)); fallen++)
            {
                var place = new Vector3(fallen % 17 - 8, 1, fallen % 13 - 6);
                dropped += Collectibles.Drop(GameCurrency.COINS, 2, CoinsSources.SOURCE_ENEMY, place);
                if (fallen % 10 == 0)
                    dropped += Collectibles.Drop(GameCurrency.GEMS, 1, CoinsSources.SOURCE_ENEMY, place);
            }
            World.Frame(1f / FramesPerSecond);
            times[frame] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        counted = Count(game.run.tally) - before;
        return times;
    }

    private static int Count(FightTally tally) => tally.CoinsOf(CoinsSources.SOURCE_ENEMY) + tally.gems;
}
