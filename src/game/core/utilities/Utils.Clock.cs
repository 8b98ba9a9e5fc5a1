namespace Grimsquad.Core;

/// <summary>Small services that the whole game uses.</summary>
public static partial class Utils
{
    public const int DAY_IN_SECONDS = 86400;

    /// <summary>The game clock, in Unix seconds: the publisher's time; 0 before there is a client for it.</summary>
    public static long getSystemTimestamp() =>
        GameData.Instance is { getLocalTime: true } ? getLocalTimestamp() : (FennickServer.inst?.serverTime ?? 0) / 1000;

    /// <summary>The date and time on the device's clock, counted as seconds since 1970.</summary>
    public static long getLocalTimestamp() => getTimestampFromDatetime(DateTime.Now);

    public static DateTime getDateTimeFromTimestamp(long timestamp) => DateTime.UnixEpoch.AddSeconds(timestamp);

    /// <summary>Counts the date and time as they stand, whatever their time zone.</summary>
    public static long getTimestampFromDatetime(DateTime time) => (time.Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerSecond;

    /// <summary>The publisher's time on this device's clock.</summary>
    public static DateTime getServerToLocalDateTime() => getDateTimeFromTimestamp(FennickServer.inst!.serverTime / 1000).ToLocalTime();

    public static long getServerToLocalTimestamp() => getTimestampFromDatetime(getServerToLocalDateTime());
}
