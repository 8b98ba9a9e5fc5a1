using System.Diagnostics;
using Grimsquad.Content.City;
using Grimsquad.Mapgen;

namespace Grimsquad.Bench;

/// <summary>How long it takes until a city of 50 x 50 tiles can be played in: its plan, pieces, walkable surface and merged meshes.</summary>
internal static class CityBench
{
    private const int Cities = 12;
    private static readonly MapGeneratorSettings Settings = new() { MinMapSize = 50, MaxMapSize = 50 };

    public static void Run(string[] args)
    {
        // The first one also models its district's pieces and warms up the program, as when the game has just started.
        double first = Build(0, out _);
        List<double> later = [];
        int meshes = 0;
        for (int seed = 1; seed <= Cities; seed++)
            later.Add(Build(seed, out meshes));
        later.Sort();
        Measure.Print(new { tiles = "50 x 50", firstMs = first, laterMsMedian = later[Cities / 2], laterMsSlowest = later[^1], meshes });
    }

    private static double Build(int seed, out int meshes)
    {
        World.Reset();
        GC.Collect();
        long start = Stopwatch.GetTimestamp();
        _ = new SceneObject("City", city => city.Add<MapGenerator>(generator =>
            generator.order = new MapOrder { seed = seed, settings = Settings, prefabs = Districts.All[seed % Districts.All.Count] }));
        World.Frame(1 / 60f);
        double milliseconds = Stopwatch.GetElapsedTime(start).TotalMilliseconds;

        List<MeshRenderer> renderers = [];
        Scenes.FindAll(renderers);
        meshes = renderers.Count(renderer => renderer.enabled);
        return milliseconds;
    }
}
