using System.Runtime.InteropServices;
using System.Security;
using Microsoft.Win32;

namespace Grimsquad.Desktop;

/// <summary>The id that the system has given this computer.</summary>
internal static partial class Computer
{
    private const string WindowsKey = @"HKEY_LOCAL_MACHINE\SOFTWARE\Microsoft\Cryptography";

    private static readonly string[] LinuxFiles = ["/etc/machine-id", "/var/lib/dbus/machine-id"];

    /// <summary>Identifies the computer and its current user; empty if the system has no id.</summary>
    public static string GetId()
    {
        string id = ReadId().Trim();
        return id == "" ? "" : $"{id} {Environment.UserName}";
    }

    private static string ReadId()
    {
        try
        {
            if (OperatingSystem.IsWindows())
                return Registry.GetValue(WindowsKey, "MachineGuid", "") as string ?? "";
            if (!OperatingSystem.IsMacOS())
                return Array.Find(LinuxFiles, File.Exists) is { } file ? File.ReadAllText(file) : "";
            byte[] id = new byte[16];
            return gethostuuid(id, new long[2]) == 0 ? Convert.ToHexString(id) : "";
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or SecurityException)
        {
            return "";
        }
    }

    /// <param name="patience">Seconds and nanoseconds to wait for the answer.</param>
    [LibraryImport("libSystem.dylib")]
    private static partial int gethostuuid([Out] byte[] id, long[] patience);
}
