namespace Grimsquad.Core;

/// <summary>Small services that the whole game uses.</summary>
public static partial class Utils
{
    public const int DAY_IN_SECONDS = 86400;

    /// <summary>The device's clock, in universal time. A run that has to go the same way each time brings its own.</summary>
    public static Func<DateTime> deviceClock { get; set; } = static () => DateTime.UtcNow;

    /// <summary>The same in Unix seconds.</summary>
    public static long deviceSeconds => new DateTimeOffset(deviceClock()).ToUnixTimeSeconds();

    /// <summary>Tells the publisher's time, in Unix milliseconds. Its client sets this.</summary>
    public static Func<long>? publisherClock { get; set; }

    /// <summary>The game clock follows the device's.</summary>
    public static bool usesLocalTime { get; set; }

    /// <summary>The game clock, in Unix seconds: the publisher's time; 0 before there is a client for it.</summary>
    public static long getSystemTimestamp() => usesLocalTime ? getLocalTimestamp() : publisherSeconds;

    /// <summary>The date and time on the device's clock, counted as seconds since 1970.</summary>
    public static long getLocalTimestamp() => getTimestampFromDatetime(deviceClock().ToLocalTime());

    public static DateTime getDateTimeFromTimestamp(long timestamp) => DateTime.UnixEpoch.AddSeconds(timestamp);

    /// <summary>Counts the date and time as they stand, whatever their time zone.</summary>
    public static long getTimestampFromDatetime(DateTime time) => (time.Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerSecond;

    /// <summary>The publisher's time on this device's clock.</summary>
    public static DateTime getServerToLocalDateTime() => getDateTimeFromTimestamp(publisherSeconds).ToLocalTime();

    public static long getServerToLocalTimestamp() => getTimestampFromDatetime(getServerToLocalDateTime());

    private static long publisherSeconds => (publisherClock?.Invoke() ?? 0) / 1000;
}
