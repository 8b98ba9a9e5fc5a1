namespace Grimsquad.Core;

/// <summary>The number format of the player's language.</summary>
public static class NumberFormat
{
    /// <summary>The separator of thousands. Lines don't break there.</summary>
    public static char groupMark { get; private set; } = ',';
    public static char decimalMark { get; private set; } = '.';

    /// <summary>Reads the separator from a sample such as "1.234,5". Without one, English is used.</summary>
    public static void Learn(string sample)
    {
        (groupMark, decimalMark) = sample.Length == 7 ? (sample[1], sample[5]) : (',', '.');
        NumberToStringPool.Counts.Forget();
    }
}
