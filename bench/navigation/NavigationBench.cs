using System.Diagnostics;
using System.Globalization;

namespace Grimsquad.Bench;

/// <summary>
/// Measures the walkable surface of a generated city: building it, paths, rays, finding the nearest ground, and a crowd that hunts a target.
/// The argument is the city's seed.
/// </summary>
internal static class NavigationBench
{
    public static void Run(string[] args)
    {
        int seed = args.Length > 0 ? int.Parse(args[0], CultureInfo.InvariantCulture) : 1;
        var map = CityGrid.Build(seed);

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
        var work = new CityWork(map, surface, seed);

        Measure.Print(new
        {
            seed,
            map = new { width_m = map.width * map.cell, height_m = map.height * map.cell,
                cell_m = map.cell, blocked_share = map.blockedShare },
            mesh = new { build_ms = Statistics.Median(builds[1..]), polygons = surface.slabCount, kilobytes = memory / 1024 },
            path = Queries.Paths(surface, work.paths),
            nearest = Queries.Nearest(surface, work.points),
            ray = Queries.Rays(surface, work.rays),
            crowd = CrowdRun.RunAll(map, work),
        });
    }
}
