namespace Grimsquad.Core;

/// <summary>How the player's language writes numbers.</summary>
public static class Notation
{
    /// <summary>Stands between groups of three digits. No line breaks there.</summary>
    public static char groupMark { get; private set; } = ',';
    public static char decimalMark { get; private set; } = '.';

    /// <summary>Takes it from a number written as the language does, such as "1.234,5". Without one it stays as in English.</summary>
    public static void Learn(string sample)
    {
        (groupMark, decimalMark) = sample.Length == 7 ? (sample[1], sample[5]) : (',', '.');
        NumberToStringPool.Counts.Forget();
    }
}
