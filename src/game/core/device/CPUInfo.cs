/*
 * Gathers the processor's count and frequency at the first use of Info and keeps them for the run.
 * Gather offers two trials, the highest frequency from the system folder and then the current one
 * from /proc/cpuinfo, and each tells by a result above 0 whether it succeeded.
 */
using System.Globalization;

namespace Grimsquad.Core;

/// <summary>Information about the device's processor.</summary>
public static class CPUInfo
{
    private const string SystemFolder = "/sys/devices/system/cpu";

    public sealed class InfoData
    {
        [SetOutside] public int CPUCount = Environment.ProcessorCount;

        /// <summary>In hertz; 0 if the system doesn't tell.</summary>
        public long CPUFreqHz;

        /// <summary>The highest frequency, which always stays the same, in hertz; 0 if the system doesn't tell.</summary>
        internal long highestFreqHz;
    }

    private static InfoData? info;

    public static InfoData Info => info ??= Gather();

    private static InfoData Gather()
    {
        var gathered = new InfoData();
        // Only the first trial sets highestFreqHz. The current frequency varies, and Installation
        // puts highestFreqHz into the player's id.
        Utils.SequencedTrials(gathered,
            static data => (data.CPUFreqHz = data.highestFreqHz = ReadHighestFrequency()) > 0,
            static data => (data.CPUFreqHz = ReadCurrentFrequency()) > 0);
        return gathered;
    }

    /// <summary>The highest frequency of any core.</summary>
    private static long ReadHighestFrequency()
    {
        long highest = 0;
        for (int core = 0; core < Environment.ProcessorCount; core++)
        {
            // The file holds kilohertz: 3600000 becomes 3,600,000,000 Hz, too much for an int. A
            // core without a readable file is skipped.
            string file = $"{SystemFolder}/cpu{core}/cpufreq/cpuinfo_max_freq";
            if (File.Exists(file)
                && long.TryParse(File.ReadAllText(file), NumberStyles.Integer, CultureInfo.InvariantCulture, out long kilohertz))
                highest = Math.Max(highest, kilohertz * 1000);
        }
        return highest;
    }

    private static long ReadCurrentFrequency()
    {
        if (!File.Exists("/proc/cpuinfo"))
            return 0;
        string? line = File.ReadLines("/proc/cpuinfo").FirstOrDefault(line => line.StartsWith("cpu MHz", StringComparison.Ordinal));
        // "cpu MHz : 2400.000" gives 2,400,000,000. Without such a line the text is null, parsing
        // fails and the result is 0.
        return double.TryParse(line?.Split(':')[^1], CultureInfo.InvariantCulture, out double megahertz)
            ? (long)(megahertz * 1_000_000)
            : 0;
    }
}
