using System.Diagnostics;

namespace Grimsquad.Bench;

/// <summary>
/// Measures the walkable surface and a crowd on it. One file contains the map of a city, the other the work to do there. Each
/// line of the work names cells of the map: for paths, for rays, for points to find the surface near, for a target's steps and
/// for the starts of its hunters.
/// </summary>
internal static class NavigationBench
{
    public static void Run(string[] args)
    {
        if (args.Length != 2)
        {
            Console.Error.WriteLine("Say which map and which work: navigation MAP WORK. Both may be packed (.gz).");
            Environment.Exit(2);
        }
        var map = CityGrid.Read(args[0]);
        var work = CityWork.Read(args[1], map.cell);

        var builds = new double[6];
        Surface surface = null!;
        for (int i = 0; i < builds.Length; i++)
        {
            long start = Stopwatch.GetTimestamp();
            surface = new Surface(map.ToBlocks());
            builds[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        long memory = GC.GetTotalMemory(true);
        var another = new Surface(map.ToBlocks());
        memory = GC.GetTotalMemory(true) - memory;
        GC.KeepAlive(another);

        Measure.Print(new
        {
            engine = "Grimsquad slabs 1",
            map = new { width_m = map.width * map.cell, height_m = map.height * map.cell,
                cell_m = map.cell, blocked_share = map.blockedShare },
            mesh = new { build_ms = Statistics.Median(builds[1..]), tile_m = 0, polygons = surface.slabCount, kilobytes = memory / 1024 },
            path = Queries.Paths(surface, work.paths),
            nearest = Queries.Nearest(surface, work.points),
            ray = Queries.Rays(surface, work.rays),
            crowd = CrowdRun.RunAll(map, work),
        });
    }
}
