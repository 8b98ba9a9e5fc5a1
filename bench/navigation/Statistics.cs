/*
 * Picks a percentile by index from a sorted copy; percent must stay below 100.
 */
namespace Grimsquad.Bench;

internal static class Statistics
{
    public static double Median(double[] values) => Percentile(values, 50);

    public static double Percentile(double[] values, int percent)
    {
        var sorted = values.Order().ToArray();
        return sorted[sorted.Length * percent / 100];
    }
}
