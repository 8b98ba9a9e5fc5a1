/*
 * Times path searches, nearest-ground lookups and rays on a finished surface and returns anonymous
 * objects ready for printing. Paths and Rays first turn their raw points into spots through
 * FindEnds, so that lookup isn't part of their times. An untimed pass counts successes and
 * distances, and then Repeat runs the whole set over and over to get the speed.
 */
using System.Diagnostics;

namespace Grimsquad.Bench;

/// <summary>Repeats the same queries to a surface, for a second each.</summary>
internal static class Queries
{
    public static object Paths(Surface surface, (Vector3 from, Vector3 to)[] paths)
    {
        var ends = FindEnds(surface, paths);
        List<Vector3> corners = [];
        int found = 0;
        double length = 0;
        double direct = 0;
        foreach (var (from, to) in ends)
        {
            if (surface.FindPath(from, to, corners) != PathStatus.Complete)
                continue;
            // Lengths and direct distances are summed over complete paths alone, so the two means
            // describe the same set and can be compared.
            found++;
            direct += Vector3.Distance(from.point, to.point);
            for (int i = 1; i < corners.Count; i++)
                length += Vector3.Distance(corners[i - 1], corners[i]);
        }

        List<double> times = new(1 << 20);
        double seconds = Repeat(() =>
        {
            foreach (var (from, to) in ends)
            {
                // Each search is timed by itself, as the percentiles need single values; searches
                // that fail are timed too.
                long start = Stopwatch.GetTimestamp();
                surface.FindPath(from, to, corners);
                times.Add(Stopwatch.GetElapsedTime(start).TotalMicroseconds);
            }
        });
        var sorted = times.Order().ToArray();
        return new
        {
            per_s = Math.Round(times.Count / seconds),
            median_us = sorted[sorted.Length / 2],
            p99_us = sorted[sorted.Length * 99 / 100],
            found_share = (double)found / paths.Length,
            mean_length_m = length / found,
            mean_direct_m = direct / found,
        };
    }

    public static object Nearest(Surface surface, Vector3[] points)
    {
        int found = 0;
        double distance = 0;
        foreach (var point in points)
        {
            if (!surface.TryFind(point, 4, out var spot))
                continue;
            found++;
            distance += Vector3.Distance(point, spot.point);
        }
        int passes = 0;
        double seconds = Repeat(() =>
        {
            passes++;
            foreach (var point in points)
                surface.TryFind(point, 4, out _);
        });
        return new
        {
            per_s = Math.Round(passes * points.Length / seconds),
            found_share = (double)found / points.Length,
            mean_distance_m = distance / found,
        };
    }

    public static object Rays(Surface surface, (Vector3 from, Vector3 to)[] rays)
    {
        var ends = FindEnds(surface, rays);
        int clear = ends.Count(ray => !surface.Raycast(ray.from, ray.to.point, out _));
        int passes = 0;
        double seconds = Repeat(() =>
        {
            passes++;
            foreach (var (from, to) in ends)
                surface.Raycast(from, to.point, out _);
        });
        return new { per_s = Math.Round(passes * rays.Length / seconds), clear_share = (double)clear / rays.Length };
    }

    /// <summary>
    /// Keeps an entry even where a lookup fails, so the array stays as long as the input and the
    /// shares can divide by the input's length.
    /// </summary>
    private static (Spot from, Spot to)[] FindEnds(Surface surface, (Vector3 from, Vector3 to)[] ways) => ways.Select(way =>
    {
        surface.TryFind(way.from, 4, out var from);
        surface.TryFind(way.to, 4, out var to);
        return (from, to);
    }).ToArray();

    /// <summary>
    /// Looks at the clock after whole passes, so at least one runs and the last may go past the
    /// second. Passes of 0.3 s run four times and return about 1.2.
    /// </summary>
    private static double Repeat(Action pass)
    {
        long start = Stopwatch.GetTimestamp();
        do
            pass();
        while (Stopwatch.GetElapsedTime(start).TotalSeconds < 1);
        return Stopwatch.GetElapsedTime(start).TotalSeconds;
    }
}
