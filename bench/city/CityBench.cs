using System.Diagnostics;
using System.Globalization;
using Grimsquad.Content.City;
using Grimsquad.Mapgen;

namespace Grimsquad.Bench;

/// <summary>
/// Measures the time until a city of 50 x 50 tiles can be played in: its plan, pieces, walkable surface and merged meshes. With a number as
/// argument, it builds that many ordinary cities instead, and looks for places that can't be reached.
/// </summary>
internal static class CityBench
{
    private const int Cities = 12;
    private const int Places = 5, Boxes = 4;
    private static readonly MapGeneratorSettings Largest = new() { MinMapSize = 50, MaxMapSize = 50 };

    public static void Run(string[] args)
    {
        if (args.Length > 0)
        {
            Check(int.Parse(args[0], CultureInfo.InvariantCulture));
            return;
        }

        // The first city also models its district's pieces and warms up the program, as at the start of the game.
        double first = Time(0, out _);
        List<double> later = [];
        int meshes = 0;
        for (int seed = 1; seed <= Cities; seed++)
            later.Add(Time(seed, out meshes));
        later.Sort();
        Measure.Print(new { tiles = "50 x 50", firstMs = first, laterMsMedian = later[Cities / 2], laterMsSlowest = later[^1], meshes });
    }

    private static void Check(int cities)
    {
        List<string> unreachable = [];
        List<Vector3> path = [];
        for (int seed = 0; seed < cities; seed++)
        {
            var city = Build(seed, new MapGeneratorSettings());
            var places = city.keyPoints.Select(Mapgen.CityPlan.ToWorld)
                .Concat(city.campaignDropBoxes.Select(box => box.transform.position)).ToList();
            if (places.Count != 1 + Places + Boxes
                || places.Exists(place => Navigation.FindPath(places[0], place, path) != PathStatus.Complete))
                unreachable.Add($"seed {seed}");
        }
        Measure.Print(new { cities, placesInEach = Places + Boxes, unreachable });
    }

    private static MapGenerator Build(int seed, MapGeneratorSettings settings)
    {
        World.Reset();
        return MapGenerator.Build(new MapOrder
        {
            seed = seed, settings = settings, prefabs = Districts.Of(seed), objectives = [new MapObjective(Places, false, [])],
            dropBoxes = Boxes,
        });
    }

    private static double Time(int seed, out int meshes)
    {
        World.Reset();
        GC.Collect();
        long start = Stopwatch.GetTimestamp();
        Build(seed, Largest);
        World.Frame(1 / 60f);
        double milliseconds = Stopwatch.GetElapsedTime(start).TotalMilliseconds;

        List<MeshRenderer> renderers = [];
        Scenes.FindAll(renderers);
        meshes = renderers.Count(renderer => renderer.enabled);
        return milliseconds;
    }
}
