namespace Grimsquad.Core;

/// <summary>Helpers for the whole game.</summary>
public static partial class Utils
{
    public const int DAY_IN_SECONDS = 86400;

    /// <summary>The device's clock in universal time. Reproducible runs replace it.</summary>
    public static Func<DateTime> deviceClock { get; set; } = static () => DateTime.UtcNow;

    /// <summary>The device's clock in Unix seconds.</summary>
    public static long deviceSeconds => new DateTimeOffset(deviceClock()).ToUnixTimeSeconds();

    /// <summary>Returns the publisher's time in Unix milliseconds. The publisher's client sets this.</summary>
    public static Func<long>? publisherClock { get; set; }

    /// <summary>Whether the game clock follows the device's clock.</summary>
    public static bool usesLocalTime { get; set; }

    /// <summary>The game clock in Unix seconds: the publisher's time, or 0 before its client exists.</summary>
    public static long getSystemTimestamp() => usesLocalTime ? getLocalTimestamp() : publisherSeconds;

    /// <summary>The device's local date and time, as seconds since 1970.</summary>
    public static long getLocalTimestamp() => getTimestampFromDatetime(deviceClock().ToLocalTime());

    public static DateTime getDateTimeFromTimestamp(long timestamp) => DateTime.UnixEpoch.AddSeconds(timestamp);

    /// <summary>Converts the date and time as written, without regard to the time zone.</summary>
    public static long getTimestampFromDatetime(DateTime time) => (time.Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerSecond;

    /// <summary>The publisher's time in the device's time zone.</summary>
    public static DateTime getServerToLocalDateTime() => getDateTimeFromTimestamp(publisherSeconds).ToLocalTime();

    public static long getServerToLocalTimestamp() => getTimestampFromDatetime(getServerToLocalDateTime());

    private static long publisherSeconds => (publisherClock?.Invoke() ?? 0) / 1000;
}
