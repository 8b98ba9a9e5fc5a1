/*
 * Finds the processor's core count and frequency at the first use of Info and keeps them for the
 * rest of the run, even a frequency of 0. The highest frequency of the cores is tried first, then
 * the current one, and the first result above 0 counts. A source that is missing or refuses access
 * only leads to the next.
 */
using System.Globalization;

namespace Grimsquad.State;

/// <summary>What is known of the device's processor.</summary>
public static class CPUInfo
{
    private const string SystemFolder = "/sys/devices/system/cpu";

    public sealed record InfoData(int CPUCount, long CPUFreqHz);

    private static InfoData? info;

    public static InfoData Info => info ??= new InfoData(Environment.ProcessorCount, ReadFrequency());

    /// <summary>In hertz; 0 where the system doesn't tell, or lets nobody look.</summary>
    private static long ReadFrequency()
    {
        foreach (var read in (ReadOnlySpan<Func<long>>)[ReadHighestFrequency, ReadCurrentFrequency])
        {
            try
            {
                if (read() is > 0 and var hertz)
                    return hertz;
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                Debug.LogInfo($"The processor's frequency stands elsewhere, or nowhere: {exception.Message}");
            }
        }
        return 0;
    }

    /// <summary>Of any core.</summary>
    private static long ReadHighestFrequency()
    {
        long highest = 0;
        for (int core = 0; core < Environment.ProcessorCount; core++)
        {
            string file = $"{SystemFolder}/cpu{core}/cpufreq/cpuinfo_max_freq";
            // The file's number is in kilohertz. NumberStyles.Integer allows the line break after
            // it, so "2400000\n" gives 2,400,000,000 Hz.
            if (File.Exists(file) && long.TryParse(File.ReadAllText(file), NumberStyles.Integer, CultureInfo.InvariantCulture, out long kilohertz))
                highest = Math.Max(highest, kilohertz * 1000);
        }
        return highest;
    }

    private static long ReadCurrentFrequency()
    {
        if (!File.Exists("/proc/cpuinfo"))
            return 0;
        string? line = File.ReadLines("/proc/cpuinfo").FirstOrDefault(line => line.StartsWith("cpu MHz", StringComparison.Ordinal));
        // Without a matching line the text is null, parsing fails and the result is 0. "cpu MHz :
        // 2400.5" gives 2,400,500,000.
        return double.TryParse(line?.Split(':')[^1], CultureInfo.InvariantCulture, out double megahertz) ? (long)(megahertz * 1_000_000) : 0;
    }
}
