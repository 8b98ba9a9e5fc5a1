using System.Globalization;

namespace Grimsquad.Core;

public static partial class Utils
{
    /// <summary>Formats seconds as "05:07", without hours.</summary>
    public static string timeInSecondsToMS(long time) => $"{time / 60 % 60:00}:{time % 60:00}";

    /// <summary>Formats seconds as "1:05:07", or as "05:07" below an hour if <paramref name="skipZeroHour"/> is set.</summary>
    public static string timeInSecondsToHMS(long time, bool skipZeroHour) =>
        skipZeroHour && time is > -3600 and < 3600 ? timeInSecondsToMS(time) : $"{time / 3600}:{time / 60 % 60:00}:{time % 60:00}";

    /// <summary>Formats seconds as "1:01:05:07" from a day on. Below that, days are left out unless all four parts are requested.</summary>
    public static string timeInSecondsToDHMS(long time, int NumberOfSignificants, bool HideZeroDays)
    {
        string clock = $"{time % DAY_IN_SECONDS / 3600:00}:{time % 3600 / 60:00}:{time % 60:00}";
        return time < DAY_IN_SECONDS && (NumberOfSignificants < 4 || HideZeroDays) ? clock : $"{time / DAY_IN_SECONDS}:{clock}";
    }

    /// <summary>Formats seconds as "5:07" or "05:07".</summary>
    public static string formatTime(float timeSeconds, bool zeroesInFront)
    {
        int seconds = (int)timeSeconds;
        return zeroesInFront ? $"{seconds / 60:00}:{seconds % 60:00}" : $"{seconds / 60}:{seconds % 60:00}";
    }

    /// <summary>Formats a number as "1 234 567"; negative numbers give an empty text.</summary>
    public static string formatThousands(long value) =>
        value < 0 ? "" : value.ToString("#,0", CultureInfo.InvariantCulture).Replace(',', ' ');

    /// <summary>
    /// Formats a count in the player's language, such as "1,240". Everything that players read uses it, since balances of six digits are
    /// hard to read without separators.
    /// </summary>
    public static string FormatCount(int value) => formatThousands(value).Replace(' ', NumberFormat.groupMark);

    /// <summary>The whole numbers in a list such as "1, 2, 3". Other entries are skipped.</summary>
    [ExternalOnly]
    public static int[] getArrayOfIntsFromString(string text)
    {
        var numbers = new List<int>();
        foreach (string piece in text.Split(','))
        {
            if (int.TryParse(piece, CultureInfo.InvariantCulture, out int number))
                numbers.Add(number);
        }
        return [.. numbers];
    }

    /// <summary>Converts a version such as "1.2.3" to a number for comparisons.</summary>
    public static long VersionStringToLong(string version)
    {
        long sum = 0;
        long weight = 10_000_000_000;
        foreach (string piece in version.Split('.', StringSplitOptions.RemoveEmptyEntries))
        {
            if (int.TryParse(piece, CultureInfo.InvariantCulture, out int number))
                sum += number * weight;
            weight /= 100;
        }
        return sum;
    }
}
