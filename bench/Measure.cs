using System.Diagnostics;
using System.Text.Json;

namespace Grimsquad.Bench;

/// <summary>Times an action over many runs, and prints results.</summary>
internal static class Measure
{
    private static readonly JsonSerializerOptions Format = new() { WriteIndented = true };

    /// <summary>Milliseconds of a run (median and 99th percentile), and the bytes that it allocates.</summary>
    public static (double median, double p99, long bytesPerRun) Time(int runs, Action action)
    {
        for (int i = 0; i < Math.Min(runs, 200); i++)
            action();
        var milliseconds = new double[runs];
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < runs; i++)
        {
            long start = Stopwatch.GetTimestamp();
            action();
            milliseconds[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        Array.Sort(milliseconds);
        return (milliseconds[runs / 2], milliseconds[runs * 99 / 100], bytes / runs);
    }

    /// <summary>Prints an anonymous object as JSON.</summary>
    public static void Print(object figures) => Console.WriteLine(JsonSerializer.Serialize(figures, Format));
}
