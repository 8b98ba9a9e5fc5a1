using System.Globalization;

namespace Grimsquad.Core;

public static partial class Utils
{
    /// <summary>"05:07"; hours are left out.</summary>
    public static string timeInSecondsToMS(long time) => $"{time / 60 % 60:00}:{time % 60:00}";

    /// <summary>"1:05:07", or "05:07" for less than an hour if that is asked for.</summary>
    public static string timeInSecondsToHMS(long time, bool skipZeroHour) =>
        skipZeroHour && time is > -3600 and < 3600 ? timeInSecondsToMS(time) : $"{time / 3600}:{time / 60 % 60:00}:{time % 60:00}";

    /// <summary>"1:01:05:07" from a day on. Below, the days are left out unless all four parts are wanted.</summary>
    public static string timeInSecondsToDHMS(long time, int NumberOfSignificants, bool HideZeroDays)
    {
        string clock = $"{time % DAY_IN_SECONDS / 3600:00}:{time % 3600 / 60:00}:{time % 60:00}";
        return time < DAY_IN_SECONDS && (NumberOfSignificants < 4 || HideZeroDays) ? clock : $"{time / DAY_IN_SECONDS}:{clock}";
    }

    /// <summary>"5:07", or "05:07".</summary>
    public static string formatTime(float timeSeconds, bool zeroesInFront)
    {
        int seconds = (int)timeSeconds;
        return zeroesInFront ? $"{seconds / 60:00}:{seconds % 60:00}" : $"{seconds / 60}:{seconds % 60:00}";
    }

    /// <summary>"1 234 567"; nothing for a negative number.</summary>
    public static string formatThousands(long value) => value < 0 ? "" : value.ToString("#,0", CultureInfo.InvariantCulture).Replace(',', ' ');

    /// <summary>A count as screens show it, in the player's language: "1,240".</summary>
    public static string FormatCount(int value) => formatThousands(value).Replace(' ', Notation.groupMark);

    /// <summary>A number with up to two decimals, in the player's language.</summary>
    public static string FormatDecimal(float value) => value.ToString("0.##", CultureInfo.InvariantCulture).Replace('.', Notation.decimalMark);

    /// <summary>The whole numbers of a list such as "1, 2, 3"; other pieces are left out.</summary>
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

    /// <summary>A number by which versions such as "1.2.3" compare.</summary>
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
