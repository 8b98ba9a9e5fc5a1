using System.Net.NetworkInformation;
using System.Security.Cryptography;
using System.Text;

namespace Grimsquad.Helvix;

/// <summary>Checksums, Base64 and the device's identity.</summary>
public static class Utils
{
    [ExternalOnly] private static string? mac;

    /// <summary>32 lower-case hexadecimal digits.</summary>
    public static string md5(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));

    /// <inheritdoc cref="md5"/>
    [ExternalOnly]
    public static string md5file(string file)
    {
        try
        {
            using var stream = File.OpenRead(file);
            return Convert.ToHexStringLower(MD5.HashData(stream));
        }
        catch (Exception exception)
        {
            throw new IOException("md5file() fail, error:" + exception.Message, exception);
        }
    }

    public static string Base64Encode(string text) => CryptoPrefs.Base64Encode(text);
    public static string Base64Decode(string text) => CryptoPrefs.Base64Decode(text);

    /// <summary>The player's id, created at the first start: a device id, "_", and the processor's frequency in MHz.</summary>
    public static string GetUniqueDeviceId() => Installation.current.playerId;

    /// <summary>The MAC address of "en0", or of the last network interface.</summary>
    [ExternalOnly]
    public static string GetMAC()
    {
        if (mac != null)
            return mac;
        mac = "";
        foreach (var card in NetworkInterface.GetAllNetworkInterfaces())
        {
            mac = card.GetPhysicalAddress().ToString();
            if (card.Description == "en0")
                break;
        }
        return mac;
    }

    /// <summary>Formats a duration: "01:01:01", or "1.01:01:01" from a day on.</summary>
    [ExternalOnly] public static string ConvertSecondsToTime(long seconds) => TimeSpan.FromSeconds(seconds).ToString();

    [ExternalOnly]
    public static int GetIndex(object[] objects, object searched) =>
        Array.FindIndex(objects, candidate => ReferenceEquals(candidate, searched));
}
